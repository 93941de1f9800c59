#pragma once

#include "engine/services/Http.h"
#include "practice/world/World.h"

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

using Requests = std::vector<std::string>;

/// Several texts to compare at once: a failure shows which one differs.
template <class... Texts> std::vector<std::string> list(const Texts&... texts)
{
    return {std::string(texts)...};
}

/// JSON from its text; a mistake in it fails the test.
Json::Value json(const std::string& text);
/// Calls `visit` for each member and entry, then for those inside. Entries of a list have no name.
void eachField(Json::Value& tree, const std::function<void(const std::string& name, Json::Value& value)>& visit);

/// The practice galaxy without a socket. It answers every request, unless a test has said otherwise for that request's
/// id or, for pages and files, the last piece of its path ("patch_version.txt"). A script holds until it is replaced.
/// One for the id "" holds for all requests that have none of their own.
class ScriptedServer
{
public:
    static constexpr const char* kAddress = "http://127.0.0.1:20080";
    /// Changes the galaxy's own answer before it goes out.
    using Script = std::function<void(const PracticeRequest& request, HttpResponse& response)>;

    explicit ScriptedServer(std::function<int64_t()> clock);
    ~ScriptedServer();
    World& world() { return mWorld; }

    /// Success with this payload.
    void reply(const std::string& id, const Json::Value& data);
    /// The galaxy doesn't hear of it: nothing changes there.
    void refuse(const std::string& id, const std::string& error);
    /// The galaxy has done it all the same.
    void refuseLate(const std::string& id, const std::string& error);
    /// Changes the galaxy's reply, envelope and all.
    void change(const std::string& id, std::function<void(Json::Value& body)> edit);
    /// These very bytes.
    void send(const std::string& id, const std::string& body);
    /// The status page answers, with this for all players; "ok" tells them nothing.
    void answerStatusPage(const std::string& message = "ok");
    /// The transfer fails.
    void fail(const std::string& id);
    /// No answer within 15 seconds, and the galaxy doesn't hear of it. What is sent meanwhile waits behind it, as in
    /// the real queue.
    void hang(const std::string& id);
    /// What the script counts goes on from one answer to the next.
    void script(const std::string& id, Script script) { mScripts[id] = {std::make_shared<Script>(std::move(script))}; }
    /// The galaxy answers by itself again.
    void forget(const std::string& id) { mScripts.erase(id); }
    /// Applies to every answer, after the script of its id.
    Script everyAnswer;

    /// Refuses the next request, or the next with this id, before the galaxy hears of it: nothing changes there.
    void turnAway(const std::string& id = "") { mTurnedAway = id; }

    /// Replies wait, in their order, until they are released. Files, which have no id, never wait.
    void hold() { mHolds = true; }
    void release();
    bool holds() const { return mHolds; }
    /// Sends replies that have waited long enough; called in each frame.
    void timePassed();

    /// The ids that were asked since the last call.
    Requests newRequests();
    int count(const std::string& id) const;
    /// The latest request with this id; an empty one when there was none.
    PracticeRequest last(const std::string& id) const;

private:
    void asked(const HttpRequest& request);
    bool turnsAway(const PracticeRequest& request);
    HttpResponse answerTo(const PracticeRequest& request);

    struct Rule {
        std::shared_ptr<Script> script;
        bool isForGalaxy = true;
        int seconds = 0; // until it answers
    };
    struct Waiting {
        HttpRequest request;
        HttpResponse response;
        int seconds;
    };
    const Rule* ruleFor(const PracticeRequest& request) const;

    World mWorld;
    std::map<std::string, Rule> mScripts;
    std::vector<PracticeRequest> mAsked;
    size_t mTold = 0;
    std::optional<std::string> mTurnedAway;
    bool mHolds = false;
    std::deque<Waiting> mWaiting; // the first is being answered
    int64_t mFirstSince = 0;
};
