#pragma once

#include "break/BreakRules.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

/// A box on the star gauge: a tap receives it when it is due, and else tells what it holds.
class VeskBreakRewardOne : public Node
{
public:
    void setReward(int stars, int rewardId);
    int starNum() const { return mStars; }
    int rewardId() const { return mRewardId; }
    void setStatus(breaks::RewardStatus status);
    breaks::RewardStatus status() const { return mStatus; }
    void playPossibleAniDelay(float seconds) { scheduleOnce(&VeskBreakRewardOne::playPossibleAni, seconds); }

    Callback<VeskBreakRewardOne*> onReceive;

    void bind(Binder& layout) override;

private:
    void playPossibleAni(float) { runTimeline("possible"); }
    void onRewardButtonClicked();

    int mStars = 0, mRewardId = 0;
    breaks::RewardStatus mStatus = breaks::RewardStatus::NotReached;
    Ref<Button> mRewardButton;
    Ref<Label> mRewardNum;
    Ref<Node> mAlreadyImg, mNowImg, mLaterImg, mPossibleNode;
};
