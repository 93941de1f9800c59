#pragma once

#include "warprocess/shots/VeskWarEntityShotFake.h"

/// The number of ships that come back, on their fleet.
class VeskWarEntityShotFakeEX : public VeskWarEntityShotFake
{
public:
    void updateEntity(float time) override { printLabelOnTarget(time); }

protected:
    void didSetShotData() override
    {
        const std::string number = std::to_string(mData.damage);
        if (mData.damage > 0)
            setLabelDamageString("+" + number, "fonts/bm_num_ex.fnt");
        else
            setLabelDamageString(number, kDamageFont);
    }
};
