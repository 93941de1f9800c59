/*
 * Plays out what happens to an open screen while the world moves on without it. One half compares
 * two runs of the same way in, one that stayed on the screen and one that opened it afresh after
 * the time had passed, and reports lines that differ. The other half presses a button as usual,
 * then again after an event such as a sale, a refusal or an hour's sleep, and reports crashes,
 * deaf screens and silent refusals. The fixed tests check single cases directly, while the sweeps
 * over the ways in run when WAYS is set.
 */
#include "bases/VeskDailyEvent.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "start/screens/WaysIn.h"
#include "tests/whole/Pressing.h"

#include <regex>

namespace
{
constexpr int kMostStay = 3590; // after an hour the hub is open

/// The world goes on while a screen stays open: time passes, and other devices sell, use and take over.
class MeanwhileTest : public PressingTest
{
protected:
    /// In absences that leave the screen open.
    void sleepAndLookIn(int seconds)
    {
        // Cuts a long absence into naps: 8000 seconds become 3590, 3590 and 820. Zero or less
        // sleeps not at all, which happens when a caller subtracts from a screen without a clock.
        for (; seconds > 0; seconds -= kMostStay)
            sleep(std::min(seconds, kMostStay));
    }

    // --- What a screen shows then, against what it would if it were opened now ---

    /// A line for each difference. What passes the time is told how soon a clock on the screen will have run down.
    std::string faultsAfter(const std::string& way, const std::function<void(int)>& timePasses)
    {
        // Both runs go through the same steps apart from the last flag, so what differs comes from
        // having stayed.
        const Shown stayed = shownAfter(way, timePasses, false), anew = shownAfter(way, timePasses, true);
        // With two different screens a comparison line by line would say nothing, so the place
        // alone is told.
        if (stayed.place != anew.place)
            return "  it opens " + anew.place + ", not " + stayed.place + "\n";
        std::string faults;
        // set_difference needs sorted ranges, which the multisets are. They also keep count: a
        // line shown three times here and twice there is told once.
        const auto tell = [&](const char* what, const Lines& here, const Lines& there) {
            std::vector<std::string> only;
            std::ranges::set_difference(here, there, std::back_inserter(only));
            for (const std::string& line : only)
                faults += std::string("  ") + what + line + "\n";
        };
        // The first call tells what the open screen should have dropped, the second what it has
        // failed to take up.
        tell("still ", stayed.lines, anew.lines);
        tell("not   ", anew.lines, stayed.lines);
        return faults;
    }

    // --- What a press does then ---

    void allIsSold()
    {
        // Lists keep at most their first entry, so a screen showing a later one now shows
        // something that is gone.
        changeEmpire([](Empire& empire) {
            for (Json::Value* list : listsOf(empire))
                list->resize(std::min(list->size(), 1u));
            empire.info()["user"]["credit"] = 0;
        });
    }

    /// Another device has given each order a moment before.
    void allIsDone()
    {
        // By the time this hook runs the order has been answered once. Asking the world again
        // makes the player's reply the one to a repeated order. Requests without an id keep their
        // answer.
        server.everyAnswer = [this](const PracticeRequest& request, HttpResponse& response) {
            if (!request.id.empty())
                response.body = server.world().answer(request);
        };
    }

    // Every request with an id gets this error from now on, until the hook is replaced.
    void allIsRefused(const std::string& error)
    {
        // The reply's code is the request's id with its first letter exchanged: A16002 is answered
        // as C16002. The error is captured by value, since the hook outlives this call.
        server.everyAnswer = [error](const PracticeRequest& request, HttpResponse& response) {
            if (!request.id.empty())
                response.body = R"({"rc": "C)" + request.id.substr(1) + R"(", "err": ")" + error + R"(", "data": {}})";
        };
    }

    // Presses each button once undisturbed to learn what it orders, then once more for each event
    // that matters to it. Returns a line for each fault, or an empty string.
    std::string faultsOf(const std::string& way)
    {
        const char* kAnHour = "an hour";
        const std::pair<const char*, std::function<void()>> events[] = {
            {"all has been sold", [this] { allIsSold(); }},
            {"it has been done", [this] { allIsDone(); }},
            {kAnHour, [this] { sleep(kMostStay); }},
            {"maintenance has begun", [this] { allIsRefused("347"); }},
            {"another device has signed in", [this] { allIsRefused("145"); }},
        };
        open(way);
        wait(3);
        std::string faults = HasFailure() ? "  there is no way in\n" : "";
        for (Node* button : buttonsToPress()) {
            const Outcome usual = press(button);
            // Strips an order's details down to its id, so "A16002 mode=1; " becomes "A16002 ".
            // Buttons of the same name that send the same orders with other details then count as
            // one trial.
            const std::string orders = std::regex_replace(usual.asked, std::regex("(A\\d+)[^;]*; "), "$1 ");
            if (!isFirstTrial(nameOf(button) + " " + (orders.empty() ? usual.place : orders)))
                continue;
            // What is sold, done or refused shows in the answer to an order, so a button that
            // orders nothing is tried after the hour alone.
            for (const auto& [event, happens] : events) {
                if (orders.empty() && event != kAnHour)
                    continue;
                // The event is handed to press rather than called here, so it happens within that
                // trial and not on the screen the next trial starts from.
                const Outcome now = press(button, happens);
                const std::string head = "  " + nameOf(button) + " after " + event + ": ";
                if (now.place.empty())
                    faults += head + now.asked + "\n"; // crashes, or hangs
                if (!now.deaf.empty())
                    faults += head + now.deaf + "\n";
                // A refusal is no fault in itself; it becomes one when the player is told nothing
                // about it.
                if (now.said.empty() && now.asked.find("refused") != std::string::npos)
                    faults += head + "not a word on " + now.asked + "\n";
            }
        }
        return faults;
    }

private:
    using Lines = std::multiset<std::string>;
    // What one run brings back: the screen it ended on, and its remaining lines, sorted and with
    // repeats.
    struct Shown {
        std::string place;
        Lines lines;
    };
    // Hours need at least two digits, so 123:00:05 counts as a clock and 5:30 does not.
    static inline const std::regex kClock{"(\\d\\d+):(\\d\\d):(\\d\\d)"};

    // The pointers lead into the empire itself, so resizing through them changes it. Use them at
    // once and don't keep them.
    static std::vector<Json::Value*> listsOf(Empire& empire)
    {
        return {&empire["C16000"]["hero_list"],
                &empire["C16000"]["hero_list2"],
                &empire["C16100"]["tron_list"],
                &empire["C16100"]["exter_list"],
                &empire["C14000"]["inventory"],
                &empire["C11400"]["giftbox_list"],
                &empire["planets"],
                &empire["new_planets"],
                &empire["friends"]["list"],
                &empire["friends"]["offers"]};
    }

    // The run happens in a copy and can hand back nothing but text, so the result is written as
    // lines and taken apart again below: first the place, then why the screen is deaf, then its
    // texts.
    Shown shownAfter(const std::string& way, const std::function<void(int)>& timePasses, bool anew)
    {
        std::istringstream told(inACopy([&] {
            open(way);
            wait(1);
            // Read before the two runs part, so both let the same time pass. Afterwards the clock
            // may be gone.
            const int left = shortestWait();
            // The fresh run spends the time in the hub and opens the screen after it.
            if (anew) {
                openByName(kHubWayIn);
                settle();
            }
            timePasses(left);
            if (anew) {
                setWorldOfWaysIn(nullptr); // as it is, not as the way in would have it
                openByName(way);
            }
            settle();
            wait(20); // longer than what nobody has asked for may take
            std::string all = placeNow() + "\n" + whyDeaf() + "\n";
            // Figures and clocks all become "#", so "1,234" and "99" are equal. A clock that gave
            // way to a word, or a button that went off, still makes a difference.
            for (const std::string& text : texts())
                all += std::regex_replace(text, std::regex("\\d[\\d.,:]*"), "#") + "\n"; // figures may go by chance
            return all;
        }));
        Shown shown;
        std::getline(told, shown.place);
        for (std::string line; std::getline(told, line);)
            shown.lines.insert(line);
        return shown;
    }

    // Seconds until the first visible clock runs out, or 0 when there is none. "01:02:03" gives
    // 3723, and a clock at zero is passed over, since it has nothing left to wait for.
    int shortestWait() const
    {
        int shortest = 0;
        for (const std::string& line : texts())
            if (std::smatch parts; std::regex_search(line, parts, kClock))
                if (const int seconds = (std::stoi(parts[1]) * 60 + std::stoi(parts[2])) * 60 + std::stoi(parts[3]);
                    seconds > 0 && (shortest == 0 || seconds < shortest))
                    shortest = seconds;
        return shortest;
    }

    // One line for each visible text or button of the topmost window. Line breaks become spaces,
    // because shownAfter splits its result at them. A button without text is listed too, so that
    // its presence and its "(off)" are compared.
    std::vector<std::string> texts() const
    {
        std::vector<std::string> found;
        eachNode(topmost(), [&](Node* node) {
            const auto* button = dynamic_cast<Button*>(node);
            std::string text = textOf(node);
            std::ranges::replace(text, '\n', ' ');
            if (node->isShown() && (button || !text.empty()) && node->name() != "mNotifyPackageBanner" &&
                node->name() != "mChat" &&                      // go by chance
                !dynamic_cast<VeskDailyEvent*>(node->parent())) // comes with a screen, not later
                found.push_back(node->name() + ": " + text + (button && !button->isEnabled() ? " (off)" : ""));
        });
        return found;
    }
};
} // namespace

// Sleeping 5 seconds past the end tests the return to the game. Sleeping until 2 seconds before it
// lets the clock run out in the 20 seconds that shownAfter then waits, with the screen in view.
TEST_F(MeanwhileTest, AWaitEndsWhileOneSleepsOrLooksOn)
{
    enterHub();
    for (const char* way : {"VeskLeagueScene", "VeskLeagueAfterApply", "VeskLeagueGoing", "VeskWarScene",
                            "VeskWarGoingRegion-truce", "VeskVSEventStatus"}) {
        EXPECT_EQ(faultsAfter(way, [&](int left) { sleepAndLookIn(left + 5); }), "") << way << " after a sleep";
        EXPECT_EQ(faultsAfter(way, [&](int left) { sleepAndLookIn(left - 2); }), "") << way << " while one looks on";
    }
    // These ask for nothing, but follow the status that a return to the game fetches.
    for (const char* way : {"VeskWarMain", "VeskWarMiniMap", "VeskDropEventInfoPopup", "VeskExploreEventPopup",
                            "VeskWeekendEventInfoPopup", "VeskWarSituationRoom"})
        EXPECT_EQ(faultsAfter(way, [&](int left) { sleepAndLookIn(left + 5); }), "") << way << " after a sleep";
}

// The gold is raised while the line is still dead, by more than the empire holds, so seeing it in
// the store proves that a new answer came in after the line was back.
TEST_F(MeanwhileTest, ComingBackBeforeTheNetworkClosesNothing)
{
    open("VeskStatusPopup");
    server.fail("");
    sleep(kMostStay);
    wait(30);
    EXPECT_TRUE(shown("VeskStatusPopup"));
    EXPECT_FALSE(popups().hasPopup(tags::kError));
    const int64_t gold = veteran().info()["resource"]["gold"]["cur"].asInt64() + 5000;
    changeEmpire([gold](Empire& empire) { empire.info()["resource"]["gold"]["cur"] = gold; });
    server.forget("");
    EXPECT_TRUE(waitUntil([&] { return store("info.resource.gold.cur").number() >= gold; }, 60));
}

TEST_F(MeanwhileTest, MailsGrowOldInTheOpenMailbox)
{
    open("VeskMailBoxScene");
    ASSERT_TRUE(says(term("time_just")));
    sleep(kMostStay);
    wait(2);
    EXPECT_FALSE(says(term("time_just")));
}

// The sleep of 100 seconds and the wait of 2 make the 102, with one second of tolerance.
TEST_F(MeanwhileTest, WhatAReplyToldBeforeASleepHasRunOnSince)
{
    open("VeskVSEventStatus");
    const int64_t left = store("C02320.vsevent.left").number();
    requestVersusEvent({}); // the answer waits for the next frame
    sleep(100);
    wait(2);
    EXPECT_NEAR(store("C02320.vsevent.left").number(), left - 102, 1);
}

// The refusal is never lifted, so whatever is still asked during the restart gets it too. The
// popup must not come a second time for it.
TEST_F(MeanwhileTest, AGameThatRestartsForAnotherDeviceRestartsOnce)
{
    open("VeskHeroScene");
    server.refuse("", "145");
    tap("mHome");
    tap("Popup1Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLoading"); }));
    sleep(60);
    wait(5);
    EXPECT_FALSE(shown("Popup1Full"));
}

// The time left on a clock is ignored here: each screen gets the same long sleep, the longest that
// keeps it open.
TEST_P(MeanwhileTest, AScreenIsTrueAfterASleep)
{
    if (!std::getenv("WAYS"))
        GTEST_SKIP() << "cards and guests go by chance, so look at what it tells: WAYS=League ./test Meanwhile";
    const auto sleepLong = [this](int) { sleep(kMostStay); };
    EXPECT_EQ(onEachWay(GetParam(), [&](const std::string& way) { return faultsAfter(way, sleepLong); }), "");
}

TEST_P(MeanwhileTest, APressDoesWhatItSaysOrTellsWhyNot)
{
    if (!std::getenv("WAYS"))
        GTEST_SKIP() << "takes minutes a way: WAYS=League ./test Meanwhile";
    EXPECT_EQ(onEachWay(GetParam(), [this](const std::string& way) { return faultsOf(way); }), "");
}

INSTANTIATE_TEST_SUITE_P(Shares, MeanwhileTest, testing::Range(0, kShares));
