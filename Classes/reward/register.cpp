/*
 * Registers the reward popup's class under its name for the layouts.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "reward/VeskRewardType1Popup.h"

static const AtStart kRewards([] { registerLayoutClass<VeskRewardType1Popup>("VeskRewardType1Popup"); });
