#include "practice/world/World.h"

#include <algorithm>

/// Those on duty and those in reserve live in slots of their own.
static int livingIn(Empire& empire, bool reserve)
{
    int count = 0;
    for (const Json::Value& hero : empire["C16000"]["hero_list"])
        count += (hero["status"] == "S") == reserve;
    return count;
}

static int slotPrice(int slots)
{
    return 50 + 10 * slots;
}

static PracticeReply heroes(Empire& empire, const PracticeRequest&)
{
    Json::Value data = empire["C16000"];
    data["step2"] = static_cast<Json::Int64>(empire.itemNumber(506));
    data["step3"] = static_cast<Json::Int64>(empire.itemNumber(507));
    data["step4"] = static_cast<Json::Int64>(empire.itemNumber(508));
    data["left_time"] = std::to_string(empire.info()["user"]["hero_left_time"].asInt64());
    return data;
}

static PracticeReply slotOffer(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["C16000"]["step"];
    data["step2"] = slotPrice(data["step"].asInt());
    data["step4"] = empire["C16000"]["step9"];
    data["step5"] = slotPrice(data["step4"].asInt());
    return data;
}

static PracticeReply buySlot(Empire& empire, const char* kind)
{
    Json::Value& slots = empire["C16000"][kind];
    const std::string missing = empire.pay({.crystal = slotPrice(slots.asInt())});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    slots = slots.asInt() + 1;
    Json::Value data;
    data["step3"] = 1;
    return data;
}

/// An invitation brings a hero who waits for an answer among the visitors.
static PracticeReply invite(Empire& empire, const PracticeRequest& request)
{
    const int kind = static_cast<int>(request.number("mode"));
    if (kind < 0 || kind > 4)
        return PracticeReply::refuse("105");
    const int times = request.id == "A16063" ? 10 : 1;
    if (kind > 0 && request.number("rich")) {
        const std::string missing = empire.pay({.crystal = times == 10 ? 900 : 100});
        if (!missing.empty())
            return PracticeReply::refuse(missing);
    } else if (kind > 0) {
        const int item = kind == 1 ? 506 : kind == 2 ? 507 : 508;
        if (!empire.pay({.item = item, .itemNumber = times}).empty())
            return PracticeReply::refuse("154");
    } else if (empire.info()["user"]["hero_left_time"].asInt() > 0) {
        return PracticeReply::refuse("105");
    } else {
        empire.info()["user"]["hero_left_time"] = 7200;
    }

    Json::Value& visitors = empire["C16000"]["hero_list2"];
    const int known = std::max<int>(std::distance(empire.tables().file("vqdata_herospecial2").begin(),
                                                  empire.tables().file("vqdata_herospecial2").end()),
                                    1);
    const int leastGrade = kind >= 3 ? 5 : kind == 2 ? 4 : 1;
    int candidate = empire["next_id"].asInt();
    for (int i = 0; i < times; ++i) {
        Json::Value hero;
        do
            hero = empire.recruit(++candidate * 7 % known + 1, 1);
        while (std::stoi("0" + hero["grade"].asString()) < leastGrade);
        hero["status"] = "V";
        visitors.append(hero);
    }
    Json::Value data;
    data["hero_list2"] = visitors;
    data["step"] = static_cast<Json::Int64>(empire.itemNumber(506));
    data["step2"] = static_cast<Json::Int64>(empire.itemNumber(507));
    data["step3"] = static_cast<Json::Int64>(empire.itemNumber(508));
    return data;
}

static bool takeFrom(Json::Value& list, int64_t id, Json::Value& taken)
{
    for (Json::ArrayIndex i = 0; i < list.size(); ++i)
        if (list[i]["id"].asInt64() == id)
            return list.removeIndex(i, &taken);
    return false;
}

static PracticeReply hire(Empire& empire, const PracticeRequest& request)
{
    Json::Value& visitors = empire["C16000"]["hero_list2"];
    const Json::Value* visitor = find(visitors, "id", request.number("h_id"));
    if (!visitor)
        return PracticeReply::refuse("101");
    if (livingIn(empire, false) >= empire["C16000"]["step"].asInt())
        return PracticeReply::refuse("335");
    const std::string missing = empire.pay({.gold = (*visitor)["cost_gold"].asInt64()});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    Json::Value hero;
    takeFrom(visitors, request.number("h_id"), hero);
    hero["status"] = "N";
    empire["C16000"]["hero_list"].append(hero);
    Json::Value data;
    data["hero_info"] = hero;
    return data;
}

/// Visitors leave a training chip behind; one's own heroes leave only when they have no post.
static PracticeReply sendAway(Empire& empire, const PracticeRequest& request)
{
    Json::Value hero;
    const int64_t id = request.number("h_id");
    if (takeFrom(empire["C16000"]["hero_list2"], id, hero)) {
        empire.addItem(205, 1);
        Json::Value data, pair;
        pair["id"] = 205;
        pair["number"] = 1;
        data["pair_list"].append(pair);
        return data;
    }
    const Json::Value* own = empire.hero(id);
    if (!own)
        return PracticeReply::refuse("101");
    if ((*own)["status"] != "N" && (*own)["status"] != "S")
        return PracticeReply::refuse("105");
    takeFrom(empire["C16000"]["hero_list"], id, hero);
    return {};
}

/// Between duty and reserve.
static PracticeReply changeDuty(Empire& empire, const PracticeRequest& request)
{
    Json::Value* hero = empire.hero(request.number("hid"));
    if (!hero)
        return PracticeReply::refuse("101");
    const bool toReserve = (*hero)["status"] == "N";
    if (!toReserve && (*hero)["status"] != "S")
        return PracticeReply::refuse("105");
    if (livingIn(empire, toReserve) >= empire["C16000"][toReserve ? "step9" : "step"].asInt())
        return PracticeReply::refuse(toReserve ? "334" : "335");
    (*hero)["status"] = toReserve ? "S" : "N";
    return {};
}

/// A post is a planet (1) or a fleet (2); whoever had it before is free again.
static PracticeReply assign(Empire& empire, const PracticeRequest& request)
{
    const int64_t place = request.number("h_f_id");
    const bool fleet = request.number("h_f") == 2, hyper = request.number("h_f") == 3;
    Json::Value* hero = empire.hero(request.number("h_id"));
    Json::Value* post = nullptr;
    if (hyper)
        post = &empire["hyper"];
    else if (fleet && place >= 0 && place < empire["fleets"]["slots"].size())
        post = &empire["fleets"]["slots"][static_cast<Json::ArrayIndex>(place)];
    else if (!fleet)
        post = find(empire["planets"], "id", place);
    if (!post || post->isNull() || (!hero && request.number("h_id")))
        return PracticeReply::refuse("101");
    // A governor may leave one planet for another or for the hyper facility, and that for a planet.
    if (hero && !fleet && (*hero)["status"] == "H") {
        empire["hyper"]["hero"] = 0;
        (*hero)["status"] = "N";
    }
    if (Json::Value* governed = hero && !fleet ? find(empire["planets"], "hero", (*hero)["id"].asInt64()) : nullptr) {
        (*governed)["hero"] = 0;
        (*hero)["status"] = "N";
    }
    // A hero who leads another fleet changes places with this one's.
    Json::Value* left = nullptr;
    for (Json::Value& other : empire["fleets"]["slots"])
        if (fleet && hero && other.isObject() && other["hero"].asInt64() == (*hero)["id"].asInt64())
            left = &other;
    if (hero && (*hero)["status"] != "N" && !left)
        return PracticeReply::refuse("105");
    if (left)
        (*left)["hero"] = (*post)["hero"];
    if (Json::Value* before = empire.hero((*post)["hero"].asInt64())) {
        (*before)["status"] = left ? "F" : "N";
        (*before)["assign"] = left ? escape((*left)["name"].asString()) : "";
    }
    (*post)["hero"] = hero ? (*hero)["id"] : Json::Value(0);
    if (hero) {
        (*hero)["status"] = fleet ? "F" : hyper ? "H" : "P";
        (*hero)["assign"] =
            escape((*post)["name"].asString().substr(fleet || hyper ? 0 : 2)); // a planet's begins with "PL"
    }
    return {};
}

static const Answers kAnswers{
    {"A16000", heroes},
    {"A16013", slotOffer},
    {"A16014", [](Empire& empire, const PracticeRequest&) { return buySlot(empire, "step"); }},
    {"A16022", [](Empire& empire, const PracticeRequest&) { return buySlot(empire, "step9"); }},
    {"A16002", invite},
    {"A16063", invite},
    {"A16061", hire},
    {"A16062", sendAway},
    {"A16003", sendAway},
    {"A16019", changeDuty},
    {"A16004", assign},
};
