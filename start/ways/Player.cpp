/*
 * Registers one way, which presses the title button at once.
 */
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/ways/WaysIn.h"

static const AtStart kWays([] {
    registerWayIn("VeskTitleInfoPopup", [] { press(runningScene(), "VeskTitleIconSmall/mButton"); });
});
