#pragma once

#include "engine/objects/Object.h"

#include <pugixml.hpp>

#include <array>
#include <map>
#include <string>

/// Plays effects and music by key, in the variant of the player's race, as far as the options allow.
class VeskSound : public Object
{
public:
    static VeskSound* getInstance();

    /// Reads the sound table and loads the music that is needed first.
    bool init();
    void playEffect(const std::string& key);
    bool preloadEffect(const std::string& key);
    void unloadEffect(const std::string& key);
    void nativePlayBGM(const std::string& key, bool loops);
    void stopBGM();
    /// After the phone has taken the music away.
    void playCurrentBgm();

private:
    /// Empty when the table has no sound for the key.
    const std::string& pathOf(const std::string& key);
    pugi::xml_document mTable;
    std::array<std::map<std::string, std::string>, 2> mPaths; // for each race: a battle asks many times a second
    std::string mCurrentMusic;
};

inline void playSound(const std::string& key)
{
    VeskSound::getInstance()->playEffect(key);
}
