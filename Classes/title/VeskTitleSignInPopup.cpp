/*
 * Lets the player pick a way to sign in, and acts on it only after the popup has closed. A
 * provider button first sends a guest login to learn whether this device's guest has an empire;
 * the reply sets `mChoice` and closes the popup, and `closed()` branches on it. The guest button
 * and the close button set `mChoice` at once, without a request. `mSignIn` is weak, and nothing
 * follows the closing if it has gone.
 */
#include "title/VeskTitleSignInPopup.h"

#include "bridge/VeskModuleManager.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/Popup2Full.h"
#include "startup/DeviceId.h"
#include "title/NeededLayout.h"
#include "title/TitleSignIn.h"
#include "title/VeskInfoGuestSignInPopup.h"

void VeskTitleSignInPopup::bind(Binder& layout)
{
    BIND(layout, mButton1, mGameCenterNode, mButtonGameCenterSelect, mFacebookNode, mButtonFacebookSelect,
         mButtonAppleSelect, mGuestNode, mButtonGuestSelect);
    layout.button("onCloseClicked", this, &VeskTitleSignInPopup::onCloseClicked);
    layout.button("onButtonGameCenterSelectClicked", this, &VeskTitleSignInPopup::onButtonGameCenterSelectClicked);
    layout.button("onButtonFacebookSelectClicked", this, &VeskTitleSignInPopup::onButtonFacebookSelectClicked);
    layout.button("onButtonAppleSelectClicked", this, &VeskTitleSignInPopup::onButtonAppleSelectClicked);
    layout.button("onButtonGuestSelectClicked", this, &VeskTitleSignInPopup::onButtonGuestSelectClicked);
}

/// An empire that has gone to Amazon can't be reached as a guest.
void VeskTitleSignInPopup::updateData()
{
    if (!moduleManager().isAmazonConnected())
        return;
    mGuestNode->setVisible(false);
    mButtonGuestSelect->setEnabled(false);
    // These two rows move down by half the hidden row's height, in whole units: 101 gives -50.
    const Point down{0, -std::trunc(mGuestNode->contentSize().height / 2)};
    for (Node* row : {mGameCenterNode.get(), mFacebookNode.get()})
        row->setPosition(row->position() + down);
}

void VeskTitleSignInPopup::onCloseClicked()
{
    mChoice = Choice::Nothing;
    close();
}

void VeskTitleSignInPopup::onButtonGuestSelectClicked()
{
    mChoice = Choice::WarnGuest;
    close();
}

void VeskTitleSignInPopup::choose(SignInProvider provider)
{
    if (isClosing())
        return;
    // A further tap before the answer replaces the provider and asks again. The answer that closes
    // the popup goes by the latest provider, and later answers are dropped.
    mProvider = provider;
    requestGuestEmpireInfo(false);
}

void VeskTitleSignInPopup::requestGuestEmpireInfo(bool fromTestServer)
{
    // The flag travels with the answer, which lets `onRecvPacket` tell the first try from the
    // repeat.
    const auto answered = [this, fromTestServer](const Reply& reply) { onRecvPacket(reply, fromTestServer); };
    login::with(SignInProvider::Guest).send({this, answered}, false);
}

void VeskTitleSignInPopup::onRecvPacket(const Reply& reply, bool fromTestServer)
{
    if (reply.id() != "C01030" || !parent() || isClosing())
        return;
    if (reply.error() != refusal::kTestServer) {
        reply.keepAs("C01030"); // the empire that may be linked
        storeTree()["login"]["key"] = reply("key").text();
        const bool hasEmpire = !login::empires(reply("server_list")).empty();
        mChoice = hasEmpire ? Choice::Link : Choice::SignIn;
        if (hasEmpire) {
            moduleManager().forgetMove(session().deviceId); // it has never left
            giveDeviceIdToGuest();
        }
    } else if (!fromTestServer) {
        // Refused for the first time: the same question is asked again with the test server
        // forced. A second refusal ends in the branch below, where `mChoice` is still `Nothing`,
        // so `closed()` does nothing more.
        login::forceTestServer();
        return requestGuestEmpireInfo(true);
    } else if (mSignIn) {
        mSignIn->setStartButton();
    }
    close();
}

void VeskTitleSignInPopup::closed()
{
    if (!mSignIn)
        return;
    if (mChoice == Choice::WarnGuest)
        showGuestWarning();
    else if (mChoice == Choice::Link)
        showGuestSignInPopup();
    else if (mChoice == Choice::SignIn)
        signIn();
}

void VeskTitleSignInPopup::showGuestWarning()
{
    auto* warning = readNeededLayout<Popup2Full>("ccb/VeskInfoGuestAlertPopup", mSignIn, {"onButton1Clicked"});
    if (!warning)
        return;
    // Both callbacks go to `mSignIn`, because this popup has already closed when the warning is
    // up.
    warning->setButton0KCallback({mSignIn.get(), &TitleSignIn::showSignInPopup});
    warning->setButton1Callback({mSignIn.get(), &TitleSignIn::guestLogin});
    warning->setBackKeyOnlyCloses();
    popups().addModalPopup(warning);
    if (!isDeviceIdKept())
        warning->setBodyText(term("warning_guest_not_kept"));
}

void VeskTitleSignInPopup::showGuestSignInPopup()
{
    if (!VeskInfoGuestSignInPopup::open(mProvider))
        startRecord().mustGoOn();
}

void VeskTitleSignInPopup::signIn()
{
    // Called only from `closed()`, which has checked `mSignIn`.
    switch (mProvider) {
    case SignInProvider::Google:
        return mSignIn->gameCenterLogin();
    case SignInProvider::Facebook:
        return mSignIn->facebookInit();
    case SignInProvider::Apple:
        return mSignIn->signInWithAppleLogin();
    default:
        return; // has no row
    }
}
