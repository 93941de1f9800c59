/*
 * Fills one cell of the hull picker from a row of the ship type table and offers the hull that
 * bestHullOf() finds for it. A tap passes that hull to onChosen.
 */
#include "fleet/design/VeskFleetAddSimpleOne.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "data/DataShipType.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/design/ShipDesign.h"

void VeskFleetAddSimpleOne::bind(Binder& layout)
{
    BIND(layout, mFleetButton, mName, mDesc, mEnergy, mShipImg, mLockIcon, mBg);
    BIND_OPTIONAL(layout, mBgDark);
    layout.button("onFleetButtonClicked", this, &VeskFleetAddSimpleOne::onFleetButtonClicked);
}

void VeskFleetAddSimpleOne::show(int row)
{
    mHull = bestHullOf(DataShipType::getDataByStep(row, "id").number());
    const bool available = mHull != -1;
    mName->setText(DataShipType::getDataByStep(row, "name"));
    mDesc->setText(DataShipType::getDataByStep(row, "desc"));
    mEnergy->setText(DataShipType::getDataByStep(row, "energy"));
    mShipImg->setImage(Terms::getFleetSmallImagePath(mHull, ownRace()));
    // Keeps a tap from passing on -1, the mark for having no hull.
    mFleetButton->setEnabled(available);
    mLockIcon->setVisible(!available);
    setShown({mBg, mBgDark}, available);
}
