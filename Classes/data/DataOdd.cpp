/*
 * Turns one system of chances into the percentage that a screen shows for an outcome.
 */
#include "data/DataOdd.h"

float DataOdd::getOddPercent(const pugi::xml_node& system, int value)
{
    constexpr int kEqual = 1, kWeighted = 2;
    const int type = numberOf(system, "type");
    float share = 0, all = 0;
    if (type == kEqual) {
        share = 1;
        all = numberOf(system, "number");
    } else if (type == kWeighted) {
        for (const pugi::xml_node& odd : system.children("odd")) {
            const float rate = numberOf(odd, "rate");
            all += rate;
            if (numberOf(odd, "value") == value)
                share = rate;
        }
    }
    // Rates count relative to their sum: rates 1, 1 and 2 give 25, 25 and 50. A sum of 0 gives 0.
    return all > 0 ? share * 100 / all : 0;
}
