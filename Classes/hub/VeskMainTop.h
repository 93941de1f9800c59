#pragma once

#include "core/Stage.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Progress.h"
#include "engine/scene/Layer.h"
#include "player/VeskTitleIconSmall.h"

/// The bar across the top of the hub and of most features: who the player is and what they own.
///
/// A layout takes it with `<node name="mVeskMainTop" layout="ccb/VeskMainTop" at="left,top"/>`; its scene makes it
/// `stage().mainTop` when it enters.
class VeskMainTop : public Layer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

    /// Draws everything anew from the state store.
    void updateData();
    void updateMyTitle();
    /// Switches the status and action point buttons on or off.
    void setClickEnabled(bool enabled);
    void showStatusPopup();
    /// The chat window is made once and kept for as long as the game runs.
    void makeChatPopup();
    void showChatPopup();

private:
    void updateEmpire();
    void updateResources();
    /// Shows the resources that grow by themselves, each second.
    void showYields(int);
    void showApButton();

    void onStatusClicked() { showStatusPopup(); }
    void onChatClicked() { showChatPopup(); }
    void onBtnApChargeClicked();
    void onClickDebug() {}

    Ref<Sprite> mRaceIcon, mLevelGauge;
    Ref<Progress> mLevelProgress;
    Ref<Label> mLevel, mEmpireName, mLevelDetail, mAPCur, mAPMax, mAPIconLabel, mGoldCur, mGoldDelta;
    Ref<Label> mMineralCur, mMineralDelta, mEnergyCur, mEnergyMax, mCrystal;
    Ref<Button> mStatus, mBtnApCharge;
    Ref<Node> mBtnApPlus;
    Ref<VeskTitleIconSmall> mMyTitleIconSmall;
    bool mbClickEnabled = true;
    StoredClock mClock;
};
