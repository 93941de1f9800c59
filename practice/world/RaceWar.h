#pragma once

#include "practice/shared/Schedule.h"

/// The level that opens the war front.
constexpr int kWarLevel = 10;

/// A war, its last hour of double points, and the truce before the next region's turn.
enum WarTurn { kWarRuns, kWarDoubles, kWarRests };
const Schedule& warSchedule();

/// What the player has scored in this war.
int64_t warPoints(Empire& empire);
void gainWarPoints(Empire& empire, int64_t points);
