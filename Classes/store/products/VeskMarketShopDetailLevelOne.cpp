/*
 * Fills a package row from its offer: texts and pictures come first, then the crystals, the item
 * slots and the shared package part, and last the countdown. An offer that names both crystal
 * amounts lists its bonus items, another one its pack items. The row can be filled again, so the
 * lowering of the slots is guarded by a flag.
 */
#include "store/products/VeskMarketShopDetailLevelOne.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"

namespace
{
constexpr size_t kFewItems = 3;
constexpr float kAfterCrystals = 30;
} // namespace

void VeskMarketShopDetailLevelOne::bind(Binder& layout)
{
    PackageRow::bind(layout);
    BIND(layout, mTitle);
    BIND_OPTIONAL(layout, mPriceType, mPackBG, mPackDeco, mBannerImg, mCrystalNode, mCrystalAmount, mCrystalAmountBM,
                  mCrystalDescAmount, mBonusNum);
}

void VeskMarketShopDetailLevelOne::updateData()
{
    setText(mTitle, mOffer.field("sub_name"));
    setShown(mPriceType, false);
    showPackagePictures(mOffer, mPackBG, mPackDeco, mBannerImg);
    const bool hasCrystals = !mOffer.field("amount").empty() && !mOffer.field("desc_amount").empty();
    showCrystals(hasCrystals);
    showItems(hasCrystals ? bonusItemsOf(mOffer.product) : packItemsOf(mOffer.product));
    showPackage({.gap = 10, .lineBefore = 15, .characterWidth = 0.7f, .lineBeyond = 20});
    countDownTo(mOffer.ends, category::costsMoney(mOffer.category) ? "" : term("time_package") + " ");
}

void VeskMarketShopDetailLevelOne::showCrystals(bool shown)
{
    setShown(mCrystalNode, shown);
    setShown(mBonusGroup, shown);
    setText(mBonusNum, "+" + mOffer.field("amount_effect") + "%");
    setText(mCrystalAmount, mOffer.field("amount"));
    setText(mCrystalAmountBM, mOffer.field("amount"));
    setText(mCrystalDescAmount, mOffer.field("desc_amount"));
    // The amount's text has to be set before this, because its width decides where the description
    // starts: an amount at x 100 that is 80 wide puts it at 210. Both labels are optional in the
    // layout.
    if (mCrystalAmountBM && mCrystalDescAmount)
        setX(mCrystalDescAmount,
             mCrystalAmountBM->position().x + mCrystalAmountBM->contentSize().width + kAfterCrystals);
}

/// A few items stand between the two lines of slots.
void VeskMarketShopDetailLevelOne::showItems(const std::vector<PackItem>& items)
{
    mItems.show(items);
    // The exchange stands last, so the flag is set only when the slots are about to move. Without
    // it each refill would push them down once more. The test of group 0 also guards the height
    // read below, where slots 80 high go down by 40.
    if (items.size() > kFewItems || !mItems.group(0) || std::exchange(mItemsLowered, true))
        return;
    const Point down{0, mItems.group(0)->contentSize().height / 2};
    for (size_t slot = 0; slot < items.size(); ++slot)
        if (Node* group = mItems.group(slot))
            group->setPosition(group->position() - down);
}
