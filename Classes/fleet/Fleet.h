#pragma once

#include "core/Reply.h"

#include <array>
#include <cstdint>
#include <string>

/// One figure for each kind of weapon: beam, missile, fighter, cannon.
using ByWeapon = std::array<int64_t, 4>;
inline constexpr const char* kWeaponKinds[] = {"beam", "missile", "fighter", "cannon"};
/// "12/4/5/3"
std::string slashed(const ByWeapon& values);
/// Reads a list of four.
ByWeapon byWeapon(const JsonView& list);

/// The stored reply that the fleet screens read; the war room has its own.
inline const std::string kFleetList = "C05100";

/// The first slots of a fleet list are the formation's positions; the others hold the reserve.
inline constexpr int kPositions = 5;
/// The slot of the fleet list that stands in each position.
using Positions = std::array<int, kPositions>;
inline constexpr Positions kAsSaved{0, 1, 2, 3, 4};

/// An order for new ships, and its price.
struct ShipOrder {
    int64_t ships = 0, ap = 0, gold = 0, mineral = 0, energy = 0;
};

/// One slot of a stored fleet list, and the figures that the screens work out from it. Like the view it wraps, it is
/// not held beyond the handler that asked for it.
class Fleet
{
public:
    explicit Fleet(const JsonView& record) : mRecord(record) {}
    /// `reply` is the name of a stored reply that holds a "fleet_list".
    Fleet(const std::string& reply, int slot) : mRecord(store(pathOf(reply, slot))) {}
    static std::string pathOf(const std::string& reply, int slot);

    bool exists() const { return mRecord.isObject() && !mRecord.empty(); }
    JsonView operator()(const std::string& path) const { return mRecord(path); }

    std::string name() const;
    int hull() const { return mRecord("type").integer(); }
    int ships() const { return mRecord("number").integer(); }
    int upkeep() const { return mRecord("upkeep").integer(); }
    int64_t energy() const { return int64_t{ships()} * upkeep(); }
    int64_t reserve() const;
    /// 1 beam, 2 missile, 3 fighter, 4 cannon; 0 without a weapon.
    int weaponKind() const;

    bool hasHero() const { return mRecord("hero").flag(); }
    JsonView hero() const { return mRecord("hero_info"); }
    /// How many of these ships its hero, or one of that leadership, can command.
    int64_t shipCap() const { return hasHero() ? shipCap(hero()("leadership").integer()) : 0; }
    int64_t shipCap(int leadership) const;
    /// How much of its hero's command the fleet takes; above 100 when it has too many ships.
    float capacityPercent() const;

    /// The attack of so many ships together, with the booster that runs.
    int64_t attack(int count) const;
    int64_t health(int count) const;
    ByWeapon resist() const;
    ByWeapon dodge() const;

    ShipOrder order(int64_t count) const;

private:
    JsonView mRecord;
};

/// In a stored reply: slots that were bought beside the positions.
inline constexpr const char* kBoughtSlots = ".step";
/// And the day's event that made its prices.
inline constexpr const char* kPricedOn = ".dailyevent";
/// Stores a reply's fleets; false if it has none.
bool keepFleets(const Reply& reply);
/// Whether a stored reply is of another day's event: some make ships cheaper.
bool hasOldPrices(const std::string& reply);
/// Crystals for one more.
inline int64_t nextSlotPrice()
{
    return store(kFleetList)("step2").number();
}
/// How many slots a stored reply has.
int slotCount(const std::string& reply);
/// The energy that the fleets of the formation draw.
int64_t fleetScale(const std::string& reply, const Positions& positions = kAsSaved);
/// Fills every fleet of the formation up to its hero's command.
ShipOrder orderForAll(const std::string& reply);
/// The energy that the empire can still supply.
int64_t freeEnergy();
/// Fleets are named after their weapon and hull.
std::string composedFleetName(int weaponKind, int hull);
