#pragma once

#include "core/Store.h"

// Facts about the player's empire that many features read from the store.

/// 0 until the player's galaxy is known.
int64_t ownEmpireId();
std::string ownEmpireName();
/// 1 or 2; 0 before the sign-in.
int ownRace();
int ownLevel();
/// The power of the ships that fight.
int64_t ownFleetPower();
/// The tutorial's mission: none, or no more; under way; complete, with its reward unclaimed.
enum class TutorialState { None, Running, Complete };
TutorialState tutorialState();
/// The key of a stored setting that each empire has for itself.
std::string settingOfEmpire(const std::string& key);

/// Since a time that the server has told, by the server's clock.
int64_t secondsSince(const JsonView& time);
/// Seconds until one of "info.booster" ends.
int64_t boosterLeft(const std::string& booster);
/// The hourly yield, for `delta` in each `period` of seconds.
int64_t hourlyRate(double delta, double period);

/// How many of an item a reply's inventory holds.
int64_t itemsIn(const JsonView& inventory, int item);
/// Takes them out of the stored inventory at this path, for a reply that brings no new one.
void spendItems(const std::string& inventory, int item, int64_t count);
