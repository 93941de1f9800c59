/*
 * Registers the ways to the break screens. Most go through onMap, which puts the presses that lead
 * to the map in front of those a way adds.
 */
#include "break/VeskBreakScene.h"
#include "campaign/VeskExplore.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
/// The first break, whose stories have been heard.
void onMap(Presses presses)
{
    constexpr int kLastStory = 9;
    explore().setLastBreakScenarioID(1, kLastStory);
    // A way that passes {"onChanceAddButtonClicked"} thus makes three presses, with its own last.
    presses.insert(presses.begin(), {"onBreakClicked", "onBreakOneButtonClicked"});
    pressInTurn(presses);
}

/// As if the last stage of the first level had just been won.
void clearLevel()
{
    onMap({});
    whenShown("VeskBreakMap", [] {
        prepareEmpire([](Empire& empire) { empire["break"]["runs"]["1"]["status"] = 2; });
        explore().refreshBreakOnReturn = true;
        // The empty scene is pushed just to be popped: that brings the map back to the front, with
        // the new status and the refresh flag already set.
        director().push(Scene::holding(create<Node>()));
        inNextScene([] { director().pop(); });
    });
}

const AtStart kBreakWays([] {
    registerLayoutOwner<VeskBreakScene>("ccb/VeskBreak");
    registerWayIn("VeskBreakScene", [] { pressInTurn({"onBreakClicked"}); });
    registerWayIn("VeskBreakMap", [] { onMap({}); });
    registerWayIn("VeskBreakMap-refill", [] {
        prepareEmpire([](Empire& empire) {
            empire["break"]["chances"] = 0;
            // Adding the negated count leaves none: with 7 held, it adds -7.
            empire.addItem(123, -empire.itemNumber(123));
        });
        onMap({"onChanceAddButtonClicked"});
    });
    registerWayIn("VeskBreakMapClearPopup", clearLevel);
    registerWayIn("VeskBreakStageInfoPopup", [] { onMap({"onStageButtonClicked"}); });
    registerWayIn("VeskBreakResultRewardPopup", [] {
        onMap({"onStageButtonClicked", "onSkipButtonClicked", "VeskWarResultPointPopup/mBackButton"});
    });
});
} // namespace
