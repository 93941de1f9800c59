#pragma once

#include "tests/support/Game.h"

/// The veteran's fleets: 38 of 45 battleships, 60 of 70 and 45 of 52 destroyers, 80 of 90 cruisers, two empty slots.
class FleetFixture : public GameTest
{
protected:
    /// A slot as the galaxy has it.
    Json::Value design(int slot) { return (*server.world().empire(1001))["fleets"]["slots"][slot]; }

    /// Closes what announces a result, and the level-ups behind it.
    void closeAnnouncements()
    {
        for (int presses = 0; presses < 8 && popups().hasPopup(); ++presses) {
            popups().closeFront();
            settle();
        }
    }
};
