/*
 * Registers the event's popup, its layers and its rows under their class names, so that layouts
 * can create them by name. The static object brings this about at program start; a new layout
 * class needs a line here too.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "versus/VeskVSEventPopup.h"
#include "versus/VeskVSEventRanking.h"
#include "versus/VeskVSEventRankingOne.h"
#include "versus/VeskVSEventReward.h"
#include "versus/VeskVSEventRewardOne.h"
#include "versus/VeskVSEventStatus.h"

static const AtStart kVersusEvent([] {
    registerLayoutClass<VeskVSEventPopup>("VeskVSEventPopup");
    registerLayoutClass<VeskVSEventRanking>("VeskVSEventRanking");
    registerLayoutClass<VeskVSEventRankingOne>("VeskVSEventRankingOne");
    registerLayoutClass<VeskVSEventReward>("VeskVSEventReward");
    registerLayoutClass<VeskVSEventRewardOne>("VeskVSEventRewardOne");
    registerLayoutClass<VeskVSEventStatus>("VeskVSEventStatus");
});
