#include "store/products/VeskMarketShopCrystalOne.h"

#include "data/ImagePaths.h"
#include "engine/layouts/Layout.h"

void VeskMarketShopCrystalOne::bind(Binder& layout)
{
    ProductRow::bind(layout);
    BIND(layout, mImg, mName, mAmount, mEffect, mBonusGroup, mBonusNum);
    layout.button("onBackButtonClicked", this, &VeskMarketShopCrystalOne::onBackButtonClicked);
}

void VeskMarketShopCrystalOne::updateData()
{
    setImage(mImg, ImagePaths::getMarketItemImagePath(mOffer.code()));
    setText(mName, mOffer.field("sub_name"));
    setText(mEffect, mOffer.field("effect"));
    setText(mAmount, mOffer.amount());
    setText(mPrice, mOffer.field("show_price"));
    setShown(mPrice, mOffer.code() != kShowpieceCode);
    setShown(mBonusGroup, mOffer.field("amount_bonus").number() > 0);
    setText(mBonusNum, "+" + mOffer.field("amount_effect") + "%");
    mItems.show(bonusItemsOf(mOffer.product), "X");
}

void VeskMarketShopCrystalOne::onBackButtonClicked()
{
    buy(0, DataText(mOffer.amount()).number());
}
