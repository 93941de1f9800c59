#pragma once

#include <cstdlib>

/// From `low` up to `high`, for what is only seen and decides nothing.
inline float warChance(float low, float high)
{
    return low + (high - low) * static_cast<float>(std::rand() / (RAND_MAX + 1.0));
}
