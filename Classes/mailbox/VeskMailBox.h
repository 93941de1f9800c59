#pragma once

#include "bases/Screen.h"

/// The frame of the inbox.
class VeskMailBox : public Screen
{
public:
    VeskMailBox() : Screen(2400) {}
};
