/*
 * Registers one way in, which presses the running scene's own handler instead of building the
 * popup.
 */
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/screens/WaysIn.h"

static const AtStart kAnnouncementWays([] {
    registerWayIn("VeskAnnouncement5", [] { press(runningScene(), "onNotifyAnnouncementClicked"); });
});
