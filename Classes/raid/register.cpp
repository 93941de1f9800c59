/*
 * Makes the raid classes known to the layout reader under their names at program start, so that
 * layouts can create them, and builds the popup for a discovered boss.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "raid/VeskNpcRaid.h"
#include "raid/VeskNpcRaidDetect.h"
#include "raid/VeskNpcRaidInfoPopup.h"
#include "raid/VeskNpcRaidOne.h"
#include "warroom/WarRoomNeeds.h"

namespace
{
const AtStart kRaids([] {
    registerLayoutClass<VeskNpcRaid>("VeskNpcRaid");
    registerLayoutClass<VeskNpcRaidOne>("VeskNpcRaidOne");
    registerLayoutClass<VeskNpcRaidDetect>("VeskNpcRaidDetect");
    registerLayoutClass<VeskNpcRaidInfoPopup>("VeskNpcRaidInfoPopup");
    registerLayoutClass<VeskNpcRaidInfoPopupOne>("VeskNpcRaidInfoPopupOne");
});
} // namespace

Node* features::makeRaidDetectPopup(int bossId)
{
    auto* popup = readLayout<VeskNpcRaidDetect>("ccb/VeskNpcRaidDetect");
    // The id is set before the popup enters, because onEnter picks picture and name by it. A
    // failed layout is passed on as null.
    if (popup)
        popup->raidBossId = bossId;
    return popup;
}
