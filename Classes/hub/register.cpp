#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskGameMainPackage.h"
#include "hub/VeskMainTop.h"
#include "hub/VeskStatusPopup.h"

static const AtStart kHub([] {
    registerLayoutClass<VeskGameMain>("VeskGameMain");
    registerLayoutClass<VeskGameMainPackage>("VeskGameMainPackage");
    registerLayoutClass<VeskMainTop>("VeskMainTop");
    registerLayoutClass<VeskStatusPopup>("VeskStatusPopup");

    registerHubNotice({.name = "Announcement",
                       .place = 1,
                       .isOn = [] { return true; },
                       .open = &VeskGameMain::onNotifyAnnouncementClicked});
    registerHubNotice({.name = "HelpShift", // a help desk that the game no longer has
                       .place = 4,
                       .isOn = [] { return false; },
                       .open = [](VeskGameMain&) {},
                       .hasNews = [] { return false; }});
    registerHubNotice(
        {.name = "Review", .place = 10, .isOn = notice::isReviewDue, .open = &VeskGameMain::showReviewPopup});
});
