/*
 * Offers the owned parts of one slot kind and hands the tapped one back. setSlot must come first,
 * since the title, the request and the marks on the cells depend on the kind and the design kept
 * there. Once the popup has appeared it asks the server, and the answer leads to createList, which
 * builds the cells. A tap goes through select, which starts the closing and reports the part.
 */
#include "fleet/design/VeskFleetEquipPopup.h"

#include "bases/Lists.h"
#include "core/Features.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/design/VeskFleetEquipCell.h"

#include <algorithm>

void VeskFleetEquipPopup::bind(Binder& layout)
{
    BIND(layout, mEquipScroll, mTitleSelect, mAlertMsg);
    layout.button("onCloseClicked", this, &VeskFleetEquipPopup::onCloseClicked);
}

void VeskFleetEquipPopup::setSlot(int kind, const ShipDesign& design)
{
    mKind = kind;
    mDesign = design;
}

void VeskFleetEquipPopup::fill()
{
    mTitleSelect->setText(term(partKindOf(mKind).title));
    mTitleSelect->setVisible(true);
    mAlertMsg->setVisible(false);
}

void VeskFleetEquipPopup::appeared()
{
    const PartKind& kind = partKindOf(mKind);
    ask(kind.request, kind.script, {}, {this, &VeskFleetEquipPopup::createList});
}

void VeskFleetEquipPopup::createList()
{
    constexpr int kTutorialGuide = 431;
    std::vector<Node*> cells;
    for (const ShipPart& part : ownedParts(mKind, mDesign.attackFactor())) {
        VeskFleetEquipCell* cell = VeskFleetEquipCell::make(mKind);
        if (!cell)
            break;
        cell->showPart(part);
        cell->onChosen = {this, [this, part] { select(part); }};
        cell->setArmed(markOf(part.id));
        cells.push_back(cell);
        // Counted after the push, so the numbers start at 1 and follow the table's order, not the
        // reversed order on screen.
        features::tagForTutorial(cell->tutorialTarget(), partKindOf(mKind).tutorialScreen, kTutorialGuide,
                                 static_cast<int>(cells.size()));
    }
    // The table's last parts are its best: they stand on top.
    std::reverse(cells.begin(), cells.end());
    placeRows(mEquipScroll, cells);
    mAlertMsg->setVisible(cells.empty());
}

std::string VeskFleetEquipPopup::markOf(int id) const
{
    const bool here = mDesign.parts[mKind].id == id;
    // Kinds from kWeaponSlot up are compared with their own slot alone. Those below it are device
    // slots, where the same device may sit in another one.
    if (mKind >= kWeaponSlot)
        return here ? term("ship_armed") : "";
    if (here)
        return term("ship_armed_slot") + "\n" + term("ship_armed");
    // This range also takes in the slot being filled, so the fuller mark for that slot has to be
    // decided before the loop.
    for (int slot = kFirstDevice; slot < kWeaponSlot; ++slot)
        if (mDesign.parts[slot].id == id)
            return term("ship_armed");
    return "";
}

void VeskFleetEquipPopup::select(const ShipPart& part)
{
    if (isClosing())
        return;
    close();
    mChosenId = part.id;
    onChosen(mKind, part);
}
