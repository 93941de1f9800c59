#pragma once

#include "bases/Page.h"
#include "break/map/VeskBreakRewardOne.h"
#include "break/map/VeskBreakStage.h"
#include "core/StateWatch.h"
#include "engine/controls/ScrollView.h"

#include <array>

/// A stage that was tapped.
struct BreakStageChoice {
    int breakId = 0, level = 0, index = -1;
    pugi::xml_node record{};

    int stageId() const { return numberOf(record, "stage_id"); }
    int enemyCount() const { return countChildren(record.child("npc_ids"), "npc_id"); }
};

/// One break: its levels as tabs, a level's stages, the star gauge with its rewards, and the chances left. After a
/// battle the new stars light up, the next stage opens, the gauge grows and a new level is announced, in that order.
class VeskBreakMap : public Page
{
public:
    void setBreakID(int breakId);

    // For the stage's popup.
    void refreshChance();
    void showBreakRefill();
    bool showBreakStageScenario(bool force);
    void reserveWarSituationRoom() { scheduleOnce(&VeskBreakMap::goWarSituationRoom, 0); }

    void bind(Binder& layout) override;
    void onExit() override;

private:
    void fill() override;
    bool leave() override;

    // --- Levels and stages ---
    void showLevel(int level);
    void selectNextLevel();
    void updateTab();
    void updateStages();
    VeskBreakStage* makeStage(const pugi::xml_node& record, int index);
    VeskBreakStage* stageAt(int index) const;
    void moveStageToScreen(int index, float seconds);
    void onLevelClicked(Object* sender);
    void onBreakStageClicked(const pugi::xml_node& record, int index);
    bool tellStory(const pugi::xml_node& scenario, bool force, bool showInfoAfter);
    void showBreakStageInfoPopup();
    void goWarSituationRoom(float);

    // --- After a battle ---
    void send_A07801();
    void onRecvState();
    int starsOfChoice(const char* state) const;
    void refreshStageOpen();
    void checkBreakMapClearPopup(float);

    // --- The gauge and the chances (BreakMapSupplies.cpp) ---
    void updateReward();
    void refreshReward();
    void showRewardStatuses(bool announce);
    void growGauge(int from, int to);
    void onRewardReceiveClicked(VeskBreakRewardOne* box);
    void showReward(int rewardId);
    void onChanceAddButtonClicked() { showBreakRefillConfirm(); }
    void showBreakRefillConfirm();
    void offerItem(int64_t owned);
    void offerPurchase();
    void send_A07804();
    void send_A14010();

    int mBreakId = 0, mLevelCount = 0;
    int mLevel = 0; // 0 before it has entered
    pugi::xml_node mBreak;
    BreakStageChoice mChoice;
    StateWatch mDay;
    std::vector<Ref<VeskBreakStage>> mStages;
    std::vector<Ref<VeskBreakRewardOne>> mRewardBoxes;

    Ref<ScrollView> mScrollView;
    Ref<Sprite> mBackImage;
    Ref<Label> mBreakName, mChanceCur, mChanceTotal, mFreeLabel, mStarNum;
    Ref<Node> mChanceAddNode, mRewardListNode, mStarBarNode, mStarCurBar;
    Ref<Button> mChanceAddButton;
    std::array<Ref<Button>, breaks::kMostLevels> mLevelTab;
    std::array<Ref<Node>, breaks::kMostLevels> mLevelLock;
};
