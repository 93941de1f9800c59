#pragma once

#include <cstdint>

/// Between replies action points, gold and minerals grow in the state store by what so many seconds bring.
void growResources(int64_t seconds);
