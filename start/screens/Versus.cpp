/*
 * Registers the ways to the versus event in its entry, contest and reward phases. Each phase way
 * moves the practice empire to the phase, with a side and points, and then opens the event from
 * the hub's notice. An optional tab is pressed after that.
 */
#include "practice/world/Versus.h"

#include "start/screens/WaysIn.h"
#include "versus/VersusEvent.h"

namespace
{
/// Opens the event in a phase, and presses a tab.
void registerPhase(const std::string& name, versus::Phase phase, int side, int points, const std::string& tab = "")
{
    registerWayIn(name, [=] {
        prepareEmpire([=](Empire& empire) { skipVersusTo(empire, phase, side, points); });
        Presses presses{"onNotifyVSEventClicked"};
        // An empty tab means that the way ends on what the event opens with, as for
        // VeskVSEventStatus.
        if (!tab.empty())
            presses.push_back(tab);
        afterStatus([=] { pressInTurn(presses); });
    });
}
} // namespace

static const AtStart kVersusWays([] {
    registerPhase("VeskVSEventPopup", versus::kEntry, 0, 0);
    registerPhase("VeskVSEventStatus", versus::kContest, 1, 2400);
    registerPhase("VeskVSEventRanking", versus::kContest, 1, 2400, "mTitleButton1");
    registerPhase("VeskVSEventReward", versus::kContest, 1, 2400, "mTitleButton0");
    registerWayIn("VeskVSEventReward-ranks", [] {
        // Builds on the way registered above by its name, so the two must be kept the same; it
        // goes one tab further.
        openByName("VeskVSEventReward");
        pressInTurn({"mRewardTab1"});
    });
    registerPhase("VersusHelp", versus::kContest, 1, 2400, "mTitleButton2");
    registerPhase("VersusResult", versus::kRewards, 1, 24000);
});
