#pragma once

#include "engine/drawing/Sprite.h"

/// A fleet's weapon and one pip for each round it takes to reload: white when loaded, red when not.
class WarBulletDisplay
{
public:
    static constexpr int kMostPips = 20;

    /// `startRound`: in which the weapon first fires.
    void build(int weaponType, int reloadRounds, int startRound);
    bool isBuilt() const { return mDisplay; }
    /// The rounds that skills add to the reload.
    void setAdjustment(int rounds);
    void markFired() { mFired = true; }
    void resetRound(int round) { mStartRound = mResetRound = round; }

    void update(int round, Point fleet);
    void hide();
    void clear();
    const std::vector<Ref<Sprite>>& pips() const { return mPips; }

private:
    void light(int loaded);

    Ref<Sprite> mDisplay;
    std::vector<Ref<Sprite>> mPips;
    int mReloadRounds = 0;
    int mPeriod = 0; // with what skills add
    int mStartRound = 0;
    int mResetRound = 0;
    bool mFired = false;
};
