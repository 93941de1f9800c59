#pragma once

#include "engine/objects/Callback.h"

#include <json/json.h>

#include <array>
#include <cstdint>
#include <optional>
#include <string>

class VeskTitle;

/// The orders that `moduleFunc` gives a provider.
enum ModuleCode {
    kFacebookInit = 100,
    kFacebookLogin = 101,
    kFacebookGetUserInfo = 102,
    kFacebookGetFriendInfo = 103,
    kFacebookLogout = 107,
    kGoogleLogin = 108,
    kGoogleLogout = 109,
    kFacebookShowFriendInvite = 110,
    kAmazonLogin = 120,
    kAmazonLogout = 121,
    kQsdkLogin = 130,
    kQsdkLogout = 131,
    kAppleLogin = 140, // no Java method answers it
};

/// The holder of a player's account; the guest's is the device's own. The settings hold the numbers.
enum class SignInProvider { Guest, Facebook, Google, Amazon, Ysdk, Qsdk, Dmm, Apple };

/// A provider's report of the player; empty while nobody is signed in there.
struct ProviderAccount {
    /// Facebook's and Google's end in a digit by which the login server tells them apart.
    std::string id;
    std::string name;
    /// Facebook's outlasts the run, in the protected storage: `getAccessToken`.
    std::string token;
};

enum ModuleState { kModuleNone = 0, kModuleReady = 10, kModuleGuest = 20, kModuleFacebook = 30 };

/// All that the sign-in providers have reported, the callbacks that wait for their next answer, and the game accounts
/// linked to theirs. One for the whole process, reached as `moduleManager()`.
///
/// The native methods (`Natives.cpp`) write into it. The end of the opening film arrives there too, and goes to
/// `GameEntry::onRemoveVideo()`.
class VeskModuleManager : public Object
{
public:
    /// A token that a provider didn't send leaves the one that is held.
    using OptionalText = std::optional<std::string>;

    static VeskModuleManager* getInstance();
    static void destroyInstance() {}

    // --- Provider calls ---
    /// Leaves the pending callbacks as they are.
    void moduleFunc(int code);
    /// Replaces the pending callbacks. Their target is weak: once it is gone, the answer runs nothing.
    void moduleFunc(int code, const Callback<>& success, const Callback<>& fail = {});
    template <class T> void moduleFunc(int code, T* target, void (T::*success)(), void (T::*fail)() = nullptr)
    {
        moduleFunc(code, Callback<>(target, success), Callback<>(target, fail));
    }
    void runFuncCallback();
    void runFailFuncCallback();
    bool hasCallbacksOf(const Object* target) const;
    /// For a popup that closes before its provider has answered.
    void dropCallbacksOf(const Object* target);

    // --- Every provider ---
    ProviderAccount& at(SignInProvider provider) { return mAccounts[static_cast<size_t>(provider)]; }
    const ProviderAccount& at(SignInProvider provider) const { return mAccounts[static_cast<size_t>(provider)]; }
    bool isSignedIn(SignInProvider provider) const { return !at(provider).id.empty(); }
    /// Replaces the pending callbacks, as `moduleFunc` does.
    void signIn(SignInProvider provider, const Callback<>& success, const Callback<>& fail = {});
    void signOut(SignInProvider provider);

    bool signsInByItself(SignInProvider provider) const;
    void setSignsInByItself(SignInProvider provider, bool automatic);
    /// The titles to come sign in with this provider and no other. Amazon's flag stays: nothing else leads back there.
    void signInByItself(SignInProvider provider);

    /// The game account behind a provider's; empty until the login server has told. The guest's hangs on the device.
    std::string accountOf(SignInProvider provider) const { return accountOf(provider, at(provider).id); }
    void keepAccountOf(SignInProvider provider, const std::string& uuid) { keepLink(provider, at(provider).id, uuid); }

    // --- Facebook ---
    void setFaceBookId(const std::string& taggedId);
    const std::string& getFaceBookId() const { return at(SignInProvider::Facebook).id; }
    bool isFacebookConnected() const { return isSignedIn(SignInProvider::Facebook); }
    bool isGuestState() const { return !isFacebookConnected(); }
    void setFaceBookUserName(const std::string& name) { at(SignInProvider::Facebook).name = name; }
    const std::string& getFaceBookUserName() const { return at(SignInProvider::Facebook).name; }
    void setCode(const std::string& code) { mCode = code; }
    const std::string& getCode() const { return mCode; }
    void setAccessToken(const std::string& token);
    std::string getAccessToken() const;
    void setFacebookAutoLogin(bool automatic) { setSignsInByItself(SignInProvider::Facebook, automatic); }
    bool hasLoginInfo() const { return signsInByItself(SignInProvider::Facebook); }
    void facebookLogout() { signOut(SignInProvider::Facebook); }

    // --- Google Play Games ---
    void setGameCenterInfo(const std::string& name, const std::string& taggedId, const std::string& id,
                           const OptionalText& token);
    /// `raw`: as Google tells it, without the login server's digit.
    std::string getGameCenterId(bool raw) const;
    bool isGoogleConnected() const;
    void setGameCenterAutoConnect(bool automatic) { setSignsInByItself(SignInProvider::Google, automatic); }
    bool hasGameCenterConnectInfo() const { return signsInByItself(SignInProvider::Google); }
    void setGPLUSAutoConnect(bool decided);
    bool hasGPLUSConnectInfo() const;
    void setGoogleLinkedID(const std::string& uuid) { keepAccountOf(SignInProvider::Google, uuid); }
    std::string getGoogleLinkedID() const { return accountOf(SignInProvider::Google); }
    void gameCenterLogout() { signOut(SignInProvider::Google); }

    // --- Amazon ---
    void setAmazonInfo(const std::string& name, const std::string& id, const OptionalText& token);
    bool isAmazonConnected() const { return isSignedIn(SignInProvider::Amazon); }
    void setAmazonAutoConnect(bool automatic) { setSignsInByItself(SignInProvider::Amazon, automatic); }
    bool hasAmazonConnectInfo() const { return signsInByItself(SignInProvider::Amazon); }
    void setAmazonLinkedID(const std::string& uuid) { keepAccountOf(SignInProvider::Amazon, uuid); }
    std::string getAmazonLinkedID() const { return accountOf(SignInProvider::Amazon); }
    void gameAmazonLogout() { signOut(SignInProvider::Amazon); }

    // --- Apple ---
    void setSignInWithAppleInfo(const OptionalText& id, const OptionalText& token);
    bool isAppleIdConnected() const { return isSignedIn(SignInProvider::Apple); }
    void setSignInWithAppleAutoConnect(bool automatic) { setSignsInByItself(SignInProvider::Apple, automatic); }
    bool hasSignInWithAppleConnectInfo() const { return signsInByItself(SignInProvider::Apple); }
    void setAppleLinkedID(const std::string& uuid) { keepAccountOf(SignInProvider::Apple, uuid); }
    std::string getAppleLinkedID() const { return accountOf(SignInProvider::Apple); }

    // --- The publisher's kit: QQ and WeChat ---
    void initYsdkModule();
    void moduleYsdkQQLogin();
    void moduleYsdkWeChatLogin();
    bool moduleYsdkAutoLogin();
    void moduleYsdkLoginComplete();
    void moduleYsdkLogout();
    void setYsdkInfo(const std::string& openId, const OptionalText& token, int platform);
    int getYsdkChannelNum() const { return mYsdkPlatform == 1 ? 2 : 1; }
    void setYsdkLinkedID(const std::string& uuid, const std::string& id) { keepLink(SignInProvider::Ysdk, id, uuid); }
    std::string getYsdkLinkedID(const std::string& openId) const { return accountOf(SignInProvider::Ysdk, openId); }

    // --- Qsdk ---
    void moduleQsdkLogin() { signIn(SignInProvider::Qsdk, {}); }
    void moduleQsdkLoginComplete();
    void moduleQsdkLogout() { signOut(SignInProvider::Qsdk); }
    void setQsdkInfo(const std::string& id, const std::string& name, const OptionalText& token);
    int getQsdkChannelNum() const { return mQsdkChannelNum; }
    void setQsdkLinkedID(const std::string& uuid, const std::string& id) { keepLink(SignInProvider::Qsdk, id, uuid); }
    std::string getQsdkLinkedID(const std::string& id) const { return accountOf(SignInProvider::Qsdk, id); }
    void qsdkSetRoleInfo(bool flag);

    // --- DMM ---
    void setDmmLinkedID(const std::string& uuid) { keepAccountOf(SignInProvider::Dmm, uuid); }
    std::string getDmmLinkedID() const { return accountOf(SignInProvider::Dmm); }
    void getDmmOlgid() {}
    void isDmmLogin() {}
    void startDmmPayment() {}
    void getDmmPaymentInfo() {}

    // --- Whose empire is played ---
    /// The player's choice, or the sign-in that is made by itself. It stands whatever is reported later; what another
    /// provider's sign-in has left is dropped.
    void choose(SignInProvider provider);
    /// As long as nobody has chosen, the first provider that is signed in.
    SignInProvider chosen() const;
    /// False once the chosen provider has signed out or reports another user.
    bool isChoiceSignedIn() const;
    /// The login server has let the choice in: empires are founded and things bought for this game account.
    void keepAccount();
    /// The game account that is played; before the login that of the choice, empty while it isn't fetched.
    std::string getUID() const;

    // --- Empires on their way to a provider ---
    /// Before the order goes out: its answer may get lost, and the old account has to tell where its empire is.
    void noteMove(const std::string& account, SignInProvider to);
    void forgetMove(const std::string& account);
    /// The guest for an account whose empire nobody has sent away.
    SignInProvider sentTo(const std::string& account) const;

    // --- Navigation ---
    VeskTitle* getTitleLayer() const;
    void goTitle(float dt = 0);
    void goLoading();
    void uuidChecker(const std::string& label, const std::string& uuid);

    // --- Friends ---
    void setFriendInfo(const std::string& text, const std::string& text2);
    void setFriendInfo(const Json::Value& list, const Json::Value& list2);
    /// Kinds: 1 nickname, 2 picture's address, 3 whether messages are blocked, 4 friend's nickname, 5 "true".
    std::string getFriendInfoFacebookID(const std::string& userId, int kind, bool useJavaList) const;
    /// The friends' ids as the game server takes them; empty when there is none.
    std::string encodedFriendIds() const;
    void sendFriendInfo();

    int mModuleState = kModuleNone;
    std::string mCode, mGoogleIdAtStart;
    bool mGoogleAccountChanged = false, mGoogleSignedOut = false, mAmazonSignedOut = false;
    int mYsdkPlatform = 0, mQsdkChannelNum = 0;
    uint64_t mDmmPassCode = 0;
    Json::Value mFriendList, mSecondFriendList;
    std::string mUuidLog;

private:
    struct Choice {
        SignInProvider provider;
        std::string user;    // at the provider
        std::string account; // in the game, once it has logged in
    };

    void hold(SignInProvider provider, const std::string& id, const std::string& name, const OptionalText& token);
    std::string linkKey(SignInProvider provider, const std::string& user) const;
    std::string accountOf(SignInProvider provider, const std::string& user) const;
    void keepLink(SignInProvider provider, const std::string& user, const std::string& uuid);
    void runPending(Callback<> callback);

    std::array<ProviderAccount, 8> mAccounts;
    Callback<> mSuccessCallback, mFailCallback;
    std::optional<Choice> mChoice;
};

inline VeskModuleManager& moduleManager()
{
    return *VeskModuleManager::getInstance();
}
