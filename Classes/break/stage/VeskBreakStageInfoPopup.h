#pragma once

#include "bases/Popup.h"
#include "break/map/VeskBreakMap.h"

/// A stage's mission, enemies and star conditions; attacks it, sweeps it or tells its story again. It stays open
/// beneath the results of a sweep.
class VeskBreakStageInfoPopup : public Popup
{
public:
    VeskBreakStageInfoPopup() : Popup(tags::VeskBreakStageInfoPopup, 1502) {}

    void setInitData(const BreakStageChoice& stage, int stars, VeskBreakMap* map);
    void send_A07801();

    void bind(Binder& layout) override;
    void backKeyPressed() override;

private:
    void fill() override;
    void showConditions();
    /// Without one, the popup gives way to the map's offer of a refill.
    bool hasChance();
    void onAttackButtonClicked();
    void onSkipButtonClicked();
    void onReviewButtonClicked();
    void onCancelButtonClicked() { close(); }
    void onRecvSweep();

    BreakStageChoice mStage;
    int mStars = 0;
    Weak<VeskBreakMap> mMap;

    Ref<Button> mReviewButton, mSkipButton, mChanceAddButton;
    Ref<Node> mWarningNode, mChanceNode;
    Ref<Sprite> mBreakStageImage;
    Ref<Label> mStageName, mBreakStageDesc, mBreakStageInfoDesc, mBreakStageInfo1, mBreakStageInfo2;
    std::vector<Ref<Label>> mBreakCondition;
    std::vector<Ref<Node>> mBreakConditionBack;
};
