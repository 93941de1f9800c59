/*
 * Lays out the stored league formation on a slanted grid, either the player's own or an opponent's
 * turned by half a circle. fill() first gives each slot its fleet, then moves the fleets to the
 * cells that the leading fleet lists, and last places the grid's markers. The flag `own` decides
 * the direction, the buttons and the frame, so it must be set before fill(). An opponent's record
 * arrives separately and is kept for the attack.
 */
#include "league/battles/VeskLeagueFormationPopup.h"

#include "data/DataFormation.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/VeskLeagueScene.h"
#include "league/battles/FormationGrid.h"
#include "warroom/WarRoomApi.h"

namespace
{
constexpr int kMarkersTag = 1, kFleetZ = 1, kChosenZ = 100, kEmptyCell = -1;
constexpr Color kOwnFrame{255, 255, 255}, kEnemyFrame{224, 72, 49};
constexpr Point kMarkerOffset{-2, 11};
/// In the order of the markers' tags.
constexpr GridCell kCells[] = {{2, 0}, {1, 0},  {0, 0},  {-1, 0}, {-2, 0}, {1, 1},
                               {0, 1}, {-1, 1}, {1, -1}, {0, -1}, {-1, -1}};

int slotOfFleet(int64_t id)
{
    // An empty cell skips the loop at once, because empty slots may carry the same -1 as their id
    // and would match.
    for (int slot = 0; id != kEmptyCell && slot < VeskLeagueFormationOne::kFleets; ++slot)
        if (const JsonView own = leagueFleet(slot)("id"); own.exists() && own.id() == id)
            return slot;
    return -1;
}
} // namespace

void VeskLeagueFormationPopup::bind(Binder& layout)
{
    layout.members("mSlot%d", mSlot);
    mSigns.bind(layout, EmpireSigns::kNano);
    BIND(layout, mFormationImg, mFormationMiniImg, mFormationTxt, mFormationDesc1, mFormationDesc2, mNameNode, mName,
         mAttackButton, mChangeButton, mFleetListGroup, mFrame, mArrowMine, mArrowEnemy);
    layout.button("onChangeButtonClicked", this, &VeskLeagueFormationPopup::onChangeButtonClicked);
    layout.button("onCloseButtonClicked", this, &VeskLeagueFormationPopup::close);
    layout.button("onAttackButtonClicked", this, &VeskLeagueFormationPopup::onAttackButtonClicked);
    layout.button("onHideButtonClicked", this, &VeskLeagueFormationPopup::onHideButtonClicked);
}

void VeskLeagueFormationPopup::fill()
{
    updateData();
    adjustFleetPosition();
    placeMarkers();
}

void VeskLeagueFormationPopup::updateData()
{
    using Row = VeskLeagueFormationOne;
    for (int slot = 0; Row * row : mSlot) {
        row->onChosen = {this, &VeskLeagueFormationPopup::onDetailButtonClicked};
        row->updateData(slot++, race, own ? Row::kAwayFromPlayer : Row::kTowardsPlayer);
        // Must follow updateData(), which shows the empty node again for a slot without a fleet.
        row->hideEmptyNode();
    }
    if (const JsonView leader = leadingLeagueFleet(); leader.exists()) {
        const int formation = leader("formation").integer();
        setText(mFormationTxt, DataFormation::getDataById(formation, "name"));
        setText(mFormationDesc1, DataFormation::getDataById(formation, "desc_spec1"));
        setText(mFormationDesc2, DataFormation::getDataById(formation, "desc_spec2"));
        setImage(mFormationImg, Terms::getFomationImagePath(formation));
        setImage(mFormationMiniImg, Terms::getFomationIconSmallPath(formation));
    }
    setShown(mNameNode, !own);
    setOffered(mChangeButton, own);
    setOffered(mAttackButton, !own);
    setShown(mArrowMine, own);
    setShown(mArrowEnemy, !own);
    mFrame->setColor(own ? kOwnFrame : kEnemyFrame);
}

void VeskLeagueFormationPopup::adjustFleetPosition()
{
    for (int row = 0; const char* key : {"row1", "row2", "row3"}) {
        for (int index = 0; const JsonView cell : leadingLeagueFleet()(key)) {
            // The first cell of row1 is {-1, 1} for the player and lands at x = 270 - 146 + 79.8 =
            // 203.8, y = 40 + 33 + 78 = 151. For an opponent it becomes {1, -1}, at 336.2 and -71.
            if (const int slot = slotOfFleet(cell.number()); slot >= 0)
                mSlot[slot]->setPosition(placeOf(gridCellOf(row, index, own)));
            // Empty cells count too, otherwise the fleets after a gap would move up into it.
            ++index;
        }
        ++row;
    }
}

void VeskLeagueFormationPopup::placeMarkers()
{
    const Node* markers = mFleetListGroup->childByTag(kMarkersTag);
    // The index in kCells is the marker's tag: 0 to 4 are the middle row, 5 to 7 the row with y =
    // 1, 8 to 10 the one with y = -1. A tag that the layout lacks is passed over.
    for (int tag = 0; markers && tag < std::ssize(kCells); ++tag)
        if (Node* marker = markers->childByTag(tag))
            marker->setPosition(placeOf(kCells[tag]) + kMarkerOffset);
}

void VeskLeagueFormationPopup::setTargetPlayerJson(const Json::Value& record)
{
    // Does nothing for the player's own formation, so `own` has to be set first.
    if (own)
        return;
    mPartner = record;
    mSigns.show(mPartner);
    setFittedText(mName, nameAndLevelOf(mPartner));
}

void VeskLeagueFormationPopup::onDetailButtonClicked(int chosen)
{
    for (int slot = 0; VeskLeagueFormationOne * row : mSlot) {
        // The chosen fleet is raised above the others, since its detail can reach over their
        // places. With -1 no slot matches, and all return to the summary.
        row->setZ(slot == chosen ? kChosenZ : kFleetZ);
        if (slot++ == chosen)
            row->showDetail();
        else
            row->showSummary();
    }
}

void VeskLeagueFormationPopup::onChangeButtonClicked()
{
    VeskLeagueScene::goFleetFormation();
}

void VeskLeagueFormationPopup::onAttackButtonClicked()
{
    if (own)
        close();
    else
        closeThen(this, &VeskLeagueFormationPopup::goWarRoom);
}

void VeskLeagueFormationPopup::goWarRoom()
{
    // Passes on the record from setTargetPlayerJson(), which must have been called for the target
    // to have an id.
    openWarRoom({.type = kWarLeague, .targetId = JsonView(mPartner)("id").id(), .league = mPartner});
}
