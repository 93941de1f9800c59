#include "warroom/room/VeskWarSituationRoomMakeAllPopup.h"

#include "core/Format.h"
#include "core/HttpGet.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskWarSituationRoomMakeAllPopup::bind(Binder& layout)
{
    ShipOrderPopup::bind(layout);
    BIND(layout, mScaleNum);
}

void VeskWarSituationRoomMakeAllPopup::fill()
{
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
    for (int slot = 0; slot < kPositions; ++slot)
        if (const Fleet fleet(mRecord, slot); fleet.shipCap() > fleet.ships()) // a swapped hero may lead too many
            setStore(Fleet::pathOf(mRecord, slot) + ".number", Json::Int64{fleet.shipCap()});
}
