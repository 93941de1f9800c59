#include "engine/services/Sound.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <cstdint>
#include <cstring>
#include <fstream>
#include <map>
#include <utility>

namespace
{
constexpr int kChannels = 32;

struct Player {
    bool open = false;
    bool failed = false; // no sound card: asked once, then silent until the next start
    bool silent = false;
    bool rests = false;
    std::map<std::string, Mix_Chunk*> effects; // by full path
    std::map<std::string, Mix_Music*> music;
    std::map<int, int> channels; // by the id that the game got
    int lastId = 0;
    std::string lastEffect, currentMusic;
    bool musicPaused = false, musicLoops = false;
};

Player& player()
{
    static Player& lasting = *new Player; // `shutDown` frees the sounds; at the process's end the card is gone
    return lasting;
}

bool isOpen()
{
    Player& p = player();
    if (p.open || p.failed || p.silent || p.rests)
        return p.open && !p.silent;
    // At the pace of the sounds that ship: none has to be converted, which would hold up its first frame.
    constexpr int kFrequency = 22050, kSamples = 512;
    p.open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(kFrequency, MIX_DEFAULT_FORMAT, 2, kSamples) == 0;
    p.failed = !p.open;
    if (p.failed)
        logLine("No sound: %s", SDL_GetError());
    else
        Mix_AllocateChannels(kChannels);
    return p.open;
}

/// Loads each file once. What can't be read is remembered as null, so that it's said only once.
template <class T> T* load(std::map<std::string, T*>& loaded, const std::string& path, T* (*read)(const char*))
{
    if (!isOpen())
        return nullptr;
    const std::string file = files().resolve(path); // a package may bring another one for the same name
    const auto [place, added] = loaded.try_emplace(file, nullptr);
    if (added) {
        place->second = files().exists(path) ? read(file.c_str()) : nullptr;
        if (!place->second)
            logLine("The sound %s can't be played.", path.c_str());
    }
    return place->second;
}

/// Whether the first words of a wave file name a pace and channels that phones play. Files of other kinds are left to
/// their decoders.
bool isOrdinary(const char* path)
{
    constexpr uint32_t kSlowest = 8000, kFastest = 48000;
    constexpr int kNameSize = 4, kHeadSize = 12;
    std::ifstream file(path, std::ios::binary);
    struct {
        char name[kNameSize];
        uint32_t size;
    } part{};
    struct {
        uint16_t kind, channels;
        uint32_t rate;
    } form{};
    const auto read = [&file](auto& into) { return !!file.read(reinterpret_cast<char*>(&into), sizeof into); };
    const auto is = [&part](const char* name) { return std::memcmp(part.name, name, kNameSize) == 0; };
    if (!read(part) || !is("RIFF"))
        return true;
    for (file.seekg(kHeadSize); read(part); file.seekg(part.size + part.size % 2, std::ios::cur))
        if (is("fmt "))
            return read(form) && form.rate >= kSlowest && form.rate <= kFastest && form.channels >= 1 &&
                   form.channels <= 2;
    return false;
}

/// An effect lies in memory as the card takes it: what is long there may be a small file.
Mix_Chunk* loadEffect(const char* file)
{
    constexpr double kLongest = 30;
    Mix_Music* streamed = isOrdinary(file) ? Mix_LoadMUS(file) : nullptr;
    const double seconds = streamed ? Mix_MusicDuration(streamed) : -1;
    Mix_FreeMusic(streamed);
    return seconds >= 0 && seconds <= kLongest ? Mix_LoadWAV(file) : nullptr;
}

Mix_Chunk* effect(const std::string& path)
{
    return load<Mix_Chunk>(player().effects, path, loadEffect);
}

Mix_Music* music(const std::string& path)
{
    return load<Mix_Music>(player().music, path, [](const char* file) { return Mix_LoadMUS(file); });
}
} // namespace

Sound& sound()
{
    static Sound instance;
    return instance;
}

int Sound::playEffect(const std::string& path, bool loops)
{
    Player& p = player();
    p.lastEffect = path;
    Mix_Chunk* chunk = effect(path);
    const int channel = chunk ? Mix_PlayChannel(-1, chunk, loops ? -1 : 0) : -1;
    if (channel < 0)
        return 0;
    std::erase_if(p.channels, [&](const auto& playing) { return playing.second == channel; });
    p.channels[++p.lastId] = channel;
    return p.lastId;
}

void Sound::stopEffect(int id)
{
    const auto playing = player().channels.find(id);
    if (playing == player().channels.end())
        return;
    Mix_HaltChannel(playing->second);
    player().channels.erase(playing);
}

void Sound::preloadEffect(const std::string& path)
{
    effect(path);
}

void Sound::unloadEffect(const std::string& path)
{
    const auto loaded = player().effects.find(files().resolve(path));
    if (loaded == player().effects.end())
        return;
    Mix_FreeChunk(loaded->second); // ends it where it plays
    player().effects.erase(loaded);
}

void Sound::stopEffects()
{
    if (player().open)
        Mix_HaltChannel(-1);
    player().channels.clear();
}

void Sound::playMusic(const std::string& path, bool loops)
{
    Player& p = player();
    p.currentMusic = path;
    p.musicPaused = false;
    p.musicLoops = loops;
    if (Mix_Music* loaded = music(path))
        Mix_PlayMusic(loaded, loops ? -1 : 0);
    else if (p.open)
        Mix_HaltMusic();
}

void Sound::preloadMusic(const std::string& path)
{
    music(path);
}

void Sound::pauseMusic()
{
    player().musicPaused = true;
    if (player().open)
        Mix_PauseMusic();
}

void Sound::resumeMusic()
{
    player().musicPaused = false;
    if (player().open)
        Mix_ResumeMusic();
}

void Sound::stopMusic(bool unload)
{
    Player& p = player();
    if (p.open)
        Mix_HaltMusic();
    const auto loaded = p.music.find(files().resolve(p.currentMusic));
    if (unload && loaded != p.music.end()) {
        Mix_FreeMusic(loaded->second);
        p.music.erase(loaded);
    }
    p.currentMusic.clear();
    p.musicPaused = false;
}

bool Sound::isMusicPlaying() const
{
    const Player& p = player();
    if (p.currentMusic.empty() || p.musicPaused)
        return false;
    return !p.open || p.silent || Mix_PlayingMusic() != 0;
}

void Sound::shutDown()
{
    Player& p = player();
    stopEffects();
    stopMusic();
    for (const auto& [path, chunk] : p.effects)
        Mix_FreeChunk(chunk);
    for (const auto& [path, loaded] : p.music)
        Mix_FreeMusic(loaded);
    p.effects.clear();
    p.music.clear();
    if (p.open) {
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    p.open = p.failed = p.rests = false;
}

void Sound::rest()
{
    shutDown();
    player().rests = true;
}

void Sound::wake()
{
    Player& p = player();
    const std::string music = p.currentMusic;
    const bool isPaused = p.musicPaused;
    if (!std::exchange(p.rests, false) || music.empty())
        return;
    playMusic(music, p.musicLoops);
    if (isPaused)
        pauseMusic();
}

void Sound::setSilent(bool silent)
{
    player().silent = silent;
}

const std::string& Sound::lastEffect() const
{
    return player().lastEffect;
}

const std::string& Sound::currentMusic() const
{
    return player().currentMusic;
}
