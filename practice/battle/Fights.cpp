/*
 * Builds the orders for battles, has them fought and books what comes of them. Both sides end up
 * in one JSON order: fleets with their figures and lists of percentages, heroes tied to them by
 * slot, and a formation for each side. An order is made by ownSide first and then given its
 * enemies; `fight` takes the price, fightAside works places, heroes and formations into a copy,
 * and fightBattle plays it. Only then are losses, experience and tallies written back to the
 * empire.
 */
#include "practice/battle/Fights.h"

#include "core/Store.h"
#include "fleet/Fleet.h"
#include "practice/battle/Battle.h"
#include "practice/shared/Effects.h"
#include "practice/shared/Grants.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Tally.h"
#include "practice/shared/Technology.h"
#include "practice/world/Fleets.h"
#include "warprocess/timeline/WarSkillNames.h"

#include <span>

static constexpr int kUsualFormation = 6003;
// The hero's share before the level is added: at level 10 a defeat brings 30 and a victory 60.
static constexpr int kExperience = 20;

// --- Fleets and heroes ---

Json::Value orderedHero(int slot, const Json::Value& hero, int level)
{
    Json::Value entry;
    entry["assign"] = std::to_string(slot);
    entry["level"] = std::to_string(level);
    for (const char* field : {"image", "grade", "skill_id"})
        entry[field] = hero[field].asString();
    for (const char* field : {"skill_level", "leader_id", "leader_level", "att", "def", "job", "effect"})
        entry[field] = whole(asNumber(hero[field]));
    // Replaces the plain level that the loop has just written, so it must come after it.
    entry["skill_level"] = whole(asNumber(hero["skill_level"]) + std::llround(tronEffect(&hero, kOracleTron)));
    return entry;
}

/// Makes a fleet better by some percent of a figure, or worse.
static void improve(Json::Value& fleet, const std::string& figure, double percent)
{
    // Each improvement is an entry of its own, so several on one figure stand side by side and
    // none overwrites another.
    fleet["effects"][figure].append(percent);
}

Json::Value orderedFleet(Empire& empire, int slot, int hull, int weapon, int ships, double better)
{
    const pugi::xml_node ship = empire.tables().record("vqdata_ship", hull);
    const pugi::xml_node gun = empire.tables().record("vqdata_weapon", weapon);
    Json::Value fleet;
    fleet["id"] = slot;
    fleet["type"] = hull;
    fleet["weapon"] = weapon;
    fleet["number"] = ships;
    // The ship's `attack` is a factor on the weapon's damage. A ship without one comes to 0.
    fleet["attack"] = static_cast<double>(number(gun, "DmgC")) * ship.child("attack").text().as_double();
    fleet["health"] = whole(number(ship, "HP"));
    fleet["accuracy"] = whole(number(gun, "Acc"));
    fleet["range"] = whole(number(gun, "range"));
    fleet["rate"] = whole(number(gun, "time"));
    fleet["speed"] = whole(number(ship, "Spd"));
    for (int index = 0; const std::string kind : kWeaponKinds) {
        fleet["resist"]["r" + std::to_string(index)] = whole(number(ship, ("rss_" + kind).c_str()));
        // The index moves on only here, so that resistance and evasion of one kind share a number,
        // such as `r0` and `d0`.
        fleet["dodge"]["d" + std::to_string(index++)] = whole(number(ship, ("eva_" + kind).c_str()));
    }
    improve(fleet, "attack", better);
    improve(fleet, "health", better);
    return fleet;
}

static void boost(Empire& empire, Json::Value& fleet, bool attack, bool defence)
{
    // A flag that is off makes this 0 percent, which is entered all the same and changes nothing.
    improve(fleet, "attack", attack * empire.setting("eff_booster_atk"));
    improve(fleet, "health", defence * empire.setting("eff_booster_atk"));
}

/// One of the empire's own, by the figures on its screen.
static Json::Value ownFleet(Empire& empire, const Json::Value& design, const Json::Value& shown)
{
    constexpr int kWarHorn = 5, kAegisRing = 6;
    Json::Value fleet;
    for (const char* figure :
         {"id", "name", "type", "attack", "health", "accuracy", "range", "rate", "speed", "resist", "dodge"})
        fleet[figure] = shown[figure];
    fleet["number"] = shown["number2"]; // those in service
    fleet["weapon"] = design["weapon"];
    boost(empire, fleet, empire.isBoosted("attack"), empire.isBoosted("defence"));
    improve(fleet, "attack", systemEffect(empire, kWarHorn));
    improve(fleet, "resist", systemEffect(empire, kAegisRing));
    // Hyper weapons and devices do more than the screen has room for.
    Json::Value parts = design["devices"];
    // Added to a copy, so the design's own list of devices stays as it is. The weapon can then be
    // looked up like any device.
    parts.append(design["weapon"]);
    for (const Json::Value& part : parts) {
        // An ordinary part has no record here, and the loop over its abilities then does nothing.
        const pugi::xml_node tech = empire.tables().record("vqdata_hyper_tech", part.asInt());
        for (const pugi::xml_node& ability : tech.child("abil_datas").children())
            if (const std::string key = text(ability, "key"); !ability.child("field"))
                improve(fleet, key == "stealth" ? "dodge" : key, abilityValue(empire, ability));
    }
    return fleet;
}

/// A hero's values, ability and skills, for the fleet that it leads.
static void lead(Empire& empire, Json::Value& fleet, const Json::Value& hero)
{
    // 60 points of attack make the fleet's attack 15 percent better.
    constexpr double kPointsPerPercent = 4;
    improve(fleet, "attack", hero["att"].asDouble() / kPointsPerPercent);
    improve(fleet, "health", hero["def"].asDouble() / kPointsPerPercent);
    for (const auto& [ability, figure] : {std::pair{kTactician, "attack"},
                                          {kShieldwarden, "resist"},
                                          {kNavigator, "dodge"},
                                          {kGunneryChief, "aim"},
                                          {kEngineer, "health"}})
        improve(fleet, figure, abilityOf(&hero, ability));

    // The leader's ability and both skills are read the same way, each from its own table. The
    // second skill has no level of its own and uses that of the first.
    for (const auto& [table, levels, id, level] :
         {std::array{"vqdata_heroleader", "leveldatas", "leader_id", "leader_level"},
          {"vqdata_skill", "specdatas", "skill_id", "skill_level"},
          {"vqdata_skill", "specdatas", "second_skill", "skill_level"}}) {
        const pugi::xml_node record = empire.tables().record(table, asNumber(hero[id])), steps = record.child(levels);
        // A hero without the skill in question has no record, and the fleet gets nothing for it.
        if (!record)
            continue;
        Json::Value skill;
        skill["id"] = whole(number(record, "id"));
        skill["opens"] = isLeaderSkill(skill["id"].asInt()) || number(record, "opens") > 0;
        // A level beyond the table counts as its last row: 12 becomes 10 where the rows end at 10.
        // Below 1 it counts as 1.
        const int64_t reached = std::clamp<int64_t>(hero[level].asInt64(), 1, number(steps.last_child(), "lv"));
        skill["percent"] = whole(number(rowWith(steps, "lv", reached), "amount"));
        fleet["skills"].append(skill);
    }
}

/// Heroes and the formation of one side.
static void prepare(Empire& empire, Json::Value& fleets, const Json::Value& heroes, int formation)
{
    // A hero assigned to a slot without a fleet is passed over.
    for (const Json::Value& hero : heroes)
        if (Json::Value* fleet = find(fleets, "id", asNumber(hero["assign"])))
            lead(empire, *fleet, hero);
    // Each change of the formation goes to all fleets of the side, whichever place they have.
    for (const pugi::xml_node& change : empire.tables().record("vqdata_formation", formation).child("changes"))
        for (Json::Value& fleet : fleets)
            improve(fleet, change.name(), change.text().as_double());
}

// --- Both sides ---

Json::Value ownSide(Empire& empire, WarType warType)
{
    Json::Value order;
    order["type"] = warType;
    order["seed"] = empire["battles"] = empire["battles"].asInt() + 1;
    // Only `designs` is a reference; `shown` is a list of its own, worked out once for all slots.
    const Json::Value &designs = empire["fleets"]["slots"], shown = fleetList(empire);
    for (int slot = 0; slot < kFormationPlaces; ++slot) {
        const JsonView fleet = JsonView(shown)("slot_" + std::to_string(slot)), leader = fleet("hero_info");
        // A slot without ships in service brings neither fleet nor hero. The others keep their
        // slot number as id, by which bookOutcome finds the design again.
        if (fleet("number2").integer() <= 0)
            continue;
        order["my_info"]["m_fleet"].append(ownFleet(empire, designs[slot], fleet.json()));
        order["my_hero_list"].append(orderedHero(slot, leader.json(), leader("level.cur").integer()));
    }
    order["my_formation"] = empire["fleets"]["formation"];
    order["target_formation"] = kUsualFormation;
    return order;
}

int hullOf(const std::string& letter)
{
    // "B" stands at 2 and gives 1302. The letter must be one of the four, since the position is
    // not checked.
    return 1102 + 100 * static_cast<int>(std::string("CDBM").find(letter));
}

int weaponOf(const std::string& letter)
{
    // "F" stands at 2 and gives 2301; here too the letter must be one of the four.
    return 2101 + 100 * static_cast<int>(std::string("BMFC").find(letter));
}

/// Enemies as strong as the veteran's own fleets, one of every class and weapon.
constexpr struct {
    int hull, weapon, ships;
} kEnemyFleets[] = {{1102, 2101, 60}, {1302, 2401, 30}, {1202, 2201, 45}, {1401, 2301, 14}, {1111, 2103, 30}};

/// The first of them, with `percent` of their ships.
static void addFleets(Empire& empire, Json::Value& order, int race, int count, int percent, double better)
{
    order["target_info"]["t_race"] = race;
    // `count` must not be above the five rows. The slot goes up with each fleet, so the ids run
    // from 0 without a gap.
    for (int slot = 0; const auto& [hull, weapon, ships] : std::span(kEnemyFleets).first(count))
        order["target_info"]["t_fleet"].append(
            orderedFleet(empire, slot++, hull, weapon, std::max(1, ships * percent / 100), better));
}

void addEnemies(Empire& empire, Json::Value& order, int race, int count, int percent)
{
    // At 80 percent, attack and health are 72 percent better.
    constexpr double kBetterPerPercent = 0.9; // the stronger they are, the better they are fitted, too
    addFleets(empire, order, race, count, percent, kBetterPerPercent * percent);
}

void addCaptain(Json::Value& order, const pugi::xml_node& npc, int64_t skill)
{
    Json::Value captain;
    captain["image"] = whole(number(npc, "image"));
    captain["grade"] = 0;
    captain["skill_id"] = whole(skill);
    // Slot 0 gives the captain the first enemy fleet.
    order["target_hero_list"].append(orderedHero(0, captain, static_cast<int>(number(npc, "level"))));
}

void addRival(Empire& empire, Json::Value& order, const Rival& enemy)
{
    // At level 30 the fleets are 14 percent better, at level 10 they are 14 percent worse.
    constexpr double kBetterPerLevel = 1.4;
    constexpr int kPlainLevel = 20; // who has just begun is fitted worse
    // One fleet for each hero. There must be one to five, as the table has five rows and none
    // would leave a power of 0 to divide by.
    const int fleets = static_cast<int>(enemy.heroes.size());
    int64_t power = 0;
    for (const auto& [hull, weapon, ships] : std::span(kEnemyFleets).first(fleets))
        power += fleetPower(empire, hull, ships);
    // The fleets at full size give `power`, and the percentage brings them to the rival's own:
    // 3000 against 6000 means half the ships.
    addFleets(empire, order, enemy.race, fleets, static_cast<int>(100 * enemy.fleetPower / power),
              kBetterPerLevel * (enemy.level - kPlainLevel));
    order["target_formation"] = enemy.formation;
    order["target_info"]["t_eid"] = whole(enemy.id);
    order["target_info"]["b_a"] = whole(enemy.trait("attack booster", 0, 1));
    order["target_info"]["b_d"] = whole(enemy.trait("defence booster", 0, 1));
    for (Json::Value& fleet : order["target_info"]["t_fleet"])
        boost(empire, fleet, order["target_info"]["b_a"].asBool(), order["target_info"]["b_d"].asBool());
    // The heroes take the slots in the order of the rival's list, so hero 0 leads fleet 0.
    for (int slot = 0; slot < fleets; ++slot)
        order["target_hero_list"].append(
            orderedHero(slot, empire.recruit(enemy.heroes[slot], enemy.level), enemy.level));
}

/// The field's rows are so close that a fleet hides the one behind it. So each fleet has one of the five columns to
/// itself; a formation's cells take them in this order, which keeps its shape.
static void takePlaces(Empire& empire, Json::Value& fleets, int formation)
{
    // A cell's tens give its row and its units the place within it. The list goes through the
    // cells from one side to the other, whatever their row.
    constexpr int kFromTheSide[] = {21, 0, 10, 1, 11, 22, 12, 23, 2};
    constexpr int kRowStarts[] = {10, 21, 30}; // a place of 0 stands for no fleet
    std::vector<int> cells;
    for (const pugi::xml_node& cell : empire.tables().record("vqdata_formation", formation).child("positiondata"))
        cells.push_back(cell.text().as_int());
    for (int column = 0; const int cell : kFromTheSide) {
        const auto found = std::ranges::find(cells, cell);
        if (found == cells.end())
            continue;
        // A cell's position in the formation is the id of its fleet. A fleet that already has a
        // place keeps it.
        if (Json::Value* fleet = find(fleets, "id", found - cells.begin()); fleet && !fleet->isMember("pos"))
            (*fleet)["pos"] = kRowStarts[cell / 10] + column;
        // The column is used up even if no fleet stands there, so a missing fleet leaves a gap and
        // does not shift the others.
        ++column;
    }
}

/// Of beaten hyper ships only the share that their card names is lost.
static void spareHyperShips(Empire& empire, Json::Value& fleet)
{
    const pugi::xml_node hull = empire.tables().record("vqdata_ship", fleet["type"].asInt());
    if (number(hull, "hyper"))
        fleet["number_1"] = whole((fleet["number_1"].asInt64() * (100 - number(hull, "Dst")) + 199) / 200);
}

/// Books the losses of the empire's fleets, and the experience of their heroes. Who wins with a single ship left earns
/// a title.
static void bookOutcome(Empire& empire, PracticeReply& reply, bool inEarnest)
{
    constexpr int kUnsinkable = 20;
    int64_t left = 0;
    // 0 when not in earnest; the heroes still pass through earnExperience then, and their entries
    // in the reply are filled in.
    const int64_t experience = inEarnest ? (kExperience + empire.level()) * (won(reply) ? 2 : 1) : 0;
    for (Json::Value& fleet : reply.data["result"]["m_fleet"]) {
        const int slot = fleet["id"].asInt();
        // The id comes from the reply and is used as an index, so it must name a place that exists
        // and holds a design.
        if (slot < 0 || slot >= kFormationPlaces || !empire["fleets"]["slots"][slot].isObject())
            continue;
        Json::Value& design = empire["fleets"]["slots"][slot];
        // Changes `number_1` in the reply, so it must come before the losses are read from there.
        // That way the reply shows the same losses as are booked.
        if (inEarnest)
            spareHyperShips(empire, fleet);
        int64_t lost = inEarnest ? fleet["number_1"].asInt64() : 0;
        // Repaired ships do not count as lost: 10 lost and 2 repaired take 8 from the design.
        for (const JsonView repair : JsonView(reply.data)("pair_list"))
            lost -= repair("id").integer() == slot ? repair("num").number() : 0;
        design["number"] = whole(std::max<int64_t>(design["number"].asInt64() - lost, 0));
        // Counts what remains in the designs over all fleets of the battle, which decides on the
        // title below.
        left += design["number"].asInt64();
        if (Json::Value* hero = empire.hero(design["hero"].asInt64())) {
            const Json::Value gain = earnExperience(empire, *hero, experience);
            for (const std::string& key : gain.getMemberNames())
                fleet[key] = gain[key];
        }
    }
    if (inEarnest && won(reply) && left == 1)
        grantTitle(empire, kUnsinkable);
}

// Neither takes a price nor books anything, so the empire's ships stay as they are. The caller's
// order is left unchanged as well.
PracticeReply fightAside(Empire& empire, const Json::Value& order)
{
    Json::Value placed = order;
    Json::Value &own = placed["my_info"]["m_fleet"], &enemies = placed["target_info"]["t_fleet"];
    takePlaces(empire, own, order["my_formation"].asInt());
    takePlaces(empire, enemies, order["target_formation"].asInt());
    prepare(empire, own, order["my_hero_list"], order["my_formation"].asInt());
    prepare(empire, enemies, order["target_hero_list"], order["target_formation"].asInt());
    return fightBattle(placed);
}

PracticeReply fight(Empire& empire, const Json::Value& order)
{
    return fight(empire, order, empire.setting("cost_battle_ap"));
}

PracticeReply fight(Empire& empire, const Json::Value& order, int64_t actionPoints)
{
    // Checked before the price, so that an order without ships costs no action points.
    if (order["my_info"]["m_fleet"].empty())
        return PracticeReply::refuse(kNoShips);
    if (const std::string missing = empire.pay({.ap = actionPoints}); !missing.empty())
        return PracticeReply::refuse(missing);
    PracticeReply reply = fightAside(empire, order);
    const int type = order["type"].asInt();
    // Drills and league battles take no ships and bring no experience, but they do count in the
    // tallies below.
    bookOutcome(empire, reply, type != kWarDrill && type != kWarLeague && type != kWarLeagueReplay);
    tally(empire, "battles");
    tally(empire, "wins", won(reply));
    return reply;
}

bool won(const PracticeReply& reply)
{
    constexpr int kFirstDefeat = 100;
    const int result = JsonView(reply.data)("result.result").integer();
    // Only 1 to 99 is a victory, so neither a result of 0 nor a refused battle counts as one.
    return reply.error == refusal::kNone && result > 0 && result < kFirstDefeat;
}
