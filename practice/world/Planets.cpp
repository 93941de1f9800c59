#include "practice/world/World.h"

#include <algorithm>

/// What a building yields at a level, and what the next level costs.
static int64_t yieldOf(int building, int level)
{
    static const int perLevel[] = {200, 150, 40, 12, 12, 2, 1};
    return static_cast<int64_t>(perLevel[building - 1]) * level;
}

static Goods nextLevel(int level)
{
    return {.ap = 1 + level / 10, .gold = 1500 * (level + 1), .mineral = 1000 * (level + 1)};
}

static Json::Value planetRecord(Empire& empire, const Json::Value& planet)
{
    Json::Value record;
    for (const char* field : {"id", "name", "degree", "point"})
        record[field] = planet[field];
    record["size"]["max"] = planet["size"];
    record["size"]["cur"] = planet["size"];
    record["env"]["env"] = planet["env"];
    record["env"]["rate"] = planet["rate"];
    for (int id = 1; id <= 7; ++id) {
        const int level = planet["levels"][id - 1].asInt();
        const Goods price = nextLevel(level);
        Json::Value building;
        building["id"] = id;
        building["cur"] = level;
        building["delta"] = 0;
        building["effect"] = whole(yieldOf(id, level));
        building["cost_ap"] = whole(price.ap);
        building["cost_gold"] = whole(price.gold);
        building["cost_mineral"] = whole(price.mineral);
        record["build_list"].append(building);
    }
    const Json::Value* governor = empire.hero(planet["hero"].asInt64());
    record["hero_info"] = governor ? *governor : Json::Value(Json::arrayValue);
    record["left_time"] = 21600;
    record["give_cost"]["gold"] = whole(planet["point"].asInt64() * 20);
    record["give_cost"]["mineral"] = whole(planet["point"].asInt64() * 15);
    for (const char* element : {"cost_rare1", "cost_rare2", "cost_rare3"})
        record["give_cost"][element] = whole(planet["point"].asInt64() / 20);
    return record;
}

static const Goods kColonizing{
    .ap = 5, .gold = 20000, .mineral = 15000, .element1 = 20, .element2 = 15, .element3 = 10};

static Json::Value foundRecord(const Json::Value& planet)
{
    Json::Value record = planet;
    record["size"] = Json::objectValue;
    record["size"]["max"] = planet["size"];
    record["env"] = Json::objectValue;
    record["env"]["env"] = planet["env"];
    record["env"]["rate"] = planet["rate"];
    Json::Value& step = record["extend"];
    step["cost_ap"] = whole(kColonizing.ap);
    step["cost_gold"] = whole(kColonizing.gold);
    step["cost_mineral"] = whole(kColonizing.mineral);
    step["cost_rare1"] = whole(kColonizing.element1);
    step["cost_rare2"] = whole(kColonizing.element2);
    step["cost_rare3"] = whole(kColonizing.element3);
    for (const std::string& cost : step.getMemberNames())
        if (cost != "cost_ap")
            record["abandon"][cost] = whole(step[cost].asInt64() / 2);
    return record;
}

static PracticeReply planets(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["planet_list"] = Json::arrayValue;
    data["unplanet_list"] = Json::arrayValue;
    for (const Json::Value& planet : empire["planets"])
        data["planet_list"].append(planetRecord(empire, planet));
    for (const Json::Value& planet : empire["new_planets"])
        data["unplanet_list"].append(foundRecord(planet));
    return data;
}

static PracticeReply planet(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* planet = find(empire["planets"], "id", request.number("pid"));
    if (!planet)
        return PracticeReply::refuse("101");
    Json::Value data;
    data["planet_info"] = planetRecord(empire, *planet);
    return data;
}

static PracticeReply build(Empire& empire, const PracticeRequest& request)
{
    Json::Value* planet = find(empire["planets"], "id", request.number("pid"));
    const int building = static_cast<int>(request.number("build_id"));
    if (!planet || building < 1 || building > 7)
        return PracticeReply::refuse("101");
    Json::Value& level = (*planet)["levels"][building - 1];
    if (level.asInt() >= (*planet)["size"].asInt())
        return PracticeReply::refuse("105");
    const std::string missing = empire.pay(nextLevel(level.asInt()));
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    level = level.asInt() + 1;
    (*planet)["point"] = (*planet)["point"].asInt() + 15;
    empire.gainFame(20);
    Json::Value data;
    data["effect"] = whole(yieldOf(building, level.asInt()));
    for (const char* step : {"step", "step2", "step3", "step4"})
        data[step] = 0;
    return data;
}

/// A quarter of the new world with each step; at 100 it is the empire's own.
static PracticeReply colonize(Empire& empire, const PracticeRequest& request)
{
    Json::Value& found = empire["new_planets"];
    Json::Value* planet = find(found, "id", request.number("p_id"));
    if (!planet)
        return PracticeReply::refuse("101");
    const std::string missing = empire.pay(kColonizing);
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    const int progress = (*planet)["cur"].asInt() + 25;
    (*planet)["cur"] = progress;
    if (progress >= 100) {
        Json::Value settled = *planet;
        for (const char* field : {"cur", "left_time"})
            settled.removeMember(field);
        settled["point"] = 100;
        settled["hero"] = 0;
        for (int building = 0; building < 7; ++building)
            settled["levels"].append(building == 0 || building == 6 ? 1 : 0);
        empire["planets"].append(settled);
        Json::Value removed;
        for (Json::ArrayIndex i = 0; i < found.size(); ++i)
            if (found[i]["id"] == settled["id"])
                found.removeIndex(i, &removed);
        empire.gainFame(400);
    }
    Json::Value data;
    data["step"] = progress;
    return data;
}

/// A paid survey finds another world in place of the one that waits.
static PracticeReply survey(Empire& empire, const PracticeRequest& request)
{
    const std::string missing = empire.pay({.crystal = 30});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    Json::Value kept = Json::arrayValue;
    for (const Json::Value& planet : empire["new_planets"])
        if (planet["cur"].asInt() > 0)
            kept.append(planet);
    const int id = empire.nextId();
    Json::Value planet;
    planet["id"] = id;
    planet["cur"] = 0;
    planet["left_time"] = 43200;
    planet["name"] = "PLNR-" + std::to_string(id % 100);
    planet["degree"] = 1 + id % 5;
    planet["size"] = 36 + id * 7 % 18;
    planet["env"] = 1 + id * 3 % 5;
    planet["rate"] = 4 + id % 13;
    kept.append(planet);
    empire["new_planets"] = kept;
    return planets(empire, request);
}

static PracticeReply giveUp(Empire& empire, const PracticeRequest& request)
{
    const bool own = request.id == "A03600";
    Json::Value& list = empire[own ? "planets" : "new_planets"];
    if (own && list.size() == 1)
        return PracticeReply::refuse("150");
    const int64_t id = request.number(own ? "pid" : "p_id");
    for (Json::ArrayIndex i = 0; i < list.size(); ++i) {
        if (list[i]["id"].asInt64() != id)
            continue;
        Json::Value planet;
        list.removeIndex(i, &planet);
        if (Json::Value* governor = empire.hero(planet["hero"].asInt64()))
            (*governor)["status"] = "N";
        if (own)
            empire.gain({.gold = planet["point"].asInt64() * 20, .mineral = planet["point"].asInt64() * 15});
        return {};
    }
    return PracticeReply::refuse("101");
}

static const Answers kAnswers{
    {"A02100", planets},  {"A02110", planet}, {"A02200", survey}, {"A03000", build},
    {"A03400", colonize}, {"A03500", giveUp}, {"A03600", giveUp},
};
