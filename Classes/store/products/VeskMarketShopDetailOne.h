#pragma once

#include "store/products/ProductRow.h"

/// One product for crystals: a booster, resources, an item.
class VeskMarketShopDetailOne : public ProductRow
{
public:
    void bind(Binder& layout) override;

protected:
    void updateData() override;

private:
    void showBoosterTime();
    void onBackButtonClicked();

    Ref<Node> mTutorialTarget;
    Ref<Sprite> mImg;
    Ref<Label> mName, mAmount, mEffect;
};
