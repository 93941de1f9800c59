#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "probe/VeskExploreEventHelpPopup.h"
#include "probe/VeskExploreEventPopup.h"
#include "probe/VeskExploreEventTrapPopup.h"
#include "probe/cards/VeskRewardType2Popup.h"
#include "probe/cards/VeskRewardType3Popup.h"
#include "probe/cards/VeskRewardType4Popup.h"

static const AtStart kProbe([] {
    registerLayoutClass<VeskExploreEventPopup>("VeskExploreEventPopup");
    registerLayoutClass<VeskExploreEventPoint>("VeskExploreEventPoint");
    registerLayoutClass<VeskExploreEventTrapPopup>("VeskExploreEventTrapPopup");
    registerLayoutClass<VeskExploreEventHelpPopup>("VeskExploreEventHelpPopup");
    registerLayoutClass<VeskRewardType2Popup>("VeskRewardType2Popup");
    registerLayoutClass<VeskRewardType3Popup>("VeskRewardType3Popup");
    registerLayoutClass<VeskRewardType4Popup>("VeskRewardType4Popup");
});
