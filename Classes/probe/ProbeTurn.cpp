// A turn on the probe's board: the roll, the choice, the flight, and what the probe finds.

#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/DataText.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/time/Action.h"
#include "popups/VeskActionPopup.h"
#include "probe/ProbeRecord.h"
#include "probe/ProbeRules.h"
#include "probe/VeskExploreEventPopup.h"
#include "probe/VeskExploreEventTrapPopup.h"
#include "probe/cards/VeskRewardType2Popup.h"
#include "probe/cards/VeskRewardType3Popup.h"
#include "probe/cards/VeskRewardType4Popup.h"
#include "reward/VeskRewardType1Popup.h"

namespace
{
using Board = VeskExploreEventPopup;
// The values are those of r_type in the reward table, counted on from 1, so kBigChance is 4. The
// order must stay.
enum RewardKind { kAllOfIt = 1, kHiddenCard, kOpenCard, kBigChance };
constexpr float kSecondsASquare = 0.5f;
} // namespace

// Drops a pending call of the same step first, so that a step runs once, at the latest delay asked
// for.
void VeskExploreEventPopup::after(float seconds, void (VeskExploreEventPopup::*step)(float))
{
    unschedule(step);
    scheduleOnce(step, seconds);
}

// Starts a turn. The roll is asked for while the dice animation runs, and timelineEnded brings the
// two together. mInTurn blocks further presses until endTurn.
void VeskExploreEventPopup::onGoButtonClicked()
{
    constexpr float kDropScale = 3, kDropSeconds = 0.8f;
    if (isClosing() || mInTurn)
        return;
    mInTurn = true;
    backKeyEnabled = moveInfoReady = false;
    updateGoButton();
    // After a stall the press does not roll: it fetches the board again, and onRecvStage picks up
    // whatever is pending there.
    if (std::exchange(mStalled, false))
        return nextStage();
    playSound("sound_explore_roll");
    mDiceNode->stopAllActions();
    mDiceNode->setVisible(true);
    mDiceNode->setScale(kDropScale);
    mDiceNode->run(act::ease(act::scaleTo(kDropSeconds, 1), act::Curve::ExponentialOut));
    showDice(0, 0);
    runTimeline("dice");
    // The answer just raises a flag. Showing the numbers is left to the end of the animation, so a
    // fast answer does not cut the dice short.
    const auto rolled = [this] { moveInfoReady = true; };
    const auto failed = [this] {
        hideChoice();
        endTurn();
    };
    ask("A02305", "/_content/probe_event_move_info.php", {}, {this, rolled}, {.otherwise = {this, failed}});
}

void VeskExploreEventPopup::timelineEnded(const std::string& name)
{
    constexpr float kReadSeconds = 1.5f;
    if (name != "dice")
        return Popup::timelineEnded(name);
    // If the answer is there, the numbers are shown and the arrows follow 1.5 seconds later. If
    // not, the dice roll another round. A failed request has cleared mInTurn through endTurn,
    // which ends the loop.
    if (moveInfoReady) {
        const ProbeRoll roll;
        showDice(roll.first, roll.second);
        after(kReadSeconds, &Board::offerChoice);
    } else if (mInTurn) {
        runTimeline("dice");
    }
}

/// 0 is a die that still rolls.
void VeskExploreEventPopup::showDice(int left, int right)
{
    setText(mLeftNum, left ? std::to_string(left) : "");
    setText(mRightNum, right ? std::to_string(right) : "");
    setImage(mLeftImg, Terms::getIconTexturePath(format("i-move-r%i.png", left)));
    setImage(mRightImg, Terms::getIconTexturePath(format("i-move-r%i.png", right)));
}

// Puts arrows on the squares that the two values reach. Targets are clamped to the board: from
// index 16 of 20 squares, a roll of 2 and 5 marks 18 and 19, as 21 lies beyond the end. Equal
// values mark a single square and show the other label.
void VeskExploreEventPopup::offerChoice(float)
{
    hideChoice();
    const int64_t here = getIndexByAreaID(currentSquareId);
    const ProbeRoll roll;
    setShown(roll.first == roll.second ? mFreeLabel : mDiceLabel, true);
    const auto target = [&](int move) { return std::clamp<int64_t>(here + move, 0, squareCount() - 1); };
    for (int index = 0; index < squareCount(); ++index)
        if (index == target(roll.first) || index == target(roll.second))
            squares[index]->addArrow(readLayout("ccb/VeskExploreEventPointArrow"));
}

void VeskExploreEventPopup::hideChoice()
{
    setShown(mDiceNode, false);
    setShown(mDiceLabel, false);
    setShown(mFreeLabel, false);
    for (VeskExploreEventPoint* square : squares)
        square->removeArrow();
}

// Sends the rolled value, not the distance, since a clamped target is nearer than its roll. From
// index 16 with 2 and 5, a tap on 19 is a distance of 3, matches neither, exceeds the smaller and
// so means 5. On a refusal the arrows stay, and another tap is possible.
void VeskExploreEventPopup::onPointButtonClicked(int index)
{
    const ProbeRoll roll;
    const int move = probe::chosenMove(index - getIndexByAreaID(currentSquareId), roll.first, roll.second);
    const auto chooseAgain = [this] { backKeyEnabled = true; };
    order("A02306", "/_content/probe_event_move.php", {{"move", move}},
          {.ifLost = {this, &Board::moveUnheard}, .done = {this, &Board::fly}, .refused = {this, chooseAgain}});
}

// The storm's move, started from the trap popup. There are no arrows to go back to here, so a
// refusal stalls the turn instead of offering the choice again.
void VeskExploreEventPopup::send_A02307(int move)
{
    order("A02307", "/_content/probe_event_move2.php", {{"move", move}},
          {.ifLost = {this, &Board::moveUnheard}, .done = {this, &Board::fly}, .refused = {this, &Board::stall}});
}

/// A refusal leaves the board open, where the probe is by now. Else it closes: what was found was told in the lost
/// answer alone, but for cards, which still wait.
void VeskExploreEventPopup::moveUnheard(const Reply& reply)
{
    if (reply.error() == kGone) {
        hideChoice();
        return nextStage();
    }
    // Compares the stored position with the stage and square that this popup still holds from
    // before the move, so it must run before updateData copies the new ones over.
    const auto hasGained = [this] {
        const ProbePosition now;
        const bool isReward = numberOf(areaWith(now.square), "area_type") == probe::kReward && now.pending == 0;
        return now.stage != currentStage || (now.square != currentSquareId && isReward); // a stage's end pays, too
    };
    closeAndFetch(tellIfDone(this, requestProbeEvent, hasGained, [] { tellUnseen(); }))(reply);
}

// The answer is stored first because makeMove and processAreaType read the arrival from the store,
// not from the reply. The fuel is taken off the stored items here, and updateGoButton shows the
// new count after the flight.
void VeskExploreEventPopup::fly(const Reply& reply)
{
    backKeyEnabled = false;
    reply.keepAs("C02306");
    const ProbeFuel burnt(reply.data());
    spendItems(kProbeItems, burnt.item, burnt.count);
    hideChoice();
    makeMove();
}

void VeskExploreEventPopup::makeMove()
{
    constexpr float kSettleSeconds = 0.1f;
    // Taken before currentSquareId is overwritten below, else the flight would have no length.
    const int from = getIndexByAreaID(currentSquareId);
    const ProbeArrival arrival;
    currentStage = arrival.stage;
    currentSquareId = arrival.square;
    const int to = getIndexByAreaID(currentSquareId), passed = std::abs(to - from);

    std::vector<Action*> hops;
    // One hop per square, in either direction, as a storm may drive the probe back. From index 5
    // to 3 the hops go to 4 and 3, which takes 1 second, and the end is handled after 1.1.
    for (int index = from; index != to;) {
        index += to > from ? 1 : -1;
        hops.push_back(act::ease(act::moveTo(kSecondsASquare, squares[index]->position()), act::Curve::ExponentialOut));
    }
    if (!hops.empty()) {
        mExploreShip->stopAllActions();
        mExploreShip->run(act::sequence(hops));
    }
    playMoveSound(0);
    unschedule(&Board::playMoveSound);
    // The first sound has just been played by hand, so the timer gets one less than the hops, and
    // a single hop needs no timer.
    if (passed > 1)
        schedule(&Board::playMoveSound, kSecondsASquare, passed - 1);
    after(static_cast<float>(passed) * kSecondsASquare + kSettleSeconds, &Board::onExploreMoveEnd);
}

void VeskExploreEventPopup::playMoveSound(float)
{
    playSound("sound_explore_move");
}

/// `dt` is 0 when there was no flight.
void VeskExploreEventPopup::onExploreMoveEnd(float dt)
{
    constexpr float kPause = 0.3f, kPauseAfterScrolling = 0.8f;
    traceLine("explorer action end");
    updateGoButton();
    // Moves the mark and darkens the squares now behind the probe. Without a flight, updateData
    // has already done so.
    if (dt > 0)
        setMark();
    // The scroll takes 0.5 seconds, so the longer pause lets it finish before a popup covers the
    // board.
    after(dt > 0 && moveAreaToScreen() ? kPauseAfterScrolling : kPause, &Board::processAreaType);
}

// Flights and resumed turns both come through here, and both leave their arrival in the store
// beforehand. A square with nothing on it ends the turn at once.
void VeskExploreEventPopup::processAreaType(float)
{
    if (isClosing())
        return;
    const ProbeArrival arrival;
    switch (arrival.squareType) {
    case probe::kReward:
        return openReward(arrival.value);
    case probe::kTrap:
        return openTrap(arrival.value);
    case probe::kStageEnd:
        return openStageClear(arrival.value);
    default:
        endTurn();
    }
}

// Clears the turn's flags, then refreshes the button, which depends on mInTurn. mStalled is left
// alone, so stall can set it before calling this.
void VeskExploreEventPopup::endTurn()
{
    mInTurn = resumePending = type4InfoReady = false;
    backKeyEnabled = true;
    updateGoButton();
}

/// The way on was refused. The server holds the position, and the next press takes it up from there.
void VeskExploreEventPopup::stall()
{
    mStalled = true;
    endTurn();
}

void VeskExploreEventPopup::openReward(int id)
{
    pugi::xml_document table;
    const pugi::xml_node entry = rewardEntry(table, id);
    const int kind = numberOf(entry, "r_type");
    // A big chance left half way needs its earlier picks first. onRecvPicks clears resumePending
    // and comes back through onExploreMoveEnd, so the second pass skips this branch and opens the
    // cards.
    if (kind == kBigChance && resumePending) {
        ask("A02311", "/_content/probe_event_move5_info.php", {}, {this, &Board::onRecvPicks},
            {.otherwise = {this, &Board::stall}});
        return;
    }
    ProbeCardPopup* cards = nullptr;
    if (kind == kAllOfIt) {
        playSound("sound_rewards");
        sharedPopups().showRewardType1Popup(id, entry, VeskRewardType1Popup::kProbeSquare);
    } else if (kind == kHiddenCard) {
        cards = sharedPopups().showRewardType2Popup(id, entry);
    } else if (kind == kOpenCard) {
        cards = sharedPopups().showRewardType3Popup(id, entry);
    } else if (kind == kBigChance) {
        // On a fresh arrival the stored picks are emptied, so that those of an earlier big chance
        // do not show up in this one.
        if (!type4InfoReady) {
            putStore("C02310.id_list", Json::arrayValue);
            putStore("C02310.id_list2", Json::arrayValue);
        }
        cards = sharedPopups().showRewardType4Popup(id, entry, type4InfoReady);
    }
    // Must come after type4InfoReady was handed to the popup and before the back key is locked, as
    // it resets both. The key stays locked while cards are open.
    endTurn();
    if (cards) {
        playSound("sound_explore_arrive");
        cards->setBoard(this);
        backKeyEnabled = false;
    }
}

// The turn stays open under the trap popup, whose callback sends the storm's move. That move ends
// in processAreaType again, so one storm can lead into another.
void VeskExploreEventPopup::openTrap(int move)
{
    auto* trap = readLayout<VeskExploreEventTrapPopup>("ccb/VeskExploreEventTrapPopup", this);
    if (!trap)
        return endTurn();
    resumePending = false; // wherever the storm leads is new
    trap->setTrap(move, {this, &Board::send_A02307});
    playSound("sound_explore_trap");
    popups().addModalPopup(trap);
}

// Announces the reward and leaves mInTurn set. The turn ends when nextStage has its answer, or in
// a stall if that is refused.
void VeskExploreEventPopup::openStageClear(int64_t crystals)
{
    constexpr int kStageClear = 150;
    backKeyEnabled = true;
    announce({.kind = kStageClear,
              .title = replaceString(term("result_explore_stage_clear"), "{{name}}", mStageName->text()),
              .effect = term("msg_explore_stage_clear"),
              .amount = number_format(crystals),
              .then = {this, &Board::nextStage}});
}

/// The picks of a big chance that was left: the probe arrives there once more.
void VeskExploreEventPopup::onRecvPicks(const Reply& reply)
{
    reply.keepAs("C02310");
    resumePending = false;
    type4InfoReady = true;
    onExploreMoveEnd(0);
}

// Fetches the event afresh. It serves a cleared stage, a stalled turn and a move refused as gone,
// and its own refusal leads back to a stall, so the next press tries again.
void VeskExploreEventPopup::nextStage()
{
    requestProbeEvent({this, &Board::onRecvStage}, {.otherwise = {this, &Board::stall}});
}

void VeskExploreEventPopup::onRecvStage()
{
    constexpr float kRewindSeconds = 0.5f;
    updateData();
    // Has to precede resumeIfPending, which may set mInTurn and resumePending anew.
    endTurn();
    const bool isAtStart = getIndexByAreaID(currentSquareId) == 0; // else another device has flown on
    mScrollView->setOffset({}, isAtStart ? kRewindSeconds : 0);
    moveAreaToScreen();
    resumeIfPending();
}

// If the reward is still pending after its cards have closed, the turn stalls, and the next press
// fetches the board and opens the reward again.
void VeskExploreEventPopup::cardsClosed()
{
    updateData();
    if (ProbePosition().pending != 0)
        stall();
    else
        endTurn();
}

/// The player has left on a reward that was not taken, or in a storm: the probe arrives there once more.
void VeskExploreEventPopup::resumeIfPending()
{
    const pugi::xml_node area = areaWith(currentSquareId);
    const int type = numberOf(area, "area_type"), pending = ProbePosition().pending;
    resumePending = type == probe::kTrap || (type == probe::kReward && pending != 0);
    if (!resumePending)
        return;
    // Writes the arrival that a flight would have left, since processAreaType reads it from the
    // store. A reward square gives its reward_id from the table, a storm the stored distance.
    ProbeArrival{.stage = currentStage,
                 .square = currentSquareId,
                 .squareType = type,
                 .value = type == probe::kReward ? numberOf(area, "reward_id") : pending}
        .keep();
    mInTurn = true;
    backKeyEnabled = false;
    onExploreMoveEnd(0);
}
