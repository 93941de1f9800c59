/*
 * Arranges fleets on the war room's positions within the energy limit. choosePosition opens the
 * list for one position, chooseFleet tries a fleet there and hands the arrangement to the room
 * only if its energy fits, and closeList starts the timeline whose end hides the list and gives
 * the buttons back. mPosition ties these steps together: -1 means that no list is open. The
 * arrangement itself stays in the room, which is asked to send it on saving and to refresh itself
 * on cancelling.
 */
#include "warroom/room/VeskFleetSelect.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "kv/KvTween.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/room/VeskFleetSelectOne.h"

#include <algorithm>

namespace
{
constexpr Color kOver{220, 0, 0};
} // namespace

VeskFleetSelect::VeskFleetSelect() : Popup(tags::VeskFleetSelect, kView) {}
VeskFleetSelect::~VeskFleetSelect() = default;

void VeskFleetSelect::setRoom(VeskWarSituationRoom* room)
{
    // Must be set before fill() runs, which does nothing without a room.
    mRoom = room;
}

void VeskFleetSelect::bind(Binder& layout)
{
    BIND(layout, mScrollView, mContainer, mEffect, mEnergyLbl, mMsg, mSubTitle, mSort1, mSort2, mButtonSlotSave,
         mButtonSlotCancel);
    layout.button("onSort1Clicked", this, &VeskFleetSelect::onSortClicked<false>);
    layout.button("onSort2Clicked", this, &VeskFleetSelect::onSortClicked<true>);
    layout.button("onButtonSlotSaveClicked", this, &VeskFleetSelect::onButtonSlotSaveClicked);
    layout.button("onButtonSlotCancelClicked", this, &VeskFleetSelect::onButtonSlotCancelClicked);
    layout.button("onButtonListCancelClicked", this, &VeskFleetSelect::onButtonListCancelClicked);
}

void VeskFleetSelect::fill()
{
    // Existing rows mark the picker as filled. A second pass would also take a red set by
    // updateEnergy for the normal colour.
    if (!mRoom || !mRows.empty())
        return;
    mEnergyColor = mEnergyLbl->color();
    mMsgColor = mMsg->color();
    createList();
    setDeploy();
    mContainer->setVisible(false);
    updateEnergy(mRoom->positions());
    mButtonSlotSave->setEnabled(false);
    mRoom->setSlotActive(true);
    setDetail(false);
    KvTween::WriteText(mSubTitle, 0.05f, 0.01f);
}

void VeskFleetSelect::createList()
{
    std::vector<Node*> cells;
    for (int slot = 0; slot < slotCount(mRoom->record()); ++slot) {
        auto* row = readLayout<VeskFleetSelectOne>("ccb/VeskFleetSelectOne");
        // Stops instead of skipping, because setDeploy takes a row's index for its slot number.
        if (!row)
            break;
        row->face.show(Fleet(mRoom->record(), slot));
        row->onChosen = {this, [this, slot] { chooseFleet(slot); }};
        mRows.emplace_back(row);
        cells.push_back(row);
    }
    placeStrip(mScrollView, cells, {.gap = 5, .after = 5, .y = 0});
}

bool VeskFleetSelect::updateEnergy(const Positions& positions)
{
    const int64_t used = fleetScale(mRoom->record(), positions), most = store("info.resource.energy.max").number();
    // Reaching the limit still fits: 100 of 100 returns true, while 101 of 100 turns both labels
    // red and returns false.
    const bool fits = used <= most;
    mEnergyLbl->setText(filledInOrder("%d / %d", {used, most}));
    mEnergyLbl->setColor(fits ? mEnergyColor : kOver);
    mMsg->setText(term(fits ? "msg_change_fleet" : "msg_energy_over"));
    mMsg->setColor(fits ? mMsgColor : kOver);
    return fits;
}

void VeskFleetSelect::setDeploy()
{
    const Positions& positions = mRoom->positions();
    for (int slot = 0; VeskFleetSelectOne * row : mRows) {
        // A slot number among the positions isn't enough: the icon stays off if that slot holds no
        // fleet.
        row->setDeployIcon(std::count(positions.begin(), positions.end(), slot) &&
                           Fleet(mRoom->record(), slot).exists());
        ++slot;
    }
}

void VeskFleetSelect::setDetail(bool shown)
{
    for (VeskFleetSelectOne* row : mRows)
        row->face.setDetail(shown);
    if (mRoom)
        mRoom->setDetail(shown);
    chooseTab({mSort1, mSort2}, shown);
}

// --- The list ---

void VeskFleetSelect::setCurSelectSlotNum(int position)
{
    // Position 0 is a real one, so the list layout goes by >= 0, and -1 switches it off.
    mPosition = position;
    mRoom->enableFleetListOverlayWithChangeSlotOrder(position);
    mRoom->setFleetListLayout(position >= 0);
}

void VeskFleetSelect::choosePosition(int position)
{
    // While a list is open, taps on other positions are ignored until closeList or closed() resets
    // mPosition.
    if (!mRoom || mPosition >= 0)
        return;
    setCurSelectSlotNum(position);
    updateEnergy(mRoom->positions());
    setDeploy();
    mContainer->setVisible(true);
    // Neither button works while the list is open; timelineEnded releases them.
    mButtonSlotSave->setEnabled(false);
    mButtonSlotCancel->setEnabled(false);
    runTimeline("appear");

    const Size list = mContainer->contentSize();
    mEffect->setVisible(true);
    KvTween::ShowPopupFrame(mEffect, mRoom->middleOfSlot(position), {list.width / 2, list.height / 2}, 0, 0.2f, 0,
                            0.3f);
}

void VeskFleetSelect::chooseFleet(int slot)
{
    if (!mRoom || mPosition < 0)
        return;
    setDetail(false);
    // Only a trial copy. If it needs too much energy, the room keeps its arrangement and the list
    // stays open with the refused sum in red.
    const Positions wanted = placed(mRoom->positions(), mPosition, slot, mRoom->record());
    if (!updateEnergy(wanted))
        return;
    mRoom->setPositions(wanted);
    closeList();
}

void VeskFleetSelect::closeList()
{
    if (!mRoom)
        return;
    setDetail(false);
    setCurSelectSlotNum(-1);
    setDeploy();
    mEffect->setVisible(false);
    runTimeline("disappear");
}

/// Both timelines are the list's; the picker itself leaves at once.
void VeskFleetSelect::timelineEnded(const std::string& name)
{
    if (name != "disappear")
        return;
    mContainer->setVisible(false);
    mButtonSlotCancel->setEnabled(true);
    // Measures the room's own arrangement again, since a refused choice may have left its sum on
    // the label. Saving stays off if this arrangement is over the limit too.
    mButtonSlotSave->setEnabled(mRoom && updateEnergy(mRoom->positions()));
}

// --- Saving and leaving ---

void VeskFleetSelect::onButtonSlotSaveClicked()
{
    if (mRoom)
        mRoom->requestSlotChange_A05023();
    // Names the base class on purpose: the override above takes "disappear" for the end of the
    // list's timeline.
    Popup::timelineEnded("disappear");
}

void VeskFleetSelect::onButtonSlotCancelClicked()
{
    backKeyPressed();
}

void VeskFleetSelect::backKeyPressed()
{
    if (mRoom) {
        mRoom->updateFleetInfo();
        mRoom->updateData();
    }
    Popup::timelineEnded("disappear");
}

void VeskFleetSelect::closed()
{
    if (!mRoom)
        return;
    // The picker may be left with its list still open, so the position and the list layout are
    // reset here as well.
    setDetail(false);
    setCurSelectSlotNum(-1);
    mRoom->setSlotActive(false);
}
