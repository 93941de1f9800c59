/*
 * Registers one shortcut, which shows the reward popup for box 3 as a probe square gives it.
 */
#include "core/SharedPopups.h"
#include "reward/VeskRewardType1Popup.h"
#include "start/screens/WaysIn.h"

#include <pugixml.hpp>

static const AtStart kRewardWays([] {
    constexpr int kRichBox = 3;
    registerWayIn("VeskRewardType1Popup",
                  [] { sharedPopups().showRewardType1Popup(kRichBox, {}, VeskRewardType1Popup::kProbeSquare); });
});
