#pragma once

#include "core/Server.h"

// What the roster and the screen of a single hero ask in the same way.

/// Calls a hero of the stored list back from the reserve, or sends any other there. Answered by "C16019".
void requestHeroSwitch(int index, const Order& steps);
