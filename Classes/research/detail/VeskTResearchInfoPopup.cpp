/*
 * Shows whether an ordinary technology's research power and item needs are met. showRequirements()
 * joins the answers of the gate and showItem(), and both must be true for it to return true.
 */
#include "research/detail/VeskTResearchInfoPopup.h"

#include "bases/Reward.h"
#include "data/Terms.h"

void VeskTResearchInfoPopup::bind(Binder& layout)
{
    TechInfoPopup::bind(layout);
    mGate.bind(layout);
    BIND_OPTIONAL(layout, mItemNode, mItemIcon, mItemReq, mItemHave);
    layout.button("onRequireItemTooltipClicked", this, &VeskTResearchInfoPopup::onRequireItemTooltipClicked);
    if (mItemHave)
        mItemColor = mItemHave->color();
}

bool VeskTResearchInfoPopup::showRequirements()
{
    // Both calls are made before the results are combined, since a short-circuit would leave one
    // part undrawn when the other fails.
    const bool hasItem = showItem(), hasPower = mGate.show(numberOf(mRecord, "rprequired"));
    setShown(mTechCost, hasPower);
    return hasPower && hasItem;
}

bool VeskTResearchInfoPopup::showItem()
{
    const Reward item{Reward::Item, numberOf(mRecord, "itemrequired_num"), numberOf(mRecord, "itemrequired")};
    setShown({mItemNode, mItemIcon, mItemReq, mItemHave}, item.item != 0);
    // Item 0 means that none is required, which counts as met.
    if (!item.item)
        return true;
    const int64_t owned = item.owned();
    setImage(mItemIcon, Terms::getMyItemMiniImagePath(item.item));
    setText(mItemReq, std::to_string(item.amount) + " /");
    setText(mItemHave, std::to_string(owned));
    setAlarmed(mItemHave, owned < item.amount, mItemColor);
    return owned >= item.amount;
}

void VeskTResearchInfoPopup::onRequireItemTooltipClicked()
{
    showItemTooltip(mItemIcon, numberOf(mRecord, "itemrequired"));
}
