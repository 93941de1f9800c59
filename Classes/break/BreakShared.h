#pragma once

#include "core/HttpGet.h"
#include "data/DataText.h"

// What the screens of a break share.

/// Sends "A07801".
void requestBreakState(int breakId, const ReplyHandler& handler);
/// Stores "C07801", and the one before as "C07801_old".
void renewBreakState(const Reply& reply);
/// What a stage asks for this many stars.
std::string starCondition(const pugi::xml_node& stage, int stars);
