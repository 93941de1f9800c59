#pragma once

#include "bases/Page.h"

/// The hall of fame before any season has ended: it tells what can be won there.
class VeskLeagueHOFFirst : public Page
{
};
