/*
 * Passes calls between the game and the Java layer through two maps of functions, one for each
 * direction. The functions are put in with `provide` and `exportNative`; `call` and `callNative`
 * first compare the name and the kinds of the arguments with a fixed table, then look the function
 * up and run it. A call that doesn't fit is logged and answered with an empty value; a function
 * that is absent gives the same answer without a log line. Both maps live in the one object that
 * `java()` returns, and have no lock.
 */
#include "platform/JavaLayer.h"

#include "engine/services/Log.h"

#include <algorithm>
#include <charconv>

namespace
{
// The arguments' letters stand in calling order: "IS" is an int, then a text. The order of the
// rows doesn't matter, as they are searched by name. The result's letter isn't compared with what
// a function really returns.
constexpr JavaSignature kJavaMethods[] = {
    // Sign-in
    {"javaFacebookInit", ""},
    {"javaFacebookLogin", ""},
    {"javaFacebookGetUserInfo", ""},
    {"javaFacebookGetFriendInfo", ""},
    {"javaFacebookLogout", ""},
    {"javaFacebookShowFriendInvite", ""},
    {"javaGoogleLogin", "S"},
    {"javaGoogleLogout", ""},
    {"javaIsGoogleConnected", "", 'S'},
    {"javaAmazonLogin", ""},
    {"javaAmazonLogout", ""},
    {"javaQsdkLogin", ""},
    {"javaQsdkLogout", ""},
    {"javaQsdkSetRoleInfo", "SSSSSSSSSSSI"},
    {"javaQsdkIsShowExitDialog", "", 'S'},
    {"javaQsdkExit", ""},
    // Device and edition
    {"javaIsNetworkConnected", "", 'S'},
    {"javaGetMarketType", "", 'S'},
    {"javaGetQsdkChannelType", "", 'S'},
    {"javaGetLoginInfo", "", 'S'},
    {"javaAddShortcut", ""},
    {"javaPermissionSetting", ""},
    {"javaRegisterPush", "SI"},
    {"javaPlayVideo", "S"},
    {"javaRemoveVideoForce", "S"},
    // Purchases
    {"buyItem", "ISISS"},
    {"javaQsdkPay", "SSSSSSSSSII"},
    {"javaDmmGamePay", "SSSSSSIII"},
    {"javaIapBuyFinish", ""},
    // Pages
    {"javaOpenUrl", "S"},
    {"javaShowWebNotice", "S"},
    {"javaHideWebNotice", ""},
    {"javaShowUpdatePage", ""},
    {"javaShowReviewPage", ""},
    {"javaShowOtherGame", ""},
    {"javaShowOfferwall", "IS"},
    {"javaShowPartnerNotice", "IIS"},
    // Scores and analytics
    {"javaShowLeaderBoard", ""},
    {"javaShowAchievements", ""},
    {"javaAcquireAchievement", "S"},
    {"javaLeaderboardScoreUpdate", "I"},
    {"javaSingularRevenue", "SDIIII"},
    {"javaSingularEvent", "SSIIII"},
};

constexpr JavaSignature kEditionMethods[] = {
    {"showYsdkToastTips", "S"},
    {"showDiffLogin", ""},
    {"letUserLogout", ""},
};

// The same letters for the other direction; `nativeGetTerm`, for example, takes a text and answers
// with one.
constexpr JavaSignature kNativeMethods[] = {
    // Sign-in
    {"nativeModuleSetState", "I"},
    {"nativeModuleGetState", "", 'I'},
    {"nativeModuleRunFuncCallback", ""},
    {"nativeModuleRunFailFuncCallback", ""},
    {"nativeModuleSetLocalUserInfo", "SSSSS"},
    {"nativeModuleSetGoogleLoginInfo", "SSS"},
    {"nativeModuleSetAmazonLoginInfo", "SSS"},
    {"nativeModuleSetQsdkLoginInfo", "SSS"},
    {"nativeModuleSetFriendInfo", "S"},
    {"nativeModuleSetToken", "SS"},
    {"nativeGoogleLogout", ""},
    // Purchases
    {"nativeRequestBuyItem", "SSISS"},
    {"nativeRequestBuyItemAmazon", "ISS"},
    {"nativeRequestBuyItemTStore", "ISS"},
    {"nativeRequestBuyItemDmm", "SI"},
    {"nativeRequestBuyItemQsdk", "SSS"},
    {"nativeSetButtonEnable", ""},
    {"nativeBackEnable", ""},
    {"nativeShowInAppError", ""},
    {"nativeShowTapjoyErrorPopup", ""},
    // Life cycle
    {"nativeModuleGoTitle", "I"},
    {"nativeModuleTerminate", ""},
    {"nativeInitPush", "", 'S'},
    {"nativeOnRemoveVideo", "I"},
    {"nativePlayBGM", "", 'S'},
    {"nativeSetWebNoticeDateAndHide", ""},
    {"nativeGetTerm", "S", 'S'},
    {"nativePermissionDenied", ""},
};

/// A call that doesn't fit its row is a mistake of ours; passed on, it would make Java read foreign memory.
bool fits(std::span<const JavaSignature> table, const std::string& method, const JavaArguments& arguments)
{
    // Number and kinds must both match. For "IS", the arguments 5 and "x" fit; 5 alone doesn't,
    // nor does "5" with "x", since digits in a text are still of kind 'S'.
    const auto row = std::ranges::find(table, method, &JavaSignature::name);
    if (row != table.end() && std::ranges::equal(row->arguments, arguments, {}, {}, &JavaValue::kind))
        return true;
    logLine("The Java layer has no %s with these arguments", method.c_str());
    return false;
}

JavaValue run(const std::map<std::string, JavaLayer::Function>& functions, const std::string& method,
              const JavaArguments& arguments)
{
    const auto found = functions.find(method);
    // A function set to null counts as absent. The empty value is of kind 'S', and reads as "" or
    // as 0.
    if (found == functions.end() || !found->second)
        return {};
    return JavaLayer::Function(found->second)(arguments); // a copy: it may replace itself
}
} // namespace

std::span<const JavaSignature> javaMethods()
{
    return kJavaMethods;
}

std::span<const JavaSignature> editionMethods()
{
    return kEditionMethods;
}

std::span<const JavaSignature> nativeMethods()
{
    return kNativeMethods;
}

JavaLayer& java()
{
    static JavaLayer instance;
    return instance;
}

std::string JavaLayer::call(const std::string& method, const JavaArguments& arguments)
{
    // Two tables but one map: the name decides which table the arguments are checked against, and
    // `mJava` holds the functions of both.
    const bool ofEdition = std::ranges::count(kEditionMethods, method, &JavaSignature::name) > 0;
    return fits(ofEdition ? editionMethods() : javaMethods(), method, arguments) ? run(mJava, method, arguments).text()
                                                                                 : "";
}

int JavaLayer::askNumber(const std::string& method)
{
    const std::string answer = call(method);
    int number = 0;
    // On failure `number` keeps its 0, also when the value is too big for an int. Parsing stops at
    // the first other character, so "12ab" gives 12, while " 5" and "+5" give 0.
    std::from_chars(answer.data(), answer.data() + answer.size(), number);
    return number;
}

void JavaLayer::provide(std::string_view method, Function function)
{
    // Replaces an earlier function of that name. The name isn't checked here, but one without a
    // row in the tables can't be reached, because `fits` stops each call to it.
    mJava[std::string(method)] = std::move(function);
}

JavaValue JavaLayer::callNative(const std::string& method, const JavaArguments& arguments)
{
    // The answer keeps its kind here, whereas `call` turns every answer into text.
    return fits(kNativeMethods, method, arguments) ? run(mNatives, method, arguments) : JavaValue();
}

void JavaLayer::exportNative(std::string_view method, Function function)
{
    mNatives[std::string(method)] = std::move(function);
}
