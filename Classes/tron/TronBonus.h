#pragma once

#include "tron/TronRecord.h"

/// The values that trons add to the hero who wears them.
struct TronBonus {
    int64_t attack = 0, defence = 0, job = 0, leadership = 0, govern = 0, experience = 0, skill = 0;

    TronBonus& operator+=(const TronBonus& other);
    bool operator==(const TronBonus&) const = default;
};

/// A tron's effect and options. Its exter adds to the effect where it fits that, else to every option of its stat.
TronBonus tronBonus(const Tron& tron);
/// The trons that a hero's record shows as worn, among its first four.
std::vector<Tron> wornTrons(const JsonView& hero);
TronBonus wornBonus(const JsonView& hero);
