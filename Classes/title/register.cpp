#include "bridge/VeskModuleManager.h"
#include "core/VeskCommon.h"
#include "core/WaysIn.h"
#include "engine/Director.h"
#include "engine/Layout.h"
#include "engine/Settings.h"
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
/// Once the scene that was just asked for is on stage.
void inNextScene(std::function<void()> step)
{
    mainScheduler().once(Callback<float>(&common(), [step](float) { step(); }), 0.05f);
}

/// On a title whose terms are agreed to and that takes no step of its own.
void registerOnTitle(const std::string& name, std::function<void(VeskTitle&)> step)
{
    registerWayIn(name, [step] {
        settings().setFlag(VeskTos::kAgreed, true);
        moduleManager().goTitle();
        inNextScene([step] {
            if (VeskTitle* title = moduleManager().getTitleLayer()) {
                moduleManager().dropCallbacksOf(title);
                step(*title);
            }
        });
    });
}

/// Where the title leads a player who has no empire on the chosen server.
void openCreation()
{
    VeskTitle::getInstance()->goVeskCreateEmpire();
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

    registerWayIn("VeskTos", [] {
        settings().remove(VeskTos::kAgreed);
        moduleManager().goTitle();
    });
    registerOnTitle("VeskTitle", [](VeskTitle&) {});
    registerOnTitle("VeskTitleSignInPopup", &VeskTitle::showSignInPopup);
    registerOnTitle("VeskInfoGuestAlertPopup", [](VeskTitle& title) {
        title.showSignInPopup();
        press(runningScene(), "mButtonGuestSelect");
    });
    registerOnTitle("VeskInfoGuestSignInPopup", [](VeskTitle& title) { press(&title, "mButtonFacebookLogin"); });
    registerOnTitle("VeskTitleServerPopup", &VeskTitle::gameLogin);
    registerWayIn("VeskCreateEmpire", openCreation);
    registerWayIn("VeskCreateEmpirePopup", [] {
        openCreation();
        inNextScene([] {
            press(runningScene(), "onButtonViewRace0Clicked");
            press(runningScene(), "mButtonSelectRace0");
        });
    });
    // The coupon and the Google services open over the hub as they stand.
    for (const std::string name : {"VeskRegisterCodePopup", "VeskGoogleServicePopup"})
        registerWayIn(name, [name] { common().addModalPopup(readLayout<Popup>("ccb/" + name)); });
});
