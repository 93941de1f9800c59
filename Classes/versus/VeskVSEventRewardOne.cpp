/*
 * Shows one step of a reward list: what it brings, and either the points it needs or the places it
 * is for. setData picks between the two and sets the button accordingly; the list may then disable
 * the button further, so that points are claimed in order. A press reports the needed points to
 * the list, which sends the claim.
 */
#include "versus/VeskVSEventRewardOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Tooltips.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "versus/VersusEvent.h"

void VeskVSEventRewardOne::bind(Binder& layout)
{
    mRewards.bind(layout, {.icon = "mIcon%d", .amount = "mNum%d"});
    BIND(layout, mText, mGetReward, mDetailButton);
    layout.button("onGetRewardClicked", this, &VeskVSEventRewardOne::onGetRewardClicked);
    layout.button("onRewardDetailClicked", this, &VeskVSEventRewardOne::onRewardDetailClicked);
}

void VeskVSEventRewardOne::setData(const pugi::xml_node& step, const pugi::xml_node& reward, bool isForPoints)
{
    mNeedPoint = numberOf(step, "need_point");
    mRewardId = numberOf(step, "reward_id");
    showRewards(certainRewardsOf(reward));
    mGetReward->setVisible(isForPoints);
    if (isForPoints)
        showPoints();
    else
        showPlaces(numberOf(step, "rank_min"), numberOf(step, "rank_max"));
}

void VeskVSEventRewardOne::showRewards(const std::vector<Reward>& rewards)
{
    mRewards.set(rewards);
    // Only amounts of items get a space in front; the other kinds keep the text that set gave
    // them.
    for (size_t slot = 0; slot < rewards.size(); ++slot)
        if (rewards[slot].kind == Reward::Item)
            setText(mRewards.amount(slot), " " + rewards[slot].amountText());
}

void VeskVSEventRewardOne::showPoints()
{
    const bool isClaimed = versus::figure("score_reward") >= mNeedPoint;
    mText->setText(number_format(mNeedPoint));
    mGetReward->setTitles(term(isClaimed ? "vsevent_reward_complete" : "vsevent_reward_receive"));
    // With a score of 500 and "score_reward" at 300, the step for 300 is complete, the one for 500
    // can be claimed and the one for 700 can't yet.
    setEnabled(!isClaimed && versus::figure("score") >= mNeedPoint);
}

void VeskVSEventRewardOne::showPlaces(int best, int last)
{
    // Places 4 to 10 read "4~10", while a step for place 1 alone reads "1".
    mText->setText(best == last ? number_format(best) : number_format(best) + "~" + number_format(last));
    // The button is hidden here, but the list still asks isEnabled of each row, so it has to be
    // false.
    setEnabled(false);
}

void VeskVSEventRewardOne::onGetRewardClicked()
{
    if (mNeedPoint > 0)
        onClaim(mNeedPoint);
}

void VeskVSEventRewardOne::onRewardDetailClicked()
{
    if (mRewardId > 0)
        tooltips().addTooltipReward(mDetailButton, mRewardId);
}
