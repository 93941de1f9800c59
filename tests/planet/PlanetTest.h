#pragma once

#include "core/Store.h"
#include "data/Terms.h"
#include "tests/support/Game.h"

/// The veteran's planets, expeditions and star systems.
class PlanetTest : public GameTest
{
protected:
    /// Taps results and notices away until none is left.
    void confirmAll()
    {
        for (int most = 8; most > 0 && shown("mConfirmButton"); --most)
            tap("mConfirmButton");
    }

    /// The button's request is refused for want of gold; the player follows the offer and comes back.
    void visitShopAfter(const std::string& request, const std::string& button)
    {
        server.refuse(request, "108");
        tap(button);
        tap("Popup2Full/mButton0");
        ASSERT_TRUE(waitUntil([] { return offers().inShop; }));
        settle();
        for (int most = 3; most > 0 && offers().inShop; --most) { // it opens on a page within its tab
            back();
            settle();
        }
        ASSERT_FALSE(offers().inShop);
    }
};
