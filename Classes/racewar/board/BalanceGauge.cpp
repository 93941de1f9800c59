/*
 * Draws the two races' points as a bar that slides to the own race's share, with a band, a ring
 * and sparks at the front line. After bind, show may run again and again: it builds the bar once,
 * restarts its move and hands the front's place to markFront.
 */
#include "racewar/board/BalanceGauge.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "kv/ProgressStandIn.h"
#include "racewar/RaceSides.h"

namespace
{
constexpr float kMoveSeconds = 3, kBandHeight = 40, kSparksBelow = 20;
constexpr Point kSparksSpread{10, 120};

// In percent, and shared by all gauges, so it outlives a board; the first one starts from an even
// 50.
float WarBalanceOldValue = 50;
} // namespace

void BalanceGauge::bind(Binder& layout)
{
    layout.members("mRacePoint%d", mRacePoint, 1);
    BIND(layout, mBalanceBar, mBalanceRest, mBalanceBarMyPoint, mAreaAlertRing);
    BIND_OPTIONAL(layout, mBalanceLabelMyPoint);
}

void BalanceGauge::show()
{
    const racewar::Balance points = racewar::balance();
    const auto percent = static_cast<float>(points.share() * 100);
    const auto rounded = static_cast<int>(percent + 0.5f);
    setText(mRacePoint[0], format("%s (%d%%)", number_format(points.own).c_str(), rounded));
    // Taken from 100 rather than rounded by itself, so the two add up: 1 point against 2 reads 33%
    // and 67%.
    setText(mRacePoint[1], format("%s (%d%%)", number_format(points.other).c_str(), 100 - rounded));

    for (size_t side = 0; side < mRacePoint.size(); ++side)
        RaceSides::tint(mRacePoint[side], side);
    RaceSides::tint(mBalanceRest, 1);

    if (!mProgress) {
        mProgress = standInFor(mBalanceBar, Progress::Kind::Bar);
        RaceSides::tint(mProgress, 0);
        mProgress->setAnchor(0, 0);
        mProgress->setPosition(0, 0);
        mProgress->setMidpoint({0, 0});
        mProgress->setChangeRate({1, 0});
    }
    mProgress->stopAllActions();
    // The exchange hands over the old share as the start and keeps the new one for the next show.
    mProgress->run(act::progressFromTo(kMoveSeconds, std::exchange(WarBalanceOldValue, percent), percent));
    setShown(mBalanceLabelMyPoint, false); // both sides tell their points
    const Size whole = mBalanceBar->parent()->contentSize();
    markFront(whole.width * percent / 100, whole);
}

void BalanceGauge::markFront(float front, Size whole)
{
    const float middle = whole.width / 2;
    const NinePatch::Insets insets = mBalanceBarMyPoint->insets();
    // The band spans from the middle to the front on either side. With a width of 400 and 75
    // percent, the front is 300 and the band covers 200 to 300, widened by the insets.
    setX(mBalanceBarMyPoint, std::min(front, middle) - insets.left);
    mBalanceBarMyPoint->setPreferredSize({std::abs(front - middle) + insets.left + insets.right, kBandHeight});

    setX(mAreaAlertRing, front);
    pulseAlertRing(mAreaAlertRing);

    // Sparks that have burnt out are gone from the weak reference, so a later show makes new ones.
    if (!mSparks) {
        mSparks = create<Particles>("particle/pwar.plist");
        mSparks->setRemovedWhenFinished(true);
        mAreaAlertRing->parent()->addChild(mSparks, mAreaAlertRing->z());
    }
    mSparks->setPosition(front, whole.height / 2 - kSparksBelow);
    mSparks->settings().positionVariance = kSparksSpread;
}

void BalanceGauge::showRing(bool shown) const
{
    setShown(mAreaAlertRing, shown);
}

void BalanceGauge::ceaseFire() const
{
    if (mSparks)
        mSparks->stop();
}
