#pragma once

#include "core/Popups.h"
#include "core/Tags.h"

/// An order turns out to be done though its answer was lost: the dialog that says "try again" closes.
inline void withdrawError()
{
    popups().closePopup(tags::kError);
}
