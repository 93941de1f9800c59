/*
 * Flies craft to the target by the hit time and back to the start in as long again. aim fixes both
 * ends with some scatter, fly takes the way out and land the way home; past returnTime the craft
 * move no more and the number is hidden.
 */
#include "warprocess/shots/VeskWarEntityShotFighter.h"

#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/WarSound.h"

#include <numbers>

namespace
{
constexpr float kArcHeight = 120;
// The two sides' craft keep to lanes of their own, out and home.
constexpr Point kLeftLane{-10, 0}, kUpperLane{0, 10};
} // namespace

void VeskWarEntityShotFighter::aim()
{
    if (mOwner)
        mStart = mOwner->getShotPositionAt(mBirth, mData.turnIndex) + scatter(kSpread);
    mTarget = impactAt(mHitTime, kSpread);
}

void VeskWarEntityShotFighter::updateEntity(float time)
{
    WarWeaponShot::updateEntity(time);
    if (time > returnTime())
        hideLabelDamage();
}

float VeskWarEntityShotFighter::arc(float secondsLeft) const
{
    return std::max(0.0f, kArcHeight * std::sin(std::numbers::pi_v<float> * secondsLeft / mLife));
}

void VeskWarEntityShotFighter::fly(float time)
{
    const Point lane = mStart.x < mTarget.x ? kLeftLane : kUpperLane;
    moveTo(straightAt(time) + Point{0, arc(mHitTime - time)} + lane, mTarget);
    if (!std::exchange(mSoundPlayed, true))
        playWarSound("sound_fighter");
}

void VeskWarEntityShotFighter::land(float time)
{
    hitTarget();
    if (time > returnTime())
        return;
    const Point lane = mStart.x < mTarget.x ? kUpperLane : kLeftLane;
    // Home runs the outward line backwards: with the hit at 10 and a life of 4, time 11 is placed
    // where 9 was, with 3 seconds of arc left.
    moveTo(straightAt(2 * mHitTime - time) - Point{0, arc(returnTime() - time)} + lane, mStart);
}
