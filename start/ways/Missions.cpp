/*
 * Registers ways to the first tutorial mission and to two event popups, by writing the store and
 * calling the game directly.
 */
#include "core/VeskCommon.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "start/ways/WaysIn.h"

namespace
{
/// As for an empire that was founded a moment ago.
void startFirstMission()
{
    constexpr int kFirstMission = 1001;
    // The calls below take no mission id, so the store is written before them.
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
} // namespace

static const AtStart kWays([] {
    registerWayIn("VeskTutorialMissionMent", startFirstMission);
    registerWayIn("VeskWeekendEventInfoPopup", openEventInfo);
    registerWayIn("VeskWeekendEventInfo2Popup", [] {
        // This status alone sets the second way apart from the first.
        setStore("info.rws.status", 0);
        openEventInfo();
    });
});
