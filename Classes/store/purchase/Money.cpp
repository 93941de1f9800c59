// The end of a purchase for money. It needs no list: the player may be anywhere by the time the server has answered.

#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/VeskPlatformModule.h"
#include "data/DataMarket.h"
#include "platform/TrackingKit.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/purchase/Results.h"
#include "store/purchase/VeskMarketShopDetailPopup.h"
#include "store/shop/VeskMarketScene.h"
#include "store/shop/VeskMarketShop.h"
#include "tabView/TabView.h"

// The list, the shelves and the question are looked up afresh, and whichever isn't there is passed
// over. The question is sought outside the test for the shop, so it gets the new price even when
// no shop is active.
void features::showNewPrices()
{
    if (TabView* shop = TabView::active()) {
        if (auto* list = dynamic_cast<VeskMarketShopDetail*>(shop->getCurNode()))
            list->refreshPrices();
        if (auto* shelves = dynamic_cast<VeskMarketShop*>(shop->getTabNode(VeskMarketScene::kItemShopTab)))
            shelves->setSaleIcon();
    }
    if (auto* question = popups().get<VeskMarketShopDetailPopup>())
        question->showPrice();
}

// The page may be some other node than a product list; the cast then gives null, and updateData()
// is never bound to a foreign type.
void features::finishPurchase(Node* page, int itemCode, bool doubled)
{
    showCrystalResultPopup(itemCode, doubled,
                           {dynamic_cast<VeskMarketShopDetail*>(page), &VeskMarketShopDetail::updateData});
    // The price is stored in cents: 499 is tracked as 4.99, while the platform module gets the
    // whole number.
    const int cents = DataMarket::getDataByCode(itemCode, "sale_price").number();
    tracking().trackPurchase(DataMarket::getDataByCode(itemCode, "inappcode"), "USD", cents / 100.0,
                             moduleManager().getUID());
    platformModule().analyticPurchase(cents, itemCode);
}
