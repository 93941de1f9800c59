/*
 * Holds the bonuses together with the widgets of the tab popup. The titles serve all tabs, while
 * the days and the description come with the contents of the chosen one.
 */
#pragma once

#include "bases/TabPopup.h"
#include "mission/bonus/VeskDailyTabOne.h"

#include <array>

/// The player's day-by-day bonuses, one tab each; the day that is due is received here.
class VeskDailyTabPopup : public TabPopup
{
public:
    VeskDailyTabPopup() : TabPopup(tags::VeskDailyTabPopup) {}
    void bind(Binder& layout) override;

protected:
    void fill() override { updateData(); }
    Node* makeContents(int tab) override;

private:
    // Bonuses past the fifth get no tab, and days past the fourteenth no cell.
    static constexpr int kTabs = 5, kDays = 14;

    void updateData();
    void refreshTab(int chosen);
    void showDays(const BonusType& bonus);
    void onReceiveButtonClicked() { send_A12910(); }
    void send_A12910();
    void send_A01200();
    void onReceived();
    void onRecvStatus();

    Bonuses mBonuses;
    std::array<Ref<Node>, kTabs> mTitleNode;
    std::array<Ref<Label>, kTabs> mTitleLabel;
    // The colour of the titles not chosen.
    Color mOtherColor;
    std::array<Ref<VeskDailyTabOne>, kDays> mDays;
    Ref<Label> mDesc, mNoBonus;
};
