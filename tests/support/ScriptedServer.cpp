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

    const HttpResponse response =
        turnsAway(request) ? HttpResponse{.succeeded = true, .status = 200, .body = R"({"err": "999", "data": {}})"}
                           : answerTo(request);
    if (mHolds && !request.id.empty())
        mHeld.emplace_back(sent, response);
    else
        http().answer(sent, response);
}

bool ScriptedServer::turnsAway(const PracticeRequest& request)
{
    if (!mTurnedAway || request.id.empty() || (!mTurnedAway->empty() && *mTurnedAway != request.id))
        return false;
    mTurnedAway.reset();
    return true;
}

HttpResponse ScriptedServer::answerTo(const PracticeRequest& request)
{
    HttpResponse response;
    response.body = mWorld.answer(request);
    response.succeeded = !response.body.empty();
    response.status = response.succeeded ? 200 : 404;
    if (const auto found = mScripts.find(keyOf(request)); found != mScripts.end())
        Script(found->second)(request, response); // a script may replace itself
    else if (!request.id.empty() && !mWorld.knows(request))
        ADD_FAILURE() << "The practice galaxy has no answer to " << request.id;
    if (everyAnswer)
        everyAnswer(request, response);
    return response;
}

void ScriptedServer::release()
{
    mHolds = false;
    for (const auto& [request, response] : std::exchange(mHeld, {}))
        http().answer(request, response);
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
    change(id, [data](Json::Value& body) {
        body["err"] = "100";
        body["data"] = data;
    });
}

void ScriptedServer::refuse(const std::string& id, const std::string& error)
{
    send(id, R"({"rc": "C)" + id.substr(1) + R"(", "err": ")" + error + R"(", "data": {}})");
}

void ScriptedServer::send(const std::string& id, const std::string& body)
{
    script(id, [body](const PracticeRequest&, HttpResponse& response) {
        response = {.succeeded = true, .status = 200, .body = body};
    });
}

void ScriptedServer::fail(const std::string& id)
{
    script(id, [](const PracticeRequest&, HttpResponse& response) { response = {.error = "Connection refused"}; });
}

Requests ScriptedServer::newRequests()
{
    Requests ids;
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
