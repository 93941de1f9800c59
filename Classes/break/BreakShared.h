#pragma once

#include "core/Server.h"
#include "data/DataText.h"

// Shared by the screens of a break.

/// Fetches "C07801", and stores the one before as "C07801_old".
void requestBreakState(int breakId, const Callback<>& next);
/// The condition of a stage for this many stars.
std::string starCondition(const pugi::xml_node& stage, int stars);
