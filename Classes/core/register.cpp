#include "core/VeskActionExterAcquirePopup.h"
#include "core/VeskActionHeroPopup.h"
#include "core/VeskActionItemAcquirePopup.h"
#include "core/VeskActionPopup.h"
#include "core/VeskAutoWarOverlay.h"
#include "core/VeskCommon.h"
#include "core/VeskDailyEvent.h"
#include "core/VeskEffect.h"
#include "core/VeskLevelupColonyPopup.h"
#include "core/VeskLoading.h"
#include "core/VeskTooltip.h"
#include "core/VeskTooltipReward.h"
#include "core/WaysIn.h"
#include "data/Terms.h"
#include "engine/Layout.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"

static const AtStart kCore([] {
    setLayoutTexts([](const std::string& key) { return term(key); });
    registerLayoutClass<Popup1Full>("Popup1Full");
    registerLayoutClass<Popup2Full>("Popup2Full");
    registerLayoutClass<Popup3Full>("Popup3Full");
    registerLayoutClass<VeskActionExterAcquirePopup>("VeskActionExterAcquirePopup");
    registerLayoutClass<VeskActionHeroPopup>("VeskActionHeroPopup");
    registerLayoutClass<VeskActionItemAcquirePopup>("VeskActionItemAcquirePopup");
    registerLayoutClass<VeskActionPopup>("VeskActionPopup");
    registerLayoutClass<VeskAutoWarOverlay>("VeskAutoWarOverlay");
    registerLayoutClass<VeskDailyEvent>("VeskDailyEvent");
    registerLayoutClass<VeskEffectNode>("VeskEffectNode");
    registerLayoutClass<VeskEffectPopup>("VeskEffectPopup");
    registerLayoutClass<VeskLevelupColonyPopup>("VeskLevelupColonyPopup");
    registerLayoutClass<VeskLoadingLayer>("VeskLoading");
    registerLayoutClass<VeskNodeDummy>("VeskNodeDummy");
    registerLayoutClass<VeskTooltip>("VeskTooltip");
    registerLayoutClass<VeskTooltipReward>("VeskTooltipReward");
});
