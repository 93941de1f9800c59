/*
 * Runs the shared part of changing a sign-in provider. One popup holds two pages, the account
 * status and the entry to another provider, and shows one by hiding the other's nodes. Derived
 * popups choose the page and the question; a successful entry arrives in entered() and ends at the
 * title, while a refused one is explained in a popup. Signing back in to Google takes its own
 * path, through a delay and perhaps a question.
 */
#include "friends/account/AccountLinkPopup.h"

#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/Popup2Full.h"

void AccountLinkPopup::bind(Binder& layout)
{
    BIND(layout, mMsg1, mMsg2, mConnectSelect, mAnotherSelect, mFacebookConnectName, mGoogleToFacebookName,
         mButtonFacebookConnect, mButtonGoogleToFacebook);
    layout.button("onCloseClicked", this, &Self::onCloseClicked);
    // This handler and the next are pure virtual, so the derived popup decides what the buttons
    // do.
    layout.button("onButtonFacebookConnectClicked", this, &Self::onButtonFacebookConnectClicked);
    layout.button("onButtonGoogleToFacebookClicked", this, &Self::onButtonGoogleToFacebookClicked);
}

void AccountLinkPopup::closed()
{
    VeskModuleManager& state = moduleManager();
    // Dropped first, so that no awaited answer reaches a popup that has closed.
    state.dropCallbacksOf(this);
    // With Google chosen, a Facebook session opened here is ended again; with Facebook chosen it
    // is kept.
    if (state.chosen() != Provider::Facebook && state.isFacebookConnected())
        state.facebookLogout(); // nothing has come of it
}

// --- Pages and questions ---

void AccountLinkPopup::showStatus(const char* key)
{
    setText(mMsg1, term("popup_account"));
    setText(mMsg2, term(key));
    setShown({mMsg1, mMsg2, mConnectSelect}, true);
    setShown(mAnotherSelect, false);
}

void AccountLinkPopup::showStatus(const char* key, Provider provider)
{
    showStatus(key);
    const VeskModuleManager& state = moduleManager();
    // The name is left out only when the provider is the chosen one and nobody is signed in there.
    if (provider != state.chosen() || state.isChoiceSignedIn()) // else nobody is, or somebody else
        setText(mMsg2, term(key) + " :\n" + state.at(provider).name);
}

void AccountLinkPopup::showProviderPage(const ProviderPage& page, bool mayMove)
{
    setText(mMsg1, term(page.heading));
    setText(mFacebookConnectName, term(page.connect));
    setText(mGoogleToFacebookName, term(page.move));
    setEnabled(mButtonFacebookConnect, true);
    setEnabled(mButtonGoogleToFacebook, mayMove);
    // mMsg1 isn't hidden, because it serves as the heading of both pages.
    setShown({mMsg2, mConnectSelect}, false);
    setShown(mAnotherSelect, true);
}

void AccountLinkPopup::confirm(const char* question, const Callback<>& step)
{
    moduleManager().dropCallbacksOf(this);
    commonPopup2({.body = term(question), .onButton0 = step});
}

void AccountLinkPopup::warnOfMove(const std::string& body, const char* stay, const char* go, const Callback<>& step)
{
    moduleManager().dropCallbacksOf(this);
    auto* dialog = readLayout<Popup2Full>("ccb/VeskInfoFacebookAlertPopup", this);
    // Without the dialog the step can't be taken, and the earlier callbacks are gone already.
    if (!dialog)
        return;
    popups().addModalPopup(dialog);
    dialog->setBodyText(body);
    dialog->setButton0Text(term(stay));
    // Only button 1 is given a step; button 0, the choice to stay, gets just its text.
    dialog->setButton1Text(term(go));
    dialog->setButton1Callback(step);
    dialog->setBackKeyOnlyCloses();
}

// --- Entering another provider ---

void AccountLinkPopup::refused(Provider provider)
{
    if (provider == Provider::Apple) {
        commonPopup1({.body = term("result_fail_change_apple") + "\n" + term("msg_fail_apple")});
    } else {
        commonPopup1({.body = term("result_fail_change") + "\n" + term("msg_fail_facebook")});
        moduleManager().facebookLogout();
    }
}

void AccountLinkPopup::switchTo(Provider provider)
{
    // Stored before leaving, so that the title finds the new choice.
    rememberProvider(provider);
    moduleManager().goTitle();
}

void AccountLinkPopup::anotherFacebookLogin()
{
    // The old session ends first, or the next sign-in could take up the same account.
    moduleManager().facebookLogout();
    moduleManager().signInByItself(Provider::Facebook);
    moduleManager().goTitle();
}

// --- Out of Google and back in ---

void AccountLinkPopup::toggleGoogle()
{
    // Signing in only starts here; the account page is redrawn once the delayed check has run.
    if (!moduleManager().hasGameCenterConnectInfo())
        return moduleManager().moduleFunc(kGoogleLogin, this, &Self::gameCenterReconnectNext);
    signOutOfGoogle();
    // Cleared here and not in signOutOfGoogle(), which also serves as the refusal of the relogin
    // question and leaves this setting alone.
    moduleManager().setGameCenterAutoConnect(false);
    showAccountPage();
}

void AccountLinkPopup::signOutOfGoogle()
{
    moduleManager().gameCenterLogout();
    moduleManager().mGoogleSignedOut = true;
}

void AccountLinkPopup::gameCenterReconnectNext()
{
    // mGoogleAccountChanged is read 1.2 seconds after the answer, and the waiting display covers
    // the gap.
    constexpr float kSettling = 1.2f;
    waiting().showWaiting();
    scheduleOnce(&Self::gameCenterReconnectNextDelay, kSettling);
}

void AccountLinkPopup::gameCenterReconnectNextDelay(float)
{
    waiting().hideWaiting();
    // The same account just signs in again and stays on this page. For another one the player
    // decides: confirming switches to it by way of the title, declining signs out of Google.
    if (!moduleManager().mGoogleAccountChanged) {
        moduleManager().mGoogleSignedOut = false;
        moduleManager().signInByItself(Provider::Google);
        showAccountPage();
    } else
        commonPopup2({.body = term("popup_google_relogin"),
                      .onButton0 = {this, &Self::gameCenterReconnectNextAnotherAccountConfirm},
                      .onButton1 = {this, &Self::signOutOfGoogle}});
}
