#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "hero/cards/VeskHeroFullPopup.h"
#include "hero/cards/VeskHeroSmallPopup.h"
#include "hero/manage/VeskHeroManage.h"
#include "hero/roster/SlotCards.h"
#include "hero/roster/VeskHeroOwn.h"
#include "hero/roster/VeskHeroSelect.h"
#include "hero/roster/VeskHeroUnlockResultPopup.h"

static const AtStart kHeroes([] {
    registerFeatureScene<VeskHeroScene>("VeskHeroScene");

    registerLayoutClass<VeskHeroFullPopup>("VeskHeroFullPopup");
    registerLayoutClass<VeskHeroOneLarge>("VeskHeroOneLarge");
    registerLayoutClass<VeskHeroOneSmall>("VeskHeroOneSmall");
    registerLayoutClass<VeskHeroSmallPopup>("VeskHeroSmallPopup");

    registerLayoutClass<VeskHeroEmpty>("VeskHeroEmpty");
    registerLayoutClass<VeskHeroManage>("VeskHeroManage");
    registerLayoutClass<VeskHeroOwn>("VeskHeroOwn");
    registerLayoutClass<VeskHeroSelect>("VeskHeroSelect");
    registerLayoutClass<VeskHeroUnlock>("VeskHeroUnlock");
    registerLayoutClass<VeskHeroUnlockResultPopup>("VeskHeroUnlockResultPopup");
});
