#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"

namespace {
constexpr int kRounds = 30;
constexpr int kHit = BattleRecord::kHit, kMiss = BattleRecord::kMiss, kPhase = BattleRecord::kPhase;

struct Act {
    int round;
    int side;
    int from; // position codes: 1 in front, 10 11 12 behind it, 22 at the back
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
    { 0, 1, 11, 0, 3511, kHit, 0, 1, 0, 11 },
    { 0, 1, 1, 0, 3511, kHit, 0, 0, 0, 12, 1 },
    { 0, 1, 22, 0, 3511, kHit, 0, 0, 0, 12, 1 },
    { 0, 2, 11, 0, 3162, kHit, 0, 1, 0, 11 },
    { 0, 2, 10, 0, 3162, kHit, 0, 1, 0, 12, 1 },
    { 0, 1, 10, 0, 61 },
    { 0, 2, 12, 0, 165 },
    { 0, 1, 12, 0, 67 },
    { 0, 2, 22, 1, 74 },
    { 0, 2, 22, 10, 74 },
    { 0, 1, 22, 1, 86 },
    { 0, 1, 22, 12, 86 },
    { 0, 2, 10, 12, 77 },
    // skills that fire again and again between a start and an end
    { 2, 1, 11, 1, 41, kPhase, 0, 1 },
    { 2, 1, 11, 1, 41, kHit, 14 },
    { 2, 1, 11, 1, 41, kHit, 11 },
    { 2, 1, 11, 1, 41, kMiss },
    { 2, 1, 11, 1, 41, kPhase, 0, 2 },
    { 3, 2, 12, 10, 141, kPhase, 0, 1 },
    { 3, 2, 12, 10, 141, kHit, 15 },
    { 3, 2, 12, 10, 141, kPhase, 0, 2 },
    { 3, 2, 12, 10, 141, kPhase, 0, 1 },
    { 3, 2, 12, 10, 141, kHit, 22 },
    { 3, 2, 12, 10, 141, kPhase, 0, 2 },
    // every enemy fleet, one after the other
    { 4, 1, 22, 1, 51, kHit, 12 },
    { 4, 1, 22, 10, 51, kHit, 10 },
    { 4, 1, 22, 11, 51, kMiss },
    { 4, 1, 22, 12, 51, kHit, 9 },
    { 4, 1, 22, 22, 51, kHit, 8 },
    { 5, 2, 10, 11, 42, kHit, 18 },
    { 5, 2, 10, 11, 42, kHit, 12 },
    { 6, 1, 12, 12, 43, kHit, 30 },
    { 7, 2, 1, 1, 24, kHit, 10 },
    { 7, 1, 1, 1, 124, kHit, 12 },
    { 7, 1, 1, 1, 124, kHit, 12 },
    { 8, 2, 11, 12, 901, kHit, 15 },
    { 8, 2, 11, 10, 901, kHit, 15 },
    // ships come back
    { 9, 1, 10, 10, 72, kHit, 20 },
    { 10, 2, 22, 1, 85, kPhase, 0, 1 },
    { 10, 2, 22, 1, 85, kHit, 15 },
    { 10, 2, 22, 1, 85, kPhase, 0, 2 },
    { 11, 1, 22, 10, 172, kHit, 12 },
    { 11, 1, 22, 11, 172, kHit, 12 },
    { 12, 1, 22, 1, 86, kHit, 10 },
    // one great blow, and the drains
    { 13, 2, 12, 1, 44, kHit, 60 },
    { 13, 2, 12, 1, 44, kHit, 20 },
    { 14, 1, 11, 11, 144, kHit, 40 },
    { 14, 1, 11, 11, 144, kHit, 20 },
    { 15, 2, 10, 10, 171, kHit, 12 },
    { 15, 2, 10, 12, 171, kPhase, 0, 1 },
    { 15, 2, 10, 12, 171, kHit, 16 },
    // states that last, fail, or weaken
    { 16, 1, 1, 11, 73, kHit, 5 },
    { 16, 1, 1, 11, 73, kHit, 0, 3 },
    { 17, 2, 1, 11, 173, kMiss, 0, 1 },
    { 18, 1, 12, 1, 21, kHit, 6, 0, 3 },
    { 18, 1, 12, 1, 21 },
    { 19, 2, 11, 22, 121, kHit, 0, 3, 3 },
    { 20, 1, 10, 10, 131, kHit, 8 },
    { 20, 1, 10, 10, 131 },
    // protection, buffs taken and given, shields that wait for the next action
    { 21, 2, 22, 0, 74, kPhase, 1, 22 },
    { 21, 1, 11, 12, 75, kPhase, 1, 165 },
    { 21, 1, 11, 10, 75, kPhase, 1, 165 },
    { 21, 2, 12, 12, 76, kPhase },
    { 21, 2, 12, 10, 76, kPhase },
    { 21, 1, 11, 11, 3421, kPhase, 0, 0, 0, 12 },
    { 21, 1, 11, 12, 3421, kPhase, 0, 0, 0, 12 },
    // more that go on
    { 22, 1, 12, 22, 111, kPhase, 0, 1 },
    { 22, 1, 12, 22, 111, kHit, 10 },
    { 22, 1, 12, 22, 111, kHit, 10 },
    { 22, 1, 12, 22, 111, kPhase, 0, 2 },
    { 22, 2, 11, 10, 184, kPhase, 0, 1 },
    { 22, 2, 11, 10, 184, kHit, 10 },
    { 22, 2, 11, 10, 184, kHit, 10 },
    { 22, 2, 11, 10, 184, kPhase, 0, 2 },
    { 23, 1, 22, 11, 902, kHit, 12 },
    { 23, 1, 22, 11, 902, kHit, 12 },
    // faster and slower weapons
    { 24, 1, 1, 0, 25 },
    { 24, 2, 1, 0, 26, kHit, 0, 1 },
    { 24, 1, 10, 0, 122, kHit, 0, 2 },
    // the hyper ships' own weapons
    { 25, 1, 11, 11, 0, kHit, 12, 0, 0, 0, 0, 2191 },
    { 25, 1, 11, 12, 0, kHit, 12, 0, 2, 0, 0, 2291 },
    { 25, 2, 11, 10, 0, kHit, 12, 0, 0, 0, 0, 2391 },
    { 25, 2, 11, 12, 0, kHit, 12, 0, 2, 0, 0, 2491 },
    // the end comes near
    { 26, 1, 12, 1, 54, kHit, 9999 },
    { 26, 1, 12, 10, 54, kHit, 30 },
    { 27, 2, 12, 1, 44, kHit, 9999 },
    { 28, 1, 11, 10, 43, kHit, 9999 },
    { 28, 1, 22, 12, 142, kHit, 9999 },
    { 29, 1, 10, 22, 44, kHit, 9999 },
    { 30, 1, 11, 11, 155, kHit, 9999 },
};

Json::Value side(const char* list, std::initializer_list<std::pair<int, int>> fleets)
{
    constexpr int kPlaces[] = { 1, 10, 11, 12, 22 };
    Json::Value info;
    for (auto [type, number] : fleets) {
        const int slot = static_cast<int>(info[list].size());
        Json::Value fleet;
        fleet["id"] = slot;
        fleet["pos"] = kPlaces[slot];
        fleet["type"] = type;
        fleet["number"] = number;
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
        hero["grade"] = std::to_string(1 + list.size());
        hero["level"] = std::to_string(20 + 5 * list.size());
        list.append(hero);
    }
    return list;
}

void playAct(BattleRecord& record, const Act& act)
{
    Fighter* attacker = record.find(act.side, act.from);
    const int skill = act.skill % 100;
    const bool onOwn = skill == 72 || skill == 74 || skill == 76 || skill == 85 || skill == 86 || act.skill == 3421
        || (act.skill == 171 && act.to == act.from);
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
        record.act(fighter, targets[(round + fighter.slot) % targets.size()], 0, miss ? kMiss : kHit, destroy, destroy * 42);
    }
}
} // namespace

Json::Value longBattle()
{
    Json::Value order;
    order["my_info"] = side("m_fleet", { { 1105, 480 }, { 1203, 420 }, { 1311, 400 }, { 1304, 360 }, { 1402, 300 } });
    order["target_info"] = side("t_fleet", { { 1205, 460 }, { 1104, 440 }, { 1411, 380 }, { 1303, 350 }, { 1401, 310 } });
    order["target_info"]["t_race"] = 2;
    order["my_hero_list"] = heroes({ { 1, 73 }, { 2, 72 }, { 3, 41 }, { 4, 43 }, { 5, 51 } });
    order["target_hero_list"] = heroes({ { 6, 24 }, { 7, 42 }, { 8, 121 }, { 9, 141 }, { 10, 85 } });

    BattleRecord record(order);
    for (int round = 0; round <= kRounds; ++round) {
        record.beginTurn();
        record.find(2, 12)->stealth = round >= 5 && round <= 8;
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
