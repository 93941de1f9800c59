#pragma once

#include "practice/shared/Schedule.h"

/// A war, its last hour of double points, and the truce before the next region's turn.
enum WarTurn { kWarRuns, kWarDoubles, kWarRests };
const Schedule& warSchedule();
