#pragma once

#include "fleet/Fleet.h"

#include <vector>

/// Where a part goes; the four devices have 0 to 3.
enum SlotKind { kFirstDevice = 0, kWeaponSlot = 4, kArmorSlot = 5, kEngineSlot = 6, kHullSlot = 7 };
inline constexpr int kPartSlots = 7;

/// A weapon, armour, engine or device: what its table says and what the empire's research has made of it.
struct ShipPart {
    int id = 0;
    std::string name, level;
    /// Only devices have one.
    std::string description;

    // A weapon's figures
    int weaponKind = 0;
    int64_t attack = 0, accuracy = 0, range = 0, rate = 0;

    // Any part adds these to the ship
    int64_t healthPercent = 0, speed = 0;
    ByWeapon resist{}, evasion{}, attackPercent{}, moreAccuracy{};
};

/// How the parts of a slot are asked for, stored and shown.
struct PartKind {
    const char *request, *script, *reply, *list, *title;
    int tutorialScreen;
};
const PartKind& partKindOf(int slot);
std::string partName(int slot, int id);
std::string partIcon(int slot, int id);

/// The parts in the slot's stored list, in the order of their table. A weapon's attack is that on a hull of this
/// factor.
std::vector<ShipPart> ownedParts(int slot, float attackFactor);
/// One part, also when the stored list doesn't have it: then by its table.
ShipPart partById(int slot, int id, float attackFactor);
