#include "title/TitleSignIn.h"

#include "bases/Fill.h"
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
#include "title/VeskTitleServerPopup.h"
#include "title/VeskTitleSignInPopup.h"
#include "title/VeskTos.h"

namespace
{
constexpr float kDecisionDelay = 1.2f, kFacebookLoginDelay = 1, kStartButtonRest = 5;
/// The terms open by themselves: a tap on what they have just covered mustn't accept them.
constexpr float kTermsUnseen = 0.8f;

/// Only English and Korean players are asked.
bool needsTerms()
{
    return (session().languageIndex == 0 || session().languageIndex == 1) && !VeskTos::isAgreed();
}
} // namespace

void TitleSignIn::bind(Binder& layout)
{
    BIND(layout, mButtonFacebookInit, mButtonGameStart, mMsg, mButtonFacebookLogin, mButtonGameCenterLogin);
    layout.button("onButtonFacebookInitClicked", this, &TitleSignIn::onButtonFacebookInitClicked);
    layout.button("onButtonGameStartClicked", this, &TitleSignIn::tryAgain);
    layout.button("onButtonFacebookClicked", this, &TitleSignIn::onButtonFacebookClicked);
    layout.button("onButtonGameCenterLoginClicked", this, &TitleSignIn::onButtonGameCenterLoginClicked);
}

void TitleSignIn::begin()
{
    mButtonGameStart->setPosition(mButtonFacebookInit->position());
    setFacebookLoginLayout(false, mAskAgain || moduleManager().mModuleState == kModuleFacebook);
    if (!mAskAgain)
        gplusDecision();
}

void TitleSignIn::end()
{
    forget();
    mainScheduler().cancelAll(this);
}

/// The phone's late answer would have the next screen wait for ever, and that to an earlier sign-in lead somebody else
/// into its empire.
void TitleSignIn::forget()
{
    HttpGet::getInstance()->forgetOwed();
    moduleManager().dropCallbacksOf(this);
    mDecides = false;
}

// --- The start area ---

void TitleSignIn::setFacebookLoginLayout(bool signingIn, bool showStart)
{
    setShown(mButtonFacebookInit, !signingIn && !showStart);
    setOffered(mButtonGameStart, !signingIn && showStart);
    setShown(mMsg, signingIn);
    if (!signingIn)
        mInitsAgain = false;
}

void TitleSignIn::setStartButton(const Callback<>& askAgain)
{
    mAskAgain = askAgain;
    setFacebookLoginLayout(false, true);
}

void TitleSignIn::onButtonFacebookInitClicked()
{
    setEnabled(mButtonFacebookInit, false);
    mainScheduler().once({this, &TitleSignIn::enableButton}, kStartButtonRest);

    const VeskModuleManager& known = moduleManager();
    if (!known.getAccessToken().empty() || known.isSignedIn(SignInProvider::Google) || known.isAppleIdConnected() ||
        known.hasAmazonConnectInfo())
        tryAgain();
    else
        showSignInPopup();
}

void TitleSignIn::enableButton()
{
    setEnabled(mButtonFacebookInit, true);
}

/// First what signs in by itself. When that has failed too, the player has to get at the other accounts; the chooser
/// has no row for Amazon's. What only got lost doesn't count as failed.
void TitleSignIn::tryAgain()
{
    moduleManager().dropCallbacksOf(this); // a late answer would sign in somebody else as well
    if (mAskAgain && moduleManager().isChoiceSignedIn())
        return mAskAgain();
    if (!std::exchange(mHasTriedAgain, true))
        return loginDecision();
    if (!moduleManager().hasAmazonConnectInfo())
        return showSignInPopup();
    gameAmazonLogin();
}

/// The chooser finds out whether there is a guest's empire that could be taken along.
void TitleSignIn::enterWith(SignInProvider provider)
{
    waiting().disableTouchForAWhile();
    showSignInPopup();
    if (mSignInPopup)
        mSignInPopup->choose(provider);
}

// --- The terms of use ---

void TitleSignIn::gplusDecision()
{
    if (!moduleManager().hasGPLUSConnectInfo() && needsTerms())
        showTos();
    else
        gplusLogin();
}

void TitleSignIn::showTos()
{
    auto* terms = VeskTos::isAgreed() ? nullptr : readNeededLayout<VeskTos>("ccb/VeskTos", this, {"onButton0Clicked"});
    if (!terms)
        return;
    terms->setButton0KCallback(this, &TitleSignIn::gplusLogin);
    popups().addModalPopup(terms);
    waiting().disableTouchForAWhile(kTermsUnseen);
}

// --- Google is asked first, without a word to the player ---

void TitleSignIn::gplusLogin()
{
    mSilentTry = true;
    moduleManager().moduleFunc(kGoogleLogin, this, &TitleSignIn::gplusLoginComplete, &TitleSignIn::gplusLoginFail);
    mSilentTry = false;
}

void TitleSignIn::gplusLoginComplete()
{
    moduleManager().setGPLUSAutoConnect(true);
    gplusLoginFail();
}

void TitleSignIn::gplusLoginFail()
{
    waiting().showWaiting();
    mDecides = true;
    mainScheduler().once({this, &TitleSignIn::loginDecisionDelay}, kDecisionDelay);
}

void TitleSignIn::loginDecisionDelay()
{
    waiting().hideWaiting();
    if (!mDecides)
        return;              // the player was faster
    if (popups().hasPopup()) // a message, which the next step would cover
        mainScheduler().once({this, &TitleSignIn::loginDecisionDelay}, kDecisionDelay);
    else
        loginDecision();
}

// --- The provider of last time, or the player's choice ---

void TitleSignIn::loginDecision()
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

void TitleSignIn::showSignInPopup()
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
    chooser->mSignIn = this;
    popups().addModalPopup(chooser);
    mSignInPopup = chooser;
}

void TitleSignIn::askProvider(int code, void (TitleSignIn::*complete)())
{
    setFacebookLoginLayout(true, false); // "Start" would sign in somebody else meanwhile
    startRecord().waits();
    mainScheduler().once({this, &TitleSignIn::stopWaitingForProvider}, kPatience);
    moduleManager().moduleFunc(code, this, complete, &TitleSignIn::providerFailed);
}

/// The callbacks stay: a player who has only taken long over the password is still signed in.
void TitleSignIn::stopWaitingForProvider()
{
    if (moduleManager().hasCallbacksOf(this))
        providerFailed();
}

void TitleSignIn::providerFailed()
{
    waiting().hideWaiting();
    setStartButton();
}

// --- Facebook ---

void TitleSignIn::facebookInit()
{
    if (!platformModule().isNetworkConnected()) {
        commonPopup1({.body = Terms::getBasic("msg_internet_error"),
                      .button0 = Terms::getBasic("msg_button_ok"),
                      .onButton0 = {this, &TitleSignIn::facebookInit}});
        return;
    }
    waiting().showWaiting();
    if (moduleManager().mModuleState >= kModuleReady)
        mainScheduler().once({this, &TitleSignIn::facebookLogin}, kFacebookLoginDelay);
    else
        askProvider(kFacebookInit, &TitleSignIn::facebookInitComplete);
}

void TitleSignIn::facebookInitComplete()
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

void TitleSignIn::facebookLogin()
{
    waiting().showWaiting();
    askProvider(kFacebookLogin, &TitleSignIn::facebookLoginComplete);
}

void TitleSignIn::facebookLoginComplete()
{
    waiting().hideWaiting();
    if (moduleManager().mModuleState == kModuleFacebook)
        return signedIn(SignInProvider::Facebook);
    moduleManager().facebookLogout();
    setFacebookLoginLayout(false, false);
}

/// A success that brings no account is none, and the phone hasn't told the player why.
void TitleSignIn::signedIn(SignInProvider provider)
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

void TitleSignIn::signInWithAppleLogin()
{
    // Nothing on this platform answers, so nothing may wait for it.
    setFacebookLoginLayout(false, false);
    moduleManager().moduleFunc(kAppleLogin, this, &TitleSignIn::signInWithAppleLoginComplete);
}

// --- Into the game ---

void TitleSignIn::loginWith(SignInProvider provider)
{
    forget(); // a publisher's kit reports its user at any time
    GameEntry::forgetEmpire();
    if (auto* galaxies = popups().get<VeskTitleServerPopup>())
        galaxies->removeFromParent();
    moduleManager().choose(provider);
    gameLogin();
}

void TitleSignIn::gameLogin()
{
    mAskAgain = {};
    create<GameLogin>(mEntry)->begin();
}
