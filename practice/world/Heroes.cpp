/*
 * Takes heroes in, lets them go, sells slots for them and gives them posts. A hero's "status" in
 * the "hero_list" of "C16000" is N when free on duty, S in reserve, P on a planet, F with a fleet
 * and H at the hyper facility. The post in turn names its hero under "hero", so both sides have to
 * change together, which assign() sees to. Dismissal and the move into reserve accept no hero with
 * a post, so they leave no post pointing at somebody who is gone.
 */
#include "practice/world/Heroes.h"

#include "engine/services/Http.h"
#include "practice/world/World.h"

#include <algorithm>

bool servesAlready(Empire& empire, const Json::Value& hero)
{
    // A collection id of 0 marks a hero who is not unique, and any number of those may serve.
    const int unique = hero["collection_id"].asInt();
    return unique && find(empire["C16000"]["hero_list"], "collection_id", unique);
}

// Slots are not looked at here; a caller who minds them compares livingIn() with the slots first.
bool welcome(Empire& empire, const Json::Value& hero)
{
    if (servesAlready(empire, hero))
        return false;
    Json::Value& joined = empire["C16000"]["hero_list"].append(hero);
    // The experience and skill level at joining are set aside, apart from the current values.
    joined["brought"]["exp"] = hero["level"]["exp"];
    joined["brought"]["skill_level"] = hero["skill_level"];
    return true;
}

int livingIn(Empire& empire, bool reserve)
{
    int count = 0;
    // Everybody who is not in reserve counts as on duty, also those with a post: with N, P and S
    // there are two on duty and one in reserve.
    for (const Json::Value& hero : empire["C16000"]["hero_list"])
        count += (hero["status"] == "S") == reserve;
    return count;
}

int governingOf(Empire& empire, int64_t id)
{
    constexpr int kPointsPerPercent = 4;
    const Json::Value* hero = empire.hero(id);
    // The division drops the remainder, so 83 points give 20 percent.
    return hero ? std::atoi((*hero)["gov"].asString().c_str()) / kPointsPerPercent : 0;
}

static int heroSlotPrice(int slots)
{
    // Each slot makes the next one dearer: 100 crystals with five slots, 110 with six.
    return 50 + 10 * slots;
}

static PracticeReply heroes(Empire& empire, const PracticeRequest&)
{
    // A copy, so what is added below goes into the reply and not into the empire.
    Json::Value data = empire["C16000"];
    for (int kind = 0; const char* key : {"step2", "step3", "step4"})
        data[key] = whole(invitationsOf(empire, ++kind));
    const int64_t wait = empire.info()["user"]["hero_left_time"].asInt64();
    // No wait, or one that is over, is sent as "-1".
    data["left_time"] = std::to_string(wait > 0 ? wait : -1);
    return data;
}

static PracticeReply slotOffer(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    // "step" counts the slots on duty and "step9" those in reserve, each priced by its own number.
    data["step"] = empire["C16000"]["step"];
    data["step2"] = heroSlotPrice(data["step"].asInt());
    data["step4"] = empire["C16000"]["step9"];
    data["step5"] = heroSlotPrice(data["step4"].asInt());
    return data;
}

static PracticeReply buySlot(Empire& empire, const char* kind)
{
    Json::Value& slots = empire["C16000"][kind];
    if (slots.asInt() >= empire.setting("max_hero_num"))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The price follows from the number before the purchase, the same that slotOffer() quotes. An
    // empty text from pay() means that it is paid.
    const std::string missing = empire.pay({.crystal = heroSlotPrice(slots.asInt())});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    slots = slots.asInt() + 1;
    Json::Value data;
    data["step3"] = 1;
    return data;
}

/// Heroes leave only when they have no post; their trons stay.
static PracticeReply dismiss(Empire& empire, const PracticeRequest& request)
{
    const int64_t id = request.number("h_id");
    const Json::Value* hero = empire.hero(id);
    if (!hero)
        return PracticeReply::refuse(refusal::kGone);
    // The status has to be read before takeOut(), after which the pointer no longer leads to this
    // hero.
    if ((*hero)["status"] != "N" && (*hero)["status"] != "S")
        return PracticeReply::refuse(refusal::kHeroBusy);
    takeOut(empire["C16000"]["hero_list"], id);
    // Every tron found is released at once, so the next search finds another one until none is
    // left.
    while (Json::Value* tron = find(empire["C16100"]["tron_list"], "assign", id))
        (*tron)["assign"] = 0;
    return {};
}

/// Between duty and reserve.
static PracticeReply changeDuty(Empire& empire, const PracticeRequest& request)
{
    Json::Value* hero = empire.hero(request.number("hid"));
    if (!hero)
        return PracticeReply::refuse(refusal::kGone);
    constexpr int kToReserve = 2;
    const bool toReserve = request.number("opt") == kToReserve;
    if ((*hero)["status"] == (toReserve ? "S" : "N")) // asked twice
        return {};
    if ((*hero)["status"] != (toReserve ? "N" : "S"))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The limit is that of the side the hero moves to, and he is not counted there yet because his
    // status changes only afterwards.
    if (livingIn(empire, toReserve) >= empire["C16000"][toReserve ? "step9" : "step"].asInt())
        return PracticeReply::refuse(toReserve ? refusal::kReserveFull : refusal::kHeroListFull);
    (*hero)["status"] = toReserve ? "S" : "N";
    return {};
}

/// A post is a planet (1) or a fleet (2); whoever had it before is free again.
static PracticeReply assign(Empire& empire, const PracticeRequest& request)
{
    const int64_t place = request.number("h_f_id");
    const bool fleet = request.number("h_f") == 2, hyper = request.number("h_f") == 3;
    Json::Value* hero = empire.hero(request.number("h_id"));
    // It stays null for a fleet number out of range, instead of being looked up among the planets.
    Json::Value* post = nullptr;
    if (hyper)
        post = &empire["hyper"];
    else if (fleet && place >= 0 && place < empire["fleets"]["slots"].size())
        post = &empire["fleets"]["slots"][static_cast<Json::ArrayIndex>(place)];
    else if (!fleet)
        post = find(empire["planets"], "id", place);
    // A hero id of 0 is allowed and empties the post; any other id has to belong to a hero.
    if (!post || post->isNull() || (!hero && request.number("h_id")))
        return PracticeReply::refuse(refusal::kGone);
    // A governor may leave one planet for another or for the hyper facility, and that for a planet.
    if (hero && !fleet && (*hero)["status"] == "H") {
        empire["hyper"]["hero"] = 0;
        (*hero)["status"] = "N";
    }
    // The old planet is cleared and the hero set free, so that the check of the status below lets
    // him through.
    if (Json::Value* governed = hero && !fleet ? find(empire["planets"], "hero", (*hero)["id"].asInt64()) : nullptr) {
        (*governed)["hero"] = 0;
        (*hero)["status"] = "N";
    }
    // A hero who leads another fleet changes places with this one's.
    Json::Value* left = nullptr;
    for (Json::Value& other : empire["fleets"]["slots"])
        if (fleet && hero && other.isObject() && other["hero"].asInt64() == (*hero)["id"].asInt64())
            left = &other;
    // This turns away heroes in reserve, governors who should lead a fleet and fleet leaders who
    // should govern.
    if (hero && (*hero)["status"] != "N" && !left)
        return PracticeReply::refuse(refusal::kNotPossible);
    // The post still names its old hero here and must do so until he has been dealt with below. If
    // A leads fleet 0 and B fleet 1, sending A to fleet 1 first writes B into fleet 0, then gives
    // B that fleet's name, and only then writes A into fleet 1.
    if (left)
        (*left)["hero"] = (*post)["hero"];
    if (Json::Value* before = empire.hero((*post)["hero"].asInt64())) {
        (*before)["status"] = left ? "F" : "N";
        (*before)["assign"] = left ? escapeQuery((*left)["name"].asString()) : "";
    }
    (*post)["hero"] = hero ? (*hero)["id"] : Json::Value(0);
    if (hero) {
        (*hero)["status"] = fleet ? "F" : hyper ? "H" : "P";
        (*hero)["assign"] =
            escapeQuery((*post)["name"].asString().substr(fleet || hyper ? 0 : 2)); // a planet's begins with "PL"
    }
    return {};
}

static const Answers kHeroAnswers{
    {"A16000", heroes},
    {"A16013", slotOffer},
    {"A16014", [](Empire& empire, const PracticeRequest&) { return buySlot(empire, "step"); }},
    {"A16022", [](Empire& empire, const PracticeRequest&) { return buySlot(empire, "step9"); }},
    {"A16003", dismiss},
    {"A16019", changeDuty},
    {"A16004", assign},
};
