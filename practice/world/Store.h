#pragma once

#include "practice/world/Empire.h"

/// `kind`: 1 gold to 7 peace.
void lengthenBooster(Empire& empire, int kind, int64_t hours);
/// For ways in: every package counts as bought.
void buyUpPackages(Empire& empire);
/// For ways in and tests: those that are sold only once are on offer again.
void forgetPackages(Empire& empire);
