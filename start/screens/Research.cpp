/*
 * Registers shortcuts to the research screens: the technology menus, single technologies and the
 * hyper research facility. Most push the research scene and press on from its menu. The ways to
 * the facility first write its step and upgrades into the empire, because the scene is pushed
 * straight on to the hyper tab and has to find them there. Technologies are found by id in the
 * node tree, since their cards share one button name.
 */
#include "core/AtStart.h"
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "practice/world/World.h"
#include "research/VeskResearchScene.h"
#include "research/facility/FacilityRules.h"
#include "research/tree/TechNode.h"
#include "start/screens/WaysIn.h"

namespace
{
constexpr int kSecondsLeft = 270, kMostUpgrades = 12;

void wayIn(const std::string& name, const Presses& presses)
{
    registerWayIn(name, [presses] {
        pushFeatureScene("VeskResearchScene");
        pressInTurn(presses);
    });
}

// Searches depth first and returns the first node with this id, or null if the tree has none. It
// is called on the whole running scene, so the cards may lie at whatever depth the layout gives
// them.
TechNode* nodeOf(Node* root, int id)
{
    // A technology node ends its branch, whether it matches or not; its children are not searched.
    if (auto* node = dynamic_cast<TechNode*>(root))
        return node->techId() == id ? node : nullptr;
    for (Node* child : root->children())
        if (TechNode* node = nodeOf(child, id))
            return node;
    return nullptr;
}

/// Through a card of the technology menu to the popup of one technology.
void wayToTechnology(const std::string& name, const std::string& card, int id, const Presses& presses = {})
{
    registerWayIn(name, [=] {
        pushFeatureScene("VeskResearchScene");
        pressInTurn({card});
        // The cards appear only after the menu's press has taken effect, so the search waits for
        // the first card button.
        whenShown("mCardButton", [=] {
            // The button is looked up below the found node; from the scene, the name would fit
            // other cards as well.
            press(nodeOf(runningScene(), id), "mCardButton");
            pressInTurn(presses);
        });
    });
}

/// The hyper tab with the facility at this step. Where it stands, the first technology of each family has upgrades,
/// and the second weapon all that it can take.
void wayToFacility(const std::string& name, int step, const Presses& presses = {})
{
    registerWayIn(name, [=] {
        prepareEmpire([step](Empire& empire) {
            Json::Value& hyper = empire["hyper"];
            hyper["step"] = step;
            // The end lies 270 seconds, or four and a half minutes, after the empire's present
            // time, so a countdown has something left to show.
            hyper["ends"] = whole(empire.now() + kSecondsLeft);
            hyper["run"] = 2;
            // A facility that is not finished gets its step, end and run, but no upgrades. The
            // steps are compared by number, so those of building have to stay below kIdle.
            if (step < facility::kIdle)
                return;
            hyper["upgrades"]["1111"]["101"] = 2;
            hyper["upgrades"]["1111"]["103"] = 1;
            hyper["upgrades"]["2191"]["201"] = 1;
            // With 12 upgrades this weapon is at the limit, which the _max way below shows.
            hyper["upgrades"]["2291"]["202"] = kMostUpgrades;
            // An empty object enters the technology without a single upgrade.
            hyper["upgrades"]["5106"] = Json::objectValue;
        });
        pushFeatureScene("VeskResearchScene", {.hyperResearch = true});
        pressInTurn(presses);
    });
}

/// To the question whether the first hyper ship shall be developed, in a facility that has developed nothing yet.
void wayToDevelopment(const std::string& name, const Presses& presses)
{
    // The caller's presses follow these two: with none the question stays open, and with
    // {"Popup2Full/mButton0"} it is answered at once.
    Presses all{"onHyperShipButtonClicked", "onDevelopButtonClicked"};
    all.insert(all.end(), presses.begin(), presses.end());
    registerWayIn(name, [all] {
        prepareEmpire([](Empire& empire) {
            empire["hyper"]["step"] = facility::kIdle;
            // An empty object drops whatever upgrades the empire had, so the ship counts as not
            // developed.
            empire["hyper"]["upgrades"] = Json::objectValue;
        });
        pushFeatureScene("VeskResearchScene", {.hyperResearch = true});
        pressInTurn(all);
    });
}
} // namespace

static const AtStart kResearchWays([] {
    registerLayoutOwner<VeskResearchScene>("ccb/research/VeskResearchHyper");
    registerWayIn("VeskResearchScene", [] { pressInTurn({"mMenuResearch"}); });

    wayIn("VeskGResearchMain", {"onTab2Clicked"});
    wayIn("VeskGResearchCat", {"onTab2Clicked", "onResearch1Clicked"});
    wayIn("VeskGResearchInfoPopup", {"onTab2Clicked", "onResearch1Clicked", "mButtonGResearch"});

    wayIn("VeskTResearchCat", {"onResearch2Clicked"});
    wayIn("VeskTResearchCatShips", {"onResearch3Clicked"});
    wayIn("VeskTResearchCatFormations", {"onResearch4Clicked"});
    wayIn("VeskAResearchCat", {"onResearch5Clicked"});
    wayToTechnology("VeskTResearchInfoPopup", "onResearch3Clicked", 1305);
    wayToTechnology("VeskSResearchInfoPopup", "onResearch4Clicked", 6008);
    wayToTechnology("VeskAResearchInfoPopup", "onResearch5Clicked", 2152);
    wayToTechnology("VeskTComparePopup", "onResearch2Clicked", 2103, {"onCompareButtonClicked"});

    // The state comes from the scene's own mode, so the empire needs no preparation.
    registerWayIn("VeskHResearchImpossible",
                  [] { pushFeatureScene("VeskResearchScene", {.mode = VeskResearchScene::kHyperImpossible}); });
    wayToFacility("VeskHResearchConstructBefore", facility::kNotBegun);
    // Plain step numbers such as 145, 190 and 199 pick moments within the building work, between
    // the named states.
    wayToFacility("VeskHResearchConstruct", 145);
    wayToFacility("VeskHResearchConstructBuilt", 199);
    wayToFacility("VeskHResearchConstructInfoPopup", 190, {"mStep10/mButtonHResearch"});
    wayToFacility("VeskHResearch", facility::kIdle);
    wayToFacility("VeskHResearchRunning", facility::kRunning);
    wayToFacility("VeskHResearchEnded", facility::kRunEnded);
    wayToFacility("VeskHResearchInfoPopup", facility::kIdle, {"mResearchButton"});
    wayToFacility("VeskHResearchShipPopup", facility::kIdle, {"onHyperShipButtonClicked", "mUpgradeButton3"});
    wayToFacility("VeskHResearchWeaponPopup", facility::kIdle, {"onHyperWeaponButtonClicked", "mUpgradeButton0"});
    wayToFacility("VeskHResearchDevicePopup", facility::kIdle, {"onHyperDeviceButtonClicked", "mRightButton"});
    // Same path as the weapon popup two lines above, but the right button leads on to the second
    // weapon, the one at its limit.
    wayToFacility("VeskHResearchWeaponPopup_max", facility::kIdle, {"onHyperWeaponButtonClicked", "mRightButton"});
    wayToDevelopment("VeskHResearchDevelop", {});
    wayToDevelopment("VeskHResearchDeveloped", {"Popup2Full/mButton0"});
    wayToFacility("VeskHResearchResetPopup", facility::kIdle, {"onHyperShipButtonClicked", "mResetButton"});
    wayToFacility("VeskHResearchHelpPopup", facility::kIdle, {"onHelpButtonClicked"});
    wayToFacility("VeskHResearchCatalogue", facility::kIdle, {"onHelpButtonClicked", "VeskHResearchHelpPopup/mTab3"});
});
