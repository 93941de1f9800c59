#pragma once

#include "bases/Popup.h"
#include "bases/RewardPlacer.h"
#include "core/Server.h"
#include "reward/RewardCards.h"

#include <pugixml.hpp>

class VeskExploreEventPopup;

/// The base of the probe's three card games: an entry of the reward table laid out as cards, a request for the card
/// that is tapped, and a confirm button that shows once the game is decided.
class ProbeCardPopup : public Popup
{
public:
    /// Lays out one card for each reward of the entry, as far as there are cards.
    void setEntry(const pugi::xml_node& entry);
    void setBoard(VeskExploreEventPopup* board);

    void bind(Binder& layout) override;
    bool holdsNotices() const override { return true; }
    void timelineEnded(const std::string& name) override;

protected:
    /// One "reward" of the entry.
    struct Candidate {
        int rid = 0, type = 0, num = 0;
        Reward reward;
    };

    /// `places` is the kind in "vqeff_pos.xml"; the layout numbers its cards from `firstCard`.
    ProbeCardPopup(int tag, const char* places, int firstCard);

    void appeared() override { runTimeline("cardShow"); }
    /// Shows the candidates face up.
    virtual void deal();
    /// Turns a card face down.
    virtual void cover(int card);
    /// The cards lie ready to be picked.
    virtual void beginChoosing() { mCards.enable(count()); }
    virtual void pick(int card) = 0;
    /// The reply to `sendPick` was a success, and is stored.
    virtual void picked(int card) = 0;
    /// Whether the candidates are hidden again before the player picks.
    virtual bool shuffles() const { return true; }

    void sendPick(int card, const std::string& request, const std::string& page, const Argument& choice);
    /// Nothing more to pick: the player may leave.
    void finish();

    int count() const { return static_cast<int>(mCandidates.size()); }
    const Candidate& candidate(int card) const { return mCandidates[static_cast<size_t>(card)]; }
    /// Null when the entry has none with this "rid".
    const Candidate* candidateWith(int rid) const;

    RewardCards mCards;

private:
    void onCardsShown();
    void shuffleCardStart(float);
    void allowBackKey();
    void onCardBtnClicked(Object* sender);

    std::vector<Candidate> mCandidates;
    int mFirstCard;
    bool mShuffled = false, mFinished = false;
    Ref<RewardPlacer> mPlacer;
    Ref<Button> mConfirmBtn;
    Weak<VeskExploreEventPopup> mBoard;
};
