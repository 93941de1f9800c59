#pragma once

#include "hero/SlotsAddedPopup.h"

/// Tells how many slots the tron rack has gained.
class VeskTronUnlockResultPopup : public SlotsAddedPopup
{
    void fill() override { showResult("result_tron_expand", "C16115"); }
};
