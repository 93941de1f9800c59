/*
 * Previews a tron that is not owned yet, by handing its record to the shared TronSheet.
 */
#include "store/prizes/VeskMarketTronInfoPopup.h"

#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "store/StoreApi.h"

void showTronPreview(const Json::Value& tron)
{
    auto* popup = readLayout<VeskMarketTronInfoPopup>("ccb/VeskMarketTronInfoPopup");
    if (!popup)
        return;
    // The sheet's labels are bound by now, so the popup is filled before it is added.
    popup->updateData(tron);
    popups().addModalPopup(popup);
}

void VeskMarketTronInfoPopup::bind(Binder& layout)
{
    mSheet.bind(layout);
    BIND_OPTIONAL(layout, mDesc);
    setText(mDesc, ""); // no tron has one
    layout.button("onCloseClicked", this, &VeskMarketTronInfoPopup::onCloseClicked);
}
