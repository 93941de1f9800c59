#pragma once

#include "bridge/VeskModuleManager.h"
#include "core/BeforeNotices.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "title/TitleDeveloperPanel.h"

#include <functional>
#include <set>
#include <string>

class JsonView;
class Reply;
class VeskTitleSignInPopup;
struct LoginRequest;

/// The title screen, and the road from it into the game: terms, provider, login, server, empire. Every step waits for a
/// callback, and every step that fails ends in a layout with a button. Its source is split by concern.
///
/// The class also works off the stage, without its layout: to log in again after an empire was founded.
class VeskTitle : public Layer, public BeforeNotices
{
public:
    static constexpr int kTag = 306;

    /// A hidden instance that hears of the end of the opening film: the visible title may be gone by then.
    static VeskTitle* getInstance();
    static void destroyInstance() {}
    /// A title whose button signs in to the same account again, or one that asks for it.
    static Scene* scene(bool keepsAccount);
    /// Puts a new title in the place of all scenes.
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
    bool isSigningIn() const { return mMsg && mMsg->isVisible(); }
    void setStartButton();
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

    // --- The login server (TitleLogin.cpp) ---
    /// The player has decided, or is signed in by itself: this provider's account is played.
    void loginWith(SignInProvider provider);
    void guestLogin() { loginWith(SignInProvider::Guest); }
    /// Signs in to the game with the account that was chosen last.
    void gameLogin();

    // --- The game server (TitleEntry.cpp) ---
    void showServerPopup(const JsonView& list);
    void selectServer(const JsonView& list, int index);
    void onRemoveVideo();
    void goVeskCreateEmpire();

    // Set for the login that follows the founding of an empire.
    int mReloginServerIndex = -1;
    bool mSkipServerList = false, mNewEmpire = false;

private:
    /// Seconds that the title waits without a button for the Java layer, which may lack a method or never answer.
    static constexpr float kPatience = 60;

    void setTitle();
    void showVersion();
    void signInFailed() { setFacebookLoginLayout(false, true); }
    /// Drops all that is awaited.
    void forgetSignIn();
    /// True once in each sign-in, for the steps that would otherwise go round for ever.
    bool isFirstTry(const std::string& step) { return mTriedSteps.insert(step).second; }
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

    // TitleLogin.cpp
    void send(const LoginRequest& request, const std::function<void(const Reply&)>& answered);
    void sendLogin(const LoginRequest& request);
    /// Looks for the game account of a provider's user, keeps it and logs in with it. Who has none is given one.
    void requestLinkedID(SignInProvider provider);
    void requestGoogleLinkedID() { requestLinkedID(SignInProvider::Google); }
    void requestAmazonLinkedID() { requestLinkedID(SignInProvider::Amazon); }
    void requestYsdkLinkedID() { requestLinkedID(SignInProvider::Ysdk); }
    void requestQsdkLinkedID() { requestLinkedID(SignInProvider::Qsdk); }
    void requestAppleLinkedID() { requestLinkedID(SignInProvider::Apple); }
    void giveAccount(SignInProvider provider);
    void sendUpdateGoogleLinkedID_A01032();
    void sendUpdateAmazonLinkedID_A01003();
    void sendUpdateYsdkLinkedID_A01003();
    void sendUpdateQsdkLinkedID_A01003();
    /// An account that has been linked, as `linked` tells, is looked up again.
    void linkAccount(const LoginRequest& link, const std::string& linked, SignInProvider provider);
    void onRecvLogin(const Reply& reply);
    void onRecvPacket_C01072(const Reply& reply);
    void refused(const Reply& reply);

    // TitleEntry.cpp
    void forgetEmpire();
    void requestEmpireInfo(int64_t empireId);
    void requestGameStart_A01120();
    void onRecvPacket_C01200();
    void onRecvPacket_C01120();
    void empireRefused(const Reply& reply);
    void offerNewEmpire();
    bool checkServerCreateEmpire() const;
    void showEmpireErrorPopup();
    void onConfirmButtonCallback();
    void playOpeningVideo();
    void stopWaitingForVideo(float dt);
    void goVeskGameMain();

    std::set<std::string> mTriedSteps;
    /// Asks again what has stayed without an answer, so that nobody has to choose all anew.
    Callback<> mAskAgain;
    bool mSilentTry = false, mDecides = false, mHasTriedAgain = false;
    Weak<VeskTitleSignInPopup> mSignInPopup;

    const Ref<TitleDeveloperPanel> mDeveloperPanel;
    Ref<Button> mButtonFacebookInit, mButtonGameStart, mButtonFacebookLogin, mButtonGameCenterLogin;
    Ref<Button> mButtonPermissionSetting;
    Ref<Label> mMsg, mCopyrightText;
    Ref<Node> mPermissionNode, mTitleContainer;
    Ref<Sprite> mTitleA, mTitleB, mTitleSub, mTitleLight;
};
