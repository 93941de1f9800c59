#pragma once

#include "core/Requests.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

#include <string>
#include <vector>

class KvUIBackground;
class KvUIObserver;
class Reply;
class ScrollView;
class VeskGameMainPackage;
class VeskWarMiniMap;

/// The hub: the headquarters with the menus that lead to every feature, and their notices. It is drawn anew from the
/// state store each time the player comes back to it. Its source is split by concern.
class VeskGameMain : public Layer
{
public:
    static constexpr int kView = 1400;

    /// The hub of the main scene, also while a feature covers it; null when nobody is signed in. Popups ask for it
    /// when they need it, since a request may keep them alive longer than the hub.
    static VeskGameMain* current();

    VeskGameMain();
    ~VeskGameMain() override;
    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool touchBegan(Touch*) override { return true; }
    bool backPressed() override;
    void timelineEnded(const std::string& name) override;
    bool listensToTimelines() const override { return true; }

    /// The next entry is the first since the sign-in: the title sets it.
    static inline bool mbIsFirstEnter = true;
    static inline bool mbIsFirstAnnouncement = true;

    /// The labels, then every notice.
    void updateData();
    void keyBackClicked();
    /// Schedules the phone's reminders and ends the game.
    void terminateVesk();
    /// The next entry opens the friend popup on its referral tab.
    void reserveFriendReferral() { mbReserveFriendReferral = true; }
    bool qsdkChannelHasExitDialog();
    bool isTutorialMissionWaiting() const { return mTutorialMission.button->isEnabled(); }
    /// Each mission once, when the player comes back to the hub or has finished the one before in a popup over it.
    void announceTutorialMission();

    // --- Menus and their requests (HubMenus.cpp) ---
    void onWarButtonClicked();
    void onNotifyPackageClicked();
    void onNotifyTutorialMissionClicked();
    void goLeague();

    // --- Notices (HubNotices.cpp) ---
    void updateNotify();
    void updateTopNotify();
    void updatePackageNotify(float dt);
    void updateShield();

    // --- Announcement board and popups (HubPopups.cpp) ---
    void requestAnnounce5();
    void showAnnouncement5();
    void goFriendReferral();
    void showMissionPopup();
    void showWarRewardPopup();
    void showDailyTabPopup();
    void showGoogleServicePopup();
    void showReferralInfoPopup();
    void showReferralSelectPopup();
    void showReviewPopup();
    void showWeekendEventInfoPopup();
    void showDropEventInfoPopup();
    void showExploreEventPopup();
    void showVSEventPopup();

private:
    /// "mNotifyHeroNode", which is shown or hidden, and "mNotifyHero" in it.
    struct Notice {
        Ref<Node> node;
        Ref<Button> button;
        void set(bool on) const;
        void setInStrip(bool on) const;
    };
    /// What the entry does to a menu's parts: a row of the table in VeskGameMain.cpp.
    struct MenuEntry {
        Ref<Button> button;
        Ref<Label> label;
        Ref<Sprite> picture;
    };

    void loadContentTop();
    void loadContentCenter();
    void loadContent(const char* layout, Ref<Node>& content, ScrollView* view);
    void dressMenus();
    void decorate();
    KvUIBackground* background() const;
    KvUIObserver* observer() const;
    void arrangeMenus();
    void setReadyMain(float dt) { mbMainReady = true; }
    void processTutorialMissionOne(float dt);
    void updateScrollbar(float dt);
    void followArrow();
    void scrollToArrow(const Node* arrow);
    void onUIObserverCallFuncDelegate(Object* observer);
    void updateProgressLabels();
    void updateRaidBoss();

    void bindMenus(Binder& layout);
    void onPlanetListClicked();
    void onMenuResearchClicked();
    void onMenuSystemClicked();
    void onMenuFleetClicked();
    void onMenuHeroClicked();
    void onMenuTronClicked();
    void onMenuMarketClicked();
    void onMenuAllyClicked();
    void onMenuRankingClicked();
    void onMenuInfoClicked();
    void onMenuInventoryClicked();
    void onMenuMailBoxClicked();
    void onExploreClicked();
    void onConquerClicked();
    void onRaidClicked();
    void onBreakClicked();
    void onLeagueClicked();
    void onWarRoomClicked();
    void onNotifyPlanetClicked();
    void onNotifyHeroClicked();
    void onNotifyDefenceClicked();
    void onNotifyAidClicked();
    void onNotifyRewardClicked();
    void onNotifyMissionClicked();
    void onNotifyDailyBonusClicked() { showDailyTabPopup(); }
    void onNotifyAnnouncementClicked();
    void onNotifyDropEventClicked();
    void onNotifyExploreEventClicked();
    void onNotifyVSEventClicked();
    void onNotifyWeekendEventClicked() { showWeekendEventInfoPopup(); }
    void onNotifyRegisterEventClicked();
    void onNotifyGoogleServiceClicked();
    void onNotifyReferralClicked() { showReferralInfoPopup(); }
    void onNotifyReviewClicked() { showReviewPopup(); }
    void onNotifyHelpShiftClicked();
    void onNotifyMainCharClicked();
    void onNotifyTelegramClicked() {}
    template <int code, bool flag> void onOfferClicked();
    void send_A16000(int heroSceneMode);
    /// For a reply that comes while this still is the player's hub.
    ReplyHandler whileCurrent(std::function<void(const Reply&)> handle);
    /// Keeps the answer in the state store, then opens what needed it.
    ReplyHandler onceKept(std::function<void()> open);
    ReplyHandler unlessOver(int overStatus, void (VeskGameMain::*open)());
    void zoomIntoWarMap(int moveMode);
    void openWar(int moveMode);

    void bindNotices(Binder& layout);
    void updateMissionNotify();
    void updateNotifyTutorialMission();
    void updateBeginnerHint();
    void updateMarketNotify();
    void updateLeagueNotify();
    void updateVSEventNotify(float right);
    void updateDailyEvent();
    void showShieldTime(int);
    static void animateNotify(Node* node);
    static void setBlinking(Node* mark, bool on);

    void loadAndShowAnnouncement();
    void announcementArrived(const HttpResponse& response);
    void showGoogleServicePopupDelay(float dt);
    void showGoogleServicePopupFail() {}
    void reviewPopupOkClicked();
    void reviewPopupLaterClicked();

    std::vector<MenuEntry> mMenus;
    Ref<Label> mKingdomNameLabel, mPlanetInfo, mFleetInfo, mHeroInfo, mAllyInfo, mExploreInfo, mResearchInfo;
    Ref<Label> mConquerInfo, mRaidInfo;
    Ref<Sprite> mRaidImg, mRaidAlertIcon, mNotifyTutorialMissionIcon;
    Ref<NinePatch> mRaidCurHp;
    Ref<Node> mBreakNode, mLeftMenuContents, mTopContent, mCenterContent;
    Ref<ScrollView> mLeftMenuScroll, mScrollViewTop, mScrollViewCenter;
    Ref<VeskGameMainPackage> mGameMainPackage;
    Ref<VeskWarMiniMap> mVeskWarMiniMap;

    Notice mMission, mHero, mDefence, mTelegram, mAid, mPlanet, mResearch, mSystem, mReward, mTutorialMission;
    Notice mMainChar, mMarket;
    Notice mAnnouncement, mDailyBonus, mGoogleService, mHelpShift, mDropEvent, mExploreEvent, mWeekendEvent;
    Notice mRegisterEvent, mReferral, mReview, mVSEvent;
    Ref<Sprite> mNotifyMissionComplete, mNotifyMissionNotice, mNotifyTutorialMissionComplete;
    Ref<Sprite> mNotifyAnnouncementNotice, mNotifyDailyBonusNotice, mNotifyHelpShiftNotice, mNotifyVSEventNotice;
    Ref<Node> mNotifyVSEventFeverNode, mLeagueNode, mLeagueNotifyNode, mDailyEventNode, mShieldNode;
    Ref<Button> mLeague;
    Ref<Label> mLeagueInfo, mDailyEvent, mShieldTime;

    /// The race-war buttons wait for it, a second after each entry.
    bool mbMainReady = false;
    bool mbReserveFriendReferral = false;
    bool mbAnnounceLoaded = false, mbAnnounceAsked = false, mbAnnounceOpenWanted = false, mbNewAnnouncement = false;
    std::string mAnnounceText;
    Callback<> mOnZoomedIn;
    float mMenuPlace = 0; // of the centre menu, before it made way for the guide
    int mLastTutorialMissionId = 0;
    Weak<Node> mFollowedArrow;
    int mPackageCode = 0;
    StoredClock mShieldClock;
};
