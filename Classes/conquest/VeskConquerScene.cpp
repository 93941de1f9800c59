/*
 * Chooses and refreshes the pursuit's pages by the stored status, under one frame of tabs and item
 * amounts. fetchState asks the server, and its answer leads to refreshWith7700, which reads the
 * store, updates the amounts and shows the start page or the run. Code that calls refreshWith7700
 * directly must have stored the new state first. The shop tab takes a path of its own, with its
 * own request and with amounts read from the shop's record.
 */
#include "conquest/VeskConquerScene.h"

#include "conquest/ConquestRun.h"
#include "conquest/ending/VeskConquerRewardReceivePopup.h"
#include "core/Format.h"
#include "core/News.h"
#include "engine/layouts/Layout.h"
#include "kv/KvScreenEffectSpace.h"
#include "store/StoreApi.h"

void VeskConquerScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mEffectNode, mTabSubConquer, mTabSubShop, mAmount107, mAmount108);
    BIND_OPTIONAL(layout, mTabTitle);
    layout.button("onTabSubConquerClicked", this, &VeskConquerScene::fetchState);
    layout.button("onTabSubShopClicked", this, &VeskConquerScene::onTabSubShopClicked);
}

void VeskConquerScene::onEnter()
{
    // Taken before the base class enters, so it tells whether a run was on show when the scene was
    // left.
    const bool backToRun = page() && mode() == kRun;
    mMayGiveUp = true;
    FeatureScene::onEnter();
    if (backToRun) // a battle has left a new state in the store
        refreshWith7700();
    if (!mEffectNode)
        return;
    KvScreenEffectSpace::getInstance()->setRootNode(mEffectNode);
    KvScreenEffectSpace::getInstance()->playEffect();
}

void VeskConquerScene::onExit()
{
    KvScreenEffectSpace::getInstance()->removeRootNode();
    FeatureScene::onExit();
}

Node* VeskConquerScene::makePage(int mode)
{
    if (mode == kShop)
        return makeConquestShop({this, &VeskConquerScene::refreshItemWith7707});
    return readLayout(mode == kRun ? "ccb/war/VeskConquerMain2" : "ccb/war/VeskConquerStart2");
}

void VeskConquerScene::updateTab()
{
    chooseTab({mTabSubConquer, mTabSubShop}, mode() == kShop ? 1 : 0);
    setText(mTabTitle, "");
    showBack(false);
}

void VeskConquerScene::refreshWith7700()
{
    const int status = conquest::state("status").integer();
    refreshItemWith7700();
    // A negative status keeps the present mode. 0 and 1 give the start page, 2 to 4 the run, so a
    // lost run keeps its page until it has been given up.
    showPage(status < 0 ? mode() : status <= conquest::kFreeStart ? kStart : kRun);
}

void VeskConquerScene::refreshItemWith7700()
{
    showAmounts(conquest::owned(conquest::kBountyItem), conquest::owned(conquest::kTrophyItem));
}

void VeskConquerScene::refreshItemWith7707()
{
    showAmounts(conquest::ownedInShop(conquest::kBountyItem), conquest::ownedInShop(conquest::kTrophyItem));
}

void VeskConquerScene::showAmounts(int64_t bounty, int64_t trophies)
{
    setText(mAmount107, number_format(bounty));
    setText(mAmount108, number_format(trophies));
}

void VeskConquerScene::fetchState()
{
    conquest::requestState({this, &VeskConquerScene::refreshWith7700});
}

void VeskConquerScene::onTabSubShopClicked()
{
    requestPage(kShop, "A07707", "/_content/conquer_store_info.php");
}

void VeskConquerScene::findOutcome(const Exter& prize)
{
    const auto arrived = [this, prize] {
        refreshWith7700();
        // The new status decides: at kFreeStart or below the run is over and the prize is shown.
        // After a lost "go on" the run still has a status above that, and no prize appears.
        if (conquest::state("status").integer() <= conquest::kFreeStart)
            VeskConquerRewardReceivePopup::showStop(prize);
    };
    news().afterNotices({this, [this, arrived] { conquest::requestState({this, arrived}); }});
}
