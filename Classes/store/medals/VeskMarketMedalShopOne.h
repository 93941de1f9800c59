#pragma once

#include "bases/ListCell.h"
#include "store/ItemSlots.h"
#include "store/purchase/Purchase.h"

/// One product of the medal shop, with all that it may bring.
class VeskMarketMedalShopOne : public ListCell
{
public:
    void setPurchase(const Purchase& purchase);
    void bind(Binder& layout) override;

private:
    void showHero();
    void onBuyBtnClicked();

    Purchase mPurchase;
    ItemSlots mItems;
    Ref<Label> mTitle, mDesc, mMedalNum, mHeroLbl;
    Ref<Sprite> mHeroImg;
    Ref<Node> mNormalGroup, mExtendGroup, mHeroGroup;
};
