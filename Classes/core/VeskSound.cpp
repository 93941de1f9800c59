#include "core/VeskSound.h"

#include "core/Store.h"
#include "data/DataFiles.h"
#include "engine/Settings.h"
#include "engine/Sound.h"

namespace
{
bool isOn(const char* option)
{
    return settings().text(option) != "0";
}
} // namespace

VeskSound* VeskSound::getInstance()
{
    static Ref<VeskSound> instance = new VeskSound;
    return instance;
}

bool VeskSound::init()
{
    const bool read = loadXmlDoc(mTable, "vqdata_sound.xml");
    for (const char* music : {"sound_bgm", "sound_battle"})
        if (const std::string path = pathOf(music); !path.empty())
            sound().preloadMusic(path);
    return read;
}

std::string VeskSound::pathOf(const std::string& key) const
{
    constexpr int kSecondRace = 2;
    const std::string name = store("info.user.r_id").number() == kSecondRace ? key + "_2" : key;
    const std::string file = mTable.child("sounddata").child(name.c_str()).text().as_string();
    return staysInFolder(file) ? "sound/" + file : "";
}

void VeskSound::playEffect(const std::string& key)
{
    const std::string path = pathOf(key);
    if (isOn("option_effect") && !path.empty())
        sound().playEffect(path);
}

bool VeskSound::preloadEffect(const std::string& key)
{
    if (!isOn("option_effect"))
        return true;
    const std::string path = pathOf(key);
    if (!path.empty())
        sound().preloadEffect(path);
    return !path.empty();
}

void VeskSound::unloadEffect(const std::string& key)
{
    const std::string path = pathOf(key);
    if (isOn("option_effect") && !path.empty())
        sound().unloadEffect(path);
}

void VeskSound::nativePlayBGM(const std::string& key, bool loops)
{
    const std::string path = pathOf(key);
    if (!isOn("option_bgm") || path.empty())
        return;
    sound().playMusic(path, loops);
    mCurrentMusic = key;
}

void VeskSound::stopBGM()
{
    sound().stopMusic();
}

void VeskSound::playCurrentBgm()
{
    if (!mCurrentMusic.empty())
        nativePlayBGM(std::string(mCurrentMusic), true);
}
