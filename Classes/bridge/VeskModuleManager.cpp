/*
 * Keeps the user of each sign-in provider, starts sign-ins and sign-outs, and works out which game
 * account is played. A provider call leaves one pair of callbacks, of which runFuncCallback() or
 * runFailFuncCallback() runs one and clears both. The setters for each provider record its user;
 * choose() then fixes a provider with that user, keepAccount() adds the account, and getUID()
 * looks the account up afresh while none is kept. Settings carry automatic sign-in, account links
 * and noted moves from one run to the next, and protected storage carries the access token.
 */
#include "bridge/VeskModuleManager.h"

#include "bridge/KitListeners.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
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
// A code without a row here calls nothing.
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

/// In the order of `SignInProvider`: how each is called, and the settings that say whether it signs in by itself and
/// which game account it leads to. Players' devices hold these keys, odd as some are.
constexpr struct {
    // A 0 means that there is no call to make, and an empty text that the provider has no such
    // setting.
    int login, logout;
    const char *automatic, *link;
} kProviders[] = {
    {0, 0, "", ""},
    {kFacebookLogin, kFacebookLogout, "kakaoIsAutoLogin", ""},
    {kGoogleLogin, kGoogleLogout, "gamecenterIsAutoLogin", "google_guest_id"},
    {kAmazonLogin, kAmazonLogout, "amazonIsAutoLogin", "amazon_guest_id"},
    {0, 0, "", "ysdk_quest_id"},
    {kQsdkLogin, kQsdkLogout, "", "qsdk_quest_id"},
    {0, 0, "", "dmm_guest_id"},
    {kAppleLogin, 0, "Sign in with Apple", "apple_guest_id"},
};
// The provider's value is the index, unchecked, so a new provider needs its row at the same place
// in the table.
const auto& row(SignInProvider provider)
{
    return kProviders[static_cast<size_t>(provider)];
}

constexpr const char* kGoogleDecided = "gplusIsAutoLogin";
constexpr const char* kAccessToken = "key_access_token";
/// Older versions cut every long id to this one, which is nobody's.
constexpr const char* kCutShort = "1152921504606846975";

// The account's id is appended, so each account on its way has a setting of its own.
const std::string kSentTo = "empire_sent_to_";

constexpr size_t kUuidLogLimit = 8191;

void keepFlag(const std::string& key, bool value)
{
    settings().setFlag(key, value);
    settings().flush();
}

/// Null for what isn't a list.
Json::Value parseList(const std::string& text)
{
    const std::optional<Json::Value> list = parseJson(text);
    return list && list->isArray() ? *list : Json::Value();
}

// Kind 5 asks only whether the user is in the list: a found entry gives "true", while
// getFriendInfoFacebookID() gives an empty text for a user it doesn't find.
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
    // Google's login is the one call that takes an argument.
    for (const auto& call : kProviderCalls)
        if (call.code == code)
            java().call(call.method, code == kGoogleLogin ? JavaArguments{"no"} : JavaArguments{});
}

// There is room for one call at a time: a new one replaces the callbacks of an unanswered one
// without running them. Code 0 returns before that, so the waiting pair stays and neither new
// callback is run.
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

// The callback is taken by value, because a reference would point to one of the members that are
// emptied before it is called.
void VeskModuleManager::runPending(Callback<> callback)
{
    mSuccessCallback = mFailCallback = {}; // first: the callback may start the next provider call
    callback();
}

bool VeskModuleManager::hasCallbacksOf(const Object* target) const
{
    return mSuccessCallback.target() == target || mFailCallback.target() == target;
}

// Both go even if only one belongs to the target, as they wait for the same answer.
void VeskModuleManager::dropCallbacksOf(const Object* target)
{
    if (hasCallbacksOf(target))
        mSuccessCallback = mFailCallback = {};
}

// --- Every provider ---

void VeskModuleManager::signIn(SignInProvider provider, const Callback<>& success, const Callback<>& fail)
{
    at(provider) = {}; // another provider's late answer may run the callback: the last user isn't the one who answers
    moduleFunc(row(provider).login, success, fail);
}

// The user is forgotten at once, without waiting for the provider to confirm. A provider whose
// logout is 0 is signed out here alone.
void VeskModuleManager::signOut(SignInProvider provider)
{
    at(provider) = {};
    if (provider == SignInProvider::Facebook) {
        setAccessToken("");
        mCode = "";
        mFriendList = mSecondFriendList = Json::nullValue; // the next player has others
    }
    moduleFunc(row(provider).logout);
}

void VeskModuleManager::hold(SignInProvider provider, const std::string& id, const std::string& name,
                             const OptionalText& token)
{
    ProviderAccount& account = at(provider);
    // A missing token keeps the one already held, while an empty one that is given replaces it.
    // The right side is complete before the account is overwritten, so the old token can still be
    // read.
    account = {id, name, token.value_or(account.token)};
}

bool VeskModuleManager::signsInByItself(SignInProvider provider) const
{
    return settings().flag(row(provider).automatic);
}

void VeskModuleManager::setSignsInByItself(SignInProvider provider, bool automatic)
{
    // Turning it off has side effects for two providers: Facebook's module state is reset, and
    // Apple's user is forgotten, as its row has no logout to call.
    keepFlag(row(provider).automatic, automatic);
    if (!automatic && provider == SignInProvider::Facebook)
        mModuleState = kModuleNone;
    if (!automatic && provider == SignInProvider::Apple)
        at(provider) = {};
}

void VeskModuleManager::signInByItself(SignInProvider provider)
{
    using enum SignInProvider;
    // Amazon's account is played when no other signs in by itself, or in its place for this once.
    if (provider != Amazon) {
        // At most one of the three stays on: Google turns Facebook and Apple off, and Qsdk turns
        // all three off. Amazon skips this step, so the others' settings survive it, but the two
        // resets below still apply.
        for (const SignInProvider other : {Facebook, Google, Apple})
            settings().setFlag(row(other).automatic, other == provider);
        settings().flush(); // all three at once, wherever the game ends
    }
    if (provider != Facebook)
        mModuleState = kModuleNone;
    if (provider != Apple)
        at(Apple) = {};
}

/// A publisher's users have a setting each.
std::string VeskModuleManager::linkKey(SignInProvider provider, const std::string& user) const
{
    // User "u7" on channel 12 of Qsdk has the key "qsdk_quest_idu712", so the channel must be
    // known before a link is read or kept. The remaining providers share one key for all their
    // users on this phone, which is why keepLink() notes the owner.
    const std::string key = row(provider).link;
    return provider == SignInProvider::Ysdk   ? key + user
           : provider == SignInProvider::Qsdk ? key + user + std::to_string(mQsdkChannelNum)
                                              : key;
}

/// A link belongs to one user of the provider; the next one on this phone has another.
void VeskModuleManager::keepLink(SignInProvider provider, const std::string& user, const std::string& uuid)
{
    const std::string key = linkKey(provider, user);
    // The owner and the link go out with one flush; accountOf() doesn't accept a shared link whose
    // owner is someone else.
    settings().setText(key + "_owner", user);
    settings().setText(key, uuid);
    settings().flush();
}

std::string VeskModuleManager::accountOf(SignInProvider provider, const std::string& user) const
{
    if (provider == SignInProvider::Guest)
        return session().deviceId;
    // A Facebook user's id is itself the account, so no link is looked up.
    if (provider == SignInProvider::Facebook)
        return user;
    const std::string key = linkKey(provider, user), uuid = settings().text(key);
    // A key that holds the user's id needs no owner. Under a shared key, a link kept for user A
    // gives user B an empty text, as does an id that was cut short.
    const bool isTheirs = key != row(provider).link || settings().text(key + "_owner") == user;
    return isTheirs && uuid != kCutShort ? uuid : "";
}

// --- Facebook ---

void VeskModuleManager::setFaceBookId(const std::string& taggedId)
{
    // These two texts carry no user id, and are treated as a sign-out rather than stored.
    if (taggedId != "2" && taggedId != "(null)2") {
        at(SignInProvider::Facebook).id = taggedId;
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

std::string VeskModuleManager::getAccessToken() const
{
    return protectedStorage::read(kAccessToken);
}

// --- Google Play Games, Amazon, Apple ---

void VeskModuleManager::setGameCenterInfo(const std::string& name, const std::string& taggedId, const std::string& id,
                                          const OptionalText& token)
{
    // The comparison uses the plain id, while the tagged one is held below. Without an id from the
    // start, the flag keeps its value.
    if (!mGoogleIdAtStart.empty())
        mGoogleAccountChanged = mGoogleIdAtStart != id;
    hold(SignInProvider::Google, taggedId, name, token);
}

std::string VeskModuleManager::getGameCenterId(bool raw) const
{
    const std::string& id = at(SignInProvider::Google).id;
    // The raw id lacks the last character, the tag: "1233" gives "123". An empty id stays empty.
    return raw && !id.empty() ? id.substr(0, id.size() - 1) : id;
}

bool VeskModuleManager::isGoogleConnected() const
{
    return java().askNumber("javaIsGoogleConnected") != 0;
}

void VeskModuleManager::setGPLUSAutoConnect(bool decided)
{
    keepFlag(kGoogleDecided, decided);
}

bool VeskModuleManager::hasGPLUSConnectInfo() const
{
    return settings().flag(kGoogleDecided);
}

void VeskModuleManager::setAmazonInfo(const std::string& name, const std::string& id, const OptionalText& token)
{
    // A token left from Facebook would make choose() log out of Facebook again.
    setAccessToken("");
    hold(SignInProvider::Amazon, id, name, token);
}

void VeskModuleManager::setSignInWithAppleInfo(const OptionalText& id, const OptionalText& token)
{
    // Either part may be missing and then keeps its old value; the name is emptied each time.
    hold(SignInProvider::Apple, id.value_or(at(SignInProvider::Apple).id), "", token);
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
    // Only a valid record from one of these two platforms can be repeated. True means that a login
    // was started, not that it succeeded.
    if (last.ret != 0 || (last.platform != kit::kQQ && last.platform != kit::kWeChat))
        return false;
    YSDKApi::getInstance()->login(last.platform);
    return true;
}

void VeskModuleManager::moduleYsdkLogout()
{
    YSDKApi::getInstance()->logout();
    at(SignInProvider::Ysdk) = {};
    mYsdkPlatform = 0;
}

void VeskModuleManager::setYsdkInfo(const std::string& openId, const OptionalText& token, int platform)
{
    setAccessToken("");
    hold(SignInProvider::Ysdk, openId, "", token);
    mYsdkPlatform = platform;
}

// --- Qsdk ---

void VeskModuleManager::setQsdkInfo(const std::string& id, const std::string& name, const OptionalText& token)
{
    // Read first, because linkKey() builds this user's key with the channel.
    mQsdkChannelNum = platformModule().getQsdkChannelType();
    setAccessToken("");
    hold(SignInProvider::Qsdk, id, name, token);
    traceLine("setQsdkInfo id=%s name=%s channel=%d", id.c_str(), name.c_str(), mQsdkChannelNum);
}

void VeskModuleManager::qsdkSetRoleInfo(bool flag)
{
    if (platformModule().getMarketType() != kMarketQsdk)
        return;
    const auto digits = [](const char* path) { return std::to_string(store(path).number()); };
    const int race = ownRace();
    java().call("javaQsdkSetRoleInfo",
                {std::to_string(session().serverId), session().serverName, ownEmpireName(),
                 std::to_string(ownEmpireId()), digits("info.level.cur"), "vip1", digits("info.user.credit"),
                 digits("info.time"), digits("info.user.planet_point"), std::to_string(race),
                 term(race == 1 ? "race_axis" : "race_alliance"), flag ? 1 : 0});
}

// --- Whose empire is played ---

void VeskModuleManager::choose(SignInProvider provider)
{
    signInByItself(provider);
    // A stored token counts even when Facebook isn't connected, so that it doesn't outlive the
    // change of provider.
    if (provider != SignInProvider::Facebook && (isFacebookConnected() || !getAccessToken().empty()))
        facebookLogout();
    // The user is noted as of now, which lets isChoiceSignedIn() notice a later change. The
    // account stays empty until keepAccount().
    mChoice = {provider, at(provider).id, ""};
}

SignInProvider VeskModuleManager::chosen() const
{
    if (mChoice)
        return mChoice->provider;
    using enum SignInProvider;
    // The order decides when several are signed in and nothing was chosen: Google goes before
    // Amazon. With nobody signed in, the guest plays.
    for (const SignInProvider provider : {Facebook, Google, Amazon, Ysdk, Qsdk, Dmm, Apple})
        if (isSignedIn(provider))
            return provider;
    return Guest;
}

bool VeskModuleManager::isChoiceSignedIn() const
{
    // False once the provider has another user, or none, instead of the one noted by choose();
    // true as long as nothing was chosen.
    return !mChoice || mChoice->user == at(mChoice->provider).id;
}

void VeskModuleManager::keepAccount()
{
    if (mChoice)
        mChoice->account = accountOf(mChoice->provider);
}

std::string VeskModuleManager::getUID() const
{
    // A kept account wins even if the provider's user or link has changed since. One that was kept
    // empty, for want of a link, is looked up again at each call.
    return mChoice && !mChoice->account.empty() ? mChoice->account : accountOf(chosen());
}

// --- Empires on their way to a provider ---

void VeskModuleManager::noteMove(const std::string& account, SignInProvider to)
{
    // The provider is stored as its number, so the values of SignInProvider must stay as they are
    // for notes already on a device.
    settings().setNumber(kSentTo + account, static_cast<int>(to));
    settings().flush();
}

void VeskModuleManager::forgetMove(const std::string& account)
{
    settings().remove(kSentTo + account);
    settings().flush();
}

SignInProvider VeskModuleManager::sentTo(const std::string& account) const
{
    return static_cast<SignInProvider>(settings().number(kSentTo + account));
}

void VeskModuleManager::uuidChecker(const std::string& label, const std::string& uuid)
{
    const std::string entry = " (" + label + ":" + uuid + ") ";
    // An entry that would pass the limit is left out whole, never cut; a shorter one may still fit
    // later. Label "A" with id "12" takes 8 bytes.
    if (mUuidLog.size() + entry.size() <= kUuidLogLimit)
        mUuidLog += entry;
}

// --- Friends ---

void VeskModuleManager::setFriendInfo(const std::string& text, const std::string& text2)
{
    // Both lists are replaced here, and text that isn't a list leaves null. The overload for
    // parsed lists instead keeps what it has when it is given an empty list or none.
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
    // Ids "12", "x3" and "45" give {"f_list":[12,45]} before the encoding. Without a usable id the
    // result is empty, which tells sendFriendInfo() that there is nothing to send.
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
    // The waiting callback runs even when nothing is sent, or its owner would wait for an answer
    // that can't come.
    if (ids.empty())
        return runFuncCallback();
    const std::string body = "eid=" + std::to_string(ownEmpireId()) + "&f_list=" + escapeQuery(ids);
    // Lost, done and refused all lead on in the same way, so a failed upload doesn't hold up
    // whoever waits.
    const Callback<> goOn{this, &VeskModuleManager::runFuncCallback};
    order("A16032", "//_content/friend_add_list.php", {},
          {.ifLost = goOn, .done = goOn, .refused = goOn, .body = body}); // who waits fetches the list itself
}
