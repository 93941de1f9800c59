/*
 * Adds sound to the common weapon shot: two sounds are loaded before the start, and the beam's own
 * plays ahead of the base's shotExplodeBasic.
 */
#include "warprocess/shots/VeskWarEntityShotBeam.h"

#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/WarSound.h"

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
