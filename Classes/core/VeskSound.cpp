/*
 * Turns sound keys into file paths through an XML table and plays them while the matching option
 * is on. init has to read the table before keys are asked for, since pathOf remembers a failed
 * lookup as well as a found one. The key of the last music started is kept, so that it can be
 * started again.
 */
#include "core/VeskSound.h"

#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "data/DataFiles.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/services/Sound.h"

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
    // Paths found in an earlier table must not outlive it.
    mPaths = {};
    for (const char* music : {"sound_bgm", "sound_battle"})
        if (const std::string& path = pathOf(music); isOn("option_bgm") && !path.empty())
            sound().preloadMusic(path);
    return read;
}

const std::string& VeskSound::pathOf(const std::string& key)
{
    constexpr int kSecondRace = 2;
    const bool second = ownRace() == kSecondRace;
    // Map entries stay in place when others are added, so the returned reference holds until init
    // clears the cache. For race 2 the key "sound_bgm" is looked up as "sound_bgm_2".
    const auto [known, isNew] = mPaths[second].try_emplace(key);
    if (isNew) {
        const std::string name = second ? key + "_2" : key;
        const std::string file = mTable.child("sounddata").child(name.c_str()).text().as_string();
        known->second = staysInFolder(file) ? "sound/" + file : "";
        if (known->second.empty() && mTable.document_element())
            logLine("no sound for the key %s", name.c_str());
    }
    return known->second;
}

void VeskSound::playEffect(const std::string& key)
{
    const std::string& path = pathOf(key);
    if (isOn("option_effect") && !path.empty())
        sound().playEffect(path);
}

bool VeskSound::preloadEffect(const std::string& key)
{
    // Effects that are switched off count as success; false is left for a key without a path.
    if (!isOn("option_effect"))
        return true;
    const std::string& path = pathOf(key);
    if (!path.empty())
        sound().preloadEffect(path);
    return !path.empty();
}

void VeskSound::unloadEffect(const std::string& key)
{
    const std::string& path = pathOf(key);
    if (isOn("option_effect") && !path.empty())
        sound().unloadEffect(path);
}

void VeskSound::nativePlayBGM(const std::string& key, bool loops)
{
    const std::string& path = pathOf(key);
    if (!isOn("option_bgm") || path.empty())
        return;
    sound().playMusic(path, loops);
    // Set only once music starts, so a refused request leaves the earlier key for playCurrentBgm.
    mCurrentMusic = key;
}

void VeskSound::stopBGM()
{
    sound().stopMusic();
    if (!isOn("option_bgm") && !isOn("option_effect"))
        sound().shutDown(); // an open card costs a phone's battery, silent or not
}

void VeskSound::playCurrentBgm()
{
    if (!mCurrentMusic.empty())
        nativePlayBGM(std::string(mCurrentMusic), true);
}
