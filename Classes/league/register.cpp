#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueStar.h"

static const AtStart kLeague([] { registerLayoutClass<VeskLeagueStar>("VeskLeagueStar"); });
