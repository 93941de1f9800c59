#pragma once

#include "bases/Reward.h"
#include "engine/controls/Button.h"

/// The reward for a number of points, or for a range of places, in the versus event.
class VeskVSEventRewardOne : public Node
{
public:
    /// `step` is of the event's file, `reward` the entry of the reward table that it names.
    void setData(const pugi::xml_node& step, const pugi::xml_node& reward, bool isForPoints);
    /// True while it can be claimed.
    bool isEnabled() const { return mGetReward->isEnabled(); }
    void setEnabled(bool enabled) { mGetReward->setEnabled(enabled); }
    void bind(Binder& layout) override;

    /// Told the row's points.
    Callback<int> onClaim;

private:
    void showRewards(const std::vector<Reward>& rewards);
    void showPoints();
    void showPlaces(int best, int last);
    void onGetRewardClicked();
    void onRewardDetailClicked();

    int mNeedPoint = 0, mRewardId = 0;
    RewardSlots mRewards;
    Ref<Label> mText;
    Ref<Button> mGetReward, mDetailButton;
};
