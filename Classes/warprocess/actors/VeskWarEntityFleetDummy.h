#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"

/// A fixed point of the field for shots that hit no fleet.
class VeskWarEntityFleetDummy : public VeskWarEntityActor
{
public:
    float getPositionFollowX() const override { return mStart.x; }
    float getPositionFollowY() const override { return mStart.y; }
};
