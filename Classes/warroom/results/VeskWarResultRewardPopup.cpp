/*
 * Shows what a battle yielded, or a tip after a loss, beside the losses of both sides. fill() runs
 * once, fixes the kind of battle and leads to showWin() or showLoss(), then to showSides().
 * items() is the common source for the reward slots, the item sound and the gift shown on closing.
 * Closing leads on to the damage report, directly or by way of that gift.
 */
#include "warroom/results/VeskWarResultRewardPopup.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "warroom/WarRoomApi.h"
#include "warroom/WarRoomNeeds.h"

namespace
{
using Against = WarKind::Against;

constexpr Color kLost{255, 39, 11}, kDrillMessage{142, 171, 205};
constexpr int kGladOperator = 1, kSadOperator = 2;
constexpr int kLastLevelWithTips = 40, kTips = 10;

std::vector<Reward> conquestSpoils()
{
    // The keys are listed in the order in which the slots show them. An entry needs a positive id
    // and a positive count, so empty ones leave no gap.
    std::vector<Reward> spoils;
    for (const char* key : {"item4", "item1", "item3", "item5", "item2"})
        if (const JsonView item = store("C07100").at(key); item("id").integer() > 0 && item("num").integer() > 0)
            spoils.push_back({Reward::Item, item("num").integer(), item("id").integer()});
    return spoils;
}

/// There is room for one element: the last that was won.
Reward elementWon()
{
    Reward element;
    // The index runs alongside the kinds: stored amounts 0, 30, 0 give 30 of Element2. If nothing
    // was won, the default Reward is returned.
    for (int index = 0; const Reward::Kind kind : {Reward::Element1, Reward::Element2, Reward::Element3})
        if (const int64_t amount = store("C07100.result.element").at(index++).number(); amount != 0)
            element = {kind, amount};
    return element;
}
} // namespace

void showWarResultReward(int pickedItem, int secondPickedItem)
{
    auto* popup = readLayout<VeskWarResultRewardPopup>("ccb/VeskWarResultRewardPopup");
    if (!popup)
        return showWarResultDamage();
    // The picks are set before the popup is added, so that fill() finds them whenever it runs.
    popup->pickedItems = {pickedItem, secondPickedItem};
    popups().addModalPopup(popup);
}

void VeskWarResultRewardPopup::bind(Binder& layout)
{
    // The slots follow the order of spoils(): element, gold, mineral, then up to two items. The
    // spoils of a bounty battle take the same five slots in their own order.
    mRewards.bind(layout, {{"mElementGroup", "mElementIcon", "mElementLabel", "mElementNum"},
                           {"mGoldGroup", "mGoldIcon", "mGoldLabel", "mGold"},
                           {"mMineralGroup", "mMineralIcon", "mMineralLabel", "mMineral"},
                           {"mItemGroup", "mItemIcon", "mItemName", "mItemNum"},
                           {"mItemGroup2", "mItemIcon2", "mItemName2", "mItemNum2"}});
    mMine.bind(layout, "My");
    mTarget.bind(layout, "Target");
    BIND(layout, mResultTxt, mRewardGroup, mLostGroup, mLostMsg, mLostTipNode, mLostTipContent, mNPCPic,
         mDailyEventNode, mButtonConfirm);
    BIND_OPTIONAL(layout, mWarResultReward, mLostTipTitle);
    layout.button("onButtonConfirmClicked", this, &VeskWarResultRewardPopup::onButtonConfirmClicked);
    setShown({mRewardGroup, mWarResultReward, mLostGroup, mLostTipNode, mLostTipTitle, mLostTipContent}, false);
}

void VeskWarResultRewardPopup::fill()
{
    if (mKind)
        return;
    mKind = &runningWarKind();
    VeskSound::getInstance()->stopBGM();
    if (!mKind->isAgainst(Against::Captain))
        mDailyEventNode->setVisible(false);
    // Without a stored result the popup stays bare: neither the outcome nor the sides are filled
    // in.
    if (store("C07100.result").empty())
        return;
    if (mKind->isAgainst(Against::Bounty)) // it has no point popup that could have sounded
        playSound(mResult.won() ? "sound_win" : "sound_lose");
    mNPCPic->setImage(Terms::getOperatorBigPath(ownRace(), mResult.won() ? kGladOperator : kSadOperator));
    mResultTxt->setText(mResult.text(mKind->texts));
    if (mResult.won())
        showWin();
    else
        showLoss();
    showSides();
}

std::vector<int> VeskWarResultRewardPopup::items() const
{
    std::vector<int> items(pickedItems.begin(), pickedItems.end());
    // An item named by the kind of battle replaces both picks. Zeros are dropped afterwards, so
    // picks of 0 and 512 leave just 512, and an empty list means that no item was won.
    if (const char* won = mKind->spoils.item)
        items = {store(won).integer()};
    std::erase(items, 0);
    return items;
}

std::vector<Reward> VeskWarResultRewardPopup::spoils() const
{
    if (mKind->isAgainst(Against::Bounty))
        return conquestSpoils();
    // The element entry is kept even when no element was won, so gold and mineral stay in the
    // second and third slots.
    std::vector<Reward> spoils{elementWon(),
                               {Reward::Gold, store(mKind->spoils.gold).number()},
                               {Reward::Mineral, store(mKind->spoils.mineral).number()}};
    for (const int item : items())
        spoils.push_back({Reward::Item, 1, item});
    return spoils;
}

void VeskWarResultRewardPopup::showWin()
{
    if (!items().empty())
        playSound("sound_itemget");
    // Practice borrows the loss group for its message, in a colour of its own, and skips the
    // reward slots. An item won there is shown when the popup closes.
    if (mKind->forPractice) {
        mLostMsg->setText(mResult.text(std::string("msg_") + mKind->texts));
        mLostMsg->setColor(kDrillMessage);
        mLostGroup->setVisible(true);
        return;
    }
    // This replaces the general text that fill() has set, as raids have their own titles.
    if (mKind->isAgainst(Against::Boss))
        mResultTxt->setText(
            term(mResult.code == BattleResult::kBossFinished ? "result_raid_finish" : "result_raid_win"));
    const std::vector<Reward> won = spoils();
    mRewards.set(won, Reward::Picture::Medium);
    // The amounts are written again with number formatting, so this has to follow set().
    if (mKind->isAgainst(Against::Bounty)) // it pays items in bulk
        for (size_t slot = 0; slot < won.size(); ++slot)
            setText(mRewards.amount(slot), number_format(won[slot].amount));
    mRewards.centre();
    setShown({mRewardGroup, mWarResultReward}, true);
}

void VeskWarResultRewardPopup::showLoss()
{
    const bool isRaid = mKind->isAgainst(Against::Boss);
    if (isRaid)
        mResultTxt->setText(term("result_raid_loss"));
    mLostMsg->setText(isRaid ? "" : mResult.text(std::string("msg_") + mKind->texts));
    mResultTxt->setColor(kLost);
    mLostGroup->setVisible(true);
    setShown({mLostTipNode, mLostTipTitle, mLostTipContent}, ownLevel() <= kLastLevelWithTips);
    // A random value of 0.37 gives 1 + 3 = 4 and so "tip_war04". The text is set at higher levels
    // too, but stays hidden there.
    mLostTipContent->setText(term(format("tip_war%02d", 1 + static_cast<int>(KvTween::random() * kTips))));
}

void VeskWarResultRewardPopup::showSides()
{
    const int race = ownRace();
    const bool isPoint = mKind->isAgainst(Against::Captain), isRaid = mKind->isAgainst(Against::Boss);
    const Combatant own = Combatant::player(), other = Combatant::against(*mKind);
    mMine.show(race, own.name, own.levelText(" "), Losses::of(store("C07100.result.m_fleet")));
    // With races numbered 1 and 2, 3 - race is the opposing one. Captains and bosses get 0, which
    // shows no emblem.
    mTarget.show(isPoint || isRaid ? 0 : 3 - race, other.name,
                 isPoint ? features::exploreEnemyLevel() : other.levelText(" "),
                 Losses::of(store("C07100.result.t_fleet"), !isRaid));
}

void VeskWarResultRewardPopup::appeared()
{
    repeatBattle().setAutoWarTargetButton(mButtonConfirm);
}

void VeskWarResultRewardPopup::closed()
{
    // A gift needs a practice battle that won an item, so front() below has an element to return.
    // If the gift popup is not available, the damage report follows at once.
    const bool gift = mKind->forPractice && !items().empty();
    VeskActionItemAcquirePopup* popup = gift ? sharedPopups().showActionItemAcquirePopup() : nullptr;
    if (!popup)
        return showDamagePopup();
    const int item = items().front();
    popup->setActionData("", term("result_get_item"));
    popup->insertItem(Terms::getMyItemMiniImagePath(item), DataItem::getNameById(item));
    // The button's callback continues the chain, since closed() itself opens nothing further in
    // this case.
    popup->setButton0KCallback(this, &VeskWarResultRewardPopup::showDamagePopup);
}

void VeskWarResultRewardPopup::showDamagePopup()
{
    showWarResultDamage();
}
