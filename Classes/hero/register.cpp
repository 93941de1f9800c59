#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "hero/cards/VeskHeroFullPopup.h"
#include "hero/cards/VeskHeroOneLarge.h"
#include "hero/cards/VeskHeroSmallPopup.h"
#include "hero/roster/VeskHeroSelect.h"

static const AtStart kHeroes([] {
    registerLayoutClass<VeskHeroFullPopup>("VeskHeroFullPopup");
    registerLayoutClass<VeskHeroOneLarge>("VeskHeroOneLarge");
    registerLayoutClass<VeskHeroOneSmall>("VeskHeroOneSmall");
    registerLayoutClass<VeskHeroSelect>("VeskHeroSelect");
    registerLayoutClass<VeskHeroSmallPopup>("VeskHeroSmallPopup");
});
