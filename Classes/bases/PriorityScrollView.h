#pragma once

#include "engine/controls/ScrollView.h"

#include <functional>

/// A scroll view that sees touches before everything else and lets its owner turn pages when a drag ends. Without a
/// `mPageTarget` the content stays where the finger leaves it.
class PriorityScrollView : public ScrollView
{
public:
    PriorityScrollView();
    void touchEnded(Touch* touch) override;
    /// One page for each turn, where there are pages.
    bool wheelTurned(Point at, Point way) override;
    void newDeaccelerateScrolling(float dt);

    bool mbPaging = false;
    Size mPageSize, mPageOrigin;
    /// Pages count 0, -1, -2 ...; this one and those beyond it are never the current page.
    int mLowestPage = -3;
    int mCurrentPage = 0;

    /// The callbacks run only while it lives.
    Weak<Object> mPageTarget;
    std::function<void()> mPageSnapCallback;
    /// True when the owner has moved the content itself; false lets it glide to rest.
    std::function<bool()> mPrevPageCallback, mNextPageCallback;

private:
    bool glidesOn(Point offset) const;
    /// On the nearest page, or so many to the left of it or above it.
    void comeToRest(int pagesOn = 0);
    void endWheelPause(float) { mWheelPauses = false; }

    bool mWheelPauses = false; // a touch pad tells one stroke as many turns
};
