#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "player/VeskTitleIconSmall.h"
#include "player/VeskTitleInfoPopup.h"

static const AtStart kPlayer([] {
    registerLayoutClass<VeskTitleIconSmall>("VeskTitleIconSmall");
    registerLayoutClass<VeskTitleInfoPopup>("VeskTitleInfoPopup");
});
