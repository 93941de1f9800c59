#include "bridge/VeskModuleManager.h"

#include "bridge/KitListeners.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "engine/services/Settings.h"
#include "platform/JavaLayer.h"
#include "platform/ProtectedStorage.h"

namespace
{
constexpr struct {
    int code;
    const char* method;
} kProviderCalls[] = {
    {kFacebookInit, "javaFacebookInit"},
    {kFacebookLogin, "javaFacebookLogin"},
    {kFacebookGetUserInfo, "javaFacebookGetUserInfo"},
    {kFacebookGetFriendInfo, "javaFacebookGetFriendInfo"},
    {kFacebookLogout, "javaFacebookLogout"},
    {kGoogleLogin, "javaGoogleLogin"},
    {kGoogleLogout, "javaGoogleLogout"},
    {kFacebookShowFriendInvite, "javaFacebookShowFriendInvite"},
    {kAmazonLogin, "javaAmazonLogin"},
    {kAmazonLogout, "javaAmazonLogout"},
    {kQsdkLogin, "javaQsdkLogin"},
    {kQsdkLogout, "javaQsdkLogout"},
};

// Players' devices hold these keys, odd as some are.
constexpr const char* kFacebookAuto = "kakaoIsAutoLogin";
constexpr const char* kGoogleAuto = "gamecenterIsAutoLogin";
constexpr const char* kGoogleDecided = "gplusIsAutoLogin";
constexpr const char* kAmazonAuto = "amazonIsAutoLogin";
constexpr const char* kAppleAuto = "Sign in with Apple";
constexpr const char* kAccessToken = "key_access_token";
constexpr const char* kGoogleLink = "google_guest_id";
constexpr const char* kAmazonLink = "amazon_guest_id";
constexpr const char* kAppleLink = "apple_guest_id";
constexpr const char* kDmmLink = "dmm_guest_id";
constexpr const char* kYsdkLink = "ysdk_quest_id";
constexpr const char* kQsdkLink = "qsdk_quest_id";

constexpr size_t kUuidLogLimit = 8191;

void keepFlag(const std::string& key, bool value)
{
    settings().setFlag(key, value);
    settings().flush();
}

void keepText(const std::string& key, const std::string& value)
{
    settings().setText(key, value);
    settings().flush();
}

/// The game account that is linked to a provider's. Older versions cut every long id to this one, which is nobody's.
std::string linkedAccount(const std::string& key)
{
    const std::string uuid = settings().text(key);
    return uuid == "1152921504606846975" ? "" : uuid;
}

/// A link belongs to one user of the provider; the next one on this phone has another.
void keepLink(const std::string& key, const std::string& user, const std::string& uuid)
{
    settings().setText(key + "_owner", user);
    keepText(key, uuid);
}

std::string linkOf(const std::string& key, const std::string& user)
{
    return settings().text(key + "_owner") == user ? linkedAccount(key) : "";
}

/// Null for what isn't a list.
Json::Value parseList(const std::string& text)
{
    const std::optional<Json::Value> list = parseJson(text);
    return list && list->isArray() ? *list : Json::Value();
}

std::string describeFriend(const JsonView& entry, int kind)
{
    switch (kind) {
    case 1:
        return entry.at("nickname").text();
    case 2:
        return entry.at("profile_image_url").text();
    case 3:
        return entry.at("message_blocked").flag() ? "true" : "false";
    case 4:
        return entry.at("friend_nickname").text();
    case 5:
        return "true";
    default:
        return "";
    }
}
} // namespace

VeskModuleManager* VeskModuleManager::getInstance()
{
    static Ref<VeskModuleManager> instance = new VeskModuleManager;
    return instance;
}

// --- Provider calls ---

void VeskModuleManager::moduleFunc(int code)
{
    for (const auto& call : kProviderCalls)
        if (call.code == code)
            java().call(call.method, code == kGoogleLogin ? JavaArguments{"no"} : JavaArguments{});
}

void VeskModuleManager::moduleFunc(int code, const Callback<>& success, const Callback<>& fail)
{
    if (code == 0)
        return;
    mSuccessCallback = success;
    mFailCallback = fail;
    moduleFunc(code);
}

void VeskModuleManager::runFuncCallback()
{
    runPending(mSuccessCallback);
}

void VeskModuleManager::runFailFuncCallback()
{
    runPending(mFailCallback);
}

void VeskModuleManager::runPending(Callback<> callback)
{
    mSuccessCallback = mFailCallback = {}; // first: the callback may start the next provider call
    callback();
}

bool VeskModuleManager::hasCallbacksOf(const Object* target) const
{
    return mSuccessCallback.target() == target || mFailCallback.target() == target;
}

void VeskModuleManager::dropCallbacksOf(const Object* target)
{
    if (hasCallbacksOf(target))
        mSuccessCallback = mFailCallback = {};
}

// --- Facebook ---

void VeskModuleManager::setFaceBookId(const std::string& taggedId)
{
    if (taggedId != "2" && taggedId != "(null)2") {
        mFacebookId = taggedId;
        return;
    }
    facebookLogout();
    mModuleState = kModuleNone;
    if (!hasAmazonConnectInfo()) // who has left Amazon for Facebook would be back there from now on
        setFacebookAutoLogin(false);
}

void VeskModuleManager::setAccessToken(const std::string& token)
{
    protectedStorage::write(kAccessToken, token);
}

std::string VeskModuleManager::getAccessToken()
{
    return protectedStorage::read(kAccessToken);
}

void VeskModuleManager::setFacebookAutoLogin(bool automatic)
{
    keepFlag(kFacebookAuto, automatic);
    if (!automatic)
        mModuleState = kModuleNone;
}

bool VeskModuleManager::hasLoginInfo() const
{
    return settings().flag(kFacebookAuto);
}

void VeskModuleManager::facebookLogout()
{
    moduleFunc(kFacebookLogout);
    setAccessToken("");
    mFacebookId = mFacebookUserName = mCode = "";
}

// --- Google Play Games ---

void VeskModuleManager::setGameCenterInfo(const std::string& name, const std::string& taggedId, const std::string& id,
                                          const OptionalText& token)
{
    if (!mGoogleIdAtStart.empty())
        mGoogleAccountChanged = mGoogleIdAtStart != id;
    mGoogleId = id;
    mGoogleIdTagged = taggedId;
    mGoogleName = name;
    mGoogleToken = token.value_or(mGoogleToken);
}

bool VeskModuleManager::isGoogleConnected() const
{
    return java().askNumber("javaIsGoogleConnected") != 0;
}

void VeskModuleManager::setGameCenterAutoConnect(bool automatic)
{
    keepFlag(kGoogleAuto, automatic);
}

bool VeskModuleManager::hasGameCenterConnectInfo() const
{
    return settings().flag(kGoogleAuto);
}

void VeskModuleManager::setGPLUSAutoConnect(bool decided)
{
    keepFlag(kGoogleDecided, decided);
}

bool VeskModuleManager::hasGPLUSConnectInfo() const
{
    return settings().flag(kGoogleDecided);
}

void VeskModuleManager::setGoogleLinkedID(const std::string& uuid)
{
    keepLink(kGoogleLink, mGoogleIdTagged, uuid);
}

std::string VeskModuleManager::getGoogleLinkedID() const
{
    return linkOf(kGoogleLink, mGoogleIdTagged);
}

void VeskModuleManager::gameCenterLogout()
{
    mGoogleIdTagged = mGoogleId = mGoogleName = mGoogleToken = "";
    moduleFunc(kGoogleLogout);
}

// --- Amazon ---

void VeskModuleManager::setAmazonInfo(const std::string& name, const std::string& id, const OptionalText& token)
{
    setAccessToken("");
    mAmazonId = id;
    mAmazonName = name;
    mAmazonToken = token.value_or(mAmazonToken);
}

void VeskModuleManager::setAmazonAutoConnect(bool automatic)
{
    keepFlag(kAmazonAuto, automatic);
}

bool VeskModuleManager::hasAmazonConnectInfo() const
{
    return settings().flag(kAmazonAuto);
}

void VeskModuleManager::setAmazonLinkedID(const std::string& uuid)
{
    keepLink(kAmazonLink, mAmazonId, uuid);
}

std::string VeskModuleManager::getAmazonLinkedID() const
{
    return linkOf(kAmazonLink, mAmazonId);
}

void VeskModuleManager::gameAmazonLogout()
{
    mAmazonId = mAmazonName = mAmazonToken = "";
    moduleFunc(kAmazonLogout);
}

// --- Apple ---

void VeskModuleManager::setSignInWithAppleInfo(const OptionalText& id, const OptionalText& token)
{
    mAppleId = id.value_or(mAppleId);
    mAppleToken = token.value_or(mAppleToken);
}

void VeskModuleManager::setSignInWithAppleAutoConnect(bool automatic)
{
    keepFlag(kAppleAuto, automatic);
    if (!automatic)
        mAppleId = mAppleToken = "";
}

bool VeskModuleManager::hasSignInWithAppleConnectInfo() const
{
    return settings().flag(kAppleAuto);
}

void VeskModuleManager::setAppleLinkedID(const std::string& uuid)
{
    keepLink(kAppleLink, mAppleId, uuid);
}

std::string VeskModuleManager::getAppleLinkedID() const
{
    return linkOf(kAppleLink, mAppleId);
}

// --- The publisher's kit ---

void VeskModuleManager::initYsdkModule()
{
    initYsdk(java().virtualMachine);
}

void VeskModuleManager::moduleYsdkQQLogin()
{
    YSDKApi::getInstance()->login(kit::kQQ);
}

void VeskModuleManager::moduleYsdkWeChatLogin()
{
    YSDKApi::getInstance()->login(kit::kWeChat);
}

bool VeskModuleManager::moduleYsdkAutoLogin()
{
    kit::LoginResult last;
    YSDKApi::getInstance()->getLoginRecord(last);
    if (last.ret != 0 || (last.platform != kit::kQQ && last.platform != kit::kWeChat))
        return false;
    YSDKApi::getInstance()->login(last.platform);
    return true;
}

void VeskModuleManager::moduleYsdkLogout()
{
    YSDKApi::getInstance()->logout();
    mYsdkOpenId = mYsdkToken = "";
    mYsdkPlatform = 0;
}

void VeskModuleManager::setYsdkInfo(const std::string& openId, const OptionalText& token, int platform)
{
    setAccessToken("");
    mYsdkOpenId = openId;
    mYsdkToken = token.value_or(mYsdkToken);
    mYsdkPlatform = platform;
}

void VeskModuleManager::setYsdkLinkedID(const std::string& uuid, const std::string& openId)
{
    keepText(kYsdkLink + openId, uuid);
}

std::string VeskModuleManager::getYsdkLinkedID(const std::string& openId) const
{
    return linkedAccount(kYsdkLink + openId);
}

// --- Qsdk ---

void VeskModuleManager::moduleQsdkLogin()
{
    moduleFunc(kQsdkLogin, {}, {});
}

void VeskModuleManager::moduleQsdkLogout()
{
    moduleFunc(kQsdkLogout);
    mQsdkId = mQsdkName = mQsdkToken = "";
}

void VeskModuleManager::setQsdkInfo(const std::string& id, const std::string& name, const OptionalText& token)
{
    mQsdkChannelNum = platformModule().getQsdkChannelType();
    setAccessToken("");
    mQsdkId = id;
    mQsdkName = name;
    mQsdkToken = token.value_or(mQsdkToken);
    traceLine("setQsdkInfo id=%s name=%s channel=%d", id.c_str(), name.c_str(), mQsdkChannelNum);
}

void VeskModuleManager::setQsdkLinkedID(const std::string& uuid, const std::string& id)
{
    keepText(kQsdkLink + id + std::to_string(mQsdkChannelNum), uuid);
}

std::string VeskModuleManager::getQsdkLinkedID(const std::string& id) const
{
    return linkedAccount(kQsdkLink + id + std::to_string(mQsdkChannelNum));
}

void VeskModuleManager::qsdkSetRoleInfo(bool flag)
{
    if (platformModule().getMarketType() != kMarketQsdk)
        return;
    const auto digits = [](const char* path) { return std::to_string(store(path).number()); };
    const int race = store("C01400.info.user.r_id").integer();
    java().call("javaQsdkSetRoleInfo",
                {std::to_string(session().serverId), session().serverName, ownEmpireName(), digits("info.user.e_id"),
                 digits("info.level.cur"), "vip1", digits("info.user.credit"), digits("info.time"),
                 digits("info.user.planet_point"), std::to_string(race),
                 term(race == 1 ? "race_axis" : "race_alliance"), flag ? 1 : 0});
}

// --- DMM ---

void VeskModuleManager::setDmmLinkedID(const std::string& uuid)
{
    keepText(kDmmLink, uuid);
}

std::string VeskModuleManager::getDmmLinkedID() const
{
    return linkedAccount(kDmmLink);
}

// --- Whose empire is played ---

void VeskModuleManager::choose(SignInProvider provider)
{
    signInByItself(provider);
    if (provider != SignInProvider::Facebook && !getAccessToken().empty())
        facebookLogout();
    mChoice = {provider, userOf(provider), ""};
}

SignInProvider VeskModuleManager::chosen() const
{
    if (mChoice)
        return mChoice->provider;
    using enum SignInProvider;
    for (const SignInProvider provider : {Facebook, Google, Amazon, Ysdk, Qsdk, Dmm, Apple})
        if (!userOf(provider).empty())
            return provider;
    return Guest;
}

bool VeskModuleManager::isChoiceSignedIn() const
{
    return !mChoice || mChoice->user == userOf(mChoice->provider);
}

void VeskModuleManager::keepAccount()
{
    if (mChoice)
        mChoice->account = accountOf(mChoice->provider);
}

std::string VeskModuleManager::getUID() const
{
    return mChoice && !mChoice->account.empty() ? mChoice->account : accountOf(chosen());
}

void VeskModuleManager::signInByItself(SignInProvider provider)
{
    // Amazon's account is played when no other signs in by itself, or in its place for this once.
    if (provider != SignInProvider::Amazon) {
        settings().setFlag(kFacebookAuto, provider == SignInProvider::Facebook);
        settings().setFlag(kGoogleAuto, provider == SignInProvider::Google);
        settings().setFlag(kAppleAuto, provider == SignInProvider::Apple);
        settings().flush(); // all three at once, wherever the game ends
    }
    if (provider != SignInProvider::Facebook)
        mModuleState = kModuleNone;
    if (provider != SignInProvider::Apple)
        mAppleId = mAppleToken = "";
}

const std::string& VeskModuleManager::userOf(SignInProvider provider) const
{
    static const std::string kNobody;
    switch (provider) {
    case SignInProvider::Facebook:
        return mFacebookId;
    case SignInProvider::Google:
        return mGoogleIdTagged;
    case SignInProvider::Amazon:
        return mAmazonId;
    case SignInProvider::Ysdk:
        return mYsdkOpenId;
    case SignInProvider::Qsdk:
        return mQsdkId;
    case SignInProvider::Dmm:
        return mDmmId;
    case SignInProvider::Apple:
        return mAppleId;
    case SignInProvider::Guest:
        break;
    }
    return kNobody;
}

std::string VeskModuleManager::accountOf(SignInProvider provider) const
{
    switch (provider) {
    case SignInProvider::Facebook:
        return mFacebookId;
    case SignInProvider::Google:
        return getGoogleLinkedID();
    case SignInProvider::Amazon:
        return getAmazonLinkedID();
    case SignInProvider::Ysdk:
        return getYsdkLinkedID(mYsdkOpenId);
    case SignInProvider::Qsdk:
        return getQsdkLinkedID(mQsdkId);
    case SignInProvider::Dmm:
        return getDmmLinkedID();
    case SignInProvider::Apple:
        return getAppleLinkedID();
    case SignInProvider::Guest:
        break;
    }
    return session().deviceId;
}

void VeskModuleManager::uuidChecker(const std::string& label, const std::string& uuid)
{
    const std::string entry = " (" + label + ":" + uuid + ") ";
    if (mUuidLog.size() + entry.size() <= kUuidLogLimit)
        mUuidLog += entry;
}

// --- Friends ---

void VeskModuleManager::setFriendInfo(const std::string& text, const std::string& text2)
{
    mFriendList = parseList(text);
    mSecondFriendList = parseList(text2);
}

void VeskModuleManager::setFriendInfo(const Json::Value& list, const Json::Value& list2)
{
    if (list.isArray() && !list.empty())
        mFriendList = list;
    if (list2.isArray() && !list2.empty())
        mSecondFriendList = list2;
}

std::string VeskModuleManager::getFriendInfoFacebookID(const std::string& userId, int kind, bool useJavaList) const
{
    // Java never fills the second list: who asks for it means the friends that are known.
    const Json::Value& list = useJavaList || mSecondFriendList.isNull() ? mFriendList : mSecondFriendList;
    for (const JsonView entry : JsonView(list))
        if (entry.at("user_id").text() == userId)
            return describeFriend(entry, kind);
    return "";
}

std::string VeskModuleManager::encodedFriendIds() const
{
    std::string ids;
    for (const JsonView entry : JsonView(mFriendList)) {
        const std::string id = entry.at("user_id").text();
        if (!id.empty() && id.find_first_not_of("0123456789") == std::string::npos) // they stand unquoted
            ids += (ids.empty() ? "" : ",") + id;
    }
    return ids.empty() ? "" : base64_encode("{\"f_list\":[" + ids + "]}");
}

void VeskModuleManager::sendFriendInfo()
{
    const std::string ids = encodedFriendIds();
    if (ids.empty())
        return runFuncCallback();
    const std::string body = "eid=" + std::to_string(store("login.empire_id").id()) + "&f_list=" + escapeQuery(ids);
    HttpGet::getInstance()->send("A16032", session().gameBase + "//_content/friend_add_list.php", this,
                                 &VeskModuleManager::onRecvPacket, {.body = body});
}

void VeskModuleManager::onRecvPacket(const Reply& reply)
{
    if (reply.id() == "C16032")
        runFuncCallback();
}
