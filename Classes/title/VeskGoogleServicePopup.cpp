/*
 * Opens the achievements or the leaderboard of Google Play Games, signing the player in first if
 * needed. The wanted view travels as a pointer to a member function from ask through the sign-in
 * and the delay to the final call. If the sign-in brought a different account, the player is asked
 * whether to start again with it.
 */
#include "title/VeskGoogleServicePopup.h"

#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Scheduler.h"
#include "hub/VeskGameMain.h"
#include "kv/KvUICore.h"
#include "title/VeskTitle.h"

namespace
{
constexpr float kConnectSeconds = 1.2f;
}

void VeskGoogleServicePopup::bind(Binder& layout)
{
    layout.button("onCloseClicked", this, &VeskGoogleServicePopup::onCloseClicked);
    layout.button("onButtonAchievementClicked", this, &VeskGoogleServicePopup::onButtonAchievementClicked);
    layout.button("onButtonLeaderboardClicked", this, &VeskGoogleServicePopup::onButtonLeaderboardClicked);
}

void VeskGoogleServicePopup::ask(Service show)
{
    if (moduleManager().isGoogleConnected())
        (platformModule().*show)();
    else
        moduleManager().moduleFunc(kGoogleLogin, {this, [this, show] { googleConnect(show); }});
}

void VeskGoogleServicePopup::googleConnect(Service show)
{
    // The answer to the sign-in comes later, when the popup may already be closing or gone.
    if (!parent() || isClosing())
        return;
    waiting().showWaiting();
    const Callback<float> settled(this, [this, show](float) { googleConnectDelay(show); });
    mainScheduler().once(settled.holding(), kConnectSeconds); // or nobody would take the indicator away
}

void VeskGoogleServicePopup::googleConnectDelay(Service show)
{
    waiting().hideWaiting();
    // With the same account as before, the view asked for opens at once.
    if (!moduleManager().mGoogleAccountChanged)
        return (platformModule().*show)();
    commonPopup2({.body = term("popup_google_relogin"),
                  .onButton0 = {this, &VeskGoogleServicePopup::googleConnectAnotherConfirm},
                  .onButton1 = {this, &VeskGoogleServicePopup::googleConnectAnotherCancel}});
}

// Accepts the other account: the linked id is cleared before the title comes up, since the login
// there depends on it.
void VeskGoogleServicePopup::googleConnectAnotherConfirm()
{
    moduleManager().mGoogleSignedOut = false;
    moduleManager().setGoogleLinkedID(""); // the next login asks which game account the new one has
    KvUICore::clear(VeskGameMain::kView);
    removeFromParent();
    VeskTitle::replaceAllScenes();
}

void VeskGoogleServicePopup::googleConnectAnotherCancel()
{
    // Refusing signs the new account out again and records that in mGoogleSignedOut, which
    // confirming sets to false.
    moduleManager().gameCenterLogout();
    moduleManager().mGoogleSignedOut = true;
}
