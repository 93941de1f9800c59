/*
 * Registers shortcuts to the race war's board, map, rankings and rewards. The helpers build on
 * each other: one opens the board and waits for its region before pressing further, another goes
 * on from there to the map page, and a third moves the war schedule to a given turn. Where the
 * turn changes relative to the presses decides which state the screen meets.
 */
#include "practice/world/RaceWar.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "practice/world/Empire.h"
#include "racewar/VeskWarScene.h"
#include "start/screens/WaysIn.h"

namespace
{
/// The map lies in the hub's centre menu, beyond the window's edge.
void scrollToMiniMap()
{
    const Node* map = findNamed(runningScene(), "mVeskWarMiniMap");
    if (ScrollView* menu = map ? ScrollView::around(map) : nullptr) {
        // The distance from the map to the window's middle: in a window 640 wide, a map at 900
        // gives 320 - 900 = -580. From offset 0 the menu moves to -580, or stops at its lowest
        // offset if that is nearer, say -400.
        const float way = windowSize().width / 2 - map->toWorld({}).x;
        menu->setOffset({std::max(menu->offset().x + way, menu->lowestOffset().x), 0});
    }
}

/// Presses these on the board of the running war.
void onBoard(Presses buttons = {})
{
    pressInTurn({"onWarButtonClicked"});
    // The board's buttons exist only once this region shows, hence the wait.
    whenShown("VeskWarGoingRegion", [buttons] { pressInTurn(buttons); });
}

void onMap(std::function<void()> step)
{
    onBoard();
    whenShown("VeskWarGoingRegion", [step] {
        if (auto* scene = dynamic_cast<VeskWarScene*>(runningScene()))
            scene->showPage(VeskWarScene::kMap);
        // The step runs with the map page already chosen, as its buttons are on that page.
        step();
    });
}

void skipTo(WarTurn turn)
{
    prepareEmpire([turn](Empire& empire) { warSchedule().skipTo(empire, turn); });
}

/// The war ends between the tap on its region and the reply.
void endedRegion()
{
    // As a step of onMap() this runs after the map has opened; changing the turn earlier would
    // open the map in the rest period.
    skipTo(kWarRests);
    pressInTurn({"onAreaButton3Clicked"});
}

/// Its button is only there for a race that keeps losing.
void explainBuff()
{
    prepareEmpire([](Empire& empire) {
        // Position 0 of the points is set in each past round, and as text, not as a number.
        for (Json::Value& round : empire["racewar"]["history"])
            round["point"][0] = "100";
    });
    onBoard({"mBuff1Button"});
}

void rewardWaits()
{
    prepareEmpire([](Empire& empire) { empire["racewar"]["contribute"] = 640; });
    // The contribution is written first, then the schedule passes through a rest into a new war,
    // so the reward is for a war that is over while the board shows a running one.
    skipTo(kWarRests);
    skipTo(kWarRuns);
    onBoard({"mButtonWarJoin"});
}

const AtStart kRaceWarWays([] {
    registerLayoutOwner<VeskWarScene>("ccb/war/VeskWar");
    registerWayIn("VeskWarMiniMap", scrollToMiniMap);
    registerWayIn("VeskWarScene", [] { onBoard(); });
    registerWayIn("VeskWarScene-medals", [] { onBoard({"mTabHonorShop"}); });
    registerWayIn("VeskWarGoingRegion-truce", [] {
        skipTo(kWarRests);
        onBoard();
    });
    registerWayIn("VeskWarMain", [] { onMap([] {}); });
    registerWayIn("VeskWarEndRegion", [] { onMap(endedRegion); });
    registerWayIn("VeskWarRecentResultPopup", [] { onMap([] { pressInTurn({"onWarHistoryClicked"}); }); });
    registerWayIn("VeskWarRecommend", [] { onBoard({"mButtonWarJoin"}); });
    registerWayIn("VeskWarMapTabPopup", [] { onBoard({"onWarMapClicked"}); });
    registerWayIn("VeskWarRankingTabPopup", [] { onBoard({"onWarRankClicked"}); });
    registerWayIn("VeskWarRecentResultPopup_Tab", [] { onBoard({"onWarMapClicked", "mTabSecond"}); });
    registerWayIn("VeskWarRewardInfoPopupNew_Tab", [] { onBoard({"onWarRankClicked", "mTabSecond"}); });
    registerWayIn("VeskWarGoingRegion-buff", explainBuff);
    registerWayIn("VeskWarRewardInfoPopupNew", [] { onBoard({"onWarRewardClicked"}); });
    registerWayIn("VeskWarRewardPopup", rewardWaits);
});
} // namespace
