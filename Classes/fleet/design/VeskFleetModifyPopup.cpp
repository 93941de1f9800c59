/*
 * Shows the present and the new part side by side with the price, then orders the replacement. A
 * confirmed change goes to onRecvChange, which either stores the fleet and closes or goes on to a
 * second order for the fleet's new name. mDone and mStored carry the progress between these steps:
 * the first stops a change from being ordered twice, the second tells closed() whether the list
 * must still be fetched. Whoever opened the popup hears of the change after it has closed, when
 * the list is up to date.
 */
#include "fleet/design/VeskFleetModifyPopup.h"

#include "bases/RestButton.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/DataShip.h"
#include "data/DataWeapon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "fleet/design/VeskFleetEquipCell.h"
#include "popups/VeskActionPopup.h"

namespace
{
/// The price of a new hull, in prices of a part.
constexpr int kHullActionPoints = 5, kHullResources = 10;

struct Request {
    const char* id;
    std::vector<Argument> arguments;
};

Request requestOf(const VeskFleetModifyPopup::Change& change)
{
    const Argument fleet{"f_id", change.slot};
    switch (change.kind) {
    case kWeaponSlot:
        return {"A05900", {fleet, {"w_id", change.newId}, {"s_id", 0}}};
    case kArmorSlot:
        return {"A05910", {fleet, {"a_id", change.newId}}};
    case kEngineSlot:
        return {"A05920", {fleet, {"e_id", change.newId}}};
    // The order for a hull names just the fleet; the new hull's id isn't sent.
    case kHullSlot:
        return {"A05940", {fleet}};
    default:
        // What is left are the devices, whose kind is also their position in the design, so it
        // goes out as s_id.
        return {"A05930", {fleet, {"d_id", change.newId}, {"s_id", change.kind}}};
    }
}

void tellUpgrade()
{
    playSound("popup_upgrade");
    announce({.name = term("result_upgrade_fleet")});
}
} // namespace

void VeskFleetModifyPopup::show(const Change& change, const Callback<>& changed)
{
    auto* popup = readLayout<VeskFleetModifyPopup>("ccb/VeskFleetModifyPopup");
    if (!popup)
        return;
    // The change has to be in place before showCell, which reads the kind and the fleet's slot
    // from it.
    popup->mChange = change;
    popup->mChanged = changed;
    popup->showCell(popup->mItemOrg, change.currentId);
    popup->showCell(popup->mItemChange, change.newId);
    popups().addModalPopup(popup);
}

void VeskFleetModifyPopup::bind(Binder& layout)
{
    mCosts.bind(layout);
    mCosts.bindAmounts(layout, {"mApNum", "mGoldNum", "mMineralNum"});
    BIND(layout, mTitlePopupModify, mShipModifyNum, mItemOrg, mItemChange, mButtonModifyConfirm);
    BIND_OPTIONAL(layout, mNoItem);
    layout.button("onButtonModifyConfirmClicked", this, &VeskFleetModifyPopup::onButtonModifyConfirmClicked);
    layout.button("onCloseClicked", this, &VeskFleetModifyPopup::onCloseClicked);
}

void VeskFleetModifyPopup::fill()
{
    constexpr int kTutorialScreen = 421, kTutorialGuide = 441;
    features::tagForTutorial(mButtonModifyConfirm, kTutorialScreen, kTutorialGuide, -1);
    mTitlePopupModify->setText(isHull() ? term("popup_upgrade_fleet")
                                        : filled(term("title_popup_modify"), {{"{{ship_name}}", fleet().name()}}));
    setTitle(mButtonModifyConfirm, term(isHull() ? "button_upgrade_fleet" : "button_modify_confirm"));
    mShipModifyNum->setText(std::to_string(fleet().ships()));
    showCosts();
    // An id of 0 means that the slot is empty now. showCell then adds no cell, and this node
    // stands in its place.
    setShown(mNoItem, mChange.currentId == 0);
}

void VeskFleetModifyPopup::showCosts()
{
    const auto price = [this](const char* what, int64_t forHull) {
        // The stored cost is that of one part. With 3 action points and 200 gold, a part costs
        // just that, while a hull costs 3 * 5 = 15 points and 200 * 10 = 2000 gold.
        return fleet()("upgrade_cost").at(what).integer() * (isHull() ? forHull : 1);
    };
    mCosts.set({costOf({Reward::ActionPoints, price("ap", kHullActionPoints)}), goldCost(price("gold", kHullResources)),
                mineralCost(price("mineral", kHullResources))});
}

void VeskFleetModifyPopup::showCell(Node* place, int id)
{
    // The place is a mere marker: it is hidden even when no cell follows.
    place->setVisible(false);
    VeskFleetEquipCell* cell = id != 0 ? VeskFleetEquipCell::make(mChange.kind) : nullptr;
    if (!cell)
        return;
    // A part's figures depend on the ship that carries it, so partById gets the attack value of
    // the fleet's present hull.
    if (isHull())
        cell->showHull(id);
    else
        cell->showPart(
            partById(mChange.kind, id, static_cast<float>(DataShip::getDataById(fleet().hull(), "attack").real())));
    // The cell becomes a sibling of the marker, so the marker's position holds for it unchanged.
    cell->setPosition(place->position());
    place->parent()->addChild(cell);
}

// --- The change, then the name ---

void VeskFleetModifyPopup::onButtonModifyConfirmClicked()
{
    if (isClosing())
        return;
    restButton(mButtonModifyConfirm);
    // The server already has the change, so another tap must not order it again; it just retries
    // the name.
    if (mDone) // only the new name has failed to come
        return requestFleetNameChange();
    const Request request = requestOf(mChange);
    // Looks at the stored hull when it is called, not now, so that it can judge a list fetched
    // after a lost answer. For a part it is false.
    const auto isUpgraded = [this] { return isHull() && fleet().hull() == mChange.newId; };
    order(request.id, "//_content/equipment_upgrade.php", request.arguments,
          {.ifLost = closeAndFetch(tellIfDone(this, requestFleetList, isUpgraded, tellUpgrade, mChanged)),
           .done = {this, &VeskFleetModifyPopup::onRecvChange}});
}

void VeskFleetModifyPopup::onRecvChange(const Reply& reply)
{
    mDone = true;
    // A hull leaves before the sound below, because tellUpgrade plays the same one at the very
    // end.
    if (isHull())
        return requestFleetNameChange();
    playSound("popup_upgrade");
    // mStored is still false here: the list comes with the answer to the new name, or from
    // closed() if that fails.
    if (mChange.kind == kWeaponSlot)
        return afterNotices({this, &VeskFleetModifyPopup::requestFleetNameChange});
    // An answer without a usable fleet leaves the store alone, and closed() fetches the whole list
    // instead.
    mStored = Fleet(reply("fleet_info")).exists();
    if (mStored)
        setStore(Fleet::pathOf(kFleetList, mChange.slot), reply("fleet_info").json());
    afterNotices({this, &VeskFleetModifyPopup::close});
}

void VeskFleetModifyPopup::requestFleetNameChange()
{
    // The stored fleet still has the old part, so the name mixes both sources: the new hull with
    // the stored weapon kind, or the new weapon's type with the stored hull.
    const std::string name =
        isHull() ? composedFleetName(fleet().weaponKind(), mChange.newId)
                 : composedFleetName(DataWeapon::getDataById(mChange.newId, "Type1").number(), fleet().hull());
    // If the answer is lost the popup closes all the same. With mDone set and mStored not,
    // closed() then fetches the list, whatever name it holds.
    order("A05600", "//_content/equipment_name.php", {{"f_id", mChange.slot}, {"f_name", name}},
          {.ifLost = {this, &VeskFleetModifyPopup::close}, .done = {this, &VeskFleetModifyPopup::onRecvName}});
}

void VeskFleetModifyPopup::onRecvName(const Reply& reply)
{
    mStored = reply("fleet_list").isObject();
    if (mStored) {
        // The types are written just when the store has none; those already there are kept.
        if (store(kFleetList)("fleet_type").empty())
            putStore(kFleetList + ".fleet_type", reply("fleet_type").json());
        putStore(kFleetList + ".fleet_list", reply("fleet_list").json());
    }
    close();
}

// Three ways out: with the change stored the caller is told at once, with the change made but not
// stored the list is fetched first, and after a plain cancel nothing happens.
void VeskFleetModifyPopup::closed()
{
    if (mStored)
        tellChange();
    else if (mDone)
        requestFleetList({this, &VeskFleetModifyPopup::tellChange});
}

void VeskFleetModifyPopup::tellChange()
{
    // The caller goes first, so its display is renewed before the upgrade is announced.
    mChanged();
    if (isHull())
        tellUpgrade();
}
