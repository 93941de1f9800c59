/*
 * Offers the change between Google and Facebook. fill() settles in mHolder which of the two holds
 * the account, and the status page and both select buttons go by it. From Facebook each button
 * asks a question first; from Google the Facebook button opens a second page, where the player
 * connects or moves the empire.
 */
#include "friends/account/VeskInfoFacebookPopup.h"

#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskInfoFacebookPopup::bind(Binder& layout)
{
    AccountLinkPopup::bind(layout);
    mGoogle.bind(layout, "GameCenter");
    mFacebook.bind(layout, "Facebook");
    layout.button("onButtonGameCenterSelectClicked", this, &Self::onButtonGameCenterSelectClicked);
    layout.button("onButtonFacebookSelectClicked", this, &Self::onButtonFacebookSelectClicked);
}

void VeskInfoFacebookPopup::fill()
{
    // Any provider but Facebook counts as Google here, Amazon included; the Google button's
    // handler tells Amazon apart by chosen().
    mHolder = moduleManager().chosen() == Provider::Facebook ? Provider::Facebook : Provider::Google;
    showAccountPage();
}

void VeskInfoFacebookPopup::showAccountPage()
{
    const VeskModuleManager& state = moduleManager();
    // The signed-out flag outranks the connection: once it is set, the page reports a sign-out
    // even if Google still counts as connected.
    const bool inGoogle = mHolder == Provider::Google && !state.mGoogleSignedOut && state.isGoogleConnected();
    if (mHolder == Provider::Facebook)
        showStatus("status_account_facebook", Provider::Facebook);
    else if (inGoogle)
        showStatus("status_account_googleplay", Provider::Google);
    else
        showStatus("status_googleplay_signout");
    // The link icon follows the holder, not the session, so it stays after signing out of Google.
    mGoogle.show(inGoogle ? "sign_out_googleplay" : "sign_in_googleplay", mHolder == Provider::Google, !inGoogle);
    mFacebook.show("login_another_facebook", mHolder == Provider::Facebook);
}

void VeskInfoFacebookPopup::onButtonGameCenterSelectClicked()
{
    VeskModuleManager& state = moduleManager();
    // The order matters. A Facebook holder gets the question whatever else is signed in, and
    // Amazon is signed out only once: with its flag set, the next press reaches toggleGoogle().
    if (mHolder == Provider::Facebook) {
        confirm("msg_login_another_googleplay", {this, &Self::enterGoogle});
    } else if (state.chosen() == Provider::Amazon && !state.mAmazonSignedOut) {
        state.gameAmazonLogout(); // until the next title
        state.mAmazonSignedOut = true;
        showAccountPage();
    } else {
        toggleGoogle();
    }
}

// The move is disabled once either signed-out flag is set, while connecting stays possible.
void VeskInfoFacebookPopup::onButtonFacebookSelectClicked()
{
    const VeskModuleManager& state = moduleManager();
    if (mHolder == Provider::Facebook) // its empire moves to no other account there
        confirm("popup_relogin", {this, &Self::anotherFacebookLogin});
    else
        showProviderPage(kFacebookPage, !state.mGoogleSignedOut && !state.mAmazonSignedOut);
}

void VeskInfoFacebookPopup::onButtonFacebookConnectClicked()
{
    // Connecting starts without a question; moving the empire has to pass the warning below.
    signInAndWait({Provider::Facebook});
}

void VeskInfoFacebookPopup::onButtonGoogleToFacebookClicked()
{
    warnOfMove(term("warning_convert_googleplay") + "\n\n" + term("warning_advantage_googleplay") + "\n\n" +
                   term("warning_confirm_facebook") + "\n" + term("warning_condition_facebook"),
               "button_remain_googleplay", "button_confirm_facebook", {this, &Self::moveToFacebook});
}

void VeskInfoFacebookPopup::signInAndWait(Change change)
{
    constexpr float kPatience = 10;
    // Shown before signIn(), so the display is already up if the answer comes at once.
    waiting().showWaitingTimer(kPatience);
    signIn(change);
}
