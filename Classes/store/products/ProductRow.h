#pragma once

#include "bases/ListCell.h"
#include "store/ItemSlots.h"
#include "store/products/VeskMarketShopDetail.h"

/// What the rows of a product list share: their offer, the price beside the one that is struck out, the time that is
/// left, and the way to the confirmation. A row's tag is its product's code.
class ProductRow : public ListCell
{
public:
    void setOffer(VeskMarketShopDetail* list, const Offer& offer);
    void bind(Binder& layout) override;

protected:
    void fill() override;
    virtual void updateData() = 0;

    void showPrices(const std::string& listed, const std::string& charged, bool onSale);
    /// Counts down from there; below 0 the time is hidden.
    void setLeftTime(int seconds, const std::string& caption = "");
    /// Offers crystals instead when the price is more than the player has.
    void buy(int crystals, int serverNumber = 0, int leftTime = 0);
    void onItemBtnClicked(Object* sender, ControlEvent event);

    Offer mOffer;
    int mLeftTime = 0;
    ItemSlots mItems;
    Ref<Label> mPrice, mSalePrice;
    Ref<Sprite> mSaleLine, mSaleIcon;

private:
    void refreshTime(float dt);
    void showTime();

    Weak<VeskMarketShopDetail> mList;
    std::string mTimeCaption;
    Ref<Node> mTimeNode;
    Ref<Label> mTime;
};
