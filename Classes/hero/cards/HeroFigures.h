#pragma once

#include "tron/TronBonus.h"

/// A hero's own values beside what the trons add. The server sends the sums; taking the bonus out once lets the player
/// try other trons before anything is sent.
struct HeroFigures {
    /// Reads the trons of a record. The own values are taken from it only the first time, and after `needsOrigin`.
    void read(const JsonView& hero);
    TronBonus total() const;

    bool needsOrigin = true;
    TronBonus own, bonus;
    /// The trons that the hero wears in the record read last, and wore when the own values were taken.
    Tron support, battle;
    int64_t originSupport = 0, originBattle = 0;
    int64_t originCommand = 0;
};
