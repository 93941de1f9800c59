#pragma once

#include "bases/Popup.h"
#include "bases/Reward.h"

/// The yield of a stage, in battle or by a sweep: first the stars, then the rewards, one after the other.
class VeskBreakResultRewardPopup : public Popup
{
public:
    VeskBreakResultRewardPopup();

    void bind(Binder& layout) override;
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;
    bool holdsNotices() const override { return true; }

private:
    void fill() override;
    void appeared() override;
    void closed() override;
    void showStar(int index, bool shown);
    void openStar(float);
    void startOpenItem(float);
    void openItem(float);
    void onButtonConfirmClicked() { close(); }
    void refresBreakData();

    bool mSwept = false, mRevealRunning = true;
    int mStarCount = 0, mStarsShown = 0;
    size_t mRewardCount = 0, mRewardsShown = 0;

    Ref<Sprite> mNPCPic;
    RewardSlots mRewards;
    std::vector<Ref<Node>> mStar;
    std::vector<Ref<Label>> mStarLabel;
};
