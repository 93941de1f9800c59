#include "start/screens/WaysIn.h"
#include "tests/support/ChosenWays.h"
#include "tests/whole/Pressing.h"

namespace
{
/// After a refusal only cancel is left, and the first tap only ends a speech.
const Names kMeant{"mButtonModifyConfirm", "onButtonReceiveClicked"};

/// A chosen tab whose list is refused stays empty.
bool isTab(const std::string& name)
{
    return name.starts_with("mTab") || name == "onBtnTabClicked";
}

/// Walks in and presses each button, always from the same moment: once, twice quickly, and refused. Two quick taps must
/// do no more than one, and a refusal must leave the screen as it was.
class RefusalsTest : public PressingTest
{
protected:
    /// The faults of its buttons, a line each.
    std::string faultsOf(const std::string& way)
    {
        open(way);
        wait(3); // some popups go by themselves
        const Names before = canBePressed();
        const std::string place = placeNow();
        std::string faults = hasArrived() ? "" : "  there is no way in\n";
        for (Node* button : buttonsToPress()) {
            const std::string name = nameOf(button);
            if (kMeant.contains(name))
                continue;
            const Outcome one = press(button), two = press(
                                                   button, [] {}, 2);
            if (two.asked != one.asked || two.place != one.place)
                faults += "  " + name + ": two quick taps lead to " + two.place + " and ask " + two.asked +
                          ", one to " + one.place + " and " + one.asked + "\n";
            if (one.asked.empty() || isTab(name))
                continue;
            const Outcome refused = press(button, [this] { server.turnAway(); });
            if (!refused.deaf.empty())
                faults += "  " + name + ": after a refusal " + refused.deaf + "\n";
            if (refused.hasLeft && !one.hasLeft) // what asks closes with the answer, whatever comes of it
                faults += "  " + name + ": a refusal throws the player out, to " + refused.place + "\n";
            for (const std::string& other : before)
                if (refused.place == place && !refused.left.contains(other) && one.left.contains(other))
                    faults += "  " + name + ": after a refusal " + other + " is gone\n";
        }
        return faults;
    }
};
} // namespace

TEST_P(RefusalsTest, LeaveTheScreenAsItWas)
{
    EXPECT_EQ(onEachWay(GetParam(), [this](const std::string& way) { return faultsOf(way); }), "");
}

INSTANTIATE_TEST_SUITE_P(Shares, RefusalsTest, testing::Range(0, kShares));
