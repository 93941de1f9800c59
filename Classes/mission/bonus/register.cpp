/*
 * Registers the bonus popups and their cells as layout classes when the program starts, through
 * the constructor of a static object. Cells such as VeskDailyTabOne need an entry of their own,
 * and each name is a plain string that does not follow a renamed class.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "mission/bonus/VeskDailyBonusExtPopup.h"
#include "mission/bonus/VeskDailyBonusExtPopupOne.h"
#include "mission/bonus/VeskDailyBonusPopup.h"
#include "mission/bonus/VeskDailyOpenEventPopup.h"
#include "mission/bonus/VeskDailyOpenEventPopupOne.h"
#include "mission/bonus/VeskDailyTabOne.h"
#include "mission/bonus/VeskDailyTabPopup.h"

static const AtStart kBonuses([] {
    registerLayoutClass<VeskDailyBonusExtPopup>("VeskDailyBonusExtPopup");
    registerLayoutClass<VeskDailyBonusExtPopupOne>("VeskDailyBonusExtPopupOne");
    registerLayoutClass<VeskDailyBonusPopup>("VeskDailyBonusPopup");
    registerLayoutClass<VeskDailyOpenEventPopup>("VeskDailyOpenEventPopup");
    registerLayoutClass<VeskDailyOpenEventPopupOne>("VeskDailyOpenEventPopupOne");
    registerLayoutClass<VeskDailyTabOne>("VeskDailyTabOne");
    registerLayoutClass<VeskDailyTabPopup>("VeskDailyTabPopup");
});
