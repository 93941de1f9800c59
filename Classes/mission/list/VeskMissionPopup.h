#pragma once

#include "bases/Popup.h"
#include "core/Store.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The player's missions in three tabs: for commanders, daily and lasting. It shows the stored list "C08000".
class VeskMissionPopup : public Popup
{
public:
    static constexpr int kView = 1800;
    VeskMissionPopup() : Popup(tags::VeskMissionPopup, kView) {}
    void bind(Binder& layout) override;

    /// Fetches the list again.
    void send_A08000(const Callback<>& shown = {});
    /// The same; the next list that comes brings thanks for having named a sponsor.
    void thankForSponsor();
    /// The next list is shown on the tab that is shown now.
    void saveMissionScrollOffsetTab() { mSavedTab = mTab; }
    /// Takes a claimed mission out of the stored list at once: the next list may be refused.
    void forget(int missionId);

protected:
    void appeared() override;
    void closed() override;

private:
    enum Tab { kNoTab = -1, kCommanderTab, kDailyTab, kNormalTab, kTabs };

    void analyzeMission();
    void countMissions();
    void updateTab();
    void updateData();
    Node* makeRow(const JsonView& entry);
    template <Tab Chosen> void onTabClicked();
    void onCloseClicked() { close(); }

    /// Where the last mission screen was left.
    static inline Tab mLastTab = kNoTab;
    Tab mTab = kNoTab, mSavedTab = kNoTab;
    std::array<int, kTabs> mCompleted{};
    int mDailyMissions = 0;
    bool mOwesThanks = false;

    std::array<Ref<Button>, kTabs> mTabButton;
    std::array<Ref<Sprite>, kTabs> mTabComplete;
    Ref<ScrollView> mMissionScroll;
    Ref<Label> mDailyDescText, mNoMission;
};
