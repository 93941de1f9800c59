/*
 * Lets the player try formations on the war room before one is saved. setRoom notes the formation
 * in force, each tap goes through updateFormationData to the room at once, and closed() settles
 * the result: it requests the change if mSaves is set, and otherwise puts the noted formation
 * back. Saving, cancelling and the back key all just close the popup, so the decision is made in
 * one place.
 */
#include "warroom/room/VeskFormationSelect.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "data/DataFormation.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/room/VeskFormationOne.h"

VeskFormationSelect::VeskFormationSelect() : Popup(tags::VeskFormationSelect, kView) {}
VeskFormationSelect::~VeskFormationSelect() = default;

void VeskFormationSelect::setRoom(VeskWarSituationRoom* room)
{
    mRoom = room;
    // Read now, because later taps change what the room shows. The room must not be null here.
    mFormationAtOpening = room->formationId();
}

void VeskFormationSelect::bind(Binder& layout)
{
    BIND(layout, mScrollView, mFormationIcon, mFormationDesc1, mFormationDesc2, mMsg, mNone, mSort1, mSort2,
         mButtonSlotSave);
    layout.button("onSort1Clicked", this, &VeskFormationSelect::onSortClicked<false>);
    layout.button("onSort2Clicked", this, &VeskFormationSelect::onSortClicked<true>);
    layout.button("onButtonSlotSaveClicked", this, &VeskFormationSelect::onButtonSlotSaveClicked);
    layout.button("onButtonSlotCancelClicked", this, &VeskFormationSelect::close);
    layout.button("onCloseButtonClicked", this, &VeskFormationSelect::close);
}

void VeskFormationSelect::fill()
{
    if (!mRoom || !mCells.empty())
        return;
    // With 0 there is no formation to describe, and the layout's own texts and picture stay.
    if (mFormationAtOpening != 0) {
        mFormationDesc1->setText(DataFormation::getDataById(mFormationAtOpening, "desc_spec1"));
        mFormationDesc2->setText(DataFormation::getDataById(mFormationAtOpening, "desc_spec2"));
        mFormationIcon->setImage(Terms::getFomationImagePath(mFormationAtOpening));
    }
    createList();
    // Nothing can be saved until a cell has been tapped.
    mButtonSlotSave->setEnabled(false);
    mRoom->setPopupLayout(true);
    KvTween::WriteText(mMsg, 0.05f, 0.01f);
    showView(false);
}

void VeskFormationSelect::createList()
{
    std::vector<Node*> cells;
    for (const int id : bestFormations(store(mRoom->record())("id_list"))) {
        auto* cell = readLayout<VeskFormationOne>("ccb/VeskFormationOne");
        if (!cell)
            break;
        // The formation in force starts out selected, so its button is off until another one is
        // chosen.
        cell->setFormationId(id, id == mFormationAtOpening);
        cell->onChosen = {this, &VeskFormationSelect::updateFormationData};
        mCells.emplace_back(cell);
        cells.push_back(cell);
    }
    placeStrip(mScrollView, cells, {.gap = 5, .after = 5, .y = 0});
    mNone->setVisible(cells.empty());
}

void VeskFormationSelect::showView(bool effects)
{
    chooseTab({mSort1, mSort2}, effects);
    for (VeskFormationOne* cell : mCells)
        cell->tabChange(effects);
}

void VeskFormationSelect::updateFormationData(int formationId)
{
    // A tap during closing must not change the preview any more.
    if (!mRoom || isClosing())
        return;
    mButtonSlotSave->setEnabled(true);
    mRoom->updateFormationData(formationId);
    // Comparing every cell clears the old mark without having to remember which cell had it.
    for (VeskFormationOne* cell : mCells)
        cell->setSelected(cell->formationId() == formationId);
}

void VeskFormationSelect::onButtonSlotSaveClicked()
{
    if (!isClosing()) // after "Cancel" it is too late
        mSaves = true;
    close();
}

void VeskFormationSelect::closed()
{
    if (!mRoom)
        return;
    // Sends the formation the room has at this moment, not one kept by the popup.
    if (mSaves)
        mRoom->requestChageFormation_5200(mRoom->formationId());
    else
        mRoom->updateFormationData(mFormationAtOpening);
    mRoom->setPopupLayout(false);
}
