#pragma once

#include "engine/objects/Object.h"
#include "platform/JavaLayer.h"

#include <deque>
#include <map>
#include <string>
#include <vector>

/// Stands in for the phone's Java layer in a window and in tests. It answers as a phone would: a little later, through
/// the native methods, and not always with yes.
class DesktopPhone
{
public:
    /// How what was asked for ends.
    enum class Outcome {
        Succeeds,
        Cancelled, // the player backs out
        Refused,   // the provider or the store says no
        Fails,     // it claims success and brings nothing usable
        Silent,    // no answer at all
    };
    struct Account {
        std::string id, name, token;
        Outcome outcome = Outcome::Succeeds;
    };
    struct Call {
        std::string method;
        JavaArguments arguments;
    };

    /// Puts itself behind the door; before the engine starts.
    void install();

    /// A few friends, whose pictures the practice server at this address has; without one they have none.
    static std::string friendsWithPicturesAt(const std::string& server);

    // --- How this phone behaves ---
    Account facebook{"1000200030004", "Robin Vale", "practice-facebook-token"};
    /// Nobody is signed in to Google on a fresh phone: the title's first, silent try is refused, and only a later one
    /// ends as `google.outcome` says.
    Account google{"108204860001", "Robin Vale", "practice-google-token"};
    bool googleKnowsPlayer = false;
    /// Tells the silent tries of later titles from the player's own choice, which the calls themselves don't.
    std::function<bool()> isGoogleTrySilent;
    Account amazon{"amzn1.account.PRACTICE", "Robin Vale", "practice-amazon-token"};
    Account qsdk{"77001", "Robin Vale", "practice-qsdk-token"};
    Outcome friends = Outcome::Succeeds, purchase = Outcome::Succeeds, video = Outcome::Succeeds;
    std::string friendList = friendsWithPicturesAt("");
    bool online = true, googleConnected = false, qsdkExitDialog = false;
    /// 1 Google Play, 2 one store, 3 Amazon, 15 Qsdk, 16 and 17 DMM.
    int marketType = 1;
    int qsdkChannel = 3;
    /// Seconds until an answer comes.
    float delay = 0.1f;
    /// Opens an address; the window hands it to the desktop.
    std::function<void(const std::string&)> browser;

    // --- Its store ---
    /// Receipts of what was paid and not finished yet, by the item's code. After `Outcome::Silent` the game hasn't
    /// heard of it. "javaIapBuyFinish" ends the one that was handed over last.
    std::map<int, std::string> unfinishedPurchases;
    /// Hands it over again, as a store does at each start until it is finished.
    void handOver(int itemCode);

    // --- What it was asked ---
    const std::deque<Call>& calls() const { return mCalls; }
    /// The arguments of each call of that method, the oldest first.
    std::vector<JavaArguments> callsOf(const std::string& method) const;
    void forgetCalls() { mCalls.clear(); }

private:
    using Answer = std::function<void(const JavaArguments&)>;

    void on(std::string_view method, JavaLayer::Function function);
    /// The answer comes after `delay`, unless the outcome is silence.
    void later(std::string_view method, const Outcome& outcome, Answer answer);
    void afterDelay(std::function<void()> work);
    void installDevice();
    void installSignIns();
    void installStores();
    void signInToFacebook();
    void signInToGoogle(bool silently);
    bool signIn(const Account& account, const char* native);
    void sell(int itemCode);

    std::deque<Call> mCalls;
    Ref<Object> mAnswers; // what the timers of pending answers belong to
    int mOrders = 0, mHandedOverLast = 0, mGoogleTries = 0;
};

DesktopPhone& desktopPhone();
