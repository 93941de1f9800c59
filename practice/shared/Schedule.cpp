/*
 * Works out the current phase from the empire's clock; nothing is stored but the seconds that
 * skipTo adds under "skipped", which count as time gone by.
 */
#include "practice/shared/Schedule.h"

#include "practice/world/World.h"

#include <numeric>

Schedule::Turn Schedule::turn(Empire& empire) const
{
    const int64_t skipped = empire.tree()["skipped"][mName].asInt64();
    const int64_t passed = std::max<int64_t>(empire.now() - empire["founded"].asInt64(), 0) + skipped;
    const int64_t roundLength = std::accumulate(mLengths.begin(), mLengths.end(), int64_t{0});
    // With phases of 7200 and 600 seconds, 7300 passed give -100 here, and the loop makes that
    // phase 1 with 500 left.
    Turn turn{.round = passed / roundLength, .left = mLengths[0] - passed % roundLength};
    while (turn.left <= 0)
        turn.left += mLengths[++turn.phase];
    return turn;
}

void Schedule::skipTo(Empire& empire, int phase) const
{
    Json::Value& skipped = empire["skipped"][mName];
    for (size_t step = 0; step < mLengths.size() && turn(empire).phase != phase; ++step)
        skipped = whole(skipped.asInt64() + turn(empire).left);
}
