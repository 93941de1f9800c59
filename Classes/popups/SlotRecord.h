#pragma once

#include "core/Store.h"

/// Slots that are bought one by one: how many the player has, and the crystals that the next one costs.
struct Slots {
    int64_t owned;
    int price;
};

/// The stored "C16013".
inline Slots heroSlots(bool reserve)
{
    const JsonView told = store("C16013");
    return reserve ? Slots{told("step4").number(), told("step5").integer()}
                   : Slots{told("step").number(), told("step2").integer()};
}

/// The stored "C16116".
inline Slots tronSlots()
{
    return {store("C16116.step").number(), store("C16116.step2").integer()};
}
