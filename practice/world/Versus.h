#pragma once

#include "practice/world/Empire.h"

/// For ways in and tests: winds the versus event on to a phase from 1 to 4, with the player on a side (0 for none) and
/// so many points.
void skipVersusTo(Empire& empire, int status, int side = 0, int64_t points = 0);
