#pragma once

#include "fleet/ShipFigures.h"
#include "fleet/design/ShipPart.h"

/// A hull and the parts chosen for it, before the server knows of them.
struct ShipDesign {
    int hull = 0;
    std::array<ShipPart, kPartSlots> parts{};

    /// The factor by which the hull multiplies a weapon's damage; 0 for one that the stored catalogue doesn't have.
    float attackFactor() const;
    ShipFigures figures() const;
    std::string name() const { return composedFleetName(parts[kWeaponSlot].weaponKind, hull); }
    /// Without the empty slots.
    std::vector<int> deviceList() const;
};

/// The best hull of a class in the stored catalogue; -1 when the empire has none.
int bestHullOf(int shipType);
