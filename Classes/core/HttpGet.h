#pragma once

#include "core/Reply.h"
#include "engine/objects/Callback.h"
#include "engine/scene/Node.h"
#include "engine/services/Http.h"

#include <concepts>
#include <deque>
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
    bool isOrder = false;   // it may be done though no answer came
    bool unasked = false;   // no tap has asked for it: nobody notices when it fails, and then it pauses
    Weak<Node> popup{};     // that the order has come from: closes if the answer gets lost
};

class Exchange;

/// Every exchange with the game's servers goes through here: "A16000" goes out, "C16000" comes back. The reply's
/// common part is handled before the screen's handler sees it.
class HttpGet : public Object
{
public:
    struct Request {
        std::string id, address;
        ReplyHandler handler{};
        SendOptions options{};
        int failures = 0; // while the server answered others

        /// Until an answer comes; a page that hangs for ever is given up.
        bool isAskedAgain() const { return options.isNeeded && failures < 4; }
    };

    static HttpGet* getInstance();
    static void destroyInstance();

    /// The target is kept alive until its handler has run.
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

    /// Tells what the status page says of the server.
    void sendServerCheck();
    void sendRefreshMission();
    /// Back to the loading scene.
    void goTitle();
    /// Drops all that is owed or under way: who signs in next may be another player.
    void forgetOwed();

    const std::string& serverCheckLog() const { return mServerCheckLog; }
    bool needsRefresh() const { return mNeedsRefresh; }

    /// Asks for the player's balance until an answer has come: an order whose answer was lost may have changed it.
    void refreshBalance();
    /// The same after a while away, in which maintenance may have begun.
    void playerIsBack();

private:
    friend class Exchange;

    /// Also in every frame while a question is held up.
    void sendNext(float = 0);
    void transmit(const Request& request, const Callback<const HttpResponse&>& receiver);
    void arrived(const Request& request, const HttpResponse& response);
    void unaskedArrived(const Request& request, const HttpResponse& response);
    void lost(Request request, const Reply& reply, const std::string& message);
    /// In place of the message stands the status page's notice, if there is one.
    void tellLoss(const Request& request, const std::string& message);
    void closeLossDialog();
    void leaveForHub();
    std::string unheardText() const;
    /// A question waits until its dialog is read, or the server heard from. The dialog covers all, so touches are on;
    /// level-ups and titles wait for it.
    bool isHeldUp() const;
    /// Touches stay off until the last answer is in: any other must not let the player order twice.
    bool isPlayerWaiting() const;

    /// An empty one, if it was lost.
    Reply read(const Request& request, const HttpResponse& response);
    /// What all replies have in common. True when the caller may go on with the reply.
    bool judge(Reply& reply, const SendOptions& options);
    void showError(const std::string& code, const Reply& reply, const Callback<>& afterShop);
    void merge(const Reply& reply);
    void mergeNotices(const JsonView& body, const std::string& id);
    /// True when the status page has a message for the players, which is then shown.
    bool showNotice(const HttpResponse& response);
    std::string readServerStatus(const HttpResponse& response, bool& isNotice);
    void onRecvRefreshMission(const HttpResponse& response);
    void askForBalance(float);

    /// What the player waits for leaves one at a time. A question whose answer got lost is the first again.
    std::deque<Request> mQueue;
    Weak<Exchange> mUnderWay;
    bool mIsSilent = false; // the last request got no answer, and the server hasn't been heard from since
    Weak<Node> mLossDialog; // closes by itself once nothing is owed

    std::string mServerCheckLog;
    int mLastStatus = 0;
    bool mNeedsRefresh = false;
    /// An order may have changed the balance unseen. The next reply that arrives brings it.
    bool mBalanceUnsure = false;
    /// A reply was lost, and with it the news of what its order has brought: the next one tells it.
    bool mNewsLost = false;
};
