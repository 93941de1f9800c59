/*
 * Plays a battle from an order to its finished record. The opening applies the lasting skills,
 * then round follows round: each fleet that is due may use skills and then fires, and a volley
 * that hits goes through the record, which keeps the ship counts. Skills act mostly by adding
 * effects to fleets, and the later sums for hits, losses and turn order read those effects. Every
 * roll comes from one generator seeded by the order, so adding, dropping or moving a single roll
 * changes the rest of the battle.
 */
#include "core/Store.h"
#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"
#include "warprocess/WarReplay.h"
#include "warprocess/timeline/WarSkillRules.h"

#include <random>

namespace
{
using Whom = WarSkillDeed::Whom;

// Rounds run from 1 to this one. Round 0 is the opening.
constexpr int kLastRound = 50;

/// One battle under way: fleets fire in turn, heroes use their skills now and then, until one side is gone.
class Fight
{
public:
    // The order is kept by reference and read again for the spoils, so it must outlive the fight.
    explicit Fight(const Json::Value& order)
        : mOrder(order), mWarType(JsonView(order).at("type").integer()), mRandom(JsonView(order).at("seed").integer()),
          mRecord(order)
    {
    }
    Json::Value run();

private:
    // Both ends can come up, and `low` must not be above `high`.
    int random(int low, int high) { return std::uniform_int_distribution<int>(low, high)(mRandom); }
    // Works in tenths of a percent: 2.5 succeeds on rolls of 1 to 25 out of 1000. 0 or less fails
    // and 100 or more succeeds, yet a number is drawn even then.
    bool chance(double percent) { return random(1, 1000) <= percent * 10; }

    void open();
    void fight();
    void fire(Fighter& attacker);
    Fighter& guarded(Fighter& target);
    bool strike(Fighter& attacker, Fighter& target, const Skill& skill = {});
    void useHyperWeapon(Fighter& attacker, Fighter& target, double torn, Json::Value& message);

    void use(Fighter& user, Skill skill);
    std::vector<Fighter*> targetsOf(Fighter& user, const WarSkillDeed& deed);
    bool change(Fighter& user, Fighter& target, const Skill& skill);
    void removeBuffs(const Fighter& user, const Skill& skill);

    void addSpoils(Json::Value& record, bool won);

    const Json::Value& mOrder;
    const int mWarType;
    std::mt19937 mRandom;
    // Effects and `lastAttacker` point into this record's list of fighters, so the list must not
    // grow or be reordered during the battle.
    BattleRecord mRecord;
    int mRound = 0;
};

// --- The course ---

/// Skills that hold all battle long. The replay wants some with each fleet that they are for, and none of the unique
/// ones: it would take its time over them.
void Fight::open()
{
    mRecord.beginTurn();
    for (Fighter& user : mRecord.fighters()) {
        for (const Skill& skill : user.skills) {
            if (!skill.opens)
                continue;
            const bool isListed = isAny(skill.id, kBodyguard, kGuardianAngel, kCrossfire);
            for (Fighter* target : targetsOf(user, skill.deed())) {
                change(user, *target, skill);
                if (isListed)
                    mRecord.act(user, target, skill.id, kHit, 0, 0);
            }
            if (!isListed && !isLeaderSkill(skill.id))
                mRecord.act(user, nullptr, skill.id, kHit, 0, 0);
        }
        // The fleet's "aggro" becomes the chance that it steps in for each of its companions. It
        // is read here, after the fleet's own opening skills; what later fleets add to it no
        // longer counts. These guards carry no skill id, so they take effect without a message and
        // removeBuffs passes them by.
        for (Fighter* other : mRecord.alive(user.side))
            if (other != &user)
                other->effects.push_back({.figure = "guard", .percent = user.sum("aggro"), .by = &user});
    }
    mRecord.endTurn();
}

void Fight::fight()
{
    mRecord.beginTurn();
    std::vector<Fighter*> order;
    for (Fighter& fighter : mRecord.fighters()) {
        // An effect still works in the round named by `until` and goes at the start of the next; 0
        // means that it has no end. This comes before the sorting, so that worn-out speed no
        // longer counts.
        std::erase_if(fighter.effects, [this](const Effect& effect) { return effect.until && effect.until < mRound; });
        order.push_back(&fighter);
    }
    // The stable sort below keeps this random order among equals, so that ties do not favour
    // whoever is listed first.
    std::shuffle(order.begin(), order.end(), mRandom);
    std::ranges::stable_sort(order, std::greater(), [this](const Fighter* fighter) {
        // Fleets with a "first" effect lead while the round is not beyond its sum: a sum of 2
        // covers rounds 1 and 2. Among the rest, and among those themselves, range times speed
        // decides.
        return std::pair(mRound <= fighter->sum("first"), fighter->reach * fighter->more("speed"));
    });
    for (Fighter* fighter : order) {
        // The order was set at the start of the round, so a fleet may have been destroyed since.
        if (!fighter->alive() || mRound < fighter->next)
            continue;
        // A rate of 3 in round 4 means the next volley in round 7, or in round 6 while "reload"
        // reaches that far. At least one round passes, so a fleet gets no second turn in the same
        // round.
        fighter->next = mRound + std::max(fighter->rate - (mRound <= fighter->sum("reload")), 1);
        // Rolled for each skill, and only in rounds in which the fleet fires, so slow weapons also
        // mean fewer skills.
        for (const Skill& skill : fighter->skills)
            if (!skill.opens && chance(20))
                use(*fighter, skill);
        fire(*fighter);
    }
    mRecord.endTurn();
}

/// At one of the two fleets in front.
void Fight::fire(Fighter& attacker)
{
    // 3 minus the side turns 1 into 2 and 2 into 1. The list can be empty, as a skill used just
    // before may have destroyed the last enemy.
    const std::vector<Fighter*> targets = mRecord.alive(3 - attacker.side);
    if (!targets.empty())
        strike(attacker, guarded(*targets[random(0, std::min<int>(2, targets.size()) - 1)]));
}

/// Whom the shots at a fleet meet: another may step in front of it.
Fighter& Fight::guarded(Fighter& target)
{
    // The first guard whose roll succeeds takes the shot, so earlier effects have the better
    // chance. Guards of destroyed fleets remain in the list but no longer count. The fleet that
    // steps in is not guarded in turn.
    const auto guard = std::ranges::find_if(target.effects, [this](const Effect& effect) {
        return effect.figure == "guard" && effect.by->alive() && chance(effect.percent);
    });
    if (guard == target.effects.end())
        return target;
    if (guard->skill)
        mRecord.act(*guard->by, nullptr, guard->skill, kPhase, target.position, guard->by->position);
    return *guard->by;
}

/// Gives whether the volley hits.
bool Fight::strike(Fighter& attacker, Fighter& target, const Skill& skill)
{
    // Only for the damage that is shown: 2.5 ships give 105. The losses do not depend on it.
    constexpr int kDamagePerShip = 42;
    // A miss ends here: it uses up no shield and does not make the attacker the target's last one.
    if (!chance(attacker.accuracyAgainst(target, skill))) {
        mRecord.act(attacker, &target, skill.id, kMiss, 0, 1);
        return false;
    }
    // The roll spreads the losses from 70 to 130 percent. No volley does more than the ships that
    // are there.
    const double ships = std::min<double>(attacker.lossesOf(target, skill) * random(70, 130) / 100, target.count);
    target.hurt += ships;
    const int atLeast = skill.id == kIonTempest; // without a loss the replay takes it for a buff
    // Whole ships are lost and the rest waits in `hurt`: 0.6 from before and 1.7 now destroy 2 and
    // leave 0.3. The target must be alive, or the lower bound could be above the upper one. A
    // forced loss can take `hurt` below 0, which later volleys then have to make up.
    const int destroyed = std::clamp(static_cast<int>(target.hurt), atLeast, target.count);
    target.hurt -= destroyed;
    // 3 ships of health 200 are worth 6 to an attacker whose ships have 100.
    const double torn = destroyed * target.health / attacker.health; // as ships of the attacker's
    if (skill.id == kSoulDrinker) {                                  // it mends before it hits
        mRecord.act(attacker, &attacker, skill.id, kHit, static_cast<int>(torn), static_cast<int>(torn));
        mRecord.act(attacker, &target, skill.id, kPhase, 0, 1);
    }
    Json::Value& message = mRecord.act(attacker, &target, skill.id, kHit, destroyed,
                                       std::max(static_cast<int>(ships * kDamagePerShip), 1));
    // Set before useHyperWeapon, which may put its own number of rounds in its place.
    message["turn"] = skill.deed().lasts;
    useHyperWeapon(attacker, target, torn, message);

    target.lastAttacker = &attacker;
    // Volleys that hit wear a shield down. Used up, it stays in the list with 0 percent, which
    // changes neither a sum nor a product.
    for (Effect& effect : target.effects)
        if (effect.hits > 0 && --effect.hits == 0)
            effect.percent = 0;
    return true;
}

void Fight::useHyperWeapon(Fighter& attacker, Fighter& target, double torn, Json::Value& message)
{
    constexpr int kZeroLance = 2191, kEmberWarhead = 2291, kPhoenixWing = 2391, kShatterCannon = 2491, kWeaker = 30;
    // Read in two ways: for kPhoenixWing as the percentage of `torn` that is mended, for
    // kEmberWarhead and kShatterCannon as a number of rounds.
    const auto amount = static_cast<int>(attacker.sum("value2"));
    if (attacker.weaponId == kZeroLance) {
        // Each hit starts the target's wait anew, so it may be put off again and again.
        target.next = mRound + target.rate;
    } else if (attacker.weaponId == kPhoenixWing && chance(attacker.sum("value"))) {
        // Mending lowers `hurt`, at most to minus the ships lost so far, and brings no ship back.
        // With 17 of 20 ships left, `hurt` 0.5, `torn` 6 and 50 percent it becomes -2.5; the next
        // 2.5 ships' worth of harm then destroys nothing.
        attacker.hurt = std::max<double>(attacker.hurt - torn * amount / 100, attacker.count - attacker.start);
    } else if ((attacker.weaponId == kEmberWarhead || attacker.weaponId == kShatterCannon) &&
               chance(attacker.sum("value")) && !chance(target.sum("debuf"))) {
        message["turn"] = amount;
        // Minus 30 percent resistance makes `less` give 1.3, so hits do 30 percent more before the
        // lower limit applies.
        target.effects.push_back({.figure = "resist", .percent = -kWeaker, .until = mRound + amount});
    }
}

// --- Skills ---

/// One that comes by chance, on top of the fleet's own volley.
void Fight::use(Fighter& user, Skill skill)
{
    const std::string figure = skill.deed().figure;
    const WarSkillRule& rule = WarSkillRule::of(skill.id);
    const bool isPhased = rule.phased || isAny(skill.id, kMedicDrones);
    // The skill is a copy, so this does not build up from use to use. 50 percent with 20 percent
    // more "skill" becomes 60.
    skill.percent *= user.more("skill");
    // This works on both sides at once and needs no targets.
    if (figure == "buffs")
        return removeBuffs(user, skill);
    for (Fighter* target : targetsOf(user, skill.deed())) {
        // Measured on the fleet first chosen. A repair leaves unharmed fleets out before anything
        // is recorded.
        const int lost = target->start - target->count;
        if (figure == "ships" && lost == 0)
            continue;
        // Only volleys can be caught by a guard; a skill without them reaches the fleet it was
        // meant for.
        if (skill.deed().hits > 0)
            target = &guarded(*target);
        if (isPhased)
            mRecord.act(user, target, skill.id, kPhase, 0, 1);
        // Starts as true so that a skill without volleys still has its effect. With several
        // volleys the last one fired decides.
        bool hits = true;
        for (int volley = 0; volley < skill.deed().hits && target->alive(); ++volley)
            hits = strike(user, *target, skill);
        if (figure == "ships") {
            // Rounded up: 7 lost ships at 25 percent give 2.
            const int ships = static_cast<int>(std::ceil(lost * skill.percent / 100));
            mRecord.act(user, target, skill.id, kHit, ships, ships);
        } else if (!figure.empty() && hits && target->alive() && change(user, *target, skill)) {
            if (rule.play == WarSkillRule::Play::Weaken || rule.play == WarSkillRule::Play::Haunt)
                mRecord.act(user, target, skill.id, kHit, 0, skill.deed().lasts);
            else if (figure == "shield")
                mRecord.act(user, target, skill.id, kPhase, 0, 0);
        }
        if (isPhased)
            mRecord.act(user, target, skill.id, kPhase, 0, 2);
    }
}

/// Of one's own fleets, those that have lost most come first.
std::vector<Fighter*> Fight::targetsOf(Fighter& user, const WarSkillDeed& deed)
{
    if (deed.whom == Whom::Self)
        return {&user};
    // Without a living last attacker this goes on to a random enemy, chosen further down.
    if (deed.whom == Whom::LastAttacker && user.lastAttacker && user.lastAttacker->alive())
        return {user.lastAttacker};
    const bool onOwn = deed.whom == Whom::Own || deed.whom == Whom::Others;
    std::vector<Fighter*> fleets = mRecord.alive(onOwn ? user.side : 3 - user.side);
    if (deed.whom == Whom::Everyone)
        std::ranges::copy(mRecord.alive(user.side), std::back_inserter(fleets));
    if (deed.whom == Whom::Others)
        std::erase(fleets, &user);
    // Shuffled before the stable sort, so that fleets with equal losses come in random order. The
    // sort key is minus the losses: -5 comes before -2.
    std::ranges::shuffle(fleets, mRandom);
    if (onOwn)
        std::ranges::stable_sort(fleets, {}, [](const Fighter* fleet) { return fleet->count - fleet->start; });
    const bool onOne = deed.whom == Whom::Enemy || deed.whom == Whom::LastAttacker;
    // There may be fewer fleets than the skill reaches, even none.
    fleets.resize(std::min(fleets.size(), onOne ? 1 : deed.fleets));
    return fleets;
}

/// Gives whether the fleet lets it happen: some ward off what would weaken them.
bool Fight::change(Fighter& user, Fighter& target, const Skill& skill)
{
    const WarSkillDeed& deed = skill.deed();
    // A skill for everyone counts as harm even to the user's own side, so it is negated and can be
    // warded off there too.
    const bool helps = target.side == user.side && deed.whom != Whom::Everyone;
    if (!helps && chance(target.sum("debuf")))
        return false;
    // The sign tells help from harm later on: removeBuffs goes by it alone.
    Effect effect{deed.figure, helps ? skill.percent : -skill.percent, skill.id, &user};
    // A shield is resistance that ends after a number of hits, so `lasts` counts hits here and not
    // rounds.
    if (effect.figure == "shield") {
        effect.figure = "resist";
        effect.hits = deed.lasts;
    } else if (deed.lasts > 0) {
        // Used in round 4 with `lasts` 3, it works through round 7. With 0 it holds to the end of
        // the battle.
        effect.until = mRound + deed.lasts;
    }
    target.effects.push_back(effect);
    return true;
}

/// Takes from the enemy what skills have made better, and from one's own fleets what they have made worse.
void Fight::removeBuffs(const Fighter& user, const Skill& skill)
{
    // The skill's percent serves as the number of effects to remove. A fraction counts as one
    // more: 2.4 removes up to three.
    double left = skill.percent;
    for (Fighter& fleet : mRecord.fighters())
        for (Effect& effect : fleet.effects) {
            const bool isOwn = fleet.side == user.side, helps = effect.percent > 0;
            // The countdown stands last, so only effects that would really be removed use it up.
            // Those without a skill, such as the hero's own values or the opening guards, are left
            // alone.
            if (!fleet.alive() || !effect.skill || effect.percent == 0 || isOwn == helps || left-- <= 0)
                continue;
            mRecord.act(user, &fleet, skill.id, kPhase, isOwn ? 0 : 1, effect.skill);
            effect.percent = 0;
        }
}

// --- Spoils ---

/// Figures for the result screens of each war type.
void Fight::addSpoils(Json::Value& record, bool won)
{
    Json::Value& result = record["result"];
    result["warPoint"] = won ? 24 + random(0, 12) : 0;
    result["gold"] = won ? 100 * random(12, 40) : 0;
    result["mineral"] = won ? 100 * random(6, 20) : 0;
    // Drawn after a defeat too. After a victory the element chosen gets 0 to 4, and the other two
    // entries stay 0.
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
            // Rounded to the nearest ship: at 20 percent, 7 lost ships give back 1 and 8 give back
            // 2. With 2 lost it comes to 0, and the fleet is left off the list.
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
    open();
    // The count goes up before the check, so `fight` starts with round 1. A side without fleets
    // means that no round is played.
    while (++mRound <= kLastRound && !mRecord.alive(1).empty() && !mRecord.alive(2).empty())
        fight();
    // The enemy is looked at first: if both sides are gone, it is a victory.
    const bool won = mRecord.alive(2).empty();
    const int lost = mRecord.alive(1).empty() ? 101 : 102; // 102: the rounds ran out
    // Victories are 1 or 2 and defeats are above 100, which is how `won` tells them apart.
    Json::Value record = mRecord.finish(!won ? lost : mWarType == kWarRaidBoss ? 2 : 1);
    addSpoils(record, won);
    return record;
}
} // namespace

Json::Value fightBattle(const Json::Value& order)
{
    return Fight(order).run();
}
