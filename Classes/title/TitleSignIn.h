#pragma once

#include "bridge/VeskModuleManager.h"
#include "engine/controls/Button.h"
#include "title/GameEntry.h"

class VeskTitleSignInPopup;

/// Who plays: after the terms of use the provider of last time by itself, or whom the player chooses. The title's start
/// buttons belong to it: every step waits for a callback, and one that fails ends with such a button.
class TitleSignIn : public Object
{
public:
    /// Seconds that the title waits without a button for the Java layer, which may lack a method or never answer.
    static constexpr float kPatience = 60;

    void bind(Binder& layout) override;
    /// Takes the steps that need no player.
    void begin();
    /// Takes none any more.
    void end();

    /// The "signing in" message, or one of the two start buttons: the first of a visit, or the one that tries again.
    void setFacebookLoginLayout(bool signingIn, bool showStart);
    /// The button that tries again; with a step that asks once more what has stayed without an answer it takes that
    /// one, so that nobody has to choose all anew.
    void setStartButton(const Callback<>& askAgain = {});

    void showSignInPopup();
    void facebookInit();
    void gameCenterLogin() { askProvider(kGoogleLogin, &TitleSignIn::gameCenterLoginComplete); }
    void gameAmazonLogin() { askProvider(kAmazonLogin, &TitleSignIn::gameAmazonLoginComplete); }
    void signInWithAppleLogin();
    void guestLogin() { loginWith(SignInProvider::Guest); }
    /// During the call that asks Google whether it knows the player, who hasn't chosen it.
    bool isTryingGoogleSilently() const { return mSilentTry; }

    /// The player has decided, or is signed in by itself: this provider's account is played.
    void loginWith(SignInProvider provider);
    /// Signs in to the game with the account that was chosen last.
    void gameLogin();

private:
    void forget();
    void enableButton();
    void tryAgain();
    void onButtonFacebookInitClicked();
    void enterWith(SignInProvider provider);
    void onButtonFacebookClicked() { enterWith(SignInProvider::Facebook); }
    void onButtonGameCenterLoginClicked() { enterWith(SignInProvider::Google); }

    void gplusDecision();
    void showTos();
    void gplusLogin();
    void gplusLoginComplete();
    void gplusLoginFail();
    void loginDecisionDelay();
    void loginDecision();
    void askProvider(int code, void (TitleSignIn::*complete)());
    void stopWaitingForProvider();
    void providerFailed();
    void facebookInitComplete();
    void facebookLogin();
    void facebookLoginComplete();
    void gameCenterLoginComplete() { signedIn(SignInProvider::Google); }
    void gameAmazonLoginComplete() { signedIn(SignInProvider::Amazon); }
    void signInWithAppleLoginComplete() { signedIn(SignInProvider::Apple); }
    void signedIn(SignInProvider provider);

    const Ref<GameEntry> mEntry{create<GameEntry>(this)};
    Callback<> mAskAgain;
    bool mSilentTry = false, mDecides = false, mHasTriedAgain = false, mInitsAgain = false;
    Weak<VeskTitleSignInPopup> mSignInPopup;

    Ref<Button> mButtonFacebookInit, mButtonGameStart, mButtonFacebookLogin, mButtonGameCenterLogin;
    Ref<Label> mMsg;
};
