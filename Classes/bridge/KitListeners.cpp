/*
 * Receives what the publisher's kit reports and moves the work to the main thread. A sign-in goes
 * on to the module manager, or, when it has failed, is looked up in a table of messages and
 * followed by a sign-out. A wake-up may call the Java layer, while friends and payments are only
 * written to the log. The crash listener is the exception: it answers at once on the thread that
 * calls it.
 */
#include "bridge/KitListeners.h"

#include "bridge/VeskModuleManager.h"
#include "engine/services/Log.h"
#include "engine/services/MainQueue.h"
#include "platform/JavaLayer.h"

namespace
{
constexpr int kWokenSignedIn = 3302, kWokenAsAnotherUser = 3303;

// A row counts only if platform and flag both match, as -1, 3100 and 3101 occur for both
// platforms. The -1 is a flag like the others, not a catch-all: a pair that isn't listed brings
// neither a message nor a sign-out.
constexpr struct {
    int platform, flag;
    const char* message;
} kLoginFailures[] = {
    {kit::kQQ, 1001, "用户取消授权，请重试"},
    {kit::kQQ, 1002, "QQ登录失败，请重试"},
    {kit::kQQ, 1003, "QQ登录异常，请重试"},
    {kit::kQQ, 1004, "手机未安装手Q，请安装后重试"},
    {kit::kQQ, 1005, "手机手Q版本太低，请升级后重试"},
    {kit::kQQ, -1, "QQ登录异常，请重试"},
    {kit::kQQ, 3100, "您尚未登录或者之前的登录已过期，请重试"},
    {kit::kQQ, 3101, "您的账号没有进行实名认证，请实名认证后重试"},
    {kit::kWeChat, 2000, "手机未安装微信，请安装后重试"},
    {kit::kWeChat, 2001, "手机微信版本太低，请升级后重试"},
    {kit::kWeChat, 2002, "用户取消授权，请重试"},
    {kit::kWeChat, 2003, "用户拒绝了授权，请重试"},
    {kit::kWeChat, 2004, "微信登录失败，请重试"},
    {kit::kWeChat, -1, "微信登录异常，请重试"},
    {kit::kWeChat, 3100, "您尚未登录或者之前的登录已过期，请重试"},
    {kit::kWeChat, 3101, "您的账号没有进行实名认证，请实名认证后重试"},
};

// Only access tokens sign the player in; other types are passed over, and without an access token
// nothing happens. The account data must be set before the login is reported complete.
void acceptLogin(const kit::LoginResult& result)
{
    for (const kit::Token& token : result.tokens) {
        if (token.type != kit::kQQAccessToken && token.type != kit::kWeChatAccessToken)
            continue;
        traceLine("OnLoginNotify: OpenId:%s type:%d platform:%d", result.openId.c_str(), token.type, result.platform);
        moduleManager().setYsdkInfo(result.openId, token.value, result.platform);
        moduleManager().moduleYsdkLoginComplete();
    }
}

// The search doesn't stop at a match, so a pair must stay unique in the table. A second row for it
// would show a second message and sign out twice.
void explainFailure(const kit::LoginResult& result)
{
    for (const auto& failure : kLoginFailures) {
        if (failure.platform != result.platform || failure.flag != result.flag)
            continue;
        java().call("showYsdkToastTips", {failure.message});
        YSDKApi::getInstance()->logout();
        moduleManager().moduleYsdkLogout();
    }
}

// Gives one line of the log text: "ret" with 0 becomes "ret:0" and a line break.
std::string line(const char* name, const std::string& value)
{
    return std::string(name) + ":" + value + "\n";
}

std::string line(const char* name, int value)
{
    return line(name, std::to_string(value));
}

std::string describe(const kit::Person& person)
{
    return line("nickName", person.nickName) + line("openId", person.openId) + line("userId", person.userId) +
           line("gender", person.gender) + line("pictureSmall", person.pictureSmall) +
           line("pictureMiddle", person.pictureMiddle) + line("pictureLarge", person.pictureLarge) +
           line("province", person.province) + line("city", person.city) + line("country", person.country);
}

// With a ret other than 0 the flag alone decides, and each case returns, so payState counts only
// for ret 0. For example, ret 0 with payState 1 reads as cancelled, just as a failed ret with flag
// 4001 does. An unknown payState gives an empty text.
std::string payStatus(const kit::PayResult& result)
{
    if (result.ret != 0) {
        switch (result.flag) {
        case 4001:
            return "用户取消支付";
        case 4002:
            return "支付失败,参数错误";
        case 3100:
            return "用户登录态失效，请重新登录";
        default:
            return "支付异常";
        }
    }
    switch (result.payState) {
    case 0:
        return line("realSaveNum", result.realSaveNum) + line("payChannel", result.payChannel) +
               line("provideState", result.provideState) + line("extendInfo", result.extendInfo) + "建议查询余额";
    case 1:
        return "用户取消支付";
    case 2:
        return "支付异常";
    case -1:
        return "用户支付结果未知，建议查询余额：";
    default:
        return "";
    }
}

// Works for any result with ret, flag and msg. The text goes to the log and nowhere else.
template <class Result> void sendResult(const Result& result, const std::string& details)
{
    const std::string text = line("ret", result.ret) + line("flag", result.flag) + line("msg", result.msg) + details;
    traceLine("sendResult %s", text.c_str());
}
} // namespace

void initYsdk(void* virtualMachine)
{
    // Static, because the kit is given bare pointers and may call them long after this function
    // has returned.
    static GlobalBuglyListener crashListener;
    static GlobalUserListener userListener;
    YSDKApi* kit = YSDKApi::getInstance();
    traceLine("initYsdk 1");
    kit->init(virtualMachine);
    traceLine("initYsdk 2");
    kit->setBuglyListener(&crashListener);
    traceLine("initYsdk 3");
    kit->setUserListener(&userListener);
    traceLine("initYsdk 4");
}

// The listener is made at the first call and then lives on, so the pointer stays valid. initYsdk()
// doesn't set it; whoever needs it asks here.
kit::PayListener* kit::payListener()
{
    static GlobalPayListener listener;
    return &listener;
}

// The scene, the requests and the Java layer's door belong to the main thread.

void GlobalUserListener::OnLoginNotify(const kit::LoginResult& result)
{
    // The result is copied into the task, since the reference may be gone when the main thread
    // gets to it. The other notifications do the same.
    onMainThread([result] {
        traceLine("OnLoginNotify:ret:%d  flag:%d user_type:%d  platform:%d OpenId:%s, Token Size: %d", result.ret,
                  result.flag, result.userType, result.platform, result.openId.c_str(),
                  static_cast<int>(result.tokens.size()));
        if (result.ret == 0)
            acceptLogin(result);
        else
            explainFailure(result);
        traceLine("OnLoginNotify finished in test");
    });
}

void GlobalUserListener::OnWakeupNotify(const kit::WakeupResult& result)
{
    onMainThread([result] {
        const auto note = [&] {
            traceLine("OnWakeupNotify: platform:%d flag:%d openid:%s", result.platform, result.flag,
                      result.openId.c_str());
        };
        note();
        // 3302 needs no action. 3303 lets the Java layer offer the choice between two accounts,
        // and any other flag signs the player out.
        if (result.flag != kWokenSignedIn)
            java().call(result.flag == kWokenAsAnotherUser ? "showDiffLogin" : "letUserLogout");
        note();
    });
}

void GlobalUserListener::OnRelationNotify(const kit::RelationResult& result)
{
    // Persons are gathered only when ret is 0; a failure logs its ret, flag and msg alone.
    onMainThread([result] {
        std::string persons;
        if (result.ret == 0)
            for (const kit::Person& person : result.persons)
                persons += describe(person);
        sendResult(result, persons);
    });
}

void GlobalPayListener::OnPayNotify(const kit::PayResult& result)
{
    onMainThread([result] {
        traceLine("OnPayNotify ret:%d flag:%d msg:%s platform:%d", result.ret, result.flag, result.msg.c_str(),
                  result.platform);
        traceLine("OnPayNotify realSaveNum:%d payChannel:%d payState:%d provideState:%d", result.realSaveNum,
                  result.payChannel, result.payState, result.provideState);
        traceLine("OnPayNotify extendInfo:%s ysdkExtInfo:%s", result.extendInfo.c_str(), result.ysdkExtInfo.c_str());
        traceLine("OnPayNotify payReserve1:%s payReserve2:%s payReserve3:%s", result.payReserve1.c_str(),
                  result.payReserve2.c_str(), result.payReserve3.c_str());
        sendResult(result, payStatus(result));
    });
}

// Not passed to the main thread, because the kit waits for the returned text.
std::string GlobalBuglyListener::OnCrashExtMessageNotify()
{
    const std::string message = "new jni update extra jni crash log now!";
    traceLine("OnCrashExtMessageNotify %s", message.c_str());
    return message;
}

std::string GlobalBuglyListener::OnCrashExtDataNotify()
{
    const std::string data = "OnCrashExtDataNotify CPP";
    traceLine("OnCrashExtDataNotify %s", data.c_str());
    return data;
}
