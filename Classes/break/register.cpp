/*
 * Ties class names to their types: one feature scene and the layout classes used beneath it. It
 * runs through a static AtStart object, so nothing has to call it. The names are plain strings
 * which the compiler doesn't check against the types, so a renamed class needs care here.
 */
#include "break/VeskBreakMain.h"
#include "break/VeskBreakOne.h"
#include "break/VeskBreakScene.h"
#include "break/map/VeskBreakMap.h"
#include "break/map/VeskBreakMapClearPopup.h"
#include "break/stage/VeskBreakResultRewardPopup.h"
#include "break/stage/VeskBreakStageInfoPopup.h"
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"

static const AtStart kBreak([] {
    registerFeatureScene<VeskBreakScene>("VeskBreakScene");
    registerLayoutClass<VeskBreakMain>("VeskBreakMain");
    registerLayoutClass<VeskBreakOne>("VeskBreakOne");
    registerLayoutClass<VeskBreakMap>("VeskBreakMap");
    registerLayoutClass<VeskBreakStage>("VeskBreakStage");
    registerLayoutClass<VeskBreakRewardOne>("VeskBreakRewardOne");
    registerLayoutClass<VeskBreakMapClearPopup>("VeskBreakMapClearPopup");
    registerLayoutClass<VeskBreakStageInfoPopup>("VeskBreakStageInfoPopup");
    registerLayoutClass<VeskBreakResultRewardPopup>("VeskBreakResultRewardPopup");
});
