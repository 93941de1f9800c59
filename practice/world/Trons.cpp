#include "practice/world/World.h"

/// A hero's card shows the trons that the hero wears: copies of those in the rack.
static void dressHeroes(Empire& empire)
{
    for (Json::Value& hero : empire["C16000"]["hero_list"]) {
        hero["tron"] = Json::arrayValue;
        for (const Json::Value& tron : empire["C16100"]["tron_list"])
            if (tron["assign"].asInt64() == hero["id"].asInt64())
                hero["tron"].append(tron);
    }
}

static PracticeReply rackOffer(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["C16100"]["step"];
    data["step2"] = 5 * data["step"].asInt();
    return data;
}

static PracticeReply extendRack(Empire& empire, const PracticeRequest&)
{
    Json::Value& slots = empire["C16100"]["step"];
    const std::string missing = empire.pay({.crystal = 5 * slots.asInt()});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    slots = slots.asInt() + 5;
    Json::Value data;
    data["step3"] = 5;
    return data;
}

/// One support and one battle tron a hero; hero 0 takes it off.
static PracticeReply wear(Empire& empire, const PracticeRequest& request)
{
    Json::Value& rack = empire["C16100"]["tron_list"];
    Json::Value* tron = find(rack, "id", request.number("t_id"));
    const int64_t hero = request.number("h_id");
    if (!tron || (hero && !empire.hero(hero)))
        return PracticeReply::refuse("101");
    for (Json::Value& other : rack)
        if (hero && other["assign"].asInt64() == hero && other["type"].asInt() / 10 == (*tron)["type"].asInt() / 10)
            other["assign"] = 0;
    (*tron)["assign"] = static_cast<Json::Int64>(hero);
    dressHeroes(empire);
    return {};
}

static PracticeReply dismantle(Empire& empire, const PracticeRequest& request)
{
    Json::Value& rack = empire["C16100"]["tron_list"];
    for (Json::ArrayIndex i = 0; i < rack.size(); ++i) {
        if (rack[i]["id"].asInt64() != request.number("t_id"))
            continue;
        if (rack[i]["assign"].asInt64())
            return PracticeReply::refuse("105");
        Json::Value tron;
        rack.removeIndex(i, &tron);
        empire.gain({.mineral = tron["price"].asInt64(), .item = 701, .itemNumber = 1});
        Json::Value data;
        data["step"] = 701;
        return data;
    }
    return PracticeReply::refuse("101");
}

/// The parts lie in the common stores; "C16103" shows only them.
static PracticeReply parts(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["inventory"] = Json::arrayValue;
    for (const Json::Value& item : empire["C14000"]["inventory"])
        if (number(empire.tables().record("vqdata_item", item["id"].asInt()), "type") == 2)
            data["inventory"].append(item);
    return data;
}

/// The pivot tells the kind, the optor the purpose, and the weakest part the grade.
static PracticeReply assemble(Empire& empire, const PracticeRequest& request)
{
    Json::Value& rack = empire["C16100"]["tron_list"];
    if (static_cast<int>(rack.size()) >= empire["C16100"]["step"].asInt())
        return PracticeReply::refuse("183");
    int64_t grade = 5;
    for (const char* part : {"c_id", "o_id", "p_id"}) {
        if (empire.itemNumber(static_cast<int>(request.number(part))) < 1)
            return PracticeReply::refuse("101");
        grade = std::min(grade, number(empire.tables().record("vqdata_item", request.number(part)), "value"));
    }
    const std::string missing = empire.pay({.gold = 5000 * grade});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    for (const char* part : {"c_id", "o_id", "p_id"})
        empire.addItem(static_cast<int>(request.number(part)), -1);

    const bool battle = number(empire.tables().record("vqdata_item", request.number("p_id")), "attribute") == 3;
    const int64_t purpose = number(empire.tables().record("vqdata_item", request.number("o_id")), "attribute");
    const int battleType = purpose == 5 ? 22 : purpose == 6 ? 23 : purpose == 7 ? 24 : 21;
    const int supportType = purpose == 5 ? 11 : purpose == 6 ? 14 : purpose == 7 ? 12 : 13;
    Json::Value tron;
    tron["id"] = empire.nextId();
    tron["type"] = battle ? battleType : supportType;
    tron["grade"] = static_cast<Json::Int64>(grade);
    tron["level"] = 1;
    tron["skill"] = static_cast<Json::Int64>(8 * grade);
    tron["option"] = Json::arrayValue;
    tron["exter"] = Json::objectValue;
    tron["assign"] = 0;
    tron["price"] = static_cast<Json::Int64>(1000 * grade);
    rack.append(tron);
    Json::Value data;
    data["tron"] = tron;
    return data;
}

static const Answers kAnswers{
    {"A16116", rackOffer}, {"A16115", extendRack}, {"A16102", wear},
    {"A16101", dismantle}, {"A16103", parts},      {"A16104", assemble},
};
