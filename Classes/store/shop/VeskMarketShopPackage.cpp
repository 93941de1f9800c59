/*
 * Fills the store's first tab with one banner for each list that has offers. The first onEnter()
 * asks for prices and builds the banners when the reply has come; later ones build them at once.
 * createList() also watches the codes on offer and is called back to build the strip anew. If
 * nothing is on offer, a message takes the place of the banners.
 */
#include "store/shop/VeskMarketShopPackage.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Calendar.h"
#include "core/Features.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "store/shop/VeskMarketPackageBannerOne.h"
#include "store/shop/VeskMarketScene.h"
#include "tabView/TabView.h"

namespace
{
constexpr float kGap = 30;

// Gathers the package codes of all banner lists in a fixed order, as the state that mOffers
// watches. A package that comes or goes changes the result.
std::vector<int> packagesOnOffer()
{
    std::vector<int> codes;
    for (int list = category::kBeginnerBanner; list <= category::kLevelBanner; ++list)
        for (const Offer& offer : offersOf(list))
            codes.push_back(offer.code());
    return codes;
}
} // namespace

void VeskMarketShopPackage::bind(Binder& layout)
{
    BIND(layout, mScroll, mMsg, mCrystalButton);
}

void VeskMarketShopPackage::onEnter()
{
    Layer::onEnter();
    // Hidden at first, so that the message does not appear while the prices are still on their
    // way.
    showNoPackage(false);
    if (VeskMarketScene* scene = VeskMarketScene::running())
        features::tagForTutorial(scene->tabView()->getTabButton(VeskMarketScene::kItemShopTab), 602, 643, 0);
    // Reads and clears the flag in one step, so only the first entry sends the request.
    if (std::exchange(mNeedsPrices, false))
        requestPrice();
    else
        createList();
}

void VeskMarketShopPackage::onExit()
{
    // The banners are made anew on each entry, so the old ones must not stay in the strip.
    mScroll->removeAllChildren();
    Layer::onExit();
}

void VeskMarketShopPackage::requestPrice()
{
    requestShopPrices({this, &VeskMarketShopPackage::onRecvPacket});
}

void VeskMarketShopPackage::onRecvPacket()
{
    features::showNewPrices(); // the opening code has opened a list meanwhile, with those of the last visit
    createList();
}

void VeskMarketShopPackage::createList()
{
    mOffers.watch(packagesOnOffer, {this, &VeskMarketShopPackage::createList});
    std::vector<VeskMarketPackageBannerOne*> banners;
    for (int list = category::kBeginnerBanner; list <= category::kLevelBanner; ++list) {
        // Null for a list without offers, which then leaves no gap in the strip.
        auto* banner = VeskMarketPackageBannerOne::make(list);
        if (banner)
            banners.push_back(banner);
    }
    placeStrip(mScroll, {banners.begin(), banners.end()}, {.gap = kGap, .centred = true, .firstOnTop = true});
    showNoPackage(banners.empty());
    openFocusedPackage(banners);
}

/// The hub's package notice leads straight to its package.
void VeskMarketShopPackage::openFocusedPackage(const std::vector<VeskMarketPackageBannerOne*>& banners)
{
    const int code = calendar().packageBannerTarget;
    for (VeskMarketPackageBannerOne* banner : banners) {
        if (code > 0 && banner->getPackageIndex(code) >= 0) {
            banner->openList();
            break;
        }
    }
    // Cleared even when no banner has the package, so that an old target cannot open a list at a
    // later visit.
    calendar().packageBannerTarget = 0;
}

void VeskMarketShopPackage::showNoPackage(bool shown)
{
    setShown(mMsg, shown);
    setShown(mCrystalButton, shown);
    setEnabled(mCrystalButton, false);
}
