#pragma once

#include "bases/ListCell.h"
#include "core/StoredClock.h"
#include "store/ItemSlots.h"
#include "store/products/VeskMarketShopDetail.h"

/// The base of the rows of a product list: their offer, the price beside the one that is struck out, the time that is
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
    /// Counts down to a time of the server's; after it the time is hidden.
    void countDownTo(int64_t end, const std::string& caption = "");
    /// Offers crystals instead when the price is more than the player has.
    void buy(int crystals, int serverNumber = 0);
    void onItemBtnClicked(Object* sender);

    Offer mOffer;
    ItemSlots mItems;
    Ref<Label> mPrice, mSalePrice;
    Ref<Sprite> mSaleLine, mSaleIcon;
    Ref<Node> mBonusGroup;

private:
    void showTime(int);

    Weak<VeskMarketShopDetail> mList;
    int64_t mEnd = 0;
    std::string mTimeCaption;
    StoredClock mClock;
    Ref<Node> mTimeNode;
    Ref<Label> mTime;
};
