#pragma once

#include "engine/drawing/Sprite.h"
#include "store/inventory/Item.h"
#include "store/inventory/VeskMarketMyItem.h"

/// One owned item. The state store keeps a cell for each, and any list may place it.
class VeskMarketMyItemOne : public Layer
{
public:
    void show(const Item& item, VeskMarketMyItem* owner);
    void bind(Binder& layout) override;

private:
    void onBackButtonClicked();

    int mItemId = -1;
    Weak<VeskMarketMyItem> mOwner;
    Ref<Sprite> mImg;
    Ref<Label> mName, mAmount;
    Ref<Button> mBackButton;
    Ref<Node> mContentGroup;
};
