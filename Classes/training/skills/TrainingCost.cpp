/*
 * Shows a training's price in gold and items and reports whether the items are there. bind() has
 * to come before show(), which relies on the labels and colours taken there.
 */
#include "training/skills/TrainingCost.h"

#include "bases/Reward.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"
#include "training/TrainingPopup.h"

void TrainingCost::bind(Binder& layout)
{
    BIND(layout, mGold, mLD, mLDLabel, mLDIcon, mLDBtn);
    BIND_OPTIONAL(layout, mLDHave);
    // The layout's own colours are kept before show() can change them, so each later call still
    // has the normal ones to pass on.
    mGoldColor = mGold->color();
    mItemColor = mLD->color();
    mLDBtn->setSilent(true);
    layout.button("onLDBtnClicked", this, &TrainingCost::onLDBtnClicked);
}

bool TrainingCost::show(const TrainingPrice& price, const std::string& inventory)
{
    mItem = price.item;
    setShown(mLDHave, false);
    showGold(mGold, price.gold, mGoldColor);
    setImage(mLDIcon, DataItem::getItemPath(mItem));
    // Item 0 has no name to look up, so the label is emptied.
    setText(mLDLabel, mItem > 0 ? std::string(DataItem::getNameById(mItem)) : "");
    return showNeeded(mLD, mItem, price.count, inventory, mItemColor);
}

void TrainingCost::onLDBtnClicked()
{
    showItemTooltip(mLDBtn, mItem);
}
