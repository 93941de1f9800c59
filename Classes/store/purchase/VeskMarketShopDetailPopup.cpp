/*
 * Asks the player to confirm a purchase and passes it to sendBuy() once the popup is closing. The
 * texts are set before the popup is added, while fill() sets the event, the referral and the
 * price. One label, mMsgEtc, tells what the player already has: the time left of a running
 * booster, or the number owned, which arrives later from the server. The price can be drawn again
 * while the popup is open.
 */
#include "store/purchase/VeskMarketShopDetailPopup.h"

#include "core/Features.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"
#include "store/StoreRecord.h"

void VeskMarketShopDetailPopup::show(const Purchase& purchase, int64_t boosterEnd)
{
    auto* popup = readLayout<VeskMarketShopDetailPopup>("ccb/VeskMarketShopDetailPopup");
    if (!popup)
        return;
    // This goes first, because the price, the referral and the answer to the inventory request are
    // all worked out from the stored offer.
    popup->setPurchase(purchase, boosterEnd);
    popups().addModalPopup(popup);
    if (purchase.offer.category == category::kHeroItems || purchase.offer.category == category::kApItems)
        popup->sendOwnNum();
}

void VeskMarketShopDetailPopup::bind(Binder& layout)
{
    BIND(layout, mMsg, mMsgDesc, mMsgEtc, mMsgFirstBuy, mPrice, mSale, mPercent, mCostLabel, mCrystal, mCrystal2,
         mSaleLine, mButtonConfirm, mDailyEvent);
    layout.button("onButtonConfirmClicked", this, &VeskMarketShopDetailPopup::onButtonConfirmClicked);
    layout.button("onButtonCancelClicked", this, &VeskMarketShopDetailPopup::close);
}

void VeskMarketShopDetailPopup::setPurchase(const Purchase& purchase, int64_t boosterEnd)
{
    mPurchase = purchase;
    mBoosterEnd = boosterEnd;
    // A booster counts as running while at least a second is left. Then the question is about
    // extending it, and the clock keeps the remaining time up to date.
    const bool runs = secondsUntil(boosterEnd) >= 1;
    features::tagForTutorial(mButtonConfirm, 611, 620, offer().code());
    const std::string description = offer().field("msg_desc");
    setText(mMsg, offer().field(runs ? "msg_extend" : "msg_accpet"));
    // The number is put into the description only for products whose "desc_amount" is the
    // placeholder itself; other descriptions are shown unchanged.
    setText(mMsgDesc, offer().field("desc_amount") == "{{server_data}}"
                          ? replaceString(description, "{{server_data}}", purchase.serverNumber)
                          : description);
    setText(mMsgEtc, "");
    if (runs)
        mClock.watch(kServerTime, {this, &VeskMarketShopDetailPopup::showTime});
}

void VeskMarketShopDetailPopup::fill()
{
    mDailyEvent->offer(offer().category == category::kHeroItems);
    setReferral();
    showPrice();
}

// --- The price ---

void VeskMarketShopDetailPopup::showPrice()
{
    const bool forMoney = category::costsMoney(offer().category), forMedals = offer().category == category::kMedals;
    setShown(mCrystal, !forMoney);
    if (forMedals)
        setImage(mCrystal, "img/asset/inven-m-101.png");
    // Only a price in crystals is worked out by priceOf(). For money and medals the text comes
    // straight from the offer, from "show_price" or "price".
    const Price price = forMoney || forMedals ? Price() : priceOf(offer());
    setText(mPrice, forMoney || forMedals ? offer().field(forMoney ? "show_price" : "price")
                                          : DataText(std::to_string(price.listed)));
    setShown(mCostLabel, !forMoney && !forMedals);
    showSale(price);
}

// On sale, the listed price is struck out and the charged one stands beside it: listed 100 and
// charged 80 show both numbers. A sale may come without a discount to name; the percentage is then
// hidden, and the 0 only fills its unseen text.
void VeskMarketShopDetailPopup::showSale(const Price& price)
{
    setShown({mSale, mSaleLine, mCrystal2}, price.isOnSale());
    const std::optional<int> discount = price.isOnSale() ? price.discount() : std::nullopt;
    setShown(mPercent, discount.has_value());
    if (!price.isOnSale())
        return;
    setText(mSale, std::to_string(price.charged));
    setText(mPercent, "(" + std::to_string(discount.value_or(0)) + "% " + term("market_sale") + ")");
    strikeOut(mSaleLine, mPrice);
}

/// The friend who brought the player to the game gets crystals for a first purchase.
void VeskMarketShopDetailPopup::setReferral()
{
    const std::string name = urlDecode(store("C12820.strvalue").text());
    // Three things must hold together: the product costs money, the stored mark for the first
    // purchase is 1, and the friend's name isn't empty. The text is set in either case, but stays
    // hidden otherwise.
    setShown(mMsgFirstBuy,
             category::costsMoney(offer().category) && store(kFirstPurchase).integer() == 1 && !name.empty());
    setText(mMsgFirstBuy, filled(term("msg_refer_purchase"),
                                 {{"{{name}}", name}, {"{{crystal}}", offer().field("amount").number()}}));
}

// --- What the player has of it already ---

void VeskMarketShopDetailPopup::showTime(int)
{
    const int64_t left = secondsUntil(mBoosterEnd);
    // At exactly 0 seconds the time is still shown; below that the line is emptied.
    setText(mMsgEtc, left < 0 ? "" : term("time_booster") + " : " + time_format(left));
}

void VeskMarketShopDetailPopup::sendOwnNum()
{
    requestInventory({this, &VeskMarketShopDetailPopup::onRecvPacket});
}

void VeskMarketShopDetailPopup::onRecvPacket()
{
    int64_t owned = 0;
    // An item that isn't in the inventory leaves the count at 0, and the line is shown with that.
    // Records of 3 and then 5 for one item give 5.
    for (const JsonView record : store("C14000.inventory")) // of several records for one item the last holds
        if (record("id").integer() == offer().field("item_id").number())
            owned = record("number").number();
    setText(mMsgEtc, term("market_own_1") + " " + std::to_string(owned) + " " + term("market_own_2") + " ");
}

// --- The answer ---

void VeskMarketShopDetailPopup::onButtonConfirmClicked()
{
    const auto buy = [this] {
        // The time is tested at the moment of confirming, because an offer can end while the
        // question is open. `ended` then runs and nothing is sent.
        if (offer().hasEnded())
            mPurchase.ended();
        else
            sendBuy(mPurchase);
    };
    closeThen({this, buy});
}
