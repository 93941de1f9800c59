#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "racewar/VeskWarMiniMap.h"

namespace
{
const AtStart kRaceWar([] { registerLayoutClass<VeskWarMiniMap>("VeskWarMiniMap"); });
} // namespace
