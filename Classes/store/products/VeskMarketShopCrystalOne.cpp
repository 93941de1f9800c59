/*
 * Draws a crystal product that is paid for in money, with its bonus share and extra items. It uses
 * the price and purchase handling of ProductRow, but has no sale price to show.
 */
#include "store/products/VeskMarketShopCrystalOne.h"

#include "data/ImagePaths.h"
#include "engine/layouts/Layout.h"

void VeskMarketShopCrystalOne::bind(Binder& layout)
{
    ProductRow::bind(layout);
    BIND(layout, mImg, mName, mAmount, mEffect, mBonusNum);
    BIND_OPTIONAL(layout, mBuyType, mFirstPayNode, mLimitedTxt);
    layout.button("onBackButtonClicked", this, &VeskMarketShopCrystalOne::onBackButtonClicked);
}

void VeskMarketShopCrystalOne::updateData()
{
    setImage(mImg, ImagePaths::getMarketItemImagePath(mOffer.code()));
    setText(mName, mOffer.field("sub_name"));
    setText(mEffect, mOffer.field("effect"));
    setText(mAmount, mOffer.amount());
    showPrices(mOffer.field("show_price"), "", false);
    setCashType();
    setShown({mFirstPayNode, mLimitedTxt}, false);
    setShown(mBonusGroup, mOffer.field("amount_bonus").number() > 0);
    setText(mBonusNum, "+" + mOffer.field("amount_effect") + "%");
    mItems.show(bonusItemsOf(mOffer.product), "X");
}

/// A price in money takes the place of the crystal beside it.
void VeskMarketShopCrystalOne::setCashType()
{
    // Once the crystal is hidden, a repeated updateData() stops here. Without this check each
    // refresh would widen the price and move it further left.
    if (!mBuyType || !mBuyType->isVisible())
        return;
    const Size crystal = mBuyType->contentSize();
    mBuyType->setVisible(false);
    // The label takes over the crystal's width: with a crystal 30 wide and a price 80 wide it
    // becomes 110 wide and moves 30 to the left.
    mPrice->setDimensions({crystal.width + mPrice->contentSize().width, crystal.height});
    setX(mPrice, mPrice->position().x - crystal.width);
}

void VeskMarketShopCrystalOne::onBackButtonClicked()
{
    // The crystal price is 0 because money is charged, and the amount of crystals goes along as
    // the server number.
    buy(0, DataText(mOffer.amount()).number());
}
