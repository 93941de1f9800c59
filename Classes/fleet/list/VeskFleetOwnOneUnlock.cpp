/*
 * Sells a fleet slot in two steps: pressing the cell opens a question that states the price, and
 * its confirm button alone sends the order.
 */
#include "fleet/list/VeskFleetOwnOneUnlock.h"

#include "core/Dialogs.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/Fleet.h"

void VeskFleetOwnOneUnlock::bind(Binder& layout)
{
    layout.button("onBackButtonClicked", this, &VeskFleetOwnOneUnlock::onBackButtonClicked);
}

void VeskFleetOwnOneUnlock::onBackButtonClicked()
{
    commonPopup2({.body = term("msg_buy_fleet_slot"),
                  .title = term("popup_buy_fleet_slot"),
                  .costText = term("cost_slot_hero"),
                  .costs = {crystalCost(nextSlotPrice())},
                  .onButton0 = {this, &VeskFleetOwnOneUnlock::send_A05110}});
}

void VeskFleetOwnOneUnlock::send_A05110()
{
    // One callback serves both outcomes, because after a lost answer the client can't know whether
    // the slot was added.
    const Callback<> fetch{mOwner.get(), &VeskFleetOwn::sendFleetInfo};
    order("A05110", "/_content/add_fleet_slot.php", {}, {.ifLost = fetch, .done = fetch, .keep = false});
}
