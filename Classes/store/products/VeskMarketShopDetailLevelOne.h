#pragma once

#include "engine/drawing/Label.h"
#include "store/products/PackageRow.h"

/// A package for a level, for an event or for money: up to ten items, perhaps crystals, perhaps for a while only.
class VeskMarketShopDetailLevelOne : public PackageRow
{
public:
    void bind(Binder& layout) override;

protected:
    void updateData() override;

private:
    void showCrystals(bool shown);
    void showItems(const std::vector<PackItem>& items);

    bool mItemsLowered = false;
    Ref<Label> mTitle, mPriceType, mCrystalAmount, mCrystalAmountBM, mCrystalDescAmount, mBonusNum;
    Ref<Sprite> mPackBG, mPackDeco, mBannerImg;
    Ref<Node> mCrystalNode;
};
