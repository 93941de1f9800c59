#include "practice/battle/Fights.h"

#include "core/Store.h"
#include "practice/battle/Battle.h"
#include "practice/shared/Tally.h"

static constexpr int kUsualFormation = 6003;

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
    entry["rate"] = static_cast<int>(number(empire.tables().record("vqdata_weapon", weapon), "time"));
    return entry;
}

Json::Value ownSide(Empire& empire, const PracticeRequest&, int warType)
{
    Json::Value order;
    order["type"] = warType;
    order["seed"] = empire["battles"] = empire["battles"].asInt() + 1;
    const Json::Value& designs = empire["fleets"]["slots"];
    for (int slot = 0; slot < std::min<int>(5, designs.size()); ++slot) {
        const Json::Value& design = designs[slot];
        if (design["number"].asInt() <= 0)
            continue;
        order["my_info"]["m_fleet"].append(
            orderedFleet(empire, slot, design["hull"].asInt(), design["weapon"].asInt(), design["number"].asInt()));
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

PracticeReply fight(Empire& empire, const Json::Value& order, int actionPoints)
{
    if (const std::string missing = empire.pay({.ap = actionPoints}); !missing.empty())
        return PracticeReply::refuse(missing);
    const PracticeReply reply = fightBattle(order);
    tally(empire, "battles");
    tally(empire, "wins", won(reply));
    return reply;
}

bool won(const PracticeReply& reply)
{
    constexpr int kFirstDefeat = 100;
    const int result = JsonView(reply.data)("result.result").integer();
    return reply.error == "100" && result > 0 && result < kFirstDefeat;
}
