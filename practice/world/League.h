#pragma once

#include "practice/world/World.h"

/// The "status" of the league record.
enum LeagueStatus { kLeagueApplications = 1, kLeagueRounds, kLeagueRewards, kLeagueSeasonOver };

// For ways in and tests.

/// Winds the season on to the next time it has this status.
void skipLeagueTo(Empire& empire, LeagueStatus status);
/// Makes the running season the first, so that the hall of fame is empty.
void forgetPastSeasons(Empire& empire);
/// Enters the empire for the next round without a fee. With a `mate`, that rival is in its group.
void enterLeague(Empire& empire, int64_t mate = 0);
