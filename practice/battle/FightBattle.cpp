#include "core/Store.h"
#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"
#include "warprocess/WarReplay.h"
#include "warprocess/timeline/WarSkillNames.h"

#include <random>

namespace
{
constexpr int kLastRound = 50;

/// One battle under way: fleets fire in turn, heroes use their skills now and then, until one side is gone.
class Fight
{
public:
    explicit Fight(const Json::Value& order)
        : mOrder(order), mWarType(JsonView(order).at("type").integer()), mRandom(JsonView(order).at("seed").integer()),
          mRecord(order)
    {
    }
    Json::Value run();

private:
    int random(int low, int high) { return std::uniform_int_distribution<int>(low, high)(mRandom); }
    bool chance(int percent) { return random(1, 100) <= percent; }
    int lossesOf(const Fighter& attacker, const Fighter& target, int percent);
    void openingBuffs();
    void fight(int round);
    void fire(Fighter& attacker);
    void useSkill(Fighter& attacker);
    void strike(Fighter& attacker, Fighter& target, int skill, int percent);
    void addSpoils(Json::Value& record, bool won);

    const Json::Value& mOrder;
    const int mWarType;
    std::mt19937 mRandom;
    BattleRecord mRecord;
};

/// Ships that a volley destroys: by numbers, by the weight of both hulls and by how they are fitted.
int Fight::lossesOf(const Fighter& attacker, const Fighter& target, int percent)
{
    constexpr double kAttack[] = {1, 1, 1.9, 3.2, 5}, kStrength[] = {6, 6, 11, 20, 34};
    const double damage = attacker.count * kAttack[std::clamp(attacker.hull(), 0, 4)] * random(70, 130) / 100.0 *
                          percent / 100.0 * attacker.attack / target.health;
    return std::max(1, static_cast<int>(damage / kStrength[std::clamp(target.hull(), 0, 4)]));
}

void Fight::strike(Fighter& attacker, Fighter& target, int skill, int percent)
{
    const bool miss = chance(10);
    const int destroy = miss ? 0 : lossesOf(attacker, target, percent);
    mRecord.act(attacker, &target, skill, miss ? kMiss : kHit, destroy, destroy * random(38, 46));
}

void Fight::openingBuffs()
{
    mRecord.beginTurn();
    for (Fighter& fighter : mRecord.fighters()) {
        const int base = fighter.skill % 100;
        if (!isLeaderSkill(fighter.skill) && base >= kMirrorPlating && base <= kShieldWall)
            mRecord.act(fighter, nullptr, fighter.skill, kHit, 0, 0);
    }
    mRecord.endTurn();
}

void Fight::fire(Fighter& attacker)
{
    const auto targets = mRecord.alive(attacker.side == 1 ? 2 : 1);
    if (!targets.empty())
        strike(attacker, *targets[random(0, std::min<int>(2, targets.size()) - 1)], 0, 100);
}

void Fight::useSkill(Fighter& attacker)
{
    const auto targets = mRecord.alive(attacker.side == 1 ? 2 : 1);
    const int skill = attacker.skill, base = skill % 100;
    if (base == kBroadside ||
        (base >= kKeelCutter && base <= kFullBattery)) { // several hits between a start and an end
        Fighter& target = *targets[random(0, static_cast<int>(targets.size()) - 1)];
        mRecord.act(attacker, &target, skill, kPhase, 0, 1);
        for (int hits = random(2, 4); hits > 0 && target.alive(); --hits)
            strike(attacker, target, skill, 50);
        mRecord.act(attacker, &target, skill, kPhase, 0, 2);
    } else if (base >= kFirestorm && base <= kSolarFlare) { // everyone
        for (Fighter* target : targets)
            strike(attacker, *target, skill, 60);
    } else if (base == kFieldRepairs) {
        mRecord.act(attacker, &attacker, skill, kHit, attacker.start / 12, attacker.start / 12);
    } else if (base == kStaticStorm) {
        strike(attacker, *targets.front(), skill, 40);
    } else if (base >= kNeedleRain && base <= kLastWord) {
        strike(attacker, *targets.front(), skill, 180);
    } else
        fire(attacker);
}

void Fight::fight(int round)
{
    mRecord.beginTurn();
    std::vector<Fighter*> order;
    for (Fighter& fighter : mRecord.fighters())
        order.push_back(&fighter);
    std::shuffle(order.begin(), order.end(), mRandom);
    std::stable_sort(order.begin(), order.end(), [](auto* a, auto* b) { return a->hull() < b->hull(); });
    for (Fighter* fighter : order) {
        if (!fighter->alive() || (round + fighter->slot) % fighter->rate != 0 ||
            mRecord.alive(3 - fighter->side).empty())
            continue;
        if (fighter->skill > 0 && chance(20))
            useSkill(*fighter);
        else
            fire(*fighter);
    }
    mRecord.endTurn();
}

/// Figures for the result screens of each war type.
void Fight::addSpoils(Json::Value& record, bool won)
{
    Json::Value& result = record["result"];
    result["warPoint"] = won ? 24 + random(0, 12) : 0;
    result["gold"] = won ? 100 * random(12, 40) : 0;
    result["mineral"] = won ? 100 * random(6, 20) : 0;
    const int found = random(0, 2); // the result has room for one
    for (int element = 0; element < 3; ++element)
        result["element"].append(won && element == found ? random(0, 4) : 0);
    switch (mWarType) {
    case kWarAdventure:
    case kWarRaidBoss: // these pay in gold and minerals alone
        result.removeMember("element");
        record["step"] = result["gold"];
        record["step2"] = result["mineral"];
        break;
    case kWarBreak: // a won stage repairs part of the losses
        record["my_info"]["m_fleet"] = record["init"]["my_info"]["m_fleet"];
        record["pair_list"] = Json::Value(Json::arrayValue);
        for (const Fighter& fighter : mRecord.fighters()) {
            Json::Value pair;
            pair["id"] = fighter.slot;
            pair["num"] = ((fighter.start - fighter.count) * mOrder.get("repair_rate", 20).asInt() + 50) / 100;
            if (fighter.side == 1 && pair["num"].asInt() > 0)
                record["pair_list"].append(pair);
        }
        break;
    case kWarLeague:
    case kWarLeagueReplay:
        record["step"] = 0;
        record["step2"] = won ? random(1, 5) : random(0, 1);
        record["step3"] = mOrder.get("my_formation", 6001);
        record["step4"] = mOrder.get("target_formation", 6002);
        break;
    default:
        break;
    }
}

Json::Value Fight::run()
{
    openingBuffs();
    for (int round = 1; round <= kLastRound && !mRecord.alive(1).empty() && !mRecord.alive(2).empty(); ++round)
        fight(round);
    const bool won = mRecord.alive(2).empty();
    const int lost = mRecord.alive(1).empty() ? 101 : 102; // 102: the rounds ran out
    Json::Value record = mRecord.finish(!won ? lost : mWarType == kWarRaidBoss ? 2 : 1);
    addSpoils(record, won);
    return record;
}
} // namespace

Json::Value fightBattle(const Json::Value& order)
{
    return Fight(order).run();
}
