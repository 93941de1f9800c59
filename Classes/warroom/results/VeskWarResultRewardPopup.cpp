#include "warroom/results/VeskWarResultRewardPopup.h"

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
#include "warprocess/WarNeighbours.h"
#include "warroom/WarRoomDoors.h"
#include "warroom/WarRoomNeighbours.h"

namespace
{
constexpr Color kLost{255, 39, 11}, kDrillMessage{142, 171, 205};
constexpr int kGladOperator = 1, kSadOperator = 2;
constexpr int kLastLevelWithTips = 40, kTips = 10;

struct Opponent {
    std::string name, level;
};

std::string levelLine(const FillValue& level, const char* caption = "war_userlevel")
{
    return term(caption) + " " + level.plain();
}

Opponent conquestTarget()
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_npc_conquest.xml");
    const pugi::xml_node target =
        childByKey(table.child("conquestdatas"), "npcdata", "id", repeatBattle().conquestSelection);
    return {target.child_value("name"), target ? levelLine(target.child_value("level"), "icon_lv") : ""};
}

Opponent opponentOf(int warType)
{
    if (warType == kWarAdventure)
        return {features::exploreEnemyName(), features::exploreEnemyLevel()};
    if (warType == kWarConquest)
        return conquestTarget();
    if (warType == kWarRaidBoss) {
        const int boss = store("C07100.init.target_info.t_eid").integer();
        return {Terms::getRaidInfoByKey(boss, "name"), levelLine(Terms::getRaidInfoByKey(boss, "level").c_str())};
    }
    const JsonView empire = store(warType == kWarDrill ? "C16038.diff_info" : "C07000.diff_info");
    return {urlDecode(empire("e_name").text()), levelLine(empire("level").integer())};
}

std::vector<Reward> conquestSpoils()
{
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
    popup->pickedItems = {pickedItem, secondPickedItem};
    popups().addModalPopup(popup);
}

void VeskWarResultRewardPopup::bind(Binder& layout)
{
    mRewards.bind(layout);
    mMine.bind(layout, "My");
    mTarget.bind(layout, "Target");
    layout.member("mResultTxt", mResultTxt);
    layout.member("mRewardGroup", mRewardGroup);
    layout.member("mLostGroup", mLostGroup);
    layout.member("mLostMsg", mLostMsg);
    layout.member("mLostTipNode", mLostTipNode);
    layout.member("mLostTipContent", mLostTipContent);
    layout.member("mNPCPic", mNPCPic);
    layout.member("mDailyEventNode", mDailyEventNode);
    layout.member("mButtonConfirm", mButtonConfirm);
    layout.button("onButtonConfirmClicked", this, &VeskWarResultRewardPopup::onButtonConfirmClicked);
}

void VeskWarResultRewardPopup::fill()
{
    if (mWarType != kNoTag)
        return;
    mWarType = runningWarType();
    VeskSound::getInstance()->stopBGM();
    if (mWarType != kWarAdventure)
        mDailyEventNode->setVisible(false);
    if (store("C07100.result").empty())
        return;
    if (mWarType == kWarConquest) // it has no point popup that could have sounded
        playSound(mResult.won() ? "sound_win" : "sound_lose");
    mNPCPic->setImage(Terms::getOperatorBigPath(KvUICore::getRaceID(), mResult.won() ? kGladOperator : kSadOperator));
    mResultTxt->setText(mResult.text(mWarType == kWarDrill ? "result_friend_" : "result_"));
    if (mResult.won())
        showWin();
    else
        showLoss();
    showSides();
}

std::vector<int> VeskWarResultRewardPopup::items() const
{
    std::vector<int> items;
    if (mWarType == kWarAdventure)
        items.assign(pickedItems.begin(), pickedItems.end());
    else if (mWarType != kWarConquest)
        items = {store(mWarType == kWarRaidBoss ? "C07100.step6" : "C07100.step2").integer()};
    std::erase(items, 0);
    return items;
}

std::vector<Reward> VeskWarResultRewardPopup::spoils() const
{
    if (mWarType == kWarConquest)
        return conquestSpoils();
    const bool inSteps = mWarType == kWarAdventure || mWarType == kWarRaidBoss;
    const JsonView battle = store(mWarType == kWarAdventure ? "C17002" : "C07100");
    std::vector<Reward> spoils{{Reward::Gold, battle(inSteps ? "step" : "result.gold").number()},
                               {Reward::Mineral, battle(inSteps ? "step2" : "result.mineral").number()}};
    if (const Reward element = elementWon())
        spoils.push_back(element);
    for (const int item : items())
        spoils.push_back({Reward::Item, 1, item});
    return spoils;
}

void VeskWarResultRewardPopup::showWin()
{
    if (!items().empty())
        playSound("sound_itemget");
    if (mWarType == kWarDrill) {
        mLostMsg->setText(mResult.text("msg_result_friend_"));
        mLostMsg->setColor(kDrillMessage);
        mLostGroup->setVisible(true);
        return;
    }
    if (mWarType == kWarRaidBoss)
        mResultTxt->setText(
            term(mResult.code == BattleResult::kBossFinished ? "result_raid_finish" : "result_raid_win"));
    mRewards.set(spoils(), Reward::Picture::Medium);
    mRewards.centre();
    mRewardGroup->setVisible(true);
}

void VeskWarResultRewardPopup::showLoss()
{
    if (mWarType == kWarRaidBoss)
        mResultTxt->setText(term("result_raid_loss"));
    else
        mLostMsg->setText(mResult.text(mWarType == kWarDrill ? "msg_result_friend_" : "msg_result_"));
    mResultTxt->setColor(kLost);
    mLostGroup->setVisible(true);
    mLostTipNode->setVisible(store("info.level.cur").number() <= kLastLevelWithTips);
    mLostTipContent->setText(term(format("tip_war%02d", 1 + static_cast<int>(KvTween::random() * kTips))));
}

void VeskWarResultRewardPopup::showSides()
{
    const int race = KvUICore::getRaceID();
    mMine.show(race, ownEmpireName(), levelLine(store("info.level.cur").integer()),
               Losses::of(store("C07100.result.m_fleet")));
    const bool raceless = mWarType == kWarAdventure || mWarType == kWarRaidBoss;
    const Opponent opponent = opponentOf(mWarType);
    mTarget.show(raceless    ? 0
                 : race == 1 ? 2
                             : 1,
                 opponent.name, opponent.level, Losses::of(store("C07100.result.t_fleet"), mWarType != kWarRaidBoss));
}

void VeskWarResultRewardPopup::appeared()
{
    repeatBattle().setAutoWarTargetButton(mButtonConfirm);
}

void VeskWarResultRewardPopup::closed()
{
    const bool gift = mWarType == kWarDrill && !items().empty();
    VeskActionItemAcquirePopup* popup = gift ? sharedPopups().showActionItemAcquirePopup() : nullptr;
    if (!popup)
        return showDamagePopup();
    const int item = items().front();
    popup->setActionData("", term("result_get_item"));
    popup->insertItem(Terms::getMyItemMiniImagePath(item), DataItem::getNameById(item));
    popup->setButton0KCallback(this, &VeskWarResultRewardPopup::showDamagePopup);
}

void VeskWarResultRewardPopup::showDamagePopup()
{
    showWarResultDamage();
}
