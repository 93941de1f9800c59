/*
 * Shows one kind of tron part from the stored inventory with its picture, name and amount. The
 * card is filled by position and keeps the part's id, and its frame follows the selection.
 */
#include "tron/cards/VeskTronPartsOne.h"

#include "bases/Fill.h"
#include "core/Store.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

VeskTronPartsOne* VeskTronPartsOne::make(int index, const Tap& tap)
{
    auto* card = readLayout<VeskTronPartsOne>("ccb/hero/VeskTronPartsOne");
    if (card) {
        card->mTap = tap;
        card->updateData(index);
    }
    return card;
}

void VeskTronPartsOne::bind(Binder& layout)
{
    BIND(layout, mItemFrameDeco, mImage, mName, mAmountLabel, mTutorialTarget);
    layout.button("onPartsButtonClicked", this, &VeskTronPartsOne::onPartsButtonClicked);
}

void VeskTronPartsOne::updateData(int index)
{
    const JsonView part = store("C16103.inventory").at(index);
    // A position without a part leaves the card as it was, its selection included.
    if (!part.has("id"))
        return;
    // The card may now stand for another part, so a selection has to be set again after each
    // update.
    setSelected(false);
    mPartId = part.at("id").integer();
    setImage(mImage, Terms::getTronPartsImagePath(mPartId));
    setText(mName, DataItem::getNameById(mPartId));
    setText(mAmountLabel, format("x%d", part.at("number").integer()));
}

void VeskTronPartsOne::setSelected(bool selected)
{
    mSelected = selected;
    setShown(mItemFrameDeco, selected);
}
