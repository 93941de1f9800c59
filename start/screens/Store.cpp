/*
 * Registers the ways to the store, the inventory, the prize popups and the drop event. Small
 * helpers each wrap one route: a shop by its code, a shop on a stage of its own, an item of the
 * inventory, or an event that the practice empire is first moved to. Registering runs nothing; the
 * work is done when a way is taken. A way that needs a certain empire prepares it first and goes
 * on in afterStatus, so that the screens open on the changed state.
 */
#include "practice/world/Store.h"

#include "bases/FeatureScene.h"
#include "core/Features.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"
#include "store/StoreApi.h"
#include "store/inventory/VeskInventoryScene.h"
#include "store/inventory/VeskMarketMyItem.h"
#include "store/shop/VeskMarketScene.h"
#include "tron/TronRecord.h"

namespace
{
/// Shows a shop that belongs in another feature's scene.
class ShopStage : public FeatureScene
{
public:
    // The default lets the scene be created without a maker, but makePage calls it unchecked, so a
    // stage that is to show a page needs one.
    explicit ShopStage(std::function<Node*()> make = {})
        : FeatureScene("ccb/showcase/ShopStage"), mMake(std::move(make))
    {
    }

private:
    Node* makePage(int) override { return mMake(); }

    std::function<Node*()> mMake;
};

void inStore(const std::string& name, int code, const Presses& presses = {})
{
    // The lambda copies the code and the presses, since it runs long after the arguments are gone.
    // The helpers below do the same.
    registerWayIn(name, [=] {
        features::pushShop(code);
        pressInTurn(presses);
    });
}

void onStage(const std::string& name, const std::function<Node*()>& make, const Presses& presses = {})
{
    registerWayIn(name, [=] {
        director().push(create<ShopStage>(make));
        pressInTurn(presses);
    });
}

void withItem(const std::string& name, int item)
{
    registerWayIn(name, [=] {
        pushFeatureScene("VeskInventoryScene");
        // The list exists only once the inventory has been shown, so the item is opened from
        // there. If no list of that type is found, nothing is opened.
        whenShown("VeskMarketMyItemOne", [=] {
            if (auto* list = dynamic_cast<VeskMarketMyItem*>(findNamed(runningScene(), "VeskMarketMyItem")))
                list->popupItemUse(item);
        });
    });
}

void inDropEvent(const std::string& name, const Presses& presses, int dust = 0)
{
    registerWayIn(name, [=] {
        constexpr int kCometDust = 109;
        prepareEmpire([=](Empire& empire) {
            // The event is moved to its running phase before the dust is added, and both are done
            // before the presses start. The default of 0 is for ways that only look at the event.
            kTimedEvents.skipTo(empire, kDropRuns);
            empire.addItem(kCometDust, dust);
        });
        afterStatus([=] { pressInTurn(presses); });
    });
}

/// The store of one who has bought every package that there is for him.
void afterBuyingAll(const std::string& name, int code)
{
    registerWayIn(name, [=] {
        prepareEmpire([](Empire& empire) {
            constexpr int kBeyondThePackages = 61; // those for a level can be bought again and again
            // The level is raised before the packages are bought up, so that buyUpPackages sees
            // the empire at level 61.
            empire.info()["level"]["cur"] = kBeyondThePackages;
            buyUpPackages(empire);
        });
        afterStatus([=] { features::pushShop(code); });
    });
}

void registerStore()
{
    inStore("VeskMarketScene", 0);
    inStore("VeskMarketShopCrystalOne", 121);
    // Code 0 opens the store without a certain shop, and the press then picks the tab.
    inStore("VeskMarketShop", 0, {"onTab3Clicked"});
    inStore("VeskMarketShopDetail", 108);
    inStore("VeskMarketShopDetailOne", 1001);
    registerWayIn("VeskMarketShopDetailStarterOne", [] {
        // The counterpart of afterBuyingAll: both open 10009, here with the bought packages
        // forgotten, so that one detail can be seen in both states.
        prepareEmpire(forgetPackages);
        afterStatus([] { features::pushShop(10009); });
    });
    inStore("VeskMarketShopDetailLevelOne", 10013);
    inStore("VeskMarketShopDetailEventPackOne", 10014);
    inStore("VeskMarketShopDetailInappPackOne", 10015);
    // The same shop as the level package above, taken one step further to its buying popup.
    inStore("VeskMarketShopDetailPopup", 10013, {"onBuyBtnClicked"});
    inStore("VeskMarketLDShopSkill", 1002);
    inStore("VeskMarketLDShopTrain", 0, {"onTab3Clicked", "onBackButton3Clicked"});
    afterBuyingAll("VeskMarketShopPackage-empty", 0);
    afterBuyingAll("VeskMarketShopDetailStarterOne-bought", 10009);
    onStage("VeskMarketMedalShop", makeMedalShop);
}

void registerInventory()
{
    registerWayIn("VeskInventoryScene", [] { pressInTurn({"onMenuInventoryClicked"}); });
    withItem("VeskMarketMyItemPopup", 121);
    withItem("VeskMarketMyItemPopup3btn", 132);
    withItem("VeskMarketMyItemPopup2btnCost", 124);
    withItem("VeskMarketMyItemPopup2btnExchange", 146);
}

void registerPrizes()
{
    // These popups are opened directly with fixed records, so no scene, purchase or prepared
    // empire comes first.
    registerWayIn("VeskMarketHeroInfoPopup", [] { showMarketHeroInfoPopup(39, true); });
    registerWayIn("VeskMarketTronInfoPopup", [] { showTronPreview(specialTronRecord(3)); });
    registerWayIn("VeskMarketActionHeroPopup", [] { showHeroReceived(specialHeroRecord(13)); });
    registerWayIn("VeskMarketActionTronPopup", [] { showTronReceived(specialTronRecord(3)); });
}

void registerExchanges()
{
    inDropEvent("VeskDropEventInfoPopup", {"onNotifyDropEventClicked"});
    // The exchange has to be affordable to get as far as the confirmation, so this way brings 500
    // dust where the one above has none.
    inDropEvent("VeskDropEventRewardPopup",
                {"onNotifyDropEventClicked", "ExchangeCell/onItemBtnClicked", "Popup2Full/mButton0"}, 500);
}

const AtStart kStoreWays([] {
    registerLayoutOwner<VeskMarketScene>("ccb/VeskMarket");
    registerLayoutOwner<VeskInventoryScene>("ccb/VeskInventory");
    registerLayoutOwner<ShopStage>("ccb/showcase/ShopStage");
    registerStore();
    registerInventory();
    registerPrizes();
    registerExchanges();
});
} // namespace
