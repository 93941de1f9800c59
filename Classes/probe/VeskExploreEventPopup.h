#pragma once

#include "bases/Popup.h"
#include "core/Reply.h"
#include "core/StateWatch.h"
#include "engine/controls/ScrollView.h"
#include "probe/VeskExploreEventPoint.h"

/// The probe event's board: fuel buys a roll of two dice, the player takes one, and the probe flies to a reward, a trap
/// or the stage's end. Drawing is in `VeskExploreEventPopup.cpp`, a turn in `ProbeTurn.cpp`.
class VeskExploreEventPopup : public Popup
{
public:
    VeskExploreEventPopup();

    void onPointButtonClicked(int index);
    void send_A02307(int move);
    void nextStage();
    /// The answer to a choice of cards was lost. Those that still wait are taken up by the next press.
    void cardsClosed();

    /// Off from the roll until what the probe has found is settled.
    bool backKeyEnabled = true;

    void bind(Binder& layout) override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;

protected:
    void fill() override;
    void appeared() override;

private:
    // The board
    void updateData();
    void updateEventTime();
    void showTimeLeft(int seconds);
    void updatePoints();
    void addColumnBackgrounds();
    void updateStageReward();
    void updateGoButton();
    void setMark();
    bool moveAreaToScreen();
    pugi::xml_node stageData() const;
    pugi::xml_node areaWith(int id) const;
    bool isLastStage() const;
    bool allEnded() const;
    int squareCount() const { return static_cast<int>(squares.size()); }
    int getIndexByAreaID(int id) const;
    void showHelp();
    void onHelpButtonClicked() { showHelp(); }
    void onItemBtnClicked();

    // A turn
    void onGoButtonClicked();
    void showDice(int left, int right);
    void offerChoice(float);
    void hideChoice();
    void makeMove();
    void playMoveSound(float);
    void onExploreMoveEnd(float dt);
    void processAreaType(float);
    void openReward(int id);
    void openTrap(int move);
    void openStageClear(int64_t crystals);
    void endTurn();
    void stall();
    void resumeIfPending();
    void onRecvStage();
    void onRecvPicks(const Reply& reply);
    void moveUnheard(const Reply& reply);
    /// To the square that a move's reply names.
    void fly(const Reply& reply);
    /// Runs a step once after that time, in place of one that is pending.
    void after(float seconds, void (VeskExploreEventPopup::*step)(float));

    pugi::xml_document mStages;
    std::vector<Ref<VeskExploreEventPoint>> squares;
    int currentStage = 0, currentSquareId = 0;
    int needItemId = 0, needItemNum = 0;
    int64_t ownedItemNum = 0;
    bool firstLoad = true, resumePending = false, moveInfoReady = false, type4InfoReady = false;
    bool mInTurn = false, mStalled = false, mHelpDue = false;
    StateWatch mEvent;
    StoredClock mClock;

    Ref<ScrollView> mScrollView;
    Ref<Label> mTitle, mTime, mStageName, mRewardLabel, mRewardNum, mGoValue, mDiceLabel, mFreeLabel, mLeftNum,
        mRightNum;
    Ref<Sprite> mRewardIcon, mExploreShip, mGoItemIcon, mLeftImg, mRightImg;
    Ref<Button> mGoButton;
    Ref<Node> mStageCompleteNode, mDiceNode;
};
