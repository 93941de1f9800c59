#pragma once

#include "engine/objects/Object.h"

#include <deque>
#include <optional>

/// Bought crystals that are still on their way: one purchase is awaited, the others each in its turn. Reached as
/// `recharges()`.
class Recharges : public Object
{
public:
    /// The player goes to pay: the crystals may come before the kit reports it.
    void begin(int code);
    /// Without tries it uses up one of the purchase that is awaited.
    void waitQsdkRecharge(int code, int tries);
    /// The shop's price list has come, and with it the empire's crystals.
    void receivePrices();
    bool isWaiting() const { return !mPurchases.empty(); }
    /// At the title nobody waits: the next sign-in brings what has been paid.
    void forget();

private:
    struct Purchase {
        int code = 0, tries = 0;
        std::optional<int> before; ///< how often the player had bought the item, if known
    };

    void askSoon();
    void ask(float dt);
    bool hasCome() const;

    std::deque<Purchase> mPurchases;
    Purchase mTapped; // the kit hasn't reported it yet
    int mCrystalsBefore = 0;
};

Recharges& recharges();
