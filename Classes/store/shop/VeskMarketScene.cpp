#include "store/shop/VeskMarketScene.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/shop/VeskMarket.h"
#include "store/shop/VeskMarketShop.h"
#include "tabView/TabView.h"

#include <ctime>

namespace
{
constexpr int kCrystalShortage = 121;
constexpr int kItemShopTab = 2;
/// No time passes while the phone's store covers the game: one that has not shown by then never will.
constexpr float kStoreSilenceSeconds = 10;

std::string today()
{
    const std::time_t now = std::time(nullptr);
    std::tm date{};
    localtime_r(&now, &date);
    return format("%d%02d%02d", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday);
}
} // namespace

VeskMarketScene::VeskMarketScene(int openingCode, bool firstCrystal)
    : mOpeningCode(openingCode), mFirstCrystal(firstCrystal)
{
    setTag(kTag);
}

VeskMarketScene::~VeskMarketScene() = default;

VeskMarketScene* VeskMarketScene::running()
{
    return dynamic_cast<VeskMarketScene*>(runningScene());
}

void VeskMarketScene::bind(Binder& layout)
{
    layout.member("mVeskMainTop", mVeskMainTop);
    layout.member("mTabView", mTabView);
    layout.member("mMarketLimit", mMarketLimit);
}

bool VeskMarketScene::init()
{
    mRoot = readLayout<VeskMarket>("ccb/VeskMarket", this);
    if (!mRoot || !mTabView)
        return false;
    addChild(mRoot);
    mTabView->addTab(term("tab_package"), readLayout<Layer>("ccb/VeskMarketShopPackage"));
    mTabView->addTab(term("tab_crystal"), VeskMarketShopDetail::make(category::kCrystals));
    mTabView->addTab(term("tab_itemshop"), readLayout<Layer>("ccb/VeskMarketShop2"));
    return true;
}

void VeskMarketScene::onEnter()
{
    Scene::onEnter();
    setBonusImg(false);
    followOpeningCode();
    features::adoptTopBar(mVeskMainTop);
    updateChinaMarketLimitInfo();
}

/// Screens resume what a shortage has interrupted when they enter. The state store's offers of slots have no screen.
void VeskMarketScene::onExit()
{
    Scene::onExit();
    const auto resume = [](float) {
        if (!running() && common().shopPushObject.get() == &common())
            common().doShopReturnCallback(&common());
    };
    mainScheduler().once(Callback<float>(&common(), resume), 0);
}

void VeskMarketScene::followOpeningCode()
{
    if (mOpeningCode == 0)
        return;
    if (auto* itemShop = dynamic_cast<VeskMarketShop*>(mTabView->getTabNode(kItemShopTab)))
        itemShop->setOpeningCode(mOpeningCode, mFirstCrystal);
    if (mOpeningCode == kCrystalShortage)
        mTabView->onTab2Clicked(nullptr, ControlEvent::None);
    else
        mTabView->onTab3Clicked(nullptr, ControlEvent::None);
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
    const int most = setting("max_market_chn");
    if (settings().text("market_date") != today()) {
        settings().setText("market_date", today());
        settings().setNumber("market_left", most);
        setText(mMarketLimit, filled(term("market_limit_chn"), {{"{{num}}", most}}));
    }
    settings().flush();
    return settings().number("market_left", most);
}

int VeskMarketScene::decreaseChinaMarketLimitLeft(int purchases)
{
    const int left = getChinaMarketLimitLeft() - purchases;
    settings().setNumber("market_left", left);
    settings().flush();
    return left;
}

void VeskMarketScene::updateChinaMarketLimitInfo()
{
    setShown(mMarketLimit, false);
}
