#include "core/WaysIn.h"
#include "engine/Layout.h"
#include "racewar/VeskWarMiniMap.h"

static const AtStart kRaceWar([] { registerLayoutClass<VeskWarMiniMap>("VeskWarMiniMap"); });
