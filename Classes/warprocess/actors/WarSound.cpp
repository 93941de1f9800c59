/*
 * Passes the battle's sound keys on: playing goes to the general playSound(), loading and
 * unloading to the VeskSound singleton.
 */
#include "warprocess/actors/WarSound.h"

#include "core/VeskSound.h"

void playWarSound(const std::string& key)
{
    playSound(key);
}

bool preloadWarSound(const std::string& key)
{
    return VeskSound::getInstance()->preloadEffect(key);
}

void unloadWarSound(const std::string& key)
{
    VeskSound::getInstance()->unloadEffect(key);
}
