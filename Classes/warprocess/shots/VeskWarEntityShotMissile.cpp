/*
 * Bends the straight flight into a bow above or below the line. prepareBeforeStart draws the side
 * and the swing once, so that the missile doesn't change sides, and fly adds them to the path.
 */
#include "warprocess/shots/VeskWarEntityShotMissile.h"

#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/WarSound.h"
#include "warprocess/timeline/WarChance.h"

#include <numbers>

namespace
{
constexpr float kLeastSwing = 50, kMostSwing = 60;
constexpr float kSwingLostPerFrame = 0.05f;
} // namespace

void VeskWarEntityShotMissile::prepareBeforeStart()
{
    WarWeaponShot::prepareBeforeStart();
    for (const char* sound : {"sound_missile", "sound_fleet_shot"})
        VeskWarEntityAssetManager::getInstance()->preloadSoundEffect(sound);
    const float upOrDown = warChance(-1, 1) > 0 ? 1 : -1;
    mSwing = upOrDown * warChance(kLeastSwing, kMostSwing);
}

void VeskWarEntityShotMissile::onShotStart()
{
    WarWeaponShot::onShotStart();
    playWarSound("sound_missile");
}

void VeskWarEntityShotMissile::fly(float time)
{
    // 0 at birth and hit and 1 midway, so the bow starts and ends on the line.
    const float arc = std::sin(std::numbers::pi_v<float> * (mHitTime - time) / mLife);
    moveTo(straightAt(time) + Point{0, arc * mSwing}, mTarget);
    // Loses 5% a call, as from 50 to 47.5, so the bow flattens towards the target.
    mSwing -= mSwing * kSwingLostPerFrame;
}
