/*
 * Opens a popup around a single hero card, with a button whose caption and effect depend on the
 * purpose. The purpose is set before the popup is added, because fill takes the caption from it.
 */
#include "hero/cards/VeskHeroSmallPopup.h"

#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

VeskHeroSmallPopup* SharedPopups::heroSmallPopup(Node* owner, int kind)
{
    auto* popup = readLayout<VeskHeroSmallPopup>("ccb/hero/VeskHeroSmallPopup", owner);
    if (!popup)
        return nullptr;
    // Every kind other than kCommander is treated as a governor.
    popup->setPurpose(kind == VeskHeroOneSmall::kCommander ? VeskHeroOneSmall::kCommander
                                                           : VeskHeroOneSmall::kGovernor);
    popups().addModalPopup(popup);
    return popup;
}

void VeskHeroSmallPopup::bind(Binder& layout)
{
    BIND(layout, mVeskHeroOneSmall, mChangeHero);
    layout.menu("onCloseClicked", this, &VeskHeroSmallPopup::onCloseClicked);
    layout.button("onChangeHeroClicked", this, &VeskHeroSmallPopup::onChangeHeroClicked);
}

void VeskHeroSmallPopup::setPurpose(VeskHeroOneSmall::DataType purpose)
{
    mPurpose = purpose;
    mVeskHeroOneSmall->setSource(purpose);
}

void VeskHeroSmallPopup::showFleet(int index)
{
    // This changes the card's source but not mPurpose, so the caption and the button still follow
    // the last setPurpose.
    mVeskHeroOneSmall->setSource(VeskHeroOneSmall::kCommander, index);
    mVeskHeroOneSmall->updateData();
    fill();
}

void VeskHeroSmallPopup::fill()
{
    mVeskHeroOneSmall->setVisibleFrame(false);
    const bool governs = mPurpose == VeskHeroOneSmall::kGovernor;
    setTitle(mChangeHero, term(governs ? "button_planet_change_hero" : "button_fleet_change_hero"));
}

void VeskHeroSmallPopup::onChangeHeroClicked()
{
    // The callback runs before the popup is removed, while its members can still be relied on.
    if (mPurpose == VeskHeroOneSmall::kGovernor)
        mChangeGovernor();
    removeFromParent();
}
