/*
 * Opens a popup for received items and fills its slots one by one. insertItem and insertHero both
 * get a slot from takeSlot, which sets caption and scale and arranges the groups anew; then they
 * put in the picture and fit it to its box. setActionData is independent of the slots and sets the
 * large picture and the texts.
 */
#include "popups/VeskActionItemAcquirePopup.h"

#include "bases/RewardPlacer.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr float kHeroScale = 0.5f;
} // namespace

VeskActionItemAcquirePopup::VeskActionItemAcquirePopup() : ResultPopup(tags::VeskActionItemAcquirePopup) {}

VeskActionItemAcquirePopup* SharedPopups::showActionItemAcquirePopup()
{
    auto* popup = readLayout<VeskActionItemAcquirePopup>("ccb/VeskActionItemAcquirePopup");
    popups().addModalPopup(popup);
    return popup;
}

void VeskActionItemAcquirePopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    bindDetails(layout);
    // The layout counts its members from 1, the arrays from 0: slot 0 is "mItem1Group".
    layout.members("mItem%dGroup", mItemGroup, 1);
    layout.members("mItem%dImg", mItemImg, 1);
    layout.members("mItem%dName", mItemName, 1);
    // Arranges for a count of 0, so that this is done even if no item follows.
    arrange();
}

void VeskActionItemAcquirePopup::setActionData(const std::string& image, const std::string& name,
                                               const std::string& desc, const std::string& title)
{
    showPicture(image);
    setText(mName, name);
    setText(mDesc, desc);
    setText(mTitle, title);
}

void VeskActionItemAcquirePopup::insertItem(const std::string& image, const std::string& caption, float scale)
{
    // Once all ten slots are taken, a further item is dropped without a message.
    const int slot = takeSlot(caption, scale);
    if (slot < 0)
        return;
    mItemImg[slot]->setImage(image);
    shrinkToBox(mItemImg[slot]);
}

void VeskActionItemAcquirePopup::insertHero(int image, int skillId, const std::string& caption)
{
    const int slot = takeSlot(caption, kHeroScale);
    if (slot < 0)
        return;
    Terms::setHeroImageLarge(mItemImg[slot], image, skillId);
    shrinkToBox(mItemImg[slot]);
}

int VeskActionItemAcquirePopup::takeSlot(const std::string& caption, float scale)
{
    if (mCount >= kSlots)
        return -1;
    // The count rises before arrange reads it: the third item gets slot 2 and the groups are
    // arranged for 3.
    const int slot = mCount++;
    setText(mItemName[slot], caption);
    mItemImg[slot]->setScale(scale);
    arrange();
    return slot;
}

void VeskActionItemAcquirePopup::arrange()
{
    create<RewardPlacer>("type1")->arrange({mItemGroup.begin(), mItemGroup.end()}, mCount);
}
