/*
 * Connects the mission code with the hub and the layouts. A static AtStart object registers the
 * popup classes and two hub notices, each with its own test for being on and its own opener. The
 * features functions let other code drive the tutorial without knowing its classes: they pass
 * their calls on to tutorial() and use its startPending and exitStepArmed flags to carry a step
 * over to a later moment.
 */
#include "core/AtStart.h"
#include "core/Calendar.h"
#include "core/Features.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/Tags.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"
#include "mission/VeskWeekendEventInfoPopup.h"
#include "mission/tutorial/VeskTutorialMissionArrow.h"
#include "mission/tutorial/VeskTutorialMissionInfoPopup.h"
#include "mission/tutorial/VeskTutorialMissionRewardPopup.h"
#include "racewar/WarStatus.h"

namespace
{
bool isDailyBonusWaiting()
{
    // One entry with a reward of 1 is enough; an empty list gives false.
    for (const JsonView bonus : store("C01200.bonus"))
        if (bonus("reward").integer() == 1)
            return true;
    return false;
}

void showDailyTabPopup(Node&)
{
    // The check by tag keeps a second copy from being opened over the first.
    if (!popups().hasPopup(tags::VeskDailyTabPopup))
        showFeaturePopup("ccb/VeskDailyTabPopup", nullptr, tutorial().shownMent());
}

void showWeekendEventInfoPopup(Node& hub)
{
    // The notice is on when either condition holds, so the plain popup serves whenever only one of
    // them does.
    const bool both = racewar::phase() == racewar::kRest && calendar().dailyEventCode >= 1;
    showFeaturePopup(both ? "ccb/VeskWeekendEventInfo2Popup" : "ccb/VeskWeekendEventInfoPopup", &hub);
}

const AtStart kMissions([] {
    registerLayoutClass<VeskTutorialMissionArrow>("VeskTutorialMissionArrow");
    registerLayoutClass<VeskTutorialMissionMent>("VeskTutorialMissionMent");
    registerLayoutClass<VeskTutorialMissionInfoPopup>("VeskTutorialMissionInfoPopup");
    registerLayoutClass<VeskTutorialMissionRewardPopup>("VeskTutorialMissionRewardPopup");
    registerLayoutClass<VeskWeekendEventInfoPopup>("VeskWeekendEventInfoPopup");
    registerHubNotice({.name = "DailyBonus",
                       .place = 2,
                       .isOn = [] { return true; },
                       .open = showDailyTabPopup,
                       .hasNews = isDailyBonusWaiting});
    registerHubNotice({.name = "WeekendEvent",
                       .place = 7,
                       .isOn = [] { return racewar::phase() == racewar::kRest || calendar().dailyEventCode > 0; },
                       .open = showWeekendEventInfoPopup});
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
    VeskGameMain* hub = VeskGameMain::current();
    // Without a running hub the mission is started directly and the flag is left alone. With one,
    // the flag is read and cleared in a single step, so repeated calls announce the mission once.
    if (!hub || !hub->isRunning())
        tutorial().startThisTutorialMission(false);
    else if (std::exchange(tutorial().startPending, false))
        hub->announceTutorialMission();
}

void features::tagForTutorial(Node* node, int screen, int guide, int param)
{
    tutorial().setTutorialMissionParam(node, screen, guide, param);
}

Node* features::makeTutorialMissionInfo()
{
    // No hub is passed, so after a claim the popup sets startPending instead of calling
    // setCurMissionID at once.
    Node* popup = tutorial().makeTutorialMissionPopup(nullptr);
    // Or-ing keeps a step that is already armed when no popup could be made; a plain assignment
    // would disarm it.
    tutorial().exitStepArmed |= popup != nullptr;
    return popup;
}
