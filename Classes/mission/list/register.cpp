/*
 * Names the mission list's classes for the layout system, so that a layout can be read into the
 * right popup or row. The work is handed to a static AtStart object, so no function here has to be
 * called from elsewhere.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "mission/list/VeskMissionCompletePopup.h"
#include "mission/list/VeskMissionExtOne.h"
#include "mission/list/VeskMissionInfoPopup.h"
#include "mission/list/VeskMissionOne.h"
#include "mission/list/VeskMissionPopup.h"
#include "mission/list/VeskMissionRewardPopup.h"

static const AtStart kMissionList([] {
    registerLayoutClass<VeskMissionCompletePopup>("VeskMissionCompletePopup");
    registerLayoutClass<VeskMissionExtOne>("VeskMissionExtOne");
    registerLayoutClass<VeskMissionInfoPopup>("VeskMissionInfoPopup");
    registerLayoutClass<VeskMissionOne>("VeskMissionOne");
    registerLayoutClass<VeskMissionPopup>("VeskMissionPopup");
    registerLayoutClass<VeskMissionRewardPopup>("VeskMissionRewardPopup");
});
