/*
 * Lists the event's rewards from two data files and claims those for points. The event file gives
 * the steps of each list, and each step's reward_id leads to its entry in the reward file.
 * updateData rebuilds the chosen list on entering and on a change of tab. A row's claim goes to
 * the server, the reward is shown, and refetch is handed along to bring the event up to date.
 */
#include "versus/VeskVSEventReward.h"

#include "bases/Lists.h"
#include "core/LostAnswer.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "versus/VersusEvent.h"
#include "versus/VeskVSEventRewardOne.h"

namespace
{
struct List {
    const char *element, *desc, *heading;
    bool isForPoints;
};
// In the order of mRewardTab, since mList is the index into both.
constexpr List kLists[] = {
    {"point_rewards", "desc_point_reward", "vsevent_reward_point", true},
    {"totalranking_rewards", "desc_total_ranking", "vsevent_reward_ranking", false},
    {"winner_rewards", "desc_winner_ranking", "vsevent_reward_ranking", false},
};
} // namespace

bool VeskVSEventReward::init()
{
    loadXmlDoc(mEventFile, "vqdata_vsevent.xml");
    loadXmlDoc(mRewardFile, "vqdata_reward.xml");
    return true;
}

void VeskVSEventReward::bind(Binder& layout)
{
    layout.members("mRewardTab%d", mRewardTab);
    BIND(layout, mDesc, mHeadVSRewardRank, mRewardScroll);
    layout.button("onRewardTabClicked", this, &VeskVSEventReward::onRewardTabClicked);
}

void VeskVSEventReward::onEnter()
{
    Layer::onEnter();
    updateData();
}

void VeskVSEventReward::updateData()
{
    const List& list = kLists[mList];
    for (size_t tab = 0; tab < mRewardTab.size(); ++tab) {
        mRewardTab[tab]->setEnabled(tab != mList);
        mRewardTab[tab]->setHighlighted(tab == mList);
    }
    mDesc->setText(term(list.desc));
    mHeadVSRewardRank->setText(term(list.heading));

    std::vector<Node*> rows;
    bool oneWaits = false; // points are claimed in their order
    for (const pugi::xml_node& step : mEventFile.child("vs_event_datas").child(list.element).children("rewards")) {
        auto* row = readLayout<VeskVSEventRewardOne>("ccb/VeskVSEventRewardOne");
        if (!row)
            continue;
        row->setData(step, entryOf(numberOf(step, "reward_id")), list.isForPoints);
        row->onClaim = {this, &VeskVSEventReward::onGetRewardClicked};
        // Only the first claimable row keeps its button. With 250 points, nothing claimed and
        // steps at 100, 200 and 300, the rows for 100 and 200 are claimable, but only 100 stays
        // enabled. The exchange isn't reached for rows that can't be claimed, so these don't use
        // up the turn.
        row->setEnabled(row->isEnabled() && !std::exchange(oneWaits, true));
        rows.push_back(row);
    }
    placeRows(mRewardScroll, rows);
}

pugi::xml_node VeskVSEventReward::entryOf(int rewardId) const
{
    return childByKey(mRewardFile.child("reward_datas"), "reward_data", "id", rewardId);
}

void VeskVSEventReward::onRewardTabClicked(Object* sender)
{
    for (size_t tab = 0; tab < mRewardTab.size(); ++tab)
        if (sender == mRewardTab[tab].get())
            mList = tab;
    updateData();
}

void VeskVSEventReward::onGetRewardClicked(int needPoint)
{
    // "score_reward" is a threshold, not a count: at 200, the steps for 100 and 200 both count as
    // claimed.
    const auto isClaimed = [needPoint] { return versus::figure("score_reward") >= needPoint; };
    // For a claim whose answer was lost: without a reply to read the reward from, it is looked up
    // in the event file by the points of the step.
    const auto tell = [this, needPoint] {
        const pugi::xml_node steps = mEventFile.child("vs_event_datas").child("point_rewards");
        showReward(numberOf(childByKey(steps, "rewards", "need_point", needPoint), "reward_id"));
    };
    order("A02323", "/_content/vsevent_pointreward.php", {{"sid", needPoint}},
          {.ifLost = tellIfDone(this, versus::fetch, isClaimed, tell, {this, &VeskVSEventReward::updateData}),
           .done = {this, [this](const Reply& reply) { showReward(versus::claimedReward(reply)); }}});
}

void VeskVSEventReward::showReward(int rewardId)
{
    versus::showReward(rewardId, term("result_vsevent_point"), refetch);
}
