// The way from the terms of use to a provider's account, or to none.

#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "startup/StartRecord.h"
#include "title/GameLogin.h"
#include "title/NeededLayout.h"
#include "title/VeskTitle.h"
#include "title/VeskTitleServerPopup.h"
#include "title/VeskTitleSignInPopup.h"
#include "title/VeskTos.h"

namespace
{
constexpr float kDecisionDelay = 1.2f, kFacebookLoginDelay = 1;
/// The terms open by themselves: a tap on what they have just covered mustn't accept them.
constexpr float kTermsUnseen = 0.8f;

/// Only English and Korean players are asked.
bool needsTerms()
{
    return (session().languageIndex == 0 || session().languageIndex == 1) && !VeskTos::isAgreed();
}
} // namespace

void VeskTitle::gplusDecision()
{
    if (!moduleManager().hasGPLUSConnectInfo() && needsTerms())
        showTos();
    else
        gplusLogin();
}

void VeskTitle::showTos()
{
    auto* terms = VeskTos::isAgreed() ? nullptr : readNeededLayout<VeskTos>("ccb/VeskTos", this, {"onButton0Clicked"});
    if (!terms)
        return;
    terms->setButton0KCallback(this, &VeskTitle::gplusLogin);
    popups().addModalPopup(terms);
    waiting().disableTouchForAWhile(kTermsUnseen);
}

// --- Google is asked first, without a word to the player ---

void VeskTitle::gplusLogin()
{
    mSilentTry = true;
    moduleManager().moduleFunc(kGoogleLogin, this, &VeskTitle::gplusLoginComplete, &VeskTitle::gplusLoginFail);
    mSilentTry = false;
}

void VeskTitle::gplusLoginComplete()
{
    moduleManager().setGPLUSAutoConnect(true);
    gplusLoginFail();
}

void VeskTitle::gplusLoginFail()
{
    waiting().showWaiting();
    mDecides = true;
    scheduleOnce(&VeskTitle::loginDecisionDelay, kDecisionDelay);
}

void VeskTitle::loginDecisionDelay(float)
{
    waiting().hideWaiting();
    if (!mDecides)
        return;              // the player was faster
    if (popups().hasPopup()) // a message, which the next step would cover
        scheduleOnce(&VeskTitle::loginDecisionDelay, kDecisionDelay);
    else
        loginDecision();
}

// --- The provider of last time, or the player's choice ---

void VeskTitle::loginDecision()
{
    mDecides = false;
    const VeskModuleManager& providers = moduleManager();
    if (providers.hasLoginInfo()) {
        setFacebookLoginLayout(true, false);
        facebookInit();
    } else if (providers.hasGameCenterConnectInfo()) {
        gameCenterLogin();
    } else if (providers.hasAmazonConnectInfo()) {
        gameAmazonLogin();
    } else if (providers.hasSignInWithAppleConnectInfo() && providers.isAppleIdConnected()) {
        loginWith(SignInProvider::Apple);
    } else if (providers.hasSignInWithAppleConnectInfo()) {
        signInWithAppleLogin();
    } else if (needsTerms()) {
        showTos();
    } else {
        showSignInPopup();
    }
}

void VeskTitle::showSignInPopup()
{
    if (mSignInPopup)
        mSignInPopup->onCloseClicked();
    // The late answer to something else must not sign in a player who is asked here.
    moduleManager().dropCallbacksOf(this);
    mAskAgain = {};
    mDecides = false;
    if (mMsg->isVisible())
        setFacebookLoginLayout(false, false);
    auto* chooser = readNeededLayout<VeskTitleSignInPopup>(
        "ccb/VeskTitleSignInPopup", this,
        {"onButtonGuestSelectClicked", "onButtonGameCenterSelectClicked", "onButtonFacebookSelectClicked"});
    if (!chooser)
        return;
    chooser->mOwnerTitle = this;
    popups().addModalPopup(chooser);
    mSignInPopup = chooser;
}

void VeskTitle::setCloseTempPopup(VeskTitleSignInPopup* chooser)
{
    if (mSignInPopup == chooser)
        mSignInPopup = nullptr;
}

void VeskTitle::askProvider(int code, void (VeskTitle::*complete)())
{
    setFacebookLoginLayout(true, false); // "Start" would sign in somebody else meanwhile
    startRecord().waits();
    scheduleOnce(&VeskTitle::stopWaitingForProvider, kPatience);
    moduleManager().moduleFunc(code, this, complete, &VeskTitle::providerFailed);
}

/// The callbacks stay: a player who has only taken long over the password is still signed in.
void VeskTitle::stopWaitingForProvider(float)
{
    if (moduleManager().hasCallbacksOf(this))
        providerFailed();
}

void VeskTitle::providerFailed()
{
    waiting().hideWaiting();
    setStartButton();
}

// --- Facebook ---

void VeskTitle::facebookInit()
{
    if (!platformModule().isNetworkConnected()) {
        commonPopup1({.body = Terms::getBasic("msg_internet_error"),
                      .button0 = Terms::getBasic("msg_button_ok"),
                      .onButton0 = {this, &VeskTitle::facebookInit}});
        return;
    }
    waiting().showWaiting();
    if (moduleManager().mModuleState >= kModuleReady)
        scheduleOnce(&VeskTitle::facebookLogin, kFacebookLoginDelay);
    else
        askProvider(kFacebookInit, &VeskTitle::facebookInitComplete);
}

void VeskTitle::facebookInitComplete()
{
    waiting().hideWaiting();
    const int state = moduleManager().mModuleState;
    if (state == kModuleReady)
        facebookLogin();
    else if (state == kModuleNone && !std::exchange(mInitsAgain, true))
        facebookInit();
    else
        setStartButton();
}

void VeskTitle::facebookLogin(float)
{
    waiting().showWaiting();
    askProvider(kFacebookLogin, &VeskTitle::facebookLoginComplete);
}

void VeskTitle::facebookLoginComplete()
{
    waiting().hideWaiting();
    if (moduleManager().mModuleState == kModuleFacebook)
        return signedIn(SignInProvider::Facebook);
    moduleManager().facebookLogout();
    setFacebookLoginLayout(false, false);
}

/// A success that brings no account is none, and the phone hasn't told the player why.
void VeskTitle::signedIn(SignInProvider provider)
{
    VeskModuleManager& known = moduleManager();
    if (!known.isSignedIn(provider)) {
        if (provider == SignInProvider::Facebook)
            known.facebookLogout();
        providerFailed();
        commonPopup1({.body = term("msg_sign_in_failed")});
        return;
    }
    if (provider == SignInProvider::Amazon)
        known.setAmazonAutoConnect(true);
    loginWith(provider);
}

// --- The others ---

void VeskTitle::signInWithAppleLogin()
{
    // Nothing on this platform answers, so nothing may wait for it.
    setFacebookLoginLayout(false, false);
    moduleManager().moduleFunc(kAppleLogin, this, &VeskTitle::signInWithAppleLoginComplete);
}

void VeskTitle::gameYsdkQQLogin()
{
    moduleManager().moduleYsdkQQLogin();
}

void VeskTitle::gameYsdkWeChatLogin()
{
    moduleManager().moduleYsdkWeChatLogin();
}

// --- Into the game ---

void VeskTitle::loginWith(SignInProvider provider)
{
    forgetSignIn(); // a publisher's kit reports its user at any time
    GameEntry::forgetEmpire();
    if (auto* galaxies = popups().get<VeskTitleServerPopup>())
        galaxies->removeFromParent();
    moduleManager().choose(provider);
    gameLogin();
}

void VeskTitle::gameLogin()
{
    mAskAgain = {};
    create<GameLogin>(mEntry)->begin();
}
