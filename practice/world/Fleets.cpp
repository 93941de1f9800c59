/*
 * Keeps the empire's fleets: their designs, ships, prices and the power they add up to.
 * empire["fleets"]["slots"] is an array in which null is an empty slot and an object is a design
 * with its parts, number of ships, hero and name. The handlers change designs, and fleetRecord()
 * works out each figure afresh from the tables, the research, the devices and the hero, so no
 * results are stored with a design. The first kFormationPlaces slots are the formation, which
 * alone draws energy and counts as power. keepBooks() brings the energy, the power and the heroes'
 * assignments into line after an answer.
 */
#include "practice/world/Fleets.h"

#include "core/Store.h"
#include "engine/services/Http.h"
#include "fleet/Fleet.h"
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Tally.h"
#include "practice/shared/Technology.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <utility>

// A hull's ID is also the number under which its development is looked up.
static bool canBuild(Empire& empire, const pugi::xml_node& hull)
{
    return isDeveloped(empire, number(hull, "ID"));
}

/// A figure of a hull or part, with what research has made of it. General research has a line for each kind of weapon,
/// one for each class of hull and one for what ships cost.
static int64_t shipFigure(Empire& empire, const pugi::xml_node& record, const std::string& field)
{
    const int64_t line = field == "DmgC"                      ? 20001 + 100 * number(record, "Type1")
                         : field == "HP"                      ? 30001 + 100 * number(record, "type")
                         : field == "Gold" || field == "Mine" ? 30501
                                                              : 0;
    // The research counts as a percentage: 200 with 15 researched gives 230. The cast drops any
    // fraction, so figures that are small factors must not pass through here.
    return static_cast<int64_t>(developedFigure(empire, record, field) * (100 + researched(empire, line)) / 100);
}

// The columns of armor and engines for each kind of weapon. fleetRecord() reads them with the same
// index as kWeaponKinds, so both must keep the same order.
static const char* const kPartKinds[] = {"Bm", "Ms", "Ft", "Cn"};

static pugi::xml_node hullOf(Empire& empire, const Json::Value& design)
{
    return empire.tables().record("vqdata_ship", design["hull"].asInt());
}

/// The sum that all of a design's devices add to a figure, or to its column for one kind of weapon.
static int64_t fromDevices(Empire& empire, const Json::Value& design, const std::string& field, int kind = -1)
{
    // Without a kind the field is the column's whole name, as with "hp" or "speed"; with one, the
    // kind's name is added to it.
    const std::string column = kind < 0 ? field : field + kWeaponKinds[kind];
    int64_t sum = 0;
    for (const Json::Value& id : design["devices"])
        sum += shipFigure(empire, empire.tables().record("vqdata_device", id.asInt()), column);
    return sum;
}

/// The price of one new ship for a fleet, in "Gold" or "Mine".
static int64_t shipPrice(Empire& empire, const Json::Value& design, const char* field)
{
    constexpr int kCheaperShipsEvent = 4;
    // Both the hero's ability and the event of the day are passed as negative changes, so they
    // lower the price. A day without that event changes nothing.
    return changedBy(shipFigure(empire, hullOf(empire, design), field),
                     -abilityOf(empire.hero(design["hero"].asInt64()), kQuartermaster),
                     -empire.dailyEvent(kCheaperShipsEvent).value_or(0));
}

/// One builds ten ships, and one more for every hundred of production.
static double actionPointsPerShip(Empire& empire)
{
    // The cost is a fraction of a point: a production of 1000 means 20 ships a point, so 0.05 for
    // each.
    return 1 / (10 + empire.info()["user"]["produce_power"].asDouble() / 100);
}

/// How many ships of its hull the fleet's hero can command.
static int64_t shipCap(Empire& empire, const Json::Value& design)
{
    const Json::Value* hero = empire.hero(design["hero"].asInt64());
    // The floor of 1 prevents a division by zero for a hull without an energy figure. A leadership
    // of 5000 and an upkeep of 40 allow 125 ships; without a hero the answer is 0.
    const int64_t upkeep = std::max<int64_t>(number(hullOf(empire, design), "Eng"), 1);
    return hero ? JsonView(*hero)("leadership").number() / upkeep : 0;
}

/// Those beyond the hero's command are in reserve.
static int64_t shipsInService(Empire& empire, const Json::Value& design)
{
    // Of 150 ships under a hero who can command 125, 25 are in reserve. Without a hero none are in
    // service.
    return std::min(design["number"].asInt64(), shipCap(empire, design));
}

/// A fleet as every fleet screen and the war room show it, worked out from what is fitted.
static Json::Value fleetRecord(Empire& empire, const Json::Value& design, int slot)
{
    Tables& tables = empire.tables();
    const pugi::xml_node hull = tables.record("vqdata_ship", design["hull"].asInt());
    const pugi::xml_node weapon = tables.record("vqdata_weapon", design["weapon"].asInt());
    const pugi::xml_node armor = tables.record("vqdata_armor", design["armor"].asInt());
    const pugi::xml_node engine = tables.record("vqdata_engine", design["engine"].asInt());

    Json::Value fleet;
    fleet["id"] = slot;
    fleet["name"] = escapeQuery(design["name"].asString());
    fleet["type"] = design["hull"];
    fleet["number"] = design["number"];
    // Only places in the formation have ships in service; the other slots show 0 here however many
    // ships they own.
    fleet["number2"] = whole(slot < kFormationPlaces ? shipsInService(empire, design) : 0);
    fleet["upkeep"] = whole(number(hull, "Eng"));
    fleet["weapon"]["w0"] = design["weapon"];
    fleet["armor"] = design["armor"];
    fleet["engine"] = design["engine"];
    // The four turns serve both as device sockets and as kinds of weapon. A socket beyond the
    // design's list shows 0.
    for (int i = 0; i < 4; ++i) {
        const Json::ArrayIndex index = static_cast<Json::ArrayIndex>(i);
        const int device = index < design["devices"].size() ? design["devices"][index].asInt() : 0;
        fleet["device"][std::string("d") + std::to_string(i)] = device;
        // Resistance is the sum of hull, armor and devices against this kind of weapon.
        fleet["resist"][std::string("r") + std::to_string(i)] =
            whole(shipFigure(empire, hull, std::string("rss_") + kWeaponKinds[i]) + number(armor, kPartKinds[i]) +
                  fromDevices(empire, design, "rss_", i));
        // Dodging adds the engine's plain speed to its column for the kind, so a faster engine
        // helps against all four.
        fleet["dodge"][std::string("d") + std::to_string(i)] =
            whole(shipFigure(empire, hull, std::string("eva_") + kWeaponKinds[i]) + number(engine, kPartKinds[i]) +
                  number(engine, "Spd") + fromDevices(empire, design, "eva_", i));
    }
    // Type1 counts from 1 and the kinds from 0. The clamp keeps the index within the four: a type
    // of 0 would give -1 and ends up as 0.
    const int kind = static_cast<int>(std::clamp<int64_t>(number(weapon, "Type1") - 1, 0, 3));
    // The hull's attack is a factor that may have a fraction, so it comes straight from
    // developedFigure(); shipFigure() would cut 1.5 to 1. Damage of 120 with 1.5 gives 180, and
    // devices worth 10 percent raise that to 198 below.
    const int64_t attack =
        std::llround(static_cast<double>(shipFigure(empire, weapon, "DmgC")) * developedFigure(empire, hull, "attack"));
    fleet["attack"] = whole(attack * (100 + fromDevices(empire, design, "dmg_", kind)) / 100);
    fleet["accuracy"] = whole(shipFigure(empire, weapon, "Acc") + fromDevices(empire, design, "acc_", kind));
    // Armor and devices add up as percentages before they are applied: 1000 with 20 and 10 gives
    // 1300, not 1320.
    fleet["health"] =
        whole(shipFigure(empire, hull, "HP") * (100 + number(armor, "Hp") + fromDevices(empire, design, "hp")) / 100);
    fleet["range"] = whole(shipFigure(empire, weapon, "range"));
    fleet["rate"] = whole(shipFigure(empire, weapon, "time"));
    fleet["speed"] = whole(number(hull, "Spd") + number(engine, "Spd") + fromDevices(empire, design, "speed"));
    fleet["make_cost"]["ap"] = actionPointsPerShip(empire);
    fleet["make_cost"]["gold"] = whole(shipPrice(empire, design, "Gold"));
    fleet["make_cost"]["mineral"] = whole(shipPrice(empire, design, "Mine"));
    // The cost of changing one part. It repeats the 2 action points and the ten ships' worth that
    // refit() charges, so the two must change together. It uses the plain figures, without the
    // hero's or the event's discount.
    fleet["upgrade_cost"]["ap"] = 2;
    fleet["upgrade_cost"]["gold"] = whole(shipFigure(empire, hull, "Gold") * 10);
    fleet["upgrade_cost"]["mineral"] = whole(shipFigure(empire, hull, "Mine") * 10);
    // The next mark of a hull is the record with the following ID. 0 means that there is none or
    // that it isn't developed yet, and refit() relies on this field for its own check.
    const pugi::xml_node next = tables.record("vqdata_ship", design["hull"].asInt() + 1);
    fleet["upgrade"] = next && canBuild(empire, next) ? design["hull"].asInt() + 1 : 0;
    // Half the present price of one ship, rounded down, just as scrap() pays it: 75 gives 37.
    fleet["discard_reward"]["gold"] = whole(shipPrice(empire, design, "Gold") / 2);
    fleet["discard_reward"]["mineral"] = whole(shipPrice(empire, design, "Mine") / 2);
    const Json::Value* hero = empire.hero(design["hero"].asInt64());
    fleet["hero"] = hero ? (*hero)["id"] : Json::Value(0);
    fleet["hero_info"] = hero ? *hero : Json::Value(Json::objectValue);
    return fleet;
}

Json::Value fleetList(Empire& empire)
{
    // Each slot has its own key, "slot_0" onwards. An empty slot is an empty array where a fleet
    // is an object.
    Json::Value list = Json::objectValue;
    const Json::Value& slots = empire["fleets"]["slots"];
    for (Json::ArrayIndex i = 0; i < slots.size(); ++i)
        list["slot_" + std::to_string(i)] =
            slots[i].isNull() ? Json::Value(Json::arrayValue) : fleetRecord(empire, slots[i], static_cast<int>(i));
    return list;
}

static Json::Value catalogue(Empire& empire)
{
    Json::Value list = Json::arrayValue;
    for (const pugi::xml_node& hull : empire.tables().file("vqdata_ship").children()) {
        if (!canBuild(empire, hull))
            continue;
        Json::Value entry;
        entry["id"] = whole(number(hull, "ID"));
        entry["type"] = whole(number(hull, "type"));
        // Given with its fraction, unlike the health beside it, because it is a factor and not a
        // sum.
        entry["attack"] = developedFigure(empire, hull, "attack");
        entry["health"] = whole(shipFigure(empire, hull, "HP"));
        entry["speed"] = whole(number(hull, "Spd"));
        entry["upkeep_energy"] = whole(number(hull, "Eng"));
        for (const char* kind : kWeaponKinds) {
            entry["resist"].append(whole(shipFigure(empire, hull, std::string("rss_") + kind)));
            entry["dodge"].append(whole(shipFigure(empire, hull, std::string("eva_") + kind)));
        }
        list.append(entry);
    }
    return list;
}

static int fleetSlotPrice(Empire& empire)
{
    // Only bought slots count, so the first costs 200, the second 400 and the third 600.
    return 200 * (empire["fleets"]["bought"].asInt() + 1);
}

static PracticeReply fleets(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["fleets"]["bought"];
    data["step2"] = fleetSlotPrice(empire);
    data["fleet_type"] = catalogue(empire);
    data["fleet_list"] = fleetList(empire);
    return data;
}

static PracticeReply addSlot(Empire& empire, const PracticeRequest&)
{
    if (empire["fleets"]["bought"].asInt() >= empire.setting("max_fleet_slot"))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The price depends on the slots already bought, so it is taken before the count goes up.
    const std::string missing = empire.pay({.crystal = fleetSlotPrice(empire)});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    empire["fleets"]["bought"] = empire["fleets"]["bought"].asInt() + 1;
    // The new slot is null, which the other handlers read as empty until saveDesign() fills it.
    empire["fleets"]["slots"].append(Json::nullValue);
    return {};
}

/// The slot that a request names; null when there is no such slot.
static Json::Value* slot(Empire& empire, const PracticeRequest& request)
{
    Json::Value& slots = empire["fleets"]["slots"];
    // A missing f_id becomes -1, so that it can't pass for slot 0. The slot that is found may
    // still be empty: callers that need a fleet must check for null inside it too.
    const int64_t index = request.text("f_id").empty() ? -1 : request.number("f_id");
    return index >= 0 && index < slots.size() ? &slots[static_cast<Json::ArrayIndex>(index)] : nullptr;
}

static PracticeReply saveDesign(Empire& empire, const PracticeRequest& request)
{
    Json::Value* place = slot(empire, request);
    const pugi::xml_node hull = empire.tables().record("vqdata_ship", request.number("type"));
    if (!place || !hull || !canBuild(empire, hull))
        return PracticeReply::refuse(refusal::kNotPossible);
    if (!empire.tables().record("vqdata_weapon", request.number("w_id")))
        return PracticeReply::refuse(kNoWeapon);
    // Built aside and put in place at the end, because the old design is still read for its ships
    // and hero.
    Json::Value design;
    design["hull"] = whole(request.number("type"));
    design["weapon"] = whole(request.number("w_id"));
    design["armor"] = whole(request.number("a_id"));
    design["engine"] = whole(request.number("e_id"));
    design["devices"] = Json::arrayValue;
    // The devices come as a list such as "12,0,7". Text that isn't a number becomes 0, and an
    // empty text gives no devices.
    std::istringstream devices(request.text("d_id"));
    for (std::string device; std::getline(devices, device, ',');)
        design["devices"].append(std::atoi(device.c_str()));
    // The slot's content is replaced whole, so the ships and the hero have to be carried over or
    // they would vanish with the old design. An empty slot starts with neither.
    design["number"] = place->isNull() ? Json::Value(0) : (*place)["number"];
    design["hero"] = place->isNull() ? Json::Value(0) : (*place)["hero"];
    design["name"] = request.text("f_name");
    *place = design;
    return {};
}

static PracticeReply renameFleet(Empire& empire, const PracticeRequest& request)
{
    Json::Value* fleet = slot(empire, request);
    if (!fleet || fleet->isNull())
        return PracticeReply::refuse(refusal::kGone);
    (*fleet)["name"] = request.text("f_name");
    Json::Value data;
    data["fleet_type"] = catalogue(empire);
    data["fleet_list"] = fleetList(empire);
    return data;
}

/// Gives "" when the ships are built, else the error code.
static std::string buildShips(Empire& empire, Json::Value& design, int64_t count, bool drawsEnergy)
{
    const pugi::xml_node hull = hullOf(empire, design);
    Json::Value& energy = empire.info()["resource"]["energy"];
    // Only fleets of the formation draw energy, so callers decide this by the slot.
    if (drawsEnergy)
        energy["cur"] = whole(energy["cur"].asInt64() + count * number(hull, "Eng"));
    if (drawsEnergy && energy["cur"].asInt64() > energy["max"].asInt64())
        return kNoEnergy;
    design["number"] = whole(design["number"].asInt64() + count);
    empire.gainFame(count);
    tally(empire, "A05700", count);        // ships count one by one, however they are ordered
    constexpr double kRoundsUp = 0.999999; // as the screens do
    // Adding just under 1 before the cut rounds up to whole points without charging exact amounts
    // twice. At 0.05 a ship, 7 ships cost 0.35 and so 1 point, while 20 ships cost exactly 1 and
    // stay at 1.
    return empire.pay({.ap = static_cast<int64_t>(static_cast<double>(count) * actionPointsPerShip(empire) + kRoundsUp),
                       .gold = count * shipPrice(empire, design, "Gold"),
                       .mineral = count * shipPrice(empire, design, "Mine")});
}

static PracticeReply produce(Empire& empire, const PracticeRequest& request)
{
    Json::Value* fleet = slot(empire, request);
    const int64_t count = request.number("f_num");
    if (!fleet || fleet->isNull() || count < 1)
        return PracticeReply::refuse(refusal::kGone);
    // When the fleet already has more ships than its hero commands, the room is negative and any
    // order is refused. So is any order for a fleet without a hero, whose cap is 0.
    if (count > shipCap(empire, *fleet) - (*fleet)["number"].asInt64())
        return PracticeReply::refuse(refusal::kNotPossible);
    const std::string missing = buildShips(empire, *fleet, count, request.number("f_id") < kFormationPlaces);
    return missing.empty() ? PracticeReply() : PracticeReply::refuse(missing);
}

static PracticeReply produceAll(Empire& empire, const PracticeRequest&)
{
    for (int place = 0; place < kFormationPlaces; ++place) {
        Json::Value& design = empire["fleets"]["slots"][place];
        // Fills the fleet up to its hero's limit. The count is negative when there are too many
        // ships already, and such a fleet is passed over, as is an empty place.
        const int64_t count = design.isNull() ? 0 : shipCap(empire, design) - design["number"].asInt64();
        // Fleets are served in the order of their places, and the first that can't be built ends
        // the run with its error code.
        if (const std::string missing = count > 0 ? buildShips(empire, design, count, true) : ""; !missing.empty())
            return PracticeReply::refuse(missing);
    }
    return {};
}

/// -1 scraps the whole fleet.
static PracticeReply scrap(Empire& empire, const PracticeRequest& request)
{
    Json::Value* fleet = slot(empire, request);
    if (!fleet || fleet->isNull())
        return PracticeReply::refuse(refusal::kGone);
    const int64_t owned = (*fleet)["number"].asInt64();
    // More than the fleet owns is cut down to what it owns; a negative number takes them all.
    const int64_t count = request.number("num") < 0 ? owned : std::min<int64_t>(request.number("num"), owned);
    // Each ship's price is halved before multiplying, to match the reward shown: ten ships at 75
    // bring 370, not 375. This has to come before the slot is emptied, since the price depends on
    // the hull and the hero.
    empire.gain({.gold = shipPrice(empire, *fleet, "Gold") / 2 * count,
                 .mineral = shipPrice(empire, *fleet, "Mine") / 2 * count});
    (*fleet)["number"] = whole(owned - count);
    if (request.number("num") < 0) {
        // The design holds the hero's id, so the hero is released before the slot becomes null.
        if (Json::Value* hero = empire.hero((*fleet)["hero"].asInt64())) {
            (*hero)["status"] = "N";
            (*hero)["assign"] = "";
        }
        *fleet = Json::nullValue;
    }
    return {};
}

/// Whichever part the request names is replaced; none means the next mark of the hull.
static PracticeReply refit(Empire& empire, const PracticeRequest& request)
{
    Json::Value* fleet = slot(empire, request);
    if (!fleet || fleet->isNull())
        return PracticeReply::refuse(refusal::kGone);
    const pugi::xml_node hull = empire.tables().record("vqdata_ship", (*fleet)["hull"].asInt());
    const bool newHull = request.id == "A05940";
    // Asks the fleet's record whether a next mark is developed. The slot given as 0 affects only
    // the id and the ships in service, not this field.
    if (newHull && !fleetRecord(empire, *fleet, 0)["upgrade"].asBool())
        return PracticeReply::refuse(refusal::kNotPossible);
    // A part costs the worth of ten ships and a new hull that of a hundred. A hull at 300 gold
    // makes this 3000 or 30000.
    const int parts = newHull ? 100 : 10;
    // Charged by the hull the fleet has now, so the payment must come before the hull changes.
    const std::string missing = empire.pay({.ap = newHull ? 10 : 2,
                                            .gold = shipFigure(empire, hull, "Gold") * parts,
                                            .mineral = shipFigure(empire, hull, "Mine") * parts});
    if (!missing.empty())
        return PracticeReply::refuse(missing);
    // The id of the request says which part is meant. A device goes into socket s_id, held between
    // 0 and 3; sockets skipped on the way are filled with null, which reads as device 0.
    if (request.id == "A05900")
        (*fleet)["weapon"] = whole(request.number("w_id"));
    else if (request.id == "A05910")
        (*fleet)["armor"] = whole(request.number("a_id"));
    else if (request.id == "A05920")
        (*fleet)["engine"] = whole(request.number("e_id"));
    else if (request.id == "A05930")
        (*fleet)["devices"][static_cast<Json::ArrayIndex>(std::clamp<int64_t>(request.number("s_id"), 0, 3))] =
            whole(request.number("d_id"));
    else
        (*fleet)["hull"] = (*fleet)["hull"].asInt() + 1;
    Json::Value data;
    data["fleet_info"] = fleetRecord(empire, *fleet, static_cast<int>(request.number("f_id")));
    return data;
}

/// All parts of a kind that the empire has developed.
static PracticeReply partsOf(Empire& empire, const char* table, const char* list,
                             const std::function<void(const pugi::xml_node&, Json::Value&)>& describe)
{
    Json::Value data;
    // Set up front, so that an empire that has developed nothing still gets a list, though an
    // empty one.
    data[list] = Json::arrayValue;
    for (const pugi::xml_node& part : empire.tables().file(table).children()) {
        // Tables may spell the column "ID" or "id". The sum picks up whichever one is there,
        // provided the other counts as 0.
        if (!isDeveloped(empire, number(part, "ID") + number(part, "id")))
            continue;
        Json::Value entry;
        entry["id"] = whole(number(part, "ID") + number(part, "id"));
        // The caller adds the fields that belong to its own kind of part.
        describe(part, entry);
        data[list].append(entry);
    }
    return data;
}

static PracticeReply weapons(Empire& empire, const PracticeRequest&)
{
    return partsOf(empire, "vqdata_weapon", "weapon_list", [&](const pugi::xml_node& part, Json::Value& entry) {
        entry["damage"] = whole(shipFigure(empire, part, "DmgC"));
        entry["accuracy"] = whole(shipFigure(empire, part, "Acc"));
        entry["rate"] = whole(shipFigure(empire, part, "time"));
        entry["range"] = whole(shipFigure(empire, part, "range"));
    });
}

static PracticeReply armors(Empire& empire, const PracticeRequest&)
{
    // Armor is shown with the plain numbers of its table, and fleetRecord() reads them the same
    // way, so the list and the fleet agree.
    return partsOf(empire, "vqdata_armor", "armor_list", [](const pugi::xml_node& part, Json::Value& entry) {
        entry["health"] = whole(number(part, "Hp"));
        for (const char* kind : kPartKinds)
            entry["resist"].append(whole(number(part, kind)));
    });
}

static PracticeReply engines(Empire& empire, const PracticeRequest&)
{
    return partsOf(empire, "vqdata_engine", "engine_list", [](const pugi::xml_node& part, Json::Value& entry) {
        // The dodge columns below don't include this speed, although fleetRecord() adds it to
        // every kind of dodge.
        entry["speed"] = whole(number(part, "Spd"));
        for (const char* kind : kPartKinds)
            entry["dodge"].append(whole(number(part, kind)));
    });
}

static PracticeReply devices(Empire& empire, const PracticeRequest&)
{
    return partsOf(empire, "vqdata_device", "device_list", [&](const pugi::xml_node& part, Json::Value& entry) {
        // Each entry is the resistance and the dodge against one kind of weapon added together.
        // The kind is copied into a std::string because two plain character arrays can't be joined
        // with a plus.
        for (const std::string kind : kWeaponKinds)
            entry["data"].append(
                whole(shipFigure(empire, part, "rss_" + kind) + shipFigure(empire, part, "eva_" + kind)));
    });
}

int64_t fleetPower(Empire& empire, int hull, int64_t ships)
{
    constexpr int kPercentOfEnergy = 150;
    // Power is one and a half times the energy that the ships need: 10 ships at 40 give 600. The
    // division comes last, so little is lost to rounding.
    return ships * number(empire.tables().record("vqdata_ship", hull), "Eng") * kPercentOfEnergy / 100;
}

int64_t formationPower(Empire& empire)
{
    int64_t power = 0;
    // Only ships in service count, so a fleet without a hero adds nothing. Reading through
    // std::as_const keeps a place beyond the end of the array from being created; it reads as null
    // and is skipped.
    for (int place = 0; place < kFormationPlaces; ++place)
        if (const Json::Value& design = std::as_const(empire["fleets"]["slots"])[place]; design.isObject())
            power += fleetPower(empire, design["hull"].asInt(), shipsInService(empire, design));
    return power;
}

/// The fleets of the formation draw energy, those in reserve don't.
static void countEnergy(Empire& empire)
{
    // Counted from nothing each time, so ships scrapped, redesigned or built all end in the right
    // sum. Unlike the power, this takes all ships of a formation fleet, including those beyond the
    // hero's command.
    int64_t energy = 0;
    for (int place = 0; place < kFormationPlaces; ++place) {
        const Json::Value& design = std::as_const(empire["fleets"]["slots"])[place];
        if (design.isObject())
            energy += design["number"].asInt64() * number(hullOf(empire, design), "Eng");
    }
    empire.info()["resource"]["energy"]["cur"] = whole(energy);
    empire.info()["user"]["fleet_power"] = whole(formationPower(empire));
}

/// Heroes know their fleet by its name, which changes with its hull and weapon.
static void tellLeaders(Empire& empire)
{
    // Only fleets that have a hero write here; scrap() clears the assignment itself when it
    // dissolves a fleet.
    for (const Json::Value& design : std::as_const(empire["fleets"]["slots"]))
        if (Json::Value* hero = design.isObject() ? empire.hero(design["hero"].asInt64()) : nullptr)
            (*hero)["assign"] = escapeQuery(design["name"].asString());
}

static void keepBooks(Empire& empire)
{
    countEnergy(empire);
    tellLeaders(empire);
}

// Run at the beginning and again after an answer, so handlers may change a design without updating
// the energy, the power or the heroes' assignments themselves.
static const FeatureHooks kFleetHooks("fleets", {.begin = keepBooks,
                                                 .afterAnswer = [](Empire& empire, const PracticeRequest&,
                                                                   PracticeReply&) { keepBooks(empire); }});

// Five ids share refit(), which tells them apart by the id of the request; a new one there needs
// its own branch, or it would count as a new hull.
static const Answers kFleetAnswers{
    {"A05100", fleets},  {"A05110", addSlot}, {"A05000", saveDesign}, {"A05600", renameFleet},
    {"A05700", produce}, {"A05010", scrap},   {"A05900", refit},      {"A05910", refit},
    {"A05920", refit},   {"A05930", refit},   {"A05940", refit},      {"A05200", weapons},
    {"A05300", armors},  {"A05400", engines}, {"A05500", devices},    {"A05710", produceAll},
};
