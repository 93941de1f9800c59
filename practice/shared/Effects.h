#pragma once

#include "practice/world/Empire.h"

#include <cmath>

// What makes other things better, in the percent that the player reads.

/// What a line of general research has reached; it goes by the id of its level 0.
double researched(Empire& empire, int line);

/// What a star system adds that works for a time; 0 while it doesn't.
double systemEffect(Empire& empire, int system);

/// What heroes have learnt, by "jid" of "vqdata_herodata".
enum Ability {
    kTactician = 1,
    kShieldwarden,
    kNavigator,
    kGunneryChief,
    kQuartermaster,
    kEngineer,
    kTreasurer,
    kProspector,
    kScientist,
    kArchitect,
    kPathfinder,
    kInstructor
};
/// What a hero's ability adds if it is this one; 0 also for no hero.
double abilityOf(const Json::Value* hero, Ability ability);

/// Trons that raise none of their hero's own values.
enum SpecialTron { kMemoryTron = 13, kArchiveTron = 15, kOracleTron = 26 };
/// What a hero's trons of this type add; 0 also for no hero.
double tronEffect(const Json::Value* hero, SpecialTron type);

/// The daily event of campaign and raids.
constexpr int kSpoilsEvent = 8;

/// A figure that each of these percents raises in turn; those below 0 lower a price.
template <class... Percents> int64_t changedBy(int64_t figure, Percents... percents)
{
    return std::llround((static_cast<double>(figure) * ... * (1 + percents / 100.0)));
}
