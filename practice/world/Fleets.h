#pragma once

#include "practice/world/World.h"

/// The first of "fleets.slots" go into battle.
constexpr int kFormationPlaces = 5;

// The error codes of the yards and the war room.
constexpr const char *kNoEnergy = "5001", *kNoWeapon = "5002", *kNoShips = "5003";

/// How strong so many ships are, in the measure in which empires are compared.
int64_t fleetPower(Empire& empire, int hull, int64_t ships);
/// That of the empire's formation, as far as heroes can command its ships.
int64_t formationPower(Empire& empire);

/// Every slot as the fleet screens and the war room show it, by "slot_0", "slot_1" and so on.
Json::Value fleetList(Empire& empire);
