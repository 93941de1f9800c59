/*
 * Registers the ways to the daily bonus popups; one presses the notice button once a status has
 * come, while the others open their popup directly.
 */
#include "core/Popups.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "mission/bonus/VeskDailyBonusPopup.h"
#include "mission/bonus/VeskDailyTabPopup.h"
#include "start/screens/WaysIn.h"

static const AtStart kBonusWays([] {
    // One owner serves the four layouts, from ccb/VeskDailyTabOne to
    // ccb/VeskDailyTabContentNormal.
    for (const char* layout : {"One", "ContentNewUser", "ContentEvent", "ContentNormal"})
        registerLayoutOwner<VeskDailyTabPopup>(std::string("ccb/VeskDailyTab") + layout);

    registerWayIn("VeskDailyTabPopup", [] { afterStatus([] { pressInTurn({"onNotifyDailyBonusClicked"}); }); });
    // No button of the game leads to these three.
    registerWayIn("VeskDailyBonusPopup", [] {
        // Written before the popup opens, so that it finds 200.
        putStore("C12910.step2", 200);
        VeskDailyBonusPopup::show(true);
    });
    registerWayIn("VeskDailyBonusExtPopup", [] { popups().addPopup(readLayout("ccb/VeskDailyBonusExtPopup")); });
    registerWayIn("VeskDailyOpenEventPopup", [] {
        putStore("C12910.step5", 3);
        popups().addPopup(readLayout("ccb/VeskDailyOpenEventPopup"));
    });
});
