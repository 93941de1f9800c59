/*
 * Plays a game of several picks whose state lies in two stored lists: "id_list" holds the cards in
 * the order of the picks, "id_list2" the "rid" that each one revealed. replayPicks walks both from
 * the start after a live pick as well as on resuming, so the multiplier is worked out afresh and
 * never kept in a member. Multipliers gather until a reward uses them up. The exit card sets
 * mExitReached, which keeps the cards disabled and finishes the game.
 */
#include "probe/cards/VeskRewardType4Popup.h"

#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/time/Action.h"

namespace
{
constexpr int kMultiplierCard = 77, kExitCard = 99;
constexpr float kPauseSeconds = 2, kFlightSeconds = 1, kFadeSeconds = 0.5f;
constexpr Color kMultipliedColor{0, 255, 0};

bool isPicked(int card)
{
    for (const JsonView pick : store("C02310.id_list"))
        if (pick.number() == card)
            return true;
    return false;
}

std::string times(int64_t factor)
{
    return "X" + std::to_string(factor);
}

/// A list of picks may repeat a multiplier any number of times.
int64_t product(int64_t a, int64_t b)
{
    int64_t result = 0;
    // The builtin returns true on overflow; INT64_MAX then stands in for a product that does not
    // fit.
    return __builtin_mul_overflow(a, b, &result) ? INT64_MAX : result;
}
} // namespace

VeskRewardType4Popup* SharedPopups::showRewardType4Popup(int, const pugi::xml_node& reward, bool resume)
{
    auto* popup = readLayout<VeskRewardType4Popup>("ccb/VeskRewardType4Popup");
    if (popup)
        popup->setGame(reward, resume);
    popups().addModalPopup(popup);
    return popup;
}

void VeskRewardType4Popup::bind(Binder& layout)
{
    ProbeCardPopup::bind(layout);
    BIND(layout, mMultiplyTotal);
    layout.members("mMultiply%d", mMultiply, 1);
    // One place for each card lets a card's index serve for both lists; places that the layout
    // does not fill stay null.
    mMultiply.resize(static_cast<size_t>(mCards.size()));
}

void VeskRewardType4Popup::setGame(const pugi::xml_node& entry, bool resume)
{
    mResume = resume;
    setEntry(entry);
    // setEntry has just turned the cards face up. This loop covers them all, including those
    // without a candidate, and hides their multiplier labels through the override of cover.
    for (int card = 0; card < mCards.size(); ++card)
        cover(card);
    showTotal(1);
}

void VeskRewardType4Popup::deal()
{
    for (int card = 0; card < count(); ++card)
        showCard(card, candidate(card));
}

void VeskRewardType4Popup::cover(int card)
{
    ProbeCardPopup::cover(card);
    setShown(mMultiply[card], false);
}

void VeskRewardType4Popup::showCard(int card, const Candidate& shown)
{
    mCards[card].show(shown.reward);
    mCards[card].turn(true);
    setText(mMultiply[card], times(shown.num));
    setShown(mMultiply[card], shown.type == kMultiplierCard);
    // Set after show, so that the exit's picture is the one that stays on the card.
    if (shown.type == kExitCard) {
        setImage(mCards[card].icon, "img/icon/i-exit.png");
        setShown(mCards[card].icon, true);
    }
}

void VeskRewardType4Popup::showMultiplied(int card, const Reward& reward)
{
    if (Label* amount = mCards[card].amount) {
        setText(amount, reward.amountText());
        amount->setColor(kMultipliedColor);
    }
}

void VeskRewardType4Popup::showTotal(int64_t multiplier)
{
    setText(mMultiplyTotal, multiplier > 1 ? times(multiplier) : "");
    setShown(mMultiplyTotal, multiplier > 1);
}

void VeskRewardType4Popup::beginChoosing()
{
    // Replayed before the cards are enabled: if the exit is among the stored picks, mExitReached
    // is already set when enableCards reads it.
    if (mResume)
        replayPicks(false);
    enableCards(0);
}

void VeskRewardType4Popup::enableCards(float)
{
    mCards.removeLight();
    for (int card = 0; card < count(); ++card)
        setEnabled(mCards[card].button, !mExitReached && !isPicked(card));
}

void VeskRewardType4Popup::pick(int card)
{
    if (isPicked(card))
        return logLine("card #%d is already selected.", card);
    sendPick(card, "A02310", "/_content/probe_event_move5.php", {"sel", card});
}

void VeskRewardType4Popup::picked(int card)
{
    mCards.flash(card);
    // No card can be tapped during the two seconds in which the effects run. enableCards then
    // frees those not yet picked, or none once the exit is reached.
    mCards.enable(0);
    unschedule(&VeskRewardType4Popup::enableCards);
    scheduleOnce(&VeskRewardType4Popup::enableCards, kPauseSeconds);
    replayPicks(true);
}

// Rebuilds the game from the stored lists. For the picks X2, X3 and a reward of 100, the
// multiplier goes from 1 to 2 to 6, the reward shows 600, and the multiplier falls back to 1 for
// the picks that follow.
void VeskRewardType4Popup::replayPicks(bool live)
{
    const JsonView cards = store("C02310.id_list"), rewards = store("C02310.id_list2");
    int64_t multiplier = 1;
    for (int i = 0; i < cards.size(); ++i) {
        const int card = cards.at(i).integer();
        const Candidate* shown = candidateWith(rewards.at(i).integer());
        // A pick whose reward is not in the entry, or whose card is out of range, is passed over
        // and leaves the multiplier as it is.
        if (!shown || card < 0 || card >= count())
            continue;
        const bool isNew = live && i == cards.size() - 1;
        showCard(card, *shown);
        if (isNew)
            playSound(shown->type == kExitCard ? "sound_explore_exit" : "sound_card_result");
        if (shown->type == kMultiplierCard) {
            multiplier = product(multiplier, shown->num);
        } else if (shown->type == kExitCard) {
            mExitReached = true;
        } else if (shown->reward && multiplier > 1) {
            Reward multiplied = shown->reward;
            // Multiplies a copy: the next replay starts from the same candidate and needs its
            // plain amount.
            multiplied.amount = product(multiplied.amount, multiplier);
            if (isNew)
                flyMultiplier(card, multiplier, multiplied);
            else
                showMultiplied(card, multiplied);
            multiplier = 1;
        }
    }
    showTotal(live ? multiplier : 1);
    if (mExitReached)
        finish();
}

// The card keeps its plain amount while a copy of the total flies to it. The flight takes 1 second
// and the fade 0.5, so both fit into the 2 seconds before landMultiplier removes the copy and
// writes the multiplied amount. Card and reward wait in members because the scheduled step
// receives only a float.
void VeskRewardType4Popup::flyMultiplier(int onto, int64_t multiplier, const Reward& multiplied)
{
    mEffectReward = multiplied;
    mEffectCard = onto;
    unschedule(&VeskRewardType4Popup::landMultiplier);
    scheduleOnce(&VeskRewardType4Popup::landMultiplier, kPauseSeconds);
    constexpr float kBelowMiddle = 10;
    const Node* card = mCards[mEffectCard].group;
    // The card and the total may hang under different parents, so the target goes through world
    // coordinates and is turned into the label's own space for the move.
    const Point middle = card->toWorld({card->contentSize().width / 2, card->contentSize().height / 2 - kBelowMiddle});
    if (mFlyingTotal)
        mFlyingTotal->removeFromParent();
    mFlyingTotal = create<Label>();
    mFlyingTotal->copyStyle(*mMultiplyTotal);
    mFlyingTotal->setText(times(multiplier));
    mFlyingTotal->setPosition(mMultiplyTotal->position());
    mMultiplyTotal->parent()->addChild(mFlyingTotal, 1);
    mFlyingTotal->run(act::sequence(
        {act::moveTo(kFlightSeconds, mFlyingTotal->parent()->toLocal(middle)), act::fadeTo(kFadeSeconds, 0)}));
}

void VeskRewardType4Popup::landMultiplier(float)
{
    mFlyingTotal->removeFromParent();
    showMultiplied(mEffectCard, mEffectReward);
}
