#pragma once

#include "hero/SlotsAddedPopup.h"

/// Tells how many hero slots a purchase brought. Its subject is 1 for the reserve.
class VeskHeroUnlockResultPopup : public SlotsAddedPopup
{
    void fill() override
    {
        if (subject == 1)
            showResult("result_add_reserve_hero", "C16022");
        else
            showResult("result_add_slot_hero", "C16014");
    }
};
