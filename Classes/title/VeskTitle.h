#pragma once

#include "bridge/VeskModuleManager.h"
#include "core/BeforeNotices.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "title/GameEntry.h"
#include "title/TitleDeveloperPanel.h"

class VeskTitleSignInPopup;

/// The title screen: after the terms of use it signs in with the provider of last time or whom the player chooses.
/// Every step waits for a callback, and one that fails ends with a start button. `GameLogin` then logs in, and
/// `GameEntry` leads into the game.
class VeskTitle : public Layer, public BeforeNotices
{
public:
    static constexpr int kTag = 306;
    /// Seconds that the title waits without a button for the Java layer, which may lack a method or never answer.
    static constexpr float kPatience = 60;

    /// Puts a new title in the place of all scenes: one whose button signs in to the same account again, or one that
    /// asks for it.
    static void replaceAllScenes(bool keepsAccount = false);

    VeskTitle();
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool touchBegan(Touch*) override;
    bool backPressed() override;
    void keyBackClicked();

    /// The "signing in" message, or one of the two start buttons: the first of a visit, or the one that tries again.
    void setFacebookLoginLayout(bool signingIn, bool showStart);
    /// The button that tries again; with a step that asks once more what has stayed without an answer it takes that
    /// one, so that nobody has to choose all anew.
    void setStartButton(const Callback<>& askAgain = {});
    void setSetButtonPermissionSetting(bool offered);

    // --- Providers (TitleSignIn.cpp) ---
    void loginDecision();
    void showSignInPopup();
    void setCloseTempPopup(VeskTitleSignInPopup* chooser);
    void facebookInit();
    void gameCenterLogin() { askProvider(kGoogleLogin, &VeskTitle::gameCenterLoginComplete); }
    void gameAmazonLogin() { askProvider(kAmazonLogin, &VeskTitle::gameAmazonLoginComplete); }
    void signInWithAppleLogin();
    void gameYsdkQQLogin();
    void gameYsdkWeChatLogin();
    void gameYsdkLoginComplete() { loginWith(SignInProvider::Ysdk); }
    void gameQsdkLoginComplete() { loginWith(SignInProvider::Qsdk); }
    /// During the call that asks Google whether it knows the player, who hasn't chosen it.
    bool isTryingGoogleSilently() const { return mSilentTry; }

    /// The player has decided, or is signed in by itself: this provider's account is played.
    void loginWith(SignInProvider provider);
    void guestLogin() { loginWith(SignInProvider::Guest); }
    /// Signs in to the game with the account that was chosen last.
    void gameLogin();

private:
    void setTitle();
    void showVersion();
    /// Drops all that is awaited.
    void forgetSignIn();
    void enableBackButton(float dt) { setKeysEnabled(true); }
    void enableButton(float dt);
    void tryAgain();
    void terminateVesk();
    void onButtonFacebookInitClicked();
    void onButtonGameStartClicked();
    void enterWith(SignInProvider provider);
    void onButtonFacebookClicked();
    void onButtonGameCenterLoginClicked();
    void onButtonPermissionSettingClicked();

    // TitleSignIn.cpp
    void gplusDecision();
    void showTos();
    void gplusLogin();
    void gplusLoginComplete();
    void gplusLoginFail();
    void loginDecisionDelay(float dt);
    void askProvider(int code, void (VeskTitle::*complete)());
    void stopWaitingForProvider(float dt);
    void providerFailed();
    void facebookInitComplete();
    void facebookLogin(float dt = 0);
    void facebookLoginComplete();
    void gameCenterLoginComplete() { signedIn(SignInProvider::Google); }
    void gameAmazonLoginComplete() { signedIn(SignInProvider::Amazon); }
    void signInWithAppleLoginComplete() { signedIn(SignInProvider::Apple); }
    void signedIn(SignInProvider provider);

    const Ref<GameEntry> mEntry{create<GameEntry>(this)};
    Callback<> mAskAgain;
    bool mSilentTry = false, mDecides = false, mHasTriedAgain = false, mInitsAgain = false;
    Weak<VeskTitleSignInPopup> mSignInPopup;

    const Ref<TitleDeveloperPanel> mDeveloperPanel;
    Ref<Button> mButtonFacebookInit, mButtonGameStart, mButtonFacebookLogin, mButtonGameCenterLogin;
    Ref<Button> mButtonPermissionSetting;
    Ref<Label> mMsg, mCopyrightText;
    Ref<Node> mPermissionNode, mTitleContainer;
    Ref<Sprite> mTitleA, mTitleB, mTitleSub, mTitleLight;
};
