#pragma once

#include "core/Server.h"

// Requests that the roster and the screen of a single hero share.

/// Calls a hero of the stored list back from the reserve, or sends any other there. Answered by "C16019".
void requestHeroSwitch(int index, const Order& steps);
