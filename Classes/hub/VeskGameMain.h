#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Label.h"
#include "engine/scene/Layer.h"
#include "hub/HubBoard.h"
#include "hub/HubMenus.h"
#include "hub/HubNotices.h"

class KvUIBackground;
class KvUIObserver;
class VeskGameMainPackage;
class VeskWarMiniMap;

/// The hub: the headquarters with the menus that lead to every feature, and their notices. It is drawn anew from the
/// state store each time the player comes back to it. Menus, notices, announcement board and package banner are
/// objects of their own; the hub itself has the scene, the guide and the way into the race war.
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

    /// The labels, then every notice. Other features call `features::refreshHubNotices`.
    void updateData();
    void updateShield();
    void onWarButtonClicked();
    void keyBackClicked();
    /// Schedules the phone's reminders and ends the game.
    void terminateVesk();
    bool qsdkChannelHasExitDialog();
    /// The next entry opens the friend popup on its referral tab.
    void reserveFriendReferral() { mbReserveFriendReferral = true; }

    // --- The tutorial mission ---
    void onNotifyTutorialMissionClicked();
    /// Each mission once, when the player comes back to the hub or has finished the one before in a popup over it.
    void announceTutorialMission();
    void tutorialMissionTold(int mission) { mLastTutorialMissionId = mission; }

private:
    void loadContent(const char* layout, Ref<Node>& content, ScrollView* view);
    void dressWarMap();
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
    void onWarRoomClicked();
    void zoomIntoWarMap(int moveMode);
    void openWar(int moveMode);
    void showShieldTime(int);

    HubMenus mMenus{*this};
    HubNotices mNotices{*this};
    HubBoard mBoard{*this};
    Ref<VeskGameMainPackage> mGameMainPackage;
    Ref<VeskWarMiniMap> mVeskWarMiniMap;
    Ref<ScrollView> mLeftMenuScroll, mScrollViewTop, mScrollViewCenter;
    Ref<Node> mLeftMenuContents, mTopContent, mCenterContent, mDailyEventNode, mShieldNode;
    Ref<Label> mKingdomNameLabel, mDailyEvent, mShieldTime;

    /// The race-war buttons wait for it, a second after each entry.
    bool mbMainReady = false;
    bool mbReserveFriendReferral = false;
    Callback<> mOnZoomedIn;
    float mMenuPlace = 0; // of the centre menu, before it made way for the guide
    int mLastTutorialMissionId = 0;
    Weak<Node> mFollowedArrow;
    float mFollowedIn = 0; // the menu's width then
    StoredClock mShieldClock;
};
