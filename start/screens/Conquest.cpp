/*
 * Registers the ways to the conquest screens. A way starts a run, or first writes a won or lost
 * pursuit into the empire, and then presses on from the hub.
 */
#include "conquest/VeskConquerScene.h"
#include "practice/world/Empire.h"
#include "practice/world/Pursuit.h"
#include "start/screens/WaysIn.h"

namespace
{
void inRun(Presses presses)
{
    // Both presses go in front of the caller's: {"onHelpButtonClicked"} becomes conquer, start,
    // help.
    presses.insert(presses.begin(), {"onConquerClicked", "onStartButtonClicked"});
    pressInTurn(presses);
}

void afterVictoryAt(int degree, Presses presses = {})
{
    // The victories are written before the first press, so the scene opens on a pursuit already
    // won up to that degree.
    prepareEmpire([degree](Empire& empire) { winPursuitUpTo(empire, degree); });
    presses.emplace(presses.begin(), "onConquerClicked");
    pressInTurn(presses);
}

const AtStart kConquestWays([] {
    registerLayoutOwner<VeskConquerScene>("ccb/war/VeskConquer2");
    registerWayIn("VeskConquerScene", [] { pressInTurn({"onConquerClicked"}); });
    registerWayIn("VeskConquerStart-resting", [] { inRun({"onAbandonButtonClicked", "Popup2Full/mButton0"}); });
    registerWayIn("VeskConquerMain", [] { afterVictoryAt(4, {"onButtonNextClicked", "Popup2Full/mButton0"}); });
    registerWayIn("VeskConquerHelpPopup", [] { inRun({"onHelpButtonClicked"}); });
    registerWayIn("VeskConquerEnemyInfoPopup", [] { inRun({"mEnemy2/onButtonClicked"}); });
    registerWayIn("VeskConquerRewardSelectPopup", [] { afterVictoryAt(4); });
    // The degree alone decides which popup comes: 4 leads to the choice of a reward, 10 to its
    // receipt.
    registerWayIn("VeskConquerRewardReceivePopup", [] { afterVictoryAt(10); });
    registerWayIn("VeskConquerRewardReceivePopup-lost", [] {
        prepareEmpire([](Empire& empire) { losePursuitAt(empire, 4); });
        pressInTurn({"onConquerClicked"});
    });
    registerWayIn("VeskConquerMarket", [] { pressInTurn({"onConquerClicked", "onTabSubShopClicked"}); });
    registerWayIn("VeskConquerMarketRewardPopup", [] {
        constexpr int kBounty = 107, kPlenty = 500;
        // The 500 pieces are added before the shop opens, so the exchange pressed below finds them
        // in stock.
        prepareEmpire([](Empire& empire) { empire.addItem(kBounty, kPlenty); });
        pressInTurn(
            {"onConquerClicked", "onTabSubShopClicked", "ExchangeCell/onItemBtnClicked", "Popup2Full/mButton0"});
    });
});
} // namespace
