#include "friends/account/VeskInfoFacebookPopup.h"

#include "bridge/VeskModuleManager.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

using Self = VeskInfoFacebookPopup;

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
    mHolder = moduleManager().isFacebookConnected() ? kFacebook : kGoogle;
    showAccountPage();
}

void VeskInfoFacebookPopup::showAccountPage()
{
    const VeskModuleManager& state = moduleManager();
    const bool inGoogle = mHolder == kGoogle && !state.mGoogleSignedOut && state.isGoogleConnected();
    if (mHolder == kFacebook)
        showStatus("status_account_facebook", state.getFaceBookUserName());
    else if (inGoogle)
        showStatus("status_account_googleplay", state.mGoogleName);
    else
        showStatus("status_googleplay_signout");
    mGoogle.show(inGoogle ? "sign_out_googleplay" : "sign_in_googleplay", mHolder == kGoogle, !inGoogle);
    mFacebook.show("login_another_facebook", mHolder == kFacebook);
}

void VeskInfoFacebookPopup::onButtonGameCenterSelectClicked(Object*, ControlEvent)
{
    VeskModuleManager& state = moduleManager();
    if (state.hasLoginInfo()) {
        mPending = {kGoogle};
        confirm("msg_login_another_googleplay", {this, &Self::signInAndWait});
    } else if (!state.hasGameCenterConnectInfo() && state.hasAmazonConnectInfo()) {
        state.gameAmazonLogout();
        state.setAmazonAutoConnect(false);
        state.mAmazonSignedOut = true;
        showAccountPage();
    } else {
        toggleGoogle();
    }
}

void VeskInfoFacebookPopup::onButtonFacebookSelectClicked(Object*, ControlEvent)
{
    const VeskModuleManager& state = moduleManager();
    if (state.hasLoginInfo())
        confirm("popup_relogin", {this, &Self::anotherFacebookLogin});
    else
        showProviderPage(kFacebookPage, !state.mGoogleSignedOut && !state.mAmazonSignedOut);
}

void VeskInfoFacebookPopup::onButtonFacebookConnectClicked(Object*, ControlEvent)
{
    mPending = {kFacebook};
    signInAndWait();
}

void VeskInfoFacebookPopup::onButtonGoogleToFacebookClicked(Object*, ControlEvent)
{
    mPending = {.provider = kFacebook, .moves = true};
    warnOfMove(term("warning_convert_googleplay") + "\n\n" + term("warning_advantage_googleplay") + "\n\n" +
                   term("warning_confirm_facebook") + "\n" + term("warning_condition_facebook"),
               "button_remain_googleplay", "button_confirm_facebook", {this, &Self::signInAndWait});
}

void VeskInfoFacebookPopup::signInAndWait()
{
    constexpr float kPatience = 10;
    common().showWaitingTimer(kPatience);
    signIn();
}

void VeskInfoFacebookPopup::empireExistCheck()
{
    common().hideWaiting();
    const VeskModuleManager& state = moduleManager();
    if (mPending.provider == kFacebook && state.isFacebookConnected())
        send("A01002", "/_login_lib/_login_check.php", {{"uuid", state.getFaceBookId()}});
    else if (mPending.provider == kGoogle && !state.getGameCenterId(false).empty())
        send("A01033", "/_login_lib/_login_find_ggl.php",
             {{"gid", state.getGameCenterId(true)}, {"token", state.mGoogleToken}});
}

void VeskInfoFacebookPopup::moveEmpire()
{
    send("A01003", "/_login_lib/_login_update.php",
         {{"uuid", moduleManager().getGoogleLinkedID()}, {"uuid2", moduleManager().getFaceBookId()}});
}
