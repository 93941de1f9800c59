#pragma once

#include "warprocess/shots/WarWeaponShot.h"

/// A missile that swings out above or below the straight line.
class VeskWarEntityShotMissile : public WarWeaponShot
{
public:
    VeskWarEntityShotMissile() : WarWeaponShot(62) {}
    void prepareBeforeStart() override;

protected:
    void onShotStart() override;
    void fly(float time) override;

private:
    float mSwing = 0; // points; dies down frame by frame
};
