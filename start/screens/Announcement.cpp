#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/screens/WaysIn.h"

static const AtStart kWays([] {
    registerWayIn("VeskAnnouncement5", [] { press(runningScene(), "onNotifyAnnouncementClicked"); });
});
