/*
 * Declares the records and listeners of the sign-in kit, and the single object through which the
 * game reaches it. Operations are added to `calls`, while questions are answered from public
 * fields that are filled from outside. No method here calls a listener: the pointers are only
 * kept, for whoever delivers a result.
 */
#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <utility>
#include <vector>

/// The parts of one publisher's sign-in kit that the game uses.
namespace kit
{
enum Platform { kQQ = 1, kWeChat = 2 };
// Not the same numbers as `Platform`: WeChat is 2 there, but its access token is 3 here.
enum TokenType { kQQAccessToken = 1, kWeChatAccessToken = 3 };

struct Token {
    int type = 0;
    std::string value;
    int64_t expiration = 0;
};
// `ret` starts at 1, so a record that nobody has filled reads as a failed login.
struct LoginResult {
    int ret = 1, flag = 0, platform = 0, userType = 0; // ret 0 is success
    std::string msg, openId, pf, pfKey;
    std::vector<Token> tokens;
};
struct WakeupResult {
    int flag = 0, platform = 0;
    std::string openId;
};
struct Person {
    std::string nickName, openId, userId, gender, pictureSmall, pictureMiddle, pictureLarge, province, city, country;
};
// Here `ret` starts at 0, unlike in `LoginResult`, so whoever fills the record must set it for any
// other outcome.
struct RelationResult {
    int ret = 0, flag = 0;
    std::string msg;
    std::vector<Person> persons;
};
struct PayResult {
    int ret = 0, flag = 0, platform = 0, realSaveNum = 0, payChannel = 0, payState = 0, provideState = 0;
    std::string msg, extendInfo, payReserve1, payReserve2, payReserve3, ysdkExtInfo;
};

// The kit calls its listeners on any thread.
struct UserListener {
    virtual ~UserListener() = default;
    virtual void OnLoginNotify(const LoginResult& result) = 0;
    virtual void OnWakeupNotify(const WakeupResult& result) = 0;
    virtual void OnRelationNotify(const RelationResult& result) = 0;
};
struct PayListener {
    virtual ~PayListener() = default;
    virtual void OnPayNotify(const PayResult& result) = 0;
};
// This listener is asked rather than told: both methods return a text.
struct CrashListener {
    virtual ~CrashListener() = default;
    virtual std::string OnCrashExtMessageNotify() = 0;
    virtual std::string OnCrashExtDataNotify() = 0;
};

/// The game's listener for all payments.
PayListener* payListener();
} // namespace kit

/// The kit's door. The kit itself isn't part of this build: its calls are noted here, and it answers what it was given.
class YSDKApi
{
public:
    using Pairs = std::vector<std::pair<std::string, std::string>>;
    /// The operation's name, then its arguments as texts.
    using Call = std::vector<std::string>;

    static YSDKApi* getInstance();

    // The machine is neither kept nor noted.
    void init(void* virtualMachine) { note({"init"}); }
    // The pointer is borrowed and never deleted here, so the listener must outlive its use or be
    // replaced by null. Setting it isn't noted in `calls`.
    void setUserListener(kit::UserListener* listener) { userListener = listener; }
    void setBuglyListener(kit::CrashListener* listener) { crashListener = listener; }

    // Only notes the request; `lastLogin` stays as it is, and no listener is told.
    void login(int platform) { note({"login", std::to_string(platform)}); }
    void logout();
    /// Returns the record's platform.
    int getLoginRecord(kit::LoginResult& record) const { return (record = lastLogin).platform; }
    bool switchUser(bool useLaunchUser);
    void queryUserInfo(int platform) { note({"queryUserInfo", std::to_string(platform)}); }

    std::string getVersion() const { return version; }
    std::string getChannelId() const { return channel; }
    std::string getRegisterChannelId() const { return registerChannel; }
    // Comes from the last login, so it is empty again after `logout`.
    std::string getPf() const { return lastLogin.pf; }
    std::string getPfKey() const { return lastLogin.pfKey; }
    bool isPlatformInstalled(int platform) const { return platform == installedPlatform; }
    std::string getPlatformAppVersion(int platform) const { return isPlatformInstalled(platform) ? version : ""; }

    void recharge(const std::string& zone, const std::string& amount, bool canChange, const std::string& picture,
                  const std::string& extras, kit::PayListener* listener);
    void buyGoods(const std::string& zone, const std::string& goods, const std::string& picture,
                  const std::string& extras, kit::PayListener* listener);
    void reportEvent(const std::string& name, const Pairs& parameters, bool realTime);

    std::string version, channel, registerChannel;
    // One platform at most counts as installed; -1 matches neither of the two. With 1, `kQQ` is
    // installed and gets `version` as its app's version, while `kWeChat` gets "".
    int installedPlatform = -1;
    kit::LoginResult lastLogin;
    kit::UserListener* userListener = nullptr;
    kit::CrashListener* crashListener = nullptr;
    kit::PayListener* payListener = nullptr; // of the last payment
    // Oldest first; `keepRecent` holds it to the last 100.
    std::deque<Call> calls;

private:
    void note(Call call);
};
