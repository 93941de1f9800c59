#include "core/Features.h"
#include "core/Store.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskMainScene.h"
#include "start/screens/WaysIn.h"

/// Every other way in begins here, so the announcement board of a first entry stays shut.
static void openHub()
{
    VeskGameMain::mbIsFirstEnter = false;
    director().popToRoot();
    director().replace(create<VeskMainScene>());
}

static const AtStart kHubWays([] {
    registerLayoutOwner<VeskMainScene>("ccb/VeskGameMain3");
    registerLayoutOwner<VeskGameMain>("ccb/VeskGameMain3_Center");
    registerLayoutOwner<VeskGameMain>("ccb/VeskGameMain3_Top");

    for (const char* name : {kHubWayIn, "VeskGameMain"})
        registerWayIn(name, openHub);
    registerWayIn("VeskStatusPopup", [] { press(runningScene(), "onStatusClicked"); });
    registerWayIn("Popup2Full_title_review", [] {
        setStore("info.level.cur", 30); // when a player is asked for it
        features::refreshHubNotices();
        pressInTurn({"mNotifyReview"});
    });
});
