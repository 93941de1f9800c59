#pragma once

#include <vector>

/// The cards of a card pick as they lie on the table. Face down, whichever is tapped turns out to be the next one that
/// was dealt; face up, the player gets what was tapped.
class CardDeck
{
public:
    CardDeck() = default;
    /// Item codes; 0 is no card.
    CardDeck(const std::vector<int>& dealt, bool open);

    const std::vector<int>& cards() const { return mCards; }
    int size() const { return static_cast<int>(mCards.size()); }
    bool isOpen() const { return mOpen; }
    /// How many have been taken off the table.
    int taken() const { return static_cast<int>(mDealt.size()) - size(); }

    /// Gives the number by which the server knows that card, from 1.
    int pick(int position);
    /// Makes room for one more pick.
    void takePicked();

private:
    std::vector<int> mDealt, mCards;
    /// The place where each card on the table lay when it was dealt.
    std::vector<int> mDealtAt;
    int mPicked = -1;
    bool mOpen = false;
};
