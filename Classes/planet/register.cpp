#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "planet/VeskPlanetScene.h"
#include "planet/colonize/VeskColonizePopup.h"
#include "planet/colonize/VeskPlanetColonize.h"
#include "planet/interior/VeskBuildingInfoPopup.h"
#include "planet/interior/VeskPlanetInspectPopup.h"
#include "planet/interior/VeskPlanetInterior.h"
#include "planet/interior/VeskPlanetMap.h"
#include "planet/list/VeskPlanetList.h"
#include "planet/list/VeskPlanetOne.h"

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
});
