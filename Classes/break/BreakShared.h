#pragma once

#include "core/Server.h"
#include "data/DataText.h"

// What the screens of a break share.

/// Fetches "C07801", and stores the one before as "C07801_old".
void requestBreakState(int breakId, const Callback<>& next);
/// What a stage asks for this many stars.
std::string starCondition(const pugi::xml_node& stage, int stars);
