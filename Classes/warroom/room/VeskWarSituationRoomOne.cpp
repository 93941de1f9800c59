/*
 * Shows the fleet at one war room position and passes taps to the room with the position's number.
 * The visibility of mActive doubles as the picking flag: setActive writes it and show reads it, so
 * setActive has to come first for the buttons to follow.
 */
#include "warroom/room/VeskWarSituationRoomOne.h"

#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "warroom/VeskWarSituationRoom.h"

namespace
{
constexpr float kPulseSeconds = 1.5f;
constexpr int kPulseOpacity = 150;
} // namespace

void VeskWarSituationRoomOne::bind(Binder& layout)
{
    mFace.bind(layout);
    BIND(layout, mBackButton, mButtonFleetProduct, mActive, mActiveHighlight);
    BIND_OPTIONAL(layout, mIconChange);
    setShown(mIconChange, false);
    layout.button("onBackButtonClicked", this, &VeskWarSituationRoomOne::onBackButtonClicked);
    layout.button("onButtonFleetProductClicked", this, &VeskWarSituationRoomOne::onButtonFleetProductClicked);
}

void VeskWarSituationRoomOne::standIn(VeskWarSituationRoom* room, int position)
{
    mRoom = room;
    mPosition = position;
}

void VeskWarSituationRoomOne::show(const Fleet& fleet)
{
    const bool picking = mActive->isVisible();
    mFace.show(fleet);
    // An empty position can be tapped only while picking, when a fleet may be put there.
    mBackButton->setEnabled(fleet.exists() || picking);
    mButtonFleetProduct->setVisible(fleet.exists() && !picking);
    // At 500 of 500 ships the button is off, at 499 it is on.
    mButtonFleetProduct->setEnabled(fleet.ships() < fleet.shipCap());
}

void VeskWarSituationRoomOne::setActive(bool active)
{
    mActive->setVisible(active);
    // enableActiveHighlight may have hidden the node. Without a pulse it stays unseen through its
    // opacity of 0.
    mActiveHighlight->setVisible(true);
    mActiveHighlight->stopAllActions();
    mActiveHighlight->setOpacity(0);
    if (active)
        mActiveHighlight->run(
            act::forever(act::sequence({act::fadeTo(kPulseSeconds, kPulseOpacity), act::fadeTo(kPulseSeconds, 0)})));
}

void VeskWarSituationRoomOne::onBackButtonClicked()
{
    if (mRoom)
        mRoom->slotTapped(mPosition);
}

void VeskWarSituationRoomOne::onButtonFleetProductClicked()
{
    if (mRoom)
        mRoom->showProductionPopup(mPosition);
}
