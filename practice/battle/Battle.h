#pragma once

#include <json/json.h>

/// Fights a battle from the fleets that were sent and gives its record. The same order always gives the same battle.
///
/// The order: "type" (a `WarType`), "seed", "my_info" with "m_fleet", "target_info" with "t_fleet", "my_hero_list" and
/// "target_hero_list" (as the record holds them); for a break also "repair_rate", in percent of the losses. What else
/// "my_info" and "target_info" hold goes into the record as it is.
///
/// A fleet has the figures of its screen, "id", "pos", "type", "number" and "weapon"; "effects", lists of percents by
/// figure; and "skills" ("id", "percent", and whether one "opens" the battle).
Json::Value fightBattle(const Json::Value& order);

/// A long battle by hand: five fleets a side, thirty rounds, every kind of skill. Shows each rule of the replay.
Json::Value longBattle();
