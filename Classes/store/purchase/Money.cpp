// The end of a purchase for money. It needs no list: the player may be anywhere by the time the server has answered.

#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/Purchases.h"
#include "core/Recharges.h"
#include "core/Reply.h"
#include "core/VeskPlatformModule.h"
#include "data/DataMarket.h"
#include "platform/TrackingKit.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/purchase/Results.h"
#include "store/purchase/VeskMarketShopDetailPopup.h"
#include "tabView/TabView.h"

#include <algorithm>

namespace
{
void complete(int code, bool doubled, const Callback<>& then)
{
    showCrystalResultPopup(code, doubled, then);
    const int cents = DataMarket::getDataByCode(code, "sale_price").number();
    tracking().trackPurchase(DataMarket::getDataByCode(code, "inappcode"), "USD", cents / 100.0,
                             moduleManager().getUID());
    platformModule().analyticPurchase(cents, code);
}

/// Open pages of the shop must show the price that will be taken.
void showNewPrices()
{
    if (TabView* shop = TabView::active())
        if (auto* list = dynamic_cast<VeskMarketShopDetail*>(shop->getCurNode()))
            list->refreshPrices();
    if (auto* question = popups().get<VeskMarketShopDetailPopup>())
        question->showPrice();
}
} // namespace

void features::finishPurchase(Node* page, int itemCode)
{
    complete(itemCode, false, {dynamic_cast<VeskMarketShopDetail*>(page), &VeskMarketShopDetail::updateData});
}

void features::receiveShopPrices(const Reply& reply)
{
    showNewPrices();
    Recharges& state = recharges();
    if (state.rechargeCode == 0)
        return;
    const int after = store("info.user.credit").integer();
    traceLine("crystal before=%d -> after=%d", state.rechargeCreditBefore, after);
    if (state.rechargeCreditBefore >= after)
        return state.waitQsdkRecharge(state.rechargeCode, 0);
    while (state.rechargeCode != 0 && state.rechargeCreditBefore < after) { // several may have arrived together
        state.rechargeTries = 0;
        const bool isFirst = std::exchange(state.rechargeBuy, 0) == 0;
        const int code = std::exchange(state.rechargeCode, 0), before = state.rechargeCreditBefore;
        platformModule().moduleFunc("javaIapBuyFinish");
        complete(code, isFirst, {});
        waitForNextRecharge();
        const int brought = DataMarket::getDataByCode(code, "amount").number() * (isFirst ? 2 : 1);
        state.rechargeCreditBefore = std::min(before + brought, after);
    }
}
