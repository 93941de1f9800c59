/*
 * Shows one stored fleet in a modal popup, looking its slot up again at each fill; if the layout
 * can't be read, nothing opens and `replace` isn't called.
 */
#include "fleet/VeskFleetInfoPopup.h"

#include "core/Popups.h"
#include "engine/layouts/Layout.h"

void VeskFleetInfoPopup::show(const std::string& reply, int slot, const Callback<>& replace)
{
    auto* popup = readLayout<VeskFleetInfoPopup>("ccb/VeskFleetInfoPopup");
    if (!popup)
        return;
    // Set before the popup is handed over, because fill() reads the reply and the slot.
    popup->mReply = reply;
    popup->mSlot = slot;
    popup->mReplace = replace;
    popups().addModalPopup(popup);
}

void VeskFleetInfoPopup::bind(Binder& layout)
{
    mSheet.bind(layout);
    layout.button("onButton0Clicked", this, &VeskFleetInfoPopup::onButton0Clicked);
    layout.button("onButton1Clicked", this, &VeskFleetInfoPopup::onButton1Clicked);
}
