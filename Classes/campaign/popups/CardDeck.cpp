#include "campaign/popups/CardDeck.h"

#include "core/Chance.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>

CardDeck::CardDeck(std::vector<int> dealt, bool open) : mDealt(std::move(dealt)), mOpen(open)
{
    std::erase(mDealt, 0);
    mCards = mDealt;
    mDealtAt.resize(mCards.size());
    std::iota(mDealtAt.begin(), mDealtAt.end(), 0);
}

int CardDeck::pick(int position)
{
    mPicked = position;
    if (mOpen)
        return mDealtAt.at(position) + 1;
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
