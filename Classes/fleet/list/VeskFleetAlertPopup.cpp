/*
 * Asks for consent, scraps ships and, if a hero was given, posts that hero to the fleet
 * afterwards. One calculation serves both uses: the surplus over a cap, which is 0 when the whole
 * fleet goes. Confirming runs from the discard order through shipsScrapped and the notices to
 * nextStep, which posts the hero or closes. mShipsGone marks the point of no return, and from then
 * on closing tells the caller.
 */
#include "fleet/list/VeskFleetAlertPopup.h"

#include "bases/RestButton.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/Fleet.h"
#include "fleet/FleetDoings.h"

namespace
{
constexpr int kWholeFleet = -1;
} // namespace

void VeskFleetAlertPopup::show(int slot, int heroId, int64_t shipCap, const Callback<>& scrapped)
{
    auto* popup = readLayout<VeskFleetAlertPopup>("ccb/VeskFleetAlertPopup");
    if (!popup)
        return;
    popup->mSlot = slot;
    popup->mHeroId = heroId;
    // A negative cap would make the surplus larger than the fleet itself.
    popup->mShipCap = std::max<int64_t>(shipCap, 0);
    popup->mScrapped = scrapped;
    popup->mPrices.refetch([] { return hasOldPrices(kFleetList); }, requestFleetList,
                           {popup, &VeskFleetAlertPopup::fill});
    popups().addModalPopup(popup);
}

void VeskFleetAlertPopup::bind(Binder& layout)
{
    BIND(layout, mTitle, mTitleSub, mShipNum, mGoldNum, mEnergyNum, mLeaderControl, mLeaderControlTxt, mButtonConfirm,
         mButtonCancel);
    layout.button("onButtonConfirmClicked", this, &VeskFleetAlertPopup::onButtonConfirmClicked);
    layout.button("onButtonCancelClicked", this, &VeskFleetAlertPopup::onCloseClicked);
    layout.button("onCloseClicked", this, &VeskFleetAlertPopup::onCloseClicked);
}

int64_t VeskFleetAlertPopup::surplus() const
{
    // With 120 ships and a cap of 80, 40 have to go. A disband has cap 0, so the result is all
    // 120.
    return Fleet(kFleetList, mSlot).ships() - mShipCap;
}

void VeskFleetAlertPopup::fill()
{
    const Fleet fleet(kFleetList, mSlot);
    mShipNum->setText(filledInOrder("%d %s %s", {surplus(), term("ship_unit"), term("msg_ship_disband")}));
    // The stored reward is for one ship: 40 ships at 5 gold each show 200.
    mGoldNum->setText(number_format(surplus() * fleet("discard_reward.gold").integer()));
    mEnergyNum->setText(number_format(surplus() * fleet("discard_reward.mineral").integer()));
    setShown({mLeaderControl, mLeaderControlTxt}, assignsHero());
    // A disband keeps the titles and button texts that the layout brings.
    if (!assignsHero())
        return;
    mTitle->setText(term("popup_alert"));
    mTitleSub->setText(term("msg_hero_assign_low"));
    mLeaderControl->setText(filledInOrder("%d / %d %s", {mShipCap, fleet.ships(), term("ship_unit")}));
    setTitle(mButtonConfirm, term("button_assign"));
    setTitle(mButtonCancel, term("button_cancel_assign"));
}

void VeskFleetAlertPopup::onButtonConfirmClicked()
{
    if (isClosing() || mPrices.showsNewFirst())
        return;
    restButton(mButtonConfirm);
    // The surplus is already scrapped, so a second tap must skip the discard order and go straight
    // to the hero.
    if (mShipsGone) // only the hero has failed to come
        return nextStep();
    // A disband sends -1 in place of a count, while a surplus sends the exact number of ships.
    order("A05010", "/_content/equipment_discard.php",
          {{"f_id", mSlot}, {"num", assignsHero() ? surplus() : kWholeFleet}},
          {.ifLost = closeAndFetch(mScrapped), .done = {this, &VeskFleetAlertPopup::shipsScrapped}});
}

void VeskFleetAlertPopup::shipsScrapped()
{
    mShipsGone = true;
    playSound("sound_fleet_disband");
    afterNotices({this, &VeskFleetAlertPopup::nextStep});
}

void VeskFleetAlertPopup::nextStep()
{
    // The hero's post ends in close() whether it is done or its answer is lost, since the ships
    // are gone in both cases and the caller must hear of it.
    if (assignsHero())
        requestHeroPost(mHeroId, HeroPost::Fleet, Fleet(kFleetList, mSlot)("id").integer(),
                        {.ifLost = {this, &VeskFleetAlertPopup::close}, .done = {this, &VeskFleetAlertPopup::close}});
    else
        close();
}

void VeskFleetAlertPopup::closed()
{
    // After a lost discard answer the flag is still false, and mScrapped has been handed to
    // closeAndFetch instead. The flag keeps it from being run here as well.
    if (mShipsGone)
        mScrapped();
}
