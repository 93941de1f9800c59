#include "core/WaysIn.h"
#include "engine/Director.h"
#include "engine/Layout.h"
#include "player/VeskTitleIconSmall.h"
#include "player/VeskTitleInfoPopup.h"

static const AtStart kPlayer([] {
    registerLayoutClass<VeskTitleIconSmall>("VeskTitleIconSmall");
    registerLayoutClass<VeskTitleInfoPopup>("VeskTitleInfoPopup");

    registerWayIn("VeskTitleInfoPopup", [] { press(runningScene(), "VeskTitleIconSmall/mButton"); });
});
