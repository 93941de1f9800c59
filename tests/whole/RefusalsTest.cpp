#include "kv/ChoiceDialog.h"
#include "tests/support/ChosenWays.h"
#include "tests/support/Fork.h"
#include "tests/whole/Places.h"

#include <set>
#include <sstream>

namespace
{
using Names = std::set<std::string>;

constexpr int kShares = 8;
constexpr unsigned kPatience = 500; // for a way; below the limit of a test, or nobody would hear which one hangs

/// After a refusal only cancel is left, and the first tap only ends a speech.
const Names kMeant{"mButtonModifyConfirm", "onButtonReceiveClicked"};
/// A chosen tab whose list is refused stays empty.
constexpr const char* kTab = "mTab";

std::string nameOf(const Node* button)
{
    return button->name().empty() ? button->handlerName() : button->name();
}

std::string placeNow()
{
    return nameOf(topmost()) + " " + std::to_string(topmost()->tag());
}

Names canBePressed()
{
    Names names;
    for (const Node* button : pressable())
        names.insert(nameOf(button));
    return names;
}

/// Walks in and presses each button, always from the same moment: once, twice quickly, and refused. Two quick taps must
/// do no more than one, and a refusal must leave the screen as it was.
class RefusalsTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    /// What is wrong with its buttons, a line each.
    std::string faultsOf(const std::string& way)
    {
        open(way);
        wait(3); // some popups go by themselves
        const Names before = canBePressed();
        const std::string place = placeNow();
        std::string faults = HasFailure() ? "  there is no way in\n" : "";
        Names tried;
        for (Node* button : pressable()) {
            const std::string name = nameOf(button);
            if (dynamic_cast<TextField*>(button) || kMeant.contains(name) || !tried.insert(name).second)
                continue;
            const Outcome one = press(button, 1, false), two = press(button, 2, false);
            if (two.asked != one.asked || two.place != one.place)
                faults += "  " + name + ": two quick taps lead to " + two.place + " and ask " + two.asked +
                          ", one to " + one.place + " and " + one.asked + "\n";
            if (one.asked == "{}" || name.starts_with(kTab))
                continue;
            const Outcome refused = press(button, 1, true);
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

private:
    struct Outcome {
        std::string asked, place, deaf;
        Names left;
        bool hasLeft = false;
    };

    Outcome press(Node* button, int taps, bool refuses)
    {
        constexpr float kBetweenTaps = 0.25f;
        std::istringstream told(inACopy([&] {
            const Weak<Node> start = topmost();
            server.newRequests();
            if (refuses)
                server.turnAway();
            const Point at = middleOf(button);
            for (; taps > 0; --taps) {
                tapAt(at);
                wait(kBetweenTaps);
            }
            answerDialogs();
            std::string outcome =
                testing::PrintToString(server.newRequests()) + "\n" + placeNow() + "\n" + whyDeaf() + "\n" +
                (start && (start->parent() || dynamic_cast<Scene*>(start.get())) ? "stays\n" : "leaves\n");
            for (const std::string& name : canBePressed())
                outcome += name + "\n";
            return outcome;
        }));
        Outcome outcome;
        std::getline(told, outcome.asked);
        std::getline(told, outcome.place);
        std::getline(told, outcome.deaf);
        std::string stays;
        std::getline(told, stays);
        outcome.hasLeft = stays != "stays";
        for (std::string name; std::getline(told, name);)
            outcome.left.insert(name);
        return outcome;
    }

    /// Yes to what is asked first, then no; until all has been quiet for longer than any button rests after a press.
    void answerDialogs()
    {
        constexpr float kRest = 6;
        settle();
        for (int answers = 0; answers < 6 && dynamic_cast<Dialog*>(topmost()); ++answers) {
            Node* no = findNamed(topmost(), "mButton1");
            const bool agrees = answers == 0 || !no || !whyUntouchable(no).empty();
            tapAt(middleOf(agrees ? static_cast<Dialog*>(topmost())->button0() : no));
            settle();
        }
        wait(kRest);
    }
};
} // namespace

TEST_P(RefusalsTest, LeaveTheScreenAsItWas)
{
    for (const std::string& way : chosenWays(GetParam(), kShares)) {
        std::printf("the way in to %s\n", way.c_str());
        std::fflush(stdout);
        EXPECT_EQ(inACopy([&] { return faultsOf(way); }, kPatience), "") << "on the way in to " << way;
    }
}

INSTANTIATE_TEST_SUITE_P(Shares, RefusalsTest, testing::Range(0, kShares));
