#pragma once

#include "warprocess/timeline/WarRecord.h"

/// The part of its message that a shot has to know.
struct VeskWarEntityShotData {
    WarFleetKey attacker;
    WarFleetKey defender;
    int64_t damage = 0;
    int skill = 0; // 0: plain fire
    int weaponId = 0;
    int weaponType = 0;
    int turnIndex = 0;
    int messageIndex = 0;
    int turns = 0; // how long a state lasts on the target
    int data1 = 0;
    bool carriesDamage = false; // the one shot of its group that shows the result
    bool miss = false;

    /// The several shots of one message count as one hit on a shield.
    int orderKey() const { return turnIndex * 100 + messageIndex; }
};
