#pragma once

#include "core/StoreWriting.h"

/// The end of today's missions, by the server's clock.
inline constexpr const char* kDailyMissionsEnd = "C08000.step";

/// The days of a bonus that were received, by its entry in the server's list.
inline int daysReceived(const JsonView& bonus)
{
    return bonus("step").integer();
}

/// The yield of the bonus that was received last: the stored "C12910".
struct ReceivedBonus {
    int item = store("C12910.step").integer();
    int amount = store("C12910.step2").integer();
    int crystals = store("C12910.step3").integer();

    void keep() const
    {
        putStore("C12910.step", item);
        putStore("C12910.step2", amount);
        putStore("C12910.step3", crystals);
    }
};

/// The day that the bonus for the opening of a galaxy has reached.
inline constexpr const char* kOpeningDay = "C12910.step5";
