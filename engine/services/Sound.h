#pragma once

#include <string>

/// Effects and music. Without a sound card everything is silent and nothing fails.
class Sound
{
public:
    int playEffect(const std::string& path, bool loops = false);
    void stopEffect(int id);
    void preloadEffect(const std::string& path);
    void unloadEffect(const std::string& path);
    void stopEffects();

    void playMusic(const std::string& path, bool loops);
    void preloadMusic(const std::string& path);
    void pauseMusic();
    void resumeMusic();
    /// The data stays loaded unless asked otherwise.
    void stopMusic(bool unload = false);
    bool isMusicPlaying() const;
    /// Frees everything and closes the card; the next call starts anew.
    void shutDown();
    /// For the background, where an open card keeps a phone awake all night: shuts down, and plays nothing until
    /// `wake`. Music that is asked for meanwhile begins then.
    void rest();
    void wake();

    /// Tests listen here instead of playing.
    void setSilent(bool silent);
    const std::string& lastEffect() const;
    const std::string& currentMusic() const;
};

Sound& sound();
