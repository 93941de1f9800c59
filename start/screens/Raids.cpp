#include "engine/scene/Director.h"
#include "start/screens/WaysIn.h"
#include "warroom/WarRoomNeeds.h"

static const AtStart kRaidWays([] {
    registerWayIn("VeskNpcRaid", [] { pressInTurn({"onRaidClicked"}); });
    registerWayIn("VeskNpcRaidInfoPopup", [] {
        pressInTurn({"onRaidClicked"});
        whenShown("mButtonHelp", [] {
            pressInTurn({"mButtonHelp", "mButton0", "mConfirmButton", "onBtnInfoClicked"});
        });
    });
    registerWayIn("VeskNpcRaidDetect", [] { director().push(Scene::holding(features::makeRaidDetectPopup(303))); });
});
