#include "practice/battle/Fights.h"

#include "core/Store.h"
#include "practice/battle/Battle.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/Tally.h"
#include "practice/world/Fleets.h"

static constexpr int kUsualFormation = 6003;
static constexpr int kDrill = 207, kRaid = 208, kLeague = 212, kLeagueReplay = 215;
static constexpr int kExperience = 20, kPercentPerMark = 10;

Json::Value orderedHero(int slot, const Json::Value& hero, int level)
{
    Json::Value entry;
    entry["assign"] = std::to_string(slot);
    entry["level"] = std::to_string(level);
    for (const char* field : {"image", "grade", "skill_id"})
        entry[field] = hero[field].asString();
    return entry;
}

Json::Value orderedFleet(Empire& empire, int slot, int hull, int weapon, int ships)
{
    Json::Value entry;
    entry["id"] = slot;
    entry["type"] = hull;
    entry["weapon"] = weapon;
    entry["number"] = ships;
    const pugi::xml_node gun = empire.tables().record("vqdata_weapon", weapon);
    const int mark = std::min(hull % 100, 7); // a hyper hull counts as the seventh
    entry["rate"] = static_cast<int>(number(gun, "time"));
    entry["attack"] = whole(100 + kPercentPerMark * (mark + 2 * number(gun, "Lv")));
    entry["health"] = 100 + kPercentPerMark * mark;
    return entry;
}

/// One of the empire's own: armour, devices and boosters make it better than its hull and weapon alone.
static Json::Value ownFleet(Empire& empire, int slot, const Json::Value& design)
{
    constexpr int kPercentPerDevice = 5;
    Json::Value fleet =
        orderedFleet(empire, slot, design["hull"].asInt(), design["weapon"].asInt(), design["number"].asInt());
    const int64_t armour = number(empire.tables().record("vqdata_armor", design["armor"].asInt()), "Hp");
    const auto raise = [&](const char* figure, int64_t percent, const char* booster) {
        if (empire.isBoosted(booster))
            percent += empire.setting("eff_booster_atk");
        fleet[figure] = whole(fleet[figure].asInt64() * (100 + percent) / 100);
    };
    raise("attack", kPercentPerDevice * design["devices"].size(), "attack");
    raise("health", armour, "defence");
    fleet["name"] = escape(design["name"].asString());
    return fleet;
}

Json::Value ownSide(Empire& empire, const PracticeRequest&, int warType)
{
    Json::Value order;
    order["type"] = warType;
    order["seed"] = empire["battles"] = empire["battles"].asInt() + 1;
    const Json::Value& designs = empire["fleets"]["slots"];
    for (int slot = 0; slot < kFormationPlaces; ++slot) {
        const Json::Value& design = designs[slot];
        if (design["number"].asInt() <= 0)
            continue;
        order["my_info"]["m_fleet"].append(ownFleet(empire, slot, design));
        if (const Json::Value* leader = empire.hero(design["hero"].asInt64()))
            order["my_hero_list"].append(orderedHero(slot, *leader, JsonView(*leader)("level.cur").integer()));
    }
    order["my_formation"] = empire["fleets"]["formation"];
    order["target_formation"] = kUsualFormation;
    return order;
}

void addEnemies(Empire& empire, Json::Value& order, int race, int count, int percent)
{
    constexpr struct {
        int hull, weapon, ships;
    } kFleets[] = {{1302, 2401, 30}, {1103, 2101, 70}, {1202, 2201, 45}, {1401, 2301, 14}, {1111, 2103, 30}};
    order["target_info"]["t_race"] = race;
    for (int slot = 0; slot < std::min<int>(count, std::size(kFleets)); ++slot) {
        const auto& [hull, weapon, ships] = kFleets[slot];
        order["target_info"]["t_fleet"].append(
            orderedFleet(empire, slot, hull, weapon, std::max(1, ships * percent / 100)));
    }
}

void addCaptain(Json::Value& order, const pugi::xml_node& npc, int64_t skill)
{
    Json::Value captain;
    captain["image"] = whole(number(npc, "image"));
    captain["grade"] = 0;
    captain["skill_id"] = whole(skill);
    order["target_hero_list"].append(orderedHero(0, captain, static_cast<int>(number(npc, "level"))));
}

void addRival(Empire& empire, Json::Value& order, const Rival& enemy)
{
    constexpr int kPercentAtFirst = 5, kPercentPerLevel = 2;
    const int fleets = static_cast<int>(enemy.heroes.size());
    addEnemies(empire, order, enemy.race, fleets, kPercentAtFirst + kPercentPerLevel * enemy.level);
    order["target_formation"] = enemy.formation;
    order["target_info"]["t_eid"] = whole(enemy.id);
    order["target_info"]["b_a"] = whole(enemy.figure("attack booster", 0, 1));
    order["target_info"]["b_d"] = whole(enemy.figure("defence booster", 0, 1));
    for (int slot = 0; slot < fleets; ++slot)
        order["target_hero_list"].append(
            orderedHero(slot, empire.recruit(enemy.heroes[slot], enemy.level), enemy.level));
}

/// A formation is three cells wide and the field five: the middle row stands in the gaps of the other two.
static int onField(int cell)
{
    if (cell / 10 == 1)
        return cell + 1;
    const int rowStart = cell >= 20 ? 21 : 0;
    return rowStart + (cell - rowStart) * 2;
}

static void takePlaces(Empire& empire, Json::Value& fleets, int formation)
{
    std::vector<int> cells;
    for (const pugi::xml_node& cell : empire.tables().record("vqdata_formation", formation).child("positiondata"))
        cells.push_back(onField(cell.text().as_int()));
    for (Json::Value& fleet : fleets)
        if (const auto slot = static_cast<size_t>(fleet["id"].asInt()); !fleet.isMember("pos") && slot < cells.size())
            fleet["pos"] = cells[slot];
}

/// Books the losses of the empire's fleets, and the experience of their heroes.
static void bookOutcome(Empire& empire, PracticeReply& reply, bool inEarnest)
{
    const int64_t experience = inEarnest ? (kExperience + empire.level()) * (won(reply) ? 2 : 1) : 0;
    for (Json::Value& fleet : reply.data["result"]["m_fleet"]) {
        const int slot = fleet["id"].asInt();
        if (slot < 0 || slot >= kFormationPlaces || !empire["fleets"]["slots"][slot].isObject())
            continue;
        Json::Value& design = empire["fleets"]["slots"][slot];
        int64_t lost = inEarnest ? fleet["number_1"].asInt64() : 0;
        for (const JsonView repair : JsonView(reply.data)("pair_list"))
            lost -= repair("id").integer() == slot ? repair("num").number() : 0;
        design["number"] = whole(std::max<int64_t>(design["number"].asInt64() - lost, 0));
        if (Json::Value* hero = empire.hero(design["hero"].asInt64())) {
            const Json::Value gain = earnExperience(empire, *hero, experience);
            for (const std::string& key : gain.getMemberNames())
                fleet[key] = gain[key];
        }
    }
}

PracticeReply fightAside(Empire& empire, const Json::Value& order)
{
    Json::Value placed = order;
    takePlaces(empire, placed["my_info"]["m_fleet"], order["my_formation"].asInt());
    if (order["type"] != kRaid) // a monster needs more room than a formation gives
        takePlaces(empire, placed["target_info"]["t_fleet"], order["target_formation"].asInt());

    return fightBattle(placed);
}

PracticeReply fight(Empire& empire, const Json::Value& order)
{
    return fight(empire, order, empire.setting("cost_battle_ap"));
}

PracticeReply fight(Empire& empire, const Json::Value& order, int64_t actionPoints)
{
    if (order["my_info"]["m_fleet"].empty())
        return PracticeReply::refuse(kNoShips);
    if (const std::string missing = empire.pay({.ap = actionPoints}); !missing.empty())
        return PracticeReply::refuse(missing);
    PracticeReply reply = fightAside(empire, order);
    const int type = order["type"].asInt();
    bookOutcome(empire, reply, type != kDrill && type != kLeague && type != kLeagueReplay);
    tally(empire, "battles");
    tally(empire, "wins", won(reply));
    return reply;
}

bool won(const PracticeReply& reply)
{
    constexpr int kFirstDefeat = 100;
    const int result = JsonView(reply.data)("result.result").integer();
    return reply.error == refusal::kNone && result > 0 && result < kFirstDefeat;
}
