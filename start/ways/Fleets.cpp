/*
 * Registers the ways to the fleet scene, its pages and its popups. A way pushes the scene and,
 * where it leads deeper, presses a list of names in turn. Ways to a new fleet first rearrange the
 * slots in the practice galaxy.
 */
#include "core/Openers.h"
#include "fleet/VeskFleetScene.h"
#include "practice/world/Empire.h"
#include "start/ways/WaysIn.h"

namespace
{
void registerFleetWay(const std::string& name, const std::vector<std::string>& presses)
{
    registerWayIn(name, [presses] {
        pushFeatureScene("VeskFleetScene");
        pressInTurn(presses);
    });
}
} // namespace

static const AtStart kWays([] {
    registerLayoutOwner<VeskFleetScene>("ccb/VeskFleet");

    // Shared beginnings of the longer lists: details alone ends at VeskFleetInfo, and refit after
    // it at VeskFleetDesign.
    const std::string details = "VeskFleetOwnOne/mBackButton", refit = "onButtonShipModifyClicked";
    registerFleetWay("VeskFleetScene", {});
    registerWayIn("VeskFleetScene-formation", [] { pushFeatureScene("VeskFleetScene", {.flag = true}); });
    registerFleetWay("VeskFleetInfo", {details});
    registerFleetWay("VeskFleetProductionPopup", {details, "mButtonShipProduction"});
    registerFleetWay("VeskFleetAlertPopup", {details, "onButtonShipDisbandClicked"});
    registerFleetWay("VeskFleetModifyPopup", {details, "mButtonShipUpgrade"});
    registerFleetWay("VeskFleetDesign", {details, refit});
    registerFleetWay("VeskFleetEquipPopup", {details, refit, "mSlotWeapon"});
    registerFleetWay("VeskFleetEquipPopup-devices", {details, refit, "mSlotDevice1"});
    registerFleetWay("VeskFleetModifyPopup-armor",
                     {details, refit, "mSlotArmor", "VeskFleetEquipCell/onBackButtonClicked"});

    const auto fromEmptySlot = [](const std::vector<std::string>& presses) {
        // A swap loses no fleet: slot 0 gets what slot 4 held. It precedes the push, so replies
        // after that already carry it.
        prepareEmpire([](Empire& empire) { empire["fleets"]["slots"][0].swap(empire["fleets"]["slots"][4]); });
        pushFeatureScene("VeskFleetScene");
        pressInTurn(presses);
    };
    // The helper is captured by copy, because it is a local that is gone when the way is opened.
    registerWayIn("VeskFleetAddSimple", [=] { fromEmptySlot({"onButtonMiniAddFleetClicked"}); });
    registerWayIn("VeskFleetDesign-new", [=] { fromEmptySlot({"onButtonMiniAddFleetClicked", "mFleetButton"}); });
});
