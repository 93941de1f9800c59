/*
 * Sends heroes out on one expedition at a time and brings back experience, goods and news. The
 * trip lives in empire["expedition"]: its status, time left, crew, gear flags and charts.
 * startExpedition() checks and pays for everything and sets the trip travelling, travel() counts
 * the time down until it has returned, and returnEarly() buys that moment with crystal. finish()
 * then pays out, frees the heroes and sets the status back to home, which the next start requires.
 */
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/Tally.h"
#include "practice/world/Hurrying.h"
#include "practice/world/Planets.h"
#include "practice/world/Request.h"

#include <sstream>

namespace
{
// These go into the empire's data and the answers as plain numbers 0, 1 and 2, so their order must
// stay.
enum Status { kAtHome, kTravelling, kReturned };
// The numbers run on from 571: the slingshot is 572, the academy 573 and the scanner 574.
// expedition() loops over this run, so it must have no gaps.
enum Item { kThirdSeat = 571, kSlingshot, kAcademy, kScanner, kFirstSealedModule = 791 };

// A chart grows by 250 up to 1000, so four pieces complete it.
constexpr int kMostHeroes = 3, kOrdinaryArea = 1, kCharted = 1000, kChartStep = 250;
// Each name serves twice: as the field of the request and as the flag kept with the trip.
constexpr std::pair<const char*, int> kGear[] = {{"item_t", kSlingshot}, {"item_e", kAcademy}, {"item_r", kScanner}};

// The status is kept in two places, which must agree, so it should be changed only through here.
// Any status but travelling also clears the time left.
void setStatus(Empire& empire, Status status)
{
    empire["expedition"]["status"] = empire["ntf"]["planet"] = status;
    if (status != kTravelling)
        empire["expedition"]["left_time"] = 0;
}

bool hasStatus(Empire& empire, Status status)
{
    return empire["expedition"]["status"].asInt() == status;
}

Json::Value& chartOf(Empire& empire, int64_t type)
{
    return empire["expedition"]["info" + std::to_string(type)];
}

/// The "value" of a piece of gear that the expedition took along, else 0.
int64_t gearEffect(Empire& empire, const char* flag, int item)
{
    // The item was spent at the start; from then on the flag alone says that it is aboard.
    return empire["expedition"][flag].asInt() ? number(empire.tables().record("vqdata_item", item), "value") : 0;
}

PracticeReply expedition(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["exped_info"] = empire["expedition"];
    // Added to the copy in the answer only, not to the stored trip.
    data["exped_info"]["num_today"] = whole(countedToday(empire, "expeditions"));
    for (int item = kThirdSeat; item <= kScanner; ++item) {
        Json::Value stack;
        stack["id"] = item;
        stack["number"] = whole(empire.itemNumber(item));
        data["inventory"].append(stack);
    }
    return data;
}

/// Takes the heroes of a list like "[15,27]" aboard; false when one of them can't go.
bool takeAboard(Empire& empire, const std::string& list)
{
    // Empties the crew of the last trip; crew refers to the stored list itself.
    Json::Value& crew = empire["expedition"]["hero"] = Json::arrayValue;
    std::istringstream text(list);
    char separator = 0;
    // Each turn reads one character and one number: "[" and 15, then "," and 27. After "]" no
    // number follows, which ends the loop. "[]" gives no crew and therefore false.
    for (int64_t id = 0; text >> separator >> id;) {
        Json::Value* hero = empire.hero(id);
        // A hero named twice is refused as well, since the first mention has already changed the
        // status from "N" to "E".
        if (!hero || (*hero)["status"] != "N" || crew.size() == kMostHeroes)
            return false;
        (*hero)["status"] = "E";
        Json::Value traveller;
        for (const char* field : {"id", "image", "skill_id", "grade"})
            traveller[field] = (*hero)[field].asString();
        traveller["level"] = (*hero)["level"]["cur"].asString();
        crew.append(traveller);
    }
    return !crew.empty();
}

PracticeReply startExpedition(Empire& empire, const PracticeRequest& request)
{
    Json::Value& trip = empire["expedition"];
    const pugi::xml_node area = empire.tables().record("vqdata_expedition", request.number("exped_id"));
    if (!area)
        return PracticeReply::refuse(refusal::kGone);
    const int64_t type = number(area, "type");
    // takeAboard() must stay last: it changes heroes, and the conditions before it keep it from
    // running when the trip is impossible anyway. Areas other than the ordinary one need a full
    // chart of their type.
    if (!hasStatus(empire, kAtHome) || (type != kOrdinaryArea && chartOf(empire, type).asInt() < kCharted) ||
        !takeAboard(empire, base64Decode(request.text("h_list"))))
        return PracticeReply::refuse(refusal::kNotPossible);

    const auto use = [&](int item) { return empire.pay({.item = item, .itemNumber = 1}).empty(); };
    // Only a full crew of three costs a seat item.
    if (trip["hero"].size() == kMostHeroes && !use(kThirdSeat))
        return PracticeReply::refuse(refusal::kGone);
    for (const auto& [flag, item] : kGear) {
        // Gear is taken when the request gives its own item number, as item_t=572 does. The flags
        // must be set before the travel time is worked out below, which reads one of them.
        trip[flag] = request.number(flag) == item ? 1 : 0;
        if (trip[flag] == 1 && !use(item))
            return PracticeReply::refuse(refusal::kGone);
    }
    trip["id"] = whole(number(area, "id"));
    trip["credit"] = 0;
    // The slingshot's value is a percentage off: 60 minutes with a value of 25 become 45.
    // Multiplying before dividing keeps the fraction from being lost early.
    trip["left_time"] = whole(number(area, "time") * kMinute * (100 - gearEffect(empire, "item_t", kSlingshot)) / 100);
    setStatus(empire, kTravelling);
    tally(empire, "expeditions");
    return expedition(empire, request);
}

PracticeReply returnEarly(Empire& empire, const PracticeRequest& request)
{
    if (hasStatus(empire, kAtHome))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The price depends on the time left, so it is worked out before setStatus() clears that.
    const int64_t price = hurryingPrice(empire, empire["expedition"]["left_time"].asInt64(), "crystal_expedition_time");
    if (const std::string missing = empire.pay({.crystal = price}); !missing.empty())
        return PracticeReply::refuse(missing);
    empire["expedition"]["credit"] = whole(price);
    setStatus(empire, kReturned);
    return expedition(empire, request);
}

int64_t experienceOf(Empire& empire, const pugi::xml_node& area)
{
    // The span is the experience between the empire's level and the one before. With 1000 and 1600
    // it is 600; a hero_xp of 10 makes 60 of that, and an academy value of 50 raises it to 90. A
    // level missing from the table gives 0.
    int64_t span = 0;
    for (const pugi::xml_node& rank : empire.tables().file("vqdata_level").children())
        if (number(rank, "level") == empire.level())
            span = number(rank, "exp") - number(rank.previous_sibling(), "exp");
    const int64_t base = span * number(area, "hero_xp") / 100;
    return base + base * gearEffect(empire, "item_e", kAcademy) / 100;
}

/// A special area's chart is used up, and it always holds a planet. The others bring a planet, a piece of a chart
/// (told by the charted area's type) or nothing.
int newsOf(Empire& empire, const pugi::xml_node& area)
{
    constexpr int kPlanet = 1, kLastType = 3;
    const int64_t type = number(area, "type");
    // 0 brings nothing, 1 a planet, and 2 or 3 a piece of the chart for that type of area.
    const int news = type == kOrdinaryArea ? empire.roll(0, kLastType) : kPlanet;
    // A piece for a chart that is already full comes to nothing, and the answer says so with 0.
    if (news > kPlanet && chartOf(empire, news).asInt() >= kCharted)
        return 0;
    if (type != kOrdinaryArea)
        chartOf(empire, type) = 0;
    if (news == kPlanet)
        findPlanet(empire);
    else if (news > kPlanet)
        chartOf(empire, news) = std::min(chartOf(empire, news).asInt() + kChartStep, kCharted);
    return news;
}

PracticeReply finish(Empire& empire, const PracticeRequest&)
{
    // This list and the rates below are read with the same index, so they must keep the same order
    // and length.
    constexpr int64_t Goods::*kResources[] = {&Goods::gold, &Goods::mineral, &Goods::element1, &Goods::element2,
                                              &Goods::element3};
    constexpr int kPerMinute[] = {600, 450, 3, 2, 2};
    if (!hasStatus(empire, kReturned))
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value& trip = empire["expedition"];
    const pugi::xml_node area = empire.tables().record("vqdata_expedition", trip["id"].asInt());

    Json::Value data;
    data["hero"] = Json::arrayValue;
    double more = 0;
    for (const Json::Value& traveller : trip["hero"]) {
        // A hero who no longer serves learns nothing, but still counts in the crew's size for the
        // goods below.
        if (Json::Value* hero = empire.hero(asNumber(traveller["id"]))) {
            more += abilityOf(hero, kPathfinder);
            Json::Value learned = earnExperience(empire, *hero, experienceOf(empire, area));
            learned["id"] = (*hero)["id"];
            data["hero"].append(learned);
        }
    }
    // Goes by status, not by the crew list, so every hero marked as away comes home.
    for (Json::Value& hero : empire["C16000"]["hero_list"])
        if (hero["status"] == "E")
            hero["status"] = "N";
    // Each area hides its own kind of module.
    const int kind = empire.roll(0, std::size(kResources) - 1);
    Goods found{.item = kFirstSealedModule + trip["id"].asInt() - 1, .itemNumber = 1};
    // Three heroes on 20 minutes with gold at 600 a minute find 36000. The scanner's flag doubles
    // that to 72000, and the crew's summed pathfinder ability then changes it.
    found.*kResources[kind] =
        changedBy(kPerMinute[kind] * number(area, "time") * trip["hero"].size() * (1 + trip["item_r"].asInt()), more);
    empire.gain(found);
    data["step"] = kind + 1;
    data["step2"] = whole(found.*kResources[kind]);
    data["step3"] = found.item;
    data["step4"] = newsOf(empire, area);

    // Cleared last, because the experience, the goods and the news above all read the trip.
    trip["hero"] = Json::arrayValue;
    trip["id"] = 0;
    setStatus(empire, kAtHome);
    return data;
}

void travel(Empire& empire, int64_t seconds)
{
    if (!hasStatus(empire, kTravelling))
        return;
    Json::Value& left = empire["expedition"]["left_time"];
    // One step may overshoot below zero; setStatus() then puts the time back to 0.
    left = whole(left.asInt64() - seconds);
    if (left.asInt64() <= 0)
        setStatus(empire, kReturned);
}

const Answers kExpeditionAnswers{
    {"A02201", expedition}, {"A02202", startExpedition}, {"A02203", finish}, {"A02204", returnEarly}};
const FeatureHooks kExpeditionHooks("expeditions", {.passTime = travel});
} // namespace
