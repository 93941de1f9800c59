#pragma once

#include "warprocess/shots/VeskWarEntityShotFake.h"

/// A state that did not take: its number rises from the fleet that tried.
class VeskWarEntityShotFaild : public VeskWarEntityShotFake
{
public:
    void updateEntity(float time) override
    {
        if (printLabelOnTarget(time, mRise))
            mRise += kRisePerFrame;
    }

protected:
    void didSetShotData() override { createLabelDamage(mData.damage); }

private:
    static constexpr float kRisePerFrame = 5;

    float mRise = 0;
};
