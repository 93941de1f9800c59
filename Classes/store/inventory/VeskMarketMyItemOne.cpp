/*
 * Draws one owned item as a cell and passes a touch on to the list that shows it. show has to run
 * before a touch can have an effect, as it sets both the item's id and the owner; the list calls
 * it again each time it is rebuilt.
 */
#include "store/inventory/VeskMarketMyItemOne.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "core/OwnEmpire.h"
#include "data/ImagePaths.h"
#include "engine/layouts/Layout.h"

void VeskMarketMyItemOne::bind(Binder& layout)
{
    BIND(layout, mImg, mName, mAmount, mBackButton);
    BIND_OPTIONAL(layout, mContentGroup);
    layout.button("onBackButtonClicked", this, &VeskMarketMyItemOne::onBackButtonClicked);
}

void VeskMarketMyItemOne::show(const Item& item, VeskMarketMyItem* owner)
{
    constexpr int kRaceIconTag = 10;
    mItemId = item.id;
    mOwner = owner;
    features::tagForTutorial(mBackButton, 631, 630, item.id);
    setShown(mContentGroup, true);
    // The race icon is found by its tag instead of being bound by name like the other members.
    setImage(childByTag<Sprite>(kRaceIconTag), ImagePaths::getRaceIconPath(ownRace()));
    setImage(mImg, ImagePaths::getMyItemMediumImagePath(item.id));
    setText(mName, item.field("name"));
    // Taken from the store at this moment; a later change appears only with the next show.
    setText(mAmount, "X " + std::to_string(item.owned()));
}

void VeskMarketMyItemOne::onBackButtonClicked()
{
    if (mOwner && mItemId != -1)
        mOwner->popupItemUse(mItemId);
}
