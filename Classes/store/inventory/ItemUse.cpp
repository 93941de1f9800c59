/*
 * Carries the use of one item from its request to its last popup. requestItemUse picks the
 * endpoint, and onRecvUse shows either the draws of a random box or a single result, whose button
 * may lead on to the planet, the recruiting office, a new hero or the casket's popup. The result
 * steps read the yield from the store, so the answer must be stored before they run. Where the
 * player stays in the inventory, the reload is passed along to the end, so that the list shows the
 * new amounts.
 */
#include "store/inventory/ItemUse.h"

#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/Openers.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroScene.h"
#include "planet/VeskPlanetScene.h"
#include "popups/VeskActionPopup.h"
#include "reward/VeskRewardType1Popup.h"
#include "store/StoreApi.h"
#include "store/inventory/ItemResult.h"
#include "store/inventory/VeskMarketMyItem.h"
#include "store/prizes/VeskMarketActionTronPopup.h"

namespace
{
/// The hero scene's mode for the recruiting tab that takes this item.
int recruitingTabOf(int itemId)
{
    switch (itemId) {
    case 501:
    case 506:
        return VeskHeroScene::kRecruitNormal;
    case 502:
    case 503:
    case 507:
        return VeskHeroScene::kRecruitAdvanced;
    default:
        return VeskHeroScene::kRecruitThisMonth;
    }
}

/// The server needs a while to move the empire; then the game starts over at the title.
void warp()
{
    constexpr int kSteps = 10;
    waiting().showLoadingBar();
    waiting().setLoadingBarText(term("server_item_progress"));
    waiting().setLoadingBarPercent(0);
    // The count lives in the lambda, which is why it is mutable. The first call sets the bar to 10
    // percent and the tenth to 100; the eleventh hides it and goes to the title, hence kSteps + 1
    // below.
    const auto step = [done = 0](float) mutable {
        if (done++ < kSteps)
            return waiting().setLoadingBarPercent(100.0f * static_cast<float>(done) / kSteps);
        waiting().hideLoadingBar();
        moduleManager().goTitle();
    };
    // Bound to the waiting screen and not to the ItemUse, so the steps do not depend on the latter
    // living on.
    mainScheduler().schedule(Callback<float>(&waiting(), step), 1, kSteps + 1);
}
} // namespace

IfLost tellIfUsed(const Item& item, const Callback<>& reload)
{
    // The inventory may never have been opened; the reactor cells stand beside the action points.
    const auto owned = [item] {
        return item.id == Item::kApItemId ? store("info.resource.ap.num").number() : item.owned();
    };
    // The count is passed as a function, so that it can be taken again after the inventory has
    // been fetched. The lambda holds its own copy of the item, as the caller's may be gone by
    // then.
    return tellIfDone(
        &session(), requestInventory, hasFallen(owned), [reload] { tellUnseen(reload); }, {}, reload);
}

void features::useActionPointItem()
{
    // The top bar, which uses one, may stand over the inventory.
    const Callback<> reload(VeskMarketMyItem::current(), &VeskMarketMyItem::sendOwnItem);
    create<ItemUse>(Item::kApItemId, reload)->requestItemUse(false);
}

// --- Requests ---

void ItemUse::requestItemUse(bool all)
{
    const Argument item{"item_id", mItem.id};
    const Order use{.ifLost = tellIfUsed(mItem, mReload), .done = {this, &ItemUse::onRecvUse}};
    const auto leave = [] { moduleManager().goTitle(); }; // which asks where the empire is
    // -1 is the default id of an Item and stands for none; nothing is sent for it.
    if (mItem.id == -1)
        return;
    // The random box must be tested before the general case, or opening all of them would go out
    // as an ordinary use. The warp brings its own handlers: its success starts the loading bar
    // instead of showing a result.
    if (all && mItem.is(Item::kRandomBox))
        order("A14011", "/_content/item_use2.php", {item}, use);
    else if (all)
        order("A14010", "/_content/item_use.php", {item, {"option", 1}}, use);
    else if (mItem.is(Item::kGalaxyWarp))
        order("A01999", "/_content/warp_galaxy.php", {item}, {.ifLost = {this, leave}, .done = {this, warp}});
    else
        requestUseOfItem(mItem.id, use);
}

void ItemUse::onRecvUse(const Reply& reply)
{
    // The test looks at the item and not at the request, so a random box shows its draws whether
    // one or all were opened.
    if (!mItem.is(Item::kRandomBox))
        return showResult();
    reply.keepAs("C14011");
    showDraws();
}

void ItemUse::goHeroNew()
{
    // The scene changes only when the hero list has arrived, so the inventory stays on the stage
    // until then.
    requestHeroList({this, &ItemUse::onRecvHeroes});
}

void ItemUse::onRecvHeroes()
{
    replaceWithFeatureScene("VeskHeroScene", {.mode = recruitingTabOf(mItem.id)});
}

void ItemUse::goPlanet()
{
    replaceWithFeatureScene("VeskPlanetScene", {.mode = VeskPlanetScene::kNew});
}

// --- Results ---

/// A step for a popup to take; that keeps this alive meanwhile.
Callback<> ItemUse::then(void (ItemUse::*step)())
{
    return Callback<>(this, step).holding();
}

void ItemUse::showDraws()
{
    VeskRewardType1Popup* popup =
        sharedPopups().showRewardType1Popup(mItem.field("value").number(), {}, VeskRewardType1Popup::kItemDraws);
    if (!popup)
        return;
    popup->setTitleText(mItem.field("msg_result"));
    // The list is reloaded after the button, not while the draws are still being shown.
    popup->setButton0KCallback(then(&ItemUse::reloadAfterNotices));
}

void ItemUse::reloadAfterNotices()
{
    news().afterNotices(mReload);
}

void ItemUse::showResult()
{
    // Read once, so that the texts and the three element amounts below come from the same yield.
    const ItemYield yield;
    const ItemResult result(mItem, yield);
    if (!result.sound.empty())
        playSound(result.sound);
    VeskActionPopup* popup = sharedPopups().showActionPopup(result.form);
    if (!popup)
        return;
    popup->setActionData(result.image, result.title, result.text);
    if (result.form == ItemResult::kThreeElements)
        popup->setActionElement(yield.first, yield.second, yield.third);

    // The first four cases wait for the popup's button and then go elsewhere. The remaining kinds
    // have no further step, so their reload is started at once, with the popup still open.
    if (mItem.bringsPlanet())
        popup->setButton0KCallback(then(&ItemUse::goPlanet));
    else if (result.bringsNewHero)
        popup->setButton0KCallback(then(&ItemUse::showHeroReceivePopup));
    else if (mItem.type == Item::kHeroItem)
        popup->setButton0KCallback(then(&ItemUse::goHeroNew));
    else if (mItem.type == Item::kTronCasket)
        popup->setButton0KCallback(then(&ItemUse::showTronPopup));
    else
        reloadAfterNotices();
}

void ItemUse::showHeroReceivePopup()
{
    // Read from the store again, because this step runs after a touch, when the local yield of
    // showResult is gone. For a hero card the first number is the hero's id.
    const int hero = ItemYield().first;
    showHeroReceived(specialHeroRecord(hero, hero), mReload);
}

void ItemUse::showTronPopup()
{
    // The reload is handed on, so it is now up to the casket's popup when the list is fetched
    // again.
    VeskMarketActionTronPopup::show(store("C14010.tron"), true, mReload);
}
