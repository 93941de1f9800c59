#pragma once

#include "engine/objects/Object.h"

#include <deque>
#include <limits>

/// Bought crystals that are still on their way: one purchase is awaited, the others each in its turn. Reached as
/// `recharges()`.
class Recharges : public Object
{
public:
    /// The player goes to pay: what comes from now on may be it, also before the kit has reported.
    void begin();
    /// Without tries it uses up one of the purchase that is awaited.
    void waitQsdkRecharge(int code, int tries);
    /// The shop's price list has come, and with it the empire's crystals.
    void receivePrices();
    bool isWaiting() const { return !mPurchases.empty(); }
    /// At the title nobody waits: the next sign-in brings what has been paid.
    void forget();

private:
    struct Purchase {
        int code, tries;
    };
    static constexpr int kUnknown = std::numeric_limits<int>::max();

    void beginNext();
    void askSoon();
    void ask(float dt);

    std::deque<Purchase> mPurchases;
    int mCrystalsBefore = kUnknown;
    bool mIsDoubled = false; ///< as the first of its kind
};

Recharges& recharges();
