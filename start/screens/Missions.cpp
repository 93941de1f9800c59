/*
 * Registers the ways to the mission popups. Tutorial missions are set up in the store or the
 * empire, lasting ones are reached through the tabs of the mission screen, and the weekend popups
 * through their notice. State is written before the call or press that displays it.
 */
#include "core/Features.h"
#include "core/News.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "mission/VeskTutorialMission.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
/// As for an empire that was founded a moment ago.
void startFirstMission()
{
    constexpr int kFirstMission = 1001;
    setStore("info.tutorial_mission.id", kFirstMission);
    setStore("info.tutorial_mission.status", 1);
    // Takes no id, so the id and status must already be in the store; processing and starting then
    // follow for that mission.
    tutorial().setCurMissionID();
    tutorial().processTutorialMission();
    tutorial().startThisTutorialMission(true);
}

/// A tutorial mission that the veteran has long fulfilled.
void finishMission(Presses presses)
{
    constexpr int kReachLevelTen = 1150;
    prepareEmpire([](Empire& empire) { empire.info()["tutorial_mission"]["id"] = kReachLevelTen; });
    // Goes in front of the caller's presses: {} leaves the notice alone, {"onButton0Clicked"}
    // makes two presses.
    presses.emplace(presses.begin(), "onNotifyTutorialMissionClicked");
    afterStatus([=] {
        // The notices are refreshed after the new status has come, so that the one for this
        // mission is there to be pressed.
        features::refreshHubNotices();
        pressInTurn(presses);
    });
}

/// Opens the mission screen on a tab, and goes on when its rows stand.
void openMissions(
    const std::string& tab, std::function<void()> then = [] {})
{
    pressInTurn({"onNotifyMissionClicked"});
    // A reward button is the sign that the rows have been built; the tab is pressed after that,
    // and then() follows directly.
    whenShown("mGetReward", [=] {
        press(runningScene(), tab);
        then();
    });
}

void openSponsorInput()
{
    // The last of the lasting missions.
    press(findNamed(runningScene(), "mMissionScroll")->children()[0]->children().back(), "mGetReward");
}
} // namespace

static const AtStart kMissionWays([] {
    registerWayIn("VeskTutorialMissionMent", startFirstMission);
    registerWayIn("VeskTutorialMissionInfoPopup", [] { finishMission({}); });
    registerWayIn("VeskTutorialMissionRewardPopup", [] { finishMission({"onButton0Clicked"}); });
    registerWayIn("VeskMissionPopup", [] { openMissions("mTab2"); });
    registerWayIn("VeskMissionExtOne", [] { openMissions("mTab1"); });
    registerWayIn("VeskMissionInfoPopup", [] { openMissions("mTab3", openSponsorInput); });
    registerWayIn("VeskMissionRewardPopup", [] { openMissions("mTab3", [] { pressInTurn({"mGetReward"}); }); });
    registerWayIn("VeskMissionCompletePopup", [] {
        // Set by hand just before the call, as the popup is shown for a completion that is
        // pending.
        news().missionCompletePending = true;
        news().showMissionCompletePopup();
    });
    registerWayIn("VeskWeekendEventInfoPopup", [] { pressInTurn({"mNotifyWeekendEvent"}); });
    registerWayIn("VeskWeekendEventInfo2Popup", [] {
        // The same notice as above leads to the second popup once this status is 0, so it is
        // written before the press.
        setStore("info.rws.status", 0);
        pressInTurn({"mNotifyWeekendEvent"});
    });
});
