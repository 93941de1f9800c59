#pragma once

#include "bases/CachedCard.h"
#include "core/Store.h"
#include "engine/controls/Button.h"
#include "engine/objects/Callback.h"
#include "engine/scene/Node.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace pugi
{
class xml_node;
}

class Countdown;
class Label;
class Popup1Full;
class Popup2Full;
class Popup3Full;
class Reply;
class VeskModalLayer;
class VeskTooltip;
class VeskTooltipReward;

// Of features: only those who open them include their headers.
class VeskActionExterAcquirePopup;
class VeskActionHeroPopup;
class VeskActionItemAcquirePopup;
class VeskActionPopup;
class VeskChatUserInfoPopup;
class VeskEffectNode;
class VeskEffectPopup;
class VeskHeroSelect;
class VeskHeroSmallPopup;
class VeskMainTop;
class VeskRewardType1Popup;
class VeskRewardType2Popup;
class VeskRewardType3Popup;
class VeskRewardType4Popup;
class VeskTronSelect;

/// What a two-button dialog is made from; empty texts take the usual ones.
struct Popup2Options {
    Object* owner = nullptr;
    std::string body;
    std::string button0{};
    std::string button1{};
    bool sixResources = false;
    std::string title{};
    int materialRows = 0;
    bool exter = false;
    int tag = -1;
    std::string timeText{};
};

struct Popup3Options {
    Object* owner = nullptr;
    std::string body;
    std::string button0{};
    std::string button1{};
    std::string button2{};
    bool sixResources = false;
    bool exter = false;
    int tag = -1;
};

/// The player's state and what every screen shares: server addresses, callbacks left for later, the waiting
/// indicator, popups, the repeat battle, cached cards. The server's data is read with `store("info.user.credit")`.
///
/// One instance for the whole process, reached as `common()`. Its source is split by concern.
class VeskCommon : public Object
{
public:
    static VeskCommon* getInstance();
    static void destroyInstance();
    ~VeskCommon() override;

    // --- Servers and player ---
    std::string loginBase, gameBase, serverName, chatAddress;
    int serverId = 0;
    int serverType = 1;
    bool testServer = false, testLoginForced = false;
    int protocolVersion = 0;
    int languageIndex = 0;
    std::string deviceId;
    uint64_t empireId = 0;
    bool preloaded = false;
    bool loadingFinished = false;
    static bool IsVersionMirel() { return false; }
    static bool isInitialized();
    static void setInitialized(bool initialized);
    static int64_t genUUID();
    /// Opens the app's page in the store and ends the game.
    void goUpdate();

    // --- Scenes ---
    Weak<VeskMainTop> mainTop;
    Weak<Node> mainScene;
    Ref<Node> chatPopup;
    void beforeChangeScene() {}
    void afterChangeScene();
    void scheduleChatTime(float interval);
    void refreshChatTime(float dt);

    // --- Callbacks that screens leave for later ---
    /// Runs at the end of the notice chain. A popup lives on for it; any other target may go.
    void setPostProcessCallback(const Callback<>& callback);
    void runPostProcessCallback();
    /// Shows what the last reply brought, level-ups and the like, and then takes the step.
    void afterNotices(const Callback<>& step);
    void setHeroUnlockCallback(const Callback<>& callback) { mHeroUnlock = callback; }
    void setTronUnlockCallback(const Callback<>& callback) { mTronUnlock = callback; }

    // --- Checks that follow the server's clock ---
    int dailyMissionHour = 0, packageBannerSlot = 0, packageBannerTarget = 0;
    int dailyEventCode = 0, dailyEventValue = 0, dailyEventLeft = 0;
    int conquestSelection = 0; // the enemy that was chosen in the conquest
    int npcRaidSelection = -1; // the raid that a repeat battle attacks
    bool checkDailyMissionRefresh();
    bool checkPackageBannerRefresh();
    bool checkTutorialMissionComplete();
    void setExpeditionEndTime();
    int getExpeditionEndTime() const;
    bool isCrystalPackBought(int code) const;
    bool isStarterPackBought(int code) const;
    bool isValidLevelPackage(const pugi::xml_node& package) const;

    // --- Waiting indicator, loading bar, touch blocking (Waiting.cpp) ---
    void loadCommonPopup();
    void showWaiting(int x = 0, int y = 0, float scale = 1, bool showSpinner = true);
    void hideWaiting(float dt = 0);
    void showWaitingTimer(float seconds);
    bool hasWaiting() const;
    void showLoadingBar();
    void hideLoadingBar();
    bool hasLoadingBar() const;
    void setLoadingBarText(const std::string& text);
    void setLoadingBarPercent(float percent);
    /// No touches for a short while; 0 is the usual 0.35 seconds after a press.
    void disableTouchForAWhile(float seconds = 0);
    void enableTouch(float dt = 0);
    /// Keeps an object alive a little longer.
    void releaseAfterAWhile(Object* object);
    void releaseTarget(float dt);
    Node* waiting() const { return waitingNode; }

    // --- Popups (Popups.cpp): children of the running scene, known by their tags ---
    void addModalPopup(VeskModalLayer* popup, Node* parent = nullptr);
    void addPopup(Node* node, Node* parent = nullptr);
    Node* getPopup(int tag) const;
    bool hasPopup(int tag) const { return getPopup(tag) != nullptr; }
    bool hasPopup() const { return hasPopupExceptTag(0); }
    bool hasPopupExceptTag(int tag) const;
    void closePopup(int tag);
    /// One press of the back key; true when there was nothing to close.
    bool closePopupSeq(bool flag = true);
    void setClosePopupDelay(float seconds);
    void closePopupDelay(float dt);
    bool closeDelayActive = false;
    /// Tells the player when the current server is closed for entry; true when it is.
    bool showServerErrorPopup();

    // --- Tooltips (Tooltip.cpp): go at the next touch anywhere ---
    VeskTooltip* addTooltip(Node* node, int placement, const std::string& title, const std::string& content,
                            bool autoRemove = false);
    VeskTooltip* addTooltip2(Node* node, int placement, const std::string& title, const std::string& content,
                             bool autoRemove = false);
    VeskTooltipReward* addTooltipReward(Node* node, int rewardId, bool flag = false);
    int removeTooltip();
    int removeTooltipReward();

    // --- Repeat battle (RepeatBattle.cpp) ---
    bool autoWarOn = false;
    bool startAutoWar();
    void stopAutoWar();
    void pauseAutoWar();
    Node* resumeAutoWar();
    Node* showAutoWarOverlay();
    void hideAutoWarOverlay();
    void setAutoWarTargetButton(Button* button, int delay = 0);
    void doAutoWarTargetButton(float dt);

    // --- Cards kept between visits (Cards.cpp) ---
    void loadCommonCCBData();
    CachedCard* getHeroNode(int64_t id);
    int checkHeroData(int64_t id) const;
    void setHeroNodeNeedRefreshForce(int64_t id, bool refresh);
    void updateHeroData(bool prune);
    void initHeroNodeCache();
    CachedCard* getTronNode(int64_t id);
    int checkTronData(int64_t id) const;
    void updateTronData(bool prune);
    void initTronNodeCache();
    Node* getItemNode(int id);
    bool hasItemNode(int id) const;

    // --- Countdown, recharge wait, daily limits (WaitsAndLimits.cpp) ---
    void startWaitTime(Label* label, Button* button, int seconds);
    void setTimeLblAndBtn(Label* label, Button* button);
    void waitQsdkRecharge(int code, int tries);
    void send_A12820();
    int rechargeCreditBefore = 0, rechargeCode = 0, rechargeBuy = 0, rechargeTries = 0;
    void updateChinaLimitInfo(int index, Label* label);
    bool isEnableChinaLimit(int index, Label* label, int amount);
    int getChinaLimitLeft(int index, Label* label);
    int decreaseChinaLimitLeft(int index, Label* label, int amount);

    // --- What a reply brought: level-ups, titles, missions, one popup after the other (NoticeChain.cpp) ---
    bool missionCompletePending = false, missionCompleteDeferred = false, tutorialCompletePending = false;
    int heroLevelupIndex = 0;
    /// They begin once the replies are in and their results have been seen.
    void awaitNotices();
    void startNoticesWhenFree(float dt);
    Node* showLevelupColonyPopup();
    Node* showHeroLevelup(bool restart);
    bool hasHeroLevelup() const;
    Node* showTitleGetNoticePopup();
    Node* showTitleGetContentPopup();
    Node* showTitleGetRewardPopup();
    Node* showTutorialMissionCompletePopup();
    Node* showMissionCompletePopup();
    Node* showMissionRewardPopup();
    VeskRewardType1Popup* showRewardType1Popup(int rewardId, const pugi::xml_node& reward, int mode);
    VeskRewardType2Popup* showRewardType2Popup(int rewardId, const pugi::xml_node& reward);
    VeskRewardType3Popup* showRewardType3Popup(int rewardId, const pugi::xml_node& reward);
    VeskRewardType4Popup* showRewardType4Popup(int rewardId, const pugi::xml_node& reward, bool flag);
    VeskHeroSelect* heroSelectPopup(Node* owner, int sortKey);
    VeskTronSelect* tronSelectPopup(Node* owner, int slotKind, int heroIndex);
    VeskHeroSmallPopup* heroSmallPopup(Node* owner, int kind);
    VeskChatUserInfoPopup* showUserInfoPopup(Node* owner);
    VeskActionHeroPopup* showActionHeroPopup(bool hideBooster);
    VeskActionHeroPopup* showActionHeroPopup(const JsonView& reply, int level, int image, int skillId,
                                             const std::string& grade, bool hideBooster);
    VeskActionHeroPopup* showActionHeroPopup(int step, int step2, int step3, int step4, int level, int image,
                                             int skillId, const std::string& grade, bool hideBooster);
    /// Announces what the player has just done; none for a type that has no layout.
    VeskActionPopup* showActionPopup(int type);
    VeskEffectNode* showEffectNode(const std::string& layout, Node* parent);
    VeskEffectPopup* showEffectPopup(const std::string& layout);
    VeskActionItemAcquirePopup* showActionItemAcquirePopup();
    VeskActionExterAcquirePopup* showActionExterAcquirePopup();

    // --- Buy and unlock offers (Offers.cpp) ---
    bool heroSlotReserveMode = false;
    /// The shop is on stage.
    bool inShop = false;
    Popup2Full* showBuyPopup(const std::string& code, int ownedApItems = 0, const Callback<>& afterShop = {});
    void showBuyPopupCallback(Node* dialog, int code);
    void showBuyPopupUseCallback(Node* dialog, int code);
    /// What was interrupted goes on when its scene comes back from under the shop.
    void goShopByError(int code, const Callback<>& afterShop = {});
    void returnFromShop(float dt);
    Popup2Full* showHeroUnlockConfirmPopup(const std::string& code, bool reserve);
    Popup2Full* showTronUnlockConfirmPopup(const std::string& code);
    Popup2Full* showHeroUnlockPopup(Node* owner = nullptr);
    Popup2Full* showTronUnlockPopup(Node* owner = nullptr);
    Node* showHeroUnlockResultPopup();
    Node* showTronUnlockResultPopup();
    void send_A16000();
    void send_A16013();
    void send_A16014();
    void send_A16022();
    void send_A16115();
    void send_A16116();
    void send_A01200();
    void onRecvPacket(const Reply& reply);

private:
    /// Cards by id, and the record that each was last handed out with.
    struct CardCache {
        std::string reply, list, layout;
        std::map<int64_t, Ref<CachedCard>> cards;
        std::map<int64_t, Json::Value> records;
    };
    CachedCard* cardOf(CardCache& cache, int64_t id);
    int compareCard(const CardCache& cache, int64_t id) const;
    void dropUnusedCards(CardCache& cache);
    void forgetCards(CardCache& cache);

    VeskCommon();
    Node* keepPopup(const std::string& kind, Node* popup);
    Node* showTitleStep(const char* layout, Node* (VeskCommon::*next)());
    void showWaitTime(int seconds);
    void showBlocker(Node* blocker);
    void hideBlocker(Node* blocker);
    void watchBlockers(float dt);
    bool countRechargeTry();
    void rechargeStep(float dt);

    Callback<> mPostProcess, mHeroUnlock, mTronUnlock, mAfterShop;
    Weak<Node> mLeftForShop;

    Ref<Node> waitingNode, loadingBar;
    std::vector<Ref<Object>> mReleaseLater;

    Weak<Node> autoWarOverlay;
    Weak<Button> autoWarButton;

    CardCache mHeroes, mTrons;
    std::map<int, Ref<Node>> mItemCards;
    /// The last opened popup of each kind of the notice chain.
    std::map<std::string, Ref<Node>> mKeptPopups;

    Ref<Countdown> mWaitTime;
    Weak<Label> waitLabel;
    Weak<Button> waitButton;
};

inline VeskCommon& common()
{
    return *VeskCommon::getInstance();
}

// --- The three generic dialogs, on the running scene; null when the layout yields none ---
Popup1Full* commonPopup1(const std::string& body, const std::string& buttonText = "", Node* parent = nullptr,
                         int tag = -1);
Popup1Full* commonErrorPopup1(const std::string& code);
Popup2Full* commonPopup2(const Popup2Options& options);
Popup3Full* commonPopup3(const Popup3Options& options);

/// Invisible, but takes touches.
void setButtonBlank(Button* button);
/// Over the whole window: a tap anywhere presses it.
void setButtonFullScreen(Button* button);
