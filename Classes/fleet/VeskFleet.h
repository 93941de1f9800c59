#pragma once

#include "bases/Screen.h"

/// The root of the fleet scene's layout, which only has its backdrop to decorate.
class VeskFleet : public Screen
{
public:
    VeskFleet() : Screen(609) {}
};
