/*
 * Keeps an empire's planets: its own in "planets", and those found but not yet colonized in
 * "new_planets". A survey puts a rolled planet into the second list, paid steps carry it into the
 * first, and there its buildings can be raised, its governor can inspect it and it can be sold.
 * bookYields folds what the planets give into the empire's figures at the start, as time passes
 * and after answers. Handlers work on pointers into these lists, and removeFrom rebuilds a list,
 * so they must be done with a pointer before that call.
 */
#include "practice/world/Planets.h"

#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Heroes.h"

#include <algorithm>
#include <array>

namespace
{
// The order is fixed by the data: a value is the row in kYields, the place in a planet's "levels"
// and, plus one, the build id in requests and records.
enum Building { kMine, kTradeHall, kPowerPlant, kLaboratory, kShipyard, kSeat, kRefinery, kBuildings };

constexpr int64_t kSurveyTime = 10 * kMinute, kFoundTime = 30 * kMinute;
// Four steps of 25 bring a planet's "cur" to the 100 at which it is settled.
constexpr int kColonizingStep = 25, kSurveyEvent = 3;

// --- Yields ---

/// What one level of a building yields, and the general research, ability, booster and daily event that raise it.
constexpr struct {
    // Rows follow the order of Building. What a row leaves out is zero, and a missing booster is a
    // null pointer, which buildingYield tests before it asks for the boost.
    int perLevel, research;
    Ability ability;
    const char* booster;
    int event;
} kYields[kBuildings] = {{70, 10201, kProspector, "mineral", 2},
                         {90, 10101, kTreasurer, "gold", 1},
                         {150, 10301},
                         {25, 10401, kScientist},
                         {10, 10501},
                         {1},
                         {2}};

/// A building's yield with all that raises it.
int64_t buildingYield(Empire& empire, const Json::Value& planet, int building)
{
    // The first four environments each favour one building, in this order, so environment 1
    // favours the laboratory and 4 the mine; the fifth favours them all. The planet's "rate"
    // counts only for a favoured building.
    constexpr int kFavoured[] = {kLaboratory, kPowerPlant, kTradeHall, kMine}, kParadise = 5, kBoosted = 50;
    const auto& [perLevel, research, ability, booster, event] = kYields[building];
    const int64_t plain = perLevel * planet["levels"][building].asInt64(), governor = planet["hero"].asInt64();
    // The seat must return here: its own yield is one of the changes applied below, and without
    // this the function would call itself without end. A seat at level 3 gives 3.
    if (building == kSeat)
        return plain;
    const int environment = std::clamp(planet["env"].asInt(), 1, kParadise); // a save may hold anything
    // The test for paradise has to come first, because kFavoured has no fifth entry to look up.
    const bool favoured = environment == kParadise || kFavoured[environment - 1] == building;
    return changedBy(plain, governingOf(empire, governor), abilityOf(empire.hero(governor), ability),
                     buildingYield(empire, planet, kSeat), researched(empire, research),
                     favoured ? planet["rate"].asInt() : 0, booster && empire.isBoosted(booster) ? kBoosted : 0,
                     empire.dailyEvent(event).value_or(0));
}

/// Adds the planets' yields to what the empire has of its own: the change since the last time.
void bookYields(Empire& empire)
{
    // Each figure holds the empire's own part and the planets' share in one number, so
    // "planet_yields" remembers the share added last. Booking again with unchanged planets
    // therefore changes nothing, and this may be called as often as needed.
    Json::Value &info = empire.info(), &booked = empire["planet_yields"];
    const auto book = [&](const std::string& name, Json::Value& figure, const auto& shareOf) {
        int64_t share = 0;
        for (const Json::Value& planet : empire["planets"])
            share += shareOf(planet);
        // The old share goes out as the new one comes in. With 380 on the figure, 280 of it
        // booked, and a new share of 350, the figure becomes 450. It is held at zero or above.
        figure = whole(std::max<int64_t>(figure.asInt64() + share - booked[name].asInt64(), 0));
        booked[name] = whole(share);
    };
    // The inner function outlives this call, so it copies the building; a reference to the
    // parameter would dangle.
    const auto from = [&empire](int building) {
        return [&empire, building](const Json::Value& planet) { return buildingYield(empire, planet, building); };
    };

    book("mineral", info["resource"]["mineral"]["delta"], from(kMine));
    book("gold", info["resource"]["gold"]["delta"], from(kTradeHall));
    // Power plants raise the most energy the empire can hold, while mines and trade halls raise a
    // "delta".
    book("energy", info["resource"]["energy"]["max"], from(kPowerPlant));
    book("research", info["user"]["research_power"], from(kLaboratory));
    book("production", info["user"]["produce_power"], from(kShipyard));
    book("points", info["user"]["planet_point"], [](const Json::Value& planet) { return planet["point"].asInt64(); });
    for (int element = 0; element < 3; ++element) {
        const std::string name = "delta" + std::to_string(element + 1);
        // Refineries yield an element only while its status names the player's race. When that
        // ends, the share drops to zero and the next booking takes the earlier amount back out.
        // The statuses count from 0 and the deltas from 1.
        const bool held = info["rws"]["status_" + std::to_string(element)].asInt() == info["user"]["r_id"].asInt();
        book(name, info["resource"]["element"][name], [held, &empire](const Json::Value& planet) {
            return held ? buildingYield(empire, planet, kRefinery) : 0;
        });
    }
    info["user"]["planet_num"] = empire["planets"].size();
}

// --- Prices ---

Goods nextLevel(Empire& empire, const Json::Value& planet, int building)
{
    // Prices grow with the level to be reached. From level 4 to 5 a mine costs 7500 gold and 5000
    // mineral before the governor's rebate, a refinery twenty times that. The action points rise
    // by one every ten levels and get no rebate.
    const int level = planet["levels"][building].asInt();
    const int64_t step = (level + 1) * (building == kRefinery ? 20 : 1);
    const double rebate = abilityOf(empire.hero(planet["hero"].asInt64()), kArchitect);
    return {.ap = 1 + level / 10, .gold = changedBy(1500 * step, -rebate), .mineral = changedBy(1000 * step, -rebate)};
}

Goods worthOf(const Json::Value& planet)
{
    // A planet just settled has 100 points and is worth 2000 gold, 1500 mineral and 5 of each
    // element. Selling pays all of this, and an inspection pays one of the five amounts.
    const int64_t points = planet["point"].asInt64(), each = points / 20;
    return {.gold = points * 20, .mineral = points * 15, .element1 = each, .element2 = each, .element3 = each};
}

/// Each further planet is dearer; the second needs no elements.
Goods colonizingStep(Empire& empire)
{
    // With one planet a step costs 2 action points, 1000 gold and 750 mineral. With three it costs
    // 4 points, 9000 gold, 6750 mineral, 20 of the first element and 10 of each other.
    const int64_t own = empire["planets"].size(), rare = 5 * (own - 1);
    return {.ap = std::min<int64_t>(own + 1, 5),
            .gold = 1000 * own * own,
            .mineral = 750 * own * own,
            .element1 = 2 * rare,
            .element2 = rare,
            .element3 = rare};
}

/// Half of what the steps so far have cost.
Goods refundOf(Empire& empire, const Json::Value& planet)
{
    // The price is worked out anew from the present number of planets, as the planet keeps no note
    // of what was paid. Action points do not come back.
    Goods back = colonizingStep(empire);
    back.ap = 0;
    // With two planets and "cur" at 50, two steps of 4000 gold give 4000 back. A planet with no
    // step taken gives nothing.
    for (int64_t* amount : {&back.gold, &back.mineral, &back.element1, &back.element2, &back.element3})
        *amount = *amount * (planet["cur"].asInt() / kColonizingStep) / 2;
    return back;
}

// The prefix applies to gold and mineral alone; the other keys are the same in every record.
Json::Value priceRecord(const Goods& goods, const std::string& prefix = "cost_")
{
    Json::Value record;
    record["cost_ap"] = whole(goods.ap);
    record[prefix + "gold"] = whole(goods.gold);
    record[prefix + "mineral"] = whole(goods.mineral);
    record["cost_rare1"] = whole(goods.element1);
    record["cost_rare2"] = whole(goods.element2);
    record["cost_rare3"] = whole(goods.element3);
    return record;
}

// --- Records ---

Json::Value surveyRecord(const Json::Value& planet)
{
    Json::Value record;
    for (const char* field : {"id", "name", "degree"})
        record[field] = planet[field];
    record["size"]["max"] = record["size"]["cur"] = planet["size"];
    record["env"]["env"] = planet["env"];
    record["env"]["rate"] = planet["rate"];
    return record;
}

Json::Value ownRecord(Empire& empire, const Json::Value& planet)
{
    // Adds to the survey's fields the price of each building's next level and its present yield.
    // The ids start at 1, as build expects them back.
    Json::Value record = surveyRecord(planet);
    for (int building = 0; building < kBuildings; ++building) {
        Json::Value entry = priceRecord(nextLevel(empire, planet, building));
        entry["id"] = building + 1;
        entry["cur"] = planet["levels"][building];
        entry["delta"] = 0;
        entry["effect"] = whole(buildingYield(empire, planet, building));
        record["build_list"].append(entry);
    }
    // Without a governor the record carries an empty array in place of the hero.
    const Json::Value* governor = empire.hero(planet["hero"].asInt64());
    record["hero_info"] = governor ? *governor : Json::Value(Json::arrayValue);
    record["point"] = planet["point"];
    // This is the empire's survey clock, the same for all its own planets; a new planet shows its
    // own clock under the same key.
    record["left_time"] = empire["survey_time"];
    record["give_cost"] = priceRecord(worthOf(planet), "");
    return record;
}

Json::Value newRecord(Empire& empire, const Json::Value& planet)
{
    Json::Value record = surveyRecord(planet);
    record["cur"] = planet["cur"];
    record["left_time"] = planet["left_time"];
    record["extend"] = priceRecord(colonizingStep(empire));
    record["abandon"] = priceRecord(refundOf(empire, planet));
    return record;
}

PracticeReply planets(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    // Both lists start as empty arrays, so an empire without planets of a kind still answers with
    // a list and not with null.
    data["planet_list"] = data["unplanet_list"] = Json::arrayValue;
    for (const Json::Value& planet : empire["planets"])
        data["planet_list"].append(ownRecord(empire, planet));
    for (const Json::Value& planet : empire["new_planets"])
        data["unplanet_list"].append(newRecord(empire, planet));
    return data;
}

void removeFrom(Json::Value& list, const Json::Value* entry)
{
    // Entries are compared by address, so the pointer must point into this very list; an equal
    // copy would not be removed. A null pointer removes nothing. Afterwards every pointer into the
    // list is invalid.
    Json::Value kept = Json::arrayValue;
    for (const Json::Value& other : list)
        if (&other != entry)
            kept.append(other);
    list = kept;
}

// --- Own planets ---

PracticeReply detail(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* planet = find(empire["planets"], "id", request.number("pid"));
    if (!planet)
        return PracticeReply::refuse(refusal::kGone);
    Json::Value data;
    data["planet_info"] = ownRecord(empire, *planet);
    return data;
}

PracticeReply build(Empire& empire, const PracticeRequest& request)
{
    Json::Value* planet = find(empire["planets"], "id", request.number("pid"));
    // The table lookup also guards the index: a build id without a record is refused before it is
    // used to reach into "levels".
    const pugi::xml_node kind = empire.tables().record("vqdata_building", request.number("build_id"));
    if (!planet || !kind)
        return PracticeReply::refuse(refusal::kGone);
    const int building = static_cast<int>(request.number("build_id")) - 1;
    const int level = (*planet)["levels"][building].asInt();
    // A building stops at its own maximum or at the planet's size, whichever is lower.
    if (level >= std::min(number(kind, "max"), (*planet)["size"].asInt64()))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The price is taken before the level changes, and a refused payment leaves the planet as it
    // was. The 15 points that follow raise the planet's worth by 300 gold and 225 mineral.
    if (const std::string missing = empire.pay(nextLevel(empire, *planet, building)); !missing.empty())
        return PracticeReply::refuse(missing);
    (*planet)["levels"][building] = level + 1;
    (*planet)["point"] = (*planet)["point"].asInt() + 15;
    empire.gainFame(20);

    Json::Value* governor = empire.hero((*planet)["hero"].asInt64());
    // The governor learns by the level just reached: going from 4 to 5 gives 50 experience.
    // Without a governor this stays null, and the steps below are read from that.
    const Json::Value learned = governor ? earnExperience(empire, *governor, 10 * (level + 1)) : Json::Value();
    Json::Value data;
    // Read after the level was raised, so the answer shows the new yield.
    data["effect"] = whole(buildingYield(empire, *planet, building));
    for (const auto& [step, part] :
         {std::pair{"step", "exp1"}, {"step2", "exp2"}, {"step3", "exp3"}, {"step4", "exp4"}})
        data[step] = whole(asNumber(learned[part]));
    return data;
}

PracticeReply inspect(Empire& empire, const PracticeRequest& request)
{
    constexpr int kFirstSealedModule = 791, kLastSealedModule = 795;
    Json::Value* governor = empire.hero(request.number("hid"));
    // The request names the hero, not the planet. An unknown hero and one who governs no planet
    // are refused alike, before anything is paid.
    const Json::Value* planet = governor ? find(empire["planets"], "hero", request.number("hid")) : nullptr;
    if (!planet)
        return PracticeReply::refuse(refusal::kGone);
    if (const std::string missing = empire.pay({.ap = 10}); !missing.empty())
        return PracticeReply::refuse(missing);

    const Goods worth = worthOf(*planet);
    const std::pair<const char*, int64_t Goods::*> kFinds[] = {{"gold", &Goods::gold},
                                                               {"mineral", &Goods::mineral},
                                                               {"cost_elem1", &Goods::element1},
                                                               {"cost_elem2", &Goods::element2},
                                                               {"cost_elem3", &Goods::element3}};
    // One of the five kinds is drawn, and the player gets the planet's full worth in that kind
    // without the planet losing any points.
    const auto amount = kFinds[empire.roll(0, std::size(kFinds) - 1)].second;
    Goods found;
    // Half the time an item comes on top. This assignment replaces the whole of found, so the
    // amount has to be set after it.
    if (empire.roll(0, 1))
        found = {.item = empire.roll(kFirstSealedModule, kLastSealedModule), .itemNumber = 1};
    found.*amount = worth.*amount;
    empire.gain(found);

    // The answer starts from what earnExperience reports, and the finds are added to it. At level
    // 10 the governor earns 140.
    Json::Value data = earnExperience(empire, *governor, 40 + 10 * empire.level());
    for (const auto& [key, kind] : kFinds)
        data["cost"][key] = whole(found.*kind);
    data["step2"] = found.item;
    data["step3"] = whole(found.itemNumber);
    return data;
}

PracticeReply sell(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* planet = find(empire["planets"], "id", request.number("pid"));
    if (!planet)
        return PracticeReply::refuse(refusal::kGone);
    // The last planet cannot be sold, so colonizingStep can go on counting from at least one.
    if (empire["planets"].size() == 1)
        return PracticeReply::refuse(refusal::kLastPlanet);
    // The governor is freed and the worth is paid while the planet still exists; once it is
    // removed, the pointer can no longer be read.
    if (Json::Value* governor = empire.hero((*planet)["hero"].asInt64())) {
        (*governor)["status"] = "N";
        (*governor)["assign"] = "";
    }
    empire.gain(worthOf(*planet));
    removeFrom(empire["planets"], planet);
    return {};
}

// --- New planets ---

Json::Value rolledPlanet(Empire& empire)
{
    constexpr std::array kNames{"Amber", "Brine", "Corvid", "Dovetail", "Errant", "Fallow", "Gannet", "Halcyon"};
    const int id = empire.nextId();
    Json::Value planet;
    planet["id"] = id;
    planet["name"] = "PL" + std::string(kNames[empire.roll(0, kNames.size() - 1)]) + " " + std::to_string(id % 100);
    planet["degree"] = empire.roll(1, 6);
    // The size follows the degree: 33 to 35 for degree 1, 48 to 50 for degree 6. As it also caps
    // the building levels, a higher degree leaves more room to build.
    planet["size"] = 30 + 3 * planet["degree"].asInt() + empire.roll(0, 2);
    planet["env"] = empire.roll(1, 5);
    planet["rate"] = empire.roll(4, 16);
    return planet;
}

// The planet comes by value, so dropping the two fields leaves the caller's entry alone. It must
// not have "levels" yet, because the levels are appended. Only the seat starts at level 1, and
// hero 0 means no governor.
void settle(Empire& empire, Json::Value planet)
{
    for (const char* field : {"cur", "left_time"})
        planet.removeMember(field);
    planet["point"] = 100;
    planet["hero"] = 0;
    for (int building = 0; building < kBuildings; ++building)
        planet["levels"].append(building == kSeat ? 1 : 0);
    empire["planets"].append(planet);
}

PracticeReply colonize(Empire& empire, const PracticeRequest& request)
{
    Json::Value& list = empire["new_planets"];
    Json::Value* planet = find(list, "id", request.number("p_id"));
    if (!planet)
        return PracticeReply::refuse(refusal::kGone);
    // Only one planet can be under way: once a step is paid, every other one is refused until this
    // one is settled or abandoned.
    for (const Json::Value& other : list)
        if (&other != planet && other["cur"].asInt() > 0)
            return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = empire.pay(colonizingStep(empire)); !missing.empty())
        return PracticeReply::refuse(missing);

    Json::Value data;
    data["step"] = (*planet)["cur"] = (*planet)["cur"].asInt() + kColonizingStep;
    // The fourth step ends it. The planet is copied into the empire's own list first, because
    // removing it from the new ones makes the pointer invalid.
    if (data["step"].asInt() >= 100) {
        settle(empire, *planet);
        removeFrom(list, planet);
        empire.gainFame(400);
    }
    return data;
}

PracticeReply abandon(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* planet = find(empire["new_planets"], "id", request.number("p_id"));
    if (!planet)
        return PracticeReply::refuse(refusal::kGone);
    // The refund reads "cur" from the planet, so it has to come before the removal.
    empire.gain(refundOf(empire, *planet));
    removeFrom(empire["new_planets"], planet);
    return {};
}

PracticeReply survey(Empire& empire, const PracticeRequest& request)
{
    const int64_t price = number(empire.tables().file("vqaction_refresh").child("cost"), "crystal");
    if (const std::string missing = empire.pay({.crystal = price}); !missing.empty())
        return PracticeReply::refuse(missing);
    // Takes the place of a planet that still waits, but leaves one whose colonizing has begun. The
    // answer is the full list, so the client sees the change at once.
    findPlanet(empire);
    return planets(empire, request);
}

/// A found planet waits for a while and is lost; then the next survey runs.
void passTime(Empire& empire, int64_t seconds)
{
    bookYields(empire);
    // One clock runs at a time: that of the waiting planet, or the survey's when none waits. A
    // planet with "cur" above zero is not looked for here, so it is not lost to time.
    Json::Value* found = find(empire["new_planets"], "cur", 0);
    Json::Value& clock = found ? (*found)["left_time"] : empire["survey_time"];
    // The daily event can only shorten the survey. A clock already below the shorter time keeps
    // its value, and the cap applies even when no time has passed.
    if (!found)
        clock = whole(std::min(clock.asInt64(), changedBy(kSurveyTime, -empire.dailyEvent(kSurveyEvent).value_or(0))));
    if (seconds == 0)
        return;
    // Time beyond the end of the clock is dropped, so one call ends one clock at most, however
    // long the absence. The survey clock was set to its full time when the lost planet was found.
    clock = whole(std::max<int64_t>(clock.asInt64() - seconds, 0));
    if (clock.asInt64() > 0)
        return;
    if (found)
        removeFrom(empire["new_planets"], found);
    else
        findPlanet(empire);
}

const Answers kPlanetAnswers{
    {"A02100", planets}, {"A02110", detail},   {"A03000", build},   {"A03700", inspect},
    {"A03600", sell},    {"A03400", colonize}, {"A03500", abandon}, {"A02200", survey},
};

// Booking after an answer brings a new level or a sold planet into the empire's figures right
// away, without waiting for time to pass.
const FeatureHooks kPlanetHooks("planets", {.begin = bookYields,
                                            .passTime = passTime,
                                            .afterAnswer = [](Empire& empire, const PracticeRequest&, PracticeReply&) {
                                                bookYields(empire);
                                            }});
} // namespace

void findPlanet(Empire& empire)
{
    Json::Value planet = rolledPlanet(empire);
    planet["cur"] = 0;
    planet["left_time"] = whole(kFoundTime);
    // This has to come before the new planet is added. With none waiting, the search would
    // otherwise find the new one and remove it.
    removeFrom(empire["new_planets"], find(empire["new_planets"], "cur", 0));
    empire["new_planets"].append(planet);
    empire["survey_time"] = whole(kSurveyTime);
}

void grantPlanet(Empire& empire)
{
    // The planet never passes through the new ones, so the survey clock and a planet that waits
    // there stay as they are.
    settle(empire, rolledPlanet(empire));
}
