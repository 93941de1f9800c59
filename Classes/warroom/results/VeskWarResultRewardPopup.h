#pragma once

#include "bases/Popup.h"
#include "bases/Reward.h"
#include "engine/controls/Button.h"
#include "warroom/BattleSide.h"
#include "warroom/results/BattleResult.h"

/// The yield of a battle, or advice after a loss, and the losses of each side.
class VeskWarResultRewardPopup : public Popup
{
public:
    VeskWarResultRewardPopup() : Popup(tags::kBattleResult, 1504) {}
    void bind(Binder& layout) override;

    /// The items of the campaign's card pick; 0 for none.
    std::array<int, 2> pickedItems{};

protected:
    void fill() override;
    void appeared() override;
    void closed() override;

private:
    std::vector<int> items() const;
    std::vector<Reward> spoils() const;
    void showWin();
    void showLoss();
    void showSides();
    void showDamagePopup();
    void onButtonConfirmClicked() { close(); }

    const WarKind* mKind = nullptr;
    BattleResult mResult;

    RewardSlots mRewards;
    BattleSide mMine, mTarget;
    Ref<Label> mResultTxt, mLostMsg, mLostTipContent;
    Ref<Node> mRewardGroup, mLostGroup, mLostTipNode, mLostTipTitle, mWarResultReward, mDailyEventNode;
    Ref<Sprite> mNPCPic;
    Ref<Button> mButtonConfirm;
};
