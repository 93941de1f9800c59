/*
 * Shows one medal product and opens its confirmation when the buy button is pressed. setPurchase()
 * keeps the whole purchase, because showHero() and the button both read it later.
 */
#include "store/medals/VeskMarketMedalShopOne.h"

#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/purchase/VeskMarketShopDetailPopup.h"

void VeskMarketMedalShopOne::bind(Binder& layout)
{
    BIND(layout, mTitle, mDesc, mMedalNum, mHeroLbl, mHeroImg, mNormalGroup, mExtendGroup, mHeroGroup);
    mItems.bind(layout);
    layout.button("onBuyBtnClicked", this, &VeskMarketMedalShopOne::onBuyBtnClicked);
}

void VeskMarketMedalShopOne::setPurchase(const Purchase& purchase)
{
    mPurchase = purchase;
    setText(mTitle, purchase.offer.field("sub_name"));
    setText(mDesc, purchase.offer.field("sub_desc"));
    setText(mMedalNum, purchase.offer.field("price"));
    mItems.show(packItemsOf(purchase.offer.product));
    showHero();
}

/// Without a hero the items take its place, and there is room for more of them.
void VeskMarketMedalShopOne::showHero()
{
    constexpr float kGap = 10;
    const pugi::xml_node hero = mPurchase.offer.product.child("pack_data").child("hero_data");
    const std::string title = textOf(hero, "title");
    // The hero's title alone decides between the hero group and the extended item group, so one of
    // the two is shown and the other hidden.
    setShown(mHeroGroup, !title.empty());
    setShown(mExtendGroup, title.empty());
    if (title.empty()) {
        // The move is relative to the present position, so setPurchase() may run only once on a
        // row without a hero. A group 200 wide moves 210 to the left.
        mNormalGroup->setPosition(mNormalGroup->position() - Point{mNormalGroup->contentSize().width + kGap, 0});
        return;
    }
    setText(mHeroLbl, title);
    if (!textOf(hero, "image").empty())
        Terms::setHeroImageLarge(mHeroImg, numberOf(hero, "image"), numberOf(hero, "skill_id"));
}

void VeskMarketMedalShopOne::onBuyBtnClicked()
{
    // A popup that is already open blocks the press, so a quick second one does not stack another
    // confirmation.
    if (!popups().hasPopup())
        VeskMarketShopDetailPopup::show(mPurchase);
}
