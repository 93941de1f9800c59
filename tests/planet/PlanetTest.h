#pragma once

#include "core/Store.h"
#include "data/Terms.h"
#include "tests/support/Game.h"

/// The veteran's planets, expeditions and star systems.
class PlanetTest : public GameTest
{
protected:
    static constexpr int kVeteran = 1001;

    void prepare(const std::function<void(Empire&)>& change) { server.world().change(kVeteran, change); }

    /// Taps results and notices away until none is left.
    void confirmAll()
    {
        for (int most = 8; most > 0 && shown("mConfirmButton"); --most)
            tap("mConfirmButton");
    }
};
