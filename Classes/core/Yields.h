#pragma once

#include <cstdint>

/// Between replies action points, gold, minerals and elements grow in the state store by what so many seconds bring.
void growResources(int64_t seconds);
