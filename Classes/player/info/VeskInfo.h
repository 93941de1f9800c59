#pragma once

#include "bases/Screen.h"

/// The frame of the player's own pages, with their tabs.
class VeskInfo : public Screen
{
public:
    VeskInfo() : Screen(1303) {}
};
