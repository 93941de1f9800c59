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
    /// Keeps it readable however far away the camera is: it grows to the left, away from the ship count.
    void setZoom(float zoom);
    /// Its left end, from the fleet's corner.
    float left() const { return mWidth * (1 - mScale); }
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
    float mWidth = 0, mScale = 1;
};
