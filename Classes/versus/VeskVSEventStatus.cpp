/*
 * Draws the state of the event from the stored reply and drives joining and the rewards for
 * places. Entering fills the texts, then the clocks and both side blocks; in the reward phase it
 * may also start the claims. These form a loop: announce the outcome, claim the total ranking,
 * show its reward, then come back to requestVSEventReward for the ranking of the side, until
 * nothing is left. After joining, refetch is what brings the new state in.
 */
#include "versus/VeskVSEventStatus.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionPopup.h"
#include "versus/VersusEvent.h"

using versus::figure;

namespace
{
constexpr int kJoinedAction = 180, kWonAction = 181, kLostAction = 182;

struct PhaseTexts {
    const char *title, *withSide, *withoutSide, *time;
};
/// The texts of each phase, from the entry on.
constexpr PhaseTexts kPhases[] = {
    {"title_vsevent_entry", "desc_vsevent_entry", "desc_vsevent_entry", "vsevent_lefttime_entry"},
    {"title_vsevent_progress", "desc_vsevent_progress", "vsevent_none_group", "vsevent_lefttime_progress"},
    {"title_vsevent_end", "desc_vsevent_end", "vsevent_none_group", "vsevent_lefttime_reward"},
    {"title_vsevent_end", "desc_vsevent_end", "desc_vsevent_end", "vsevent_lefttime_reward"},
};

bool isPhase(int first, int last)
{
    return figure("status") >= first && figure("status") <= last;
}

// The stored reply numbers its figures by side, so "score" and 2 read "score_2".
int64_t ofSide(const char* name, int side)
{
    return store(versus::kStored).at(format("%s_%d", name, side)).number();
}

/// The server's figure names the first side with 1, and the second with anything else.
bool names(const char* name, int side)
{
    // A figure of 0 therefore names side 2 as well, so callers must first make sure that the
    // figure is set.
    return (figure(name) == 1) == (side == 1);
}
} // namespace

void VeskVSEventStatus::Side::bind(Binder& layout, int index)
{
    layout.row(index, {{"mSideNode%d", node},
                       {"mSidePercentNode%d", percentNode},
                       {"mSidePointNode%d", pointNode},
                       {"mSideWinAniNode%d", leadNode},
                       {"mSideJoinIcon%d", joinIcon},
                       {"mSideWinIcon%d", winIcon},
                       {"mSidePercent%d", percent},
                       {"mSidePoint%d", point},
                       {"mSidePointRate%d", rate},
                       {"mSideJoinButton%d", joinButton}});
}

void VeskVSEventStatus::bind(Binder& layout)
{
    for (int index = 0; Side & side : mSides)
        side.bind(layout, index++);
    BIND(layout, mTitleImage, mTitleText, mDesc, mLeftTimeNode, mLeftTimeLabel, mLeftTime, mFeverTimeNode, mFeverTime,
         mJoinCompleteNode);
    layout.button("onSideJoinButtonClicked", this, &VeskVSEventStatus::onSideJoinButtonClicked);
}

void VeskVSEventStatus::onEnter()
{
    Layer::onEnter();
    updateData();
    updateCurStatus();
    // The claims start by themselves on entering, so whoever builds this layer anew in the reward
    // phase runs through these checks again.
    if (figure("status") != versus::kRewards)
        traceLine("not reward time.");
    else if (!Terms::hasVSEventTRankReward() && !Terms::hasVSEventSRankReward())
        traceLine("no vsevent reward.");
    else
        showWinLosePopup();
}

void VeskVSEventStatus::onExit()
{
    // Both clocks call back into this layer's labels, so they are stopped on leaving;
    // updateCurStatus starts them again on the next entry.
    mLeft.stop();
    mFeverLeft.stop();
    Layer::onExit();
}

// --- What it shows ---

void VeskVSEventStatus::updateData()
{
    setImageIfThere(mTitleImage, term("title_vsevent"));
    // Before the entry phase the title and description are hidden, and the return below leaves
    // their texts unset.
    setShown({mTitleText, mDesc}, figure("status") >= versus::kEntry);
    if (!isPhase(versus::kEntry, versus::kOver))
        return;
    // The phases count up from kEntry, so the difference is the row in the table. The check above
    // must stay in front of it, as other values have no row.
    const PhaseTexts& texts = kPhases[figure("status") - versus::kEntry];
    mTitleText->setText(term(texts.title));
    mDesc->setText(term(figure("side") > 0 ? texts.withSide : texts.withoutSide));
    mLeftTimeLabel->setText(term(texts.time));
}

void VeskVSEventStatus::updateCurStatus()
{
    const int phase = figure("status");
    // The remaining time also shows before the entry phase; only the end of the event hides it.
    mLeftTimeNode->setVisible(phase < versus::kOver);
    mFeverTimeNode->setVisible(phase == versus::kContest && figure("fever") != 0);
    mJoinCompleteNode->setVisible(phase == versus::kEntry && figure("side") > 0);
    mLeft.watch(versus::kStored + ".left", {this, &VeskVSEventStatus::refreshRemainTime});
    if (figure("fever") == 1)
        mFeverLeft.watch(versus::kStored + ".f_left", {this, &VeskVSEventStatus::refreshFeverTime});
    // Sides count from 1 in the stored figures, while mSides counts from 0; the increment in the
    // last call moves on to the next side.
    for (int side = 1; const Side& block : mSides) {
        block.showMarks(side);
        block.showFigures(side++);
    }
}

void VeskVSEventStatus::refreshRemainTime(int seconds)
{
    mLeftTime->setText(waitText(seconds));
}

void VeskVSEventStatus::refreshFeverTime(int seconds)
{
    mFeverTime->setText(waitText(seconds));
}

void VeskVSEventStatus::Side::showMarks(int side) const
{
    const int phase = figure("status");
    const bool hasJoined = figure("side") > 0;
    node->setVisible(phase >= versus::kEntry);
    // hasJoined is needed here: with "side" at 0, names would mark the second side as the
    // player's.
    joinIcon->setVisible(hasJoined && names("side", side));
    joinButton->setVisible(!hasJoined && phase == versus::kEntry);
    winIcon->setVisible(isPhase(versus::kRewards, versus::kOver) && names("win", side));
    // 3 - side is the opponent: 2 for 1, and 1 for 2. On equal scores both sides are marked as
    // leading.
    leadNode->setVisible(phase == versus::kContest && ofSide("score", side) >= ofSide("score", 3 - side));
}

void VeskVSEventStatus::Side::showFigures(int side) const
{
    const bool hasBegun = isPhase(versus::kContest, versus::kOver);
    const double members = static_cast<double>(ofSide("num", 1)) + static_cast<double>(ofSide("num", 2));
    // The share of all members who joined this side: with 30 and 10 members, 75.00% and 25.00%.
    // While nobody has joined it is 0, which avoids dividing by zero.
    const double share = members == 0 ? 0 : static_cast<double>(ofSide("num", side)) * 100 / members;
    percentNode->setVisible(hasBegun);
    pointNode->setVisible(hasBegun);
    percent->setText(format("%.2f%%", share));
    point->setText(number_format(ofSide("score", side)));
    // The rate stays blank until the contest begins, and for a side without members.
    rate->setText(hasBegun && share > 0 ? filled(term("vsevent_point_rate"), {{"{{num}}", ofSide("rate", side)}}) : "");
}

// --- Joining a side ---

void VeskVSEventStatus::onSideJoinButtonClicked(Object* sender)
{
    // Any sender other than the first side's button counts as the second side.
    const int side = sender == mSides[0].joinButton.get() ? 1 : 2;
    commonPopup2({.body = term("msg_group_join"),
                  .title = filled(term("popup_groupt_join"), {{"{{name}}", versus::sideName(side)}}),
                  .alarm = term("desc_group_join"),
                  .onButton0 = {this, [this, side] { send_A02321(side); }}});
}

void VeskVSEventStatus::send_A02321(int side)
{
    // The side is read from the stored reply, which this order doesn't change here; refetch, run
    // after the announcement, is what makes the choice visible.
    order("A02321", "/_content/vsevent_select.php", {{"sel", side}},
          thenTell(this, {.kind = kJoinedAction, .then = refetch}));
}

// --- The rankings' rewards, one after the other ---

struct VeskVSEventStatus::Ranking {
    // `place` names the figure that holds the player's place, `rewards` the list of the event file
    // that rewardOfPlace searches.
    const char *request, *page, *place, *rewards, *title;
    // Names the figure that tells whether the reward was collected: "trank" gives "trank_reward".
    std::string taken() const { return std::string(place) + "_reward"; }
};

void VeskVSEventStatus::showWinLosePopup()
{
    // Without a side there is no outcome to announce, and as the claims hang on the announcement,
    // none are sent either.
    if (figure("side") > 0)
        announce({.kind = figure("side") == figure("win") ? kWonAction : kLostAction,
                  .then = {this, &VeskVSEventStatus::requestVSEventReward}});
}

void VeskVSEventStatus::requestVSEventReward()
{
    // Checked again on each return, since the claims come back here after every reward shown. One
    // reward is claimed at a time, the total ranking first.
    if (figure("status") != versus::kRewards)
        traceLine("not reward time.");
    else if (Terms::hasVSEventTRankReward())
        claim({"A02324", "/_content/vsevent_trankreward.php", "trank", "totalranking_rewards",
               "result_totalranking_reward"});
    else if (Terms::hasVSEventSRankReward())
        claim({"A02325", "/_content/vsevent_srankreward.php", "srank", "winner_rewards", "result_winnergroup_reward"});
    else
        traceLine("no vsevent reward.");
}

void VeskVSEventStatus::claim(const Ranking& ranking)
{
    // The ranking is captured by copy: the caller passes a temporary, which is gone by the time
    // the answer arrives.
    const auto claimed = [this, ranking](const Reply& reply) {
        // Marks the reward as taken before it is shown, because showing it leads back to
        // requestVSEventReward. The place itself serves as the mark, as isClaimed accepts any
        // figure but 0.
        putStore(versus::kStored + "." + ranking.taken(), figure(ranking.place));
        versus::copyToStatus();
        showRankingReward(ranking, versus::claimedReward(reply));
    };
    const auto isClaimed = [ranking] { return figure(ranking.taken().c_str()) != 0; };
    // When the answer was lost, the reward is worked out from the player's place instead of being
    // read from the reply.
    const auto tell = [this, ranking] {
        showRankingReward(ranking, versus::rewardOfPlace(ranking.rewards, figure(ranking.place)));
    };
    // The popup isn't built anew: that would claim by itself again, perhaps for ever.
    order(ranking.request, ranking.page, {},
          {.ifLost = tellIfDone(this, versus::fetch, isClaimed, tell), .done = {this, claimed}});
}

void VeskVSEventStatus::showRankingReward(const Ranking& ranking, int rewardId)
{
    // Coming back to requestVSEventReward is what moves on to the next ranking.
    versus::showReward(rewardId, filled(term(ranking.title), {{"{{rank}}", figure(ranking.place)}}),
                       {this, &VeskVSEventStatus::requestVSEventReward});
}
