#include "core/AtStart.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskGameMain.h"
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
    return setting("event_precode") == 1 && ownLevel() <= 20;
}

void openCodePopup(VeskGameMain& hub)
{
    if (!popups().hasPopup())
        popups().addModalPopup(readFeaturePopup("ccb/VeskRegisterCodePopup", &hub));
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

    registerHubNotice({.name = "GoogleService",
                       .place = 3,
                       .isOn = [] { return true; },
                       .open = &VeskGameMain::onNotifyGoogleServiceClicked});
    registerHubNotice({.name = "RegisterEvent", .place = 8, .isOn = areCodesTaken, .open = openCodePopup});
});
