/*
 * Shows one stored fleet and starts the orders that change it. The fleet is read from the store by
 * its slot each time, so the page holds no copy that could go stale. Changes end in fleetChanged,
 * directly or by way of reloadData, and it redraws the sheet, the tab's name and the owner's list.
 * A disband is the exception: it leads back to the list. A new hero passes through several checks
 * before the order goes out, and may first cost the fleet some of its ships.
 */
#include "fleet/list/VeskFleetInfo.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "fleet/VeskFleetProductionPopup.h"
#include "fleet/design/VeskFleetDesign.h"
#include "fleet/design/VeskFleetModifyPopup.h"
#include "fleet/list/VeskFleetAlertPopup.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroSelect.h"
#include "tabView/TabView.h"

namespace
{
constexpr int kTutorialScreen = 402, kGuideProduce = 411, kGuideModify = 412, kGuideAssignHero = 413,
              kGuideChangeHero = 416;
} // namespace

void VeskFleetInfo::bind(Binder& layout)
{
    mSheet.bind(layout);
    mSheet.bindTips(layout);
    BIND(layout, mFleetNumber, mButtonMiniAddHero, mButtonShipProduction, mButtonShipModify, mButtonShipUpgrade);
    layout.button("onButtonMiniAddHeroClicked", this, &VeskFleetInfo::onButtonMiniAddHeroClicked);
    layout.button("onButtonShipProductionClicked", this, &VeskFleetInfo::onButtonShipProductionClicked);
    layout.button("onButtonShipModifyClicked", this, &VeskFleetInfo::onButtonShipModifyClicked);
    layout.button("onButtonShipUpgradeClicked", this, &VeskFleetInfo::onButtonShipUpgradeClicked);
    layout.button("onButtonShipDisbandClicked", this, &VeskFleetInfo::onButtonShipDisbandClicked);
}

void VeskFleetInfo::setSlot(int slot, VeskFleetOwn* owner)
{
    // title() and the handlers find the fleet through this slot, so it must be set before any of
    // them is used.
    mSlot = slot;
    mOwner = owner;
    mPrices.refetch([] { return hasOldPrices(kFleetList); }, requestFleetList, {this, &VeskFleetInfo::updateData});
}

std::string VeskFleetInfo::title() const
{
    return filled(term("title_fleet_info"), {{"{{ship}}", fleet().name()}});
}

void VeskFleetInfo::fill()
{
    features::tagForTutorial(mButtonShipProduction, kTutorialScreen, kGuideProduce, -1);
    features::tagForTutorial(mButtonShipModify, kTutorialScreen, kGuideModify, -1);
    updateData();
    // Set here and not in updateData, so a redraw can't switch the button on again after an
    // upgrade has switched it off. The same field is passed on as the new hull's id when the
    // button is tapped.
    mButtonShipUpgrade->setEnabled(fleet()("upgrade").flag() && !DataShip::isHyper(fleet().hull()));
}

void VeskFleetInfo::updateData()
{
    const Fleet fleet = this->fleet();
    mSheet.show(fleet);
    // Slots count from 0, but the player sees them from 1: slot 0 is number 1.
    mFleetNumber->setText(filled(term("fleet_number"), {{"{{num}}", mSlot + 1}}));
    setTitle(mButtonMiniAddHero, term(fleet.hasHero() ? "button_fleet_change_hero" : "button_mini_add_hero"));
    // New ships need a hero and room under the cap: 80 of 120 allows production, 120 of 120
    // doesn't.
    mButtonShipProduction->setEnabled(fleet.hasHero() && fleet.shipCap() > fleet.ships());
    features::tagForTutorial(mButtonMiniAddHero, kTutorialScreen, fleet.hasHero() ? kGuideChangeHero : kGuideAssignHero,
                             -1);
}

void VeskFleetInfo::fleetChanged()
{
    updateData();
    // The name may have changed with a weapon or hull, and the tab carries it in its heading.
    if (TabView* tabs = TabView::active())
        tabs->renamePage(this, title());
    // The owner is held weakly, so it may be gone by the time an answer arrives.
    if (mOwner)
        mOwner->createFleetList();
}

void VeskFleetInfo::reloadData()
{
    requestFleetList({this, &VeskFleetInfo::fleetChanged});
}

// --- Its hero ---

void VeskFleetInfo::onButtonMiniAddHeroClicked()
{
    if (!popups().hasPopup())
        requestHeroList({this, &VeskFleetInfo::onRecv_C16000});
}

void VeskFleetInfo::onRecv_C16000()
{
    // The choice is opened once the hero list has come, since the checks after it look the hero up
    // by id.
    if (VeskHeroSelect* choice = sharedPopups().heroSelectPopup(this, 0)) {
        choice->purpose = VeskHeroSelect::kFleet;
        choice->setCurHeroID(fleet()("hero").integer());
        choice->setSelectHeroCallback(this, &VeskFleetInfo::heroLeaderShipChk);
    }
}

void VeskFleetInfo::heroLeaderShipChk(int heroId)
{
    const Fleet fleet = this->fleet();
    // The fleet's present hero was chosen again, so there is nothing to order.
    if (fleet("hero").integer() == heroId)
        return;
    // The question comes up just when both sides have something to lose: this fleet has a hero,
    // and the chosen one already serves in a fleet. Any other choice goes on to assignHero.
    if (!fleet.hasHero() || heroStatus(heroAt(heroIndexOf(heroId))) != HeroStatus::Fleet)
        return assignHero(heroId);
    commonPopup2({.body = term("msg_fleet_hero_swap"),
                  .heading = term("popup_alert"),
                  .onButton0 = {this, [this, heroId] { send_A16004(heroId); }}});
}

void VeskFleetInfo::assignHero(int heroId)
{
    const Fleet fleet = this->fleet();
    // The cap is worked out from the chosen hero's leadership, not from that of the present one.
    const int64_t cap = fleet.shipCap(heroAt(heroIndexOf(heroId))("leadership").integer());
    // With 120 ships and a cap of 80 the player is asked to scrap 40, and the popup then posts the
    // hero itself. With a cap of exactly 120 the order goes out at once.
    if (fleet.ships() > cap)
        VeskFleetAlertPopup::showSurplus(mSlot, heroId, cap, {this, &VeskFleetInfo::reloadData});
    else
        send_A16004(heroId);
}

void VeskFleetInfo::send_A16004(int heroId)
{
    // A lost answer leaves open whether the hero was posted, so the list is fetched then too.
    requestHeroPost(heroId, HeroPost::Fleet, fleet()("id").integer(),
                    {.ifLost = {this, &VeskFleetInfo::reloadData}, .done = {this, &VeskFleetInfo::onRecv_C16004}});
}

void VeskFleetInfo::onRecv_C16004()
{
    playSound("sound_heroebatch");
    // The reload waits until the notices are through.
    news().afterNotices({this, &VeskFleetInfo::reloadData});
}

// --- Its ships ---

void VeskFleetInfo::onButtonShipProductionClicked()
{
    if (popups().hasPopup())
        return;
    VeskFleetProductionPopup::show(kFleetList, mSlot, {this, &VeskFleetInfo::shipsProduced}, {this, requestFleetList},
                                   {this, &VeskFleetInfo::onButtonShipProductionClicked});
}

void VeskFleetInfo::shipsProduced()
{
    // Shows at once what the store holds. The tab's name and the owner's list follow when the
    // reload's answer arrives.
    updateData();
    reloadData();
}

void VeskFleetInfo::onButtonShipModifyClicked()
{
    if (!popups().hasPopup())
        VeskFleetDesign::showRefit(mSlot, {this, &VeskFleetInfo::fleetChanged});
}

void VeskFleetInfo::onButtonShipUpgradeClicked()
{
    // The hull is noted when the button is tapped, because the store may hold the new one by the
    // time this runs.
    const auto changed = [this, before = fleet().hull()] {
        fleetChanged();
        // If the hull was 12 and is 13 now, the button goes off. If it is still 12, the upgrade
        // wasn't made and may be tried again.
        if (fleet().hull() != before) // else the order got lost
            mButtonShipUpgrade->setEnabled(false);
    };
    VeskFleetModifyPopup::show({mSlot, kHullSlot, fleet().hull(), fleet()("upgrade").integer()}, {this, changed});
}

void VeskFleetInfo::onButtonShipDisbandClicked()
{
    // The callback belongs to the list's page and not to this one, as returnToList leaves this
    // page.
    if (!popups().hasPopup())
        VeskFleetAlertPopup::showDisband(mSlot, {mOwner.get(), &VeskFleetOwn::returnToList});
}
