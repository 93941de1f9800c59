/*
 * Pairs the names of four expedition layout classes with their C++ types through a static object,
 * so nothing has to call this code by name.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "expedition/VeskExpedition.h"
#include "expedition/VeskExpeditionHeroExpPopup.h"
#include "expedition/VeskExpeditionPrepare.h"
#include "expedition/VeskExpeditionRewardPopup.h"

static const AtStart kExpeditions([] {
    registerLayoutClass<VeskExpedition>("VeskExpedition");
    registerLayoutClass<VeskExpeditionHeroExpPopup>("VeskExpeditionHeroExpPopup");
    registerLayoutClass<VeskExpeditionPrepare>("VeskExpeditionPrepare");
    registerLayoutClass<VeskExpeditionRewardPopup>("VeskExpeditionRewardPopup");
});
