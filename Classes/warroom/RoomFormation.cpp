// The places of the fleets in the war room, their formation, and how both are saved.

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "core/Tags.h"
#include "data/DataFormation.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/VeskFleetInfoPopup.h"
#include "kv/KvTween.h"
#include "kv/Popup1Full.h"
#include "league/LeagueState.h"
#include "popups/VeskActionPopup.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/room/VeskFleetSelect.h"
#include "warroom/room/VeskFormationSelect.h"
#include "warroom/room/VeskWarSituationRoomOne.h"

namespace
{
// Vertical offsets in the order of mGroups: fleet list, formation info, formation description. The
// all-zero kBack also tells makeWay that the room is at rest.
constexpr std::array<float, 3> kForPicker{50, 50, -70}, kForFormations{200, 200, 260}, kBack{};
constexpr float kLiftSeconds = 0.2f;
constexpr float kChosenLift = 10, kChosenSeconds = 0.15f, kDimSeconds = 0.3f;
constexpr int kOverlayZ = 10, kChosenZ = 20;
constexpr int kLeagueFormationSaved = 111;
} // namespace

// --- Room for a popup ---

void VeskWarSituationRoom::bindGroups(Binder& layout)
{
    layout.member("mFleetListGroup", mGroups[0].node);
    layout.member("mFormationInfoGroup", mGroups[1].node);
    layout.member("mFormationDescGroup", mGroups[2].node, Binder::Optional);
    // The layout's own position is kept as the place that makeWay measures from. The description
    // group is optional, so its node may be null.
    for (Group& group : mGroups)
        if (group.node)
            group.place = group.node->position();
}

// Moves the groups to their offsets, and shows the top navigation and the controls only when the
// offsets equal kBack.
void VeskWarSituationRoom::makeWay(const Lifts& lifts)
{
    enableTopNav(lifts == kBack);
    showControls(lifts == kBack);
    for (size_t i = 0; i < mGroups.size(); ++i)
        if (Node* node = mGroups[i].node) {
            // A move still under way is stopped so that two don't pull at the same node. The
            // target is counted from the stored place, not the present position, so repeated or
            // interrupted moves never add up.
            node->stopAllActions();
            KvTween::MoveTo(node, mGroups[i].place + Point{0, lifts[i]}, 0, kLiftSeconds);
        }
}

void VeskWarSituationRoom::showControls(bool shown)
{
    setShown({mButtonFleetChange, mButtonFormationChange, mButtonMakeAll, mBoosterAllNode}, shown);
    // On the formation tab the attack group stays hidden even when the controls are shown.
    mAttackGroup->setVisible(shown && !isFormationTab());
    mButtonAutoNode->setVisible(shown && kind().repeats);
    const bool savesForLeague = shown && isFormationTab() && LeagueState::isOpenToPlayer();
    mButtonLeagueFormation->setVisible(savesForLeague);
    // This has to follow the line that hides the attack group, or the button would vanish along
    // with its parent.
    if (savesForLeague) // some layouts have it in the attack's group
        setShown(mButtonLeagueFormation->parent(), true);
}

// --- The fleets' places ---

void VeskWarSituationRoom::slotTapped(int position)
{
    // While the picker is on screen a tap chooses the place in it; otherwise the tap opens the
    // fleet's details, from which the fleet can be replaced. The parent check passes over a picker
    // that is held but no longer displayed.
    if (mPicker && mPicker->parent())
        return mPicker->choosePosition(position);
    const Callback<> replace(this, [this, position] { replaceFleet(position); });
    VeskFleetInfoPopup::show(record(), mPositions[position], replace);
}

VeskFleetSelect* VeskWarSituationRoom::showFleetChangePopup()
{
    // A negative mFormationId means that no formation is known, as after dropUnsaved, and then no
    // picker opens. Callers must expect null.
    auto* picker = mFormationId >= 0 ? readLayout<VeskFleetSelect>("ccb/VeskFleetSelect") : nullptr;
    if (!picker)
        return nullptr;
    mPicker = picker;
    picker->setRoom(this);
    popups().addPopup(picker);
    return picker;
}

void VeskWarSituationRoom::replaceFleet(int position)
{
    if (VeskFleetSelect* picker = showFleetChangePopup())
        picker->choosePosition(position);
}

// Opens or closes the fleet picking state: the groups move, the back nodes appear or go, and each
// slot is switched.
void VeskWarSituationRoom::setSlotActive(bool active)
{
    makeWay(active ? kForPicker : kBack);
    setShown({mFleetChangeBack, mFleetChangeBackButton}, active);
    for (VeskWarSituationRoomOne* slot : mSlot)
        slot->setActive(active);
    // The same places are set once more after the slots have been switched.
    setPositions(mPositions);
}

void VeskWarSituationRoom::setFleetListLayout(bool listShown)
{
    for (VeskWarSituationRoomOne* slot : mSlot)
        slot->enableActiveHighlight(!listShown);
}

void VeskWarSituationRoom::setDetail(bool shown)
{
    for (VeskWarSituationRoomOne* slot : mSlot)
        slot->setDetail(shown);
}

// Brings one slot forward over the dimmed row. A negative position chooses none: the overlay fades
// out and each slot returns to its own depth and to height 0.
void VeskWarSituationRoom::enableFleetListOverlayWithChangeSlotOrder(int position)
{
    mFleetListOverlay->setZ(kOverlayZ);
    mFleetListOverlay->setVisible(true);
    mFleetListOverlay->stopAllActions();
    KvTween::Opacity(mFleetListOverlay, position >= 0 ? 255 : 0, 0, kDimSeconds);
    for (int i = 0; i < kPositions; ++i) {
        const bool chosen = i == position;
        // The chosen slot lies above the overlay, 20 against 10, while the others keep their index
        // as depth and stay beneath it. For position 2, slot 2 gets depth 20 and rises to 10, and
        // slot 3 gets depth 3 and goes to 0.
        mSlot[i]->setZ(chosen ? kChosenZ : i);
        mSlot[i]->enableIconChange(chosen);
        mSlot[i]->stopAllActions();
        KvTween::MoveTo(mSlot[i], {mSlot[i]->position().x, chosen ? kChosenLift : 0}, 0,
                        chosen ? kChosenSeconds : kLiftSeconds);
    }
}

// The slot's centre in world coordinates, for use by nodes with another parent.
Point VeskWarSituationRoom::middleOfSlot(int position) const
{
    const Size size = mSlot[position]->contentSize();
    return mSlot[position]->toWorld({size.width / 2, size.height / 2});
}

// Sends the arrangement that mPositions already holds. If the answer is lost, the saved state is
// fetched; if the server refuses, the display is put back.
void VeskWarSituationRoom::requestSlotChange_A05023()
{
    const auto refused = [this] {
        updateFleetInfo(); // the order that wasn't saved must not look saved
        // The error popup may not be open. When it is, its button also reloads the room's data.
        if (auto* error = popups().get<Popup1Full>())
            error->setButton0KCallback({this, &VeskWarSituationRoom::updateData});
    };
    order("A05023", "//_content/fleet_arrange.php",
          {{"formation", mFormationId}, {"fleet_pos", arrangement(mPositions, slotCount(record()))}},
          {.ifLost = {this, &VeskWarSituationRoom::dropUnsaved},
           .done = {this, &VeskWarSituationRoom::onRecvArrangement},
           .refused = {this, refused}});
}

void VeskWarSituationRoom::onRecvArrangement(const Reply& reply)
{
    // The new list must be stored before fleetsChanged runs. An answer without a list leaves the
    // stored one as it was.
    if (reply("fleet_list").isObject())
        setStore(record() + ".fleet_list", reply("fleet_list").json());
    fleetsChanged();
    updateBoosterStatus();
}

/// Takes what the server has saved, also into the list of fleets: its orders name a fleet by its place.
void VeskWarSituationRoom::dropUnsaved()
{
    // Until a formation is set again, -1 keeps both the fleet picker and the formation choice from
    // opening.
    mFormationId = -1;
    fetchFleets({this, &VeskWarSituationRoom::fleetsChanged});
}

// --- The formation ---

std::string VeskWarSituationRoom::formationPath() const
{
    return record() + "." + kind().formation;
}

// Shows a formation's texts and images. An id of 0 keeps the present formation and only draws it
// again.
void VeskWarSituationRoom::updateFormationData(int formationId)
{
    if (formationId != 0)
        mFormationId = formationId;
    mFormationTxt->setText(DataFormation::getDataById(mFormationId, "name"));
    mFormationDesc1->setText(DataFormation::getDataById(mFormationId, "desc_spec1"));
    mFormationDesc2->setText(DataFormation::getDataById(mFormationId, "desc_spec2"));
    mFormationImg->setImage(Terms::getFomationImagePath(mFormationId));
    mFormationMiniImg->setImage(Terms::getFomationIconSmallPath(mFormationId));
}

void VeskWarSituationRoom::onButtonFormationChangeClicked()
{
    // The choice opens only for a known formation and when its layout could be read.
    if (auto* choice = mFormationId >= 0 ? readLayout<VeskFormationSelect>("ccb/VeskFormationSelect") : nullptr) {
        choice->setRoom(this);
        popups().addModalPopup(choice);
    }
}

void VeskWarSituationRoom::setPopupLayout(bool up)
{
    makeWay(up ? kForFormations : kBack);
}

void VeskWarSituationRoom::requestChageFormation_5200(int formationId)
{
    // Reads the id back from the store, which a refusal leaves unchanged: with 3 stored and 5
    // refused, the room shows 3 again.
    const auto show = [this] {
        updateFormationData(store(formationPath()).integer());
        updateBoosterStatus();
    };
    // The store is written first, because show takes the formation from there.
    const auto saved = [this, show] {
        setStore(formationPath(), mFormationId);
        show();
    };
    order("A05020", "//_content/formation_save.php", {{"formation", 1}, {"formation_id", formationId}},
          {.ifLost = {this, &VeskWarSituationRoom::dropUnsaved}, .done = {this, saved}, .refused = {this, show}});
}

// --- The league's defence ---

void VeskWarSituationRoom::updateLeagueFormationButton()
{
    // The button can be pressed only by a player who takes part, and only while the league is at
    // its applications stage. Whether it is visible is decided in showControls.
    const LeagueState league;
    mButtonLeagueFormation->setEnabled(league.takesPart() && league.status == LeagueState::kApplications);
}

void VeskWarSituationRoom::onButtonLeagueFormationClicked()
{
    commonPopup2(
        {.body = term("msg_league_formation_save_confirm"), .onButton0 = {this, &VeskWarSituationRoom::send_A06004}});
}

void VeskWarSituationRoom::send_A06004()
{
    // The request carries no arguments, so neither the formation nor the places on screen are sent
    // with it. The notice appears only once the server has confirmed.
    order("A06004", "/_content/league_formation_save.php", {},
          {.ifLost = nothingToFetch("saving it once more changes nothing"),
           .done = {this, [] { announce({.kind = kLeagueFormationSaved}); }}});
}
