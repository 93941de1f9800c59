#pragma once

#include "league/LeaguePage.h"

/// Says that the season is over, until the next one begins.
class VeskLeagueEnd : public LeaguePage
{
public:
    VeskLeagueEnd() : LeaguePage(2907) {}

private:
    void fill() override { startCountdown(); }
};
