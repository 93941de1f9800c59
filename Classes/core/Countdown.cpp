/*
 * Subtracts the seconds that mPassed reports, not one per tick, so a late tick can take off
 * several.
 */
#include "core/Countdown.h"

#include "engine/time/Scheduler.h"

#include <algorithm>

void Countdown::start(int seconds, const Callback<int>& tell)
{
    mLeft = std::max(seconds, 0);
    mTell = tell;
    mPassed = {};
    if (mLeft > 0)
        mainScheduler().schedule(Callback<float>(this, &Countdown::step), 1);
    else
        stop();
    mTell(mLeft);
}

void Countdown::stop()
{
    mainScheduler().cancel(Callback<float>(this, &Countdown::step));
}

void Countdown::step(float)
{
    mLeft = static_cast<int>(std::max<int64_t>(mLeft - mPassed.take(), 0));
    // Stops before telling 0, so that a callback which starts the countdown again isn't cancelled.
    if (mLeft == 0)
        stop();
    mTell(mLeft);
}
