#pragma once

#include "core/Server.h"
#include "data/DataText.h"

// Shared by the screens of a break.

/// Asks for "C07801", a break's attempts and stars.
bool askBreakState(int breakId, const ReplyHandler& next, const Question& question);
/// Fetches it, and stores the one before as "C07801_old".
void requestBreakState(int breakId, const Callback<>& next);
/// The condition of a stage for this many stars.
std::string starCondition(const pugi::xml_node& stage, int stars);
