/*
 * Hands AtStart a function that registers the board and its title row, each under its class name.
 */
#include "announcement/VeskAnnouncement5.h"
#include "announcement/VeskAnnouncementTitleOne.h"
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"

static const AtStart kAnnouncement([] {
    registerLayoutClass<VeskAnnouncement5>("VeskAnnouncement5");
    registerLayoutClass<VeskAnnouncementTitleOne>("VeskAnnouncementTitleOne");
});
