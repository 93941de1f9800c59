#pragma once

#include "bases/HelpPopup.h"

/// The pursuit's overview, rules and rewards.
class VeskConquerHelpPopup : public HelpPopup
{
public:
    VeskConquerHelpPopup() : HelpPopup(tags::VeskConquerHelpPopup, 0, "vqdata_pursuit_help.xml", 3) {}
};
