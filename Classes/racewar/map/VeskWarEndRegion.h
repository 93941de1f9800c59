#pragma once

#include "bases/Page.h"
#include "core/StateWatch.h"
#include "racewar/RaceSides.h"

/// A region whose war has just ended: who holds it now, and what it yields to the player.
class VeskWarEndRegion : public Page
{
public:
    /// Set before it enters.
    int region = 1;

    void bind(Binder& layout) override;

private:
    void fill() override;

    RaceSides mSides;
    StateWatch mWar;
    std::array<Ref<Label>, 2> mRaceStatus;
    Ref<Label> mAreaName, mElementStatus, mAreaStatus;
    Ref<Sprite> mAreaNotOwn;
};
