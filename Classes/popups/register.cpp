/*
 * Ties each popup class to a string equal to its class name, through one static object that is
 * given the whole list as a lambda. A class that a layout names must be entered here under that
 * same spelling, as the string is not checked against the type. VeskEffect.h accounts for two
 * entries.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionHeroPopup.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "popups/VeskAutoWarOverlay.h"
#include "popups/VeskEffect.h"
#include "popups/VeskLevelupColonyPopup.h"
#include "popups/VeskTooltip.h"
#include "popups/VeskTooltipReward.h"

static const AtStart kPopups([] {
    registerLayoutClass<VeskActionExterAcquirePopup>("VeskActionExterAcquirePopup");
    registerLayoutClass<VeskActionHeroPopup>("VeskActionHeroPopup");
    registerLayoutClass<VeskActionItemAcquirePopup>("VeskActionItemAcquirePopup");
    registerLayoutClass<VeskActionPopup>("VeskActionPopup");
    registerLayoutClass<VeskAutoWarOverlay>("VeskAutoWarOverlay");
    registerLayoutClass<VeskEffectNode>("VeskEffectNode");
    registerLayoutClass<VeskEffectPopup>("VeskEffectPopup");
    registerLayoutClass<VeskLevelupColonyPopup>("VeskLevelupColonyPopup");
    registerLayoutClass<VeskTooltip>("VeskTooltip");
    registerLayoutClass<VeskTooltipReward>("VeskTooltipReward");
});
