/*
 * Draws a tron on a card that is kept and reused by several lists. The position leads to the
 * record in the store, updateData draws all of it, and showMarks only what depends on its use:
 * worn, framed or new. A list takes the card through cached, then sets its taps or its choice, as
 * the card still has those of the list before. The id of the last assembled tron is shared by all
 * cards.
 */
#include "tron/cards/VeskTronOne.h"

#include "bases/Fill.h"
#include "core/KeptCards.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"

namespace
{
constexpr int kView = 501;
}

VeskTronOne* VeskTronOne::cached(int index)
{
    // Cards are kept by tron id, since a position can pass to another tron when the list changes.
    auto* card = dynamic_cast<VeskTronOne*>(keptCards().getTronNode(storedTrons().at(index).at("id").id()));
    if (!card)
        return nullptr;
    // The position comes first because updateData reads the record through it.
    card->setTronIndex(index);
    if (card->needsRefresh)
        card->updateData();
    return card;
}

void VeskTronOne::bind(Binder& layout)
{
    BIND(layout, mItemFrameDeco, mImage, mName, mGrade, mExterImage, mMountContainer, mDeployIcon, mNewTag,
         mTutorialTarget, mTronButton, mButtonDisassemble);
    BIND_OPTIONAL(layout, mDeploy, mChosen);
    mRows.bind(layout);
    layout.button("onTronButtonClicked", this, &VeskTronOne::onTronButtonClicked);
    layout.button("onButtonDisassembleClicked", this, &VeskTronOne::onButtonDisassembleClicked);
}

void VeskTronOne::onEnter()
{
    CachedCard::onEnter();
    if (needsRefresh)
        updateData();
    else // the last list may have left its own choice framed
        showMarks(record());
    KvUICore::cook(kView, this);
}

void VeskTronOne::onExit()
{
    KvUICore::leave(kView, this);
    CachedCard::onExit();
}

void VeskTronOne::setTronIndex(int index)
{
    mTronIndex = index;
    mTronId = index < 0 ? -1 : storedTrons().at(index).at("id").id();
}

// Ends a former choice as well, and without a sell callback the disassemble button is not offered.
void VeskTronOne::setTaps(const Tap& tap, const Tap& sell)
{
    mTap = tap;
    mSell = sell;
    mChoice = false;
    setOffered(mButtonDisassemble, static_cast<bool>(sell));
}

void VeskTronOne::setChoice(const Tap& tap)
{
    setTaps(tap);
    // Must follow setTaps, which clears it.
    mChoice = true;
}

void VeskTronOne::showAssembled()
{
    // Set before drawing, because it makes record() read the assembly's answer instead of the
    // list.
    mAssembled = true;
    setOffered(mTronButton, false);
    setTaps({});
    updateData();
}

Tron VeskTronOne::record() const
{
    return mAssembled ? Tron(store("C16104.tron")) : tronAt(mTronIndex);
}

void VeskTronOne::updateData()
{
    const Tron tron = record();
    // A missing record leaves needsRefresh as it was, so a pending redraw is tried again on the
    // next entry.
    if (!tron.exists)
        return;
    needsRefresh = false;
    mTronId = tron.id;
    // From now on, this tron's card in a list is marked as new.
    if (mAssembled)
        mNewTronID = tron.id;
    setText(mName, tron.title());
    setImage(mImage, Terms::getTronImageLargePath(tron.grade, tron.type));
    setImage(mExterImage, Terms::getExterImageSmallPath(tron.exter.grade, tron.exter.type));
    setImage(mGrade, Terms::image(format("img/icon/i-g-tron-%d.png", tron.grade), "img/icon/blank.png"));
    mRows.show(tronLines(tron, tron.exter));
    showMarks(tron);
}

void VeskTronOne::showMarks(const Tron& tron)
{
    setShown(mDeploy, false);
    setShown(mMountContainer, tron.assign != 0);
    setFrameVisible(tron.assign != 0);
    // The card that presents the assembled tron carries no tag itself; 0 means that there is no
    // new tron.
    setShown(mNewTag, !mAssembled && mNewTronID != 0 && mNewTronID == tron.id);
}

void VeskTronOne::setFrameVisible(bool visible)
{
    // In a choice, mChosen replaces the usual frame. A layout without mChosen falls back to
    // mItemFrameDeco.
    setShown(mItemFrameDeco, visible && !(mChoice && mChosen)); // one frame may serve for both
    setShown(mChosen, visible && mChoice);
    setShown(mDeployIcon, visible);
}
