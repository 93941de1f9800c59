#pragma once

#include "core/Store.h"

// What many features work out from the stored state of the player's empire.

std::string ownEmpireName();
/// The key of a stored setting that each empire has for itself.
std::string settingOfEmpire(const std::string& key);

/// Since a time that the server has told, by the server's clock.
int64_t secondsSince(const JsonView& time);
/// Seconds until one of "info.booster" ends.
int64_t boosterLeft(const std::string& booster);
/// What a yield of `delta` in each `period` of seconds brings in an hour.
int64_t hourlyRate(double delta, double period);

/// How many of an item a reply's inventory holds.
int64_t itemsIn(const JsonView& inventory, int item);
/// Takes them out of the stored inventory at this path, for a reply that brings no new one.
void spendItems(const std::string& inventory, int item, int64_t count);
