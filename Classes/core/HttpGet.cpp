#include "core/HttpGet.h"

#include "core/Addresses.h"
#include "core/GrowingPause.h"
#include "core/OwnEmpire.h"
#include "core/RetryWhenHeard.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "engine/scene/Director.h"
#include "engine/services/Downloads.h"
#include "engine/time/SteadyClock.h"

#include <ctime>
#include <map>

namespace
{
Ref<HttpGet> instance;

constexpr int kConnectSeconds = 7, kReadSeconds = 15;
/// The status page is asked when the player has waited in vain already.
constexpr int kStatusSeconds = 5;
/// The one request that never shows the waiting indicator.
constexpr const char* kSilentRequest = "A02094";
/// Goes to a public host, which must not learn the login key.
constexpr const char* kStatusRequest = "A00000";

/// The replies that the player waits for. Touches stay off until the last one is in: any other must not let the player
/// order twice.
int awaited = 0;

void awaitTheRest()
{
    if (awaited > 0)
        waiting().showWaiting();
}

/// The requests of one id that nobody has asked for.
class Unasked
{
public:
    bool mayLeave() const { return !mIsUnderWay && steadySeconds() >= mNext; }
    void left() { mIsUnderWay = true; }
    void ended(bool well)
    {
        mNext = steadySeconds() + mPause.after(well);
        mIsUnderWay = false;
    }
    /// The game has ended before its answer, and the phone's next one runs in the same process.
    void dropped() { mIsUnderWay = false; }
    void beginAnew() { mPause = {}, mNext = 0; }

private:
    bool mIsUnderWay = false;
    GrowingPause mPause;
    double mNext = 0;
};

std::map<std::string, Unasked> unasked;
bool sendsUnasked = false, hasLeft = false;

/// Lives as long as the status page is awaited.
std::weak_ptr<void> statusCheck;

/// The request that a reply answers: an attack at the war front may also lead to a battle outside of the modes.
std::string answeredRequest(const Reply& reply, const std::string& sent)
{
    return sent == "A07100" && reply.id() == "C07102" ? "A07102" : sent;
}

std::string joined(const std::string& address, const std::vector<Argument>& arguments)
{
    std::string result = address;
    char separator = address.find('?') == std::string::npos ? '?' : '&';
    for (const Argument& argument : arguments) {
        result += separator + argument.name + '=' + escapeQuery(argument.value);
        separator = '&';
    }
    return result;
}
} // namespace

std::string serverAddress(const std::string& base, const std::string& endpoint, const std::vector<Argument>& arguments)
{
    return joined(base + endpoint, arguments);
}

std::string gameAddress(const std::string& endpoint, const std::vector<Argument>& arguments)
{
    const std::string address = session().gameBase + endpoint + "?eid=" + std::to_string(ownEmpireId());
    return joined(address, arguments);
}

std::string base64_encode(const std::string& bytes)
{
    static constexpr char kLetters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t group = 0;
        for (size_t j = 0; j < 3; ++j)
            group = group << 8 | (i + j < bytes.size() ? static_cast<unsigned char>(bytes[i + j]) : 0);
        for (size_t j = 0; j < 4; ++j)
            text += i + j <= bytes.size() ? kLetters[group >> (18 - 6 * j) & 63] : '=';
    }
    return text;
}

/// One request on its way: keeps the screen alive until its reply has been handled.
class Exchange : public Object
{
public:
    Exchange(const ReplyHandler& handler, SendOptions options, bool isAwaited, Unasked* unasked)
        : mHandler(handler.holding()), mOptions(std::move(options)), mIsAwaited(isAwaited), mUnasked(unasked),
          mHeld(retryWhenHeard().leaving())
    {
        if (mOptions.canWait && !unasked && !mHeld)
            mFilling = retryWhenHeard().filling();
        awaited += mIsAwaited;
    }
    ~Exchange() override
    {
        letGo();
        if (mUnasked)
            mUnasked->dropped();
    }

    void arrived(const HttpResponse& response)
    {
        letGo();
        Reply reply;
        HttpGet* http = HttpGet::getInstance();
        if (mHeld && !response.succeeded) {
            if (response.status < 300) // no answer came; a page that refuses would do so for ever
                retryWhenHeard().hold(*mHeld);
            if (mHeld->isWanted)
                http->processCommon(response, mOptions, reply);
            else
                waiting().hideWaiting();
            return awaitTheRest();
        }
        const bool accepted =
            mUnasked ? http->processUnasked(response, reply) : http->processCommon(response, mOptions, reply);
        if (mUnasked)
            mUnasked->ended(accepted);
        reply.mAccepted = accepted;
        reply.mRequest = answeredRequest(reply, response.tag);
        if (accepted && !mUnasked && !reply.body().at("info").empty())
            for (const char* balance : {"A01200", "A12820"})
                unasked[balance].beginAnew(); // the next loss is another one
        const bool isHeard = accepted && statusCheck.expired();
        if (isHeard)
            retryWhenHeard().sendQuestions();
        retryWhenHeard().answer(mHandler, reply, mFilling);
        awaitTheRest();
        if (isHeard && awaited == 0)
            retryWhenHeard().fillScreens();
    }

private:
    void letGo() { awaited -= std::exchange(mIsAwaited, false); }

    ReplyHandler mHandler;
    SendOptions mOptions;
    bool mIsAwaited;
    Unasked* mUnasked;
    std::optional<RetryWhenHeard::Question> mHeld;
    std::shared_ptr<RetryWhenHeard::Filling> mFilling;
};

HttpGet* HttpGet::getInstance()
{
    if (!instance)
        instance = new HttpGet;
    return instance;
}

void HttpGet::destroyInstance()
{
    instance = nullptr;
}

void HttpGet::transmit(const std::string& id, const std::string& address, const std::string& body,
                       const Callback<const HttpResponse&>& receiver)
{
    std::string suffix = "&rc=" + id;
    if (!store("login").empty() && id != kStatusRequest)
        suffix += "&key=" + store("login.key").text();
    suffix +=
        "&version=" + std::to_string(session().protocolVersion) + "&time_xxx=" + std::to_string(std::time(nullptr));

    HttpRequest request;
    request.tag = id;
    request.kind = body.empty() ? HttpRequest::Kind::Get : HttpRequest::Kind::Post;
    request.address = body.empty() ? address + suffix : address;
    request.body = body.empty() ? "" : body + suffix;
    request.reply = receiver.holding();
    if (id == kStatusRequest)
        http().setTimeouts(kStatusSeconds, kStatusSeconds);
    else
        http().setTimeouts(kConnectSeconds, kReadSeconds);
    if (sendsUnasked)
        sendGivingWay(std::move(request));
    else
        http().send(std::move(request));
}

void HttpGet::send(const std::string& id, const std::string& address, const ReplyHandler& handler,
                   const SendOptions& options)
{
    if (options.canWait && !statusCheck.expired() && !sendsUnasked)
        return retryWhenHeard().hold({id, address, handler.holding(), options, runningScene(), mLostOrder});
    if (options.isOrder)
        retryWhenHeard().orderLeaves();
    Unasked* quietly = sendsUnasked ? &unasked[id] : nullptr;
    if (quietly && !quietly->mayLeave())
        return;
    const bool isAwaited = options.waiting && handler && id != kSilentRequest && !quietly;
    if (isAwaited)
        waiting().showWaiting();
    if (quietly)
        quietly->left();
    hasLeft = true;
    Exchange* exchange = handler ? create<Exchange>(handler, options, isAwaited, quietly) : nullptr;
    transmit(id, address, options.body, {exchange, &Exchange::arrived});
}

bool sendUnasked(const std::function<void()>& ask)
{
    if (awaited > 0 || waiting().hasWaiting() || waiting().hasLoadingBar())
        return false;
    hasLeft = false;
    sendsUnasked = true;
    ask();
    sendsUnasked = false;
    return hasLeft;
}

bool sendHeldQuestions(const std::string& lostOrder)
{
    return retryWhenHeard().knowsOrder(lostOrder) && !sendsUnasked && statusCheck.expired() &&
           retryWhenHeard().sendQuestions(true);
}

void HttpGet::sendServerCheck()
{
    const auto check = std::make_shared<char>();
    const auto told = [this, check](const HttpResponse& response) {
        if (statusCheck.lock() == check)
            statusCheck.reset();
        onRecvServerCheck(response);
        if (statusCheck.expired())
            mLostOrder.clear();
        awaitTheRest();
        if (!response.succeeded || !statusCheck.expired())
            return;
        retryWhenHeard().followTo(runningScene());
        if (!retryWhenHeard().sendQuestions() && retryWhenHeard().tryAgain)
            retryWhenHeard().fillScreens();
    };
    statusCheck = check;
    waiting().showWaiting();
    transmit(kStatusRequest, addressOf(Server::StatusPage), "", {this, told});
}

void HttpGet::sendRefreshMission()
{
    transmit("A08000", gameAddress("/_content/mission_list.php"), "", {this, &HttpGet::onRecvRefreshMission});
}
