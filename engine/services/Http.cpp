#include "engine/services/Http.h"

#include "engine/services/Arrivals.h"
#include "engine/services/Downloads.h"
#include "engine/services/Log.h"
#include "engine/services/Trust.h"
#include "engine/time/SteadyClock.h"

#include <algorithm>
#include <condition_variable>
#include <curl/curl.h>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

namespace
{
/// The thread's part of a request: counted objects belong to the main thread.
struct Transfer {
    bool posts = false;
    std::string address, body;
    int connectSeconds = 0, totalSeconds = 0;
    bool isDownload = false, givesWay = false;
};

// The time is taken when the object is built, which for a transfer is on the courier's thread
// right after its end. Waiting for a frame doesn't change it.
struct Arrival {
    HttpResponse response;
    double time = steadySeconds();
};

/// Taking less than was offered fails the transfer: a server need not say beforehand how much it sends.
size_t append(char* data, size_t size, size_t count, void* target)
{
    // This is 4,194,304 bytes. A body of 4,194,000 that is offered 400 more would reach 4,194,400,
    // so 0 is returned and curl ends the transfer with a write error.
    constexpr size_t kLargestReply = 4 << 20;
    auto& body = *static_cast<std::string*>(target);
    if (body.size() + size * count > kLargestReply)
        return 0;
    body.append(data, size * count);
    return size * count;
}

// Sets the handle up from nothing for each transfer, as the reset drops the options of the one
// before. Curl keeps pointers into `transfer` and `body`, so both must outlive the transfer.
void prepare(CURL* curl, const Transfer& transfer, std::string& body)
{
    curl_easy_reset(curl); // keeps open connections
    beginTransfer(curl, transfer.address);
    curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https"); // addresses come from servers
    // Curl must not use signals for its timeouts, since this runs beside other threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // a name that is still being looked up holds nobody up
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, static_cast<long>(transfer.connectSeconds));
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, static_cast<long>(transfer.totalSeconds));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, append);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
    if (transfer.isDownload) {
        curl_easy_setopt(curl, CURLOPT_USERAGENT, "libcurl-agent/1.0");
    } else {
        // On a kept connection curl would send a request again that the server may have acted on already.
        curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, 1L);
        curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 1L);
    }
    if (!transfer.posts)
        return;
    // The size is told because a body may hold zero bytes, at which curl would otherwise stop
    // counting. Setting the fields is also what makes the request a POST; without them it's a GET.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.body.size()));
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, transfer.body.data());
}

/// The general text of an error names no address, so screens may show and log it.
HttpResponse result(CURL* curl, CURLcode code, std::string body)
{
    HttpResponse response;
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    // A transfer that broke off after its headers can have status 200 here, and still `succeeded`
    // stays false.
    if (code != CURLE_OK) {
        response.error = curl_easy_strerror(code);
        response.hostUnknown = code == CURLE_COULDNT_RESOLVE_HOST;
        return response; // without the part that did arrive
    }
    response.succeeded = status >= 200 && status < 300;
    response.body = std::move(body);
    return response;
}

void startCurl()
{
    // A static is initialised once, however many couriers start, and curl wants its global setup
    // before anything else.
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK)
        logLine("The network library can't start.");
}

/// Carries out one transfer after the other on a thread of its own.
class Courier
{
public:
    ~Courier() { stop(); }

    void add(Transfer transfer)
    {
        const std::lock_guard lock(mMutex);
        mTransfers.push_back(std::move(transfer));
        // The thread starts with the first transfer, and again with the first one after `stop`.
        // `mMulti` is made before it, because `perform` relies on it.
        if (!mThread.joinable()) {
            startCurl();
            mStopping = false;
            mMulti = curl_multi_init();
            mThread = std::thread([this] { run(); });
        }
        mChanged.notify_one();
        curl_multi_wakeup(mMulti); // what is under way may have to give way
    }

    // Doesn't wait for the network: none means that nothing has arrived yet.
    std::optional<Arrival> takeResponse()
    {
        const std::lock_guard lock(mMutex);
        if (mResponses.empty())
            return std::nullopt;
        Arrival arrival = std::move(mResponses.front());
        mResponses.pop_front();
        return arrival;
    }

    std::optional<double> firstArrival()
    {
        const std::lock_guard lock(mMutex);
        return mResponses.empty() ? std::nullopt : std::optional(mResponses.front().time);
    }

    void stop()
    {
        if (mThread.joinable()) {
            {
                const std::lock_guard lock(mMutex);
                // Set under the lock, so that `run` can't miss it between testing its condition
                // and falling asleep.
                mStopping = true;
            }
            mChanged.notify_one();
            curl_multi_wakeup(mMulti);
            // The lock must be free here, as `run` needs it to see `mStopping` and to store its
            // last response. After the join no other thread uses the queues, so they are cleared
            // without it.
            mThread.join();
            curl_multi_cleanup(mMulti);
        }
        mTransfers.clear();
        mResponses.clear();
    }

private:
    void run()
    {
        CURL* curl = curl_easy_init();
        std::unique_lock lock(mMutex);
        for (;;) {
            mChanged.wait(lock, [this] { return mStopping || !mTransfers.empty(); });
            if (mStopping)
                break;
            const Transfer transfer = std::move(mTransfers.front());
            mTransfers.pop_front();
            // Without the lock the main thread can add and take during a transfer. `mustEnd` takes
            // it too and would block for ever if it were still held.
            lock.unlock();
            HttpResponse response = perform(curl, transfer);
            lock.lock();
            // A failed or aborted transfer leaves a response as well. If one were missing, every
            // later reply would go to the wrong request.
            mResponses.push_back({std::move(response)});
        }
        curl_easy_cleanup(curl);
    }

    // A transfer that gives way does so for ordinary ones only: with two more of its kind queued
    // it goes on, and once an ordinary one joins them it ends. If that one is there before its
    // turn, it ends without having been sent.
    bool mustEnd(const Transfer& transfer)
    {
        const std::lock_guard lock(mMutex);
        return mStopping || (transfer.givesWay && !std::ranges::all_of(mTransfers, &Transfer::givesWay));
    }

    HttpResponse perform(CURL* curl, const Transfer& transfer)
    {
        std::string body;
        prepare(curl, transfer, body);
        curl_multi_add_handle(mMulti, curl);
        // Stands when `mustEnd` or a failing multi handle ends the loop, since curl then has no
        // result to give.
        CURLcode code = CURLE_ABORTED_BY_CALLBACK;
        const double latest = steadySeconds() + transfer.totalSeconds;
        for (int running = 1; !mustEnd(transfer);) {
            if (curl_multi_perform(mMulti, &running) != CURLM_OK)
                break;
            int left = 0;
            if (const CURLMsg* message = curl_multi_info_read(mMulti, &left)) {
                code = message->data.result;
                break;
            }
            if (steadySeconds() > latest) { // the library's own clock stops while the phone sleeps
                code = CURLE_OPERATION_TIMEDOUT;
                break;
            }
            // Sleeps until there is traffic or a wakeup, but 1000 ms at most, so the time limit is
            // looked at about once a second even on a silent connection.
            curl_multi_poll(mMulti, nullptr, 0, 1000, nullptr);
        }
        HttpResponse response = result(curl, code, std::move(body));
        // The same handle serves the next transfer, and curl refuses to add one that is still in.
        curl_multi_remove_handle(mMulti, curl);
        return response;
    }

    // Guards both queues and `mStopping`. `mMulti` needs no guard for its value: it changes only
    // while no thread runs.
    std::mutex mMutex;
    std::condition_variable mChanged;
    std::deque<Transfer> mTransfers;
    std::deque<Arrival> mResponses;
    std::thread mThread;
    CURLM* mMulti = nullptr;
    bool mStopping = false;
};

Courier& courier()
{
    static Courier instance;
    return instance;
}

Courier& downloadCourier()
{
    static Courier instance;
    return instance;
}

struct Reply {
    Callback<const HttpResponse&> callback;
    Arrival arrival;
};

/// The main thread's side.
struct Desk {
    // A request stays here until its response is taken out, so what is under way counts as waiting
    // too.
    std::deque<HttpRequest> sent; // in the order in which the thread answers
    std::deque<Reply> answered;   // by the stand-in
    // In step with `downloadCourier`: one callback for each transfer handed to it.
    std::deque<Callback<const HttpResponse&>> downloads;
    int heldByStandIn = 0;
    std::optional<double> delivering; // when it came
    Http::Stand standIn;
    int connectSeconds = 7, readSeconds = 15;
};

Desk& desk()
{
    static Desk& lasting = *new Desk; // what it still holds at the end can't be released any more
    return lasting;
}

std::optional<Reply> nextReply()
{
    if (!desk().answered.empty()) {
        Reply reply = std::move(desk().answered.front());
        desk().answered.pop_front();
        return reply;
    }
    if (desk().sent.empty())
        return std::nullopt;
    auto arrival = courier().takeResponse();
    if (!arrival)
        return std::nullopt;
    // The front request is the one this response belongs to. It's removed only after its callback
    // and tag have been copied.
    Reply reply{desk().sent.front().reply, std::move(*arrival)};
    reply.arrival.response.tag = desk().sent.front().tag;
    desk().sent.pop_front();
    return reply;
}

void deliverDownload()
{
    if (desk().downloads.empty())
        return;
    if (const auto arrival = downloadCourier().takeResponse()) {
        // Taken out before the call, because the callback may itself start a download or stop
        // everything, which changes this queue.
        const Callback<const HttpResponse&> reply = std::move(desk().downloads.front());
        desk().downloads.pop_front();
        reply(arrival->response);
    }
}

} // namespace

Http& http()
{
    static Http instance;
    return instance;
}

static void sendInTurn(HttpRequest request, bool givesWay)
{
    request.reply = request.reply.holding();
    if (desk().standIn) {
        ++desk().heldByStandIn;
        desk().standIn(request);
        return;
    }
    courier().add({.posts = request.kind == HttpRequest::Kind::Post,
                   .address = request.address,
                   .body = request.body,
                   .connectSeconds = desk().connectSeconds,
                   .totalSeconds = desk().readSeconds,
                   .givesWay = givesWay});
    desk().sent.push_back(std::move(request));
}

void Http::send(HttpRequest request)
{
    sendInTurn(std::move(request), false);
}

void sendGivingWay(HttpRequest request)
{
    sendInTurn(std::move(request), true);
}

// Each transfer takes the limits along when it's sent, so a change applies to later requests only,
// and not to downloads.
void Http::setTimeouts(int connectSeconds, int readSeconds)
{
    desk().connectSeconds = connectSeconds;
    desk().readSeconds = readSeconds;
}

// A download is delivered beside an ordinary reply, so one call can run two callbacks. Replies
// without a callback are passed over until one is found that has one.
void Http::deliverOne()
{
    deliverDownload();
    while (auto reply = nextReply()) {
        if (!reply->callback)
            continue;
        desk().delivering = reply->arrival.time;
        reply->callback(reply->arrival.response);
        desk().delivering.reset();
        return;
    }
}

double repliesReadUpTo()
{
    if (desk().delivering)
        return *desk().delivering;
    if (!desk().answered.empty())
        return desk().answered.front().arrival.time;
    return courier().firstArrival().value_or(steadySeconds());
}

int Http::waiting() const
{
    return static_cast<int>(desk().sent.size() + desk().answered.size() + desk().downloads.size()) +
           desk().heldByStandIn;
}

// Couriers and Desk must be emptied together: an entry left on one side would pair later responses
// with the wrong callbacks.
void Http::stop()
{
    courier().stop();
    downloadCourier().stop();
    desk().downloads.clear();
    desk().heldByStandIn = 0;
    desk().answered.clear();
    desk().sent.clear();
}

void Http::setStandIn(Stand standIn)
{
    desk().standIn = std::move(standIn);
    desk().heldByStandIn = 0;
}

void Http::answer(const HttpRequest& request, HttpResponse response)
{
    response.tag = request.tag;
    desk().heldByStandIn = std::max(0, desk().heldByStandIn - 1);
    desk().answered.push_back({request.reply, {std::move(response)}});
}

void download(const std::string& address, const Callback<const HttpResponse&>& reply, int totalSeconds)
{
    constexpr int kConnectSeconds = 5;
    if (!address.starts_with("http://") && !address.starts_with("https://")) {
        // The failure takes the way of any reply, so the callback isn't called from within this
        // function.
        desk().answered.push_back({reply, {{.error = "No web address"}}});
    } else if (desk().standIn) {
        ++desk().heldByStandIn;
        desk().standIn({.address = address, .reply = reply});
    } else {
        downloadCourier().add(
            {.address = address, .connectSeconds = kConnectSeconds, .totalSeconds = totalSeconds, .isDownload = true});
        desk().downloads.push_back(reply);
    }
}

std::string escapeQuery(const std::string& text)
{
    std::string escaped;
    // Unsigned, as a negative char would be printed as eight digits. A space becomes "%20", and
    // the two bytes C3 A9 become "%C3%A9".
    for (const unsigned char byte : text) {
        const bool plain = (byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') ||
                           (byte >= 'a' && byte <= 'z') || byte == '-' || byte == '.' || byte == '_' || byte == '~';
        escaped += plain ? std::string(1, static_cast<char>(byte)) : format("%%%02X", byte);
    }
    return escaped;
}
