/*
 * Shows the title screen, which is also where the game starts over. Entering it clears what
 * belonged to the last visit, such as the chat connection, the remembered empire and the list
 * settings, then starts the artwork, the music and finally the sign-in. Signing in and the
 * developer's controls are left to two helper objects that bind their own parts of the same
 * layout. The back key closes a popup or asks whether to quit.
 */
#include "title/VeskTitle.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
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

namespace
{
constexpr float kZoomSeconds = 3, kBackKeyDelay = 2;
// Indexed by the session's languageIndex, so the order matters; the first entry is also the
// fallback.
constexpr const char* kArtworkLanguages[] = {"ENG", "KOR", "RUS", "DEU", "JAP", "SPA", "CHN", "TWN"};
/// How the tron lists were left belongs to one visit.
constexpr const char* kListSettings[] = {"tron_own_sort_mode", "tron_own_scroll_offset", "tron_view_mode",
                                         "tron_select_sort_mode", "tron_select_scroll_offset"};
} // namespace

void VeskTitle::replaceAllScenes(bool keepsAccount)
{
    auto* title = readLayout<VeskTitle>("ccb/VeskTitle");
    // Whoever comes back with an account to keep gets a start button that goes straight to
    // gameLogin.
    if (title && keepsAccount)
        title->mSignIn->setStartButton({title->mSignIn.get(), &TitleSignIn::gameLogin});
    // Unwinds the stack before replacing what is left, so that no earlier scene remains beneath
    // the title.
    director().popToRoot();
    director().replace(Scene::holding(title));
}

VeskTitle::VeskTitle()
    : mSignIn(create<TitleSignIn>()),
      mDeveloperPanel(create<TitleDeveloperPanel>(Callback<>(this, &VeskTitle::setTitle)))
{
    setTag(kTag);
    login::serverSet();
}

void VeskTitle::bind(Binder& layout)
{
    BIND(layout, mPermissionNode, mButtonPermissionSetting, mCopyrightText, mTitleContainer, mTitleA, mTitleB,
         mTitleSub, mTitleLight);
    layout.button("onButtonPermissionSettingClicked", this, &VeskTitle::onButtonPermissionSettingClicked);
    mSignIn->bind(layout);
    mDeveloperPanel->bind(layout);
}

void VeskTitle::onEnter()
{
    Layer::onEnter();
    setTouchEnabled(true);
    startRecord().waits();
    // The permission controls start hidden and appear only through setSetButtonPermissionSetting.
    setShown(mPermissionNode, false);
    setOffered(mButtonPermissionSetting, false);
    features::disconnectChat();
    GameEntry::forgetEmpire();
    recharges().forget();
    news().forget();
    repeatBattle().stopAutoWar();
    VeskGameMain::mbIsFirstEnter = true;

    setTitle();
    // The artwork starts a fifth too large and shrinks to its normal size over three seconds.
    mTitleContainer->setScale(1.2f);
    KvTween::ZoomTo(mTitleContainer, 1, 0, kZoomSeconds);
    for (const char* key : kListSettings)
        settings().setNumber(key, 0);
    Session::setInitialized(true);
    keptCards().initTronNodeCache();
    keptCards().initHeroNodeCache();

    // The back key is enabled only after two seconds.
    scheduleOnce(&VeskTitle::enableBackButton, kBackKeyDelay);
    VeskSound::getInstance()->nativePlayBGM("sound_title", true);
    showVersion();
    mDeveloperPanel->updateData();
    // Begins last, once the old state is cleared and the screen is set up; onExit ends it before
    // the layer itself leaves.
    mSignIn->begin();
}

void VeskTitle::onExit()
{
    mSignIn->end();
    Layer::onExit();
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
    // An index beyond the table falls back to "ENG". Index 1 gives "KOR", and so
    // "title-title-a_KOR.png" for the first sprite.
    const char* language = kArtworkLanguages[index < std::size(kArtworkLanguages) ? index : 0];
    const std::pair<Sprite*, const char*> artwork[] = {
        {mTitleA, "a"}, {mTitleB, "b"}, {mTitleSub, "sub"}, {mTitleLight, "light"}};
    for (const auto& [sprite, part] : artwork) {
        const std::string path = format("img/bg/title-title-%s_%s.png", part, language);
        // A missing picture leaves the sprite with the image it already has.
        if (files().exists(path))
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

void features::resetTitleSignIn()
{
    // Does nothing when no title is present, so it can be called from any screen.
    if (VeskTitle* title = moduleManager().getTitleLayer())
        title->signIn().setFacebookLoginLayout(false, true);
}

// Shows the permission note, with its button only if offered, and changes the sign-in layout at
// the same time.
void VeskTitle::setSetButtonPermissionSetting(bool offered)
{
    setShown(mPermissionNode, true);
    setOffered(mButtonPermissionSetting, offered);
    mSignIn->setFacebookLoginLayout(false, false);
}

void VeskTitle::onButtonPermissionSettingClicked()
{
    waiting().disableTouchForAWhile();
    // The note and its button go away at once, before the platform is asked to open the settings.
    setShown(mPermissionNode, false);
    setOffered(mButtonPermissionSetting, false);
    platformModule().moduleFunc("javaPermissionSetting");
}

bool VeskTitle::backPressed()
{
    keyBackClicked();
    return true;
}

void VeskTitle::keyBackClicked()
{
    // The first press only closes the popup in front; the question about quitting comes when none
    // is open.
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
