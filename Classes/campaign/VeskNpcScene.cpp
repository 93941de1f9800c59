/*
 * Swaps three layouts in and out as pages of one scene: the world map, one zone's area map and the
 * raids. A tap on the first tab leads to the world map once the player's step has been put into
 * `explore()`, either from the store or after asking the server. Going back leads from an area map
 * to the world map, and from the other pages home.
 */
#include "campaign/VeskNpcScene.h"

#include "campaign/VeskExplore.h"
#include "campaign/map/VeskWorldMapArea.h"
#include "core/Server.h"
#include "core/StatusRecord.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kListTag = 1001, kAreaTag = 1003;
}

void VeskNpcScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mTabSub1, mTabSub2, mTabTitle);
    layout.button("onTabSub1Clicked", this, &VeskNpcScene::onTabSub1Clicked);
    layout.button("onTabSub2Clicked", this, &VeskNpcScene::onTabSub2Clicked);
}

void VeskNpcScene::attachArea(int zone)
{
    mZone = zone;
    showPage(kAreaMap);
}

Node* VeskNpcScene::makePage(int mode)
{
    // Indexed by `Mode`, so the order here has to follow the enum.
    constexpr const char* kLayouts[] = {"ccb/VeskWorldMapNew", "ccb/VeskWorldMapArea2", "ccb/VeskNpcRaid"};
    Node* page = readLayout(kLayouts[mode]);
    // The zone has to be there before the page enters, since its `fill` already draws it.
    if (auto* area = dynamic_cast<VeskWorldMapArea*>(page))
        area->zone = mZone;
    if (page)
        page->setTag(mode == kAreaMap ? kAreaTag : kListTag);
    return page;
}

void VeskNpcScene::updateTab()
{
    const auto* area = mode() == kAreaMap ? pageAs<VeskWorldMapArea>() : nullptr;
    chooseTab({mTabSub1, mTabSub2}, mode() == kRaids ? 1 : 0);
    showBack(true);
    setEnabled(mHome, true);
    // The zone comes from the page and not from `mZone`, which stays as it was when the area map's
    // arrows move on.
    setText(mTabTitle, area               ? explore().getZoneDataByID(area->zone, "title")
                       : mode() == kRaids ? term("sub_raid")
                                          : term("sub_explore"));
    setShown(mTabTitle, area); // the others are named by their tab
}

void VeskNpcScene::goBack()
{
    if (mode() == kAreaMap)
        attachWorldMap();
    else
        goHome();
}

void VeskNpcScene::onTabSub1Clicked()
{
    if (mode() != kRaids)
        return;
    if (store(kCampaignStep).exists()) { // the hub has heard of it
        // `onRecvProgress` reads the step from this entry, so the known one is copied there first.
        putStore(kCampaignStepOnMap, store(kCampaignStep).integer());
        onRecvProgress();
    } else {
        ask("A17000", "/_content//adventure_status.php", {}, {this, &VeskNpcScene::onRecvProgress});
    }
}

void VeskNpcScene::onTabSub2Clicked()
{
    if (mode() != kRaids)
        attachRaid();
}

void VeskNpcScene::onRecvProgress()
{
    explore().setProgress(store(kCampaignStepOnMap).integer());
    attachWorldMap();
}
