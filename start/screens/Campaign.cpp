/*
 * Registers the ways to the campaign screens, mostly by opening the exploration scene and running
 * a step once the world map is shown. onAreaMap builds on onWorldMap and attaches an area before
 * its own step, so steps nest from map to area to popup. Empire, store and exploration state are
 * changed before the call that displays them.
 */
#include "campaign/CampaignPoints.h"
#include "campaign/VeskExplore.h"
#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Server.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"
#include "warprocess/WarReplay.h"
#include "warroom/WarRoomNeeds.h"

namespace
{
// The step is captured by value because it may run after this function has returned.
void onWorldMap(std::function<void(VeskNpcScene&)> step)
{
    pressInTurn({"onExploreClicked"});
    whenShown("VeskWorldMap", [step] {
        // The cast gives null if another kind of scene is running; the step is then skipped
        // without a message.
        if (auto* scene = dynamic_cast<VeskNpcScene*>(runningScene()))
            step(*scene);
    });
}

void onAreaMap(std::function<void()> step)
{
    constexpr int kVeteransZone = 4;
    onWorldMap([step](VeskNpcScene& scene) {
        scene.attachArea(kVeteransZone);
        step();
    });
}

void onLastAreaMap()
{
    constexpr int kLastPoint = 200;
    prepareEmpire([](Empire& empire) { empire["C01200"]["step"] = kLastPoint; });
    // The zone is worked out from the same point that was written to the empire, so the attached
    // area and the progress agree.
    onWorldMap([](VeskNpcScene& scene) { scene.attachArea(campaign::zoneOf(kLastPoint)); });
}

void zoneCleared(VeskNpcScene& scene)
{
    putStore("C17000.step", 141);
    explore().areaClearPending = true;
    scene.attachWorldMap();
}

/// The cards of a real victory, without its replay.
void cardPick()
{
    // The reply is kept first, then the attacked area is set to the current progress. Inside
    // inNextScene, runningScene() is the empty scene just pushed, so the tag goes on that one; if
    // no card pick is shown, the scene is popped again.
    const auto arrived = [](const Reply& reply) {
        reply.keepAs("C07100");
        explore().attackAreaId = explore().progress();
        director().push(create<Scene>());
        inNextScene([] {
            runningScene()->setTag(kWarAdventure);
            if (!features::showCardPick())
                director().pop();
        });
    };
    order("A17002", "/_content//adventure_end.php", {},
          {.ifLost = nothingToFetch("the way ends here"), .done = {runningScene(), arrived}});
}

void received()
{
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kInspection);
    if (!popup)
        return;
    popup->setDescText("The inspection has turned something up.");
    // box is declared in the loop's head and counts along with the rewards: the gold goes to box
    // 0, the item to box 1.
    for (int box = 0; const Reward& reward : {Reward{Reward::Gold, 12000}, Reward{Reward::Item, 2, 205}})
        popup->setRewardData(box++, reward.icon(Reward::Picture::Medium), reward.name(), reward.amountText());
}

const AtStart kCampaignWays([] {
    registerLayoutOwner<VeskNpcScene>("ccb/VeskNpc");
    registerWayIn("VeskNpcScene", [] { pressInTurn({"onExploreClicked"}); });
    registerWayIn("VeskWorldMapArea", [] { onAreaMap([] {}); });
    registerWayIn("VeskWorldMapArea-last", onLastAreaMap);
    registerWayIn("VeskWarEnemyInfoPopup", [] { onAreaMap([] { pressInTurn({"mPointButton"}); }); });
    registerWayIn("VeskWarGuide", [] { onWorldMap([](VeskNpcScene&) { explore().processZoneSceneStep(true); }); });
    registerWayIn("VeskBreakWarGuide",
                  [] { onWorldMap([](VeskNpcScene&) { explore().processBreakScenario(2, false); }); });
    registerWayIn("VeskWarAreaClearPopup", [] { onWorldMap(zoneCleared); });
    registerWayIn("VeskWarResultSelectPopup", [] { onAreaMap(cardPick); });
    registerWayIn("VeskWarResultSelectPopup-picked", [] {
        onAreaMap(cardPick);
        pressInTurn({"mCardBtn2"});
    });
    registerWayIn("VeskWarPointClearRewardPopup", received);
});
} // namespace
