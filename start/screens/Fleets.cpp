/*
 * Registers the ways to the fleet screens. Most push the fleet scene and then press their way
 * inwards; the second registerFleetWay also alters the fleet slots in the empire before the scene
 * is pushed. The remaining ways open a popup by name or need a step that a press cannot make, such
 * as scrolling the list.
 */
#include "core/Openers.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "fleet/VeskFleetScene.h"
#include "fleet/list/VeskFleetAlertPopup.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
// The presses are captured by value, since the way is taken long after the caller's list is gone.
void registerFleetWay(const std::string& name, const Presses& presses)
{
    registerWayIn(name, [presses] {
        pushFeatureScene("VeskFleetScene");
        pressInTurn(presses);
    });
}

/// The same, once the fleets in their slots have been changed.
void registerFleetWay(const std::string& name, void (*change)(Json::Value& slots), const Presses& presses)
{
    registerWayIn(name, [=] {
        prepareEmpire([=](Empire& empire) { change(empire["fleets"]["slots"]); });
        pushFeatureScene("VeskFleetScene");
        pressInTurn(presses);
    });
}

void emptyFirstSlot(Json::Value& slots)
{
    // This is an exchange, not a deletion: the fleet of slot 0 moves to slot 4. Slot 0 ends up
    // empty only as long as slot 4 held nothing before.
    slots[0].swap(slots[4]);
}

void giveHyperHull(Json::Value& slots)
{
    constexpr int kHyperBattleship = 1311;
    slots[0]["hull"] = kHyperBattleship;
}

void buildWithoutEnergy()
{
    // Just the maximum is written; whatever else the energy entry holds stays as it was.
    prepareEmpire([](Empire& empire) { empire.info()["resource"]["energy"]["max"] = 9'750; });
    openByName("VeskFleetProductionPopup");
}

/// The list's far end, with a fleet in the reserve that has no hero.
void showReserve()
{
    prepareEmpire([](Empire& empire) {
        Json::Value& slots = empire["fleets"]["slots"];
        // Assigning a Json::Value copies it, so clearing the hero and the number in slot 5 leaves
        // the fleet in slot 0 untouched.
        slots[5] = slots[0];
        slots[5]["hero"] = slots[5]["number"] = 0;
    });
    pushFeatureScene("VeskFleetScene");
    // The list can be scrolled once its rows exist, hence the wait for one of them. If
    // mFleetScroll is not a ScrollView, the list stays where it is.
    whenShown("VeskFleetOwnOne", [] {
        if (auto* list = dynamic_cast<ScrollView*>(findNamed(runningScene(), "mFleetScroll")))
            list->setOffset({list->lowestOffset().x, 0});
    });
}

void warnOfSurplus()
{
    constexpr int kLesserHero = 205, kShipCap = 12;
    openByName("VeskFleetInfo");
    // The warning is called directly with slot 0, hero 205 and a cap of 12, after the fleet's
    // details are shown, so that it lies above them.
    whenShown("VeskFleetInfo", [] { VeskFleetAlertPopup::showSurplus(0, kLesserHero, kShipCap, {}); });
}
} // namespace

static const AtStart kFleetWays([] {
    registerLayoutOwner<VeskFleetScene>("ccb/VeskFleet");

    const std::string details = "VeskFleetOwnOne/mBackButton", refit = "onButtonShipModifyClicked";
    registerFleetWay("VeskFleetScene", {});
    // Registered by hand because registerFleetWay has no parameter for the formation option.
    registerWayIn("VeskFleetScene-formation", [] { pushFeatureScene("VeskFleetScene", {.formation = true}); });
    registerFleetWay("VeskFleetInfo", {details});
    registerFleetWay("VeskFleetProductionPopup", {details, "mButtonShipProduction"});
    registerFleetWay("VeskFleetAlertPopup", {details, "onButtonShipDisbandClicked"});
    registerFleetWay("VeskFleetModifyPopup", {details, "mButtonShipUpgrade"});
    registerFleetWay("VeskFleetDesign", {details, refit});
    registerFleetWay("VeskFleetEquipPopup", {details, refit, "mSlotWeapon"});
    registerFleetWay("VeskFleetEquipPopup-devices", {details, refit, "mSlotDevice1"});
    // The presses run from the details to the refit, then to the armor slot and to a cell of the
    // equipment list that this slot opens.
    registerFleetWay("VeskFleetModifyPopup-armor",
                     {details, refit, "mSlotArmor", "VeskFleetEquipCell/onBackButtonClicked"});

    registerFleetWay("VeskFleetAddSimple", emptyFirstSlot, {"onButtonMiniAddFleetClicked"});
    registerFleetWay("VeskFleetDesign-new", emptyFirstSlot, {"onButtonMiniAddFleetClicked", "mFleetButton"});
    registerFleetWay("VeskFleetDesignHyper", giveHyperHull, {details, refit});
    registerWayIn("VeskFleetProductionPopup-energy", buildWithoutEnergy);
    registerWayIn("VeskFleetScene-reserve", showReserve);
    registerWayIn("VeskFleetAlertPopup-surplus", warnOfSurplus);
});
