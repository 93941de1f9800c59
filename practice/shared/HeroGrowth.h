#pragma once

#include "practice/world/Empire.h"

/// A number of a hero's record, most of which travel as text.
int64_t asNumber(const Json::Value& value);
/// Adds to one that travels as text; it never falls below 0.
void raiseFigure(Json::Value& value, int64_t amount);

/// Raises a hero as far as the empire's own level; the next reply announces the levels it has gained. Gives what the
/// experience bar shows: "exp1" before, "exp3" gained, "exp4" and "exp2" the ends of the level it was at.
Json::Value gainExperience(Empire& empire, Json::Value& hero, int64_t points);
/// The same for what is learnt by deeds. A booster makes twice as much of it, and memory trons some more.
Json::Value earnExperience(Empire& empire, Json::Value& hero, int64_t points);
