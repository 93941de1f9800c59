/*
 * Makes the fleet screens available by name, so that layouts and scene openings can create them
 * without knowing the classes. A single static object carries out the whole list, and nothing here
 * is called from elsewhere.
 */
#include "core/AtStart.h"
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "fleet/VeskFleet.h"
#include "fleet/VeskFleetInfoPopup.h"
#include "fleet/VeskFleetProductionPopup.h"
#include "fleet/VeskFleetScene.h"
#include "fleet/design/VeskFleetAddSimple.h"
#include "fleet/design/VeskFleetAddSimpleOne.h"
#include "fleet/design/VeskFleetDesign.h"
#include "fleet/design/VeskFleetEquipCell.h"
#include "fleet/design/VeskFleetEquipPopup.h"
#include "fleet/design/VeskFleetModifyPopup.h"
#include "fleet/list/VeskFleetAlertPopup.h"
#include "fleet/list/VeskFleetInfo.h"
#include "fleet/list/VeskFleetOwn.h"
#include "fleet/list/VeskFleetOwnOne.h"
#include "fleet/list/VeskFleetOwnOneUnlock.h"

static const AtStart kFleets([] {
    registerLayoutClass<VeskFleet>("VeskFleet");
    registerLayoutClass<VeskFleetInfoPopup>("VeskFleetInfoPopup");
    registerLayoutClass<VeskFleetProductionPopup>("VeskFleetProductionPopup");
    registerLayoutClass<VeskFleetOwn>("VeskFleetOwn");
    registerLayoutClass<VeskFleetOwnOne>("VeskFleetOwnOne");
    registerLayoutClass<VeskFleetOwnOneUnlock>("VeskFleetOwnOneUnlock");
    registerLayoutClass<VeskFleetInfo>("VeskFleetInfo");
    registerLayoutClass<VeskFleetAlertPopup>("VeskFleetAlertPopup");
    registerLayoutClass<VeskFleetAddSimple>("VeskFleetAddSimple");
    registerLayoutClass<VeskFleetAddSimpleOne>("VeskFleetAddSimpleOne");
    registerLayoutClass<VeskFleetDesign>("VeskFleetDesign");
    registerLayoutClass<VeskFleetEquipPopup>("VeskFleetEquipPopup");
    // One cell class is registered five times, once for each slot listed, under the name that
    // layoutOf gives for it. The factory captures `slot` by value, since the loop variable is gone
    // by the time a cell is created.
    for (const int slot : {kFirstDevice, kWeaponSlot, kArmorSlot, kEngineSlot, kHullSlot})
        registerLayoutClass(VeskFleetEquipCell::layoutOf(slot), [slot] { return create<VeskFleetEquipCell>(slot); });
    registerLayoutClass<VeskFleetModifyPopup>("VeskFleetModifyPopup");
    // The scene needs a formation, so its factory takes it from the opening and builds a new scene
    // each time.
    registerFeatureScene("VeskFleetScene",
                         [](const SceneOpening& opening) { return create<VeskFleetScene>(opening.formation); });
});
