/*
 * Announces the outcome of a battle and the points it brought, then chooses the popup that
 * follows. fill() fixes the kind and the result once, shows the title, and branches into raid,
 * race war or other battles. appeared() moves the title up if there are points to show. goOn()
 * leads to the stage reward, the card pick or the general reward popup, with fallbacks where one
 * of them cannot be opened.
 */
#include "warroom/results/VeskWarResultPointPopup.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "racewar/WarStatus.h"
#include "warprocess/WarNeeds.h"
#include "warroom/WarRoomApi.h"
#include "warroom/WarRoomNeeds.h"

namespace
{
using Against = WarKind::Against;

constexpr float kTitleRise = 90, kRiseSeconds = 0.2f, kArrowSeconds = 0.5f;

// A negative total counts as 1 while 0 stays 0, so the sum of both races is zero just when both
// totals are.
int64_t raceTotal(bool firstRace)
{
    const int total = store(firstRace ? "info.rws.point_0" : "info.rws.point_1").integer();
    return total < 0 ? 1 : total;
}
} // namespace

void showWarResultPoint()
{
    popups().addModalPopup(readLayout<VeskWarResultPointPopup>("ccb/VeskWarResultPointPopup"));
}

void VeskWarResultPointPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mResultTxt, mBackImage, mSkipBackImage, mMsg, mMsg2, mPoints, mPointNumber, mPointNumber2,
         mPointBooster, mPointFever, mResultGroup, mMyPoint, mTargetPoint, mMyRaceIcon, mTargetRaceIcon, mBalanceBar,
         mBalanceRest, mBalanceBarActive, mArrowHL1);
    BIND_OPTIONAL(layout, mResultTxtAlt);
    layout.member("mBackButton", mConfirmButton);
    layout.button("onBackButtonClicked", this, &VeskWarResultPointPopup::onConfirmButtonClicked);
}

void VeskWarResultPointPopup::fill()
{
    ResultPopup::fill();
    // mKind doubles as the mark that the popup is filled. A second pass would play the sound again
    // and swap the two title labels back.
    if (mKind)
        return;
    mKind = &runningWarKind();
    // A swept battle does not read the stored result. It gets code 0, which counts as a win
    // because it is not above kLastWin.
    mResult = mKind->swept ? BattleResult{0} : BattleResult{};
    VeskSound::getInstance()->stopBGM();
    setShown({mPointNumber, mPointNumber2, mMsg2, mPointFever, mPointBooster, mResultGroup}, false);
    setText(mMsg, "");
    showTitle();

    const bool isRaid = mKind->isAgainst(Against::Boss), isForRace = mKind->isAgainst(Against::Empire);
    const bool bossFinished = isRaid && mResult.code == BattleResult::kBossFinished;
    // Repeating ends when the boss is finished or a battle is lost, but a loss in the race war
    // does not end it. The stop is scheduled, not called, so it runs outside fill().
    if (bossFinished || (!mResult.won() && !isForRace))
        scheduleOnce(&VeskWarResultPointPopup::stopAutoWar, 0);

    if (isRaid) {
        showBossMessage();
    } else if (isForRace) {
        showRacePoints();
        // The race points already occupy mPointNumber and mMsg, so the event points go to the
        // second pair of labels.
        showEventPoints(mPointNumber2, mMsg2);
    } else {
        mMsg->setText(term(mResult.won() ? "msg_npc_win" : "msg_npc_lose"));
        // If there are event points, their caption replaces the win or loss message just set in
        // mMsg.
        showEventPoints(mPointNumber, mMsg);
    }
}

void VeskWarResultPointPopup::stopAutoWar(float)
{
    repeatBattle().stopAutoWar();
}

void VeskWarResultPointPopup::showTitle()
{
    const bool won = mResult.won();
    const char* title = won ? "title_result_win" : "title_result_lose";
    // In a raid, code 1 gives the "finish" title, another winning code such as 2 gives "win", and
    // 101 gives "loss".
    if (mKind->isAgainst(Against::Boss))
        title = !won                                          ? "result_raid_loss"
                : mResult.code == BattleResult::kBossFinished ? "result_raid_finish"
                                                              : "result_raid_win";
    playSound(won ? "sound_win" : "sound_lose");
    // After the swap mResultTxt is the label in use, so the lines below and the rise in appeared()
    // need no test of the language.
    if (mResultTxtAlt && session().languageIndex != 0) // the other's font may have English letters only
        std::swap(mResultTxt, mResultTxtAlt);
    setShown(mResultTxt, true);
    setShown(mResultTxtAlt, false);
    mResultTxt->setText(term(title));
    constexpr Color kLost{255, 4, 14}, kWon{255, 255, 255};
    mResultTxt->setColor(won ? kWon : kLost);
    mBackImage->setImage(won ? "img/popup/result-box-win-bg.png" : "img/popup/result-box-lose-bg.png");
    mSkipBackImage->setVisible(mKind->swept);
}

void VeskWarResultPointPopup::showEventPoints(Label* number, Label* caption)
{
    const JsonView battle = store(mKind->swept ? "C07806" : "C07100");
    const int points = battle("vspoint").integer();
    if (points <= 0)
        return;
    caption->setText(term("result_vsevent_point"));
    caption->setVisible(true);
    number->setText(format("+ %d", points));
    number->setVisible(true);
    constexpr float kAbove = 20;
    // Half of both widths is the distance between two centres whose edges touch: a number 60 wide
    // and a mark 40 wide stand 50 apart. The number's text must be set first, since its width
    // depends on it.
    const float beside = (number->contentSize().width + mPointFever->contentSize().width) / 2;
    mPointFever->setPosition(number->position() + Point{beside, kAbove});
    mPointFever->setVisible(battle("vspoint_fever").number() == 1);
}

void VeskWarResultPointPopup::showBossMessage()
{
    int64_t damage = 0;
    for (const JsonView part : store("C07100.result.t_fleet"))
        damage += part("number_1").integer();
    // A finished boss gets no message here, and mMsg keeps the empty text from fill().
    if (mResult.code == BattleResult::kBossHurt)
        mMsg->setText(filled(term("msg_raid_win"), {{"{{num}}", damage}}));
    else if (!mResult.won())
        mMsg->setText(term("msg_raid_loss"));
}

void VeskWarResultPointPopup::showRacePoints()
{
    const int doublings = racewar::pointDoublings();
    // One doubling shows the x2 picture and two show x4. With none the picture is hidden.
    mPointBooster->setImage(doublings > 1 ? "img/icon/i-x4-contribute.png" : "img/icon/i-x2-contribute.png");
    mPointBooster->setVisible(doublings > 0);

    // Race 1 has its total in "point_0" and the other race in "point_1", so negating the flag
    // yields the opponent's total.
    const bool firstRace = ownRace() == 1;
    const int64_t own = raceTotal(firstRace), other = raceTotal(!firstRace);
    const int gain = store("C07100.result.warPoint").integer();
    mMsg->setText(term("war_win_point"));
    mPointNumber->setText(format("+ %d", gain));
    mPointNumber->setVisible(true);
    mResultGroup->setVisible(true);
    mMyPoint->setText(std::to_string(own));
    mTargetPoint->setText(std::to_string(other));
    mMyRaceIcon->setImage(Terms::getRaceIconBigPath(racewar::ownRace()));
    mTargetRaceIcon->setImage(Terms::getRaceIconBigPath(racewar::otherRace()));
    mMyPoint->setColor(racewar::raceColor(racewar::ownRace()));
    mBalanceBar->setColor(racewar::raceColor(racewar::ownRace()));
    mTargetPoint->setColor(racewar::raceColor(racewar::otherRace()));
    mBalanceRest->setColor(racewar::raceColor(racewar::otherRace()));
    // Without points on either side the bar is split evenly, which also avoids a share of zero.
    if (own + other == 0)
        showBalance(1, 1, 0);
    else
        showBalance(own, other, gain);
}

void VeskWarResultPointPopup::showBalance(int64_t own, int64_t other, int64_t gain)
{
    // The own total already includes the gain. With 600 against 400 and a gain of 100, the bar
    // starts from 500 of 1000, and the arrow moves to the share held before the gain.
    setGainBar(mBalanceBar, mBalanceBarActive, own - gain, gain, own + other);
    const float before = shareOf(static_cast<double>(own - gain), static_cast<double>(own + other));
    const float x = before * mBalanceBar->parent()->contentSize().width;
    mArrowHL1->run(act::moveTo(kArrowSeconds, {x, mArrowHL1->position().y}));
}

void VeskWarResultPointPopup::appeared()
{
    ResultPopup::appeared();
    // The flag is set just when the number is visible, because && stops before the exchange
    // otherwise. Once set, it keeps the title from rising a second time if the popup appears
    // again.
    if (mPointNumber->isVisible() && !std::exchange(mRisen, true)) {
        KvTween::MoveTo(mResultTxt, mResultTxt->position() + Point{0, kTitleRise}, 0, kRiseSeconds);
        KvTween::Opacity(mPoints, 255, 0, kRiseSeconds);
    }
    repeatBattle().setAutoWarTargetButton(mConfirmButton);
}

void VeskWarResultPointPopup::goOn()
{
    if (mKind->isAgainst(Against::Stage))
        return showBreakReward();
    const bool dealsCards = mKind->isAgainst(Against::Captain) && mResult.won() && CampaignCards().items[0] != 0;
    // If there are no cards to deal, or the card pick does not open, the reward popup takes its
    // place.
    if (!dealsCards || !features::showCardPick())
        showWarResultReward();
}

void VeskWarResultPointPopup::showBreakReward()
{
    if (!mResult.won()) {
        // fill() stopped the music, and a lost stage goes straight back to the map, so it is
        // started again here.
        VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
        textures().dropUnused();
        features::refreshBreakMapOnReturn();
        director().pop();
    } else if (VeskModalLayer* reward = readFeaturePopup("ccb/VeskBreakResultRewardPopup", runningScene())) {
        popups().addModalPopup(reward);
    } else if (!mKind->swept) {
        showWarResultDamage();
    }
}
