#pragma once

#include "practice/world/Empire.h"

/// Puts a new tron into the rack and gives its record; null when the rack is full.
Json::Value grantTron(Empire& empire, int type, int grade, int level = 1);
/// The same for an exter of a stat drawn by chance.
Json::Value grantExter(Empire& empire, int grade);
/// Its two halves, for an exter that is shown before it is won.
Json::Value drawExter(Empire& empire, int grade);
Json::Value keepExter(Empire& empire, const Json::Value& exter);

/// What the trons that a hero wears add to a field of its record: "att", "skill_level", ...
int64_t wornShare(const Json::Value& hero, const std::string& field);
