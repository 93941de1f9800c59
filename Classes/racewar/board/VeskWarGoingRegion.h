#pragma once

#include "bases/Page.h"
#include "core/StateWatch.h"
#include "racewar/RaceSides.h"
#include "racewar/board/BalanceGauge.h"
#include "racewar/board/OwnStanding.h"

/// The board of a region at war: how the war stands, and the ways to its opponents, rankings and rewards.
class VeskWarGoingRegion : public Page
{
public:
    VeskWarGoingRegion() : Page(kView) {}

    /// Set before it enters.
    int region = 1;

    void bind(Binder& layout) override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;

private:
    static constexpr int kView = 1500;

    void fill() override;
    void updateStaticData();
    void updateBalance();
    void updateRecords();
    void updateJoinButton();
    void startCountdown();
    void refreshRemainTime(int seconds);
    void updateChatData();
    void warWentOn();

    void onButtonWarJoinClicked();
    void onWarRankClicked();
    void onWarRewardClicked();
    void onWarMapClicked();
    void onWarHistoryClicked();
    void goWikiPage();
    void onBuffClicked();
    void onDescCloseClicked() { runTimeline("desc_disappear"); }
    void onChatButtonClicked();
    void onRecvReward();
    void onRecvOpponents();

    StateWatch mWar, mBalance;
    StoredClock mClock{StoredClock::kOnce};
    RaceSides mSides;
    BalanceGauge mGauge;
    Ref<OwnStanding> mStanding = create<OwnStanding>();
    /// One for each phase, by its code.
    std::array<Ref<Node>, 3> mLeftTimeNode;
    std::array<Ref<Label>, 3> mLeftTime;
    /// One for each side.
    std::array<Ref<Label>, 2> mRaceRecent;
    std::array<Ref<Sprite>, 2> mWarBalanceIcon;
    std::array<Ref<Button>, 2> mBuffButton;
    std::array<Ref<Node>, 2> mWinLose;

    Ref<Label> mAreaName, mAreaName2, mAreaName3, mAreaMent, mWarLvReq, mWarRest, mChat;
    Ref<Node> mWarReward2Icon, mDescPopup;
    Ref<Button> mButtonWarJoin;
};
