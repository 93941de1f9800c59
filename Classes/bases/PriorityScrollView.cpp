/*
 * Adds page turning to a scroll view. A finished drag first asks a page callback, and if that
 * returns false, newDeaccelerateScrolling moves the view on each frame until glidesOn ends it and
 * comeToRest settles it on a page or within its bounds. A wheel turn skips the glide and calls
 * comeToRest with a step of one page. mScrollDistance carries the drag's last movement into the
 * glide.
 */
#include "bases/PriorityScrollView.h"

#include <climits>

namespace
{
constexpr float kBrake = 0.85f; // each frame
constexpr float kSnapSeconds = 0.15f, kWheelPause = 0.3f;

int pageAt(float offset, float origin, float size)
{
    // Rounds to the nearest page: offset -650 with origin 0 and size 300 gives -2. A size of 0
    // means page 0 and avoids the division.
    return size == 0 ? 0 : static_cast<int>(std::lround((offset - origin) / size));
}

/// Content smaller than the view has its lowest offset above its highest, which `std::clamp` doesn't bear.
float within(float offset, float lowest, float highest)
{
    // Where the bounds cross, the lowest wins: 40 and 0 give 40 for every offset.
    return std::max(std::min(offset, highest), lowest);
}
} // namespace

PriorityScrollView::PriorityScrollView()
{
    setTouchPriority(INT_MIN);
}

void PriorityScrollView::touchEnded(Touch* touch)
{
    if (!isVisible())
        return;
    // Worked out before the erase below, which drops the very touch that it looks for.
    const bool endsDrag = mTouches.size() == 1 && mTouches[0].get() == touch && mTouchMoved;
    const std::function<bool()> turnPage = mScrollDistance.x > 0 ? mPrevPageCallback : mNextPageCallback;
    if (endsDrag && mPageTarget && turnPage && !turnPage())
        schedule(&PriorityScrollView::newDeaccelerateScrolling);
    std::erase_if(mTouches, [&](const Weak<Touch>& known) { return known.get() == touch; });
    if (mTouches.empty())
        mDragging = mTouchMoved = false;
}

bool PriorityScrollView::wheelTurned(Point at, Point way)
{
    // Sideways movement takes precedence; upright movement counts with its sign reversed.
    const float along = way.x != 0 ? way.x : -way.y;
    const std::function<bool()> turnPage = !mPageTarget ? nullptr : along > 0 ? mPrevPageCallback : mNextPageCallback;
    if (!turnPage && !mbPaging)
        return ScrollView::wheelTurned(at, way);
    if (mDragging || along == 0 || !showsAt(at, this))
        return false;
    // While the pause lasts, further turns are taken but do nothing, so a burst of them moves one
    // page at most.
    if (std::exchange(mWheelPauses, true))
        return true;
    scheduleOnce(&PriorityScrollView::endWheelPause, kWheelPause);
    // The view steps by itself only if no callback has turned the page.
    if (!(turnPage && turnPage()) && mbPaging)
        comeToRest(along > 0 ? 1 : -1);
    return true;
}

void PriorityScrollView::newDeaccelerateScrolling(float)
{
    if (mDragging)
        return unschedule(&PriorityScrollView::newDeaccelerateScrolling);
    // Moves by the full distance and brakes afterwards: 20, then 17, then 14.45, until it is no
    // more than 1.
    const Point next = offset() + mScrollDistance;
    mScrollDistance = mScrollDistance * kBrake;
    setOffset(next);
    if (glidesOn(next))
        return;
    unschedule(&PriorityScrollView::newDeaccelerateScrolling);
    comeToRest();
}

bool PriorityScrollView::glidesOn(Point offset) const
{
    // The inset lets a bouncing view glide past its edge before comeToRest brings it back.
    const Point inset = bounces() ? bounceInset() : Point();
    const Point low = lowestOffset() - inset, high = highestOffset() + inset;
    const bool moves = std::abs(mScrollDistance.x) > 1 || std::abs(mScrollDistance.y) > 1;
    return moves && offset.x > low.x && offset.x < high.x && offset.y > low.y && offset.y < high.y;
}

void PriorityScrollView::comeToRest(int pagesOn)
{
    const Point now = offset(), low = lowestOffset(), high = highestOffset();
    const int pageX = pageAt(now.x, mPageOrigin.width, mPageSize.width) + pagesOn;
    // The page step counts the opposite way on the y axis.
    const int pageY = pageAt(now.y, mPageOrigin.height, mPageSize.height) - pagesOn;
    const auto runs = [this](Direction way) { return direction() == way || direction() == Direction::Both; };
    // Pages count downward from 0: with mLowestPage at -3, only 0, -1 and -2 are stored, and a
    // step beyond them leaves mCurrentPage as it is.
    if (mbPaging && pageX <= 0 && pageX > mLowestPage)
        mCurrentPage = pageX;

    Point target = now;
    if (runs(Direction::Horizontal)) {
        if (mbPaging) {
            target.x = mPageOrigin.width + mPageSize.width * static_cast<float>(pageX);
            if (mPageTarget && mPageSnapCallback)
                mPageSnapCallback();
        }
        // A page's place may lie beyond the content's end, so the bounds have the last word.
        target.x = within(target.x, low.x, high.x);
    }
    if (runs(Direction::Vertical)) {
        if (mbPaging)
            target.y = mPageOrigin.height + mPageSize.height * static_cast<float>(pageY);
        target.y = within(target.y, low.y, high.y);
    }
    if (target != now)
        setOffset(target, kSnapSeconds);
}
