#pragma once

#include "warprocess/shots/WarWeaponShot.h"

/// A streak that flies straight from muzzle to impact.
class VeskWarEntityShotBeam : public WarWeaponShot
{
public:
    VeskWarEntityShotBeam() : WarWeaponShot(61) {}
    void prepareBeforeStart() override;

protected:
    void fly(float time) override { moveTo(straightAt(time), mTarget); }
    void shotExplodeBasic() override;
};
