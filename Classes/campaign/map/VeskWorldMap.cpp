/*
 * Lays the zones out in a row and scrolls to the one the player has reached. After the notices it
 * starts what is due: the popup for a cleared zone and then the next story, or the first story for
 * a player at step 0. After a cleared zone the new step waits in `mClearStep` until
 * `showZoneScenario`, so the row is first drawn with the old progress.
 */
#include "campaign/map/VeskWorldMap.h"

#include "bases/Lists.h"
#include "campaign/CampaignPoints.h"
#include "campaign/VeskExplore.h"
#include "campaign/VeskNpcScene.h"
#include "campaign/map/VeskWorldMapZone.h"
#include "campaign/popups/VeskWarAreaClearPopup.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/StatusRecord.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"

namespace
{
constexpr int kMostZones = 49;
constexpr float kGap = 20, kBottom = 10, kScrollSeconds = 0.5f;
constexpr const char* kFirstStorySeen = "zone_scene";
} // namespace

void VeskWorldMap::bind(Binder& layout)
{
    BIND(layout, mScrollView);
}

void VeskWorldMap::fill()
{
    // A story's end redraws the row, which then shows the progress set by `showZoneScenario`.
    explore().worldMap = {this, &VeskWorldMap::updateData};
    updateData();
    if (explore().areaClearPending)
        news().afterNotices({this, &VeskWorldMap::showWarAreaClearPopup});
    else if (store(kCampaignStepOnMap).number() == 0 && settings().number(kFirstStorySeen) == 0)
        news().afterNotices({this, &VeskWorldMap::showFirstScenario});
}

void VeskWorldMap::updateData()
{
    const int reached = campaign::zoneOf(explore().progress());
    mScrollView->removeAllChildren();
    const Node* current = nullptr;
    float x = kGap;
    // Stops before the last zone, which has no points: with a `maxZoneId` of 11, zones 1 to 10 are
    // shown. When the files did not load it is 0 and the row stays empty.
    for (int id = 1; id < explore().maxZoneId && id <= kMostZones; ++id) {
        auto* zone = readLayout<VeskWorldMapZone>("ccb/VeskWorldMapZone2");
        if (!zone)
            break;
        zone->setPosition(x, kBottom);
        mScrollView->addChild(zone);
        zone->show(this, id, reached);
        x += zone->contentSize().width + kGap;
        if (id == reached)
            current = zone;
    }
    // `x` already includes the gap after the last zone. Two zones 100 wide would stand at 20 and
    // 140 and give a width of 260.
    mScrollView->setContentSize({x, mScrollView->contentSize().height});
    mScrollView->setOffset({});
    if (current)
        moveAreaToScreen(current);
}

void VeskWorldMap::moveAreaToScreen(const Node* zone)
{
    scrollToCell(mScrollView, zone, kGap, kScrollSeconds);
}

void VeskWorldMap::onZoneClicked(int zone)
{
    if (auto* scene = sceneAs<VeskNpcScene>())
        scene->attachArea(zone);
}

void VeskWorldMap::showFirstScenario()
{
    // Noted before the story starts, so that one broken off is not started again.
    settings().setNumber(kFirstStorySeen, 1);
    explore().processZoneSceneStep(true);
}

void VeskWorldMap::showWarAreaClearPopup()
{
    explore().areaClearPending = false;
    mClearStep = store(kCampaignStepOnMap).integer();
    auto* popup = readLayout<VeskWarAreaClearPopup>("ccb/VeskWarAreaClearPopup");
    // Without the popup nobody would press its button, and the progress would stay behind.
    if (!popup)
        return showZoneScenario();
    // The new step already lies in the next zone: if that is zone 4, zone 3 was cleared.
    popup->zoneName = explore().getZoneDataByID(campaign::zoneOf(mClearStep) - 1, "name");
    popup->setButton0KCallback(this, &VeskWorldMap::showZoneScenario);
    popups().addModalPopup(popup);
}

void VeskWorldMap::showZoneScenario()
{
    // Comes first, because the story is chosen by the current progress.
    explore().setProgress(mClearStep);
    explore().processZoneSceneStep(true);
}
