#pragma once

#include "store/products/ProductRow.h"

/// Crystals for money, with what comes on top of them.
class VeskMarketShopCrystalOne : public ProductRow
{
public:
    void bind(Binder& layout) override;

protected:
    void updateData() override;

private:
    void setCashType();
    void onBackButtonClicked();

    Ref<Sprite> mImg, mBuyType;
    Ref<Label> mName, mAmount, mEffect, mBonusNum;
    Ref<Node> mFirstPayNode, mLimitedTxt;
};
