#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"
#include "warprocess/timeline/WarScript.h"

class VeskWarEntityFleet;

/// The picture of a state that lasts on a fleet until a round begins.
class VeskWarEntityState : public VeskWarEntityActor
{
public:
    VeskWarEntityState(const WarState& state, VeskWarEntityFleet& target) : mState(state), mFleet(target) {}

    void prepareBeforeStart() override;
    void lateUpdateEntity(float time) override;

private:
    WarState mState;
    VeskWarEntityFleet& mFleet;
    bool mBegun = false;
};
