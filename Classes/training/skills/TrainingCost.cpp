#include "training/skills/TrainingCost.h"

#include "bases/Reward.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"
#include "training/TrainingPopup.h"

void TrainingCost::bind(Binder& layout)
{
    BIND(layout, mGold, mLD, mLDLabel, mLDIcon, mLDBtn);
    layout.button("onLDBtnClicked", this, &TrainingCost::onLDBtnClicked);
}

bool TrainingCost::show(const TrainingPrice& price, const std::string& inventory)
{
    mItem = price.item;
    showGold(mGold, price.gold);
    setImage(mLDIcon, DataItem::getItemPath(mItem));
    setText(mLDLabel, mItem > 0 ? std::string(DataItem::getNameById(mItem)) : "");
    return showNeeded(mLD, mItem, price.count, inventory);
}

void TrainingCost::onLDBtnClicked()
{
    showItemTooltip(mLDBtn, mItem);
}
