#pragma once

#include "warprocess/shots/WarWeaponShot.h"

/// Craft that fly out in an arc above the straight line, and home in one below it.
class VeskWarEntityShotFighter : public WarWeaponShot
{
public:
    VeskWarEntityShotFighter() : WarWeaponShot(63) {}
    void updateEntity(float time) override;

protected:
    void aim() override;
    void fly(float time) override;
    void land(float time) override;

private:
    float returnTime() const { return mHitTime + mLife; }
    /// How far it is off the line, some seconds before the end of a leg.
    float arc(float secondsLeft) const;

    bool mSoundPlayed = false;
};
