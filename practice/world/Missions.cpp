#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Rivals.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/Tally.h"
#include "practice/world/Heroes.h"
#include "practice/world/Newcomers.h"
#include "practice/world/RaceWar.h"
#include "practice/world/Raids.h"
#include "practice/world/Trons.h"

#include <algorithm>

static const int kTutorial = 1;
static const int kDaily = 3;
static const int kComplete = 2;
/// Up to this one the game shows no mission but the tutorial's.
static const int kLastBeforeMissions = 1122;
/// A mission's fame grows with the empire, so that the tutorial's levels are reached within its first evening.
static const int kFamePerLevel = 60;

static int64_t ships(Empire& empire)
{
    int64_t ships = 0;
    for (const Json::Value& fleet : empire["fleets"]["slots"])
        ships += fleet["number"].asInt64();
    return ships;
}

/// A building's levels on the home planet, without the first.
static Measures::Measure risen(int building, int before)
{
    return [=](Empire& empire) { return empire["planets"][0]["levels"][building].asInt() - before; };
}

static int64_t led(const Json::Value& posts)
{
    return std::count_if(posts.begin(), posts.end(),
                         [](const Json::Value& post) { return post.isObject() && post["hero"].asInt64() != 0; });
}

static int64_t newWeapons(Empire& empire)
{
    const Json::Value& known = empire["technologies"];
    return std::count_if(known.begin(), known.end(), [](const Json::Value& id) { return id.asInt() / 1000 == 2; }) - 1;
}

static const Measures kMissionMeasures{
    {"here", [](Empire&) { return 1; }}, // whoever asks has signed in
    {"level", [](Empire& empire) { return empire.level(); }},
    {"heroes", [](Empire& empire) { return empire["C16000"]["hero_list"].size(); }},
    {"planets", [](Empire& empire) { return empire["planets"].size(); }},
    {"chapters", [](Empire& empire) { return std::max<int64_t>(empire["C01200"]["step"].asInt64() - 101, 0) / 10; }},
    {"ships", ships},
    {"mine", risen(0, 1)},
    {"hall", risen(1, 0)},
    {"power", risen(2, 1)},
    {"leaders", [](Empire& empire) { return led(empire["fleets"]["slots"]) - 1; }},
    {"governor", [](Empire& empire) { return led(empire["planets"]); }},
    {"friends", [](Empire& empire) { return empire["friends"]["list"].size(); }},
    {"weapons", newWeapons},
};

/// Deeds are tallied by their requests; all else is measured as it stands.
static bool isTally(const std::string& what)
{
    return what.starts_with("A");
}

/// The level that opens what a mission counts.
static int openingLevel(const std::string& what)
{
    constexpr int kExpeditionLevel = 20;
    return what == "A07100" ? kWarLevel : what == "A02202" ? kExpeditionLevel : what == "A16042" ? kRaidLevel : 1;
}

static int64_t counted(Empire& empire, const pugi::xml_node& mission)
{
    const std::string what = text(mission, "count");
    const int64_t done = counted(empire, what);
    if (!isTally(what))
        return done;
    if (number(mission, "category") == kTutorial)
        return done - empire["tutorial_from"].asInt64();
    return done - empire.tree()["daily"]["from"][text(mission, "id")].asInt64();
}

static bool claimed(Empire& empire, const pugi::xml_node& mission)
{
    return empire["claimed"].isMember(text(mission, "id"));
}

/// The tutorial's levels take the fame of many missions: up to there a newcomer's evenings count together, and only a
/// daily mission that was paid for begins anew.
static void startDay(Empire& empire, int64_t)
{
    constexpr int kLastLevelOfTutorial = 10;
    const int64_t day = empire.now() / kDay;
    Json::Value& daily = empire["daily"];
    if (daily["day"].asInt64() == day)
        return;
    daily["day"] = whole(day);
    for (const pugi::xml_node& mission : empire.tables().file("vqdata_mission").children()) {
        if (number(mission, "category") != kDaily)
            continue;
        if (claimed(empire, mission) || empire.level() >= kLastLevelOfTutorial)
            daily["from"][text(mission, "id")] = whole(counted(empire, text(mission, "count")));
        empire["claimed"].removeMember(text(mission, "id"));
    }
}

/// Missions that follow each other (Rising Star I to IV) come one at a time.
static Json::Value missionList(Empire& empire)
{
    Json::Value list = Json::arrayValue;
    std::string series;
    for (const pugi::xml_node& mission : empire.tables().file("vqdata_mission").children()) {
        if (number(mission, "category") == kTutorial || claimed(empire, mission) ||
            empire.level() < openingLevel(text(mission, "count")))
            continue;
        const std::string count = number(mission, "category") == 2 ? text(mission, "count") : "";
        if (!count.empty() && count == series)
            continue;
        series = count;
        const int64_t goal = number(mission, "goal");
        const int64_t done = std::min(counted(empire, mission), goal);
        Json::Value entry;
        entry["id"] = static_cast<Json::Int64>(number(mission, "id"));
        entry["status"] = done >= goal ? 2 : 1;
        entry["cur"] = static_cast<Json::Int64>(done);
        entry["max"] = static_cast<Json::Int64>(goal);
        list.append(entry);
    }
    return list;
}

static void showTutorial(Empire& empire, const pugi::xml_node& mission)
{
    Json::Value& shown = empire.info()["tutorial_mission"];
    const int64_t goal = number(mission, "goal");
    const int64_t done = std::min(counted(empire, mission), goal);
    shown["id"] = static_cast<Json::Int64>(number(mission, "id"));
    shown["cur"] = static_cast<Json::Int64>(done);
    shown["max"] = static_cast<Json::Int64>(goal);
    shown["status"] = !mission ? 0 : done >= goal ? 2 : 1;
}

/// A deed counts from the moment at which the tutorial asks for it. One that may not be possible a second time (the
/// berths are full, the cells are used up) counts when it was done early too, but for one mission only.
static void beginTutorial(Empire& empire, const pugi::xml_node& mission)
{
    constexpr std::string_view kMayRunOut[] = {"A16002", "A16061", "A05000", "A05700", "A16069", "A14010",
                                               "A03400", "A16104", "A16102", "A05900", "A12800"};
    const std::string what = text(mission, "count");
    int64_t from = isTally(what) ? counted(empire, what) : 0;
    if (std::ranges::count(kMayRunOut, what)) {
        from = 0;
        for (pugi::xml_node before = mission.previous_sibling(); before; before = before.previous_sibling())
            if (text(before, "count") == what)
                from += number(before, "goal");
    }
    empire["tutorial_from"] = whole(from);
    showTutorial(empire, mission);
}

/// The same deed under another id, and how much it is worth.
static std::pair<std::string, int> deedOf(const PracticeRequest& request)
{
    static const std::map<std::string, std::pair<std::string, int>> kAlike{
        {"A16063", {"A16002", 10}}, {"A16001", {"A16061", 1}}, {"A05700", {"", 0}}};
    const auto alike = kAlike.find(request.id);
    return alike != kAlike.end() ? alike->second : std::pair{request.id, 1};
}

/// Moves on the missions that count this request, and then the hub's notice of finished ones.
static void countForMissions(Empire& empire, const PracticeRequest& request, PracticeReply&)
{
    if (const auto [deed, amount] = deedOf(request); amount > 0)
        tally(empire, deed, amount);
    const int64_t tutorial = empire.info()["tutorial_mission"]["id"].asInt64();
    if (tutorial)
        showTutorial(empire, empire.tables().record("vqdata_mission", tutorial));
    if (tutorial && empire.info()["tutorial_mission"]["status"].asInt() != kComplete)
        supplyFor(empire, empire.tables().record("vqdata_mission", tutorial));
    int ready = tutorial && empire.info()["tutorial_mission"]["status"].asInt() == kComplete;
    if (!tutorial || tutorial > kLastBeforeMissions)
        for (const Json::Value& mission : missionList(empire))
            ready += mission["status"].asInt() == kComplete;
    empire["ntf"]["mission"] = ready;
}

static PracticeReply list(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = static_cast<Json::Int64>((empire.now() / kDay + 1) * kDay);
    data["mission_list"] = missionList(empire);
    return data;
}

static void grantRewards(Empire& empire, const pugi::xml_node& rewards)
{
    for (const Goods& goods : goodsIn(rewards))
        empire.gain(goods);
}

/// False when there is no room for its tron.
static bool grantPack(Empire& empire, const pugi::xml_node& pack)
{
    constexpr int kCrystals = 156;
    for (const pugi::xml_node& item : pack.child("item_datas").children()) {
        if (number(item, "item_id") == kCrystals)
            empire.gain({.crystal = number(item, "item_num")});
        else
            empire.addItem(static_cast<int>(number(item, "item_id")), number(item, "item_num"));
    }
    if (const pugi::xml_node hero = pack.child("hero_data"))
        welcome(empire, empire.recruit(static_cast<int>(number(hero, "image") % 100))); // it is grade and id
    const pugi::xml_node tron = pack.child("tron_data");
    const auto field = [&](const char* name) { return static_cast<int>(number(tron, name)); };
    return !tron || !grantTron(empire, field("tron_type"), field("tron_grade")).isNull();
}

static PracticeReply claim(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node mission = empire.tables().record("vqdata_mission", request.number("id"));
    const bool tutorial = number(mission, "category") == kTutorial;
    if (!mission || claimed(empire, mission) || counted(empire, mission) < number(mission, "goal"))
        return PracticeReply::refuse(refusal::kGone);
    if (tutorial && empire.info()["tutorial_mission"]["id"].asInt64() != number(mission, "id"))
        return PracticeReply::refuse(refusal::kGone);
    grantRewards(empire, mission.child("rewards"));
    if (!grantPack(empire, mission.child("pack_data")))
        return PracticeReply::refuse(refusal::kTronsFull);
    empire["claimed"][text(mission, "id")] = true;
    empire.gainFame(kFamePerLevel * empire.level());
    if (tutorial) {
        const pugi::xml_node next = mission.next_sibling();
        beginTutorial(empire, number(next, "category") == kTutorial ? next : pugi::xml_node());
    }
    return {};
}

static PracticeReply nameSponsor(Empire& empire, const PracticeRequest& request)
{
    if (counted(empire, request.id) > 0)
        return PracticeReply::refuse(refusal::kGone);
    return rivalNamed(request.text("sponsor")) ? PracticeReply() : PracticeReply::refuse(refusal::kNoSuchEmpire);
}

static const FeatureHooks kMissionHooks("missions", {.passTime = startDay, .afterAnswer = countForMissions});

static const Answers kMissionAnswers{
    {"A08000", list},
    {"A08100", claim},
    {"A12931", nameSponsor},
};
