#pragma once

#include "hero/VeskHeroOneLarge.h"

class Reply;
class VeskTronSelect;

/// The tron slots of a large hero card. Each pick is only tried on the stored record, so that the card shows its
/// effect; what is worn when the popup closes goes to the server.
class TronChange : public Object
{
public:
    explicit TronChange(VeskHeroOneLarge* card) : mCard(card) {}
    /// The card's own, which lives as long as the card: what has to stay for an answer is the card.
    static TronChange* of(VeskHeroOneLarge* card);

    void choose(int slotKind);
    /// Leads to the screen of a worn tron.
    void open(int64_t tronId);
    /// Lights up what a tron raises on the card: in gold, or in red for a negated id.
    void tronEffect(int64_t tronId) const;

private:
    void showChoices(int slotKind);
    void onTronSelected(int64_t tronId);
    /// Returns the tron to be framed: 0 when the pick has taken it off.
    int64_t testAssignTron(int64_t tronId) const;
    void scheduleCheckTronChanged();
    void checkTronChanged(float dt);
    void cancelTronChanged();
    void redraw() const;

    /// The tron to put on; negated, to take off.
    void send_A16102(int64_t change);
    void send_A16000();

    VeskHeroOneLarge* const mCard;
    Weak<VeskTronSelect> mTronSelect;
};
