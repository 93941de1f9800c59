/*
 * Draws one slot of the fleet list as a fleet, an empty place or a locked one, and opens the page
 * that fits a tap. show() first sets the parts of the cell for the slot's state and hides those
 * that depend on the fleet; showFleet then brings back what applies. The cell keeps just its slot
 * and its owner, and the fleet is read from the store. A tap on a fleet opens its panel, a tap on
 * an empty place the choice of hulls.
 */
#include "fleet/list/VeskFleetOwnOne.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "fleet/design/VeskFleetAddSimple.h"
#include "fleet/list/VeskFleetInfo.h"
#include "fleet/list/VeskFleetOwn.h"

void VeskFleetOwnOne::bind(Binder& layout)
{
    mHero.bind(layout, {"mFleetHeroImg", "mHeroGrade", "mHeroLv", "mIconSkillType"}, HeroBadge::kLarge);
    BIND(layout, mHeroContainer, mLvLbl, mShipImg, mFleetName, mFleetCurContainer, mFleetCur, mFleetMax, mShipCapa,
         mShipCapaBar, mLockGroup, mLockTxt, mReserve, mTutorialTarget, mBackButton, mButtonMiniAddFleet,
         mButtonMiniRequireHero);
    BIND_OPTIONAL(layout, mBgDark, mIconPlus, mFleetNumber, mFleetNumName, mHeroPlaced);
    layout.button("onBackButtonClicked", this, &VeskFleetOwnOne::onBackButtonClicked);
    // Asking for a hero opens the same panel as a tap on the cell, since heroes are assigned
    // there.
    layout.button("onButtonMiniRequireHeroClicked", this, &VeskFleetOwnOne::onBackButtonClicked);
    layout.button("onButtonMiniAddFleetClicked", this, &VeskFleetOwnOne::onButtonMiniAddFleetClicked);
}

void VeskFleetOwnOne::show(VeskFleetOwn* owner, int slot, int lockLevel)
{
    mOwner = owner;
    mSlot = slot;
    const Fleet fleet(kFleetList, slot);
    setShown({mBackButton, mBgDark, mHeroContainer, mShipImg, mFleetName, mFleetCurContainer, mFleetCur, mFleetMax},
             fleet.exists());
    // A locked place is empty as well, so the level must also be 0 before a fleet can be added.
    setShown({mButtonMiniAddFleet, mIconPlus}, !fleet.exists() && lockLevel == 0);
    // Hidden in each case, so that an empty or locked cell shows none of them. showFleet turns
    // some on again, and must therefore run after this.
    setShown({mLvLbl, mShipCapa, mButtonMiniRequireHero, mReserve, mFleetNumber, mFleetNumName, mHeroPlaced}, false);
    mLockGroup->setVisible(lockLevel != 0);
    // Set even for an open place, where the text reads 0 but its group is hidden.
    mLockTxt->setText(term("mini_lv") + std::to_string(lockLevel));
    if (fleet.exists())
        showFleet(fleet);
    else
        mHero.hide();
}

void VeskFleetOwnOne::showFleet(const Fleet& fleet)
{
    // Slots below kPositions are the regular ones; a fleet beyond them is marked as reserve.
    mReserve->setVisible(mSlot >= kPositions);
    setFittedText(mFleetName, fleet.name());
    mShipImg->setImage(Terms::getFleetSmallImagePath(fleet.hull(), ownRace()));
    mFleetCur->setText(std::to_string(fleet.ships()));
    mFleetMax->setText(std::to_string(fleet.reserve()));

    // The fleet can have a hero whose record isn't at hand. The badge then gets an empty view and
    // the level stays hidden, but the button that asks for a hero doesn't appear, as it goes by
    // hasHero().
    const bool known = fleet.hero()("id").flag();
    mHero.show(known ? fleet.hero() : JsonView());
    mLvLbl->setVisible(known);
    mButtonMiniRequireHero->setVisible(!fleet.hasHero());
    mShipCapa->setVisible(fleet.hasHero());
    drawFleetCapacity(mShipCapaBar, fleet.capacityPercent());
}

void VeskFleetOwnOne::onButtonMiniAddFleetClicked()
{
    if (auto* hulls = readLayout<VeskFleetAddSimple>("ccb/VeskFleetAddSimpleHyper")) {
        // The callback goes to the list's page, which returns to its tab and fetches the list with
        // the new fleet.
        hulls->setSlot(mSlot, {mOwner.get(), &VeskFleetOwn::returnToList});
        pushFleetPage(term("title_ship_design"), hulls);
    }
}

void VeskFleetOwnOne::onBackButtonClicked()
{
    if (auto* panel = readLayout<VeskFleetInfo>("ccb/VeskFleetInfo")) {
        // Must come before title(), which reads the fleet's name through the slot; otherwise the
        // heading would be that of slot 0.
        panel->setSlot(mSlot, mOwner);
        pushFleetPage(panel->title(), panel);
    }
}
