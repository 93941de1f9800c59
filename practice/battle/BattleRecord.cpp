/*
 * Keeps the fighters of a battle and writes down, as JSON, what happens to them. The constructor
 * reads both fleets from the order and records how they start. During a turn each `act` changes a
 * count and notes a message; `endTurn` then stores the messages with the fleets that are left.
 * `finish` adds the losses and gives the record away, so it comes last and only once.
 */
#include "practice/battle/BattleRecord.h"

#include "core/Store.h"

#include <utility>

namespace
{
// By index in the list: the first fleet stands at 12, the next ones on either side of it.
constexpr int kPlaces[] = {12, 11, 13, 10, 14}; // a line: no fleet hides another
constexpr int kWeaponOfHull[] = {1, 1, 2, 4, 3};
} // namespace

BattleRecord::BattleRecord(const Json::Value& order)
{
    for (const char* heroes : {"my_hero_list", "target_hero_list"})
        mRecord[heroes] = order.isMember(heroes) ? order[heroes] : Json::Value(Json::arrayValue);
    // Set at once, so that a battle without turns has an empty list here and not null.
    mRecord["process"] = Json::Value(Json::arrayValue);
    // Takes over whatever else the sides hold. The fleets in these copies are replaced below by
    // what `addSide` has made of them.
    mRecord["init"]["my_info"] = order["my_info"];
    mRecord["init"]["target_info"] = order["target_info"];
    addSide(order["my_info"]["m_fleet"], 1);
    addSide(order["target_info"]["t_fleet"], 2);

    Json::Value* lists[] = {&mRecord["init"]["my_info"]["m_fleet"], &mRecord["init"]["target_info"]["t_fleet"]};
    for (Json::Value* list : lists)
        *list = Json::Value(Json::arrayValue);
    for (const Fighter& fighter : mFighters) {
        Json::Value fleet;
        fleet["id"] = fighter.slot;
        fleet["pos"] = fighter.position;
        fleet["type"] = fighter.type;
        fleet["number"] = fighter.start;
        fleet["range"] = 5;
        fleet["rate"] = fighter.rate;
        // Sides count from 1, the lists from 0.
        lists[fighter.side - 1]->append(fleet);
    }
}

void BattleRecord::addSide(const Json::Value& fleets, int side)
{
    int index = 0;
    for (JsonView fleet : JsonView(fleets)) {
        // There are only five places; further fleets are left out.
        if (index == 5)
            break;
        // Slot and place follow from the index unless the fleet brings its own.
        Fighter fighter{.side = side, .slot = index, .position = kPlaces[index]};
        if (fleet.has("id"))
            fighter.slot = fleet.at("id").integer();
        if (fleet.has("pos"))
            fighter.position = fleet.at("pos").integer();
        fighter.type = fleet.at("type").integer();
        // A negative number counts as no ships.
        fighter.start = fighter.count = std::max(0, fleet.at("number").integer());
        fighter.weaponId = fleet.at("weapon").integer();
        // Without a weapon the hull decides: 0 gives 2001 + 100 * 1 = 2101, 3 gives 2401. A hull
        // beyond the table takes the nearest entry.
        if (fighter.weaponId == 0)
            fighter.weaponId = 2001 + 100 * kWeaponOfHull[std::clamp(fighter.hull(), 0, 4)];
        // At least 1, because `next` below takes a remainder by it.
        fighter.rate = std::clamp(fleet.at("rate").integer(), 1, 5);
        // A fleet without "attack" keeps the defaults of all four figures, even if it brings some
        // of the others.
        if (fleet.has("attack")) {
            fighter.attack = fleet.at("attack").real();
            fighter.health = std::max(fleet.at("health").real(), 1.0);
            fighter.accuracy = fleet.at("accuracy").real();
            fighter.reach = fleet.at("range").real() + fleet.at("speed").real();
        }
        for (int kind = 0; kind < 4; ++kind) {
            fighter.resist[kind] = fleet("resist.r" + std::to_string(kind)).real();
            fighter.evasion[kind] = fleet("dodge.d" + std::to_string(kind)).real() + fleet.at("speed").real();
        }
        const Json::Value& effects = fleet.at("effects").json();
        // Flattens the lists: a figure with two percents becomes two entries of the same name.
        for (auto effect = effects.begin(); effect != effects.end(); ++effect)
            for (const Json::Value& percent : *effect)
                fighter.effects.push_back({effect.name(), percent.asDouble()});
        for (JsonView skill : fleet.at("skills"))
            fighter.skills.push_back({skill.at("id").integer(), skill.at("percent").real(), skill.at("opens").flag()});
        // Spreads the fleets over the rounds: at a rate of 3 the slots 0, 1, 2, 3 get 3, 2, 1, 3.
        fighter.next = fighter.rate - fighter.slot % fighter.rate;
        fighter.name = fleet.has("name") ? fleet.at("name").text() : "Fleet%20" + std::to_string(fighter.slot + 1);
        mFighters.push_back(fighter);
        ++index;
    }
}

// The pointers lead to the record's own fighters, in the order they were sent, so a change through
// them shows in later turns.
std::vector<Fighter*> BattleRecord::alive(int side)
{
    std::vector<Fighter*> found;
    for (Fighter& fighter : mFighters) {
        if (fighter.side == side && fighter.alive())
            found.push_back(&fighter);
    }
    return found;
}

// Finds destroyed fleets too, and the first one if two share a place. Null when nobody stands
// there.
Fighter* BattleRecord::find(int side, int position)
{
    for (Fighter& fighter : mFighters) {
        if (fighter.side == side && fighter.position == position)
            return &fighter;
    }
    return nullptr;
}

// Notes one action and applies it to the target's count. The caller can add to the message through
// the reference it gets back. A target must belong to this record, since it is looked up by side
// and place.
Json::Value& BattleRecord::act(const Fighter& attacker, const Fighter* target, int skill, int type, int destroy,
                               int damage)
{
    if (target && type != kPhase) {
        Fighter& hit = *find(target->side, target->position);
        const bool returns = target->side == attacker.side;
        // Limits the number to what is possible, and the message tells the limited one. With 30 of
        // 100 left, a hit of 50 destroys 30; from its own side, 90 bring back only 70.
        destroy = std::min(destroy, returns ? hit.start - hit.count : hit.count);
        hit.count += returns ? destroy : -destroy;
    }
    Json::Value message;
    message["type"] = type;
    message["skill"] = skill;
    message["attack_side"] = attacker.side;
    message["attack_id"] = attacker.position;
    message["defence_id"] = target ? target->position : 0;
    message["destroy"] = destroy;
    message["damage"] = damage;
    message["weapon_id"] = attacker.weaponId;
    message["weapon_type"] = attacker.weaponType();
    message["turn"] = 0;
    return mMessages.append(std::move(message));
}

void BattleRecord::endTurn()
{
    Json::Value turn;
    // Counted before this turn is added, so the first is step 0.
    turn["step"] = mRecord["process"].size();
    // A side with nobody left shows an empty list.
    turn["m_fleet"] = turn["t_fleet"] = Json::Value(Json::arrayValue);
    for (const Fighter& fighter : mFighters) {
        if (!fighter.alive())
            continue;
        Json::Value fleet;
        fleet["pos"] = fighter.position;
        fleet["number"] = fighter.count;
        fleet["stealth"] = fighter.stealth ? 1 : 0;
        turn[fighter.side == 1 ? "m_fleet" : "t_fleet"].append(std::move(fleet));
    }
    // Hands the messages over and leaves an empty list for the next turn.
    turn["msg"] = std::exchange(mMessages, Json::arrayValue);
    mRecord["process"].append(std::move(turn));
}

// Lists destroyed fleets as well, unlike a turn. A fleet of 100 with 30 left has lost 70.
Json::Value BattleRecord::losses(int side) const
{
    Json::Value list(Json::arrayValue);
    for (const Fighter& fighter : mFighters) {
        if (fighter.side != side)
            continue;
        Json::Value fleet;
        fleet["id"] = fighter.slot;
        fleet["type"] = fighter.type;
        fleet["number"] = fighter.start;
        fleet["number_1"] = fighter.start - fighter.count;
        fleet["number_2"] = 0;
        fleet["name"] = fighter.name;
        list.append(fleet);
    }
    return list;
}

// Messages noted since the last `endTurn` don't get into the record.
Json::Value BattleRecord::finish(int result)
{
    mRecord["result"]["result"] = result;
    mRecord["result"]["m_fleet"] = losses(1);
    mRecord["result"]["t_fleet"] = losses(2);
    return std::move(mRecord);
}
