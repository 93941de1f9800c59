#include "bases/PriorityScrollView.h"
#include "bases/ScrollHint.h"
#include "core/AtStart.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionHeroPopup.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "popups/VeskAutoWarOverlay.h"
#include "popups/VeskDailyEvent.h"
#include "popups/VeskEffect.h"
#include "popups/VeskLevelupColonyPopup.h"
#include "popups/VeskTooltip.h"
#include "popups/VeskTooltipReward.h"
#include "startup/VeskLoading.h"

static const AtStart kCore([] {
    setLayoutTexts([](const std::string& key) { return term(key); });
    registerLayoutClass<Popup1Full>("Popup1Full");
    registerLayoutClass<Popup2Full>("Popup2Full");
    registerLayoutClass<Popup3Full>("Popup3Full");
    registerLayoutClass<PriorityScrollView>("PriorityScrollView");
    registerLayoutClass<ScrollHint>("ScrollHint");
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
