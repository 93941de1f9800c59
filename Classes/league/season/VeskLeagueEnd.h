#pragma once

#include "league/LeaguePage.h"

/// Says that the season is over.
class VeskLeagueEnd : public LeaguePage
{
public:
    VeskLeagueEnd() : LeaguePage(2907) {}
};
