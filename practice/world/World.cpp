/*
 * Runs the practice galaxy: it keeps the empires and accounts, answers requests with JSON and
 * writes everything to the save file. A request passes from answer to decide, which sends it
 * either to a gate answer, which works on the whole world, or to an empire whose time is first
 * brought up to now. Features take part by entering their answers and hooks in registers while the
 * program starts. After an answer the galaxy is saved, and if that fails, whatever the request
 * changed is taken back. The public ways in, answer and change, hold one lock, so requests are
 * handled one after the other.
 */
#include "practice/world/World.h"

#include "engine/services/KeptFile.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/WebPages.h"

#include <chrono>
#include <filesystem>
#include <set>
#include <utility>

// Stops the program at once. Since decide looks among the gate answers first, an id in both
// registers would leave the empire's answer unreachable without a word.
void claimedTwice(const std::string& name)
{
    std::fprintf(stderr, "Two files lay claim to %s\n", name.c_str());
    std::abort();
}

Answers::Answers(std::initializer_list<std::pair<const char*, Answer>> answers)
{
    // Tables in different files are built in no fixed order, so this constructor and that of
    // GateAnswers each check the other's register: whichever comes second finds the clash.
    for (const auto& [id, answer] : answers) {
        if (GateAnswers::known().contains(id))
            claimedTwice(id);
        enterOnce(known(), id, answer);
    }
}

// The map lives inside the function so that it exists as soon as the first table enters itself,
// whatever order the files' static objects are built in.
std::map<std::string, Answers::Answer>& Answers::known()
{
    static std::map<std::string, Answer> answers;
    return answers;
}

GateAnswers::GateAnswers(std::initializer_list<std::pair<const char*, Answer>> answers)
{
    for (const auto& [id, answer] : answers) {
        if (Answers::known().contains(id))
            claimedTwice(id);
        enterOnce(known(), id, answer);
    }
}

std::map<std::string, GateAnswers::Answer>& GateAnswers::known()
{
    static std::map<std::string, Answer> answers;
    return answers;
}

static constexpr int kReactorCell = 121; // the game offers to use one when action points run out
static const char* const kStatusPage = "A00000";

static int64_t realTime()
{
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

static std::string toText(const Json::Value& value)
{
    // No indentation puts everything on one line, and emitUTF8 leaves letters beyond ASCII as they
    // are instead of escaping them.
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    writer["emitUTF8"] = true;
    return Json::writeString(writer, value);
}

// "A02320" is answered as "C02320". The id must not be empty, as substr(1) would throw; knows and
// answer check its form beforehand.
static std::string replyId(const PracticeRequest& request)
{
    return "C" + request.id.substr(1);
}

static bool isRequestId(const std::string& id)
{
    return id.size() == 6 && id[0] == 'A' && id.find_first_not_of("0123456789", 1) == std::string::npos;
}

/// Objects are joined member by member; anything else is replaced.
static void merge(Json::Value& tree, const Json::Value& more)
{
    // A name that tree lacks comes up as null and takes the new value whole. Arrays are replaced
    // too, not joined.
    if (!tree.isObject() || !more.isObject())
        tree = more;
    else
        for (const std::string& name : more.getMemberNames())
            merge(tree[name], more[name]);
}

static void beginFeatures(Empire& empire)
{
    if (!empire.has("founded"))
        empire["founded"] = whole(empire.now());
    for (const auto& [feature, steps] : FeatureHooks::known()) {
        // Each feature begins once per empire. As restore comes through here as well, a feature
        // that is newer than the save begins in the old empire too.
        if (!steps.begin || empire["begun"].isMember(feature))
            continue;
        empire["begun"][feature] = true;
        steps.begin(empire);
    }
}

/// An empire's time never goes back: what waits for the next day or round would wait as much longer. On a device whose
/// clock was ahead and is set right it goes on from where it was, until that clock has come round to it. One that was
/// behind is seldom set right to the second: when it has all but come round, it counts as right.
static int64_t timeFor(Empire& empire, int64_t device)
{
    // Say the empire stands at 10000 and the device is set back to 4000: the empire stays at 10000
    // and 6000 is noted as ahead. At 4100 on the device it goes on to 10100. If the device is next
    // seen at 9900, the gap of 200 is below 6000 / 20 = 300, so the empire waits at 10100 until
    // the device has passed it.
    const int64_t before = empire.now(), ahead = empire.tree()["clock_ahead"].asInt64();
    const bool isSetRight = before - device < ahead / 20;
    const int64_t next = std::max(isSetRight ? device : device + ahead, before);
    const bool goesOn = device < before && std::in_range<uint32_t>(next); // beyond that, the save is damaged
    empire["clock_ahead"] = whole(goesOn ? next - device : 0);
    return goesOn ? next : device;
}

/// Lets time pass in stretches in which the yields stay the same. All that lies more than a year back is a single one:
/// a save without its time would take minutes.
static void passTime(Empire& empire, int64_t device)
{
    constexpr int64_t kYear = 365 * 86400;
    const int64_t now = timeFor(empire, device);
    // This jump runs no feature hooks, so the features are told of a year at most.
    if (empire.now() < now - kYear)
        empire.passTime(now - kYear);
    int64_t until = 0;
    do {
        // With the empire at 400, now at 1000 and an ending at 700, this makes two stretches of
        // 300 seconds. The loop runs at least once, so the hooks are called even when no time has
        // passed.
        until = std::min(now, empire.nextEnding());
        // Taken before empire.passTime moves the empire's clock. An ending that already lies
        // behind gives 0, not a negative stretch.
        const int64_t seconds = std::max<int64_t>(until - empire.now(), 0);
        empire.passTime(until);
        for (const auto& [feature, steps] : FeatureHooks::known())
            if (steps.passTime)
                steps.passTime(empire, seconds);
        // Comes after the hooks, so that they still see the boosters that held during the stretch.
        // The loop relies on it to clear what has ended; otherwise nextEnding would name the same
        // moment again.
        empire.endBoosters();
    } while (until != now);
}

// mTables reads the folder from the member mSettings, as the parameter has been moved from;
// mSettings must therefore be declared before mTables in the class.
World::World(Settings settings) : mSettings(std::move(settings)), mTables(mSettings.dataFolder)
{
    // Set before the save is read, because restore already lets time pass up to now.
    if (!mSettings.clock)
        mSettings.clock = realTime;
    if (!mSettings.saveFile.empty())
        readKeptFile(mSettings.saveFile, [this](const std::string& text) { return restore(text); });
    if (!mSettings.hasVeteran || mEmpires.contains(kVeteran))
        return;
    if (mEmpires.empty()) // in a galaxy that is played in, nobody shall come upon him
        mAccounts.settle(Accounts::kFirstComer, 1, kVeteran);
    settle(kVeteran, startData(kVeteran));
}

Json::Value World::startData(int64_t empireId) const
{
    const std::string who = empireId == kVeteran ? "veteran" : "newcomer";
    Json::Value tree = load("world/" + who);
    // Folders are listed in no fixed order; the set sorts the names, so that where two files give
    // the same value, the later name wins on every device. With the error code, a folder that
    // can't be opened counts as empty instead of throwing.
    std::set<std::string> features;
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(mSettings.startFolder + "/startdata", error))
        if (file.path().extension() == ".json")
            features.insert(file.path().stem());
    for (const std::string& feature : features) {
        const Json::Value more = load("startdata/" + feature);
        // "both" goes first, so what is meant for this kind of player overrides it.
        for (const std::string& owner : {std::string("both"), who})
            if (more.isMember(owner))
                merge(tree, more[owner]);
    }
    return tree;
}

void World::settle(int64_t empireId, Json::Value start)
{
    // Starts the empire's clock at now, so that it has no past to catch up on.
    start["info"]["time"] = whole(now());
    Json::Value items;
    start.removeMember("items", &items);
    Empire& empire = mEmpires.emplace(empireId, Empire(std::move(start), mTables)).first->second;
    // The items are handed over through addItem and not left in the tree. Only the difference is
    // added: if 5 are listed and the empire already has 2, it gets 3 more.
    for (const std::string& id : items.getMemberNames())
        empire.addItem(std::stoi(id), items[id].asInt64() - empire.itemNumber(std::stoi(id)));
    beginFeatures(empire);
}

/// An empire saved by an older game gets the parts that have come since.
static Json::Value completed(Json::Value tree, const Json::Value& start)
{
    // Only whole parts at the top are filled in; a saved part stays as it is, even if the start
    // data has more in it by now. "items" is left out because settle never leaves it in an
    // empire's tree.
    for (const std::string& part : start.getMemberNames())
        if (!tree.isMember(part) && part != "items")
            tree[part] = start[part];
    return tree;
}

/// Cuts numbers that no player can reach, so that sums and products with them don't overflow.
static void capNumbers(Json::Value& tree)
{
    constexpr double kMost = 1e12;
    if (tree.isNumeric() && std::abs(tree.asDouble()) > kMost)
        tree = whole(static_cast<int64_t>(std::copysign(kMost, tree.asDouble())));
    // A number or text has no inner values, so the descent ends there.
    for (Json::Value& inner : tree)
        capNumbers(inner);
}

bool World::restore(const std::string& text)
try {
    // Text that can't be parsed becomes null, which has no "empires" and is turned down below.
    Json::Value saved = parseJson(text).value_or(Json::Value());
    capNumbers(saved["empires"]);
    if (!saved["empires"].isObject() || saved["empires"].empty() || !Accounts::isSound(saved["accounts"]))
        return false;
    for (const std::string& key : saved["empires"].getMemberNames()) {
        const int64_t id = std::atoll(key.c_str());
        Empire restored = Empire::restored(completed(saved["empires"][key], startData(id)), mTables);
        // A feature must have begun before its passTime hook is run on the empire.
        beginFeatures(restored);
        passTime(restored, now());
        mEmpires.emplace(id, std::move(restored));
    }
    // Replaced only when all empires have been restored. If one throws, the accounts stay as they
    // were and the empires read so far are dropped below, so no half-read galaxy remains.
    mAccounts = Accounts(saved["accounts"]);
    return true;
} catch (const std::exception& fault) { // something in it is of another kind, or no number
    logLine("The practice galaxy can't use what was saved: %s", fault.what());
    mEmpires.clear();
    return false;
}

bool World::save() const
{
    // Nothing to save counts as success; otherwise decide would take back every change in a galaxy
    // without a save file.
    if (mSettings.saveFile.empty() || mEmpires.empty())
        return true;
    Json::Value saved;
    saved["accounts"] = mAccounts.tree();
    for (const auto& [id, empire] : mEmpires)
        saved["empires"][std::to_string(id)] = empire.tree();
    const bool isSaved = writeKeptFile(mSettings.saveFile, toText(saved));
    if (!isSaved)
        logLine("The practice galaxy can't be saved");
    return isSaved;
}

Json::Value World::load(const std::string& name) const
{
    const std::string text = contentOf(mSettings.startFolder + "/" + name + ".json");
    std::string faults;
    const std::optional<Json::Value> content = parseJson(text, &faults);
    // Empty text gives null without a word; only text that is there but can't be parsed is worth a
    // log line.
    if (!content && !text.empty())
        logLine("%s.json of the practice galaxy can't be read: %s", name.c_str(), faults.c_str());
    return content.value_or(Json::Value());
}

Empire* World::empire(int64_t id)
{
    const auto found = mEmpires.find(id);
    if (found == mEmpires.end())
        return nullptr;
    // Every look-up brings the empire up to now, so callers never see a stale state.
    passTime(found->second, now());
    return &found->second;
}

int64_t World::found(int server, const std::string& name, int race, const std::string& account)
{
    // One above the highest id, and above kVeteran even if the veteran isn't there, so a newcomer
    // never gets his id. Rising ids are also what decideAtGate relies on to undo a founding.
    const int64_t id = std::max(kVeteran, mEmpires.empty() ? 0 : mEmpires.rbegin()->first) + 1;
    Json::Value start = startData(id);
    start["info"]["user"]["e_id"] = static_cast<Json::Int64>(id);
    start["info"]["user"]["e_name"] = name;
    start["info"]["user"]["r_id"] = race;
    settle(id, std::move(start));
    mAccounts.settle(account, server, id);
    return id;
}

bool World::knows(const PracticeRequest& request) const
{
    if (!isRequestId(request.id))
        return false;
    // A request without an answer of its own is still known if some empire holds the matching "C"
    // part, which decideFor then sends as it stands.
    return request.id == kStatusPage || GateAnswers::known().contains(request.id) ||
           Answers::known().contains(request.id) ||
           std::ranges::any_of(mEmpires, [&](const auto& entry) { return entry.second.has(replyId(request)); });
}

PracticeReply World::decideFor(Empire& empire, const PracticeRequest& request, const Json::Value& before)
{
    PracticeReply reply;
    const std::string id = replyId(request);
    // A feature's own answer goes first, then the stored part. If there is neither, the exception
    // is caught in decide, which logs it and refuses.
    if (const auto answer = Answers::known().find(request.id); answer != Answers::known().end())
        reply = answer->second(empire, request);
    else if (reply.data = empire.has(id) ? empire[id.c_str()] : Json::Value(); reply.data.isNull())
        throw std::runtime_error("it has no answer");
    if (reply.error != refusal::kNone)
        return reply;
    // Compared before the hooks and the counts below change the tree, so those don't turn a
    // question into an action. It matters when saving fails: a question is answered all the same.
    reply.isOnlyAQuestion |= empire.tree() == before;
    for (const auto& [feature, steps] : FeatureHooks::known())
        if (steps.afterAnswer)
            steps.afterAnswer(empire, request, reply);

    // The player's state and the notices go with every reply; what has just happened is told once.
    empire.info()["resource"]["ap"]["num"] = whole(empire.itemNumber(kReactorCell));
    empire.info()["user"]["hero_num"] = empire["C16000"]["hero_list"].size();
    for (const char* part :
         {"info", "ntf", "ntf2", "special", "event_pkg", "event_pkg2", "dailyevent", "dropevent", "league"})
        if (empire.has(part) && !reply.more.isMember(part))
            reply.more[part] = empire[part];
    // Must stay after the loop that copies "info" into the reply, or the news would be gone before
    // it is told.
    for (const char* news : {"level_up", "hero_level", "title_up"})
        empire.info().removeMember(news);
    return reply;
}

PracticeReply World::decideAtGate(const GateAnswers::Answer& answer, const PracticeRequest& request)
{
    // There is no empire to revert here, so the accounts are copied and the empires counted, to
    // undo the answer if it can't be saved.
    const Accounts accounts = mAccounts;
    const size_t empires = mEmpires.size();
    PracticeReply reply = answer(*this, request);
    reply.isOnlyAQuestion |= mAccounts.tree() == accounts.tree() && mEmpires.size() == empires;
    if (reply.error != refusal::kNone || save() || reply.isOnlyAQuestion)
        return reply;
    mAccounts = accounts;
    while (mEmpires.size() > empires) // the last one founded has the highest id
        mEmpires.erase(std::prev(mEmpires.end()));
    return PracticeReply::refuse(refusal::kNotPossible);
}

PracticeReply World::decide(const PracticeRequest& request)
{
    Empire* asking = nullptr;
    Json::Value before;
    const auto takeBack = [&] {
        if (asking && asking->tree() != before)
            asking->revertTo(before);
    };
    try {
        if (const auto gate = GateAnswers::known().find(request.id); gate != GateAnswers::known().end())
            return decideAtGate(gate->second, request);
        if (Empire* known = empire(request.number("eid"))) {
            // Copied after empire() has let time pass, so a refusal takes back the request but not
            // the time. asking is set only afterwards, so takeBack never reverts to a tree that
            // wasn't copied.
            before = known->tree();
            asking = known;
            PracticeReply reply = decideFor(*asking, request, before);
            if (reply.error == refusal::kNone && !save() && !reply.isOnlyAQuestion)
                reply = PracticeReply::refuse(refusal::kNotPossible);
            if (reply.error == refusal::kNone)
                return reply;
            takeBack();
            // Counted after takeBack, so it tells what the player really has left.
            if (!reply.more.isMember("sub"))
                reply.more["sub"] = whole(asking->itemNumber(kReactorCell));
            return reply;
        }
    } catch (const std::exception& fault) {
        logLine("The practice galaxy refuses %s: %s", request.id.c_str(), fault.what());
        takeBack();
    }
    return PracticeReply::refuse(refusal::kNotPossible);
}

std::string World::statusPage() const
{
    Json::Value status;
    for (int server = 0; server <= 3; ++server) {
        for (const char* prefix : {"", "test"}) {
            Json::Value entry;
            entry["name"] = format("%s%03d", prefix, server);
            entry["eng"] = mSettings.notice.empty() ? "ok" : mSettings.notice;
            status["server_list"].append(entry);
        }
    }
    return "<html><body><!--///////" + toText(status) + "///////--></body></html>";
}

// An unknown id is passed over. The edit isn't saved here, but goes into the file with the next
// save.
void World::change(int64_t empireId, const std::function<void(Empire&)>& edit)
{
    const std::lock_guard lock(mOneAtATime);
    if (Empire* found = empire(empireId))
        edit(*found);
}

std::string World::answer(const PracticeRequest& request)
{
    const std::lock_guard lock(mOneAtATime);
    // Asked first, because this id also has the form of a request and would otherwise end up in
    // decide.
    if (request.id == kStatusPage)
        return statusPage();
    if (const WebPages::Page* page = WebPages::at(request.path))
        return (*page)(*this, request);
    if (!isRequestId(request.id)) {
        logLine("The practice galaxy has no page %.200s", request.path.c_str());
        return "";
    }
    PracticeReply reply = decide(request);
    // The extra parts form the base, and the three fields set after them win over any of the same
    // name.
    Json::Value envelope = std::move(reply.more);
    envelope["rc"] = replyId(request);
    envelope["err"] = reply.error;
    envelope["data"] = std::move(reply.data);
    return toText(envelope);
}
