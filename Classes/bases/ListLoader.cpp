/*
 * Spreads the placing of cards over frames: start registers step with the main scheduler, and stop
 * takes back both that and the bar, with mShowsBar telling whether a run is under way.
 */
#include "bases/ListLoader.h"

#include "core/Waiting.h"
#include "engine/time/Scheduler.h"

#include <utility>

void ListLoader::start(int count, const Callback<int>& place, const Callback<>& complete, bool atOnce)
{
    stop();
    if (atOnce || count <= 0) {
        for (int position = 0; position < count; ++position)
            place(position);
        complete();
        return;
    }
    mNext = 0;
    mCount = count;
    mPlace = place;
    mComplete = complete;
    mShowsBar = true;
    waiting().showLoadingBar();
    waiting().setLoadingBarPercent(1);
    mainScheduler().everyFrame(Callback<float>(this, &ListLoader::step));
}

void ListLoader::stop()
{
    if (!std::exchange(mShowsBar, false))
        return;
    mainScheduler().cancel(Callback<float>(this, &ListLoader::step));
    waiting().hideLoadingBar();
}

void ListLoader::step(float)
{
    // Completion takes a step of its own, so 3 cards need 4. stop comes first, or it would end a
    // run that mComplete starts.
    if (mNext == mCount) {
        stop();
        mComplete();
        return;
    }
    const int position = mNext++;
    waiting().setLoadingBarPercent(100.0f * static_cast<float>(mNext) / static_cast<float>(mCount));
    mPlace(position);
}
