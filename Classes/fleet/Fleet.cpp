/*
 * Works out a fleet's figures from the slots of a stored reply, and notes with each reply the
 * day's event that its prices belong to. A Fleet wraps the record of one slot; the free functions
 * at the end build Fleets from a reply's name and sum over the formation. Since they look records
 * up in the store, a reply has to be kept before its slots give figures.
 */
#include "fleet/Fleet.h"

#include "core/Calendar.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "data/DataShip.h"
#include "data/DataShipType.h"
#include "data/DataWeapon.h"
#include "data/Terms.h"

#include <algorithm>

namespace
{
/// Far more than is ever sold; a wrong count must not build cells without end.
constexpr int64_t kMostSlots = 200;

/// A product of the server's numbers, kept small enough to be summed.
int64_t bounded(double value)
{
    // Five values at this limit sum to 5e18, still below the 9.2e18 or so that int64_t holds.
    constexpr double kLimit = 1e18;
    return static_cast<int64_t>(std::clamp(value, -kLimit, kLimit));
}

// Multiplies one ship's figure by the count first and then boosts the total. With 12 for each of
// 100 ships and a setting of 50, 1200 becomes 1200 * 1.5 = 1800.
int64_t boosted(const JsonView& each, int count, const char* booster)
{
    const int64_t total = bounded(static_cast<double>(each.number()) * count);
    if (boosterLeft(booster) <= 0)
        return total;
    const float factor = (static_cast<float>(setting("eff_booster_atk")) + 100) / 100;
    return bounded(static_cast<float>(total) * factor);
}

ByWeapon numbered(const JsonView& object, char letter)
{
    ByWeapon values{};
    for (size_t kind = 0; kind < values.size(); ++kind)
        values[kind] = object.at(letter + std::to_string(kind)).integer();
    return values;
}
} // namespace

std::string slashed(const ByWeapon& values)
{
    return filledInOrder("%d/%d/%d/%d", {values[0], values[1], values[2], values[3]});
}

ByWeapon byWeapon(const JsonView& list)
{
    return {list.at(0).integer(), list.at(1).integer(), list.at(2).integer(), list.at(3).integer()};
}

std::string Fleet::pathOf(const std::string& reply, int slot)
{
    return reply + ".fleet_list.slot_" + std::to_string(slot);
}

std::string Fleet::name() const
{
    std::string name = urlDecode(mRecord("name").text());
    std::replace(name.begin(), name.end(), '+', ' ');
    return name;
}

// Ships beyond number2: 120 in number and 100 in number2 give 20, and a larger number2 gives 0
// rather than a negative reserve.
int64_t Fleet::reserve() const
{
    return std::max<int64_t>(int64_t{ships()} - mRecord("number2").integer(), 0);
}

int Fleet::weaponKind() const
{
    return DataWeapon::getDataById(mRecord("weapon.w0").integer(), "Type1").number();
}

// Whole ships only: leadership 1000 at upkeep 30 allows 33. Zero upkeep gives 0, which avoids the
// division and makes orderForAll() skip the fleet.
int64_t Fleet::shipCap(int leadership) const
{
    return upkeep() != 0 ? int64_t{leadership} / upkeep() : 0;
}

float Fleet::capacityPercent() const
{
    const int most = hasHero() ? DataShipType::calMaxEnergy(upkeep(), hero()("leadership").integer()) : 0;
    return most > 0 ? static_cast<float>(energy()) / static_cast<float>(most) * 100 : 0;
}

int64_t Fleet::attack(int count) const
{
    return boosted(mRecord("attack"), count, "attack");
}

int64_t Fleet::health(int count) const
{
    return boosted(mRecord("health"), count, "defence");
}

ByWeapon Fleet::resist() const
{
    return numbered(mRecord("resist"), 'r');
}

ByWeapon Fleet::dodge() const
{
    return numbered(mRecord("dodge"), 'd');
}

ShipOrder Fleet::order(int64_t count) const
{
    // bounded() truncates, so this makes a fraction cost a whole action point: 2.5 becomes
    // 3.499999 and then 3, while an exact 2 stays 2.
    constexpr double kRoundsUp = 0.999999;
    const auto times = [count](double each) { return each * static_cast<double>(count); };
    return {.ships = count,
            .ap = bounded(times(mRecord("make_cost.ap").real()) + kRoundsUp),
            .gold = bounded(times(mRecord("make_cost.gold").integer())),
            .mineral = bounded(times(mRecord("make_cost.mineral").integer())),
            .energy = bounded(times(upkeep()))};
}

bool keepFleets(const Reply& reply)
{
    const bool hasFleets = reply("fleet_list").isObject();
    if (hasFleets)
        reply.keep();
    putStore(reply.id() + kPricedOn, dailyEvent()); // without fleets, too: else each second would ask again
    return hasFleets;
}

bool hasOldPrices(const std::string& reply)
{
    return store(reply + kPricedOn).integer() != dailyEvent();
}

// A stored step of 3 gives 5 + 3 = 8 slots; the clamp keeps the result between 5 and 205.
int slotCount(const std::string& reply)
{
    return kPositions + static_cast<int>(std::clamp<int64_t>(store(reply + kBoughtSlots).number(), 0, kMostSlots));
}

int64_t fleetScale(const std::string& reply, const Positions& positions)
{
    int64_t scale = 0;
    for (const int slot : positions)
        scale += bounded(static_cast<double>(Fleet(reply, slot).energy()));
    return scale;
}

ShipOrder orderForAll(const std::string& reply)
{
    ShipOrder all;
    for (int slot = 0; slot < kPositions; ++slot) {
        const Fleet fleet(reply, slot);
        // Full and overfull fleets are skipped, so no negative order lowers the sum. A fleet of 20
        // with room for 33 adds 13.
        if (!fleet.hasHero() || fleet.shipCap() <= fleet.ships())
            continue;
        const ShipOrder one = fleet.order(fleet.shipCap() - fleet.ships());
        all = {all.ships + one.ships, all.ap + one.ap, all.gold + one.gold, all.mineral + one.mineral,
               all.energy + one.energy};
    }
    return all;
}

int64_t freeEnergy()
{
    return int64_t{store("info.resource.energy.max").integer()} - store("info.resource.energy.cur").integer();
}

// Kinds count from 1, so kind 2 takes the second prefix; a kind outside 1 to 4 gets none.
std::string composedFleetName(int weaponKind, int hull)
{
    constexpr const char* kPrefixes[] = {"ship_name_b", "ship_name_m", "ship_name_f", "ship_name_c"};
    const bool armed = weaponKind >= 1 && weaponKind <= static_cast<int>(std::size(kPrefixes));
    return (armed ? term(kPrefixes[weaponKind - 1]) : "") + " " + DataShip::getDataById(hull, "Name");
}
