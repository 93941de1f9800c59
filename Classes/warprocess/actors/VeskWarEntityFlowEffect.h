#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"
#include "warprocess/timeline/WarScript.h"

/// A free effect that follows an actor for as long as it plays.
class VeskWarEntityFlowEffect : public VeskWarEntityActor
{
public:
    /// The definition that a skill's free effect plays.
    static const VeskWarEntityShotEffectData& effectOf(int skill);

    VeskWarEntityFlowEffect(const WarFlowEffect& effect, VeskWarEntityActor& target);

    void prepareBeforeStart() override { makeEffectPieces(mDeath); }
    void lateUpdateEntity(float time) override;

private:
    VeskWarEntityActor& mBearer;
};
