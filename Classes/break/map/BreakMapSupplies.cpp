// The stage map's star gauge with its rewards, and its chances with their refills.

#include "bases/Bars.h"
#include "break/BreakRecord.h"
#include "break/BreakShared.h"
#include "break/map/VeskBreakMap.h"
#include "campaign/VeskExplore.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "popups/VeskActionPopup.h"
#include "reward/VeskRewardType1Popup.h"

using breaks::RewardStatus;

namespace
{
// Counted from `refreshReward`: the gauge grows for a second, a box that became due lights up
// halfway through, and the check for a cleared level comes when the gauge is full.
constexpr float kGaugeSeconds = 1, kBeforeBoxLights = 0.5f, kBeforeClearCheck = 1;
constexpr int kRefillAction = 170;
} // namespace

// --- The gauge ---

void VeskBreakMap::updateReward()
{
    // Rebuilds the boxes for the chosen level and lets the gauge grow from empty. `refreshReward`
    // instead works on the boxes that are already there.
    const int total = breaks::starTotal(store("C07801"), mLevel);
    setText(mStarNum, std::to_string(total));
    mRewardBoxes.clear();
    mRewardListNode->removeAllChildren();
    for (const pugi::xml_node record : explore().getRewardDatasNodeByLevel(mBreak, mLevel).children("star_rewards")) {
        if (auto* box = readLayout<VeskBreakRewardOne>("ccb/VeskBreakRewardOne")) {
            box->setReward(numberOf(record, "num"), numberOf(record, "reward_id"));
            box->onReceive = {this, &VeskBreakMap::onRewardReceiveClicked};
            mRewardListNode->addChild(box);
            mRewardBoxes.emplace_back(box);
        }
    }
    // A second pass, because the last box's goal is the full length of the gauge. With goals 10,
    // 20 and 30 the boxes sit at a third, at two thirds and at the end.
    for (VeskBreakRewardOne* box : mRewardBoxes) {
        const float share = shareOf(box->starNum(), mRewardBoxes.back()->starNum());
        box->setPosition(mStarBarNode->contentSize().width * share, 0);
        box->hanging().corner.x = share; // of what a wider window adds, too
    }
    // New boxes have no earlier status worth comparing, so nothing is announced.
    showRewardStatuses(false);
    growGauge(0, total);
}

void VeskBreakMap::refreshReward()
{
    showRewardStatuses(true);
    // Both totals are of the level on show. If its stars haven't risen, the gauge stands still,
    // but the check below still runs.
    const int before = breaks::starTotal(store("C07801_old"), mLevel), now = breaks::starTotal(store("C07801"), mLevel);
    if (before < now)
        growGauge(before, now);
    scheduleOnce(&VeskBreakMap::checkBreakMapClearPopup, kBeforeClearCheck);
}

/// The stars of the last box that was received.
static int starsRewarded(int level)
{
    return store(format("C07801.break_info.star_reward%d", level)).integer();
}

void VeskBreakMap::showRewardStatuses(bool announce)
{
    std::vector<int> goals;
    for (const VeskBreakRewardOne* box : mRewardBoxes)
        goals.push_back(box->starNum());
    const auto statuses =
        breaks::rewardStatuses(goals, starsRewarded(mLevel), breaks::starTotal(store("C07801"), mLevel));
    for (size_t i = 0; i < statuses.size(); ++i) {
        VeskBreakRewardOne* box = mRewardBoxes[i];
        // Has to come before `setStatus`, which overwrites the status compared here. A box can
        // also become due without new stars: with goals 5 and 10 and a total of 12, the second one
        // waits until the first is received.
        if (announce && box->status() == RewardStatus::NotReached && statuses[i] == RewardStatus::Receivable)
            box->playPossibleAniDelay(kBeforeBoxLights);
        box->setStatus(statuses[i]);
    }
}

void VeskBreakMap::growGauge(int from, int to)
{
    // The bar is set to its final length first and then shrunk, so growing always ends at scale 1.
    // From 6 to 8 stars it starts at three quarters.
    setBar(mStarCurBar, to, mRewardBoxes.empty() ? 0 : mRewardBoxes.back()->starNum(), mStarBarNode);
    // A growth still under way would otherwise go on scaling the bar alongside the new one.
    mStarCurBar->stopAllActions();
    mStarCurBar->setScale(shareOf(from, to), 1);
    mStarCurBar->run(act::scaleTo(kGaugeSeconds, 1));
}

void VeskBreakMap::onRewardReceiveClicked(VeskBreakRewardOne* box)
{
    // Takes the reward's id and not the box, which `updateReward` may have replaced by the time
    // the answer comes.
    const auto tell = [this, rewardId = box->rewardId()] { showReward(rewardId); };
    // Judges by the stored state whether the box was received: one for 10 stars was, once the
    // stored figure is 10 or more.
    const auto isReceived = [level = mLevel, stars = box->starNum()] { return starsRewarded(level) >= stars; };
    const auto fetch = [id = mBreakId](const Callback<>& next) { requestBreakState(id, next); };
    // The box is named to the server by its star count; its reward id serves only to show the
    // reward.
    order("A07805", "/_content/break_reward.php", {{"bid", mBreakId}, {"grade", mLevel}, {"rid", box->starNum()}},
          {.ifLost = tellIfDone(this, fetch, isReceived, tell, {this, &VeskBreakMap::onRecvState}),
           .done = {this, tell}});
}

void VeskBreakMap::showReward(int rewardId)
{
    VeskRewardType1Popup* popup =
        sharedPopups().showRewardType1Popup(rewardId, {}, VeskRewardType1Popup::kBreakthrough);
    // Without a popup there is no button to fetch the new state, so it is asked for right away.
    if (!popup)
        return send_A07801();
    popup->setTitleText(term("result_get_reward"));
    // The box changes to received only when this fetch has arrived, after the popup's button was
    // pressed.
    popup->setButton0KCallback(this, &VeskBreakMap::send_A07801);
}

// --- The chances ---

void VeskBreakMap::refreshChance()
{
    const int chances = store(kBreakAttempts).integer();
    setText(mChanceCur, std::to_string(chances));
    setText(mChanceTotal, "/" + Terms::getSettingInfo("max_break_num"));
    setShown(mChanceAddNode, chances <= 0);
    setEnabled(mChanceAddButton, chances <= 0);
}

void VeskBreakMap::showBreakRefill()
{
    // Its button leads to the same confirmation as the map's own button for adding chances.
    commonPopup2({.body = term("msg_no_break"),
                  .button0 = term("button_no_break"),
                  .onButton0 = {this, &VeskBreakMap::showBreakRefillConfirm}});
}

void VeskBreakMap::showBreakRefillConfirm()
{
    // An owned item goes before a purchase. The count is that of the last break state fetched,
    // which is why using an item ends in a new fetch.
    const int64_t owned = itemsIn(store("C07801.inventory"), breaks::kRefillItem);
    if (owned >= 1)
        offerItem(owned);
    else
        offerPurchase();
}

void VeskBreakMap::offerItem(int64_t owned)
{
    const std::string icon = Terms::getMyItemMiniImagePath(breaks::kRefillItem);
    commonPopup2({.title = DataItem::getDataById(breaks::kRefillItem, "msg_item_use"),
                  .costText = term("own"),
                  .costs = {{.icon = icon, .price = owned, .owned = owned}},
                  .onButton0 = {this, &VeskBreakMap::send_A14010}});
}

void VeskBreakMap::offerPurchase()
{
    // The number already bought also picks the price: after 2 of 5, the text ends in (3/5) and the
    // setting read is "cost_break_refill_2".
    const int bought = store(kRefillsBought).integer(), most = store(kRefillsADay).integer();
    const std::string body = filledInOrder(
        "%s\n%s (%d/%d)", {term("msg_br_refill"), term("msg_br_refill_remain"), int64_t{most} - bought, most});
    // A function and not a number, so that each call goes by the daily event running at that
    // moment.
    const auto price = [usual = setting(format("cost_break_refill_%d", bought))] {
        return breaks::refillPrice(usual, dailyEvent());
    };
    commonPopup2({.body = body,
                  .button0 = term("button_br_refill"),
                  .title = term("popup_br_refill"),
                  .costText = term("cost"),
                  .crystals = price,
                  .dailyEvent = breaks::kCheaperRefillEvent,
                  .onButton0 = {this, &VeskBreakMap::send_A07804}});
}

void VeskBreakMap::send_A07804()
{
    const auto refilled = [this] {
        // Sets the attempts to the full number instead of adding to them. With the store up to
        // date, `refreshChance` is enough and no new state is fetched.
        putStore(kBreakAttempts, setting("max_break_num"));
        announce({.kind = kRefillAction, .then = {this, &VeskBreakMap::refreshChance}});
    };
    // After a lost answer it is unknown whether the refill took place, so the state is fetched
    // instead of assumed.
    order("A07804", "/_content/break_refill.php", {},
          {.ifLost = {this, &VeskBreakMap::send_A07801}, .done = {this, refilled}});
}

void VeskBreakMap::send_A14010()
{
    // Here the state is fetched after the announcement, since both the attempts and the stock of
    // items have changed.
    requestUseOfItem(breaks::kRefillItem,
                     thenTell(this, {.kind = kRefillAction, .then = {this, &VeskBreakMap::send_A07801}}));
}
