#include "title/VeskTitle.h"

#include "bases/Fill.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/KeptCards.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "hub/VeskGameMain.h"
#include "kv/KvTween.h"
#include "startup/StartRecord.h"
#include "title/GameEntry.h"
#include "title/LoginRequests.h"
#include "title/VeskTitleSignInPopup.h"

namespace
{
constexpr float kZoomSeconds = 3, kBackKeyDelay = 2, kStartButtonRest = 5;
constexpr const char* kArtworkLanguages[] = {"ENG", "KOR", "RUS", "DEU", "JAP", "SPA", "CHN", "TWN"};
/// How the tron lists were left belongs to one visit.
constexpr const char* kListSettings[] = {"tron_own_sort_mode", "tron_own_scroll_offset", "tron_view_mode",
                                         "tron_select_sort_mode", "tron_select_scroll_offset"};

void offer(Button* button, bool offered)
{
    setShown(button, offered);
    if (button)
        button->setEnabled(offered);
}
} // namespace

void VeskTitle::replaceAllScenes(bool keepsAccount)
{
    auto* title = readLayout<VeskTitle>("ccb/VeskTitle");
    if (title && keepsAccount)
        title->mAskAgain = {title, &VeskTitle::gameLogin};
    director().popToRoot();
    director().replace(Scene::holding(title));
}

VeskTitle::VeskTitle() : mDeveloperPanel(create<TitleDeveloperPanel>(Callback<>(this, &VeskTitle::setTitle)))
{
    setTag(kTag);
    login::serverSet();
}

void VeskTitle::bind(Binder& layout)
{
    BIND(layout, mButtonFacebookInit, mButtonGameStart, mMsg, mButtonFacebookLogin, mButtonGameCenterLogin,
         mPermissionNode, mButtonPermissionSetting, mCopyrightText, mTitleContainer, mTitleA, mTitleB, mTitleSub,
         mTitleLight);
    layout.button("onButtonFacebookInitClicked", this, &VeskTitle::onButtonFacebookInitClicked);
    layout.button("onButtonGameStartClicked", this, &VeskTitle::onButtonGameStartClicked);
    layout.button("onButtonFacebookClicked", this, &VeskTitle::onButtonFacebookClicked);
    layout.button("onButtonGameCenterLoginClicked", this, &VeskTitle::onButtonGameCenterLoginClicked);
    layout.button("onButtonPermissionSettingClicked", this, &VeskTitle::onButtonPermissionSettingClicked);
    mDeveloperPanel->bind(layout);
}

void VeskTitle::onEnter()
{
    Layer::onEnter();
    setTouchEnabled(true);
    startRecord().waits();
    setShown(mPermissionNode, false);
    offer(mButtonPermissionSetting, false);
    features::disconnectChat();
    GameEntry::forgetEmpire();
    recharges().forget();
    news().forget();
    repeatBattle().stopAutoWar();
    VeskGameMain::mbIsFirstEnter = true;

    setTitle();
    mTitleContainer->setScale(1.2f);
    KvTween::ZoomTo(mTitleContainer, 1, 0, kZoomSeconds);
    for (const char* key : kListSettings)
        settings().setNumber(key, 0);
    Session::setInitialized(true);
    keptCards().initTronNodeCache();
    keptCards().initHeroNodeCache();

    mButtonGameStart->setPosition(mButtonFacebookInit->position());
    setFacebookLoginLayout(false, moduleManager().mModuleState == kModuleFacebook);
    scheduleOnce(&VeskTitle::enableBackButton, kBackKeyDelay);
    VeskSound::getInstance()->nativePlayBGM("sound_title", true);
    showVersion();
    mDeveloperPanel->updateData();
    if (mAskAgain)
        setFacebookLoginLayout(false, true);
    else
        gplusDecision();
}

void VeskTitle::onExit()
{
    forgetSignIn();
    Layer::onExit();
}

/// The phone's late answer would have the next screen wait for ever, and that to an earlier sign-in lead somebody else
/// into its empire.
void VeskTitle::forgetSignIn()
{
    HttpGet::getInstance()->forgetOwed();
    moduleManager().dropCallbacksOf(this);
    mDecides = false;
}

/// A player who touches the title wants to play. Without a button that works he can only leave.
bool VeskTitle::touchBegan(Touch*)
{
    startRecord().mustGoOn();
    return false;
}

void VeskTitle::setTitle()
{
    const size_t index = session().languageIndex;
    const char* language = kArtworkLanguages[index < std::size(kArtworkLanguages) ? index : 0];
    const std::pair<Sprite*, const char*> artwork[] = {
        {mTitleA, "a"}, {mTitleB, "b"}, {mTitleSub, "sub"}, {mTitleLight, "light"}};
    for (const auto& [sprite, part] : artwork) {
        const std::string path = format("img/bg/title-title-%s_%s.png", part, language);
        if (sprite && files().exists(path))
            sprite->setImage(path);
    }
}

void VeskTitle::showVersion()
{
    const int number = session().protocolVersion;
    const std::string version =
        format("%d.%d.%d%s", number / 10000, number / 100 % 100, number % 100, session().testServer ? " T" : "");
    setText(mCopyrightText, filled(term("msg_version"), {{"{{version}}", version}}));
    setShown(mCopyrightText, true);
}

// --- The start area ---

void VeskTitle::setFacebookLoginLayout(bool signingIn, bool showStart)
{
    setShown(mButtonFacebookInit, !signingIn && !showStart);
    offer(mButtonGameStart, !signingIn && showStart);
    setShown(mMsg, signingIn);
    if (!signingIn)
        mInitsAgain = false;
}

void VeskTitle::setStartButton(const Callback<>& askAgain)
{
    mAskAgain = askAgain;
    setFacebookLoginLayout(false, true);
}

void features::resetTitleSignIn()
{
    if (VeskTitle* title = moduleManager().getTitleLayer())
        title->setFacebookLoginLayout(false, true);
}

void VeskTitle::setSetButtonPermissionSetting(bool offered)
{
    setShown(mPermissionNode, true);
    offer(mButtonPermissionSetting, offered);
    setFacebookLoginLayout(false, false);
}

// --- Buttons ---

void VeskTitle::onButtonFacebookInitClicked()
{
    setEnabled(mButtonFacebookInit, false);
    scheduleOnce(&VeskTitle::enableButton, kStartButtonRest);

    const VeskModuleManager& known = moduleManager();
    if (!known.getAccessToken().empty() || known.isSignedIn(SignInProvider::Google) || known.isAppleIdConnected() ||
        known.hasAmazonConnectInfo())
        tryAgain();
    else
        showSignInPopup();
}

void VeskTitle::onButtonGameStartClicked()
{
    tryAgain();
}

/// First what signs in by itself. When that has failed too, the player has to get at the other accounts; the chooser
/// has no row for Amazon's. What only got lost doesn't count as failed.
void VeskTitle::tryAgain()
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

void VeskTitle::enableButton(float)
{
    setEnabled(mButtonFacebookInit, true);
}

void VeskTitle::onButtonFacebookClicked()
{
    enterWith(SignInProvider::Facebook);
}

void VeskTitle::onButtonGameCenterLoginClicked()
{
    enterWith(SignInProvider::Google);
}

/// The chooser finds out whether there is a guest's empire that could be taken along.
void VeskTitle::enterWith(SignInProvider provider)
{
    waiting().disableTouchForAWhile();
    showSignInPopup();
    if (mSignInPopup)
        mSignInPopup->choose(provider);
}

void VeskTitle::onButtonPermissionSettingClicked()
{
    waiting().disableTouchForAWhile();
    setShown(mPermissionNode, false);
    offer(mButtonPermissionSetting, false);
    platformModule().moduleFunc("javaPermissionSetting");
}

bool VeskTitle::backPressed()
{
    keyBackClicked();
    return true;
}

void VeskTitle::keyBackClicked()
{
    if (popups().closeFront())
        return;
    commonPopup2({.body = term("msg_quit_game"),
                  .button0 = term("button_cancel"),
                  .button1 = term("button_quit_game"),
                  .backKeyOnlyCloses = true,
                  .onButton1 = {this, &VeskTitle::terminateVesk}});
}

void VeskTitle::terminateVesk()
{
    features::terminateGame();
}
