/*
 * Formats a win and loss tally with its win rate, which is 0.00% when no battle was fought.
 */
#pragma once

#include "data/Terms.h"

#include <cstdint>

/// "1 won : 2 lost (33.33%)"
inline std::string battleRecordLine(int wins, int losses)
{
    const double battles = static_cast<double>(wins) + losses;
    const auto rate = static_cast<float>(battles == 0 ? 0 : wins / battles * 100);
    return format("%d %s : %d %s (%.2f%%)", wins, term("win").c_str(), losses, term("loss").c_str(), rate);
}
