#include "tests/whole/Orders.h"

namespace
{
enum Fate { kNotGiven, kGood, kLostBefore, kLostAfter, kLate, kCut, kEmpty, kRefused, kNextLost, kAllLost, kFates };
constexpr const char* kFateNames[] = {
    "not given", "good",    "lost before it was done",           "lost after it was done",        "late", "cut",
    "empty",     "refused", "good, but what follows it is lost", "lost with all for some seconds"};

/// Plays each order again from the same moment, with each fate that its answer can have.
class AnswersTest : public OrderSweep
{
protected:
    std::string faultsOf(const std::string& way)
    {
        return eachOrder(way, [this](const Path& path, Node* button, const std::string& order) {
            return faultsOfOrder(inWords(path) + " " + order, button, order);
        });
    }

    /// Opens the screen while the answer to a question, and all for some seconds after it, get lost. Once the server is
    /// heard from again it has to show what it would have shown at once.
    std::string faultsOfOpening(const std::string& way)
    {
        const auto opened = [&](int firstLost) {
            std::istringstream told(inACopy([&] {
                int asked = 0;
                double lostUntil = 0;
                server.everyAnswer = [&](const PracticeRequest& request, HttpResponse& response) {
                    if (!request.id.empty() && asked++ == firstLost)
                        lostUntil = serverTime + 4;
                    if (serverTime < lostUntil)
                        response = {.error = "Connection refused"};
                };
                openByName(way);
                const bool arrives = waitUntil(hasArrived, 25);
                wait(10);
                const int askedForIt = asked;
                const bool isOrderLost = popups().hasPopup(tags::kError); // a question's dialog has closed by itself
                dismiss();
                wait(30);
                dismiss();
                return format("%d\n%s\n", askedForIt, arrives && !isOrderLost ? pagesNow().c_str() : "") + figures();
            }));
            Opened screen;
            std::getline(told, screen.asked);
            std::getline(told, screen.place);
            screen.shown = linesOf(std::string(std::istreambuf_iterator(told), {}));
            return screen;
        };
        const Opened usual = opened(-1);
        std::string faults;
        for (int lost = 0; lost < std::atoi(usual.asked.c_str()); ++lost) {
            const Opened late = opened(lost);
            const Lines lacks = without(usual.shown, late.shown);
            if (late.place != usual.place || lacks.empty()) // the way has ended earlier
                continue;
            faults += format("%s, answer %d lost, lacks:\n", way.c_str(), lost + 1) + listed(lacks);
        }
        std::printf("%s: %s answers\n%s", way.c_str(), usual.asked.c_str(), faults.c_str());
        std::fflush(stdout);
        return faults;
    }

private:
    struct Opened {
        std::string asked, place;
        Lines shown;
    };

    /// A line that is wrong after a good answer, too, or before the order, is no matter of the answer.
    std::string faultsOfOrder(const std::string& path, Node* button, const std::string& order)
    {
        std::string faults;
        Lines usual = linesOf(play(button, order, kGood));
        usual.merge(linesOf(play(button, order, kNotGiven)));
        for (int fate = kLostBefore; fate < kFates; ++fate) {
            if (order == "A13002" && fate == kLostBefore) // the list is fetched, and lets go of the chosen module
                continue;
            const Lines wrong = without(linesOf(play(button, order, static_cast<Fate>(fate))), usual);
            if (!wrong.empty())
                faults += path + ", " + kFateNames[fate] + ":\n" + listed(wrong);
        }
        std::printf("%s\n%s", path.c_str(), faults.c_str());
        std::fflush(stdout);
        return faults;
    }

    /// The faults in the end: figures that the same screen shows otherwise when it is opened anew.
    std::string play(Node* button, const std::string& order, Fate fate)
    {
        return inACopy([&] {
            log.clear();
            const auto change = [&](const std::function<void(HttpResponse&)>& edit) {
                server.script(order, [edit, once = false](const PracticeRequest&, HttpResponse& response) mutable {
                    if (!std::exchange(once, true))
                        edit(response);
                });
            };
            if (fate == kLostAfter)
                change([](HttpResponse& response) { response = {.error = "Connection refused"}; });
            if (fate == kCut)
                change([](HttpResponse& response) { response.body.resize(response.body.size() / 2); });
            if (fate == kEmpty)
                change([](HttpResponse& response) { response.body.clear(); });
            if (fate == kLostBefore)
                server.hang(order);
            if (fate == kRefused)
                server.turnAway(order);
            if (fate == kLate)
                server.hold();
            if (fate == kNextLost || fate == kAllLost) {
                server.everyAnswer = [=, this, ordered = false, until = 0.0](const PracticeRequest& request,
                                                                             HttpResponse& response) mutable {
                    if (fate == kAllLost && request.id == order && until == 0)
                        until = serverTime + 10;
                    if (fate == kNextLost && ordered && !request.id.empty() && until == 0)
                        until = serverTime;
                    ordered |= request.id == order;
                    if (until >= serverTime)
                        response = {.error = "Connection refused"};
                };
            }
            const Point at = middleOf(button);
            if (fate != kNotGiven)
                tapAt(at);
            if (fate == kLate) {
                wait(5);
                tapAt(at);
                server.release();
            }
            wait(fate == kLostBefore ? 16 : 1);
            server.forget(order);
            settle();
            dismiss();
            wait(25); // the balance is asked for by itself
            closePopups();
            return untruths();
        });
    }
};
} // namespace

TEST_P(AnswersTest, WhateverBecomesOfAnAnswerTheScreenShowsWhatIsTrue)
{
    sweep([this](const std::string& way) { return faultsOf(way); });
}

TEST_P(AnswersTest, AScreenOpenedOnABadLineIsFilledOnceTheServerIsHeardFromAgain)
{
    sweep([this](const std::string& way) { return faultsOfOpening(way); });
}

INSTANTIATE_TEST_SUITE_P(Shares, AnswersTest, testing::Range(0, kShares));
