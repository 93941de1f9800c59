/*
 * Closes itself two seconds after it has appeared, or sooner when its close item is chosen.
 */
#include "mission/list/VeskMissionCompletePopup.h"

#include "engine/layouts/Layout.h"

void VeskMissionCompletePopup::bind(Binder& layout)
{
    layout.menu("onCloseClicked", this, &VeskMissionCompletePopup::onCloseClicked);
}

void VeskMissionCompletePopup::appeared()
{
    constexpr float kSeconds = 2;
    scheduleOnce(&VeskMissionCompletePopup::hidePopup, kSeconds);
}
