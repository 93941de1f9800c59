#include "practice/world/World.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "practice/world/Hub.h"
#include "practice/world/Missions.h"
#include "practice/world/Package.h"

#include <chrono>
#include <fstream>
#include <sstream>

Answers::Answers(std::initializer_list<std::pair<const char*, Answer>> answers)
{
    known().insert(answers.begin(), answers.end());
}

std::map<std::string, Answers::Answer>& Answers::known()
{
    static std::map<std::string, Answer> answers;
    return answers;
}

GateAnswers::GateAnswers(std::initializer_list<std::pair<const char*, Answer>> answers)
{
    known().insert(answers.begin(), answers.end());
}

std::map<std::string, GateAnswers::Answer>& GateAnswers::known()
{
    static std::map<std::string, Answer> answers;
    return answers;
}

static const int kReactorCell = 121;
static const int64_t kVeteran = 1001;

static int64_t realTime()
{
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}

static std::string toText(const Json::Value& value)
{
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    writer["emitUTF8"] = true;
    return Json::writeString(writer, value);
}

World::World(Settings settings) : mSettings(std::move(settings)), mTables(mSettings.dataFolder)
{
    if (!mSettings.clock)
        mSettings.clock = realTime;
    if (restore())
        return;
    Json::Value veteran = load("world/veteran");
    veteran["info"]["time"] = static_cast<Json::Int64>(now());
    mEmpires.emplace(kVeteran, Empire(std::move(veteran), mTables));
    mAccounts.settle(Accounts::kFirstComer, 1, kVeteran);
}

bool World::restore()
{
    std::ifstream file(mSettings.saveFile);
    if (!file)
        return false;
    Json::Value saved;
    std::string faults;
    if (!Json::parseFromStream(Json::CharReaderBuilder(), file, &saved, &faults) || !saved.isObject() ||
        !saved["empires"].isObject() || !saved["accounts"].isObject()) {
        logLine("The saved practice galaxy can't be read: it starts afresh");
        return false;
    }
    for (const std::string& key : saved["empires"].getMemberNames()) {
        const int64_t id = std::atoll(key.c_str());
        Json::Value& tree = saved["empires"][key];
        // An empire saved by an older game gets the parts that have come since.
        const Json::Value start = load(id == kVeteran ? "world/veteran" : "world/newcomer");
        for (const std::string& part : start.getMemberNames())
            if (!tree.isMember(part))
                tree[part] = start[part];
        mEmpires.emplace(id, Empire::restored(std::move(tree), mTables));
    }
    mAccounts = Accounts(saved["accounts"]);
    return true;
}

void World::save() const
{
    if (mSettings.saveFile.empty())
        return;
    Json::Value saved;
    saved["accounts"] = mAccounts.tree();
    for (const auto& [id, empire] : mEmpires)
        saved["empires"][std::to_string(id)] = empire.tree();
    if (!files().write(mSettings.saveFile, toText(saved)))
        logLine("The practice galaxy can't be saved");
}

Json::Value World::load(const std::string& name) const
{
    Json::Value content;
    std::ifstream file(mSettings.startFolder + "/" + name + ".json");
    std::string faults;
    if (file && !Json::parseFromStream(Json::CharReaderBuilder(), file, &content, &faults))
        logLine("%s.json of the practice galaxy can't be read: %s", name.c_str(), faults.c_str());
    return content;
}

Empire* World::empire(int64_t id)
{
    const auto found = mEmpires.find(id);
    if (found == mEmpires.end())
        return nullptr;
    found->second.passTime(now());
    return &found->second;
}

int64_t World::found(int server, const std::string& name, int race, const std::string& account)
{
    const int64_t id = kVeteran + static_cast<int64_t>(mEmpires.size());
    Json::Value start = load("world/newcomer");
    start["info"]["time"] = static_cast<Json::Int64>(now());
    start["info"]["user"]["e_id"] = static_cast<Json::Int64>(id);
    start["info"]["user"]["e_name"] = name;
    start["info"]["user"]["r_id"] = race;
    mEmpires.emplace(id, Empire(std::move(start), mTables));
    mAccounts.settle(account, server, id);
    return id;
}

PracticeReply World::decide(const PracticeRequest& request)
{
    const auto gate = GateAnswers::known().find(request.id);
    if (gate != GateAnswers::known().end())
        return gate->second(*this, request);

    Empire* empire = this->empire(request.number("eid"));
    if (!empire)
        return PracticeReply::refuse("105");
    PracticeReply reply;
    const std::string id = "C" + request.id.substr(1);
    const auto answer = Answers::known().find(request.id);
    if (answer != Answers::known().end()) {
        reply = answer->second(*empire, request);
    } else if (empire->has(id)) {
        reply.data = (*empire)[id.c_str()];
    } else {
        const bool plain = id.find_first_not_of("C0123456789") == std::string::npos;
        reply.data = plain ? load("replies/" + id) : Json::Value();
        if (reply.data.isNull()) {
            logLine("The practice galaxy has no answer to %s", request.id.c_str());
            reply.data = Json::objectValue;
        }
    }
    empire->info()["resource"]["ap"]["num"] = static_cast<Json::Int64>(empire->itemNumber(kReactorCell));
    if (reply.error != "100") {
        // The offer that follows a shortage of action points tells how many cells are left.
        reply.more["sub"] = empire->info()["resource"]["ap"]["num"];
        return reply;
    }
    countForMissions(*empire, request);

    // The player's state and the notices go with every reply; what has just happened is told once.
    for (const char* part :
         {"info", "ntf", "ntf2", "special", "event_pkg", "event_pkg2", "dailyevent", "dropevent", "league"})
        if (empire->has(part))
            reply.more[part] = (*empire)[part];
    for (const char* news : {"level_up", "hero_level", "title_up"})
        empire->info().removeMember(news);
    return reply;
}

/// Files and pages that have no reply around them.
bool World::page(const PracticeRequest& request, std::string& content)
{
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    if (request.id == "A00000") {
        Json::Value status;
        for (int server = 0; server <= 3; ++server) {
            for (const char* prefix : {"", "test"}) {
                Json::Value entry;
                entry["name"] = format("%s%03d", prefix, server);
                entry["eng"] = mSettings.notice.empty() ? "ok" : mSettings.notice;
                status["server_list"].append(entry);
            }
        }
        content = "<html><body><!--///////" + toText(status) + "///////--></body></html>";
    } else if (name == "expansion_version.txt") {
        content = std::to_string(mSettings.expansionVersion);
    } else if (name == "patch_version.txt") {
        content = std::to_string(mSettings.patchVersion);
    } else if (name == "expansion.zip") {
        content = makePackage({{"expansion.txt", std::to_string(mSettings.expansionVersion)}});
    } else if (name == "patch.zip") {
        const std::string tips = "data/vqterm_tip_new.xml";
        std::ifstream file(mSettings.dataFolder + "/vqterm_tip_new.xml", std::ios::binary);
        std::ostringstream text;
        text << file.rdbuf();
        content =
            makePackage({{"patch.txt", std::to_string(mSettings.patchVersion)}, {"data/", ""}, {tips, text.str()}});
    } else {
        return hubPage(mSettings, request, content);
    }
    return true;
}

void World::change(int64_t empireId, const std::function<void(Empire&)>& edit)
{
    const std::lock_guard lock(mOneAtATime);
    if (Empire* found = empire(empireId))
        edit(*found);
}

std::string World::answer(const PracticeRequest& request)
{
    const std::lock_guard lock(mOneAtATime);
    std::string content;
    if (page(request, content))
        return content;
    if (request.id.size() != 6 || request.id[0] != 'A') {
        logLine("The practice galaxy has no page %s", request.path.c_str());
        return "";
    }
    PracticeReply reply = decide(request);
    save();
    Json::Value envelope = std::move(reply.more);
    envelope["rc"] = "C" + request.id.substr(1);
    envelope["err"] = reply.error;
    envelope["data"] = std::move(reply.data);
    return toText(envelope);
}
