#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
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
});
