/*
 * Answers the program's HTTP traffic in place of a network. A request is split into its parts,
 * written down and answered at once by the practice galaxy, a script or both. The finished answer
 * then goes out directly, if it is a file, or joins a queue that is delivered in order as the
 * galaxy's clock moves on. The galaxy therefore changes when it is asked, not when the reply
 * arrives.
 */
#include "tests/support/ScriptedServer.h"

#include "practice/world/Request.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>

namespace
{
World::Settings galaxyAt(std::function<int64_t()> clock)
{
    World::Settings galaxy = practiceGalaxy();
    galaxy.clock = std::move(clock);
    return galaxy;
}

// Scripts, counts and searches share this key. A path without a slash serves whole, since npos + 1
// is 0.
std::string keyOf(const PracticeRequest& request)
{
    return request.id.empty() ? request.path.substr(request.path.rfind('/') + 1) : request.id;
}
} // namespace

Json::Value json(const std::string& text)
{
    Json::Value value;
    EXPECT_TRUE(Json::Reader().parse(text, value)) << "no JSON: " << text;
    return value;
}

// A value is visited before its inside, so whatever `visit` puts there is walked through as well.
void eachField(Json::Value& tree, const std::function<void(const std::string& name, Json::Value& value)>& visit)
{
    for (auto field = tree.begin(); field != tree.end(); ++field) {
        visit(field.name(), *field);
        eachField(*field, visit);
    }
}

ScriptedServer::ScriptedServer(std::function<int64_t()> clock) : mWorld(galaxyAt(std::move(clock)))
{
    http().setStandIn([this](const HttpRequest& request) { asked(request); });
}

ScriptedServer::~ScriptedServer()
{
    http().setStandIn(nullptr);
}

void ScriptedServer::asked(const HttpRequest& sent)
{
    const size_t host = sent.address.find("//") + 2, path = std::min(sent.address.find('/', host), sent.address.size());
    const PracticeRequest request =
        readRequest(sent.address.substr(path), sent.body, sent.address.substr(std::min(host, path), path - host));
    mAsked.push_back(request);

    const Rule* rule = ruleFor(request);
    // Copied now, because the script run by answerTo() may replace or erase its own rule.
    const int seconds = rule ? rule->seconds : 0;
    // A request turned away skips the galaxy, its script and `everyAnswer`. The transfer itself
    // succeeds; the refusal is in the envelope.
    const HttpResponse response =
        turnsAway(request) ? HttpResponse{.succeeded = true, .status = 200, .body = R"({"err": "999", "data": {}})"}
                           : answerTo(request);
    if (request.id.empty())
        return http().answer(sent, response);
    // In an empty queue the wait starts now; otherwise it starts when the reply ahead has gone.
    if (mWaiting.empty())
        mFirstSince = mWorld.now();
    mWaiting.push_back({sent, response, seconds});
    timePassed();
}

void ScriptedServer::timePassed()
{
    // With a 15-second reply asked for at 100 and a plain one behind it, both go out at 115: the
    // second needs 0 seconds from then.
    while (!mHolds && !mWaiting.empty() && mWorld.now() >= mFirstSince + mWaiting.front().seconds) {
        // Taken off the queue before it is answered, so a request made during the answer doesn't
        // meet it again.
        const Waiting done = std::move(mWaiting.front());
        mWaiting.pop_front();
        mFirstSince = mWorld.now();
        http().answer(done.request, done.response);
    }
}

bool ScriptedServer::turnsAway(const PracticeRequest& request)
{
    // A file leaves the pending refusal in place for the next request with an id.
    if (!mTurnedAway || request.id.empty() || (!mTurnedAway->empty() && *mTurnedAway != request.id))
        return false;
    mTurnedAway.reset();
    return true;
}

const ScriptedServer::Rule* ScriptedServer::ruleFor(const PracticeRequest& request) const
{
    auto found = mScripts.find(keyOf(request));
    if (found == mScripts.end() && !request.id.empty())
        found = mScripts.find("");
    return found == mScripts.end() ? nullptr : &found->second;
}

HttpResponse ScriptedServer::answerTo(const PracticeRequest& request)
{
    HttpResponse response;
    const Rule* rule = ruleFor(request);
    if (!rule || rule->isForGalaxy)
        response.body = mWorld.answer(request);
    // An empty body counts as not found; a script may still overwrite that.
    response.succeeded = !response.body.empty();
    response.status = response.succeeded ? 200 : 404;
    if (const auto script = rule ? rule->script : nullptr) // held, since a script may replace itself
        (*script)(request, response);
    else if (!request.id.empty() && !mWorld.knows(request))
        ADD_FAILURE() << "The practice galaxy has no answer to " << request.id;
    if (everyAnswer)
        everyAnswer(request, response);
    return response;
}

void ScriptedServer::release()
{
    mHolds = false;
    // The queue is emptied first, so requests made by these answers join a new one. Remaining
    // seconds are ignored.
    for (const Waiting& waiting : std::exchange(mWaiting, {}))
        http().answer(waiting.request, waiting.response);
}

void ScriptedServer::change(const std::string& id, std::function<void(Json::Value&)> edit)
{
    script(id, [edit](const PracticeRequest&, HttpResponse& response) {
        Json::Value body = json(response.body);
        edit(body);
        response.body = body.toStyledString();
    });
}

void ScriptedServer::reply(const std::string& id, const Json::Value& data)
{
    // The rest of the galaxy's envelope stays, so its reply must be JSON.
    change(id, [data](Json::Value& body) {
        body["err"] = "100";
        body["data"] = data;
    });
}

void ScriptedServer::refuse(const std::string& id, const std::string& error)
{
    refuseLate(id, error);
    // Must follow refuseLate(), since script() replaces the whole rule and would set this back to
    // true.
    mScripts[id].isForGalaxy = false;
}

void ScriptedServer::refuseLate(const std::string& id, const std::string& error)
{
    script(id, [error](const PracticeRequest& request, HttpResponse& response) {
        // "A13001" is answered as "C13001", by the id asked for, so this also works in a rule for
        // "".
        const std::string body = R"({"rc": "C)" + request.id.substr(1) + R"(", "err": ")" + error + R"(", "data": {}})";
        response = {.succeeded = true, .status = 200, .body = body};
    });
}

void ScriptedServer::send(const std::string& id, const std::string& body)
{
    script(id, [body](const PracticeRequest&, HttpResponse& response) {
        response = {.succeeded = true, .status = 200, .body = body};
    });
}

void ScriptedServer::answerStatusPage(const std::string& message)
{
    send("A00000", R"(///////{"server_list": [{"name": "001", "eng": ")" + message + R"("}]}///////)");
}

void ScriptedServer::fail(const std::string& id)
{
    script(id, [](const PracticeRequest&, HttpResponse& response) { response = {.error = "Connection refused"}; });
}

void ScriptedServer::hang(const std::string& id)
{
    constexpr int kPatience = 15;
    script(id, [](auto&, HttpResponse& response) { response = {.error = "Timeout was reached"}; });
    mScripts[id].isForGalaxy = false;
    mScripts[id].seconds = kPatience;
}

Requests ScriptedServer::newRequests()
{
    Requests ids;
    // Files are passed over but still count as told.
    for (; mTold < mAsked.size(); ++mTold)
        if (!mAsked[mTold].id.empty())
            ids.push_back(mAsked[mTold].id);
    return ids;
}

int ScriptedServer::count(const std::string& id) const
{
    return static_cast<int>(std::ranges::count(mAsked, id, keyOf));
}

PracticeRequest ScriptedServer::last(const std::string& id) const
{
    const auto found = std::ranges::find(mAsked.rbegin(), mAsked.rend(), id, keyOf);
    return found == mAsked.rend() ? PracticeRequest() : *found;
}
