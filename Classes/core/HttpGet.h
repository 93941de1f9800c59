#pragma once

#include "core/Reply.h"
#include "engine/objects/Callback.h"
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

/// A query's argument; what it holds is escaped.
struct Argument {
    Argument(std::string name, std::string value) : name(std::move(name)), value(std::move(value)) {}
    Argument(std::string name, const char* value) : name(std::move(name)), value(value) {}
    template <class Number, class = std::enable_if_t<std::is_arithmetic_v<Number>>>
    Argument(std::string name, Number value) : name(std::move(name)), value(std::to_string(value))
    {
    }
    std::string name, value;
};

/// An address of the chosen game server, with the player's empire: gameAddress("/_content/hero_info.php").
std::string gameAddress(const std::string& endpoint, const std::vector<Argument>& arguments = {});
/// The same without the empire id.
std::string serverAddress(const std::string& base, const std::string& endpoint, const std::vector<Argument>& arguments);
std::string base64_encode(const std::string& bytes);

struct SendOptions {
    std::string body{};     // not empty: a POST
    bool canWait = false;   // leaves later, if the server is just found silent
    bool waiting = true;    // shows the waiting indicator
    bool showErrors = true; // false: the handler judges the error code itself, and the reply is merged all the same
    Callback<> afterShop{}; // the way on, when a shortage has led to the shop and the player comes back from there
    bool isOrder = false;   // it may be done though no answer came, and the dialog says so
};

/// Every exchange with the game's servers goes through here: "A16000" goes out, "C16000" comes back. The reply's
/// common part is handled before the screen's handler sees it.
class HttpGet : public Object
{
public:
    static HttpGet* getInstance();
    static void destroyInstance();

    /// The target is kept alive until its handler has run; without a target the reply is dropped.
    void send(const std::string& id, const std::string& address, const ReplyHandler& handler,
              const SendOptions& options = {});
    template <class T, class C>
    void send(const std::string& id, const std::string& address, T* target, void (C::*method)(const Reply&),
              const SendOptions& options = {})
    {
        send(id, address, ReplyHandler(target, method), options);
    }

    /// Asks the status page whether the server is under maintenance, after a transfer has failed.
    void sendServerCheck();
    void sendRefreshMission();
    /// Back to the loading scene.
    void goTitle();

    const std::string& lastErrorCode() const { return mLastErrorCode; }
    const std::string& serverCheckLog() const { return mServerCheckLog; }
    bool needsRefresh() const { return mNeedsRefresh; }

    /// Asks for the player's balance until an answer has come: an order whose answer was lost may have changed it.
    void refreshBalance(float delay = 0);

private:
    friend class Exchange;

    /// True when the caller may go on with the reply.
    bool processCommon(const HttpResponse& response, const SendOptions& options, Reply& reply);
    /// The same for a request that nobody has asked for: nothing but success is told or stored.
    bool processUnasked(const HttpResponse& response, Reply& reply);
    void accept(const Reply& reply);
    void noteLoss();
    void showError(const std::string& code, const Reply& reply, const Callback<>& afterShop);
    void merge(const Reply& reply);
    void mergeNotices(const JsonView& body, const std::string& id);
    void onRecvServerCheck(const HttpResponse& response);
    std::string readServerStatus(const HttpResponse& response, bool& isNotice);
    void onRecvRefreshMission(const HttpResponse& response);
    void askForBalance(float dt);
    void transmit(const std::string& id, const std::string& address, const std::string& body,
                  const Callback<const HttpResponse&>& receiver);

    std::string mLastErrorCode, mServerCheckLog;
    std::string mLostOrder; // while the status page is asked
    int mLastStatus = 0;
    bool mNeedsRefresh = false;
    /// An order may have changed the balance unseen. The next reply that arrives brings it.
    bool mBalanceUnsure = false;
    /// A reply was lost, and with it the news of what its order has brought: the next one tells it.
    bool mNewsLost = false;
};

/// Sends what no tap has asked for: the balance after a lost answer, the next visitor when a wait is over. The player
/// notices no failure: touches stay on, no dialog opens, no popup closes. `ask` sends one request in any of the usual
/// ways; its handler hears of every end. It leaves only while no answer is awaited, one of its id at a time, and at the
/// earliest 15 seconds after the last one, after failures up to 5 minutes. True when it has left: who still needs an
/// answer calls again every second.
bool sendUnasked(const std::function<void()>& ask);
/// What was asked after a loss waits until the server is heard from again. This sends it at once, if some of it tells
/// what has become of the order; else false.
bool sendHeldQuestions(const std::string& lostOrder);
