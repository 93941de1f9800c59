#pragma once

#include "core/Requests.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"
#include "hub/HubNotice.h"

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
    /// Each mission once, when the player comes back to the hub or has finished the one before in a popup over it.
    void announceTutorialMission();
    void tutorialMissionTold(int mission) { mLastTutorialMissionId = mission; }

    // --- Menus and their requests (HubMenus.cpp) ---
    void onWarButtonClicked();
    void onNotifyTutorialMissionClicked();
    void goLeague();

    // --- Notices (HubNotices.cpp) ---
    void updateNotify();
    void updateTopNotify();
    void updateShield();

    // --- Announcement board and popups (HubPopups.cpp) ---
    void onNotifyAnnouncementClicked();
    void requestAnnounce5();
    void showAnnouncement5();
    void showMissionPopup();
    void showVSEventPopup();

private:
    /// The parts of a notice in the layouts.
    struct Notice {
        Ref<Node> node;
        Ref<Button> button;
        void set(bool on) const;
        void setInStrip(bool on) const;
    };
    struct RegisteredNotice : HubNotice, Notice {
        Ref<Sprite> mark;
    };
    /// A menu's parts, for a row of the table in VeskGameMain.cpp.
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
    void onNotifyMissionClicked();
    void onNotifyVSEventClicked();
    void onNotifyMainCharClicked();
    void onNotifyTelegramClicked() {}
    template <int code, bool firstPurchase> void onOfferClicked();
    void zoomIntoWarMap(int moveMode);
    void openWar(int moveMode);

    void bindNotices(Binder& layout);
    void updateMissionNotify();
    void updateNotifyTutorialMission();
    void updateBeginnerHint();
    void updateLeagueNotify();
    void updateVSEventNotify(float right);
    void updateDailyEvent();
    void showShieldTime(int);
    static void animateNotify(Node* node);
    static void setBlinking(Node* mark, bool on);

    void loadAndShowAnnouncement();
    void announcementArrived(const HttpResponse& response);

    std::vector<MenuEntry> mMenus;
    Ref<Label> mKingdomNameLabel, mPlanetInfo, mFleetInfo, mHeroInfo, mAllyInfo, mExploreInfo, mResearchInfo;
    Ref<Label> mConquerInfo, mRaidInfo;
    Ref<Sprite> mRaidImg, mRaidAlertIcon, mNotifyTutorialMissionIcon, mExplorePicture, mFleetPicture;
    Ref<NinePatch> mRaidCurHp;
    Ref<Node> mBreakNode, mLeftMenuContents, mTopContent, mCenterContent;
    Ref<ScrollView> mLeftMenuScroll, mScrollViewTop, mScrollViewCenter;
    Ref<VeskGameMainPackage> mGameMainPackage;
    Ref<VeskWarMiniMap> mVeskWarMiniMap;

    std::vector<RegisteredNotice> mNotices;
    // Notices that do more than come and go.
    Notice mMission, mTelegram, mTutorialMission, mMainChar, mVSEvent;
    Ref<Sprite> mNotifyMissionComplete, mNotifyMissionNotice, mNotifyTutorialMissionComplete;
    Ref<Sprite> mNotifyAnnouncementNotice, mNotifyVSEventNotice;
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
    float mFollowedIn = 0; // the menu's width then
    StoredClock mShieldClock, mVersusClock{StoredClock::kOnce};
};
