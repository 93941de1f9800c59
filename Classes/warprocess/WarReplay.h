#pragma once

#include "core/Tags.h"

#include <json/json.h>

/// The kinds of battles, as the tag of the scene that holds one; `warKind` says what they differ in.
enum WarType {
    kWarAdventure = tags::kFirstBattle,
    kWarFormationTab = tags::kFleets, ///< the fleets' own war room, which starts none
    kWarOfRaces = 206,
    kWarDrill = 207,
    kWarRaidBoss = 208,
    kWarConquest = 209,
    kWarBreak = 210,
    kWarBreakSweep = 211, ///< only its results are shown
    kWarLeague = tags::kLastBattle,
    kWarLeagueReplay = 215,
};

/// The opener's wishes for a replay, beside the record, which stands in the store as "C07100".
struct WarReplay {
    /// Battles that follow one another; the server gets these values back for the next.
    struct BreakRun {
        int bid = 0, grade = 0, sid = 0;
        int nid = 0; // the stage, from 0
        int stageCount = 0;
        bool skipped = false; // the last stage was, and so is the next
    };

    BreakRun breakRun;
    /// In the league: the opponent's "level", "name" and "race".
    Json::Value league;
    /// A league replay: whose battle it was, in the same form; null for the player's own.
    Json::Value leagueOwner;
    /// A league replay in which its owner was attacked, and stands on the right.
    bool defenceReplay = false;
};
