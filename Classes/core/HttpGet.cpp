#include "core/HttpGet.h"

#include "core/Addresses.h"
#include "core/Features.h"
#include "core/GrowingPause.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/Tags.h"
#include "core/Waiting.h"
#include "engine/scene/Director.h"
#include "engine/services/Downloads.h"
#include "engine/time/Scheduler.h"
#include "engine/time/SteadyClock.h"

#include <ctime>
#include <map>

namespace
{
Ref<HttpGet> instance;

constexpr int kConnectSeconds = 7, kReadSeconds = 15;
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

/// What nobody has asked for, by its request's id.
struct Unasked {
    Weak<Object> underWay;
    GrowingPause pause;
    double next = 0;
};

std::map<std::string, Unasked> unasked;

void askForBalanceAnew()
{
    for (const char* balance : {"A01200", "A12820"})
        unasked[balance].pause = {}, unasked[balance].next = 0;
}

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
        result += separator;
        if (!argument.name.empty())
            result += argument.name + '=' + (argument.isList ? argument.value : escapeQuery(argument.value));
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
    Exchange(const HttpGet::Request& request, bool isAwaited) : mRequest(request), mIsAwaited(isAwaited)
    {
        awaited += mIsAwaited;
    }
    ~Exchange() override { letGo(); }

    void arrived(const HttpResponse& response)
    {
        letGo();
        Reply reply;
        HttpGet* http = HttpGet::getInstance();
        const SendOptions& options = mRequest.options;
        if (options.isNeeded && mGame != http->mGame)
            return awaitTheRest();
        const bool accepted =
            options.unasked ? http->processUnasked(response, reply) : http->processCommon(response, options, reply);
        reply.mAccepted = accepted;
        reply.mRequest = answeredRequest(reply, response.tag);
        if (options.unasked)
            unasked[response.tag].next = steadySeconds() + unasked[response.tag].pause.after(accepted);
        else if (accepted && !reply.body().at("info").empty())
            askForBalanceAnew(); // the next loss is another one
        const bool wasHeard = std::exchange(http->mIsHeard, accepted);
        if (options.isNeeded && reply.isLost() && http->willAskAgain(mRequest, wasHeard))
            return awaitTheRest();
        if (options.isNeeded)
            http->closeLossDialog();
        mRequest.handler(reply);
        if (options.isNeeded && reply.isLost()) // given up: each screen asks anew when it is opened
            director().popToRoot();
        awaitTheRest();
    }

private:
    void letGo() { awaited -= std::exchange(mIsAwaited, false); }

    const HttpGet::Request mRequest;
    const int mGame = HttpGet::getInstance()->mGame;
    bool mIsAwaited;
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
                       const Callback<const HttpResponse&>& receiver, bool givesWay)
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
    http().setTimeouts(kConnectSeconds, kReadSeconds);
    if (givesWay)
        sendGivingWay(std::move(request));
    else
        http().send(std::move(request));
}

bool HttpGet::send(const Request& request)
{
    const std::string& id = request.id;
    const SendOptions& options = request.options;
    if (options.unasked) {
        const Unasked& own = unasked[id];
        const bool isBusy = awaited > 0 || waiting().hasWaiting() || waiting().hasLoadingBar();
        if (isBusy || own.underWay || steadySeconds() < own.next)
            return false;
    }
    const bool isAwaited = options.waiting && request.handler && id != kSilentRequest && !options.unasked;
    if (isAwaited)
        waiting().showWaiting();
    Exchange* exchange = request.handler ? create<Exchange>(request, isAwaited) : nullptr;
    if (options.unasked)
        unasked[id].underWay = exchange;
    transmit(id, request.address, options.body, {exchange, &Exchange::arrived}, options.unasked && !options.isOrder);
    return true;
}

// --- Answers that got lost ---

// --- Questions whose answers got lost ---

bool HttpGet::willAskAgain(Request question, bool wasHeard)
{
    constexpr int kMostFailures = 4;
    question.failures += wasHeard;
    if (question.failures == kMostFailures) {
        sendServerCheck();
        return false;
    }
    mOwed.push_back(question);
    mainScheduler().everyFrame(Callback<float>(this, &HttpGet::askForOwed));
    return true;
}

void HttpGet::closeLossDialog()
{
    if (mOwed.empty() && mLossDialog && mLossDialog == popups().getPopup(tags::kError))
        popups().closePopup(tags::kError);
}

void HttpGet::askForOwed(float)
{
    if (mOwed.empty())
        mainScheduler().cancel(Callback<float>(this, &HttpGet::askForOwed));
    else if (mIsHeard || !popups().hasPopup(tags::kError)) // its button asks at once
        askForNextOwed();
}

void HttpGet::askForNextOwed()
{
    if (mOwed.empty() || awaited > 0 || mAwaitsStatusPage)
        return;
    const Request question = mOwed.front();
    mOwed.erase(mOwed.begin());
    send(question);
}

void HttpGet::forgetOwed()
{
    ++mGame;
    mOwed.clear();
    mAwaitsStatusPage = mIsOrderLost = false;
}

// --- What the game asks by itself ---

void HttpGet::sendServerCheck()
{
    waiting().showWaiting();
    if (std::exchange(mAwaitsStatusPage, true))
        return; // one answers for all that has failed
    const auto told = [this](const HttpResponse& response) {
        mAwaitsStatusPage = false;
        const bool isNotice = onRecvServerCheck(response);
        awaitTheRest();
        if (response.succeeded && !isNotice)
            askForNextOwed();
    };
    transmit(kStatusRequest, addressOf(Server::StatusPage), "", {this, told});
}

void HttpGet::sendNoticeCheck()
{
    const auto told = [this](const HttpResponse& response) { showNotice(response); };
    transmit(kStatusRequest, addressOf(Server::StatusPage), "", {this, told}, true);
}

void HttpGet::playerIsBack()
{
    const auto failed = [this](const Reply& reply) {
        if (reply.isLost())
            sendNoticeCheck();
    };
    askForBalanceAnew();
    requestStatus({this, features::refreshHubNotices}, {.otherwise = {this, failed}, .unasked = true});
    refreshBalance();
}

void HttpGet::sendRefreshMission()
{
    transmit("A08000", gameAddress("/_content/mission_list.php"), "", {this, &HttpGet::onRecvRefreshMission});
}
