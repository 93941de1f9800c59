/*
 * Carries an offer from the product list to its row and a press on the row back to the list.
 * setOffer() stores the offer, fill() resets the shared parts and calls updateData() of the
 * derived row, and buy() checks the offer before the list opens the confirmation.
 */
#include "store/products/ProductRow.h"

#include "bases/Reward.h"
#include "core/Format.h"
#include "core/Offers.h"
#include "core/Refusals.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"

void ProductRow::bind(Binder& layout)
{
    BIND(layout, mPrice);
    BIND_OPTIONAL(layout, mSalePrice, mSaleLine, mSaleIcon, mBonusGroup, mTimeNode, mTime);
    mItems.bind(layout);
    layout.button("onItemBtnClicked", this, &ProductRow::onItemBtnClicked);
}

void ProductRow::setOffer(VeskMarketShopDetail* list, const Offer& offer)
{
    mList = list;
    mOffer = offer;
    // The list compares these tags with new offers and finds a banner's package by them.
    setTag(offer.code());
    // A row already on the scene is redrawn at once, which lets the list refresh it in place.
    if (isRunning())
        fill();
}

void ProductRow::fill()
{
    // A refreshed row may still show the bonus or time of its former offer, so both are cleared
    // first.
    setShown({mTimeNode, mBonusGroup}, false);
    setText(mTime, "");
    if (mOffer.product)
        updateData();
}

void ProductRow::showPrices(const std::string& listed, const std::string& charged, bool onSale)
{
    setText(mPrice, listed);
    setShown(mPrice, mOffer.code() != kShowpieceCode);
    setText(mSalePrice, charged);
    setShown({mSalePrice, mSaleLine, mSaleIcon}, onSale);
}

void ProductRow::countDownTo(int64_t end, const std::string& caption)
{
    mEnd = end;
    mTimeCaption = caption;
    mClock.watch(kServerTime, {this, &ProductRow::showTime});
}

void ProductRow::showTime(int)
{
    const int64_t left = secondsUntil(mEnd);
    // At 0 seconds the time is still shown; at -1 it is hidden.
    setShown(mTimeNode, left >= 0);
    setText(mTime, left >= 0 ? mTimeCaption + time_format(left) : "");
}

void ProductRow::buy(int crystals, int serverNumber)
{
    if (!mList)
        return;
    // The end of the offer is checked before the crystals, so nobody is sent to buy crystals for
    // something that is over. Exactly enough crystals pass.
    if (mOffer.hasEnded())
        mList->tellOfEnd();
    else if (!category::costsMoney(mOffer.category) && crystals > store("info.user.credit").number())
        offers().showBuyPopup(refusal::kNoCrystals);
    else
        mList->selectList(mOffer, serverNumber, mOffer.ends ? 0 : mEnd);
}

void ProductRow::onItemBtnClicked(Object* sender)
{
    // The pressed node's tag is the id of the item to explain.
    if (auto* button = dynamic_cast<Node*>(sender))
        showItemTooltip(button, button->tag());
}
