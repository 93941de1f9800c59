#pragma once

#include "practice/world/Empire.h"

/// The player's rank, and the attacks and defences won and lost.
Json::Value ownRecord(Empire& empire);
