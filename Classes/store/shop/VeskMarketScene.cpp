/*
 * Builds the store with its three tabs and leads the player to the place that the opening code
 * asks for. init() reads the frame and fills the tabs; each onEnter() then passes the code to the
 * item shop and picks a tab. Pages opened deeper in the store go through pushStorePage(), which
 * finds the scene by asking which one is running. The scene also locks the back key during a
 * payment and keeps the day's purchase count.
 */
#include "store/shop/VeskMarketScene.h"

#include "bases/Fill.h"
#include "core/DailyAllowance.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Offers.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/shop/VeskMarket.h"
#include "store/shop/VeskMarketShop.h"

namespace
{
// The one opening code that leads to the crystal tab; all others except 0 go to the item shop.
constexpr int kCrystalShortage = 121;
constexpr DailyAllowance kPurchases{"max_market_chn", "market_date", "market_left"};
/// No time passes while the phone's store covers the game: one that has not shown by then never will.
constexpr float kStoreSilenceSeconds = 10;
} // namespace

VeskMarketScene::VeskMarketScene(int openingCode, bool firstCrystal)
    : mOpeningCode(openingCode), mFirstCrystal(firstCrystal)
{
    setTag(tags::kShop);
}

VeskMarketScene::~VeskMarketScene() = default;

VeskMarketScene* VeskMarketScene::running()
{
    return dynamic_cast<VeskMarketScene*>(runningScene());
}

void VeskMarketScene::bind(Binder& layout)
{
    TabScene::bind(layout);
    BIND(layout, mMarketLimit);
}

bool VeskMarketScene::init()
{
    // Later methods use mRoot without a test, so a frame with any other root must fail here.
    mRoot = dynamic_cast<VeskMarket*>(readFrame("ccb/VeskMarket"));
    if (!mRoot)
        return false;
    // The order is fixed: kItemShopTab is 2, counted from 0, and followOpeningCode() opens the
    // second and third tab by position.
    mTabView->addTab(term("tab_package"), readLayout<Layer>("ccb/VeskMarketShopPackage"));
    mTabView->addTab(term("tab_crystal"), VeskMarketShopDetail::make(category::kCrystals));
    mTabView->addTab(term("tab_itemshop"), readLayout<Layer>("ccb/VeskMarketShop2"));
    return true;
}

void VeskMarketScene::onEnter()
{
    TabScene::onEnter();
    // Has to come after the root has entered, because VeskMarket::onEnter() turns the picture on.
    setBonusImg(false);
    followOpeningCode();
    updateChinaMarketLimitInfo();
}

void VeskMarketScene::onExit()
{
    TabScene::onExit();
    // Put on the main scheduler and bound to the offers, not to this scene, so that it runs
    // outside onExit() and does not need the scene any more.
    mainScheduler().once(Callback<float>(&offers(), &Offers::returnFromShop), 0);
}

void VeskMarketScene::followOpeningCode()
{
    if (mOpeningCode == 0)
        return;
    // The item shop reads the code in its own onEnter(), so it must have it before its tab is
    // opened.
    if (auto* itemShop = dynamic_cast<VeskMarketShop*>(mTabView->getTabNode(kItemShopTab)))
        itemShop->setOpeningCode(mOpeningCode, mFirstCrystal);
    if (mOpeningCode == kCrystalShortage)
        mTabView->onTab2Clicked();
    else
        mTabView->onTab3Clicked();
}

void VeskMarketScene::setBonusImg(bool visible)
{
    mRoot->showBonusImg(visible);
}

void VeskMarketScene::holdBackKey()
{
    mTabView->setKeysEnabled(false);
    scheduleOnce(&VeskMarketScene::releaseBackKey, kStoreSilenceSeconds);
}

void VeskMarketScene::releaseBackKey(float)
{
    mTabView->setKeysEnabled(true);
}

void pushStorePage(const std::string& title, Node* page)
{
    if (VeskMarketScene* scene = VeskMarketScene::running())
        scene->tabView()->setNewChild(title, page);
}

// --- The daily limit ---

int VeskMarketScene::getChinaMarketLimitLeft()
{
    // The text is written only when renew() reports true; the number returned is read in either
    // case.
    if (kPurchases.renew())
        setText(mMarketLimit, filled(term("market_limit_chn"), {{"{{num}}", kPurchases.left()}}));
    return kPurchases.left();
}

int VeskMarketScene::decreaseChinaMarketLimitLeft(int purchases)
{
    // Called for its effect alone: the allowance has to be renewed before the purchases are taken
    // from it.
    getChinaMarketLimitLeft();
    return kPurchases.take(purchases);
}

void VeskMarketScene::updateChinaMarketLimitInfo()
{
    setShown(mMarketLimit, false);
}
