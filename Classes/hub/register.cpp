/*
 * Registers the hub's layout classes by name and the notices that the hub can show, all from the
 * one AtStart object kHub. Each notice brings its own test for being on, and some bring the action
 * that opens them. showReviewPopup is such an action: it builds a dialog whose two answers both
 * mark the review as dealt with.
 */
#include "core/AtStart.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskGameMainPackage.h"
#include "hub/VeskMainTop.h"
#include "hub/VeskStatusPopup.h"
#include "kv/Popup2Full.h"

// Does nothing when the layout cannot be read. The answers run after this function has returned
// and the dialog has closed, so the hub they refer to must still exist then.
static void showReviewPopup(Node& hub)
{
    auto* dialog = readLayout<Popup2Full>("ccb/Popup2Full_title_review");
    if (!dialog)
        return;
    const auto reviewPopupLaterClicked = [&hub] {
        touches().beforePress(&hub);
        // Stored before the refresh, so that a notice test made during it already meets the new
        // revision.
        settings().setNumber(notice::kReviewKey, notice::kReviewRevision);
        features::refreshHubNotices();
    };
    // Holds a copy of the other answer, because the local one is gone by the time a button is
    // pressed. Agreeing thus does all that postponing does, and then asks the platform for the
    // review page.
    const auto reviewPopupOkClicked = [reviewPopupLaterClicked] {
        reviewPopupLaterClicked();
        platformModule().moduleFunc("javaShowReviewPage");
    };
    popups().addModalPopup(dialog);
    dialog->setBodyTitle(term("title_review"));
    dialog->setBodyText(term("msg_review"));
    dialog->setButton0Text(term("button_review"));
    dialog->setButton1Text(term("button_later"));
    dialog->setButton0KCallback({&hub, reviewPopupOkClicked});
    dialog->setButton1Callback({&hub, reviewPopupLaterClicked});
}

static const AtStart kHub([] {
    registerLayoutClass<VeskGameMain>("VeskGameMain");
    registerLayoutClass<VeskGameMainPackage>("VeskGameMainPackage");
    registerLayoutClass<VeskMainTop>("VeskMainTop");
    registerLayoutClass<VeskStatusPopup>("VeskStatusPopup");

    registerHubNotice({.name = "Market", .isOn = notice::hasMarketNews});
    registerHubNotice({.name = "Announcement", .place = 1, .isOn = [] { return true; }}); // HubBoard opens it
    registerHubNotice({.name = "HelpShift", // a help desk that the game no longer has
                       .place = 4,
                       .isOn = [] { return false; },
                       .open = [](Node&) {},
                       .hasNews = [] { return false; }});
    registerHubNotice({.name = "Review", .place = 10, .isOn = notice::isReviewDue, .open = showReviewPopup});
});
