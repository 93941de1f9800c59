/*
 * Registers shortcuts to the probe's board and to the popups that its squares bring up. They write
 * the probe's position into the empire, wait for the status to arrive, and then open the board
 * through its notice in the hub. The way to the end of a sector also fixes the next roll and picks
 * the target square itself.
 */
#include "core/Features.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Empire.h"
#include "probe/VeskExploreEventPopup.h"
#include "start/screens/WaysIn.h"

namespace
{
/// Opens the board with the probe on a square, where something may be pending.
void onSquare(const std::string& name, int stage, int square, int pending, Presses presses = {})
{
    presses.insert(presses.begin(), "mNotifyExploreEvent");
    registerWayIn(name, [=] {
        prepareEmpire([=](Empire& empire) {
            kTimedEvents.skipTo(empire, kProbeRuns);
            Json::Value& probe = empire["probe"];
            // The round is read after skipTo(), so that the probe belongs to the event that now
            // runs.
            probe["round"] = Json::Int64{kTimedEvents.turn(empire).round};
            probe["stage"] = stage;
            probe["square"] = square;
            probe["pending"] = pending;
        });
        afterStatus([=] {
            // The notice pressed first depends on the new status, so the hub refreshes before the
            // presses.
            features::refreshHubNotices();
            pressInTurn(presses);
        });
    });
}

/// Flies from the last square but one to the end of the first sector.
void finishSector()
{
    constexpr int kSquares = 20;
    openByName("VeskExploreEventPopup");
    prepareEmpire([](Empire& empire) {
        // Square 19 of 20, with the two steps fixed before the go button is pressed.
        empire["probe"]["square"] = kSquares - 1;
        empire["probe"]["roll"]["step"] = 1;
        empire["probe"]["roll"]["step2"] = 2;
    });
    pressInTurn({"onGoButtonClicked"});
    // A square can be picked only once the roll shows; if the board has gone by then, nothing
    // happens.
    whenShown("mDiceLabel", [] {
        if (auto* board = dynamic_cast<VeskExploreEventPopup*>(findNamed(runningScene(), "VeskExploreEventPopup")))
            board->onPointButtonClicked(kSquares - 1);
    });
}

const AtStart kProbeWays([] {
    onSquare("VeskExploreEventPopup", 1, 3, 0);
    registerWayIn("VeskExploreEventPopup-sector", finishSector);
    onSquare("VeskExploreEventPopup-charted", 3, 50, 0);
    onSquare("VeskExploreEventPointArrow", 2, 7, 0, {"onGoButtonClicked"});
    onSquare("VeskExploreEventHelpPopup", 1, 1, 0);
    onSquare("VeskExploreEventTrapPopup", 1, 6, -2);
    onSquare("VeskRewardType2Popup", 1, 4, 21);
    onSquare("VeskRewardType3Popup", 1, 8, 31);
    onSquare("VeskRewardType4Popup", 1, 11, 41);
});
} // namespace
