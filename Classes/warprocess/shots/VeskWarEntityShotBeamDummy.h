#pragma once

#include "warprocess/shots/VeskWarEntityShotBeam.h"

/// The beam of a skill that is meant for many: it flies to the middle of the field, silently, and hits nobody.
class VeskWarEntityShotBeamDummy : public VeskWarEntityShotBeam
{
public:
    void prepareBeforeStart() override { WarWeaponShot::prepareBeforeStart(); }

protected:
    void didSetShotData() override { mTargetFleet = nullptr; }
    void aim() override
    {
        VeskWarEntityShotBeam::aim();
        mTarget = impactAt(mHitTime, 0);
    }
    void onShotStart() override {}
    void shotExplodeBasic() override {}
};
