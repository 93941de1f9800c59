/*
 * Runs an order for ships from its prices to the delivery. open() keeps the record's name and the
 * callbacks, and has old prices fetched again. The confirm button calls the subclass's
 * sendOrder(), and send() passes a request on with announceShips() as the next step. After the
 * announcement, nextStep() has the subclass store its ships before it tells the receiver, who can
 * then read them.
 */
#include "fleet/ShipOrderPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kProduction = 40;
}

void ShipOrderPopup::open(const std::string& record, const Callback<>& delivered, const Fetch& fetch)
{
    mRecord = record;
    mDelivered = delivered;
    mFetch = fetch;
    popups().addModalPopup(this);
    mPrices.refetch([this] { return hasOldPrices(mRecord); }, mFetch, {this, &ShipOrderPopup::showPrices});
}

void ShipOrderPopup::bind(Binder& layout)
{
    mCosts.bind(layout);
    // The labels must keep the order in which showOrder() lists the costs: action points, gold,
    // mineral, energy. The mineral amount thus goes to mCrystalNum.
    mCosts.bindAmounts(layout, {"mApNum", "mGoldNum", "mCrystalNum", "mEnergyNum"});
    BIND(layout, mShipProductionNum, mButtonShipProductionConfirm);
    layout.button("onButtonShipProductionConfirmClicked", this, &ShipOrderPopup::onButtonShipProductionConfirmClicked);
    layout.button("onCloseClicked", this, &ShipOrderPopup::close);
}

void ShipOrderPopup::showOrder(const ShipOrder& order, bool drawsEnergy)
{
    std::vector<Cost> costs{costOf({Reward::ActionPoints, order.ap}), goldCost(order.gold), mineralCost(order.mineral)};
    // Energy comes last, so leaving it out doesn't move the other rows.
    if (drawsEnergy)
        costs.push_back({"img/icon/i-r-energy.png", term("energy"), order.energy, freeEnergy()});
    mCosts.set(costs);
    mShipProductionNum->setText(std::to_string(order.ships));
}

void ShipOrderPopup::onButtonShipProductionConfirmClicked()
{
    if (isClosing() || mPrices.showsNewFirst())
        return;
    restButton(mButtonShipProductionConfirm);
    sendOrder();
}

void ShipOrderPopup::send(const std::string& request, const std::string& page, const std::vector<Argument>& arguments)
{
    // Holds its own copy of the record's name and counts all slots, the reserve included, so that
    // ships ordered for any of them raise the sum.
    const auto ships = [record = mRecord] {
        int64_t all = 0;
        for (int slot = 0; slot < slotCount(record); ++slot)
            all += Fleet(record, slot).ships();
        return all;
    };
    order(request, page, arguments,
          thenClose(this, mFetch, mDelivered, hasRisen(ships), {this, &ShipOrderPopup::announceShips}));
}

void ShipOrderPopup::setShips(int slot, int64_t ships) const
{
    const std::string fleet = Fleet::pathOf(mRecord, slot);
    setStore(fleet + ".number", Json::Int64{ships});
    // Fleet::reserve() is number minus number2, so writing 150 to both leaves a position without
    // reserve.
    if (slot < kPositions)
        setStore(fleet + ".number2", Json::Int64{ships});
}

void ShipOrderPopup::announceShips()
{
    announce({.kind = kProduction, .name = fleetName(), .then = {this, &ShipOrderPopup::nextStep}});
}

void ShipOrderPopup::nextStep()
{
    storeShips();
    mDelivered();
}
