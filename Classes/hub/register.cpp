#include "core/VeskCommon.h"
#include "core/WaysIn.h"
#include "engine/Layout.h"
#include "hub/PriorityScrollView.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskGameMainPackage.h"
#include "hub/VeskMainScene.h"
#include "hub/VeskMainTop.h"
#include "hub/VeskStatusPopup.h"

static const AtStart kHub([] {
    registerLayoutClass<PriorityScrollView>("PriorityScrollView");
    registerLayoutClass<VeskGameMain>("VeskGameMain");
    registerLayoutClass<VeskGameMainPackage>("VeskGameMainPackage");
    registerLayoutClass<VeskMainTop>("VeskMainTop");
    registerLayoutClass<VeskStatusPopup>("VeskStatusPopup");

    // Every other way in begins here, so the announcement board of a first entry stays shut.
    registerWayIn("VeskMainScene", [] {
        VeskGameMain::mbIsFirstEnter = false;
        director().popToRoot();
        director().replace(create<VeskMainScene>());
    });
    registerWayIn("VeskStatusPopup", [] { press(runningScene(), "onStatusClicked"); });
    registerWayIn("Popup2Full_title_review", [] {
        if (VeskGameMain* hub = VeskGameMain::current())
            hub->showReviewPopup();
    });
});
