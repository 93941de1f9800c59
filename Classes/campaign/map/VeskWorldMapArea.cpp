/*
 * Draws one zone's points and takes a tapped one to the battle and back. A tap asks the server,
 * lets the notices pass, tells the point's story if one is due and then opens the enemy's popup,
 * whose attack leads to the war room. After a battle `fill` asks for the new step; if it lies in a
 * later zone the scene changes to the world map, otherwise this map is redrawn. `mMark` keeps the
 * progress last drawn, which the new step is compared with.
 */
#include "campaign/map/VeskWorldMapArea.h"

#include "campaign/CampaignPoints.h"
#include "campaign/VeskExplore.h"
#include "campaign/VeskNpcScene.h"
#include "campaign/popups/VeskWarEnemyInfoPopup.h"
#include "core/Features.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Server.h"
#include "core/StatusRecord.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "warroom/WarRoomApi.h"

using namespace campaign;

namespace
{
constexpr int kMostPoints = 20;
constexpr int kScreen = 502, kTargetGuide = 511;
/// The highest point whose story this device has shown.
constexpr const char* kStorySeen = "scene";
} // namespace

// Checks no range itself: `updateData` offers an arrow only where there is a zone to go to.
template <int Step> void VeskWorldMapArea::onZoneButtonClicked()
{
    zone += Step;
    updateData();
}

void VeskWorldMapArea::bind(Binder& layout)
{
    BIND(layout, mPointNode, mBackImage, mPrev, mNext, mZoneName, mEpisode, mRate);
    layout.button("onPrevClicked", this, &VeskWorldMapArea::onZoneButtonClicked<-1>);
    layout.button("onNextClicked", this, &VeskWorldMapArea::onZoneButtonClicked<1>);
}

void VeskWorldMapArea::fill()
{
    explore().areaMap = {this, &VeskWorldMapArea::scenarioToWorldMapArea};
    const bool afterBattle = std::exchange(explore().returnedFromBattle, false);
    // After a battle the first drawing still shows the old progress, and its points are replaced
    // when the answer comes. The repeat battle therefore gets its button only from a later
    // drawing.
    mRetargetPending = !afterBattle;
    updateData();
    if (afterBattle) {
        mRetargetPending = true;
        send_A17000();
    }
}

void VeskWorldMapArea::onExit()
{
    // Paused before the points go, since the repeat battle may have been given one of their
    // buttons.
    repeatBattle().pauseAutoWar();
    removePoints();
    Page::onExit();
}

// --- The map ---

void VeskWorldMapArea::updateData()
{
    setText(mZoneName, explore().getZoneDataByID(zone, "name2"));
    setText(mEpisode, explore().getZoneDataByID(zone, "name"));
    setImage(mBackImage, explore().getZoneDataByID(zone, "back_image"));
    if (auto* scene = sceneAs<VeskNpcScene>())
        scene->updateTab();

    // `placePoints` and `setMark` both read it, so it is renewed before them.
    mMark = explore().progress();
    placePoints();
    setMark();
    setOffered(mPrev, zone > 1);
    const DataText nextPoint = explore().getZoneDataByID(zone + 1, "area_start"); // the closing story has none
    // Leads no further than the zone reached: with the progress in zone 3, zone 2 has the arrow
    // and zone 3 does not.
    setOffered(mNext, zone < zoneOf(mMark) && zoneOf(mMark) <= explore().maxZoneId &&
                          explore().getPointNode(nextPoint.number()));
    resumeRepeatBattle();
    mWindow.watch([] { return windowSize().width; }, {this, &VeskWorldMapArea::updateData});
}

void VeskWorldMapArea::removePoints()
{
    mPointNode->removeAllChildren();
    mPoints.clear();
}

void VeskWorldMapArea::placePoints()
{
    removePoints();
    const int first = DataText(explore().getZoneDataByID(zone, "area_start")).number();
    // Both ends belong to the zone: 11 to 20 makes 10 points.
    const int count = DataText(explore().getZoneDataByID(zone, "area_end")).number() - first + 1;
    for (int index = 0; index < std::min(count, kMostPoints); ++index) {
        auto* point = readLayout<VeskWorldMapPoint>("ccb/VeskWorldMapPoint");
        if (!point)
            break;
        // Gives the point its place in the grid, which `connectTo` needs from both points below.
        point->setXmlData(this, first + index, explore().getPointNode(first + index));
        mPointNode->addChild(point);
        if (!mPoints.empty())
            mPoints.back()->connectTo(*point);
        mPoints.emplace_back(point);
    }
    // In a finished campaign `mMark` lies past the last point, so it can't tell a place in the
    // zone.
    const bool cleared = explore().isFinished() || zone < zoneOf(mMark);
    setText(mRate, format("%d / %d", cleared ? count : indexInZone(mMark), count));
}

void VeskWorldMapArea::setMark()
{
    for (const Ref<VeskWorldMapPoint>& point : mPoints) {
        const bool isNext = point->id() == mMark;
        point->setTarget(isNext);
        // When all is finished no point is next, and the zone's last one serves the tutorial
        // instead.
        if (isNext || (explore().isFinished() && point == mPoints.back()))
            features::tagForTutorial(point->button(), kScreen, kTargetGuide, -1);
    }
}

void VeskWorldMapArea::resumeRepeatBattle()
{
    if (!repeatBattle().autoWarOn)
        return;
    repeatBattle().resumeAutoWar();
    // The flag is used up only when the attacked point is found. In another zone it stays set
    // until the player turns to the right one.
    for (const Ref<VeskWorldMapPoint>& point : mPoints)
        if (point->id() == explore().attackAreaId && std::exchange(mRetargetPending, false))
            repeatBattle().setAutoWarTargetButton(point->button());
}

// --- To the battle ---

void VeskWorldMapArea::onPointClicked(int point)
{
    const auto begin = [this, point] {
        // Set after the story has started. If no overlay is showing by then, this is false and the
        // popup opens at once; otherwise `scenarioToWorldMapArea` opens it at the story's end.
        mEncounterPending = showPointScenario(point);
        if (!mEncounterPending)
            showEnemyInfoPopup();
    };
    const auto arrived = [this, begin] { news().afterNotices({this, begin}); };
    explore().attackAreaId = std::max(point, kFirstPoint);
    ask("A17001", "/_content//adventure_start.php", {{"area_id", point}}, {this, arrived});
}

bool VeskWorldMapArea::showPointScenario(int point)
{
    // Cleared points tell nothing, and the others tell their story once: with 12 stored, point 12
    // is skipped and 13 is told.
    if (point < mMark || settings().number(kStorySeen) >= point)
        return false;
    // Stored before the next check, so a story passed over during the repeat battle counts as seen
    // and is not told later.
    settings().setNumber(kStorySeen, point);
    if (repeatBattle().autoWarOn || !explore().hasSceneNode(point, 0))
        return false;
    explore().processSceneStep(true);
    // False when no overlay came up, since the caller would otherwise wait for an ending.
    return explore().hasExplore();
}

void VeskWorldMapArea::scenarioToWorldMapArea()
{
    // A story can also end with no encounter waiting; the flag then keeps the popup away.
    if (std::exchange(mEncounterPending, false))
        showEnemyInfoPopup();
}

void VeskWorldMapArea::showEnemyInfoPopup()
{
    if (auto* popup = readLayout<VeskWarEnemyInfoPopup>("ccb/VeskWarEnemyInfoPopup")) {
        popup->onAttack = {this, &VeskWorldMapArea::reserveWarSituationRoom};
        popups().addModalPopup(popup);
    }
}

void VeskWorldMapArea::goWarSituationRoom(float)
{
    repeatBattle().pauseAutoWar();
    // Only a cleared point can be repeated: with the progress at 8, point 7 can and point 8 can't.
    openWarRoom({.type = kWarAdventure, .repeatable = explore().attackAreaId < explore().progress()});
}

// --- Back from it ---

void VeskWorldMapArea::send_A17000()
{
    ask("A17000", "/_content//adventure_status.php", {}, {this, &VeskWorldMapArea::onRecvStatus});
}

void VeskWorldMapArea::onRecvStatus()
{
    const int step = store(kCampaignStepOnMap).integer();
    // Lets the scene's first tab use this step later without asking the server.
    putStore(kCampaignStep, step);
    checkWarAreaClearPopup(step);
}

void VeskWorldMapArea::checkWarAreaClearPopup(int newStep)
{
    if (auto* scene = sceneAs<VeskNpcScene>(); scene && zoneOf(newStep) > zoneOf(mMark)) {
        // Set before the page changes, as the world map's `fill` looks for it. The progress is
        // left alone here; the world map sets it after its popup.
        explore().areaClearPending = true;
        return scene->attachWorldMap();
    }
    explore().setProgress(newStep);
    updateData();
}
