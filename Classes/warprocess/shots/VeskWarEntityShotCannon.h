#pragma once

#include "warprocess/shots/WarWeaponShot.h"

/// A tracer that stands from muzzle to impact at once, and thins out after the hit.
class VeskWarEntityShotCannon : public WarWeaponShot
{
public:
    VeskWarEntityShotCannon() : WarWeaponShot(64) {}

protected:
    void aim() override
    {
        WarWeaponShot::aim();
        mScaleX = (mTarget - mStart).length() / kTracerLength;
    }
    void fly(float) override { hitTarget(); }
    void land(float time) override
    {
        hitTarget();
        mScaleY = std::max(0.0f, 1 - (time - mHitTime));
    }

private:
    static constexpr float kTracerLength = 512;
};
