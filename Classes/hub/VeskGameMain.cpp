/*
 * Runs the hub's screen. Each entry loads or reuses the menus, dresses them, fills them from the
 * state store and starts the timers. From then on updateScrollbar ties the background and the
 * tutorial guide to the centre menu, while processTutorialMissionOne, run once per entry, picks
 * what greets the player. Both ways into the race war pass through zoomIntoWarMap, whose timeline
 * must end before openWar pushes the scene.
 */
#include "hub/VeskGameMain.h"

#include "bases/Fill.h"
#include "bridge/LocalPush.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Stage.h"
#include "core/Tags.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "hub/EmpireFigures.h"
#include "hub/HubNeeds.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMainPackage.h"
#include "hub/VeskMainScene.h"
#include "kv/KvTween.h"
#include "kv/KvUIBackground.h"
#include "kv/KvUICore.h"
#include "kv/KvUIObserver.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"
#include "racewar/VeskWarMiniMap.h"
#include "racewar/WarStatus.h"
#include "startup/StartRecord.h"

#include <climits>
#include <utility>

namespace
{
constexpr int kWarButtonGuide = 7;
constexpr int kObserverTag = 0, kZoomingMenuTag = 100;
constexpr float kFirstSeconds = 3; // without touches
constexpr float kArrowX = 500;     // where the menu brings the guide's arrow
} // namespace

VeskGameMain* VeskGameMain::current()
{
    auto* scene = dynamic_cast<VeskMainScene*>(stage().mainScene.get());
    return scene ? scene->hub() : nullptr;
}

VeskGameMain::VeskGameMain()
{
    setTouchPriority(INT_MIN + 2);
}

VeskGameMain::~VeskGameMain() = default;

bool VeskGameMain::init()
{
    setKeysEnabled(true);
    return true;
}

void VeskGameMain::bind(Binder& layout)
{
    BIND(layout, mKingdomNameLabel, mDailyEventNode, mDailyEvent, mShieldNode, mShieldTime, mLeftMenuContents,
         mLeftMenuScroll, mScrollViewTop, mScrollViewCenter, mGameMainPackage);
    BIND_OPTIONAL(layout, mVeskWarMiniMap);
    layout.button("onNotifyTutorialMissionClicked", this, &VeskGameMain::onNotifyTutorialMissionClicked);
    layout.button("onWarRoomClicked", this, &VeskGameMain::onWarRoomClicked);
    mMenus.bind(layout);
    mNotices.bind(layout);
    mBoard.bind(layout);
}

// --- Entering and leaving ---

void VeskGameMain::onEnter()
{
    setTouchEnabled(true);
    // Cleared on each entry, because the same hub comes back after a feature's scene; setReadyMain
    // sets it again a second later.
    mbMainReady = false;
    // Set early, because VeskMainTop::onEnter reads it to choose between its two looks.
    KvUIComp::IsOnMainHQ = true;
    Layer::onEnter();
    loadContent("ccb/VeskGameMain3_Top", mTopContent, mScrollViewTop);
    loadContent("ccb/VeskGameMain3_Center", mCenterContent, mScrollViewCenter);
    // mbIsFirstEnter still holds here, since only the scheduled processTutorialMissionOne clears
    // it.
    waiting().disableTouchForAWhile(mbIsFirstEnter ? kFirstSeconds : 0.5f);
    mMenus.dressMenus();
    dressWarMap();
    decorate();
    updateData();
    arrangeMenus();

    schedule(&VeskGameMain::updateScrollbar);
    // A delay of 0 still goes through the scheduler, so the mission, reward or board opens only
    // after onEnter has finished setting up the menus.
    scheduleOnce(&VeskGameMain::processTutorialMissionOne, 0);
    scheduleOnce(&VeskGameMain::setReadyMain, 1);
    if (mScrollViewTop->isShown() || mScrollViewCenter->isShown()) {
        startRecord().waits(); // a player may only glance at his hub
        mainScheduler().once(Callback<float>(&startRecord(), [](float) { startRecord().plays(); }), kFirstSeconds);
    } else {
        startRecord().mustGoOn(); // it leads nowhere
    }
    if (mGameMainPackage->isVisible())
        mGameMainPackage->refreshBanner();
    if (std::exchange(mbReserveFriendReferral, false))
        features::goFriendReferral();
}

void VeskGameMain::onExit()
{
    KvUIComp::IsOnMainHQ = false;
    unschedule(&VeskGameMain::updateScrollbar);
    // updateScrollbar gives the speech the hub's observer on every tick, so that is stopped first
    // and the link then taken back. Otherwise the speech would go on reporting to a hub that has
    // left the stage.
    if (VeskTutorialMissionMent* speech = tutorial().getTutorialMissionMent())
        speech->setEventDelegator(nullptr);
    Layer::onExit();
}

void VeskGameMain::loadContent(const char* layout, Ref<Node>& content, ScrollView* view)
{
    // The layout is read once; later entries put the same content back into the view.
    if (!content)
        content = readLayout(layout, this);
    if (!content)
        content = create<Node>(); // a hub without these menus is better than none
    view->setContainer(content);
}

void VeskGameMain::dressWarMap()
{
    if (!mVeskWarMiniMap)
        return;
    tutorial().setTutorialMissionParam(mVeskWarMiniMap->mWarButton, HubMenus::kTutorialScreen, kWarButtonGuide, -1);
    mVeskWarMiniMap->mConflictZoneText->setVisible(false);
    mVeskWarMiniMap->setOwner(this);
}

void VeskGameMain::decorate()
{
    // A view that is still there is only adjusted and plays its intro; otherwise it is built. The
    // observer is looked up afterwards, as it may be just made.
    if (KvUICore::getUI(kView, this)) {
        KvUICore::adjust(kView);
        KvUICore::intro(kView);
    } else {
        KvUICore::cook(kView, this);
    }
    if (KvUIObserver* relay = observer())
        relay->setDelegateCallFunc(this, &VeskGameMain::onUIObserverCallFuncDelegate);
}

// The decorations go with their view, which the way back to the title clears: they are looked up, never kept.
KvUIBackground* VeskGameMain::background() const
{
    return KvUICore::getUI<KvUIBackground>(kView, this);
}

KvUIObserver* VeskGameMain::observer() const
{
    return KvUICore::getUI<KvUIObserver>(kView, childByTag(kObserverTag));
}

void VeskGameMain::arrangeMenus()
{
    // The contents move only if they are not in the container yet. The Ref keeps them alive while
    // they have no parent.
    if (mLeftMenuContents->parent() != mLeftMenuScroll->container()) {
        mLeftMenuContents->removeFromParent(false);
        mLeftMenuScroll->removeAllChildren();
        mLeftMenuScroll->addChild(mLeftMenuContents);
    }
    // The size has to be set before the offset, whose lowest value depends on how large the
    // content is.
    mLeftMenuScroll->setContentSize(mLeftMenuContents->contentSize());
    mLeftMenuContents->setAnchor(0, 0);
    mLeftMenuContents->setPosition(0, 0);
    mLeftMenuScroll->setOffset({0, mLeftMenuScroll->lowestOffset().y});

    runTimeline("main_appear");
    if (mScrollViewCenter->tag() == kZoomingMenuTag) {
        // A zoom left over from the last entry would pull against the new one, so it is stopped
        // before the scale goes back to 1.2.
        mScrollViewCenter->stopAllActions();
        mScrollViewCenter->setScale(1.2f);
        KvTween::ZoomTo(mScrollViewCenter, 1, 0.05f, 1);
    }
}

// --- The background and the tutorial guide follow the menu ---

void VeskGameMain::updateScrollbar(float)
{
    if (KvUIBackground* headquarters = background())
        headquarters->setViewScroll(mScrollViewCenter->offset().x, 0);
    // Handed over on each tick, because a speech can begin at any moment while the hub is shown.
    if (VeskTutorialMissionMent* speech = tutorial().getTutorialMissionMent(); speech && observer())
        speech->setEventDelegator(observer());
    if (mbMainReady)
        followArrow();
}

/// A speech that ends brings its arrow into sight; one that comes without a speech may lie beyond the menu's edge.
void VeskGameMain::followArrow()
{
    Node* arrow = tutorial().getTutorialMissionArrow();
    const float width = mScrollViewCenter->viewSize().width;
    // The same arrow at the same width has been dealt with, so the player may scroll away from it
    // without being pulled back. The pair is recorded even while a speech is shown; the scroll is
    // then left to onUIObserverCallFuncDelegate.
    if (arrow == mFollowedArrow.get() && width == mFollowedIn)
        return;
    mFollowedArrow = arrow;
    mFollowedIn = width;
    if (arrow && !tutorial().hasTutorialMissionMent() && ScrollView::around(arrow) == mScrollViewCenter)
        scrollToArrow(arrow);
}

void VeskGameMain::scrollToArrow(const Node* arrow)
{
    // Moves the menu by the distance between the arrow and x 500. With the offset at -100 and the
    // arrow at 900 the wanted offset is -500; if the lowest is -300, it stops there. An arrow at
    // 200 would want 200 and gets 0. Zero is applied last, so it also wins when the lowest offset
    // is positive.
    const float wanted = mScrollViewCenter->offset().x + kArrowX - arrow->toWorld({}).x;
    mScrollViewCenter->setOffset({std::min(std::max(wanted, mScrollViewCenter->lowestOffset().x), 0.0f), 0}, 0.8f);
}

void VeskGameMain::onUIObserverCallFuncDelegate(Object* sender)
{
    const auto* relay = dynamic_cast<KvUIObserver*>(sender);
    if (!relay)
        return;
    // Any event other than kShown is taken as the end of the speech. The menu then goes to the
    // arrow if there is one, else back to the place noted when the speech began.
    const bool speaks = relay->mEventId == VeskTutorialMissionMent::kShown;
    if (speaks) {
        mMenuPlace = mScrollViewCenter->offset().x;
        mScrollViewCenter->setOffset({0, 0}, 0.2f);
    } else if (const Node* arrow = tutorial().getTutorialMissionArrow()) {
        scrollToArrow(arrow);
    } else {
        mScrollViewCenter->setOffset({mMenuPlace, 0}, 0.5f);
    }
    if (KvUIBackground* headquarters = background())
        headquarters->enableCommander(!speaks);
}

void VeskGameMain::processTutorialMissionOne(float)
{
    const bool isFirst = std::exchange(mbIsFirstEnter, false);
    // Only one thing takes the screen: a tutorial mission comes before a war reward, and the
    // reward before the board. The board's own branch returns, so the loading at the end is for
    // first entries on which something else came first.
    if (notice::isTutorialMissionOn()) {
        announceTutorialMission();
    } else if (store("info.rws.reward").integer() > 0) {
        touches().beforePress(this);
        openHubNotice("Reward", *this);
    } else if (isFirst && !startRecord().followsFailure()) { // it may have been one of the board's pictures
        touches().beforePress(this);
        return news().afterNotices({this, [this] { mBoard.onNotifyAnnouncementClicked(); }});
    }
    // Where something else has the player's attention, the board only lights its notice.
    if (isFirst)
        mBoard.loadAndShowAnnouncement();
}

void VeskGameMain::announceTutorialMission()
{
    const int mission = store("info.tutorial_mission.id").integer();
    // The id is stored only while a tutorial mission is on, since the exchange stands behind the
    // test. Mission 5 after 4 is announced; 5 again is not.
    if (notice::isTutorialMissionOn() && std::exchange(mLastTutorialMissionId, mission) != mission)
        onNotifyTutorialMissionClicked();
}

void VeskGameMain::onNotifyTutorialMissionClicked()
{
    mLastTutorialMissionId = store("info.tutorial_mission.id").integer(); // told now, not again at the next visit
    if (tutorialState() == TutorialState::Complete)
        tutorial().showTutorialMissionPopup(this);
    else
        tutorial().startThisTutorialMission(true);
}

// --- What it shows ---

void VeskGameMain::updateData()
{
    mKingdomNameLabel->setText(std::to_string(ownEmpireId()) + " : " + ownEmpireName());
    shrinkToFit(mKingdomNameLabel);
    setShown({mDailyEventNode, mDailyEvent, mShieldTime}, false);
    mMenus.updateData();
    mGameMainPackage->updatePackageNotify();
    mNotices.updateNotify();
}

void features::refreshHubNotices()
{
    VeskGameMain* hub = VeskGameMain::current();
    // A hub covered by a feature is left alone, because onEnter calls updateData when the player
    // returns.
    if (hub && hub->isRunning())
        hub->updateData();
}

void VeskGameMain::updateShield()
{
    mShieldClock.watch(kServerTime, {this, &VeskGameMain::showShieldTime});
}

void VeskGameMain::showShieldTime(int)
{
    const int64_t left = boosterLeft("peace");
    setShown({mShieldNode, mShieldTime}, left > 0);
    mShieldTime->setText(waitText(left));
}

// --- The race war. Both buttons are silent, since they do nothing in the first second ---

void VeskGameMain::onWarRoomClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    zoomIntoWarMap(racewar::kOnMap);
}

void VeskGameMain::onWarButtonClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    waiting().disableTouchForAWhile(1);
    // Without a region at war the click ends here. Otherwise the zoom waits for the request's
    // callback, whereas onWarRoomClicked zooms at once.
    if (racewar::regionAtWar())
        requestRaceWar({this, [this] { zoomIntoWarMap(racewar::kOnRegionAtWar); }});
}

void VeskGameMain::zoomIntoWarMap(int moveMode)
{
    // The callback has to be in place before the timeline starts, since timelineEnded runs
    // whatever it finds there.
    mOnZoomedIn = {this, [this, moveMode] { openWar(moveMode); }};
    runTimeline("minimap_zoomin");
    waiting().disableTouchForAWhile(0.4f);
}

void VeskGameMain::timelineEnded(const std::string& name)
{
    // The callback is taken out before it runs, so one zoom opens the war once and a callback set
    // meanwhile is not lost.
    if (name == "minimap_zoomin")
        std::exchange(mOnZoomedIn, {})();
}

void VeskGameMain::openWar(int moveMode)
{
    // Ends the touch block of zoomIntoWarMap. If the scene can't be pushed, the hub stays and
    // main_appear brings its menus back.
    waiting().enableTouch();
    if (!pushFeatureScene("VeskWarScene", {.mode = moveMode}))
        runTimeline("main_appear");
}

// --- Back key and quitting ---

bool VeskGameMain::backPressed()
{
    keyBackClicked();
    return true;
}

void VeskGameMain::keyBackClicked()
{
    // The key serves one thing per press, from the front: the web notice, then an exploration
    // event that may forbid it, then the front popup. Quitting is offered only when none of them
    // took it.
    if (platformModule().mWebNoticeShown)
        return platformModule().hideWebNotice();
    Node* event = popups().getPopup(tags::VeskExploreEventPopup);
    if (event && !popups().hasPopup(tags::kError)) { // an error over its turn can be closed
        const bool allowed = features::exploreEventAllowsBackKey(event);
        traceLine("POPUP_TAG_EXPLORE_EVENT is live. keyback %s", allowed ? "enabled" : "disabled");
        if (!allowed)
            return;
    }
    if (popups().closeFront())
        return;
    commonPopup3({.body = term("msg_quit_game"),
                  .button2 = term("button_more_game"),
                  .onButton0 = {this, &VeskGameMain::terminateVesk}});
}

void features::terminateGame()
{
    // The reminders are set up first, while the game still runs; end() shuts the director down.
    initPush();
    director().end();
}

void VeskGameMain::terminateVesk()
{
    features::terminateGame();
}

bool VeskGameMain::qsdkChannelHasExitDialog()
{
    // The result tells the caller whether the channel's own dialog has taken over the question of
    // quitting.
    if (!platformModule().hasOwnExitDialog())
        return false;
    platformModule().moduleFunc("javaQsdkExit");
    return true;
}
