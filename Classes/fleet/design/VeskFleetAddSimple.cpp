/*
 * Lays out one cell for each row of the ship type table and opens the designer for the hull that
 * is tapped. setSlot() has to come before a tap, because chooseHull() passes its slot and callback
 * on.
 */
#include "fleet/design/VeskFleetAddSimple.h"

#include "bases/Lists.h"
#include "core/Features.h"
#include "data/DataShipType.h"
#include "engine/layouts/Layout.h"
#include "fleet/design/VeskFleetAddSimpleOne.h"
#include "fleet/design/VeskFleetDesign.h"

void VeskFleetAddSimple::bind(Binder& layout)
{
    BIND(layout, mScrollView);
}

void VeskFleetAddSimple::setSlot(int slot, const Callback<>& saved)
{
    mSlot = slot;
    mSaved = saved;
}

void VeskFleetAddSimple::fill()
{
    constexpr int kTutorialScreen = 430, kTutorialGuide = 442;
    std::vector<Node*> cells;
    for (int row = 0; row < DataShipType::getShipTypeNum(); ++row) {
        auto* cell = readLayout<VeskFleetAddSimpleOne>("ccb/VeskFleetAddSimpleOne");
        // Without the layout no cell can be made, so the page shows just those made so far.
        if (!cell)
            break;
        cell->show(row);
        cell->onChosen = {this, &VeskFleetAddSimple::chooseHull};
        features::tagForTutorial(cell, kTutorialScreen, kTutorialGuide, row + 1);
        cells.push_back(cell);
    }
    placeStrip(mScrollView, cells, {.gap = 10, .after = 10, .y = 0});
}

void VeskFleetAddSimple::chooseHull(int hull)
{
    VeskFleetDesign::showNew(mSlot, hull, mSaved);
}
