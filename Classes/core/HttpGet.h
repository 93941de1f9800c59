#pragma once

#include "core/Reply.h"
#include "engine/objects/Callback.h"
#include "engine/scene/Node.h"
#include "engine/services/Http.h"

#include <concepts>
#include <string>
#include <utility>
#include <vector>

/// A step that takes the answer, or nothing if it doesn't read it.
class ReplyHandler : public Callback<const Reply&>
{
public:
    using Callback::Callback;
    ReplyHandler() = default;
    ReplyHandler(const Callback& step) : Callback(step) {}
    ReplyHandler(const ::Callback<>& step) : ReplyHandler(step.target(), [step] { step(); }) {}
    template <std::invocable Code>
    ReplyHandler(Object* target, Code code) : Callback(target, [code = std::move(code)](const Reply&) { code(); })
    {
    }
};

/// A query's argument; texts are escaped. One without a name is only its "&".
struct Argument {
    Argument(std::string name, std::string text) : name(std::move(name)), value(std::move(text)) {}
    Argument(std::string name, const char* text) : name(std::move(name)), value(text) {}
    Argument(std::string name, const std::vector<int>& ids) : name(std::move(name)), isList(true)
    {
        for (const int id : ids)
            value += (value.empty() ? "" : ",") + std::to_string(id);
    }
    template <class Number, class = std::enable_if_t<std::is_arithmetic_v<Number>>>
    Argument(std::string name, Number value) : name(std::move(name)), value(std::to_string(value))
    {
    }
    std::string name, value;
    bool isList = false; // its commas stay
};

/// An address of the chosen game server, with the player's empire: gameAddress("/_content/hero_info.php").
std::string gameAddress(const std::string& endpoint, const std::vector<Argument>& arguments = {});
/// The same without the empire id.
std::string serverAddress(const std::string& base, const std::string& endpoint, const std::vector<Argument>& arguments);
std::string base64_encode(const std::string& bytes);

/// What decides about a request. docs/requests.md tells what becomes of it.
struct SendOptions {
    std::string body{};     // not empty: a POST
    bool isNeeded = false;  // the player can't go on without its answer
    bool waiting = true;    // shows the waiting indicator
    bool showErrors = true; // false: the handler judges the error code itself, and the reply is merged all the same
    Callback<> afterShop{}; // the way on, when a shortage has led to the shop and the player comes back from there
    bool isOrder = false;   // it may be done though no answer came, and the dialog says so
    bool unasked = false;   // no tap has asked for it: nobody notices when it fails, and then it pauses
};

/// Every exchange with the game's servers goes through here: "A16000" goes out, "C16000" comes back. The reply's
/// common part is handled before the screen's handler sees it.
class HttpGet : public Object
{
public:
    struct Request {
        std::string id, address;
        ReplyHandler handler;
        SendOptions options;
        int failures = 0; // while the server answered others
    };

    static HttpGet* getInstance();
    static void destroyInstance();

    /// The target is kept alive until its handler has run; without a target the reply is dropped.
    ///
    /// False when something unasked can't leave now: while any answer is awaited, while one of its id is under way, and
    /// for 15 seconds after that, or up to 5 minutes after failures. Who still needs it calls again every second.
    bool send(const Request& request);
    bool send(const std::string& id, const std::string& address, const ReplyHandler& handler,
              const SendOptions& options = {})
    {
        return send({id, address, handler.holding(), options});
    }
    template <class T, class C>
    bool send(const std::string& id, const std::string& address, T* target, void (C::*method)(const Reply&),
              const SendOptions& options = {})
    {
        return send(id, address, ReplyHandler(target, method), options);
    }

    /// Asks the status page whether the server is under maintenance, after a transfer has failed.
    void sendServerCheck();
    void sendRefreshMission();
    /// Back to the loading scene.
    void goTitle();
    /// Drops what is owed, also what is on its way: who signs in next may be another player.
    void forgetOwed();

    const std::string& serverCheckLog() const { return mServerCheckLog; }
    bool needsRefresh() const { return mNeedsRefresh; }

    /// Asks for the player's balance until an answer has come: an order whose answer was lost may have changed it.
    void refreshBalance(float delay = 0);
    /// The same after a while away, in which maintenance may have begun.
    void playerIsBack();

private:
    friend class Exchange;

    /// True when the caller may go on with the reply.
    bool processCommon(const HttpResponse& response, const SendOptions& options, Reply& reply);
    /// The same for what nobody has asked for: no failure is told but those that end the game.
    bool processUnasked(const HttpResponse& response, Reply& reply);
    bool judge(const Reply& reply, const SendOptions& options);
    void noteLoss();
    /// False once the page is given up.
    bool willAskAgain(Request question, bool wasHeard);
    void closeLossDialog();
    void askForOwed(float);
    void askForNextOwed();
    void showError(const std::string& code, const Reply& reply, const Callback<>& afterShop);
    void merge(const Reply& reply);
    void mergeNotices(const JsonView& body, const std::string& id);
    /// True for a notice.
    bool onRecvServerCheck(const HttpResponse& response);
    void sendNoticeCheck();
    /// True when the status page has a message for the players, which is then shown.
    bool showNotice(const HttpResponse& response);
    std::string readServerStatus(const HttpResponse& response, bool& isNotice);
    void onRecvRefreshMission(const HttpResponse& response);
    void askForBalance(float dt);
    void transmit(const std::string& id, const std::string& address, const std::string& body,
                  const Callback<const HttpResponse&>& receiver, bool givesWay = false);

    /// Questions whose answers got lost. As long as there are any, a dialog holds the player back, or the next one is
    /// on its way. So nobody ever touches a screen that shows what was before.
    std::vector<Request> mOwed;
    int mGame = 0;             // since the last way back to the title; only its own questions are answered
    Weak<Node> mLossDialog;    // closes by itself when all answers are in; one that tells of a lost order stays
    bool mIsOrderLost = false; // and not told yet
    bool mIsHeard = false;     // the last answer was a good one
    bool mAwaitsStatusPage = false;

    std::string mServerCheckLog;
    int mLastStatus = 0;
    bool mNeedsRefresh = false;
    /// An order may have changed the balance unseen. The next reply that arrives brings it.
    bool mBalanceUnsure = false;
    /// A reply was lost, and with it the news of what its order has brought: the next one tells it.
    bool mNewsLost = false;
};
