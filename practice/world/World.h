#pragma once

#include "core/Refusals.h"
#include "practice/PracticeRequest.h"
#include "practice/world/Accounts.h"
#include "practice/world/Empire.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <mutex>
#include <string>

class World;

/// A whole number as a reply carries it.
inline Json::Value whole(int64_t value)
{
    return static_cast<Json::Int64>(value);
}

/// Ends the program: two features have laid claim to one name, and the order of linking would decide between them.
[[noreturn]] void claimedTwice(const std::string& name);

template <class Entry> void enterOnce(std::map<std::string, Entry>& table, const std::string& name, Entry entry)
{
    if (!table.emplace(name, std::move(entry)).second)
        claimedTwice(name);
}

/// The answer to a request: data under the reply's id, or a refusal by its error code.
struct PracticeReply {
    Json::Value data = Json::objectValue;
    std::string error = refusal::kNone;
    Json::Value more = Json::objectValue; ///< keys that stand beside "data"
    bool isOnlyAQuestion = false;         ///< answered even when nothing can be saved

    PracticeReply() = default;
    PracticeReply(Json::Value answer) : data(std::move(answer)) {}
    static PracticeReply refuse(const std::string& code)
    {
        PracticeReply reply;
        reply.error = code;
        return reply;
    }
};

/// Answers of one feature by request id: each feature's file holds one table of them.
class Answers
{
public:
    using Answer = std::function<PracticeReply(Empire& empire, const PracticeRequest& request)>;
    Answers(std::initializer_list<std::pair<const char*, Answer>> answers);
    static std::map<std::string, Answer>& known();
};

/// Answers to those who stand at the gate and have no empire yet.
class GateAnswers
{
public:
    using Answer = std::function<PracticeReply(World& world, const PracticeRequest& request)>;
    GateAnswers(std::initializer_list<std::pair<const char*, Answer>> answers);
    static std::map<std::string, Answer>& known();
};

/// The practice galaxy: everything that the client's servers know and decide, without a socket.
class World
{
public:
    /// The first comer's empire, of level 34.
    static constexpr int64_t kVeteran = 1001;

    struct Settings {
        std::string dataFolder;         ///< the made data files: ".../assets/data/ENG"
        std::string startFolder;        ///< "practice": the empires at the start
        int expansionVersion = 31570;   ///< above the game's own 31570: a package to fetch and unpack
        int patchVersion = 31570;       ///< the same for the second package
        bool hasVeteran = true;         ///< else nobody has an empire at the start
        std::string notice;             ///< on the status page, instead of "ok"
        std::function<int64_t()> clock; ///< server time in seconds; the real one when not given
        std::string saveFile;           ///< keeps empires and accounts between runs; without one each run starts afresh
    };

    explicit World(Settings settings);

    /// A request that is refused, throws or can't be saved changes nothing.
    std::string answer(const PracticeRequest& request);
    /// Whether anything answers this request's id; what nothing answers is refused.
    bool knows(const PracticeRequest& request) const;
    /// Changes an empire between two answers, from any thread.
    void change(int64_t empireId, const std::function<void(Empire&)>& edit);

    const Settings& settings() const { return mSettings; }
    Tables& tables() { return mTables; }
    int64_t now() const { return mSettings.clock(); }

    /// The empire with this id, let up to now; null when there is none.
    Empire* empire(int64_t id);
    /// Founds one on a server where the account has none, and gives its id.
    int64_t found(int server, const std::string& name, int race, const std::string& account = Accounts::kFirstComer);
    Accounts& accounts() { return mAccounts; }

private:
    PracticeReply decide(const PracticeRequest& request);
    PracticeReply decideAtGate(const GateAnswers::Answer& answer, const PracticeRequest& request);
    PracticeReply decideFor(Empire& empire, const PracticeRequest& request, const Json::Value& before);
    std::string statusPage() const;
    Json::Value load(const std::string& name) const;
    Json::Value startData(int64_t empireId) const;
    void settle(int64_t empireId, Json::Value start);
    bool restore(const std::string& text);
    bool save() const;

    std::mutex mOneAtATime;
    Settings mSettings;
    Tables mTables;
    std::map<int64_t, Empire> mEmpires;
    Accounts mAccounts;
};
