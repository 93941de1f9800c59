#include "core/StoreWriting.h"
#include "core/Tags.h"
#include "tests/support/ChosenWays.h"
#include "tests/whole/Pressing.h"

namespace
{
constexpr int kDepth = 2;

/// What clocks count down to, wherever a reply keeps it.
const Names kWaits{"left_time", "left", "f_left", "time", "duration", "step", "step2", "step6", "hero_left_time"};

void endWait(const std::string& name, Json::Value& value)
{
    constexpr int64_t kShortest = 30, kLongest = 10'000'000; // else it is a figure, or the server's clock
    const int64_t seconds = JsonView(value).number();
    if (kWaits.contains(name) && seconds > kShortest && seconds < kLongest)
        value = 1;
}

/// The player leaves a screen while its clocks are asking, or as soon as a dead line lets him after an order. What
/// arrives later harms nobody.
class LeavingTest : public PressingTest
{
protected:
    std::string faultsOf(const std::string& way)
    {
        open(way);
        wait(3);
        const std::string end = inACopy([this] {
            server.hold();
            eachField(storeTree(), endWait);
            wait(3.5f);
            leave([this] { server.release(); });
            return "";
        });
        std::string faults = end.empty() ? "" : "  while its clocks ask: " + end + "\n";
        for (const int good : {0, 1}) {
            mGoodAnswers = good;
            faults += faultsOfButtons("", kDepth);
        }
        return faults;
    }

private:
    /// To a press, before the line is dead: an order's own, and what follows it gets lost.
    int mGoodAnswers = 0;

    std::string faultsOfButtons(const std::string& path, int depth)
    {
        std::string faults;
        for (Node* button : buttonsToPress()) {
            const std::string name = path + nameOf(button);
            const std::string end = inACopy([&] {
                server.script("", [good = mGoodAnswers](const PracticeRequest&, HttpResponse& response) mutable {
                    if (good-- <= 0)
                        response = {.error = "Connection refused"};
                });
                server.answerStatusPage();
                server.newRequests();
                const Node* before = topmost();
                tapAt(middleOf(button));
                wait(2);
                if (!server.newRequests().empty()) {
                    leave([this] { server.forget(""); });
                    goBackToHub();
                    settle();
                    return popups().hasPopup(tags::kError) ? "a dialog can't be closed" : whyDeaf();
                }
                server.forget("");
                const bool asks = topmost() != before && dynamic_cast<Dialog*>(topmost());
                return asks && depth > 0 ? faultsOfButtons(name + " > ", depth - 1) : "";
            });
            faults += end.empty() || end.starts_with("  ") ? end : "  " + name + ": " + end + "\n";
        }
        return faults;
    }

    /// To the hub, as far as the way there asks nothing; then the line is back, and time passes.
    void leave(const std::function<void()>& lineIsBack)
    {
        goBackToHub();
        lineIsBack();
        goBackToHub();
        wait(90);
    }

    void goBackToHub()
    {
        for (int steps = 0; steps < 12 && (runningScene()->tag() != tags::kHub || topmost() != runningScene());
             ++steps) {
            if (auto* dialog = dynamic_cast<Dialog*>(topmost()))
                tapAt(middleOf(dialog->button0()));
            else
                back();
            wait(0.6f);
        }
    }
};
} // namespace

TEST_P(LeavingTest, WhatArrivesLaterHarmsNobody)
{
    enterHub();
    const auto trial = [this](const std::string& way) { return faultsOf(way); };
    EXPECT_EQ(onEachWay(GetParam(), trial, 2), "");
}

INSTANTIATE_TEST_SUITE_P(Shares, LeavingTest, testing::Range(0, kShares));
