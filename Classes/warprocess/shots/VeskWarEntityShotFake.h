#pragma once

#include "warprocess/shots/VeskWarEntityShot.h"

/// No shot to be seen: only the damage, or the miss, over the target.
class VeskWarEntityShotFake : public VeskWarEntityShot
{
public:
    void prepareBeforeStart() override { mTarget = impactAt(mHitTime, kSpread); }
    void updateEntity(float time) override { printLabelDamage(time); }

protected:
    void didSetShotData() override { createLabelDamage(mData.miss ? kMissed : mData.damage); }
    void onShotStart() override {} // nobody has fired

    /// Lets the number stay on the target fleet; false while it doesn't show.
    bool printLabelOnTarget(float time, float rise = 0);

private:
    static constexpr float kSpread = 30 * 1.25f;
};
