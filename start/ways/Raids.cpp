/*
 * Registers the ways to the raid screens, by presses or by a popup made directly.
 */
#include "core/VeskCommon.h"
#include "start/ways/WaysIn.h"
#include "warroom/WarRoomNeighbours.h"

static const AtStart kWays([] {
    registerWayIn("VeskNpcRaid", [] { pressInTurn({"onRaidClicked"}); });
    registerWayIn("VeskNpcRaidInfoPopup", [] {
        pressInTurn({"onRaidClicked"});
        // Both calls only schedule, so this wait begins before the raid button is pressed.
        whenShown("mButtonHelp", [] { pressInTurn({"mButtonHelp", "mButton0", "mConfirmButton", "mBtnInfo"}); });
    });
    registerWayIn("VeskNpcRaidDetect", [] { common().addPopup(features::makeRaidDetectPopup(303)); });
});
