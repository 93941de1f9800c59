/*
 * Counts whole seconds down on the main scheduler and tells the number left, at once and after
 * each step. At 0 it cancels the schedule before it tells, so a start() made by the listener isn't
 * cancelled afterwards.
 */
#include "bases/Countdown.h"

#include "engine/time/Scheduler.h"

#include <algorithm>

void Countdown::start(int seconds, const Callback<int>& tell)
{
    mLeft = std::max(seconds, 0);
    mTell = tell;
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
    if (--mLeft == 0)
        stop();
    mTell(mLeft);
}
