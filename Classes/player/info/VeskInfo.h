#pragma once

#include "bases/Screen.h"

/// What stands around the tabs of the player's own pages.
class VeskInfo : public Screen
{
public:
    VeskInfo() : Screen(1303) {}
};
