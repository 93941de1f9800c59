// The way of every reply before its screen sees it: failures end in a dialog, the common keys go to the state
// store, and the popups that a reply calls for start.

#include "core/BeforeNotices.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/Stage.h"
#include "core/StoredClock.h"
#include "core/Tags.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "engine/time/Scheduler.h"
#include "platform/TrackingKit.h"

#include <algorithm>
#include <cstring>
#include <iterator>

namespace
{
/// An old TLS layer's complaint about a transfer that is complete all the same.
constexpr const char* kHarmlessFailure = "SSLRead() return error -9806";

bool isOneOf(const std::string& id, std::initializer_list<const char*> ids)
{
    return std::find(ids.begin(), ids.end(), id) != ids.end();
}

bool isBattleReply(const std::string& id)
{
    return isOneOf(id, {"C07100", "C16042", "C07703", "C16039", "C17002", "C06008"});
}

/// One request after the other, with a button that stops them.
bool isRoundUnderWay()
{
    const auto isRound = [](const Node* child) {
        const auto* popup = dynamic_cast<const BeforeNotices*>(child);
        return popup && popup->sendsRound();
    };
    return runningScene() && std::ranges::any_of(runningScene()->children(), isRound);
}

bool tellsOfAnotherEmpire(const std::string& id)
{
    return isOneOf(id, {"C17003", "C16040"});
}

/// A new "info" would overwrite levels and titles that the player hasn't been told yet: this carries them over. Told
/// ones have been taken out, or are marked.
Json::Value withUntoldNews(Json::Value info)
{
    if (!info.isObject())
        return info;
    if (JsonView(info)("level_up").empty() && !store("info.level_up").empty())
        info["level_up"] = store("info.level_up").json();
    for (const char* list : {"hero_level", "title_up"}) {
        if (!store("info").at(list).isList())
            continue;
        Json::Value news = Json::arrayValue;
        for (const JsonView all : {store("info").at(list), JsonView(info).at(list)})
            for (const JsonView entry : all.isList() ? all : JsonView())
                if (entry.isObject() || entry.flag())
                    news.append(entry.json());
        info[list] = std::move(news);
    }
    return info;
}

/// Answers that rightly have another number than their request: an attack at the war front may also lead to a battle
/// outside of the modes, and a new account may be a publisher's.
bool isOtherAnswer(const std::string& request, const std::string& id)
{
    return (request == "A07100" && id == "C07102") || (request == "A01003" && isOneOf(id, {"C01043", "C01053"}));
}

bool hasArrived(const HttpResponse& response)
{
    return response.succeeded || response.error == kHarmlessFailure;
}

/// The body ends at its first zero byte.
std::string bodyText(const HttpResponse& response)
{
    return response.body.substr(0, response.body.find('\0'));
}
} // namespace

/// Refusals too.
static void track(const Reply& reply)
{
    const int number = reply.id().empty() ? 0 : std::atoi(reply.id().c_str() + 1);
    tracking().trackEvent("httplog", reply.id());
    platformModule().analyticEvent("packet_action", "packet_id", number);
}

/// Tells whoever runs the server why an answer is of no use: the player only hears that there is none. It may hold a
/// key, so none of it is quoted.
static void logFault(const Reply& reply, const HttpResponse& response, bool isUnasked)
{
    const std::string id = "C" + reply.request().substr(1);
    std::string fault;
    if (!hasArrived(response))
        fault = response.error.empty() ? format("HTTP status %d", response.status) : response.error;
    else if (!reply.body().isObject())
        fault = "it is no JSON object";
    else if (reply.isLost())
        fault = "\"err\" holds no text";
    else if (reply.isSuccess() && reply.id() != id)
        fault = "\"rc\" isn't \"" + id + "\"";
    const bool gaveWay = isUnasked && !response.error.empty(); // to what the player waits for
    if (!fault.empty() && !gaveWay)
        logLine("No usable answer to %s: %s", reply.request().c_str(), fault.c_str());
}

Reply HttpGet::read(const Request& request, const HttpResponse& response)
{
    StoredClock::catchUp();
    Json::Value body = hasArrived(response) ? parseJson(bodyText(response)).value_or(Json::nullValue) : Json::nullValue;
    Reply reply = body.isObject() ? Reply::made(std::move(body)) : Reply();
    reply.mAccepted = false;
    reply.mRequest = isOtherAnswer(request.id, reply.id()) ? "A" + reply.id().substr(1) : request.id;
    logFault(reply, response, request.options.unasked);
    if (!reply.isLost())
        track(reply);
    return reply;
}

bool HttpGet::judge(Reply& reply, const SendOptions& options)
{
    const std::string error = reply.error();
    if (error == refusal::kUpdateOffered || error == refusal::kUpdateNeeded) {
        if (reply.id() == "C11300")
            return false;
        commonPopup1({.body = errorText(error),
                      .button0 = term("button_update"),
                      .isError = true,
                      .onButton0 = {&session(), &Session::goUpdate}});
        if (options.showErrors && !reply.data().empty())
            reply.mError = refusal::kNone; // it was done: behind the dialog the screen goes on
    } else if (error != refusal::kTestServer && error != refusal::kNone && options.showErrors) {
        if (error == kGone && isRoundUnderWay()) // it goes on with the next
            return false;
        playSound("sound_error");
        showError(error, reply, options.afterShop);
        return false;
    }
    merge(reply);
    if (calendar().checkDailyMissionRefresh())
        sendRefreshMission();
    return true;
}

void HttpGet::showError(const std::string& code, const Reply& reply, const Callback<>& afterShop)
{
    if (isOneOf(code, {refusal::kNoGold, refusal::kNoMinerals, refusal::kNoCrystals, refusal::kNoElements,
                       refusal::kNoDarkMatter})) {
        offers().showBuyPopup(code, 0, afterShop);
    } else if (code == refusal::kNoActionPoints) {
        offers().showBuyPopup(code, reply.body().at("sub").integer(), afterShop);
    } else if (code == refusal::kHeroSlotsFull) {
        offers().showHeroUnlockConfirmPopup(code, false);
    } else if (code == refusal::kHeroListFull || code == refusal::kReserveFull) {
        offers().setHeroUnlockCallback({&offers(), &Offers::send_A16000});
        offers().showHeroUnlockConfirmPopup(code, code == refusal::kReserveFull);
    } else if (code == refusal::kTronsFull) {
        offers().setTronUnlockCallback({});
        offers().showTronUnlockConfirmPopup(code);
    } else if (code == refusal::kHasHeroAlready || code == refusal::kVisitorsFull) {
        // The screen goes on without a word.
    } else if (code == refusal::kTaken || code == refusal::kBattleOver) {
        mNeedsRefresh = true;
        commonPopup1({.body = errorText(code), .tag = tags::kServerError, .backKeyOnlyCloses = true});
    } else {
        mNeedsRefresh = code == refusal::kChanged;
        commonErrorPopup1(code,
                          code == refusal::kSignedInElsewhere ? Callback<>(this, &HttpGet::goTitle) : Callback<>());
    }
}

/// The keys that any reply may bring beside its data; a missing one leaves what is stored.
static void storeCommonKeys(const JsonView& body)
{
    Json::Value& tree = storeTree();
    const auto replace = [&](const char* key, bool emptyListToo = false) {
        const JsonView fresh = body.at(key);
        if (!fresh.empty() || (emptyListToo && fresh.isList()))
            tree[key] = fresh.json();
    };
    const auto replaceKeepingOld = [&](const char* key, const char* old) {
        if (body.at(key).empty())
            return;
        if (!store(key).empty())
            tree[old] = tree[key];
        tree[key] = body.at(key).json();
    };
    replace("ntf2");
    replace("special");
    replace("event_pkg", true);
    replace("event_pkg2");
    replace("crystal_pack", true);
    replace("dropevent");
    replaceKeepingOld("league", "prev_league");
    replaceKeepingOld("vsevent", "prev_vsevent");

    const JsonView daily = body.at("dailyevent");
    calendar().dailyEventCode = daily.at("code").integer();
    calendar().dailyEventValue = daily.at("value").integer();
    if (!daily.at("left").empty())
        calendar().dailyEventLeft = daily.at("left").integer();
}

static void storeEmpire(const JsonView& info)
{
    storeTree()["info"] = withUntoldNews(info.json());
    // Without a race war there is nothing to show in the mission that leads to it.
    const JsonView mission = store("info.tutorial_mission");
    if (store("info.rws.status").number() == 0 && mission.at("status").number() == 1 && mission.at("id").id() == 1201)
        setStore("info.tutorial_mission.id", 0);
}

void HttpGet::merge(const Reply& reply)
{
    const JsonView body = reply.body();
    storeCommonKeys(body);
    if (!body.at("info").empty()) {
        if (!tellsOfAnotherEmpire(reply.id())) {
            mBalanceUnsure = false;
            storeEmpire(body.at("info"));
        }
        if (!body("info.user").empty())
            platformModule().leaderboardUpdate(body("info.user.planet_point").integer());
        features::readTutorialMission();
        features::refreshTopBar();
    }
    mergeNotices(body, reply.id());
    features::refreshHubNotices();
    news().awaitNotices();
}

void HttpGet::mergeNotices(const JsonView& body, const std::string& id)
{
    const JsonView fresh = body.at("ntf"), old = store("ntf");
    if (fresh.empty())
        return;
    const bool oneMore =
        old.has("mission") && fresh.has("mission") && old.at("mission").number() < fresh.at("mission").number();
    const bool wasLost = std::exchange(mNewsLost, false);
    const bool isNews = id != "C01000" && (wasLost || id != "C01200"); // a sign-in may be another player's
    if (oneMore && isNews && !news().checkTutorialMissionComplete()) {
        if (isBattleReply(id)) {
            news().missionCompleteDeferred = true;
        } else {
            news().missionCompletePending = true;
            if (!isRoundUnderWay()) // else with the other notices
                news().showMissionCompletePopup();
        }
    }
    storeTree()["ntf"] = fresh.json();
}

// --- The server's status page ---

bool HttpGet::showNotice(const HttpResponse& response)
{
    bool isNotice = false;
    mServerCheckLog = readServerStatus(response, isNotice);
    if (isNotice)
        commonPopup1({.body = mServerCheckLog, .isError = true});
    return isNotice;
}

/// The player's server's message when it has one, else a line for the log.
std::string HttpGet::readServerStatus(const HttpResponse& response, bool& isNotice)
{
    static constexpr const char* kMarker = "///////";
    static constexpr const char* kLanguages[] = {"eng", "kor", "rus", "deu", "jpn", "spa", "chn", "twn"};
    const Session& state = session();
    const bool live = state.serverType != 0 && state.serverType != 2;
    const std::string server = format(live ? "%03d" : "test%03d", state.serverId);

    if (!response.succeeded)
        return format("response failed HTTP Status Code=%d : %s", response.status, response.error.c_str());
    const size_t first = response.body.find(kMarker), last = response.body.rfind(kMarker);
    if (first == std::string::npos)
        return "cannot find first ///////";
    const size_t start = first + std::strlen(kMarker);
    if (last < start)
        return "cannot find last ///////";
    std::string errors;
    const std::optional<Json::Value> page = parseJson(response.body.substr(start, last - start), &errors);
    if (!page)
        return "json error " + errors;

    int index = 0;
    for (const JsonView entry : JsonView(*page).at("server_list")) {
        const std::string name = entry.at("name").text();
        if (name.empty())
            return format("server_list %d [name] not found", index);
        if (name == server) {
            const int language = state.languageIndex >= 0 && state.languageIndex < 8 ? state.languageIndex : 0;
            std::string message = entry.at(kLanguages[language]).text();
            if (message.empty() && !entry.has("eng"))
                return format("server_list %d [eng] not found", index);
            if (message.empty())
                message = entry.at("eng").text();
            isNotice = !message.empty() && !isOneOf(message, {"ok", "OK", "oK", "Ok"});
            return isNotice ? message : server + " server is " + message;
        }
        ++index;
    }
    return server + " server message not found";
}

void HttpGet::onRecvRefreshMission(const HttpResponse& response)
{
    std::optional<Json::Value> body = parseJson(bodyText(response));
    if (!hasArrived(response) || !body)
        return;
    const Reply reply = Reply::made(std::move(*body));
    if (!reply.is("C08000"))
        return;
    reply.keep();
    if (runningScene() && runningScene()->tag() == tags::kHub)
        features::refreshHubNotices();
}

void HttpGet::refreshBalance()
{
    mBalanceUnsure = true;
    mainScheduler().schedule(Callback<float>(this, &HttpGet::askForBalance), 1, kForever, 0);
}

/// Two pages tell it: in the shop that of the prices, which may have changed as well. The answer also shows that the
/// server is there, so a page that is owed itself isn't asked for.
void HttpGet::askForBalance(float)
{
    const bool isSeen = stage().mainTop || !mQueue.empty(); // a battle has no top bar, but may await its reward
    const std::string owed = mQueue.empty() ? "" : mQueue.front().id;
    const bool withPrices = owed == "A01200" || (offers().inShop && owed != "A12820");
    if (!mBalanceUnsure)
        mainScheduler().cancel(Callback<float>(this, &HttpGet::askForBalance));
    else if (isSeen && withPrices)
        requestShopPrices({&recharges(), &Recharges::receivePrices}, {.unasked = true});
    else if (isSeen)
        requestStatus({this, features::refreshHubNotices}, {.unasked = true});
}

void HttpGet::goTitle()
{
    features::restartAtLoading();
}
