/*
 * Keeps one group of a league round, its members, battles and the player's defence, in a JSON
 * record that belongs to the empire. `form` or `formAround` must fill the record before battles
 * are played. A battle is fought from an order that joins an attacker's and a defender's side, and
 * only its number, time, opponents and stars are noted, plus the player's own side when the player
 * attacks. Stars, attacks left, standings and records are counted from that list each time, and a
 * replay fights the battle again with its number as the seed.
 */
#include "practice/world/LeagueGroup.h"

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/battle/Fights.h"
#include "practice/shared/Schedule.h"

#include <algorithm>
#include <utility>

namespace
{
/// How much of a side's strength is left, from 0 to 1; a ship weighs its hull's energy.
double shareLeft(Empire& empire, const JsonView& fleets)
{
    // "number" is what a fleet started with and "number_1" what it lost. Ten ships of weight 20
    // that lose four leave 1 - 80 / 200 = 0.6. A side without ships has 0 left, which also avoids
    // dividing by zero.
    double start = 0, lost = 0;
    for (const JsonView fleet : fleets) {
        const auto weight =
            static_cast<double>(number(empire.tables().record("vqdata_ship", fleet("type").number()), "Eng"));
        start += weight * fleet("number").real();
        lost += weight * fleet("number_1").real();
    }
    return start > 0 ? 1 - lost / start : 0;
}

/// The stars that the replay awards: two for what the attacker keeps, three for what it destroys.
int starsOf(Empire& empire, const JsonView& result)
{
    // Both shares are stretched to 0 to 3, so each star stands for a third. An attacker that keeps
    // 0.6 gets 1.8 and one star; a defender left with 0.3 gets 0.9 and yields two, so the battle
    // earns three. The third star for destruction needs nothing left at all.
    const double own = 3 * shareLeft(empire, result("m_fleet")), other = 3 * shareLeft(empire, result("t_fleet"));
    return (own > 1) + (own > 2) + (other <= 2) + (other <= 1) + (other <= 0);
}

// Brings the player's side of an order into the form that `sideOf` returns, so that `orderOf` can
// use either.
Json::Value attackerOf(const Json::Value& order)
{
    Json::Value side;
    side["fleets"] = order["my_info"]["m_fleet"];
    side["heroes"] = order["my_hero_list"];
    side["formation"] = order["my_formation"];
    return side;
}

/// A formation's cells are numbered 0 to 2, 10 to 12 and 21 to 23; the view's middle row has one more at each end.
Json::Value cellsOf(Empire& empire, const Json::Value& side)
{
    using Row = std::vector<std::string>;
    Row rows[] = {Row(3, "-1"), Row(5, "-1"), Row(3, "-1")};
    // The middle row starts at 9, which leaves its index 0 free for the extra cell. Cell 11 gives
    // row 1 and index 11 - 9 = 2, the centre of "row2". Cells without a fleet keep "-1".
    constexpr int kFirstCell[] = {0, 9, 21};
    const pugi::xml_node formation = empire.tables().record("vqdata_formation", side["formation"].asInt());
    for (int slot = 0; const pugi::xml_node& position : formation.child("positiondata")) {
        const int cell = position.text().as_int(), row = std::min(cell / 10, 2);
        rows[row].at(cell - kFirstCell[row]) = std::to_string(slot++);
    }
    Json::Value cells;
    for (int row = 0; row < 3; ++row)
        for (const std::string& fleet : rows[row])
            cells["row" + std::to_string(row + 1)].append(fleet);
    return cells;
}

// Takes a hero of the empire, a saved one or a newly recruited one, as all of them have these
// fields. Only "skill_id" is renamed.
void describeHero(Json::Value& led, const JsonView& hero)
{
    led["skill"] = hero("skill_id").integer();
    for (const char* field : {"image", "grade", "skill_level", "job", "effect"})
        led[field] = hero(field).integer();
}
} // namespace

Json::Value leagueRow(const Rival& empire)
{
    Json::Value row;
    row["name"] = escapeQuery(empire.name);
    row["level"] = empire.level;
    row["title"] = empire.title;
    row["race"] = empire.race;
    return row;
}

// `battlesBefore` shifts the battle numbers, so that groups of different winners don't share any.
LeagueGroup::LeagueGroup(Empire& empire, Json::Value& group, int64_t battlesBefore)
    : mEmpire(empire), mGroup(group), mBattlesBefore(battlesBefore), mOwnId(asRival(empire).id)
{
}

void LeagueGroup::form(int64_t mate)
{
    // The player must be the first member: `playUntil` leaves out index 0, and ties in the
    // standings go to the earlier member.
    mGroup = Json::objectValue;
    mGroup["members"].append(whole(mOwnId));
    if (rival(mate))
        mGroup["members"].append(whole(mate));
    // Asking for kSize rivals is enough even if one of them is the mate and is passed over,
    // because the player and the mate fill two places.
    for (const Rival& other : rivalsNear(mEmpire.level(), kSize))
        if (mGroup["members"].size() < kSize && other.id != mate)
            mGroup["members"].append(whole(other.id));
    mGroup["battles"] = Json::arrayValue;
    // Must come after the record is reset above, which would wipe the defence.
    saveDefence();
}

void LeagueGroup::formAround(const Rival& winner)
{
    constexpr int kLevelsBelow = 3;
    mGroup = Json::objectValue;
    // The winner must be the first member, as `attackWinner` looks for it there.
    mGroup["members"].append(whole(winner.id));
    for (const Rival& other : rivalsNear(winner.level - kLevelsBelow, kSize))
        if (other.id != winner.id && mGroup["members"].size() < kSize)
            mGroup["members"].append(whole(other.id));
    mGroup["battles"] = Json::arrayValue;
    // The winner attacks each of the others once, five minutes apart; the last battle was five
    // minutes ago.
    for (int index = 1; index < kSize; ++index)
        play(winner.id, mGroup["members"][index].asInt64(), mEmpire.now() - (kSize - index) * 5 * kMinute);
}

void LeagueGroup::attackWinner()
{
    const int64_t winner = mGroup["members"][0].asInt64();
    // Does nothing once the winner has been attacked, so opening the records again adds no
    // battles.
    if (records(winner, true).empty())
        for (int index = 1; index < kSize; ++index)
            play(mGroup["members"][index].asInt64(), winner, mEmpire.now() - (kSize - index) * 4 * kMinute);
}

void LeagueGroup::saveDefence()
{
    // The defence is a copy of the player's side as it is now, so later changes to the fleets
    // don't reach it until it is saved again.
    Json::Value side = attackerOf(ownSide(mEmpire, kWarLeague));
    side["race"] = asRival(mEmpire).race;
    for (Json::Value& hero : side["heroes"]) {
        const int slot = JsonView(hero)("assign").integer();
        // The order's heroes are completed from the empire's own, found through the slot, because
        // `formation` later shows the saved copy.
        describeHero(hero, *mEmpire.hero(mEmpire["fleets"]["slots"][slot]["hero"].asInt64()));
    }
    mGroup["defence"] = side;
}

bool LeagueGroup::has(int64_t id) const
{
    // The const view matters: on a record that isn't const, operator[] would add a missing
    // "members".
    return holds(std::as_const(mGroup)["members"], id);
}

Rival LeagueGroup::member(int64_t id) const
{
    return id == mOwnId ? asRival(mEmpire) : knownRival(id);
}

// --- Battles ---

Json::Value LeagueGroup::sideOf(int64_t id)
{
    if (id == mOwnId) {
        const JsonView fleet = JsonView(mGroup)("defence.fleets.0");
        if (fleet.exists() && !fleet.has("attack")) // an older game has saved it
            saveDefence();
        return mGroup["defence"];
    }
    // A rival's side isn't stored but built anew each time. `addRival` fills the target half of an
    // order, from which the side is taken.
    const Rival& other = knownRival(id);
    Json::Value order, side;
    addRival(mEmpire, order, other);
    side["fleets"] = order["target_info"]["t_fleet"];
    side["heroes"] = order["target_hero_list"];
    side["formation"] = other.formation;
    side["race"] = other.race;
    return side;
}

// The attacker's side is handed in, because the player may attack with fleets that differ from the
// saved defence. The defender's is looked up here.
Json::Value LeagueGroup::orderOf(const Json::Value& attacker, int64_t defender, int seed)
{
    const Json::Value defence = sideOf(defender);
    Json::Value order;
    order["type"] = kWarLeague;
    order["seed"] = seed;
    order["my_info"]["m_fleet"] = attacker["fleets"];
    order["my_hero_list"] = attacker["heroes"];
    order["my_formation"] = attacker["formation"];
    order["target_info"]["t_fleet"] = defence["fleets"];
    order["target_info"]["t_race"] = defence["race"];
    order["target_info"]["t_eid"] = whole(defender);
    order["target_hero_list"] = defence["heroes"];
    order["target_formation"] = defence["formation"];
    return order;
}

/// A battle's id is also the seed from which it can be fought again.
int LeagueGroup::nextBattle() const
{
    // In the group won by 12, with two battles noted, the next is 12000 + 2 + 1 = 12003. This
    // relies on battles being appended and not removed.
    return static_cast<int>(mBattlesBefore) + static_cast<int>(mGroup["battles"].size()) + 1;
}

void LeagueGroup::play(int64_t attacker, int64_t defender, int64_t time)
{
    // The order and the note each ask for the next number. They get the same one, since the battle
    // isn't appended until the end of `note`.
    note(attacker, defender, fightAside(mEmpire, orderOf(sideOf(attacker), defender, nextBattle())), time);
}

Json::Value& LeagueGroup::note(int64_t attacker, int64_t defender, const PracticeReply& battle, int64_t time)
{
    Json::Value entry;
    entry["id"] = nextBattle();
    entry["attacker"] = whole(attacker);
    entry["defender"] = whole(defender);
    entry["time"] = whole(time);
    // Must be read before the entry is appended, or this battle would count among the earlier
    // ones.
    entry["prev_star"] = bestStars(attacker, defender);
    entry["cur_star"] = starsOf(mEmpire, battle.data["result"]);
    return mGroup["battles"].append(entry);
}

void LeagueGroup::playUntil(int64_t elapsed, int64_t length)
{
    constexpr int kFewest = 3, kMost = 6;
    // A copy, because `play` changes the group's record while this loop runs.
    const Json::Value members = mGroup["members"];
    // The length is divided into six turns. In a round of 10 minutes they start every 100 seconds,
    // so after 4 minutes the turns 0, 1 and 2 are due.
    for (int turn = 0; turn < kMost && turn * length / kMost <= elapsed; ++turn) {
        for (int index = 1; index < static_cast<int>(members.size()); ++index) {
            // Each turn moves the target on by one member: index 1 attacks 2, then 3, then 4. The
            // remainder wraps round to the player at index 0.
            const int64_t attacker = members[index].asInt64(), defender = members[(index + 1 + turn) % kSize].asInt64();
            // An attacker with more attacks than the turn's number has already played this turn,
            // so calling this again adds only what is new. The trait gives each rival its own
            // limit of attacks, from 3 to 6.
            if (kAttacks - attacksLeft(attacker) > turn ||
                turn >= knownRival(attacker).trait("league zeal", kFewest, kMost))
                continue;
            // Dates the battle to the start of its turn, not to the moment when it is caught up.
            play(attacker, defender, mEmpire.now() - elapsed + turn * length / kMost);
        }
    }
}

PracticeReply LeagueGroup::attack(const PracticeRequest& request)
{
    const int64_t defender = request.number("tid");
    if (defender == mOwnId || !has(defender))
        return PracticeReply::refuse(refusal::kGone);
    // A member from whom the player already has full stars can't be attacked again, as nothing
    // more could be won.
    if (attacksLeft(mOwnId) <= 0 || bestStars(mOwnId, defender) >= kMostStars)
        return PracticeReply::refuse(refusal::kNotPossible);
    const Json::Value side = attackerOf(ownSide(mEmpire, kWarLeague));
    PracticeReply reply = fight(mEmpire, orderOf(side, defender, nextBattle()), 0);
    // A battle that wasn't fought isn't noted, so it doesn't use up an attack.
    if (reply.error != refusal::kNone)
        return reply;
    Json::Value& entry = note(mOwnId, defender, reply, mEmpire.now());
    entry["side"] = side; // the player's fleets change; those of the rivals don't
    reply.data["step"] = entry["prev_star"];
    reply.data["step2"] = entry["cur_star"];
    return reply;
}

PracticeReply LeagueGroup::replay(int64_t battle)
{
    const Json::Value* entry = find(mGroup["battles"], "id", battle);
    if (!entry)
        return PracticeReply::refuse(refusal::kGone);
    // The player's attacks carry the side they were fought with. For the others it is built again,
    // and the battle's number is the same seed as before.
    const Json::Value side = entry->isMember("side") ? (*entry)["side"] : sideOf((*entry)["attacker"].asInt64());
    const Json::Value order = orderOf(side, (*entry)["defender"].asInt64(), static_cast<int>(battle));
    PracticeReply reply = fightAside(mEmpire, order);
    reply.data["step3"] = order["my_formation"];
    reply.data["step4"] = order["target_formation"];
    return reply;
}

// --- What the screens show ---

int LeagueGroup::attacksLeft(int64_t id) const
{
    // Attacks aren't stored as a counter but subtracted battle by battle, so noting a battle is
    // what uses one up.
    int left = kAttacks;
    for (const Json::Value& battle : std::as_const(mGroup)["battles"])
        left -= battle["attacker"].asInt64() == id;
    return left;
}

int LeagueGroup::bestStars(int64_t attacker, int64_t defender) const
{
    int best = 0;
    for (const Json::Value& battle : std::as_const(mGroup)["battles"])
        if (battle["attacker"].asInt64() == attacker && battle["defender"].asInt64() == defender)
            best = std::max(best, battle["cur_star"].asInt());
    return best;
}

// Adds up the best result against each member. Two attacks on the same one with 2 and then 4 stars
// count 4, not 6.
int LeagueGroup::starsWonBy(int64_t id) const
{
    int stars = 0;
    for (const JsonView other : JsonView(mGroup)("members"))
        stars += bestStars(id, other.number());
    return stars;
}

std::vector<LeagueGroup::Standing> LeagueGroup::standings() const
{
    std::vector<Standing> all;
    for (const JsonView id : JsonView(mGroup)("members"))
        all.push_back({member(id.number()), starsWonBy(id.number())});
    // The sort is stable, so among equal stars the earlier member stays ahead: in the player's own
    // group that is the player.
    std::ranges::stable_sort(all, std::greater(), &Standing::stars);
    return all;
}

Json::Value LeagueGroup::records(int64_t id, bool defences) const
{
    Json::Value list = Json::arrayValue;
    for (const Json::Value& battle : std::as_const(mGroup)["battles"]) {
        if (battle[defences ? "defender" : "attacker"].asInt64() != id)
            continue;
        const Json::Value& other = battle[defences ? "attacker" : "defender"];
        Json::Value& record = list.append(leagueRow(member(other.asInt64())));
        record["empire_id"] = other;
        for (const char* field : {"id", "time", "prev_star", "cur_star"})
            record[field] = battle[field];
    }
    return list;
}

Json::Value LeagueGroup::formation(int64_t id)
{
    const Json::Value side = sideOf(id);
    Json::Value list = Json::arrayValue;
    for (const Json::Value& fleet : side["fleets"]) {
        // Each fleet's entry repeats the whole grid of cells, since the formation belongs to the
        // side.
        Json::Value& entry = list.append(cellsOf(mEmpire, side));
        entry["formation"] = side["formation"];
        for (const char* field : {"id", "type", "number", "weapon"})
            entry[field] = fleet[field];
        // A rival's hero is recruited for the view at the rival's level, with the fleet's id as
        // index into its heroes. The player's come from the saved defence, matched by "assign"; a
        // fleet without a hero gets no hero fields.
        if (const Rival* other = rival(id)) {
            const Json::Value hero = mEmpire.recruit(other->heroes.at(fleet["id"].asInt()), other->level);
            describeHero(entry, hero);
            continue;
        }
        for (const JsonView hero : JsonView(side)("heroes"))
            if (hero("assign").integer() == fleet["id"].asInt())
                describeHero(entry, hero);
    }
    return list;
}
