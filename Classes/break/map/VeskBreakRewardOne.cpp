/*
 * Keeps a reward's star count, id and status, and shows the pictures that belong to the status.
 * The same status decides what a tap does: a Receivable box hands itself to onReceive, and
 * otherwise a tooltip for the reward id opens at the button. Receiving doesn't change the box; its
 * owner calls setStatus().
 */
#include "break/map/VeskBreakRewardOne.h"

#include "bases/Fill.h"
#include "core/Tooltips.h"
#include "engine/layouts/Layout.h"

using breaks::RewardStatus;

void VeskBreakRewardOne::bind(Binder& layout)
{
    BIND(layout, mRewardButton, mRewardNum, mAlreadyImg, mNowImg, mLaterImg, mPossibleNode);
    layout.button("onRewardButtonClicked", this, &VeskBreakRewardOne::onRewardButtonClicked);
}

void VeskBreakRewardOne::setReward(int stars, int rewardId)
{
    mStars = stars;
    mRewardId = rewardId;
    setText(mRewardNum, std::to_string(stars));
}

void VeskBreakRewardOne::setStatus(RewardStatus status)
{
    mStatus = status;
    setShown(mAlreadyImg, status == RewardStatus::Received);
    setShown(mNowImg, status == RewardStatus::Receivable);
    setShown(mPossibleNode, status == RewardStatus::Receivable);
    setShown(mLaterImg, status == RewardStatus::NotReached);
}

void VeskBreakRewardOne::onRewardButtonClicked()
{
    if (mStatus == RewardStatus::Receivable)
        onReceive(this);
    else
        tooltips().addTooltipReward(mRewardButton, mRewardId);
}
