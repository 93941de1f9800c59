#pragma once

#include "kv/KvTween.h"

/// Between `low` and `high`, for what is only seen and decides nothing.
inline float warChance(float low, float high)
{
    return low + (high - low) * KvTween::random();
}
