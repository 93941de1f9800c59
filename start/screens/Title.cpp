/*
 * Registers the ways to the title, its sign-in popups and the creation of an empire. Each step
 * that changes the scene puts what follows into inNextScene or whenShown, because the nodes to
 * press do not exist before. The title ways share registerOnTitle, which agrees to the terms, goes
 * to the title, ends its own sign-in and then runs the step. The creation ways build on each
 * other: opening, choosing a race, then naming. A few popups are simply read and laid over the
 * current scene.
 */
#include "bases/Popup.h"
#include "bridge/VeskModuleManager.h"
#include "core/Popups.h"
#include "engine/controls/TextField.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Settings.h"
#include "start/screens/WaysIn.h"
#include "title/GameEntry.h"
#include "title/VeskInfoGuestSignInPopup.h"
#include "title/VeskTitle.h"
#include "title/VeskTos.h"

namespace
{
/// On a title whose terms are agreed to and that takes no step of its own.
void registerOnTitle(const std::string& name, std::function<void(TitleSignIn&)> step)
{
    registerWayIn(name, [step] {
        // Set before going to the title, which would otherwise have the terms to ask for; the way
        // to VeskTos removes the same flag for that reason.
        settings().setFlag(VeskTos::kAgreed, true);
        moduleManager().goTitle();
        inNextScene([step] {
            // Without a title layer the step is dropped. The title's own sign-in is ended first,
            // so that it does not run alongside the step.
            if (VeskTitle* title = moduleManager().getTitleLayer()) {
                title->signIn().end();
                step(title->signIn());
            }
        });
    });
}

/// Where the title leads a player who has no empire on the chosen server.
void openCreation()
{
    GameEntry::goVeskCreateEmpire();
}

void openNaming()
{
    openCreation();
    // The race is viewed before it is selected, and both presses wait for the scene that
    // openCreation leads to.
    inNextScene([] {
        press(runningScene(), "onButtonViewRace0Clicked");
        press(runningScene(), "mButtonSelectRace0");
    });
}
} // namespace

static const AtStart kTitleWays([] {
    registerWayIn("VeskTos", [] {
        settings().remove(VeskTos::kAgreed);
        moduleManager().goTitle();
    });
    registerOnTitle("VeskTitle", [](TitleSignIn&) {});
    // A member function fits the step as it is, since the sign-in it is called on is the step's
    // only argument.
    registerOnTitle("VeskTitleSignInPopup", &TitleSignIn::showSignInPopup);
    registerOnTitle("VeskInfoGuestAlertPopup", [](TitleSignIn& signIn) {
        signIn.showSignInPopup();
        // The sign-in popup was opened a line earlier in the same step, so its guest button is
        // looked up at once.
        press(runningScene(), "mButtonGuestSelect");
    });
    registerOnTitle("VeskInfoGuestSignInPopup", [](TitleSignIn&) { press(runningScene(), "mButtonFacebookLogin"); });
    // The provider is given to open directly, where the plain way above gets to the popup through
    // a button.
    registerOnTitle("VeskInfoGuestSignInPopup-google",
                    [](TitleSignIn&) { VeskInfoGuestSignInPopup::open(SignInProvider::Google); });
    registerOnTitle("VeskInfoGuestSignInPopup-apple",
                    [](TitleSignIn&) { VeskInfoGuestSignInPopup::open(SignInProvider::Apple); });
    registerOnTitle("VeskTitleServerPopup", &TitleSignIn::gameLogin);
    registerWayIn("VeskCreateEmpire", openCreation);
    registerWayIn("VeskCreateEmpire-race", [] {
        openCreation();
        // Looks at race 1 without selecting it, so the way ends before the naming popup.
        inNextScene([] { press(runningScene(), "onButtonViewRace1Clicked"); });
    });
    registerWayIn("VeskCreateEmpirePopup", openNaming);
    registerWayIn("VeskCreateEmpirePopup-confirm", [] {
        openNaming();
        // openNaming only queues its presses, so the name waits for the edit box. The cast is
        // unchecked: the node called mEditBox must be a TextField. The text is set before the
        // button is pressed, since that is what the press confirms.
        whenShown("mEditBox", [] {
            static_cast<TextField*>(findNamed(runningScene(), "mEditBox"))->setText("Wyvernmoor");
            press(runningScene(), "VeskCreateEmpirePopup/onButtonClicked");
        });
    });
    // The coupon and the Google services open over the hub as they stand.
    for (const std::string name : {"VeskRegisterCodePopup", "VeskGoogleServicePopup"})
        registerWayIn(name, [name] { popups().addModalPopup(readLayout<Popup>("ccb/" + name)); });
    // Only the publisher's edition would open it, on its title.
    registerWayIn("VeskTitleYsdkSignInPopup",
                  [] { popups().addModalPopup(readLayout<Popup>("ccb/VeskTitleYsdkSignInPopup")); });
});
