#pragma once

#include "practice/world/Empire.h"

/// Among the forms of a special hero or tron, the one that the shops show for the empire's level.
pugi::xml_node formFor(Empire& empire, const pugi::xml_node& forms);
/// A hero of the special heroes' table joins, in that form.
void welcomeSpecialHero(Empire& empire, int heroId);
/// `kind`: 1 gold to 7 peace.
void lengthenBooster(Empire& empire, int kind, int64_t hours);
/// For ways in: every package counts as bought.
void buyUpPackages(Empire& empire);
/// For ways in and tests: those that are sold only once are on offer again.
void forgetPackages(Empire& empire);
