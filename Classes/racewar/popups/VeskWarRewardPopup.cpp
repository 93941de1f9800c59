/*
 * Tells the player whether the last war was won, with standing and rewards. fill() writes the
 * fixed parts from the stored answer, while showMessage() is left to the clock, because its text
 * holds the age of the round. Both read the round from the store anew and judge victory by the
 * same comparison with its winner.
 */
#include "racewar/popups/VeskWarRewardPopup.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

using namespace racewar;

static Round lastRound()
{
    return Round(store("C07020.rank_history"));
}

void VeskWarRewardPopup::bind(Binder& layout)
{
    BIND(layout, mTtitle, mMsg, mNPCPic, mMyPointContent, mMyRankingContent, mMyGradeContent);
    layout.members("mNum%d", mNum, 1);
    layout.button("onWarRewardClicked", this, &VeskWarRewardPopup::onWarRewardClicked);
    layout.menu("onCloseClicked", this, &VeskWarRewardPopup::onCloseClicked);
}

void VeskWarRewardPopup::fill()
{
    constexpr int kGladMood = 1, kSadMood = 2;
    const JsonView reward = store("C07020");
    const bool won = ownRace() == lastRound().winner();

    setText(mTtitle, term(won ? "war_victory" : "war_defeat"));
    // Only a defeat sets a colour; a victory keeps the one from the layout.
    if (!won)
        mTtitle->setColor({255, 0, 0});
    setImage(mNPCPic, Terms::getOperatorBigPath(ownRace(), won ? kGladMood : kSadMood));
    mClock.watch(kServerTime, {this, &VeskWarRewardPopup::showMessage}); // it tells how long ago that was

    setText(mMyGradeContent, gradeName());
    const Standing own;
    setText(mMyRankingContent, rankText(own.rank));
    setText(mMyPointContent, number_format(own.points));
    // The order of the names decides which box gets which amount, and there must be no more of
    // them than mNum has boxes.
    for (size_t box = 0; const char* amount : {"mark.num", "gold", "mineral"})
        setText(mNum[box++], number_format(reward(amount).number()));
}

void VeskWarRewardPopup::showMessage(int)
{
    const Round round = lastRound();
    const char* message = ownRace() == round.winner() ? "msg_war_victory" : "msg_war_defeat";
    // A round without a region is told as the one numbered kRegions.
    const std::string region = regionName(round.region ? round.region : kRegions);
    setText(mMsg, replaceString(term(message), "{{region}}", region) + "\n(" + round.timeAgo() + ")");
}
