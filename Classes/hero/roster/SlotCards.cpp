/*
 * Fills in the two cards that follow the heroes in the own list, a free slot and a slot for sale.
 * Both learn their scene and their list through setSlot, which has to come before fill and the
 * taps that read them.
 */
#include "hero/roster/SlotCards.h"

#include "core/Dialogs.h"
#include "core/Offers.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void HeroSlotCard::setSlot(VeskHeroScene* scene, bool reserve)
{
    mScene = scene;
    mReserve = reserve;
}

void VeskHeroEmpty::bind(Binder& layout)
{
    BIND(layout, mIconPlus, mImage);
    layout.button("onButtonMiniBuyHeroClicked", this, &VeskHeroEmpty::onButtonMiniBuyHeroClicked);
}

void VeskHeroEmpty::fill()
{
    mIconPlus->setVisible(!mReserve);
    mImage->setVisible(mReserve);
}

void VeskHeroEmpty::onButtonMiniBuyHeroClicked()
{
    if (mReserve)
        commonPopup1({.body = term("msg_hero_reserve_guide")});
    else if (mScene)
        mScene->fetchThenShow(VeskHeroScene::kRecruitThisMonth);
}

void VeskHeroUnlock::bind(Binder& layout)
{
    layout.button("onButtonUnlockHeroClicked", this, &VeskHeroUnlock::onButtonUnlockHeroClicked);
}

void VeskHeroUnlock::onButtonUnlockHeroClicked()
{
    // The scene is told before the offer is requested. Without a scene the offer is still made.
    if (mScene)
        mScene->refreshAfterNewSlot();
    offers().send_A16013(mReserve);
}
