#include "hub/VeskGameMain.h"

#include "bases/Fill.h"
#include "bridge/LocalPush.h"
#include "conquest/ConquestRun.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Stage.h"
#include "core/StatusRecord.h"
#include "core/Tags.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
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
#include "startup/StartRecord.h"

#include <climits>
#include <utility>

namespace
{
constexpr int kTutorialScreen = 100, kWarButtonGuide = 7;
constexpr int kObserverTag = 0, kZoomingMenuTag = 100;
constexpr float kFirstSeconds = 3; // without touches
constexpr float kArrowX = 500;     // where the menu brings the guide's arrow

/// The parts of a menu entry by their names; an entry whose caption is a picture hides its label.
struct MenuRow {
    const char* button;
    int guide;
    const char* label;
    const char* picture;
    const char* caption;
};
// clang-format off
constexpr MenuRow kMenus[] = {
    {"mButtonPlanetlist", 1,  "mMenuPlanetLabel1",    "mMenuPlanetOver",   "main_planet"},
    {"mMenuResearch",     2,  "mMenuResearchLabel1",  "mMenuResearchOver", "main_research"},
    {"mMenuHero",         3,  "mMenuHeroLabel1",      "mMenuHeroOver",     "main_hero"},
    {"mMenuFleet",        4,  "mMenuFleetLabel1",     "mMenuFleetOver",    "main_fleet"},
    {"mExplore",          5,  "mExploreLabel1",       "mMenuExploreOver",  "main_explore"},
    {"mMenuMarket",       6,  "mMenuMarketLabel1",    nullptr,             "main_market"},
    {"mMenuAlly",         8,  "mMenuAllyLabel1",      nullptr,             "main_ally"},
    {"mMenuInfo",         9,  "mMenuInfoLabel1",      nullptr,             "main_info"},
    {"mRaid",             10, "mRaidLabel1",          "mMenuRaidOver",     "main_raid"},
    {"mMenuInventory",    11, "mMenuInventoryLabel1", nullptr,             "main_inventory"},
    {"mNotifyMission",    12, "mNotifyMissionLabel",  nullptr,             "main_mission"},
    {"mMenuTron",         13, "mMenuTronLabel1",      "mMenuTronOver",     "main_tron"},
    {"mBreak",            14, nullptr,                "mMenuBreakOver",    "main_break"},
    {"mMenuSystem",       0,  "mMenuSystemLabel1",    "mMenuSystemOver",   "main_system"},
    {"mConquer",          0,  "mConquerLabel1",       "mMenuConquerOver",  "main_conquest"},
    {"mLeague",           0,  "mLeagueLabel",         "mMenuLeagueOver",   "main_league"},
    {"mMenuMailBox",      16, "mMenuMailBoxLabel1",   nullptr,             "main_inbox"},
    {"mMenuRanking",      0,  nullptr,                nullptr,             "main_community"},
    {nullptr,             0,  "mWar",                 nullptr,             "main_war"},
    {nullptr,             0,  nullptr,                "mMenuWarOver",      "main_warroom"},
};
// clang-format on

template <class T> void bindIfNamed(Binder& layout, const char* name, Ref<T>& member)
{
    if (name)
        layout.member(name, member, Binder::Optional);
}

std::string conquestText()
{
    const int state = store("info.user.conquer").integer();
    if (ownLevel() < conquest::kFirstLevel || state <= 0)
        return "";
    return term(state == conquest::kFreeStart ? "conquest_available" : "conquest_progressing");
}
} // namespace

VeskGameMain* VeskGameMain::current()
{
    auto* scene = dynamic_cast<VeskMainScene*>(stage().mainScene.get());
    return scene ? scene->hub() : nullptr;
}

VeskGameMain::VeskGameMain() : mMenus(std::size(kMenus))
{
    setTouchPriority(INT_MIN + 2);
    for (const HubNotice& notice : hubNotices())
        mNotices.push_back({notice});
}

VeskGameMain::~VeskGameMain() = default;

bool VeskGameMain::init()
{
    setKeysEnabled(true);
    return true;
}

void VeskGameMain::bind(Binder& layout)
{
    for (size_t i = 0; i < mMenus.size(); ++i) {
        bindIfNamed(layout, kMenus[i].button, mMenus[i].button);
        bindIfNamed(layout, kMenus[i].label, mMenus[i].label);
        bindIfNamed(layout, kMenus[i].picture, mMenus[i].picture);
    }
    BIND(layout, mKingdomNameLabel, mAllyInfo, mNotifyTutorialMissionIcon, mLeftMenuContents, mLeftMenuScroll,
         mScrollViewTop, mScrollViewCenter, mGameMainPackage);
    // Parts of the hub come with layouts of their own.
    BIND_OPTIONAL(layout, mPlanetInfo, mFleetInfo, mHeroInfo, mExploreInfo, mResearchInfo, mConquerInfo, mRaidInfo,
                  mRaidImg, mRaidCurHp, mRaidAlertIcon, mBreakNode, mVeskWarMiniMap, mExplorePicture, mFleetPicture);
    bindMenus(layout);
    bindNotices(layout);
}

// --- Entering and leaving ---

void VeskGameMain::onEnter()
{
    setTouchEnabled(true);
    mbMainReady = false;
    KvUIComp::IsOnMainHQ = true;
    Layer::onEnter();
    loadContentTop();
    loadContentCenter();
    waiting().disableTouchForAWhile(mbIsFirstEnter ? kFirstSeconds : 0.5f);
    dressMenus();
    decorate();
    updateData();
    arrangeMenus();

    schedule(&VeskGameMain::updateScrollbar);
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
    if (VeskTutorialMissionMent* speech = tutorial().getTutorialMissionMent())
        speech->setEventDelegator(nullptr);
    Layer::onExit();
}

void VeskGameMain::loadContentTop()
{
    loadContent("ccb/VeskGameMain3_Top", mTopContent, mScrollViewTop);
}

void VeskGameMain::loadContentCenter()
{
    loadContent("ccb/VeskGameMain3_Center", mCenterContent, mScrollViewCenter);
}

void VeskGameMain::loadContent(const char* layout, Ref<Node>& content, ScrollView* view)
{
    if (!content)
        content = readLayout(layout, this);
    if (!content)
        content = create<Node>(); // a hub without these menus is better than none
    view->setContainer(content);
}

void VeskGameMain::dressMenus()
{
    for (size_t i = 0; i < mMenus.size(); ++i) {
        const auto& [button, label, picture] = mMenus[i];
        const std::string caption = term(kMenus[i].caption);
        if (kMenus[i].guide)
            tutorial().setTutorialMissionParam(button, kTutorialScreen, kMenus[i].guide, -1);
        // A language without pictures of its captions has them written.
        const bool drawn = picture && (!label || files().exists(caption + ".png"));
        if (label) {
            label->setText(caption);
            label->setVisible(!drawn);
        }
        if (picture) {
            picture->setVisible(drawn);
            if (files().exists(caption + ".png"))
                picture->setImage(caption + ".png");
        }
    }
    if (mVeskWarMiniMap) {
        tutorial().setTutorialMissionParam(mVeskWarMiniMap->mWarButton, kTutorialScreen, kWarButtonGuide, -1);
        mVeskWarMiniMap->mConflictZoneText->setVisible(false);
        mVeskWarMiniMap->setOwner(this);
    }
    setShown(mBreakNode, true);
}

void VeskGameMain::decorate()
{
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
    if (mLeftMenuContents->parent() != mLeftMenuScroll->container()) {
        mLeftMenuContents->removeFromParent(false);
        mLeftMenuScroll->removeAllChildren();
        mLeftMenuScroll->addChild(mLeftMenuContents);
    }
    mLeftMenuScroll->setContentSize(mLeftMenuContents->contentSize());
    mLeftMenuContents->setAnchor(0, 0);
    mLeftMenuContents->setPosition(0, 0);
    mLeftMenuScroll->setOffset({0, mLeftMenuScroll->lowestOffset().y});

    runTimeline("main_appear");
    if (mScrollViewCenter->tag() == kZoomingMenuTag) {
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
    if (arrow == mFollowedArrow.get() && width == mFollowedIn)
        return;
    mFollowedArrow = arrow;
    mFollowedIn = width;
    if (arrow && !tutorial().hasTutorialMissionMent() && ScrollView::around(arrow) == mScrollViewCenter)
        scrollToArrow(arrow);
}

void VeskGameMain::scrollToArrow(const Node* arrow)
{
    const float wanted = mScrollViewCenter->offset().x + kArrowX - arrow->toWorld({}).x;
    mScrollViewCenter->setOffset({std::min(std::max(wanted, mScrollViewCenter->lowestOffset().x), 0.0f), 0}, 0.8f);
}

void VeskGameMain::onUIObserverCallFuncDelegate(Object* sender)
{
    const auto* relay = dynamic_cast<KvUIObserver*>(sender);
    if (!relay)
        return;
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
    if (notice::isTutorialMissionOn()) {
        announceTutorialMission();
    } else if (store("info.rws.reward").integer() > 0) {
        touches().beforePress(this);
        openHubNotice("Reward", *this);
    } else if (isFirst && !startRecord().followsFailure()) { // it may have been one of the board's pictures
        touches().beforePress(this);
        return news().afterNotices({this, &VeskGameMain::onNotifyAnnouncementClicked});
    }
    // Where something else has the player's attention, the board only lights its notice.
    if (isFirst)
        loadAndShowAnnouncement();
}

void VeskGameMain::announceTutorialMission()
{
    const int mission = store("info.tutorial_mission.id").integer();
    if (notice::isTutorialMissionOn() && std::exchange(mLastTutorialMissionId, mission) != mission)
        onNotifyTutorialMissionClicked();
}

// --- Labels ---

void VeskGameMain::updateData()
{
    updateDailyEvent();
    const JsonView user = store("info.user");
    mKingdomNameLabel->setText(std::to_string(ownEmpireId()) + " : " + ownEmpireName());
    shrinkToFit(mKingdomNameLabel);
    setText(mPlanetInfo, std::to_string(user("planet_num").number()));
    setText(mFleetInfo, std::to_string(user("fleet_power").number()));
    setText(mHeroInfo, std::to_string(user("hero_num").number()));
    mAllyInfo->setText(std::to_string(user("allynum").number()));
    mNotifyTutorialMissionIcon->setImage(Terms::getAideImagePath(user("r_id").integer()));
    // Each race flies ships of its own.
    setImage(mExplorePicture, format("img/hub/card-explore-%d.png", ownRace()));
    setImage(mFleetPicture, format("img/hub/card-fleet-%d.png", ownRace()));
    setShown(mRaidImg, false);
    if (!store("C01200").empty()) {
        updateProgressLabels();
        updateRaidBoss();
    }
    updateNotify();
    mShieldTime->setVisible(false);
}

void VeskGameMain::updateProgressLabels()
{
    setText(mExploreInfo, term("main_ep") + std::to_string(features::adventureChapter(store(kCampaignStep).integer())));
    setText(mConquerInfo, conquestText());
    setText(mResearchInfo, std::to_string(store(kDiscoveries).number()));
}

void VeskGameMain::updateRaidBoss()
{
    const int boss = store(kRaidBoss).integer();
    setShown(mRaidImg, boss != 0);
    if (mRaidCurHp)
        mRaidCurHp->parent()->setVisible(boss != 0);
    setShown(mRaidAlertIcon, boss == 0);
    if (boss == 0)
        return setText(mRaidInfo, "---");
    const int fleets = Terms::getRaidBossFleetNum(boss);
    const float beaten = fleets > 0 ? static_cast<float>(store(kRaidFleetsBeaten).real() / fleets) : 0;
    setImage(mRaidImg, Terms::getNPCBossSmallImgePath(boss));
    if (mRaidCurHp) {
        mRaidCurHp->setAnchor(0, 0);
        mRaidCurHp->setScale(beaten, 1);
    }
    setText(mRaidInfo, format("%0.0f%%", beaten * 100));
}

// --- Back key and quitting ---

bool VeskGameMain::backPressed()
{
    keyBackClicked();
    return true;
}

void VeskGameMain::keyBackClicked()
{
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
    initPush();
    director().end();
}

void VeskGameMain::terminateVesk()
{
    features::terminateGame();
}

bool VeskGameMain::qsdkChannelHasExitDialog()
{
    if (!platformModule().hasOwnExitDialog())
        return false;
    platformModule().moduleFunc("javaQsdkExit");
    return true;
}
