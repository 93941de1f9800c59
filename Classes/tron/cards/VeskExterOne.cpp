/*
 * Shows an exter from the stored list, or an empty slot when its position is negative. Position,
 * tap and disabled state are kept in the card, and updateData draws from them, so it has to be
 * called after the position or the tap changes. Both buttons lead to the same tap, which receives
 * the card.
 */
#include "tron/cards/VeskExterOne.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kDimmed = 100, kOpaque = 255;
}

VeskExterOne* VeskExterOne::make(int index, const Tap& tap)
{
    auto* card = readLayout<VeskExterOne>("ccb/hero/VeskExterOne");
    // The tap is set before drawing because updateData enables the button only when there is one.
    if (card) {
        card->mExterIndex = index;
        card->mTap = tap;
        card->updateData();
    }
    return card;
}

void VeskExterOne::bind(Binder& layout)
{
    BIND(layout, mOneNode, mEmptyNode, mItemFrame, mItemFrameDeco, mImage, mName, mMountContainer, mDeployIcon,
         mExterOneButton, mExterEmptyButton);
    BIND_OPTIONAL(layout, mDisableIcon, mNewTag);
    mRows.bind(layout);
    mRows.bindIcons(layout);
    layout.button("onExterOneButtonClicked", this, &VeskExterOne::onClicked);
    layout.button("onExterEmptyButtonClicked", this, &VeskExterOne::onClicked);
}

// Only looks up the position; the card changes with the next updateData.
void VeskExterOne::setExterIDAndUpdateIndex(int64_t id)
{
    mExterId = id;
    mExterIndex = exterIndexOf(id);
}

void VeskExterOne::updateData()
{
    const bool empty = mExterIndex < 0;
    setShown(mOneNode, !empty);
    setEnabled(mExterOneButton, !empty && mTap && !mDisabled);
    setShown(mEmptyNode, empty);
    setEnabled(mExterEmptyButton, empty);
    // An empty slot ends here, and the hidden exter part keeps its former contents.
    if (!storedExters().at(mExterIndex).has("id"))
        return;

    const Exter exter = exterAt(mExterIndex);
    mExterId = exter.id;
    setShown(mNewTag, false);
    setText(mName, term("exter"));
    setImage(mImage, Terms::getExterImageLargePath(exter.grade, exter.type));
    mRows.show(exterLines(exter));
    // An assign of 0 finds no tron, so a free exter gets no frame.
    const bool fitted = tronIndexOf(exter.assign) >= 0;
    setShown(mMountContainer, fitted);
    setFrameVisible(fitted);
}

void VeskExterOne::setFrameVisible(bool visible)
{
    setShown(mItemFrameDeco, visible);
    setShown(mDeployIcon, visible);
}

void VeskExterOne::setDisableIcon(bool disabled)
{
    // Remembered so that a later updateData does not enable the button again.
    mDisabled = disabled;
    setEnabled(mExterOneButton, !disabled);
    setShown(mDisableIcon, disabled);
    mImage->setOpacity(disabled ? kDimmed : kOpaque);
    mItemFrame->setOpacity(disabled ? 0 : kOpaque);
}
