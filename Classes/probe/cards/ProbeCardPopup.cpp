/*
 * Runs the course that the card games share. setEntry lays out the cards, the timelines lead from
 * the first showing through an optional shuffle to the choice, and a tap goes through pick and
 * sendPick to the server. "cardShow" plays twice in a game that shuffles, and mShuffled tells the
 * second run from the first. A successful reply reaches picked; finish then offers the confirm
 * button and gives the board its back key again.
 */
#include "probe/cards/ProbeCardPopup.h"

#include "core/LostAnswer.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"
#include "probe/ProbeRecord.h"
#include "probe/VeskExploreEventPopup.h"

namespace
{
constexpr float kLookSeconds = 3;
} // namespace

ProbeCardPopup::ProbeCardPopup(int tag, const char* places, int firstCard)
    : Popup(tag, 0), mFirstCard(firstCard), mPlacer(create<RewardPlacer>(places))
{
}

void ProbeCardPopup::bind(Binder& layout)
{
    mCards.bind(layout, {.first = mFirstCard});
    mPlacer->bind(layout);
    BIND(layout, mConfirmBtn);
    layout.button("onCardBtnClicked", this, &ProbeCardPopup::onCardBtnClicked);
    layout.button("onConfirmBtnClicked", this, &ProbeCardPopup::close);
}

void ProbeCardPopup::setEntry(const pugi::xml_node& entry)
{
    mCandidates.clear();
    // Rewards beyond the number of cards are dropped, so an index below count() is valid for the
    // candidates and the cards alike.
    for (const pugi::xml_node reward : entry.child("rewards").children("reward"))
        if (count() < mCards.size())
            mCandidates.push_back(
                {numberOf(reward, "rid"), numberOf(reward, "type"), numberOf(reward, "num"), Reward::ofNode(reward)});
    for (const RewardCard& card : mCards) {
        card.showPrint(false);
        card.turn(true);
    }
    // No card takes a tap before beginChoosing, which runs only after the timelines.
    mCards.enable(0);
    setOffered(mConfirmBtn, false);
    mPlacer->arrange(mCards.groups(), count());
}

void ProbeCardPopup::setBoard(VeskExploreEventPopup* board)
{
    mBoard = board;
}

const ProbeCardPopup::Candidate* ProbeCardPopup::candidateWith(int rid) const
{
    const auto found = std::ranges::find(mCandidates, rid, &Candidate::rid);
    return found == mCandidates.end() ? nullptr : &*found;
}

void ProbeCardPopup::timelineEnded(const std::string& name)
{
    if (name == "cardShow") {
        onCardsShown();
    } else if (name == "cardHide") {
        // Covering between the two timelines makes the second "cardShow" bring the cards back face
        // down.
        for (int card = 0; card < count(); ++card)
            cover(card);
        mShuffled = true;
        runTimeline("cardShow");
    } else {
        Popup::timelineEnded(name);
    }
}

void ProbeCardPopup::onCardsShown()
{
    // A timeline that ends after the game is decided must not enable the cards again.
    if (mFinished)
        return;
    // Dealing again after the shuffle would show the faces that cover has just hidden.
    if (!mShuffled)
        deal();
    if (mShuffled || !shuffles())
        return beginChoosing();
    unschedule(&ProbeCardPopup::shuffleCardStart);
    scheduleOnce(&ProbeCardPopup::shuffleCardStart, kLookSeconds);
}

void ProbeCardPopup::shuffleCardStart(float)
{
    runTimeline("cardHide");
}

void ProbeCardPopup::deal()
{
    for (int card = 0; card < count(); ++card)
        mCards[card].show(candidate(card).reward);
}

void ProbeCardPopup::cover(int card)
{
    mCards[card].showPrint(false);
    mCards[card].turn(false);
}

void ProbeCardPopup::onCardBtnClicked(Object* sender)
{
    if (const int card = mCards.indexOf(sender); card >= 0 && card < count())
        pick(card);
}

void ProbeCardPopup::sendPick(int card, const std::string& request, const std::string& page, const Argument& choice)
{
    const auto isTaken = [] { return ProbePosition().pending == 0; };
    // A server that takes no card, as after the event's end, must not lock the player in.
    order(request, page, {choice},
          {.ifLost = closeAndFetch(tellIfDone(mBoard.get(), requestProbeEvent, isTaken, [] { tellUnseen(); },
                                              {mBoard.get(), &VeskExploreEventPopup::cardsClosed})),
           .done = {this, [this, card] { picked(card); }},
           .refused = {this, &ProbeCardPopup::allowBackKey}});
}

void ProbeCardPopup::finish()
{
    mFinished = true;
    mCards.enable(0);
    setOffered(mConfirmBtn, true);
    allowBackKey();
}

void ProbeCardPopup::allowBackKey()
{
    // The reference is weak, so the popup may outlive the board.
    if (mBoard)
        mBoard->backKeyEnabled = true;
}
