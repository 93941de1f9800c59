/*
 * Announces a received tron and can sell it on the spot. Selling takes two steps: offerTronPrice()
 * is given send_A16101() as its callback, and that sends the sale, whose callback closes the
 * popup.
 */
#include "store/prizes/VeskMarketActionTronPopup.h"

#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "store/StoreApi.h"
#include "tron/TronRequests.h"

void showTronReceived(const Json::Value& tron, const Callback<>& then)
{
    VeskMarketActionTronPopup::show(tron, false, then);
}

void VeskMarketActionTronPopup::show(const JsonView& tron, bool forSale, const Callback<>& then)
{
    auto* popup = readLayout<VeskMarketActionTronPopup>("ccb/VeskMarketActionTronPopup");
    if (!popup)
        return;
    // A record without an id still opens the popup, but the sheet is not filled and no sale is
    // offered, even with `forSale` set, because sellTron() goes by the id.
    const bool isKnown = tron("id").exists();
    popup->mTron = Tron(tron);
    if (isKnown)
        popup->mSheet.show(tron);
    setOffered(popup->mSellTronButton, forSale && isKnown);
    popups().addModalPopup(popup);
    popup->setButton0KCallback(then);
}

void VeskMarketActionTronPopup::bind(Binder& layout)
{
    ReceivedPopup::bind(layout);
    mSheet.bind(layout);
    BIND(layout, mSellTronButton);
    layout.button("onSellTronButtonClicked", this, &VeskMarketActionTronPopup::onSellTronButtonClicked);
}

void VeskMarketActionTronPopup::onSellTronButtonClicked()
{
    // No price is offered once the popup is closing, since the callbacks lead back to it.
    if (!isClosing())
        offerTronPrice(mTron, {this, &VeskMarketActionTronPopup::send_A16101});
}

void VeskMarketActionTronPopup::send_A16101()
{
    sellTron(mTron.id, {this, &VeskMarketActionTronPopup::close});
}
