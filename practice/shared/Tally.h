#pragma once

#include "practice/world/World.h"

/// Counts a deed, for good and for today: tally(empire, "wins"). Each request that succeeds is counted by its id.
void tally(Empire& empire, const std::string& what, int64_t amount = 1);

/// How far the empire is with what a mission's or a title's "count" names: a measure, or else a tally.
int64_t counted(Empire& empire, const std::string& what);
int64_t countedToday(Empire& empire, const std::string& what);

/// Figures that are counted by looking at the empire, not by adding up deeds: "level", "heroes".
class Measures
{
public:
    using Measure = std::function<int64_t(Empire&)>;
    Measures(std::initializer_list<std::pair<const char*, Measure>> measures);
};
