#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"
#include "practice/world/World.h"

namespace
{
constexpr int kRounds = 30;
constexpr int kHit = BattleRecord::kHit, kMiss = BattleRecord::kMiss, kPhase = BattleRecord::kPhase;

struct Act {
    int round;
    int side;
    int from; // position codes: a line from 10 to 14
    int to;
    int skill;
    int type = kHit;
    int destroy = 0;
    int damage = 0;
    int turns = 0;
    int data1 = 0;
    int data2 = 0;
    int weapon = 0;
};

/// After its acts, each round's living fleets fire at one another.
constexpr Act kActs[] = {
    // the opening: leaders, buffs for a side, for everyone, for a few
    {0, 1, 13, 0, 3511, kHit, 0, 1, 0, 11},
    {0, 1, 12, 0, 3511, kHit, 0, 0, 0, 12, 1},
    {0, 1, 14, 0, 3511, kHit, 0, 0, 0, 12, 1},
    {0, 2, 13, 0, 3162, kHit, 0, 1, 0, 11},
    {0, 2, 11, 0, 3162, kHit, 0, 1, 0, 12, 1},
    {0, 1, 11, 0, 61},
    {0, 2, 10, 0, 165},
    {0, 1, 10, 0, 67},
    {0, 2, 14, 12, 74},
    {0, 2, 14, 11, 74},
    {0, 1, 14, 12, 86},
    {0, 1, 14, 10, 86},
    {0, 2, 11, 10, 77},
    // skills that fire again and again between a start and an end
    {2, 1, 13, 12, 41, kPhase, 0, 1},
    {2, 1, 13, 12, 41, kHit, 14},
    {2, 1, 13, 12, 41, kHit, 11},
    {2, 1, 13, 12, 41, kMiss},
    {2, 1, 13, 12, 41, kPhase, 0, 2},
    {3, 2, 10, 11, 141, kPhase, 0, 1},
    {3, 2, 10, 11, 141, kHit, 15},
    {3, 2, 10, 11, 141, kPhase, 0, 2},
    {3, 2, 10, 11, 141, kPhase, 0, 1},
    {3, 2, 10, 11, 141, kHit, 22},
    {3, 2, 10, 11, 141, kPhase, 0, 2},
    // every enemy fleet, one after the other
    {4, 1, 14, 12, 51, kHit, 12},
    {4, 1, 14, 11, 51, kHit, 10},
    {4, 1, 14, 13, 51, kMiss},
    {4, 1, 14, 10, 51, kHit, 9},
    {4, 1, 14, 14, 51, kHit, 8},
    {5, 2, 11, 13, 42, kHit, 18},
    {5, 2, 11, 13, 42, kHit, 12},
    {6, 1, 10, 10, 43, kHit, 30},
    {7, 2, 12, 12, 24, kHit, 10},
    {7, 1, 12, 12, 124, kHit, 12},
    {7, 1, 12, 12, 124, kHit, 12},
    {8, 2, 13, 10, 901, kHit, 15},
    {8, 2, 13, 11, 901, kHit, 15},
    // ships come back
    {9, 1, 11, 11, 72, kHit, 20},
    {10, 2, 14, 12, 85, kPhase, 0, 1},
    {10, 2, 14, 12, 85, kHit, 15},
    {10, 2, 14, 12, 85, kPhase, 0, 2},
    {11, 1, 14, 11, 172, kHit, 12},
    {11, 1, 14, 13, 172, kHit, 12},
    {12, 1, 14, 12, 86, kHit, 10},
    // one great blow, and the drains
    {13, 2, 10, 12, 44, kHit, 60},
    {13, 2, 10, 12, 44, kHit, 20},
    {14, 1, 13, 13, 144, kHit, 40},
    {14, 1, 13, 13, 144, kHit, 20},
    {15, 2, 11, 11, 171, kHit, 12},
    {15, 2, 11, 10, 171, kPhase, 0, 1},
    {15, 2, 11, 10, 171, kHit, 16},
    // states that last, fail, or weaken
    {16, 1, 12, 13, 73, kHit, 5},
    {16, 1, 12, 13, 73, kHit, 0, 3},
    {17, 2, 12, 13, 173, kMiss, 0, 1},
    {18, 1, 10, 12, 21, kHit, 6, 0, 3},
    {18, 1, 10, 12, 21},
    {19, 2, 13, 14, 121, kHit, 0, 3, 3},
    {20, 1, 11, 11, 131, kHit, 8},
    {20, 1, 11, 11, 131},
    // protection, buffs taken and given, shields that wait for the next action
    {21, 2, 14, 0, 74, kPhase, 12, 14},
    {21, 1, 13, 10, 75, kPhase, 1, 165},
    {21, 1, 13, 11, 75, kPhase, 1, 165},
    {21, 2, 10, 10, 76, kPhase},
    {21, 2, 10, 11, 76, kPhase},
    {21, 1, 13, 13, 3421, kPhase, 0, 0, 0, 12},
    {21, 1, 13, 10, 3421, kPhase, 0, 0, 0, 12},
    // more that go on
    {22, 1, 10, 14, 111, kPhase, 0, 1},
    {22, 1, 10, 14, 111, kHit, 10},
    {22, 1, 10, 14, 111, kHit, 10},
    {22, 1, 10, 14, 111, kPhase, 0, 2},
    {22, 2, 13, 11, 184, kPhase, 0, 1},
    {22, 2, 13, 11, 184, kHit, 10},
    {22, 2, 13, 11, 184, kHit, 10},
    {22, 2, 13, 11, 184, kPhase, 0, 2},
    {23, 1, 14, 13, 902, kHit, 12},
    {23, 1, 14, 13, 902, kHit, 12},
    // faster and slower weapons
    {24, 1, 12, 0, 25},
    {24, 2, 12, 0, 26, kHit, 0, 1},
    {24, 1, 11, 0, 122, kHit, 0, 2},
    // the hyper ships' own weapons
    {25, 1, 13, 13, 0, kHit, 12, 0, 0, 0, 0, 2191},
    {25, 1, 13, 10, 0, kHit, 12, 0, 2, 0, 0, 2291},
    {25, 2, 13, 11, 0, kHit, 12, 0, 0, 0, 0, 2391},
    {25, 2, 13, 10, 0, kHit, 12, 0, 2, 0, 0, 2491},
    // the end comes near
    {26, 1, 10, 12, 54, kHit, 9999},
    {26, 1, 10, 11, 54, kHit, 30},
    {27, 2, 10, 12, 44, kHit, 9999},
    {28, 1, 13, 11, 43, kHit, 9999},
    {28, 1, 14, 10, 142, kHit, 9999},
    {29, 1, 11, 14, 44, kHit, 9999},
    {30, 1, 13, 13, 155, kHit, 9999},
};

Json::Value side(const char* list, std::initializer_list<std::array<int, 3>> fleets)
{
    Json::Value info;
    for (auto [type, number, weapon] : fleets) {
        const int slot = static_cast<int>(info[list].size());
        Json::Value fleet;
        fleet["id"] = slot;
        fleet["type"] = type;
        fleet["number"] = number;
        fleet["weapon"] = weapon;
        fleet["rate"] = 1 + slot % 3;
        info[list].append(fleet);
    }
    return info;
}

Json::Value heroes(std::initializer_list<std::pair<int, int>> imagesAndSkills)
{
    Json::Value list(Json::arrayValue);
    for (auto [image, skill] : imagesAndSkills) {
        Json::Value hero;
        hero["assign"] = std::to_string(list.size());
        hero["image"] = std::to_string(image);
        hero["skill_id"] = std::to_string(skill);
        hero["grade"] = std::to_string(image / 100);
        hero["level"] = std::to_string(20 + 5 * list.size());
        list.append(hero);
    }
    return list;
}

void playAct(BattleRecord& record, const Act& act)
{
    Fighter* attacker = record.find(act.side, act.from);
    const int skill = act.skill % 100;
    const bool onOwn = skill == 72 || skill == 74 || skill == 76 || skill == 85 || skill == 86 || act.skill == 3421 ||
                       (act.skill == 171 && act.to == act.from);
    const Fighter* target = act.to ? record.find(onOwn ? act.side : 3 - act.side, act.to) : nullptr;
    const int damage = act.damage ? act.damage : act.destroy * 42;
    const int before = target ? target->count : 0;
    Json::Value& message = record.act(*attacker, target, act.skill, act.type, act.destroy, damage);
    if (act.destroy == 9999)
        message["damage"] = before * 42;
    message["turn"] = act.turns;
    message["data1"] = act.data1;
    message["data2"] = act.data2;
    if (act.weapon) {
        message["weapon_id"] = act.weapon;
        message["weapon_type"] = act.weapon / 100 % 10;
    }
}

void exchangeFire(BattleRecord& record, int round)
{
    for (Fighter& fighter : record.fighters()) {
        const auto targets = record.alive(3 - fighter.side);
        if (!fighter.alive() || targets.empty() || (round + fighter.slot) % fighter.rate != 0)
            continue;
        const bool miss = (round + fighter.slot) % 7 == 0;
        const int destroy = miss ? 0 : 2 + (round * 3 + fighter.slot * 5) % 7;
        record.act(fighter, targets[(round + fighter.slot) % targets.size()], 0, miss ? kMiss : kHit, destroy,
                   destroy * 42);
    }
}
} // namespace

Json::Value longBattle()
{
    Json::Value order;
    order["my_info"] = side(
        "m_fleet", {{1105, 480, 2101}, {1203, 420, 2202}, {1311, 400, 2103}, {1304, 360, 2401}, {1402, 300, 2302}});
    order["target_info"] = side(
        "t_fleet", {{1205, 460, 2203}, {1104, 440, 2102}, {1411, 380, 2303}, {1303, 350, 2403}, {1401, 310, 2301}});
    order["target_info"]["t_race"] = 2;
    order["my_hero_list"] = heroes({{327, 73}, {305, 72}, {501, 41}, {418, 43}, {604, 51}});
    order["target_hero_list"] = heroes({{310, 24}, {303, 42}, {408, 121}, {635, 141}, {317, 85}});

    BattleRecord record(order);
    for (int round = 0; round <= kRounds; ++round) {
        record.beginTurn();
        record.find(2, 10)->stealth = round <= 3;
        for (const Act& act : kActs) {
            if (act.round == round)
                playAct(record, act);
        }
        if (round > 0)
            exchangeFire(record, round);
        record.endTurn();
    }
    return record.finish(1);
}

/// The game never asks for it; the replay's way in does.
static const Answers kAnswers{{"A07102", [](Empire&, const PracticeRequest&) { return PracticeReply(longBattle()); }}};
