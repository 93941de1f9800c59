#include "title/VeskInfoGuestSignInPopup.h"

#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "title/VeskTitle.h"

VeskInfoGuestSignInPopup* VeskInfoGuestSignInPopup::open(SignInProvider provider)
{
    auto* popup = readLayout<VeskInfoGuestSignInPopup>("ccb/VeskInfoGuestSignInPopup");
    if (!popup)
        return nullptr;
    popup->mIsFacebook = provider == SignInProvider::Facebook;
    popup->mIsApple = provider == SignInProvider::Apple;
    popups().addModalPopup(popup);
    return popup;
}

void VeskInfoGuestSignInPopup::bind(Binder& layout)
{
    BIND(layout, mButton1, mBodyTitle, mButtonGlueAccount, mButtonAlreadyAccount, mGlueAccountTxt, mAlreadyAccountTxt,
         mGlueTypeIcon, mAlreadyTypeIcon);
    layout.button("onCloseClicked", this, &VeskInfoGuestSignInPopup::onCloseClicked);
    layout.button("onButtonGlueAccountClicked", this, &VeskInfoGuestSignInPopup::onButtonGlueAccountClicked);
    layout.button("onButtonAlreadyAccountClicked", this, &VeskInfoGuestSignInPopup::onButtonAlreadyAccountClicked);
}

std::string VeskInfoGuestSignInPopup::providerTerm(const std::string& key) const
{
    return term(key + (mIsFacebook ? "_facebook" : mIsApple ? "_apple" : "_googleplay"));
}

void VeskInfoGuestSignInPopup::updateData()
{
    mBodyTitle->setText(providerTerm("popup_guest"));
    mGlueAccountTxt->setText(providerTerm("msg_connect") + "\n" + providerTerm("desc_connect"));
    mAlreadyAccountTxt->setText(providerTerm("msg_login") + "\n" + providerTerm("desc_login"));
    const std::string icon = format("img/icon/i-%s.png", mIsFacebook ? "facebook" : mIsApple ? "apple" : "googleplus");
    mGlueTypeIcon->setImage(icon);
    mAlreadyTypeIcon->setImage(icon);
}

// --- Provider, lookup, link. Once the popup is closing, no answer takes another step. ---

void VeskInfoGuestSignInPopup::begin(LinkState way)
{
    if (!isOpen())
        return;
    mLinkState = way;
    SignIn();
}

void VeskInfoGuestSignInPopup::SignIn()
{
    const int code = mIsFacebook ? kFacebookLogin : mIsApple ? kAppleLogin : kGoogleLogin;
    moduleManager().moduleFunc(code, this, &VeskInfoGuestSignInPopup::empireExistCheck);
}

SignInProvider VeskInfoGuestSignInPopup::provider() const
{
    return mIsFacebook ? SignInProvider::Facebook : mIsApple ? SignInProvider::Apple : SignInProvider::Google;
}

const std::string& VeskInfoGuestSignInPopup::user() const
{
    return moduleManager().userOf(provider());
}

void VeskInfoGuestSignInPopup::empireExistCheck()
{
    if (!isOpen())
        return;
    waiting().hideWaiting();
    if (user().empty())
        return;
    const auto found = [this, asked = user()](const Reply& reply) {
        if (const JsonView empire = login::found(reply); isOpen() && empire.exists())
            asked == user() ? onRecvLookup(empire.flag()) : empireExistCheck();
    };
    const LoginRequest lookup = mIsFacebook || mIsApple ? login::check(user()) : login::findGoogle();
    lookup.send({this, found}, true);
}

void VeskInfoGuestSignInPopup::glueAccount()
{
    const std::string& guest = session().deviceId;
    const LoginRequest link = mIsFacebook ? login::update(guest, user())
                              : mIsApple  ? login::linkApple(guest)
                                          : login::linkGoogle(guest);
    const auto linked = [this](const Reply& reply) {
        if (isOpen() && reply.isAnswer())
            finish(LinkState::Linked);
    };
    link.send({this, linked}, true);
}

void VeskInfoGuestSignInPopup::onRecvLookup(bool taken)
{
    if (mLinkState == LinkState::Switching)
        finish(LinkState::Switched);
    else if (mLinkState == LinkState::Linking)
        taken ? finish(LinkState::Refused) : glueAccount();
}

void VeskInfoGuestSignInPopup::finish(LinkState state)
{
    mLinkState = state;
    state == LinkState::Refused ? signOut() : rememberProvider();
    close();
}

/// The next title signs in with this provider by itself, and no other comes in its way.
void VeskInfoGuestSignInPopup::rememberProvider()
{
    VeskModuleManager& known = moduleManager();
    known.signInByItself(provider());
    if (!mIsFacebook)
        known.facebookLogout();
    if (mIsFacebook || mIsApple)
        known.gameCenterLogout();
}

/// The guest's account stays in use.
void VeskInfoGuestSignInPopup::signOut()
{
    if (mIsFacebook)
        moduleManager().facebookLogout();
    else if (mIsApple)
        moduleManager().setSignInWithAppleAutoConnect(false);
    else
        moduleManager().gameCenterLogout();
}

void VeskInfoGuestSignInPopup::closed()
{
    moduleManager().dropCallbacksOf(this);
    if (mLinkState == LinkState::Linking || mLinkState == LinkState::Switching) {
        signOut(); // broken off
    } else if (mLinkState == LinkState::Switched) {
        goTitle();
    } else if (mLinkState == LinkState::Refused) {
        commonPopup1({.body = providerTerm("result_fail") + "\n" + providerTerm("msg_fail")});
    } else if (mLinkState == LinkState::Linked) {
        const Callback<> leave(this, &VeskInfoGuestSignInPopup::goTitle);
        commonPopup1({.body = providerTerm("result_success"), .onButton0 = leave.holding()});
    }
}

void VeskInfoGuestSignInPopup::goTitle()
{
    moduleManager().goTitle();
}
