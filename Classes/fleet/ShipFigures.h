#pragma once

#include "fleet/Fleet.h"

/// The figures of a ship, or of `count` ships together, as the gauges show them.
struct ShipFigures {
    int64_t attack = 0, accuracy = 0, health = 0, range = 0, rate = 0;
    ByWeapon resist{};
    /// The speed is added in.
    ByWeapon evasion{};
    int upkeep = 1, count = 1;

    /// One of the fleet's ships, without boosters.
    static ShipFigures ofShip(const Fleet& fleet);
    /// The whole fleet with its boosters; one without ships counts as one ship.
    static ShipFigures ofFleet(const Fleet& fleet);
};
