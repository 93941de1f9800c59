/*
 * Fills the row of a starter package and moves four lights along its frame. Hero and resources are
 * looked up by the offer's code, while the items come from the offer's product. The hero's record
 * is built by a static method, so the result popups can use it without a row. All lights share one
 * direction, which is turned at the edges.
 */
#include "store/products/VeskMarketShopDetailStarterOne.h"

#include "core/Format.h"
#include "data/DataItem.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "store/StoreApi.h"

#include <algorithm>

namespace
{
/// The member that shows it, and its field in the package.
constexpr std::pair<const char*, const char*> kResources[] = {
    {"mResGoldValue", "gold"},         {"mResMineValue", "mineral"},      {"mResElement1Value", "element1"},
    {"mResElement2Value", "element2"}, {"mResElement3Value", "element3"},
};
/// Points a second: the first two lights run across, the other two up and down.
constexpr Point kLightSpeeds[] = {{30, 0}, {30, 0}, {0, 1}, {0, 1}};
} // namespace

Json::Value VeskMarketShopDetailStarterOne::genHeroJson(int code)
{
    return ::genHeroJson(DataMarket::getDataNodeByCode(code).child("pack_data").child("hero_data"), -1);
}

void VeskMarketShopDetailStarterOne::bind(Binder& layout)
{
    PackageRow::bind(layout);
    BIND(layout, mPackageTitleName, mPackageDesc, mHeroLbl, mHeroImg);
    // Label and package field are paired by their index in kResources, here and in
    // showResources(), so the table must keep the same length as mResources.
    for (size_t i = 0; i < mResources.size(); ++i)
        layout.member(kResources[i].first, mResources[i]);
    layout.members("mHL%d", mHL, 1, Binder::Optional);
    layout.button("onHeroBtnClicked", this, &VeskMarketShopDetailStarterOne::onHeroBtnClicked);
}

void VeskMarketShopDetailStarterOne::updateData()
{
    const auto hero = [this](const char* field) { return DataMarket::getPackHeroDataByCode(mOffer.code(), field); };
    setText(mPackageTitleName, mOffer.field("sub_name"));
    setText(mPackageDesc, mOffer.field("sub_desc"));
    setText(mHeroLbl, hero("title"));
    // A package without a hero image leaves the sprite as it is.
    if (!hero("image").empty())
        Terms::setHeroImageLarge(mHeroImg, hero("image").number(), hero("skill_id").number());
    showResources();
    showItems();
    showPackage({.gap = 20, .lineBefore = 5, .characterWidth = 0.6f, .lineBeyond = 50});
    // The lights are optional in the layout, but onUpdateView() uses all four without a check. So
    // the updates start only when each one is bound.
    if (std::ranges::all_of(mHL, [](const Ref<Sprite>& light) { return light.get(); }))
        schedule(&VeskMarketShopDetailStarterOne::onUpdateView);
}

void VeskMarketShopDetailStarterOne::showResources()
{
    for (size_t i = 0; i < mResources.size(); ++i)
        setText(mResources[i],
                "+ " + number_format(DataMarket::getPackDataByCode(mOffer.code(), kResources[i].second)));
}

void VeskMarketShopDetailStarterOne::showItems()
{
    std::vector<PackItem> items = packItemsOf(mOffer.product);
    // These slots draw the picture by the item's id, so the id replaces the entry's own icon
    // number. The count goes on a second line of the name: a number of 3 ends it with "X 3".
    for (PackItem& item : items) {
        item.icon = item.id;
        item.name = DataItem::getNameById(item.id) + "\n X " + item.number;
    }
    mItems.show(items);
}

// The right edge of the first light turns the sweep back, and the left edge of the second turns it
// forward again; if both hold, the second wins. In half a second the first two lights move 15
// points, the others half a point.
void VeskMarketShopDetailStarterOne::onUpdateView(float dt)
{
    if (mHL[0]->position().x + mHL[0]->contentSize().width >= mHL[0]->parent()->contentSize().width)
        mSweep = -1;
    if (mHL[1]->position().x < 0)
        mSweep = 1;
    for (size_t i = 0; i < mHL.size(); ++i)
        mHL[i]->setPosition(mHL[i]->position() + kLightSpeeds[i] * (dt * mSweep));
}

void VeskMarketShopDetailStarterOne::onHeroBtnClicked()
{
    showHeroPreview(genHeroJson(mOffer.code()), {.desc = DataMarket::getPackHeroDataByCode(mOffer.code(), "desc")});
}
