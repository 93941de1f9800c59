/*
 * Runs the design page in two modes. For a new fleet the chosen parts gather in mDesign, which
 * gives the figures, until the save button sends them all in one order. In a refit the fleet's
 * stored record leads: a chosen part goes to VeskFleetModifyPopup, and refitted() has updateData()
 * read the record again. Both modes draw through updateData() and report to the opener through
 * mChanged.
 */
#include "fleet/design/VeskFleetDesign.h"

#include "bases/Sparks.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "core/VeskSound.h"
#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "fleet/design/VeskFleetEquipPopup.h"
#include "fleet/design/VeskFleetModifyPopup.h"
#include "tabView/TabView.h"

namespace
{
/// By slot kind: its name in the layout, and where a fleet's record has its part.
constexpr struct {
    // The rows have to follow SlotKind, since the same index is used for this table, mSlots and
    // mDesign.parts.
    const char *name, *path;
} kSlots[kPartSlots] = {{"Device1", "device.d0"}, {"Device2", "device.d1"}, {"Device3", "device.d2"},
                        {"Device4", "device.d3"}, {"Weapon", "weapon.w0"},  {"Armor", "armor"},
                        {"Engine", "engine"}};
constexpr int kEmptyOpacity = 50;
constexpr int kWeaponScreen = 411, kWeaponGuide = 421, kPointerScreen = 431, kPointerGuide = 450;

std::string refitTitle(int slot)
{
    return filled(term("title_ship_modify"), {{"{{ship}}", Fleet(kFleetList, slot).name()}});
}
} // namespace

VeskFleetDesign* VeskFleetDesign::make(int slot, int hull, const Callback<>& changed)
{
    auto* page =
        readLayout<VeskFleetDesign>(DataShip::isHyper(hull) ? "ccb/VeskFleetDesignHyper" : "ccb/VeskFleetDesign");
    if (page) {
        page->mSlot = slot;
        page->mDesign.hull = hull;
        page->mChanged = changed;
    }
    return page;
}

void VeskFleetDesign::showNew(int slot, int hull, const Callback<>& changed)
{
    const std::string hullName = DataShip::getDataById(hull, "Name");
    pushFleetPage(filled(term("title_ship_design_2"), {{"{{ship}}", hullName}}), make(slot, hull, changed));
}

void VeskFleetDesign::showRefit(int slot, const Callback<>& changed)
{
    if (VeskFleetDesign* page = make(slot, Fleet(kFleetList, slot).hull(), changed)) {
        // fill() and updateData() depend on the mode, so it is set before the page is pushed.
        page->mRefit = true;
        pushFleetPage(refitTitle(slot), page);
    }
}

void VeskFleetDesign::bind(Binder& layout)
{
    mGauges.bind(layout);
    mGauges.bindTips(layout, "mini");
    // All slots report to the same handler, which tells them apart by their button.
    for (int kind = 0; kind < kPartSlots; ++kind) {
        const std::string name = kSlots[kind].name;
        layout.member("mSlot" + name, mSlots[kind].button);
        layout.member("mSlot" + name + "Content", mSlots[kind].content);
        layout.member("mSlot" + name + "Icon", mSlots[kind].icon);
        layout.button("onSlot" + name + "Clicked", this, &VeskFleetDesign::onSlotClicked);
    }
    BIND(layout, mFleetImg, mFleetName, mHpContainer, mShipModifyNum, mButtonMiniAddFleet);
    BIND_OPTIONAL(layout, mShipModifyNumTxt);
    layout.button("onButtonMiniAddFleetClicked", this, &VeskFleetDesign::onButtonMiniAddFleetClicked);
}

void VeskFleetDesign::fill()
{
    features::tagForTutorial(mSlots[kWeaponSlot].button, kWeaponScreen, kWeaponGuide, -1);
    setShown({mHpContainer, mShipModifyNum, mShipModifyNumTxt}, mRefit);
    mButtonMiniAddFleet->setVisible(!mRefit);
    updateData();
    processTutorialMissionOne();
}

void VeskFleetDesign::updateData()
{
    const Fleet fleet(kFleetList, mSlot);
    if (mRefit) {
        // Only the ids are taken over. In a refit the figures come from the record itself, and the
        // parts serve for names, icons and the id that VeskFleetModifyPopup is to replace.
        for (int kind = 0; kind < kPartSlots; ++kind)
            mDesign.parts[kind].id = fleet(kSlots[kind].path).integer();
        mShipModifyNum->setText(std::to_string(fleet.ships()));
    }
    mFleetImg->setImage(Terms::getFleetBluePrintImagePath(mDesign.hull, ownRace()));
    setFittedText(mFleetName, mRefit ? fleet.name() : mDesign.name());

    const ShipFigures figures = mRefit ? ShipFigures::ofShip(fleet) : mDesign.figures();
    mGauges.show(figures, false);
    // The first time there is nothing to compare with, so the mark gets the same figures that are
    // shown. Later it gets those of the last drawing: when attack goes from 300 to 345, the gauges
    // show 345 and are marked with 300. mPrevious may therefore change only after this call.
    mGauges.mark(mPrevious.value_or(figures));
    mPrevious = figures;
    for (int kind = 0; kind < kPartSlots; ++kind)
        updateSlot(kind);
}

void VeskFleetDesign::updateSlot(int kind)
{
    Slot& slot = mSlots[kind];
    // Negative ids count as empty slots too.
    const int id = std::max(mDesign.parts[kind].id, 0);
    slot.content->setText(id > 0 ? partName(kind, id) : "---");
    slot.content->setOpacity(id > 0 ? 255 : kEmptyOpacity);
    slot.icon->setImage(partIcon(kind, id));
    // The first drawing makes no sparks, as drawnId is still -1 then.
    if (slot.drawnId != -1 && slot.drawnId != id)
        sparkleOn(slot.icon->parent(), slot.icon->parent()->contentSize());
    slot.drawnId = id;
}

// Points the guide at the next step of a new design: weapon, armour, engine, devices, and the save
// button once nothing is missing. One device is enough, so the guide moves on even with three
// device slots free.
void VeskFleetDesign::processTutorialMissionOne()
{
    if (mRefit)
        return;
    Node* target = mButtonMiniAddFleet;
    for (const int kind : {kFirstDevice, kEngineSlot, kArmorSlot, kWeaponSlot}) // the last empty one wins
        if (kind == kFirstDevice ? mDesign.deviceList().empty() : mDesign.parts[kind].id == 0)
            target = mSlots[kind].button;
    features::tagForTutorial(target, kPointerScreen, kPointerGuide, -1);
}

// --- Choosing a part ---

void VeskFleetDesign::onSlotClicked(Object* sender)
{
    // An unknown sender leaves kind at kPartSlots, which the check below turns into no popup.
    int kind = 0;
    while (kind < kPartSlots && mSlots[kind].button.get() != sender)
        ++kind;
    auto* choice = kind < kPartSlots && !popups().hasPopup()
                       ? readLayout<VeskFleetEquipPopup>("ccb/VeskFleetEquipPopup")
                       : nullptr;
    if (!choice)
        return;
    choice->setSlot(kind, mDesign);
    // Only a new design takes the part over at once; in a refit the choice is dealt with in
    // partChoiceClosed().
    if (!mRefit)
        choice->onChosen = {this, &VeskFleetDesign::equip};
    choice->onClosed = {this, &VeskFleetDesign::partChoiceClosed};
    popups().addModalPopup(choice);
}

void VeskFleetDesign::equip(int kind, const ShipPart& part)
{
    mDesign.parts[kind] = part;
    updateData();
    playSound("sound_fleet_boopoom");
}

void VeskFleetDesign::partChoiceClosed(int kind, int chosenId)
{
    // The third value is the id now in the slot, which updateData() copied from the record. With a
    // chosen id of 0 or less there is nothing to put in its place.
    if (mRefit && chosenId > 0)
        VeskFleetModifyPopup::show({mSlot, kind, mDesign.parts[kind].id, chosenId}, {this, &VeskFleetDesign::refitted});
    processTutorialMissionOne();
}

void VeskFleetDesign::refitted()
{
    updateData();
    if (TabView* tabs = TabView::active()) // a new weapon has renamed the fleet
        tabs->renamePage(this, refitTitle(mSlot));
    mChanged();
}

// --- Saving a new design ---

void VeskFleetDesign::onButtonMiniAddFleetClicked()
{
    const auto saved = [this] {
        playSound("popup_fleetready");
        news().afterNotices(mChanged);
    };
    // Empty device slots leave no gap in the list: ids 7 and 9 in the first and third slot go out
    // as 7 and 9.
    order("A05000", "//_content/equipment_save.php",
          {{"f_id", mSlot},
           {"f_name", mDesign.name()},
           {"type", mDesign.hull},
           {"w_id", mDesign.parts[kWeaponSlot].id},
           {"a_id", mDesign.parts[kArmorSlot].id},
           {"e_id", mDesign.parts[kEngineSlot].id},
           {"d_id", mDesign.deviceList()}},
          {.ifLost = mChanged, .done = {this, saved}});
}
