#include "fleet/ShipOrderPopup.h"

#include "bases/RestButton.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kProduction = 40;
}

void ShipOrderPopup::open(const std::string& record, const Callback<>& delivered, const Callback<>& fetchAgain)
{
    mRecord = record;
    mDelivered = delivered;
    mFetchAgain = fetchAgain;
    popups().addModalPopup(this);
}

void ShipOrderPopup::bind(Binder& layout)
{
    mCosts.bind(layout);
    BIND(layout, mShipProductionNum, mButtonShipProductionConfirm);
    layout.button("onButtonShipProductionConfirmClicked", this, &ShipOrderPopup::onButtonShipProductionConfirmClicked);
    layout.button("onCloseClicked", this, &ShipOrderPopup::close);
}

void ShipOrderPopup::showOrder(const ShipOrder& order, bool drawsEnergy)
{
    std::vector<Cost> costs{costOf({Reward::ActionPoints, order.ap}), goldCost(order.gold), mineralCost(order.mineral)};
    if (drawsEnergy)
        costs.push_back({"img/icon/i-r-energy.png", term("energy"), order.energy, freeEnergy()});
    mCosts.set(costs);
    mShipProductionNum->setText(std::to_string(order.ships));
}

void ShipOrderPopup::onButtonShipProductionConfirmClicked()
{
    if (isClosing())
        return;
    restButton(mButtonShipProductionConfirm);
    sendOrder();
}

void ShipOrderPopup::send(const std::string& id, const std::string& address)
{
    HttpGet::getInstance()->send(id, address, this, &ShipOrderPopup::onRecvPacket, {.afterShop = afterShop});
}

void ShipOrderPopup::onRecvPacket(const Reply& reply)
{
    if (reply.isLost())
        return closeThen(mFetchAgain);
    if (!reply.isAnswer())
        return;
    mDone = true;
    close();
}

void ShipOrderPopup::closed()
{
    if (!mDone)
        return;
    const Callback<> next(this, &ShipOrderPopup::nextStep);
    VeskActionPopup* announcement = sharedPopups().showActionPopup(kProduction);
    if (!announcement)
        return afterNotices(next);
    announcement->setActionData("", fleetName());
    news().setPostProcessCallback(next);
}

void ShipOrderPopup::nextStep()
{
    storeShips();
    mDelivered();
}
