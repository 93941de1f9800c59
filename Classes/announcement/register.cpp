#include "announcement/VeskAnnouncement5.h"
#include "announcement/VeskAnnouncementTitleOne.h"
#include "core/WaysIn.h"
#include "engine/Director.h"
#include "engine/Layout.h"

static const AtStart kAnnouncement([] {
    registerLayoutClass<VeskAnnouncement5>("VeskAnnouncement5");
    registerLayoutClass<VeskAnnouncementTitleOne>("VeskAnnouncementTitleOne");
    registerWayIn("VeskAnnouncement5", [] { press(runningScene(), "onNotifyAnnouncementClicked"); });
});
