/*
 * Measures how much of its weighted strength each side has left, in percent, and reports the stars
 * that change as this falls past fixed bounds. setFleet has to come first, since it fixes the
 * start counts that later setCount values are measured against. moveStars stores the level it
 * reached, so a change is reported once.
 */
#include "warprocess/timeline/WarLeagueScore.h"

#include "engine/services/Log.h"

namespace
{
// The floats nearest to a third and two thirds of 100, so a score of exactly two thirds already
// costs the own star 1 and brings the enemy's star 3.
constexpr float kThird = 33.333332f;
constexpr float kTwoThirds = 66.666664f;
} // namespace

void WarLeagueScore::setFleet(int side, int slot, int shipType, int weight, int count)
{
    if (slot >= 0 && slot < WarRecord::kSlots)
        mFleets[side - 1][slot] = {shipType, weight, count, count};
}

void WarLeagueScore::setCount(int side, int slot, int count)
{
    if (slot >= 0 && slot < WarRecord::kSlots && count != kUnchanged)
        mFleets[side - 1][slot].current = count;
}

float WarLeagueScore::score(int side) const
{
    double start = 0;
    double left = 0;
    for (const Fleet& fleet : mFleets[side - 1]) {
        if (fleet.shipType <= 0)
            continue;
        start += double(fleet.weight) * fleet.start;
        left += double(fleet.weight) * fleet.current;
    }
    // A side without fleets scores 0 instead of dividing by zero.
    return start != 0 ? static_cast<float>(100.0 * left / start) : 0.0f;
}

std::vector<WarLeagueScore::StarMove> WarLeagueScore::moveStars(int side)
{
    const float left = score(side);
    std::vector<StarMove> moves;
    if (side == 1) {
        const int level = left > kTwoThirds ? 2 : left > kThird ? 1 : 0;
        if (mOwnLevel == 2 && level < 2)
            moves.push_back({1, "out"});
        if (mOwnLevel > 0 && level == 0)
            moves.push_back({2, "out"});
        mOwnLevel = level;
    } else {
        const int level = left <= 0 ? 3 : left <= kThird ? 2 : left <= kTwoThirds ? 1 : 0;
        // One big loss can bring several stars: from level 0, a score of 30 gives level 2 and
        // moves stars 3 and 4. After a repair the loop doesn't run, but the lower level is stored,
        // so a later loss plays the star again.
        for (int star = 3 + mEnemyLevel; star <= 2 + level; ++star)
            moves.push_back({star, "in"});
        mEnemyLevel = level;
    }
    return moves;
}

std::string WarLeagueScore::text() const
{
    return format("%.2f%%:%.2f%%", score(1), score(2));
}
