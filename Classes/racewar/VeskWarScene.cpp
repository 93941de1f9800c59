/*
 * Moves the player between the pages of the race war, each known by one number that mode() holds.
 * open chooses the first page, and showFirstPage shows it, after a request if the opening wants
 * one. The back button and the war tab go through send_A07010, which asks for fresh figures before
 * it shows a page, while showRegion and the shop's tab switch at once. fill watches the region at
 * war and replaces a region's page that no longer fits.
 */
#include "racewar/VeskWarScene.h"

#include "core/RepeatBattle.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"
#include "racewar/board/VeskWarGoingRegion.h"
#include "racewar/map/VeskWarEndRegion.h"
#include "store/StoreApi.h"
#include "warroom/WarRoomApi.h"

namespace
{
// Kinds from kBoard on have to be multiples of ten, since rounding down must find them: kBoard + 2
// gives kBoard here and region 3 in regionOf. Smaller numbers are a kind by themselves.
int kindOf(int page)
{
    return page < VeskWarScene::kBoard ? page : page / 10 * 10;
}

int regionOf(int page)
{
    return page % 10 + 1;
}

int pageOfTheWar()
{
    const int region = racewar::regionAtWar();
    // Region 0 means that none is at war, and the map takes the board's place.
    return region ? VeskWarScene::kBoard + region - 1 : VeskWarScene::kMap;
}

template <class View> Node* readRegion(const std::string& layout, int region)
{
    auto* view = readLayout<View>(layout + std::to_string(region));
    if (view)
        view->region = region;
    return view;
}
} // namespace

void VeskWarScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mTabWar, mTabHonorShop);
    BIND_OPTIONAL(layout, mTabTitle);
    layout.button("onTabWarClicked", this, &VeskWarScene::onTabWarClicked);
    layout.button("onTabHonorShopClicked", this, &VeskWarScene::onTabHonorShopClicked);
}

void VeskWarScene::open(const SceneOpening& opening)
{
    setMode(opening.mode == racewar::kOnRegionAtWar ? pageOfTheWar() : kMap);
    mReloadOnEnter = opening.fetchesFirst;
}

void VeskWarScene::showFirstPage()
{
    if (mode() == kMap)
        repeatBattle().stopAutoWar(); // nothing is left to fight
    // The map is shown without a request, even when the opening asks for one.
    if (mReloadOnEnter && mode() != kMap)
        send_A07010(mode());
    else
        showPage(mode());
}

/// The war may move on while a region's page is open, or lies under another scene.
void VeskWarScene::fill()
{
    mRegion.watch(racewar::regionAtWar, {this, &VeskWarScene::fill});
    const int kind = kindOf(mode());
    const bool atWar = racewar::regionCode(regionOf(mode())) == racewar::kAtWar;
    // A board is left when its region is no longer at war, and an ended region's page when
    // fighting has begun there. Other kinds stay open, and before the first page there is nothing
    // to replace.
    if (page() && (kind == kBoard ? !atWar : kind == kEndedRegion && atWar))
        showPage(pageOfTheWar());
}

Node* VeskWarScene::makePage(int mode)
{
    switch (kindOf(mode)) {
    case kMap:
        return readLayout("ccb/war/VeskWarMain");
    case kBoard:
        return readRegion<VeskWarGoingRegion>("ccb/war/VeskWarGoingRegion", regionOf(mode));
    case kEndedRegion:
        return readRegion<VeskWarEndRegion>("ccb/war/VeskWarEndRegion", regionOf(mode));
    case kOpponents:
        return readLayout(format("ccb/war/VeskWarRecommend%d", regionOf(mode)));
    case kMedalShop:
        return makeMedalShop();
    default:
        return nullptr;
    }
}

void VeskWarScene::updateTab()
{
    // The war room is a mode for which makePage has no page, so the tabs and the back button stay
    // as they were.
    if (mode() == kWarRoom)
        return;
    const int kind = kindOf(mode());
    chooseTab({mTabWar, mTabHonorShop}, kind == kMedalShop ? 1 : 0);
    setShown(mTabTitle, false); // the tabs say it
    showBack(kind != kBoard && kind != kMedalShop);
    setTitle(mBack, term(kind == kMap ? "navi_main" : kind == kOpponents ? "navi_war_region" : "navi_war_main"));
}

void VeskWarScene::showRegion(int region)
{
    showPage((racewar::regionCode(region) == racewar::kAtWar ? kBoard : kEndedRegion) + region - 1);
}

void VeskWarScene::attack(int64_t empireId)
{
    if (kindOf(mode()) != kOpponents)
        return;
    repeatBattle().pauseAutoWar();
    // The page is captured before the mode changes to kWarRoom, so that leaving the war room
    // restores the same opponents' page with its region.
    const Callback<> left{this, [this, page = mode()] { setMode(page); }};
    if (openWarRoom({.type = kWarOfRaces, .targetId = empireId, .left = left}))
        setMode(kWarRoom);
}

void VeskWarScene::goBack()
{
    const int kind = kindOf(mode());
    // From the opponents any board will do: send_A07010 replaces it with the region that is at war
    // once the reply is in.
    if (kind == kMap || kind == kOpponents)
        send_A07010(kind == kMap ? pageOfTheWar() : kBoard);
    else if (kind == kBoard || kind == kEndedRegion)
        send_A07010(kMap);
}

void VeskWarScene::onTabWarClicked()
{
    send_A07010(pageOfTheWar());
}

void VeskWarScene::onTabHonorShopClicked()
{
    showPage(kMedalShop);
}

void VeskWarScene::send_A07010(int page)
{
    const auto show = [this, page] {
        // The reply may have moved the war to another region, so a board is looked up only now;
        // this can also end on the map, where automatic fighting is stopped.
        showPage(kindOf(page) == kBoard ? pageOfTheWar() : page);
        if (mode() == kMap)
            repeatBattle().stopAutoWar();
    };
    const auto refused = [this, show] {
        if (!this->page()) // back from a battle: old figures are better than an empty screen
            show();
    };
    requestRaceWar({this, show}, {.otherwise = {this, refused}});
}
