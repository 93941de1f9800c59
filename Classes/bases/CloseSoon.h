#pragma once

#include "bases/Popup.h"
#include "engine/time/Action.h"

/// For a popup that only announces what comes next: after a moment it closes by itself, unless a tap was quicker.
inline void closeSoon(Popup* popup, float seconds = 1.5f)
{
    if (popup)
        popup->run(act::sequence({act::wait(seconds), act::call(popup, &Popup::close)}));
}
