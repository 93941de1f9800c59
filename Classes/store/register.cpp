/*
 * Ties the store to the rest of the game through names: scenes, layout classes and the hub's drop
 * event notice are registered under strings, and layouts or feature calls find them by those
 * strings. The registration is split into four functions that one static AtStart object calls
 * together. The functions after the namespace are the way in for other code, which gets a pushed
 * scene or a ready node without knowing the store's classes. A name here has to match the one in
 * the layout data exactly.
 */
#include "core/AtStart.h"
#include "core/Features.h"
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "store/StoreApi.h"
#include "store/chips/VeskMarketLDShopSkill.h"
#include "store/chips/VeskMarketLDShopTrain.h"
#include "store/exchange/ExchangeCell.h"
#include "store/exchange/ExchangeResultPopup.h"
#include "store/exchange/VeskConquerMarket.h"
#include "store/exchange/VeskDropEventInfoPopup.h"
#include "store/exchange/VeskLeagueMarket.h"
#include "store/inventory/VeskInventoryScene.h"
#include "store/inventory/VeskMarketMyItem.h"
#include "store/inventory/VeskMarketMyItemOne.h"
#include "store/inventory/VeskMarketMyItemPopup.h"
#include "store/medals/VeskMarketMedalShop.h"
#include "store/medals/VeskMarketMedalShopOne.h"
#include "store/prizes/VeskMarketActionHeroPopup.h"
#include "store/prizes/VeskMarketActionTronPopup.h"
#include "store/prizes/VeskMarketHeroInfoPopup.h"
#include "store/prizes/VeskMarketTronInfoPopup.h"
#include "store/products/VeskMarketShopCrystalOne.h"
#include "store/products/VeskMarketShopDetailLevelOne.h"
#include "store/products/VeskMarketShopDetailOne.h"
#include "store/products/VeskMarketShopDetailStarterOne.h"
#include "store/purchase/VeskMarketShopDetailPopup.h"
#include "store/shop/VeskMarket.h"
#include "store/shop/VeskMarketPackageBannerOne.h"
#include "store/shop/VeskMarketScene.h"
#include "store/shop/VeskMarketShop.h"
#include "store/shop/VeskMarketShopPackage.h"

namespace
{
void registerShop()
{
    // The opening's mode becomes the scene's opening code, so 121 leads to the crystal tab and a
    // number above 10000 to a package list. firstPurchase only matters for the title of the money
    // pack list.
    registerFeatureScene("VeskMarketScene", [](const SceneOpening& opening) -> Scene* {
        return create<VeskMarketScene>(opening.mode, opening.firstPurchase);
    });
    registerLayoutClass<VeskMarket>("VeskMarket");
    registerLayoutClass<VeskMarketShop>("VeskMarketShop");
    registerLayoutClass<VeskMarketShopPackage>("VeskMarketShopPackage");
    registerLayoutClass<VeskMarketPackageBannerOne>("VeskMarketPackageBannerOne");
    registerLayoutClass<VeskMarketShopDetail>("VeskMarketShopDetail");
    registerLayoutClass<VeskMarketShopDetailOne>("VeskMarketShopDetailOne");
    registerLayoutClass<VeskMarketShopCrystalOne>("VeskMarketShopCrystalOne");
    registerLayoutClass<VeskMarketShopDetailLevelOne>("VeskMarketShopDetailLevelOne");
    registerLayoutClass<VeskMarketShopDetailStarterOne>("VeskMarketShopDetailStarterOne");
    registerLayoutClass<VeskMarketShopDetailPopup>("VeskMarketShopDetailPopup");
    registerLayoutClass<VeskMarketLDShopSkill>("VeskMarketLDShopSkill");
    registerLayoutClass<VeskMarketLDShopTrain>("VeskMarketLDShopTrain");
    registerLayoutClass<VeskMarketMedalShop>("VeskMarketMedalShop");
    registerLayoutClass<VeskMarketMedalShopOne>("VeskMarketMedalShopOne");
}

void registerInventory()
{
    registerFeatureScene("VeskInventoryScene",
                         [](const SceneOpening&) -> Scene* { return create<VeskInventoryScene>(); });
    // The inventory's root has no behaviour of its own, so a plain Layer stands in for a special
    // class.
    registerLayoutClass<Layer>("VeskInventory");
    registerLayoutClass<VeskMarketMyItem>("VeskMarketMyItem");
    registerLayoutClass<VeskMarketMyItemOne>("VeskMarketMyItemOne");
    registerLayoutClass<VeskMarketMyItemPopup>("VeskMarketMyItemPopup");
}

void registerPrizes()
{
    registerLayoutClass<VeskMarketHeroInfoPopup>("VeskMarketHeroInfoPopup");
    registerLayoutClass<VeskMarketTronInfoPopup>("VeskMarketTronInfoPopup");
    registerLayoutClass<VeskMarketActionHeroPopup>("VeskMarketActionHeroPopup");
    registerLayoutClass<VeskMarketActionTronPopup>("VeskMarketActionTronPopup");
}

// Decides whether the hub shows the notice. Only 1 and 2 count as running; 3, which openDropEvent
// treats as over, and every other number keep it off.
bool isDropEventOn()
{
    const int status = store("dropevent.status").integer();
    return status == 1 || status == 2;
}

// Asks the server first and opens the popup from the reply, so that it is filled from fresh data.
// The status is tested again at that point through kOver, since the event may have ended after the
// hub last looked. The lambda holds the hub by reference and must therefore not outlive it.
void openDropEvent(Node& hub)
{
    constexpr int kOver = 3;
    ask("A02301", "/_content/drop_event_info.php", {},
        {&hub, [&hub] { showUnlessOver(hub, "ccb/VeskDropEventInfoPopup", kOver); }});
}

void registerExchanges()
{
    registerLayoutClass<VeskConquerMarket>("VeskConquerMarket");
    registerLayoutClass<VeskLeagueMarket>("VeskLeagueMarket");
    registerLayoutClass<VeskDropEventInfoPopup>("VeskDropEventInfoPopup");
    // The cells of all three exchanges share one class, so a change to ExchangeCell reaches the
    // conquest, league and drop event lists alike.
    for (const char* name : {"VeskConquerMarketOne", "VeskLeagueMarketOne", "VeskDropEventInfoOne"})
        registerLayoutClass<ExchangeCell>(name);
    // Two of the markets share a result popup as well, while the drop event has a class of its own
    // below.
    for (const char* name : {"VeskConquerMarketRewardPopup", "VeskLeagueMarketRewardPopup"})
        registerLayoutClass<ExchangeResultPopup>(name);
    registerLayoutClass<VeskDropEventRewardPopup>("VeskDropEventRewardPopup");
    registerHubNotice({.name = "DropEvent", .place = 5, .isOn = isDropEventOn, .open = openDropEvent});
}

// Constructed with the program's static objects, so no other code has to call the four functions.
// The lambda captures nothing and they take no arguments, so they depend on nothing that would
// have to be set up in this block first.
const AtStart kStore([] {
    registerShop();
    registerInventory();
    registerPrizes();
    registerExchanges();
});
} // namespace

// Sets only the mode and leaves the rest of the opening at its defaults. A code of 0 opens the
// store without choosing a tab or a list.
bool features::pushShop(int code)
{
    return pushFeatureScene("VeskMarketScene", {.mode = code});
}

Node* makeMedalShop()
{
    return readLayout("ccb/VeskMarketMedalShop");
}

// Reads the layout as its real type, because onCounted is not reachable through a plain Node. If
// the layout cannot be read, the callback is dropped and the caller gets null.
Node* makeConquestShop(const Callback<>& counted)
{
    auto* shop = readLayout<VeskConquerMarket>("ccb/VeskConquerMarket");
    if (shop)
        shop->onCounted = counted;
    return shop;
}

Node* makeLeagueShop()
{
    return readLayout("ccb/VeskLeagueMarket");
}
