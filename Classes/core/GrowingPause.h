#pragma once

#include "core/Chance.h"

#include <algorithm>

/// The seconds until the game tries again what nobody has asked for: 15, and after each failure twice as many, up to
/// five minutes.
class GrowingPause
{
public:
    double after(bool success)
    {
        constexpr double kShortest = 15, kLongest = 300;
        if (success)
            mSeconds = kShortest;
        const double seconds = mSeconds * someShare();
        if (!success)
            mSeconds = std::min(2 * mSeconds, kLongest);
        return seconds;
    }

private:
    /// After an outage not everybody may come at once.
    static double someShare() { return 0.8 + 0.4 * chance(); }

    double mSeconds = 15;
};
