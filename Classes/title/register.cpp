/*
 * Registers the title's layout classes under their names at the start, and adds two notices to the
 * hub: one signs in to Google before its popup opens, the other opens the popup for codes while
 * these are taken.
 */
#include "bridge/VeskModuleManager.h"
#include "core/AtStart.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "hub/HubNotice.h"
#include "title/VeskCreateEmpire.h"
#include "title/VeskCreateEmpirePopup.h"
#include "title/VeskGoogleServicePopup.h"
#include "title/VeskInfoGuestSignInPopup.h"
#include "title/VeskRegisterCodePopup.h"
#include "title/VeskTitle.h"
#include "title/VeskTitleServerPopup.h"
#include "title/VeskTitleServerPopupOne.h"
#include "title/VeskTitleSignInPopup.h"
#include "title/VeskTos.h"

namespace
{
bool areCodesTaken()
{
    // Level 20 still counts, level 21 doesn't.
    return setting("event_precode") == 1 && ownLevel() <= 20;
}

void openCodePopup(Node& hub)
{
    // Opening the notice while another popup is up does nothing.
    if (!popups().hasPopup())
        showFeaturePopup("ccb/VeskRegisterCodePopup", &hub);
}

void showGoogleServicePopup(Node& hub)
{
    constexpr float kSettled = 1.2f; // seconds, once Google has signed in
    // Hides the indicator before the popup opens. Nothing else here hides it, hence the check for
    // a running hub below.
    const auto open = [&hub] {
        waiting().hideWaiting();
        showFeaturePopup("ccb/VeskGoogleServicePopup", &hub);
    };
    if (!hub.isRunning()) // its actions would wait, and the indicator with them
        return;
    waiting().showWaiting();
    // The callback is bound to the hub, which `open` uses by reference.
    hub.run(act::sequence({act::wait(kSettled), act::callBack(Callback<>(&hub, open))}));
}

void signInForGoogleService(Node& hub)
{
    // The indicator is shown only from the callback of the login, so a login that doesn't report
    // back leaves none running.
    moduleManager().moduleFunc(kGoogleLogin, {&hub, [&hub] { showGoogleServicePopup(hub); }});
}
} // namespace

static const AtStart kTitle([] {
    registerLayoutClass<VeskCreateEmpire>("VeskCreateEmpire");
    registerLayoutClass<VeskCreateEmpirePopup>("VeskCreateEmpirePopup");
    registerLayoutClass<VeskGoogleServicePopup>("VeskGoogleServicePopup");
    registerLayoutClass<VeskInfoGuestSignInPopup>("VeskInfoGuestSignInPopup");
    registerLayoutClass<VeskRegisterCodePopup>("VeskRegisterCodePopup");
    registerLayoutClass<VeskTitle>("VeskTitle");
    registerLayoutClass<VeskTitleServerPopup>("VeskTitleServerPopup");
    registerLayoutClass<VeskTitleServerPopupOne>("VeskTitleServerPopupOne");
    registerLayoutClass<VeskTitleSignInPopup>("VeskTitleSignInPopup");
    registerLayoutClass<VeskTos>("VeskTos");

    registerHubNotice(
        {.name = "GoogleService", .place = 3, .isOn = [] { return true; }, .open = signInForGoogleService});
    registerHubNotice({.name = "RegisterEvent", .place = 8, .isOn = areCodesTaken, .open = openCodePopup});
});
