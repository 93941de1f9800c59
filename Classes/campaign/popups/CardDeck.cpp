/*
 * Keeps the cards left on the table and where each was dealt, and turns a tap into the server's
 * number.
 */
#include "campaign/popups/CardDeck.h"

#include "core/Chance.h"

#include <algorithm>
#include <cstdlib>

CardDeck::CardDeck(const std::vector<int>& dealt, bool open) : mOpen(open)
{
    for (int place = 0; place < std::ssize(dealt); ++place) {
        if (dealt[place] == 0)
            continue;
        mDealt.push_back(dealt[place]);
        mDealtAt.push_back(place);
    }
    mCards = mDealt;
}

int CardDeck::pick(int position)
{
    mPicked = position;
    // With {7, 0, 9} dealt, the 9 lies at position 1 but came from place 2, so it is number 3.
    if (mOpen)
        return mDealtAt.at(position) + 1;
    // The rest is shuffled first, then the card due next is swapped under the finger.
    for (int i = size() - 1; i > 0; --i)
        std::swap(mCards[i], mCards[choice(i + 1)]);
    std::swap(*std::ranges::find(mCards, mDealt.at(taken())), mCards.at(position));
    return taken() + 1;
}

void CardDeck::takePicked()
{
    if (mPicked < 0)
        return;
    mCards.erase(mCards.begin() + mPicked);
    mDealtAt.erase(mDealtAt.begin() + mPicked);
    mPicked = -1;
}
