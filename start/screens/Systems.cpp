/*
 * Registers the ways to the system scene, its popups and its modules. They start from the hub's
 * system button and go on by named presses, which fromSystems puts in front of the rest. The
 * module states that depend on an identification first write one into the practice empire, and
 * only then press.
 */
#include "core/AtStart.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"
#include "system/VeskSystemScene.h"

namespace
{
enum { kIdentifying = 1, kIdentified };

// Taken by value because the menu press is added in front: {"mTab2"} becomes
// "onMenuSystemClicked", "mTab2".
void fromSystems(Presses presses)
{
    presses.emplace(presses.begin(), "onMenuSystemClicked");
    pressInTurn(presses);
}

void identify(int status)
{
    prepareEmpire([status](Empire& empire) {
        // A reference into the empire, so the lines below change the empire itself and not a copy.
        Json::Value& slot = empire["identify"];
        slot["id"] = 792;
        slot["status"] = status;
        // Time is left only while the identification is running: 290 for kIdentifying, and 0 for
        // kIdentified.
        slot["time"] = status == kIdentifying ? 290 : 0;
        slot["value"] = 4;
        slot["value2"] = 2;
    });
}
} // namespace

static const AtStart kSystemWays([] {
    registerLayoutOwner<VeskSystemScene>("ccb/research/VeskSystem");

    registerWayIn("VeskSystemScene", [] { fromSystems({}); });
    registerWayIn("VeskSystemInfoPopup", [] { fromSystems({"onSystemButtonClicked"}); });
    registerWayIn("VeskSystemUpgradeInfoPopup", [] { fromSystems({"onSystemButtonClicked", "mUpgradeButton"}); });
    registerWayIn("VeskSystemHelpPopup", [] { fromSystems({"mHelpButton"}); });
    registerWayIn("VeskSystemHelpModules", [] { fromSystems({"mTab2", "VeskSystemModule/onHelpButtonClicked"}); });
    registerWayIn("VeskSystemHelpLevelContent", [] {
        fromSystems({"onSystemButtonClicked", "VeskSystemInfoPopup/onHelpButtonClicked"});
    });

    registerWayIn("VeskSystemModule", [] { fromSystems({"mTab2", "mModuleButton"}); });
    registerWayIn("VeskSystemModuleAnalysis", [] {
        // The slot must be written before the presses, as the scene they open is meant to find the
        // identification already under way.
        identify(kIdentifying);
        fromSystems({"mTab2"});
    });
    registerWayIn("VeskSystemModuleIdentified", [] {
        identify(kIdentified);
        // With a finished identification the first press is the confirm button of an action popup
        // and not the module tab.
        fromSystems({"VeskActionPopup/mConfirmButton"});
    });
    registerWayIn("VeskSystemModuleFitting", [] {
        identify(kIdentified);
        fromSystems({"VeskActionPopup/mConfirmButton", "mAssignButton0"});
    });
});
