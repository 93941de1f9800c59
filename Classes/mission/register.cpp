#include "core/Features.h"
#include "core/VeskCommon.h"
#include "core/WaysIn.h"
#include "engine/Layout.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"
#include "mission/VeskWeekendEventInfoPopup.h"

namespace
{
/// As for an empire that was founded a moment ago.
void startFirstMission()
{
    constexpr int kFirstMission = 1001;
    setStore("info.tutorial_mission.id", kFirstMission);
    setStore("info.tutorial_mission.status", 1);
    tutorial().setCurMissionID();
    tutorial().processTutorialMission();
    tutorial().startThisTutorialMission(true);
}

void openEventInfo()
{
    if (VeskGameMain* hub = VeskGameMain::current())
        hub->showWeekendEventInfoPopup();
}

const AtStart kMissions([] {
    registerLayoutClass<VeskTutorialMissionMent>("VeskTutorialMissionMent");
    registerLayoutClass<VeskWeekendEventInfoPopup>("VeskWeekendEventInfoPopup");

    registerWayIn("VeskTutorialMissionMent", startFirstMission);
    registerWayIn("VeskWeekendEventInfoPopup", openEventInfo);
    registerWayIn("VeskWeekendEventInfo2Popup", [] {
        setStore("info.rws.status", 0);
        openEventInfo();
    });
});
} // namespace

void features::startTutorialGuide()
{
    tutorial().init();
}

void features::readTutorialMission()
{
    tutorial().setCurMissionID();
}

void features::hideTutorialArrow()
{
    tutorial().hideTutorialMissionArrow();
}

void features::hideTutorialSpeech()
{
    tutorial().hideTutorialMissionMent();
}

void features::startPendingTutorial()
{
    tutorial().startThisTutorialMission(false);
}

void features::tagForTutorial(Node* node, int screen, int guide, int param)
{
    tutorial().setTutorialMissionParam(node, screen, guide, param);
}

Node* features::makeTutorialMissionInfo()
{
    Node* popup = tutorial().makeTutorialMissionPopup(nullptr);
    tutorial().exitStepArmed |= popup != nullptr;
    return popup;
}
