/*
 * Plays a scripted battle and answers with its record as JSON. `longBattle` builds an order with
 * five fleets and five heroes a side, hands it to a `BattleRecord` and walks through the rounds:
 * first the rows of `kActs` for that round, then, after the opening, an exchange of plain shots.
 * Nothing here is drawn by chance; targets, misses and losses follow from round, slot and table.
 * Both steps write to the same record, and the exchange asks it who is still alive.
 */
#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"
#include "practice/world/World.h"
#include "warprocess/timeline/WarRecord.h"
#include "warprocess/timeline/WarSkillNames.h"

namespace
{
// The last round, not the number of turns: with the opening as round 0 there are 31. A row of
// `kActs` with a higher round would never be played.
constexpr int kRounds = 30;
// Values for `data1`. In the opening, the row with `kHead` comes first and its `kEntry` rows
// follow it.
constexpr int kHead = WarMessage::kListHead, kEntry = WarMessage::kListEntry;

// One row of the script. Rows fill the fields in this order and may stop early, so a new field
// belongs at the end, with a default.
struct Act {
    int round;
    int side;
    int from; // position codes: a line from 10 to 14
    // 0 for an act without a target.
    int to;
    int skill;
    int type = kHit;
    // 9999 stands for a blow whose damage is taken from the target's count, see `playAct`.
    int destroy = 0;
    // 0 lets `playAct` work it out from `destroy`. Rows of type `kPhase` use it for other numbers,
    // such as 1 at the start of a series and 2 at its end.
    int damage = 0;
    int turns = 0;
    int data1 = 0;
    int data2 = 0;
    // 0 leaves the weapon fields of the message as the record made them.
    int weapon = 0;
};

/// After its acts, each round's living fleets fire at one another.
constexpr Act kActs[] = {
    // the opening: leaders, buffs for a side, for everyone, for a few
    {0, 1, 13, 0, kLuckyStar, kHit, 0, 1, 0, kHead},
    {0, 1, 12, 0, kLuckyStar, kHit, 0, 0, 0, kEntry, 1},
    {0, 1, 14, 0, kLuckyStar, kHit, 0, 0, 0, kEntry, 1},
    {0, 2, 13, 0, kQuickLoader, kHit, 0, 1, 0, kHead},
    {0, 2, 11, 0, kQuickLoader, kHit, 0, 1, 0, kEntry, 1},
    {0, 1, 11, 0, kMirrorPlating},
    {0, 2, 10, 0, advanced(kShieldWall)},
    {0, 1, 10, 0, kWhiteSilence},
    {0, 2, 14, 12, kBodyguard},
    {0, 2, 14, 11, kBodyguard},
    {0, 1, 14, 12, kGuardianAngel},
    {0, 1, 14, 10, kGuardianAngel},
    {0, 2, 11, 10, kCrossfire},
    // skills that fire again and again between a start and an end
    {2, 1, 13, 12, kBroadside, kPhase, 0, 1},
    {2, 1, 13, 12, kBroadside, kHit, 14},
    {2, 1, 13, 12, kBroadside, kHit, 11},
    {2, 1, 13, 12, kBroadside, kMiss},
    {2, 1, 13, 12, kBroadside, kPhase, 0, 2},
    {3, 2, 10, 11, advanced(kBroadside), kPhase, 0, 1},
    {3, 2, 10, 11, advanced(kBroadside), kHit, 15},
    {3, 2, 10, 11, advanced(kBroadside), kPhase, 0, 2},
    {3, 2, 10, 11, advanced(kBroadside), kPhase, 0, 1},
    {3, 2, 10, 11, advanced(kBroadside), kHit, 22},
    {3, 2, 10, 11, advanced(kBroadside), kPhase, 0, 2},
    // every enemy fleet, one after the other
    {4, 1, 14, 12, kFirestorm, kHit, 12},
    {4, 1, 14, 11, kFirestorm, kHit, 10},
    {4, 1, 14, 13, kFirestorm, kMiss},
    {4, 1, 14, 10, kFirestorm, kHit, 9},
    {4, 1, 14, 14, kFirestorm, kHit, 8},
    {5, 2, 11, 13, kNeedleRain, kHit, 18},
    {5, 2, 11, 13, kNeedleRain, kHit, 12},
    {6, 1, 10, 10, kHammerBlow, kHit, 30},
    {7, 2, 12, 12, kBoardingPods, kHit, 10},
    {7, 1, 12, 12, advanced(kBoardingPods), kHit, 12},
    {7, 1, 12, 12, advanced(kBoardingPods), kHit, 12},
    {8, 2, 13, 10, kBroodSwarm, kHit, 15},
    {8, 2, 13, 11, kBroodSwarm, kHit, 15},
    // ships come back
    {9, 1, 11, 11, kFieldRepairs, kHit, 20},
    {10, 2, 14, 12, kMedicDrones, kPhase, 0, 1},
    {10, 2, 14, 12, kMedicDrones, kHit, 15},
    {10, 2, 14, 12, kMedicDrones, kPhase, 0, 2},
    {11, 1, 14, 11, advanced(kFieldRepairs), kHit, 12},
    {11, 1, 14, 13, advanced(kFieldRepairs), kHit, 12},
    {12, 1, 14, 12, kGuardianAngel, kHit, 10},
    // one great blow, and the drains
    {13, 2, 10, 12, kLastWord, kHit, 60},
    {13, 2, 10, 12, kLastWord, kHit, 20},
    {14, 1, 13, 13, advanced(kLastWord), kHit, 40},
    {14, 1, 13, 13, advanced(kLastWord), kHit, 20},
    {15, 2, 11, 11, kSoulDrinker, kHit, 12},
    {15, 2, 11, 10, kSoulDrinker, kPhase, 0, 1},
    {15, 2, 11, 10, kSoulDrinker, kHit, 16},
    // states that last, fail, or weaken
    {16, 1, 12, 13, kGhostFleet, kHit, 5},
    {16, 1, 12, 13, kGhostFleet, kHit, 0, 3},
    {17, 2, 12, 13, advanced(kGhostFleet), kMiss, 0, 1},
    {18, 1, 10, 12, kStaticStorm, kHit, 6, 0, 3},
    {18, 1, 10, 12, kStaticStorm},
    {19, 2, 13, 14, kIonTempest, kHit, 0, 3, 3},
    {20, 1, 11, 11, kArmourRot, kHit, 8},
    {20, 1, 11, 11, kArmourRot},
    // protection, buffs taken and given, shields that wait for the next action
    {21, 2, 14, 0, kBodyguard, kPhase, 12, 14},
    {21, 1, 13, 10, kCleanSlate, kPhase, 1, 165},
    {21, 1, 13, 11, kCleanSlate, kPhase, 1, 165},
    {21, 2, 10, 10, kEscortOrder, kPhase},
    {21, 2, 10, 11, kEscortOrder, kPhase},
    {21, 1, 13, 13, kVoiceOfThunder, kPhase, 0, 0, 0, kEntry},
    {21, 1, 13, 10, kVoiceOfThunder, kPhase, 0, 0, 0, kEntry},
    // more that go on
    {22, 1, 10, 14, advanced(kAimedSalvo), kPhase, 0, 1},
    {22, 1, 10, 14, advanced(kAimedSalvo), kHit, 10},
    {22, 1, 10, 14, advanced(kAimedSalvo), kHit, 10},
    {22, 1, 10, 14, advanced(kAimedSalvo), kPhase, 0, 2},
    {22, 2, 13, 11, advanced(kFullBattery), kPhase, 0, 1},
    {22, 2, 13, 11, advanced(kFullBattery), kHit, 10},
    {22, 2, 13, 11, advanced(kFullBattery), kHit, 10},
    {22, 2, 13, 11, advanced(kFullBattery), kPhase, 0, 2},
    {23, 1, 14, 13, kAcidHail, kHit, 12},
    {23, 1, 14, 13, kAcidHail, kHit, 12},
    // faster and slower weapons
    {24, 1, 12, 0, kColdRunning},
    {24, 2, 12, 0, kOvercharge, kHit, 0, 1},
    {24, 1, 11, 0, kHologramArmada, kHit, 0, 2},
    // the hyper ships' own weapons
    {25, 1, 13, 13, kPlainFire, kHit, 12, 0, 0, 0, 0, 2191},
    {25, 1, 13, 10, kPlainFire, kHit, 12, 0, 2, 0, 0, 2291},
    {25, 2, 13, 11, kPlainFire, kHit, 12, 0, 0, 0, 0, 2391},
    {25, 2, 13, 10, kPlainFire, kHit, 12, 0, 2, 0, 0, 2491},
    // the end comes near
    {26, 1, 10, 12, kSwarmProtocol, kHit, 9999},
    {26, 1, 10, 11, kSwarmProtocol, kHit, 30},
    {27, 2, 10, 12, kLastWord, kHit, 9999},
    {28, 1, 13, 11, kHammerBlow, kHit, 9999},
    {28, 1, 14, 10, advanced(kNeedleRain), kHit, 9999},
    {29, 1, 11, 14, kLastWord, kHit, 9999},
    {30, 1, 13, 13, advanced(kSolarFlare), kHit, 9999},
};

// Each triple is type, number of ships and weapon. The slot is the size of the list before the
// fleet is appended, so ids run from 0 in the order given.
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
        // Rates repeat by slot: 1, 2, 3, 1, 2 for five fleets.
        fleet["rate"] = 1 + slot % 3;
        info[list].append(fleet);
    }
    return info;
}

// Numbers are written as strings. "assign" and "level" use the size of the list before the append,
// so five heroes get 0 to 4 and levels 20 to 40; the grade is the hundreds of the image, 6 for
// 635.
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

// Writes one row to the record, then completes the message that comes back. The row's `from` must
// be a position that the record finds on that side, for the attacker is used unchecked.
void playAct(BattleRecord& record, const Act& act)
{
    Fighter* attacker = record.find(act.side, act.from);
    // These skills look for their target on the attacker's own side. `kSoulDrinker` does both in
    // round 15: from 11 to 11 it means its own fleet, from 11 to 10 an enemy.
    const bool onOwn =
        isAny(act.skill, kFieldRepairs, kBodyguard, kEscortOrder, kMedicDrones, kGuardianAngel, kVoiceOfThunder) ||
        (act.skill == kSoulDrinker && act.to == act.from);
    // Sides are 1 and 2, so `3 - side` is the other one.
    const Fighter* target = act.to ? record.find(onOwn ? act.side : 3 - act.side, act.to) : nullptr;
    // 42 points for each ship lost: a row that destroys 14 does 588 damage unless it names its
    // own.
    const int damage = act.damage ? act.damage : act.destroy * 42;
    // Read ahead of `record.act`, so that it is the count from before the blow.
    const int before = target ? target->count : 0;
    Json::Value& message = record.act(*attacker, target, act.skill, act.type, act.destroy, damage);
    // 9999 times 42 would be far more than the fleet had. Against 100 remaining ships the message
    // says 4200 instead.
    if (act.destroy == 9999)
        message["damage"] = before * 42;
    message["turn"] = act.turns;
    message["data1"] = act.data1;
    message["data2"] = act.data2;
    if (act.weapon) {
        message["weapon_id"] = act.weapon;
        // The type is the hundreds digit: 2191 gives 1, 2491 gives 4.
        message["weapon_type"] = act.weapon / 100 % 10;
    }
}

// Lets each living fighter whose turn it is fire one shot at the other side.
void exchangeFire(BattleRecord& record, int round)
{
    for (Fighter& fighter : record.fighters()) {
        // Asked anew for each fighter, so a fleet that fell earlier in the same round is no longer
        // a target. An empty list must be skipped, as its size is a divisor below.
        const auto targets = record.alive(3 - fighter.side);
        // With rate 1 a fighter fires every round; with rate 2 and slot 1 it fires in the odd
        // ones.
        if (!fighter.alive() || targets.empty() || (round + fighter.slot) % fighter.rate != 0)
            continue;
        const bool miss = (round + fighter.slot) % 7 == 0;
        // From 2 to 8 ships. Round 4 and slot 1 give 17 % 7 = 3, so 5 ships and 210 damage.
        const int destroy = miss ? 0 : 2 + (round * 3 + fighter.slot * 5) % 7;
        // The target moves along the list from round to round: round 4 and slot 1 pick index 2 of
        // three living fleets.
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

    // Built from the order, so fleets and heroes of both sides must be in it by now.
    BattleRecord record(order);
    for (int round = 0; round <= kRounds; ++round) {
        record.beginTurn();
        // Set again at each turn, ahead of the acts: true in rounds 0 to 3, false from round 4.
        record.find(2, 10)->stealth = round <= 3;
        // The whole table is searched each round. Rows of one round are played in the order of the
        // table, which matters for series with a start and an end.
        for (const Act& act : kActs) {
            if (act.round == round)
                playAct(record, act);
        }
        // The opening has acts alone.
        if (round > 0)
            exchangeFire(record, round);
        record.endTurn();
    }
    // From round 26 to 30 side 1 strikes each of the positions 10 to 14 of side 2 with a 9999
    // blow, which fits the 1 given here.
    return record.finish(1);
}

/// The game never asks for it; the replay's way in does.
static const Answers kLongBattleAnswers{
    {"A07102", [](Empire&, const PracticeRequest&) { return PracticeReply(longBattle()); }}};
