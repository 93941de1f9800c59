#pragma once

#include "engine/objects/Callback.h"

#include <json/json.h>

#include <cstdint>
#include <optional>
#include <string>

class Reply;
class VeskTitle;

/// What `moduleFunc` asks of a provider.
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

/// Who holds a player's account; the guest's is the device's own.
enum class SignInProvider { Guest, Facebook, Google, Amazon, Ysdk, Qsdk, Dmm, Apple };

enum ModuleState { kModuleNone = 0, kModuleReady = 10, kModuleGuest = 20, kModuleFacebook = 30 };

/// All that the sign-in providers have reported, the callbacks that wait for their next answer, and the game accounts
/// linked to theirs. One for the whole process, reached as `moduleManager()`.
///
/// The native methods (`Natives.cpp`) write into it. The end of the opening film arrives there too, and goes to
/// `VeskTitle::getInstance()->onRemoveVideo()`.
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

    // --- Facebook ---
    void setFaceBookId(const std::string& taggedId);
    const std::string& getFaceBookId() const { return mFacebookId; }
    bool isFacebookConnected() const { return !mFacebookId.empty(); }
    bool isGuestState() const { return !isFacebookConnected(); }
    void setFaceBookUserName(const std::string& name) { mFacebookUserName = name; }
    const std::string& getFaceBookUserName() const { return mFacebookUserName; }
    void setCode(const std::string& code) { mCode = code; }
    const std::string& getCode() const { return mCode; }
    void setAccessToken(const std::string& token);
    std::string getAccessToken();
    void setFacebookAutoLogin(bool automatic);
    bool hasLoginInfo() const;
    void facebookLogout();

    // --- Google Play Games ---
    void setGameCenterInfo(const std::string& name, const std::string& taggedId, const std::string& id,
                           const OptionalText& token);
    const std::string& getGameCenterId(bool raw) const { return raw ? mGoogleId : mGoogleIdTagged; }
    bool isGoogleConnected() const;
    void setGameCenterAutoConnect(bool automatic);
    bool hasGameCenterConnectInfo() const;
    void setGPLUSAutoConnect(bool decided);
    bool hasGPLUSConnectInfo() const;
    void setGoogleLinkedID(const std::string& uuid);
    std::string getGoogleLinkedID() const;
    void gameCenterLogout();

    // --- Amazon ---
    void setAmazonInfo(const std::string& name, const std::string& id, const OptionalText& token);
    bool isAmazonConnected() const { return !mAmazonId.empty(); }
    void setAmazonAutoConnect(bool automatic);
    bool hasAmazonConnectInfo() const;
    void setAmazonLinkedID(const std::string& uuid);
    std::string getAmazonLinkedID() const;
    void gameAmazonLogout();

    // --- Apple ---
    void setSignInWithAppleInfo(const OptionalText& id, const OptionalText& token);
    bool isAppleIdConnected() const { return !mAppleId.empty(); }
    void setSignInWithAppleAutoConnect(bool automatic);
    bool hasSignInWithAppleConnectInfo() const;
    void setAppleLinkedID(const std::string& uuid);
    std::string getAppleLinkedID() const;

    // --- The publisher's kit: QQ and WeChat ---
    void initYsdkModule();
    void moduleYsdkQQLogin();
    void moduleYsdkWeChatLogin();
    bool moduleYsdkAutoLogin();
    void moduleYsdkLoginComplete();
    void moduleYsdkLogout();
    void setYsdkInfo(const std::string& openId, const OptionalText& token, int platform);
    int getYsdkChannelNum() const { return mYsdkPlatform == 1 ? 2 : 1; }
    void setYsdkLinkedID(const std::string& uuid, const std::string& openId);
    std::string getYsdkLinkedID(const std::string& openId) const;

    // --- Qsdk ---
    void moduleQsdkLogin();
    void moduleQsdkLoginComplete();
    void moduleQsdkLogout();
    void setQsdkInfo(const std::string& id, const std::string& name, const OptionalText& token);
    int getQsdkChannelNum() const { return mQsdkChannelNum; }
    void setQsdkLinkedID(const std::string& uuid, const std::string& id);
    std::string getQsdkLinkedID(const std::string& id) const;
    void qsdkSetRoleInfo(bool flag);

    // --- DMM ---
    void setDmmLinkedID(const std::string& uuid);
    std::string getDmmLinkedID() const;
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
    /// Their id at the provider; empty while nobody is signed in there.
    const std::string& userOf(SignInProvider provider) const;
    /// The titles to come sign in with this provider and no other. Amazon's flag stays: nothing else leads back there.
    void signInByItself(SignInProvider provider);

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
    std::string mFacebookId, mFacebookUserName, mCode;
    std::string mGoogleId, mGoogleIdTagged, mGoogleName, mGoogleToken, mGoogleIdAtStart;
    bool mGoogleAccountChanged = false, mGoogleSignedOut = false;
    std::string mAmazonId, mAmazonName, mAmazonToken;
    bool mAmazonSignedOut = false;
    std::string mAppleId, mAppleToken;
    std::string mYsdkOpenId, mYsdkToken;
    int mYsdkPlatform = 0;
    std::string mQsdkId, mQsdkName, mQsdkToken;
    int mQsdkChannelNum = 0;
    std::string mDmmId, mDmmToken;
    uint64_t mDmmPassCode = 0;
    Json::Value mFriendList, mSecondFriendList;
    std::string mUuidLog;

private:
    struct Choice {
        SignInProvider provider;
        std::string user;    // at the provider
        std::string account; // in the game, once it has logged in
    };

    std::string accountOf(SignInProvider provider) const;
    void runPending(Callback<> callback);
    void onRecvPacket(const Reply& reply);

    Callback<> mSuccessCallback, mFailCallback;
    std::optional<Choice> mChoice;
};

inline VeskModuleManager& moduleManager()
{
    return *VeskModuleManager::getInstance();
}
