/*
 * Plays the effect pieces of one state on its fleet for as long as the state lasts, and for one
 * state code also shifts the fleet's weapon times.
 */
#include "warprocess/actors/VeskWarEntityState.h"

#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/timeline/VeskWarCustomData.h"

namespace
{
constexpr int kFasterReload = 125;
} // namespace

void VeskWarEntityState::prepareBeforeStart()
{
    // Capped at the last round, so a state that would outlast the war still gets an end time.
    const int endRound = static_cast<int>(std::min<int64_t>(mState.endRound, rounds().last));
    setTimeBirth(mState.start);
    setTimeLife(std::max(0.0f, rounds().getWartimeByRound(endRound) - mBirth));
    mEffect = VeskWarCustomData::getInstance()->cookEffectSkillStateDatas("st_" + std::to_string(mState.code));
    makeVariantPieces(mDeath, mState.variant);
}

void VeskWarEntityState::lateUpdateEntity(float time)
{
    if (time < mBirth)
        return;
    // The flag flips on the first update from birth on, so the weapon times shift once, not every
    // frame.
    if (!std::exchange(mBegun, true) && mState.code == kFasterReload) {
        mFleet.adjustWeaponTimes(-mState.amount);
        mFleet.updateBulletStateData();
    }
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (playPiece(entry, time, mState.variant))
            placePieceOn(entry, mFleet);
    }
}
