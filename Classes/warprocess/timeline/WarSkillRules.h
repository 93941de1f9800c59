#pragma once

#include "warprocess/timeline/WarScript.h"
#include "warprocess/timeline/WarSkillNames.h"

/// How the replay plays a skill. What it does the server decides.
struct WarSkillRule {
    enum class Play { General, ShipByShip, Volleys, Repair, Drain, Haunt, Weaken };
    /// The same skill again, right after itself: it starts anew, goes on, or only adds a hit.
    enum class Again { Anew, GoesOn, AddsHit };
    enum class On { Defender, User, EveryFleet, ListedFleets, State, Buffs };
    /// The shots before the one that lands the damage.
    enum class Volley { None, EachShip, Nine };

    int first = 0, last = first;
    Play play = Play::General;
    Again again = Again::Anew;
    WarSkill::Kind kind = WarSkill::Kind::Shot;
    On on = On::Defender;
    Volley volley = Volley::Nine;
    int options = 0;     // of `WarSkill`
    bool phased = false; // it fires again and again between a start and an end

    static const WarSkillRule& of(int skill);
};
