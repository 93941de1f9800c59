/*
 * Makes the planet classes known by name at the start, so that layouts and pushFeatureScene can
 * ask for them, and puts the planets' notice on the hub. The notice is on while
 * isExpeditionWaiting says so, and opening it fetches the expedition before the scene is pushed.
 */
#include "core/AtStart.h"
#include "core/Calendar.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "planet/VeskPlanetScene.h"
#include "planet/colonize/VeskColonizePopup.h"
#include "planet/colonize/VeskPlanetColonize.h"
#include "planet/interior/VeskBuildingInfoPopup.h"
#include "planet/interior/VeskPlanetInspectPopup.h"
#include "planet/interior/VeskPlanetInterior.h"
#include "planet/interior/VeskPlanetMap.h"
#include "planet/list/VeskPlanetList.h"
#include "planet/list/VeskPlanetOne.h"

namespace
{
bool isExpeditionWaiting()
{
    constexpr int kFirstLevel = 20, kNoneSent = 0, kReturned = 2;
    const int expedition = store("ntf.planet").integer();
    // From level 20 on, a status of 0 or 2 turns the notice on; a status of 1, or level 19, keeps
    // it off.
    return ownLevel() >= kFirstLevel && (expedition == kNoneSent || expedition == kReturned);
}

void openExpedition(Node& hub)
{
    // Runs when the expedition has been fetched, and sets the end time before the scene is pushed,
    // so that the scene opens with the calendar already set.
    const auto open = [] {
        calendar().setExpeditionEndTime();
        pushFeatureScene("VeskPlanetScene", {.mode = VeskPlanetScene::kExpedition});
    };
    requestExpedition({&hub, open});
}
} // namespace

static const AtStart kPlanets([] {
    registerFeatureScene<VeskPlanetScene>("VeskPlanetScene");

    registerLayoutClass<VeskPlanetList>("VeskPlanetList");
    registerLayoutClass<VeskPlanetOne>("VeskPlanetOne");

    registerLayoutClass<VeskBuildingInfoPopup>("VeskBuildingInfoPopup");
    registerLayoutClass<VeskPlanetInspectPopup>("VeskPlanetInspectPopup");
    registerLayoutClass<VeskPlanetInterior>("VeskPlanetInterior");
    registerLayoutClass<VeskPlanetMap>("VeskPlanetMap");

    registerLayoutClass<VeskColonizePopup>("VeskColonizePopup");
    registerLayoutClass<VeskPlanetColonize>("VeskPlanetColonize");

    registerHubNotice({.name = "Planet", .isOn = isExpeditionWaiting, .open = openExpedition, .pulses = true});
});
