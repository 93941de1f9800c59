/*
 * Registers shortcuts to the raid list, to a raid's details and to the detection popup.
 */
#include "engine/scene/Director.h"
#include "start/screens/WaysIn.h"
#include "warroom/WarRoomNeeds.h"

static const AtStart kRaidWays([] {
    registerWayIn("VeskNpcRaid", [] { pressInTurn({"onRaidClicked"}); });
    registerWayIn("VeskNpcRaidInfoPopup", [] {
        prepareEmpire([](Empire& empire) {
            for (Json::Value& raid : empire["raids"]["list"])
                raid["help"] = 1; // so that somebody hunts
        });
        pressInTurn({"onRaidClicked", "onBtnInfoClicked"});
    });
    // No press leads here: the popup for raid 303 is built directly and gets a scene of its own.
    registerWayIn("VeskNpcRaidDetect", [] { director().push(Scene::holding(features::makeRaidDetectPopup(303))); });
});
