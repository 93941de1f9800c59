/*
 * Declares the page that lists the group of a round, with the own standing, the time left and the
 * popups opened from it. Rows of type VeskLeaguePlayerOne point back here through a weak owner and
 * hand their JSON entry to the two public click handlers, so a row reports a click and this page
 * acts on it.
 */
#pragma once

#include "engine/controls/ScrollView.h"
#include "league/LeaguePage.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueGradeOne.h"

/// The player's group by rank, while the round runs and after it. Attacks, records, winners and the reward start here.
class VeskLeagueGoing : public LeaguePage
{
public:
    VeskLeagueGoing() : LeaguePage(2908) {}

    bool rewardPeriod = false;

    void onButtonAttackClicked(const Json::Value& player);
    // The row reads the id out of the same entry that it passes along, so the two arguments
    // describe one player.
    void onButtonRecordClicked(int64_t empire, const Json::Value& player);

    void bind(Binder& layout) override;
    void onEnter() override;

protected:
    void fill() override;
    void refreshRemainTime(int seconds) override;

private:
    void sortPlayerList();
    JsonView ownEntry() const;
    void updateStaticData();
    void updateData();
    void makeLeaguePlayerList();
    Node* makeRow(const JsonView& player, int place, int count);
    void onUpdateScene(ScrollView* list);

    void requestLeagueReward();
    void showPaidReward();
    void showLeagueRecordPopup(int64_t empire, const Json::Value& player);
    void showLeagueResultPopup();
    void showLeagueRewardPopup();
    void showLeagueChampionPopup();

    void onMyRecordButtonClicked();
    void onWinnerButtonClicked();

    int mOwnIndex = 0;
    Ref<VeskLeagueGradeOne> mLeagueGrade;
    Ref<Label> mSeasonInfo, mRoundInfo, mGroupInfo, mTimeInfo;
    Ref<Label> mRankingLabel, mRankingVal, mPointLabel, mPointVal, mAttackVal;
    Ref<Node> mAttackNode, mRoundEndNode, mBg;
    Ref<Button> mWinnerButton;
    Ref<ScrollView> mScrollView;
};
