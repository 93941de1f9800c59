/*
 * Gives the beam shot its sounds: both effects are loaded before the clock starts, and the beam's
 * own is played just ahead of the base class's explosion.
 */
#include "warprocess/VeskWarEntityShotBeam.h"

#include "warprocess/VeskWarEntityAssetManager.h"
#include "warprocess/WarSound.h"

void VeskWarEntityShotBeam::prepareBeforeStart()
{
    WarWeaponShot::prepareBeforeStart();
    for (const char* sound : {"sound_beam", "sound_fleet_shot"})
        VeskWarEntityAssetManager::getInstance()->preloadSoundEffect(sound);
}

void VeskWarEntityShotBeam::shotExplodeBasic()
{
    playWarSound("sound_beam");
    WarWeaponShot::shotExplodeBasic();
}
