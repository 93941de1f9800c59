#pragma once

#include "practice/world/Empire.h"

/// Puts a new tron into the rack and gives its record; null when the rack is full.
Json::Value grantTron(Empire& empire, int type, int grade, int level = 1);
/// An exter is shown before it is won: it is drawn with a stat by chance, and kept like a tron.
Json::Value drawExter(Empire& empire, int grade, int points);
Json::Value keepExter(Empire& empire, const Json::Value& exter);

/// The sum that a hero's trons add to a field of its record: "att", "skill_level", ...
int64_t wornShare(const Json::Value& hero, const std::string& field);
