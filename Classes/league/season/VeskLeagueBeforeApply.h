#pragma once

#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"
#include "league/LeaguePage.h"

/// The chart of all grades with the player's marked, and the application; or why there can't be one now.
class VeskLeagueBeforeApply : public LeaguePage
{
public:
    VeskLeagueBeforeApply() : LeaguePage(2906) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void refreshRemainTime(int seconds) override;

private:
    void updateStaticData();
    void makeChart();
    void updateGate();
    void moveGradeToScreen(const Node* grade);
    void onUpdateScene(ScrollView* chart);
    void onApplyButtonClicked();
    void send_A06003();
    void send_A06005();

    int mEntryCost = 0;
    Ref<Label> mTitle, mDesc, mTime, mTip;
    Ref<ScrollView> mScrollView;
    Ref<Button> mApplyButton;
    Ref<Node> mBg, mHelpButtonContainer;
};
