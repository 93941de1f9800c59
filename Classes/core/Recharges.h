#pragma once

#include "engine/objects/Object.h"

#include <deque>

/// Bought crystals that are still on their way: one purchase is awaited, the others each in its turn. Reached as
/// `recharges()`.
class Recharges : public Object
{
public:
    /// Without tries it uses up one of the purchase that is awaited.
    void waitQsdkRecharge(int code, int tries);
    /// The shop's price list has come, and with it the empire's crystals.
    void receivePrices();
    bool isWaiting() const { return !mPurchases.empty(); }
    /// At the title nobody waits: the next sign-in brings what has been paid.
    void forget() { mPurchases.clear(); }

private:
    struct Purchase {
        int code, tries;
    };

    void beginNext();
    void askSoon();
    void ask(float dt);

    std::deque<Purchase> mPurchases;
    int mCrystalsBefore = 0;
    bool mIsDoubled = false; ///< as the first of its kind
};

Recharges& recharges();
