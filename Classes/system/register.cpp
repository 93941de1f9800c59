/*
 * Makes the star system feature known to the rest of the program: its scene, the classes that
 * layouts ask for by name, and its notice in the hub. The registration hangs on a static object,
 * so no other code has to call it.
 */
#include "bases/GlowIcon.h"
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "system/VeskSystemScene.h"
#include "system/help/VeskSystemHelpPopup.h"
#include "system/modules/VeskSystemModule.h"
#include "system/own/VeskSystemInfoPopup.h"
#include "system/own/VeskSystemOne.h"
#include "system/own/VeskSystemOwn.h"
#include "system/own/VeskSystemUpgradeInfoPopup.h"

static const AtStart kSystems([] {
    registerFeatureScene<VeskSystemScene>("VeskSystemScene");

    registerLayoutClass<VeskSystemInfoPopup>("VeskSystemInfoPopup");
    registerLayoutClass<VeskSystemOne>("VeskSystemOne");
    registerLayoutClass<VeskSystemOwn>("VeskSystemOwn");
    registerLayoutClass<VeskSystemUpgradeInfoPopup>("VeskSystemUpgradeInfoPopup");

    registerLayoutClass<VeskSystemModule>("VeskSystemModule");
    registerLayoutClass<VeskSystemModuleAnalysis>("VeskSystemModuleAnalysis");
    registerLayoutClass<VeskSystemModuleOne>("VeskSystemModuleOne");

    // This layout name has no class of its own; the shared GlowIcon serves it.
    registerLayoutClass<GlowIcon>("VeskSystemIcon");
    registerLayoutClass<VeskSystemHelpLevelContent>("VeskSystemHelpLevelContent");
    registerLayoutClass<VeskSystemHelpPopup>("VeskSystemHelpPopup");

    // The count is read anew at each call of isOn, so the notice follows the store.
    registerHubNotice({.name = "System", .isOn = [] { return store("ntf2.module").integer() > 0; }});
});
