/*
 * Orders the missing ships of several fleets at once. fill() works out a single order from the
 * record and shows it with its energy, sendOrder() sends it, and storeShips() enters the result
 * fleet by fleet.
 */
#include "warroom/room/VeskWarSituationRoomMakeAllPopup.h"

#include "core/Features.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskWarSituationRoomMakeAllPopup::bind(Binder& layout)
{
    ShipOrderPopup::bind(layout);
    BIND(layout, mScaleNum);
    layout.button("onButtonCancelClicked", this, &VeskWarSituationRoomMakeAllPopup::close);
    layout.menu("onCloseClicked", this, &VeskWarSituationRoomMakeAllPopup::close);
}

void VeskWarSituationRoomMakeAllPopup::fill()
{
    features::tagForTutorial(mButtonShipProductionConfirm, 405, 415, -1);
    const ShipOrder order = orderForAll(mRecord);
    showOrder(order, true);
    mScaleNum->setText(filledInOrder("(%s : %d)", {term("ship_scale"), order.energy}));
}

void VeskWarSituationRoomMakeAllPopup::sendOrder()
{
    send("A05710", "//_content/produce_fleet_all.php");
}

void VeskWarSituationRoomMakeAllPopup::storeShips()
{
    // A slot without a hero is left as it is; the others are set to their full ship cap, not
    // raised by an amount.
    for (int slot = 0; slot < kPositions; ++slot)
        if (const Fleet fleet(mRecord, slot); fleet.hasHero())
            setShips(slot, fleet.shipCap());
}
