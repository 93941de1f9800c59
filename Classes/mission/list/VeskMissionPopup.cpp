/*
 * Shows the stored mission list one tab at a time. When the popup appears or a new list arrives,
 * analyzeMission counts the entries and picks a tab, and then updateData marks the tabs, sorts the
 * stored list and builds the rows of the chosen category. A tap on a tab goes straight to
 * updateData. The counting has to come before the drawing, because the marks on the tabs rest on
 * its totals and the commander tab is sorted by the "num" that it writes into each entry.
 */
#include "mission/list/VeskMissionPopup.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "core/StoredClock.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionData.h"
#include "mission/MissionRecord.h"
#include "mission/VeskTutorialMission.h"
#include "mission/list/MissionRow.h"

namespace
{
// Indexed by Tab, so the order must stay that of kCommanderTab, kDailyTab and kNormalTab.
constexpr int kCategoryOfTab[] = {kCommanderMission, kDailyMission, kNormalMission};
constexpr int kTutorialScreen = 650, kClaimGuide = 651;

/// Missions that are still running come last.
void sortBy(const char* field)
{
    // The offset splits the list into two groups as long as the field stays below a million: a
    // running mission 12 sorts as 1000012, behind a completed mission 900, which sorts as 900.
    constexpr int64_t kRunningLater = 1'000'000;
    sortStoredList(kStoredMissions, Sort::Ascending, [field](const JsonView& entry) {
        return entry(field).integer() + (entry("status").integer() == kMissionRunning ? kRunningLater : 0);
    });
}

std::string dailyTimeText()
{
    const int64_t left = secondsUntil(store(kDailyMissionsEnd).number());
    // An end that has passed is held at zero and shows 00 and 00. Odd seconds are cut off: 3725
    // seconds give 62 minutes, shown as 01 and 02.
    const int minutes = static_cast<int>(std::max<int64_t>(left, 0) / 60);
    return term("msg_mission_time") + format("(%02d%s %02d%s %s)", minutes / 60, term("time_hour").c_str(),
                                             minutes % 60, term("time_min").c_str(), term("time_left").c_str());
}
} // namespace

template <VeskMissionPopup::Tab Chosen> void VeskMissionPopup::onTabClicked()
{
    mTab = Chosen;
    updateData();
}

void VeskMissionPopup::bind(Binder& layout)
{
    layout.members("mTab%d", mTabButton, 1);
    layout.members("mTab%dComplete", mTabComplete, 1);
    BIND(layout, mMissionScroll, mDailyDescText, mNoMission);
    layout.button("onTab1Clicked", this, &VeskMissionPopup::onTabClicked<kCommanderTab>);
    layout.button("onTab2Clicked", this, &VeskMissionPopup::onTabClicked<kDailyTab>);
    layout.button("onTab3Clicked", this, &VeskMissionPopup::onTabClicked<kNormalTab>);
    layout.button("onCloseClicked", this, &VeskMissionPopup::onCloseClicked);
    updateTab(); // the guide must see no mark before the list is there
}

void VeskMissionPopup::appeared()
{
    // A tab has to be chosen before rows are made: kNoTab is -1, and makeRow uses mTab as an
    // index.
    analyzeMission();
    updateData();
}

void VeskMissionPopup::closed()
{
    // A popup that closes before it has chosen a tab must not wipe the one remembered for the next
    // mission screen.
    if (mTab != kNoTab)
        mLastTab = mTab;
    features::refreshHubNotices();
}

void VeskMissionPopup::forget(int missionId)
{
    // Only the stored list and the counts change here. The rows on the screen stay until the next
    // updateData, which runs after a new list and also when the request for one fails.
    eraseFromStoredList(kStoredMissions, "id", missionId);
    countMissions();
}

void VeskMissionPopup::analyzeMission()
{
    countMissions();
    const Tab first = mDailyMissions > 0 ? kDailyTab : kNormalTab;
    // A saved tab wins, then the tab on which the last mission screen was closed, and only then
    // the daily tab, provided that it holds a mission.
    mTab = mSavedTab != kNoTab ? mSavedTab : mLastTab != kNoTab ? mLastTab : first;
}

void VeskMissionPopup::countMissions()
{
    // Reset before the list is looked up, so that a missing list leaves no mark on a tab and
    // repeated counting doesn't add up.
    mCompleted = {};
    mDailyMissions = 0;
    if (Json::Value* list = storedList(kStoredMissions)) {
        for (Json::Value& entry : *list) {
            if (!entry.isObject())
                continue;
            const pugi::xml_node mission = missionEntry(JsonView(entry)("id").integer());
            const int category = numberOf(mission, "category");
            const Tab tab = category == kCommanderMission ? kCommanderTab
                            : category == kDailyMission   ? kDailyTab
                                                          : kNormalTab;
            // Copied from the mission's data into the stored entry, because the sort in updateData
            // sees only the entry's own fields.
            entry["num"] = numberOf(mission, "num");
            mDailyMissions += tab == kDailyTab;
            mCompleted[tab] += JsonView(entry)("status").integer() == kMissionComplete;
        }
    }
}

void VeskMissionPopup::updateTab()
{
    constexpr float kAside = 5;
    chooseTab(mTabButton, mTab);
    for (int tab = 0; tab < kTabs; ++tab) {
        mTabButton[tab]->setVisible(true);
        setX(mTabComplete[tab], mTabButton[tab]->position().x + (tab == kCommanderTab ? 0 : kAside));
        mTabComplete[tab]->setVisible(mCompleted[tab] > 0);
    }
    mDailyDescText->setVisible(mTab == kDailyTab);
    mDailyDescText->setText(dailyTimeText());
    mNoMission->setVisible(mTab == kDailyTab && mDailyMissions == 0);
}

void VeskMissionPopup::updateData()
{
    updateTab();
    sortBy(mTab == kCommanderTab ? "num" : "id");
    std::vector<Node*> rows;
    for (const JsonView entry : store(kStoredMissions))
        if (Node* row = makeRow(entry))
            rows.push_back(row);
    placeRows(mMissionScroll, rows);
    if (!rows.empty()) // those to claim come first
        tutorial().setTutorialMissionParam(findNamed(rows.front(), "mGetReward"), kTutorialScreen, kClaimGuide, 1);
}

Node* VeskMissionPopup::makeRow(const JsonView& entry)
{
    const pugi::xml_node mission = missionEntry(entry("id").integer());
    if (numberOf(mission, "category") != kCategoryOfTab[mTab])
        return nullptr;
    const bool countsLevels = mTab == kCommanderTab;
    auto* row = readLayout<MissionRow>(countsLevels ? "ccb/VeskMissionExtOne" : "ccb/VeskMissionOne");
    if (!row)
        return nullptr;
    const int max = entry("max").integer();
    row->screen = this;
    // Commander missions measure progress by ownLevel() instead of the stored "cur", held at the
    // goal: level 14 against a max of 10 is passed on as 10, level 7 as 7.
    row->setData(mission, entry("status").integer(), max,
                 countsLevels ? std::min(max, ownLevel()) : entry("cur").integer());
    return row;
}

void VeskMissionPopup::send_A08000(const Callback<>& shown)
{
    // The list is analysed, then drawn, then the caller is told, and the thanks come last. The
    // exchange clears the flag as it reads it, so the thanks appear once; a request that fails
    // leaves it set for the next list that arrives.
    const auto arrived = [this, shown] {
        analyzeMission();
        updateData();
        shown();
        if (std::exchange(mOwesThanks, false))
            commonPopup1({.body = term("result_recommend")});
    };
    requestMissionList({this, arrived}, {.otherwise = {this, &VeskMissionPopup::updateData}}); // less what was claimed
}

void VeskMissionPopup::thankForSponsor()
{
    // Set before the request goes out, so that the reply is sure to find it.
    mOwesThanks = true;
    send_A08000();
}
