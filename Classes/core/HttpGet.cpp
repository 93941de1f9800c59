/*
 * Sends requests to the game's servers and brings each answer back to whoever asked. What the
 * player asks for waits in mQueue and leaves singly as mUnderWay; what the game asks by itself
 * skips the queue, but is limited by the Pace of its id. An Exchange carries the request until the
 * answer comes and passes it on only if it is still the current one. Answers are read and judged
 * before the handler runs. A lost one leads to a check of the status page and a dialog, and a
 * needed question goes back to the front of the queue.
 */
#include "core/HttpGet.h"

#include "core/Addresses.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/GrowingPause.h"
#include "core/News.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/Tags.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "engine/services/Downloads.h"
#include "engine/services/Log.h"
#include "engine/time/Scheduler.h"
#include "engine/time/SteadyClock.h"

#include <algorithm>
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

/// How often what nobody has asked for may leave.
struct Pace {
    Weak<Object> underWay; // an exchange
    GrowingPause pause;
    // In steadySeconds(): until then send() refuses this id.
    double next = 0;
};

std::map<std::string, Pace> paces; // by the request's id

// Lets both balance requests leave without waiting out a pause. One that is under way stays so,
// and still blocks a second of its id.
void askForBalanceAnew()
{
    for (const char* balance : {"A01200", "A12820"})
        paces[balance].pause = {}, paces[balance].next = 0;
}

std::string joined(const std::string& address, const std::vector<Argument>& arguments)
{
    std::string result = address;
    // An address that has a query already is continued: "a?x=1" with y=2 becomes "a?x=1&y=2".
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
    // The empire id opens the query, so all further arguments follow with "&".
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
        // Three bytes make four letters of six bits. A last group of n bytes gives n + 1 letters
        // and is filled up with "=": the single byte "M" becomes "TQ==".
        for (size_t j = 0; j < 4; ++j)
            text += i + j <= bytes.size() ? kLetters[group >> (18 - 6 * j) & 63] : '=';
    }
    return text;
}

/// One request on its way: keeps the screen alive until its reply has been handled.
class Exchange : public Object
{
public:
    explicit Exchange(const HttpGet::Request& request) : request(request) {}

    void arrived(const HttpResponse& response)
    {
        // An answer whose exchange is no longer the current one is dropped without a word. This is
        // how forgetOwed() silences what was already on its way.
        HttpGet* http = HttpGet::getInstance();
        if (http->mUnderWay == this)
            http->arrived(request, response);
        else if (paces[request.id].underWay == this)
            http->unaskedArrived(request, response);
    }

    const HttpGet::Request request;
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

bool HttpGet::send(const Request& request)
{
    if (!request.handler) { // nobody waits for its answer
        transmit(request, {});
        return true;
    }
    if (!request.options.unasked) {
        if (request.options.isOrder && isHeldUp()) // from what has opened over the dialog: nobody gives it twice
            withdrawError();
        mQueue.push_back(request);
        sendNext();
        return true;
    }
    Pace& pace = paces[request.id];
    // A refused request is not kept anywhere; the caller has to come again.
    const bool isBusy = isPlayerWaiting() || waiting().hasWaiting() || waiting().hasLoadingBar();
    if (isBusy || pace.underWay || steadySeconds() < pace.next)
        return false;
    auto* exchange = create<Exchange>(request);
    // Set before sending, because arrived() drops an answer whose exchange isn't entered here.
    pace.underWay = exchange;
    transmit(request, {exchange, &Exchange::arrived});
    return true;
}

void HttpGet::transmit(const Request& request, const Callback<const HttpResponse&>& receiver)
{
    const std::string& body = request.options.body;
    std::string suffix = "&rc=" + request.id;
    if (!store("login").empty() && request.id != kStatusRequest)
        suffix += "&key=" + store("login.key").text();
    // The suffix starts with "&", so it continues the query, or in a POST the body, and can't open
    // one.
    suffix +=
        "&version=" + std::to_string(session().protocolVersion) + "&time_xxx=" + std::to_string(std::time(nullptr));

    HttpRequest sent;
    sent.tag = request.id;
    sent.kind = body.empty() ? HttpRequest::Kind::Get : HttpRequest::Kind::Post;
    sent.address = body.empty() ? request.address + suffix : request.address;
    sent.body = body.empty() ? "" : body + suffix;
    // mUnderWay and Pace refer to the exchange only weakly, so the reply has to hold it until the
    // answer is in.
    sent.reply = receiver.holding();
    http().setTimeouts(kConnectSeconds, kReadSeconds);
    // An unasked order takes the ordinary way, since it may be carried out even if its answer
    // never comes.
    if (request.options.unasked && !request.options.isOrder)
        sendGivingWay(std::move(sent));
    else
        http().send(std::move(sent));
}

// --- What the player waits for ---

void HttpGet::sendNext(float)
{
    // Being held up also ends when a dialog closes, so this looks again in every frame until then.
    const Callback<float> again(this, &HttpGet::sendNext);
    if (isHeldUp())
        mainScheduler().everyFrame(again);
    else
        mainScheduler().cancel(again);
    if (!mUnderWay && !mQueue.empty() && !isHeldUp()) {
        auto* next = create<Exchange>(mQueue.front());
        mQueue.pop_front();
        mUnderWay = next;
        transmit(next->request, {next, &Exchange::arrived});
    }
    // arrived() hides the indicator after each answer; here it comes back if more is awaited.
    if (isPlayerWaiting())
        waiting().showWaiting();
}

bool HttpGet::isHeldUp() const
{
    // Only the first in the queue counts: an order that isn't needed leaves even while the dialog
    // is open.
    return mIsSilent && !mQueue.empty() && mQueue.front().options.isNeeded && popups().hasPopup(tags::kError);
}

bool HttpGet::isPlayerWaiting() const
{
    const auto isAwaited = [](const Request& each) { return each.options.waiting && each.id != kSilentRequest; };
    // The status check of tellLoss() counts as well, as its options leave waiting on.
    return (mUnderWay && isAwaited(mUnderWay->request)) || (!isHeldUp() && std::ranges::any_of(mQueue, isAwaited));
}

void HttpGet::arrived(const Request& request, const HttpResponse& response)
{
    // Cleared before the handler runs, so that a request the handler sends can leave at once.
    mUnderWay = nullptr;
    mNeedsRefresh = false;
    waiting().hideWaiting();
    Reply reply = read(request, response);
    // Must come before lost(), whose message may quote this status.
    mLastStatus = response.status;
    if (reply.isLost()) {
        lost(request, reply, response.succeeded ? errorText("914") : unheardText());
    } else {
        mIsSilent = false;
        askForBalanceAnew(); // the next loss is another one
        // Judging merges the reply into the store, so the handler already finds the new state
        // there.
        reply.mAccepted = judge(reply, request.options);
        if (mQueue.empty())
            closeLossDialog();
        request.handler(reply);
    }
    sendNext();
}

void HttpGet::lost(Request request, const Reply& reply, const std::string& message)
{
    if (features::isProviderSignInUnderWay())
        features::resetTitleSignIn();
    mNewsLost = true;
    refreshBalance(); // the server may have done what was ordered

    // A whole outage counts as one failure: further losses add nothing until the server has
    // answered something. The first three counted losses have the question asked again, the fourth
    // gives it up.
    if (!mIsSilent)
        ++request.failures;
    mIsSilent = true;
    if (request.isAskedAgain()) {
        // In front again, so that nothing overtakes it. With an error dialog already open no
        // second one is added.
        mQueue.push_front(request);
        if (!popups().hasPopup(tags::kError))
            tellLoss(request, message);
        return;
    }
    closeLossDialog();
    // Starts the status check before the handler runs, so whatever the handler sends queues up
    // behind it.
    tellLoss(request, message);
    request.handler(reply);
    if (request.options.isNeeded)
        leaveForHub();
}

/// A page was given up, and with it all that its screen has asked for: each asks anew when it is opened.
void HttpGet::leaveForHub()
{
    // Orders that aren't marked as needed stay in the queue and still leave.
    std::erase_if(mQueue, [](const Request& each) { return each.options.isNeeded; });
    news().setPostProcessCallback({}); // a battle's would leave the hub, too
    returnToHub();
}

void HttpGet::tellLoss(const Request& request, const std::string& message)
{
    // This exchange serves only as a mark in mUnderWay; its request has no handler, and the answer
    // goes to the lambda below.
    auto* check = create<Exchange>(Request{kStatusRequest, addressOf(Server::StatusPage)});
    // The popup and the flag are copied, because the request may be gone when the status page
    // answers.
    const auto told = [=, this, popup = request.options.popup,
                       closesByItself = request.isAskedAgain()](const HttpResponse& response) {
        if (mUnderWay != check)
            return;
        mUnderWay = nullptr;
        waiting().hideWaiting();
        if (popup && popup->tag() != tags::kError) // an error dialog has sent no order
            popups().close(popup);
        if (!showNotice(response))
            commonPopup1({.body = message, .isError = true});
        // Remembered only if the question is asked again. After a request was given up, the dialog
        // stays until the player closes it.
        mLossDialog = closesByItself ? popups().getPopup(tags::kError) : nullptr;
        refreshBalance();
        sendNext();
    };
    mUnderWay = check;
    transmit(check->request, {check, told});
}

void HttpGet::closeLossDialog()
{
    // Another error dialog may have taken the place of the remembered one, and that one must stay.
    if (mLossDialog && mLossDialog == popups().getPopup(tags::kError))
        withdrawError();
}

std::string HttpGet::unheardText() const
{
    return errorText("901") + format(" (%d)", mLastStatus);
}

void HttpGet::forgetOwed()
{
    mQueue.clear();
    mUnderWay = nullptr;
    mIsSilent = false;
    paces.clear();
}

// --- What the game asks by itself ---

void HttpGet::unaskedArrived(const Request& request, const HttpResponse& response)
{
    // The reference stays valid while askForBalanceAnew() adds entries, as a std::map doesn't move
    // its elements.
    Pace& pace = paces[request.id];
    pace.underWay = nullptr;
    Reply reply = read(request, response);
    const bool endsTheGame = reply.error() == refusal::kUpdateOffered || reply.error() == refusal::kUpdateNeeded ||
                             reply.error() == refusal::kSignedInElsewhere;
    // Other refusals are not judged: they show no dialog, and the handler gets them as not
    // accepted.
    if (reply.isSuccess() || (endsTheGame && !popups().hasPopup(tags::kError)))
        reply.mAccepted = judge(reply, {});
    // Even a refusal proves that the server is there, which also frees a question that was held
    // up.
    if (!reply.isLost() && std::exchange(mIsSilent, false))
        askForBalanceAnew(); // it need not wait out its pause
    // A refusal lengthens the pause like a loss: two in a row give about 15 and then 30 seconds.
    pace.next = steadySeconds() + pace.pause.after(reply.isAccepted());
    request.handler(reply);
}

void HttpGet::sendServerCheck()
{
    // An empty request isn't asked again, so its dialog doesn't close by itself.
    tellLoss({}, unheardText());
    sendNext(); // shows that it is under way
}

void HttpGet::playerIsBack()
{
    const auto told = [this](const HttpResponse& response) { showNotice(response); };
    const auto failed = [this, told](const Reply& reply) {
        // The status page is asked only if the game server gave no answer. This goes past the
        // queue and shows no indicator.
        if (reply.isLost())
            transmit({kStatusRequest, addressOf(Server::StatusPage), {}, {.unasked = true}}, {this, told});
    };
    // Comes first, or the pause of an earlier failure could make send() refuse the request below.
    askForBalanceAnew();
    requestStatus({this, features::refreshHubNotices}, {.otherwise = {this, failed}, .unasked = true});
    refreshBalance();
}

void HttpGet::sendRefreshMission()
{
    // Sent directly, so neither queue nor pace holds it back, and its answer doesn't pass through
    // judge(), which itself calls this.
    transmit({"A08000", gameAddress("/_content/mission_list.php")}, {this, &HttpGet::onRecvRefreshMission});
}
