#pragma once

#include "bases/Screen.h"

/// What stands around the inbox.
class VeskMailBox : public Screen
{
public:
    VeskMailBox() : Screen(2400) {}
};
