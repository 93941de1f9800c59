#pragma once

#include "practice/world/Empire.h"

#include <algorithm>

/// The crystals that end a wait at once, as the screens quote them: the second that has begun is free, and the setting
/// says how many minutes one crystal buys.
inline int64_t hurryingPrice(Empire& empire, int64_t seconds, const char* minutesSetting)
{
    const int64_t minutes = std::max<int64_t>(empire.setting(minutesSetting), 1);
    return seconds <= 1 ? 0 : (seconds - 1) / 60 / minutes + 1;
}
