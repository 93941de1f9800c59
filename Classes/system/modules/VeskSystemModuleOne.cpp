/*
 * Shows one item with its amount as a button, and passes a click on to the callback from setModule
 * together with the item's id.
 */
#include "system/modules/VeskSystemModuleOne.h"

#include "bases/Fill.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"

void VeskSystemModuleOne::bind(Binder& layout)
{
    BIND(layout, mModuleButton, mImage, mName, mAmount, mFrameDeco);
    layout.button("onModuleButtonClicked", this, &VeskSystemModuleOne::onModuleButtonClicked);
}

void VeskSystemModuleOne::setModule(int itemId, int64_t number, const Callback<int>& tapped)
{
    mItemId = itemId;
    mTapped = tapped;
    setImage(mImage, DataItem::getItemBigPath(itemId));
    setText(mName, DataItem::getNameById(itemId));
    setText(mAmount, "x" + std::to_string(number));
}

void VeskSystemModuleOne::setSelected(bool selected)
{
    setShown(mFrameDeco, selected);
}

void VeskSystemModuleOne::setLocked(bool locked)
{
    // Only the button is switched off, so the frame of the chosen card stays visible during an
    // identification.
    setEnabled(mModuleButton, !locked);
}
