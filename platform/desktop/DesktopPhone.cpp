/*
 * Plays the Java side for a game that runs without a phone: every Java method it knows gets a
 * handler at the java() door, and answers go back as calls of the game's native methods. install()
 * first gives each method a handler that records the call, then the device, sign-in and store
 * groups put their own over some of them. Delayed answers go through the main scheduler, so the
 * game must run frames to get them. The public fields are read when a call or its answer is due,
 * so they may change between calls. A purchase goes from sell() through unfinishedPurchases to
 * handOver(), and leaves the map with "javaIapBuyFinish".
 */
#include "platform/desktop/DesktopPhone.h"

#include "engine/scene/Application.h"
#include "engine/services/Log.h"
#include "engine/time/Scheduler.h"
#include "platform/Recent.h"

#include <ctime>

namespace
{
constexpr int kFacebookReady = 10, kFacebookSignedIn = 30;
constexpr int kOneStore = 2, kAmazonStore = 3, kDmmGame = 16, kDmmEmulator = 17;
// A named constant and not a temporary, because later() keeps a reference to its outcome for as
// long as the handler lives.
constexpr DesktopPhone::Outcome kAlways = DesktopPhone::Outcome::Succeeds;

// Carries no data, so whatever belongs to the answer has to be sent before it.
void finish(bool succeeded)
{
    java().callNative(succeeded ? "nativeModuleRunFuncCallback" : "nativeModuleRunFailFuncCallback");
}
} // namespace

DesktopPhone& desktopPhone()
{
    static DesktopPhone instance;
    return instance;
}

void DesktopPhone::install()
{
    // afterDelay() ties its timers to this object, so it has to exist before a handler can run.
    mAnswers = new Object;
    // An empty function means that the call is recorded and gets an empty value. This loop has to
    // come before the three groups, or it would replace their handlers.
    for (const auto& table : {javaMethods(), editionMethods()})
        for (const JavaSignature& method : table)
            on(method.name, nullptr);
    installDevice();
    installSignIns();
    installStores();
}

std::vector<JavaArguments> DesktopPhone::callsOf(const std::string& method) const
{
    std::vector<JavaArguments> found;
    for (const Call& call : mCalls)
        if (call.method == method)
            found.push_back(call.arguments);
    return found;
}

// The handler keeps the view, not a copy of the name, so the characters must live as long as the
// handler; string literals do. The call is recorded before the function runs.
void DesktopPhone::on(std::string_view method, JavaLayer::Function function)
{
    java().provide(method, [this, method, function](const JavaArguments& arguments) {
        keepRecent(mCalls, {std::string(method), arguments});
        return function ? function(arguments) : JavaValue();
    });
}

// Refers to the caller's outcome instead of copying it, so a change made after install() counts
// for the next call. It must therefore be a field of the phone or a constant. Silence is decided
// when the call comes; the answer itself may read the field again after the delay.
void DesktopPhone::later(std::string_view method, const Outcome& outcome, Answer answer)
{
    on(method, [this, &outcome, answer](const JavaArguments& arguments) {
        if (outcome != Outcome::Silent)
            afterDelay([answer, arguments] { answer(arguments); });
        return JavaValue();
    });
}

// The address goes into the JSON as it is, so it must hold no quotes or backslashes and not end in
// a slash. For an address S the first picture is S/portraits/20010.png.
std::string DesktopPhone::friendsWithPicturesAt(const std::string& server)
{
    constexpr struct {
        const char *id, *name;
    } kFriends[] = {{"20010", "Mara Quill"}, {"20018", "Jonas Reed"}, {"20024", "Ada Lindqvist"},
                    {"20031", "Theo Marsh"}, {"20038", "Priya Nair"}, {"20049", "Sam Okafor"}};
    std::string list;
    for (const auto& [id, name] : kFriends) {
        const std::string picture = server.empty() ? "" : server + "/portraits/" + id + ".png";
        list += format(R"(%s{"user_id":"%s","nickname":"%s","profile_image_url":"%s","message_blocked":false})",
                       list.empty() ? "" : ",", id, name, picture.c_str());
    }
    return "[" + list + "]";
}

void DesktopPhone::afterDelay(std::function<void()> work)
{
    // The delay is read here, so changing it doesn't move answers that are already under way.
    mainScheduler().once(Callback<float>(mAnswers.get(), [work](float) { work(); }), delay);
}

void DesktopPhone::installDevice()
{
    // Takes the field by reference, so each call gives its present value. Numbers and truth values
    // both go out as text: true becomes "1", and market type 16 becomes "16".
    const auto answers = [this](std::string_view method, const auto& value) {
        on(method, [&value](const JavaArguments&) { return JavaValue(std::to_string(value)); });
    };
    answers("javaIsNetworkConnected", online);
    answers("javaIsGoogleConnected", googleConnected);
    answers("javaGetMarketType", marketType);
    answers("javaGetQsdkChannelType", qsdkChannel);
    answers("javaQsdkIsShowExitDialog", qsdkExitDialog);
    on("javaGetLoginInfo", [](const JavaArguments&) { return JavaValue("desktop"); });
    on("javaOpenUrl", [this](const JavaArguments& arguments) {
        // Without a browser the call is still recorded, which is enough for a test.
        if (browser)
            browser(arguments[0].text());
        return JavaValue();
    });
    // A film that is skipped or can't be played ends like one that was watched.
    later("javaPlayVideo", video, [](const JavaArguments&) { java().callNative("nativeOnRemoveVideo", {1}); });
    later("javaQsdkExit", kAlways, [](const JavaArguments&) { java().callNative("nativeModuleTerminate"); });

    engine().onPaused = [] { java().callNative("nativeInitPush"); };
    engine().onResumed = [this] { afterDelay([] { java().callNative("nativePlayBGM"); }); };
}

void DesktopPhone::installSignIns()
{
    later("javaFacebookInit", kAlways, [](const JavaArguments&) {
        java().callNative("nativeModuleSetState", {kFacebookReady});
        finish(true);
    });
    for (const char* method : {"javaFacebookLogin", "javaFacebookGetUserInfo"})
        later(method, facebook.outcome, [this](const JavaArguments&) { signInToFacebook(); });
    later("javaFacebookGetFriendInfo", friends, [this](const JavaArguments&) {
        // Fails sends a list that breaks off, which is no valid JSON, and still reports success.
        // Cancelled and Refused send no list and report failure, as does a change to Silent during
        // the delay.
        const bool answered = friends == Outcome::Succeeds || friends == Outcome::Fails;
        if (answered)
            java().callNative("nativeModuleSetFriendInfo", {friends == Outcome::Succeeds ? friendList : "[{"});
        finish(answered);
    });
    on("javaGoogleLogin", [this](const JavaArguments&) {
        // Decided when the call comes, not after the delay. The first try counts as silent without
        // asking isGoogleTrySilent; a try that gets no answer counts too, and a logout doesn't
        // reset the count.
        const bool silently = mGoogleTries++ == 0 || (isGoogleTrySilent && isGoogleTrySilent());
        if (google.outcome != Outcome::Silent)
            afterDelay([this, silently] { signInToGoogle(silently); });
        return JavaValue();
    });
    on("javaGoogleLogout", [this](const JavaArguments&) {
        googleConnected = false;
        return JavaValue();
    });
    later("javaAmazonLogin", amazon.outcome,
          [this](const JavaArguments&) { finish(signIn(amazon, "nativeModuleSetAmazonLoginInfo")); });
    later("javaQsdkLogin", qsdk.outcome,
          [this](const JavaArguments&) { finish(signIn(qsdk, "nativeModuleSetQsdkLoginInfo")); });
}

void DesktopPhone::signInToFacebook()
{
    if (facebook.outcome != Outcome::Succeeds && facebook.outcome != Outcome::Fails)
        return finish(false);
    // Fails goes the same way as success but with an empty id: the state still becomes 30 and the
    // callback still reports success.
    const std::string id = facebook.outcome == Outcome::Succeeds ? facebook.id : "";
    java().callNative("nativeModuleSetLocalUserInfo", {id, facebook.name, "Commander", facebook.token, ""});
    java().callNative("nativeModuleSetState", {kFacebookSignedIn});
    finish(true);
}

void DesktopPhone::signInToGoogle(bool silently)
{
    // A refused silent try leaves `google.outcome` unread.
    if (silently && !googleKnowsPlayer && !googleConnected)
        return finish(false);
    const bool claimed = signIn(google, "nativeModuleSetGoogleLoginInfo");
    // Set before finish(), so that a game asking "javaIsGoogleConnected" from within the callback
    // gets the new state. After Fails the callback reports success while this stays false.
    googleConnected = google.outcome == Outcome::Succeeds;
    finish(claimed);
}

bool DesktopPhone::signIn(const Account& account, const char* native)
{
    // Fails returns true without having sent an account, so the game hears of a success that
    // brought nothing.
    if (account.outcome == Outcome::Succeeds)
        java().callNative(native, {account.id, account.name, account.token});
    return account.outcome == Outcome::Succeeds || account.outcome == Outcome::Fails;
}

void DesktopPhone::installStores()
{
    on("buyItem", [this](const JavaArguments& arguments) {
        sell(arguments[0].integer());
        return JavaValue();
    });
    on("javaDmmGamePay", [this](const JavaArguments& arguments) {
        sell(arguments[8].integer());
        return JavaValue();
    });
    on("javaIapBuyFinish", [this](const JavaArguments&) {
        // The exchange makes a second finish without a new handover erase code 0, which changes
        // nothing as long as no item has that code.
        unfinishedPurchases.erase(std::exchange(mHandedOverLast, 0));
        return JavaValue();
    });
    later("javaQsdkPay", purchase, [this](const JavaArguments& arguments) {
        // These orders don't enter unfinishedPurchases, but they share the counter with the
        // receipts of sell().
        const std::string order = purchase == Outcome::Succeeds    ? std::to_string(++mOrders)
                                  : purchase == Outcome::Cancelled ? "-1"
                                                                   : "0";
        java().callNative("nativeRequestBuyItemQsdk", {order, order, arguments[3].text() + "," + arguments[8].text()});
    });
}

/// The money is taken at once, unless an earlier purchase of the item is unfinished: then its receipt comes once more.
void DesktopPhone::sell(int itemCode)
{
    // Copied, so that the delayed answer fits what was done with the money even if the field
    // changes meanwhile.
    const Outcome outcome = purchase;
    if (outcome != Outcome::Cancelled && outcome != Outcome::Refused) {
        // No two are alike, also from one run to the next: the server takes each once.
        const std::string receipt = format("practice-%ld-%d", static_cast<long>(std::time(nullptr)), ++mOrders);
        // An existing entry keeps its receipt, and the new number goes unused: if item 5 is still
        // open with a receipt ending in -1, buying it again hands over -1, not -2.
        unfinishedPurchases.try_emplace(itemCode, outcome == Outcome::Fails ? "" : receipt);
    }
    // Comes after the receipt is stored, so a later handOver() can still deliver it.
    if (outcome == Outcome::Silent)
        return;
    afterDelay([this, itemCode, outcome] {
        if (outcome == Outcome::Cancelled)
            java().callNative("nativeSetButtonEnable");
        else if (outcome == Outcome::Refused)
            java().callNative("nativeShowInAppError");
        else
            handOver(itemCode);
    });
}

void DesktopPhone::handOver(int itemCode)
{
    const auto purchased = unfinishedPurchases.find(itemCode);
    if (purchased == unfinishedPurchases.end())
        return;
    // A copy, and the item's code is noted before the native call, because the game may finish the
    // purchase from within that call and so erase the entry.
    const std::string receipt = purchased->second;
    mHandedOverLast = itemCode;
    if (marketType == kOneStore) {
        java().callNative("nativeRequestBuyItemTStore", {itemCode, receipt, "signed"});
    } else if (marketType == kAmazonStore) {
        java().callNative("nativeRequestBuyItemAmazon", {itemCode, receipt, amazon.id});
    } else if (marketType == kDmmGame || marketType == kDmmEmulator) {
        java().callNative("nativeBackEnable");
        java().callNative("nativeRequestBuyItemDmm", {receipt, itemCode});
    } else {
        java().callNative("nativeRequestBuyItem", {receipt, "desktop", itemCode, "signed", "{}"});
    }
}
