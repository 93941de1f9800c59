/*
 * Plays a skill's effect on a bearer, whose place its pieces take in each late update while they
 * play.
 */
#include "warprocess/actors/VeskWarEntityFlowEffect.h"

#include "warprocess/timeline/VeskWarCustomData.h"

const VeskWarEntityShotEffectData& VeskWarEntityFlowEffect::effectOf(int skill)
{
    return VeskWarCustomData::getInstance()->skillEffectOf("f-e-" + std::to_string(skill));
}

VeskWarEntityFlowEffect::VeskWarEntityFlowEffect(const WarFlowEffect& effect, VeskWarEntityActor& target)
    : mBearer(target)
{
    // A copy, since playing changes the entries. The bearer is held by reference and has to
    // outlive this effect.
    mEffect = effectOf(effect.skill);
    mBirth = effect.start;
    mDeath = effect.death;
}

void VeskWarEntityFlowEffect::lateUpdateEntity(float time)
{
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (playPiece(entry, time, entry.def))
            placePieceOn(entry, mBearer);
    }
}
