/*
 * Compares the state a screen was drawn from with the present one on each tick of the server's
 * time, and redraws once the screen may change.
 */
#include "core/StateWatch.h"

#include "core/InFront.h"
#include "core/Waiting.h"

bool StateWatch::showsNewFirst() const
{
    // Testing mFetch first keeps mIsOther from being called before refetch has set both.
    const bool isOld = mFetch && mIsOther();
    if (isOld)
        mFetch();
    return isOld;
}

bool StateWatch::mayDraw() const
{
    const auto* screen = dynamic_cast<const Node*>(mDraw.target());
    return screen && isInFront(screen) && !waiting().hasWaiting();
}

void StateWatch::begin(const std::function<bool()>& isOther, const Callback<>& draw)
{
    mIsOther = isOther;
    mDraw = draw;
    mSeconds.watch(kServerTime, {draw.target(), [this](int) {
                                     if (mIsOther() && mayDraw())
                                         mDraw();
                                 }});
}
