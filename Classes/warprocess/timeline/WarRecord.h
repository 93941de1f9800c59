#pragma once

#include "core/Store.h"

#include <vector>

/// Which fleet: its side (1 own, 2 enemy) and the position code that the record names it by.
struct WarFleetKey {
    int side = 0;
    int position = 0;

    explicit operator bool() const { return side != 0; }
    auto operator<=>(const WarFleetKey&) const = default;
};

constexpr int otherSide(int side)
{
    return side == 1 ? 2 : 1;
}

/// A fleet as it stands at the start: slot 0 to 4, position code row × 10 + column, ship type and count, weapon.
struct WarFleetEntry {
    int slot = 0;
    int position = 0;
    int type = 0;
    int number = 0;
    int range = 0;
    int rate = 0;
};

/// A hero that leads the fleet of the same slot.
struct WarHeroEntry {
    int slot = 0;
    int grade = 0;
    int image = 0;
    int level = 0;
    int skill = 0;
};

/// One action of a turn, or one phase of a skill that lasts.
struct WarMessage {
    enum Type { kHit = 1, kMiss = 2, kPhase = 3 };
    /// In `data1`: a leader's skill and then, one by one, the fleets that it acts on.
    enum Listing { kListHead = 11, kListEntry = 12 };

    int type = 0;
    int skill = 0;
    int attackSide = 0;
    int attackId = 0;
    int defenceId = 0;
    int destroy = 0; // ships lost by the target; negative: ships that come back
    int64_t damage = 0;
    int weaponId = 0;
    int weaponType = 0;
    int turn = 0;
    int data1 = 0;
    int data2 = 0;
};

/// One turn's entry for a fleet that is still there.
struct WarTurnFleet {
    int position = 0;
    int number = 0;
    bool stealth = false;
};

struct WarTurn {
    std::vector<WarTurnFleet> fleets[2]; // own, enemy
    std::vector<WarMessage> messages;

    const std::vector<WarTurnFleet>& fleetsOf(int side) const { return fleets[side - 1]; }
};

/// The battle as the server fought it: who stands where, and what happened turn by turn.
struct WarRecord {
    static constexpr int kSlots = 5;

    std::vector<WarFleetEntry> fleets[2]; // own, enemy; as many as there are slots
    std::vector<WarTurn> turns;

    static WarRecord read(const JsonView& data);
    static std::vector<WarHeroEntry> readHeroes(const JsonView& list);

    const std::vector<WarFleetEntry>& fleetsOf(int side) const { return fleets[side - 1]; }
};
