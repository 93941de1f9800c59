#include "racewar/popups/VeskWarRewardPopup.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

using namespace racewar;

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
    const Round round(reward("rank_history"));
    const bool won = ownRace() == round.winner();

    setText(mTtitle, term(won ? "war_victory" : "war_defeat"));
    if (!won)
        mTtitle->setColor({255, 0, 0});
    setImage(mNPCPic, Terms::getOperatorBigPath(ownRace(), won ? kGladMood : kSadMood));
    const std::string region = regionName(round.region ? round.region : kRegions);
    setText(mMsg, replaceString(term(won ? "msg_war_victory" : "msg_war_defeat"), "{{region}}", region) + "\n(" +
                      round.timeAgo() + ")");

    setText(mMyGradeContent, gradeName());
    const Standing own;
    setText(mMyRankingContent, rankText(own.rank));
    setText(mMyPointContent, number_format(own.points));
    for (size_t box = 0; const char* amount : {"mark.num", "gold", "mineral"})
        setText(mNum[box++], number_format(reward(amount).number()));
}
