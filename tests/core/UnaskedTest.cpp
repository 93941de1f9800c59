/*
 * Checks requests that the game sends by itself, without the player having asked. A test scripts
 * the server, sends with ask() and the unasked option, lets time pass, and then looks at how many
 * requests left and which popups are open; ask() itself tells whether the request was sent. Such a
 * request gives way to others, pauses after a failure, and stays silent unless its answer ends the
 * game.
 */
#include "core/Dialogs.h"
#include "tests/core/CoreTest.h"

namespace
{
/// Questions that the game asks by itself.
class UnaskedTest : public CoreTest
{
protected:
    /// In ten minutes in which it is wanted all the time: how often it left.
    int timesInTenMinutes(const std::string& id)
    {
        const int before = server.count(id);
        // Each round asks once and then waits four quarters of a second, so 600 rounds are ten
        // minutes. Looking four times a second also catches a short spell in which the screen
        // takes no touches.
        for (int second = 0; second < 600; ++second) {
            ask(id, {.unasked = true});
            for (int i = 0; i < 4; ++i) {
                wait(0.25f);
                EXPECT_EQ(whyDeaf(), "");
            }
        }
        return server.count(id) - before;
    }
};
} // namespace

TEST_F(UnaskedTest, AFailureIsNotNoticedAndPausesGrow)
{
    constexpr int kMenu = 30;
    commonPopup1({.tag = kMenu});
    settle();
    const int balances = server.count("A01200");
    const std::pair<const char*, std::function<void(const std::string&)>> kinds[] = {
        {"refused", [this](const std::string& id) { server.refuse(id, "999"); }},
        {"dead", [this](const std::string& id) { server.fail(id); }},
        {"cut", [this](const std::string& id) { server.send(id, R"({"rc": "C09)"); }},
        {"empty", [this](const std::string& id) { server.send(id, ""); }},
        {"hangs", [this](const std::string& id) { server.hang(id); }},
    };
    for (int number = 9000; const auto& [kind, script] : kinds) {
        SCOPED_TRACE(kind);
        const std::string id = "A0" + std::to_string(++number);
        script(id);
        const int times = timesInTenMinutes(id);
        // Growing pauses leave room for few tries. If they doubled from 15 seconds, for example,
        // requests would leave at 0, 15, 45, 105, 225 and 465 seconds, which makes six.
        EXPECT_GE(times, 4);
        EXPECT_LE(times, 7);
        EXPECT_TRUE(popups().hasPopup(kMenu));
        EXPECT_FALSE(popups().hasPopup(tags::kError));
        EXPECT_FALSE(screen->replies.back().isAccepted());
    }
    EXPECT_EQ(server.count("A00000"), 0);
    EXPECT_EQ(server.count("A01200"), balances) << "nothing was ordered";

    server.send("A09999", R"({"rc": "C09999", "err": "100"})");
    // An accepted answer doesn't lengthen the pause: 40 requests in 600 seconds are one every 15
    // seconds.
    EXPECT_NEAR(timesInTenMinutes("A09999"), 40, 6);
}

TEST_F(UnaskedTest, InANetworkHoleNoTryTakesLongerThanTheOneBefore)
{
    enterHub();
    server.hang("");
    std::vector<int> seconds;
    for (int tries = 0; tries < 8; ++tries) {
        offers().send_A01200();
        const double begun = serverTime;
        ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError) && touches().isEnabled(); }, 100))
            << whyDeaf();
        seconds.push_back(static_cast<int>(serverTime - begun));
        wait(3);
        back();
        wait(4);
    }
    constexpr int kAnswer = 15; // and the status page's, and that of what was under way
    // The slowest of the eight tries counts: it may take three waits of 15 seconds and one second
    // for rounding, 46 in all.
    EXPECT_LE(std::ranges::max(seconds), 3 * kAnswer + 1) << testing::PrintToString(seconds);
}

TEST_F(UnaskedTest, ItLeavesPrecedenceToWhatThePlayerWaitsFor)
{
    server.send("A09998", R"({"rc": "C09998", "err": "100"})");
    server.send("A09999", R"({"rc": "C09999", "err": "100"})");
    server.hold();
    ask("A09999");
    // The held answer keeps A09999 under way, so the unasked request is turned down rather than
    // queued. It has to be asked again after the release.
    EXPECT_FALSE(ask("A09998", {.unasked = true}));
    server.release();
    settle();
    EXPECT_TRUE(ask("A09998", {.unasked = true}));
    EXPECT_FALSE(ask("A09998", {.unasked = true})) << "one is under way";
}

/// As after a purchase for money, whose receipt is answered at last.
TEST_F(UnaskedTest, OnceTheServerIsHeardFromAgainTheBalanceWaitsNoLonger)
{
    enterHub();
    server.send("A09998", R"({"rc": "C09998", "err": "999"})");
    server.fail("");
    ask("A09999", {.isOrder = true});
    // Long enough for the pauses after failures to grow, so that a balance request within the 3
    // seconds below must come from hearing the server again. Even a refusal with 999 counts as
    // hearing from it.
    wait(200);
    server.forget("");
    const int balances = server.count("A01200");
    ask("A09998", {.unasked = true});
    wait(3);
    EXPECT_EQ(server.count("A01200"), balances + 1);
}

/// The game may end while one is under way, and the phone's next one runs in the same process.
TEST_F(UnaskedTest, OneThatNeverGetsAnAnswerLeavesAgain)
{
    // This takes the request and reports neither an answer nor a failure. After 30 seconds it must
    // no longer count as under way, or the second one could not leave.
    http().setStandIn([](const HttpRequest&) {});
    EXPECT_TRUE(ask("A09998", {.unasked = true}));
    wait(30);
    EXPECT_TRUE(ask("A09998", {.unasked = true}));
}

TEST_F(UnaskedTest, WhatEndsTheGameIsToldAllTheSame)
{
    for (const char* code : {"142", "143", "145"}) {
        SCOPED_TRACE(code);
        const std::string id = "A09" + std::string(code);
        server.refuse(id, code);
        for (int times = 0; times < 2; ++times) {
            ask(id, {.unasked = true});
            wait(60);
        }
        EXPECT_EQ(server.count(id), 2);
        EXPECT_EQ(text("mBodyText"), errorText(code));
        // Both requests were answered with the code, but taking away one popup leaves none, so the
        // second answer didn't stack another on top.
        popups().getPopup(tags::kError)->removeFromParent();
        EXPECT_FALSE(popups().hasPopup()) << "once is enough";
    }
}

TEST_F(UnaskedTest, WhoComesBackIntoMaintenanceIsToldAndNobodyElse)
{
    enterHub();
    const auto comeBack = [this] {
        wait(20);
        VeskApplication().foreground();
        EXPECT_FALSE(waiting().hasWaiting());
        settle();
        return popups().hasPopup(tags::kError);
    };
    server.fail("A01200");
    EXPECT_FALSE(comeBack()) << "the network may still be down";
    server.answerStatusPage("Back soon");
    // Time alone brings no message, even with the status page filled. It is read on the return to
    // the foreground, which the next call plays through.
    wait(300);
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_TRUE(comeBack());
    EXPECT_TRUE(says("Back soon"));
}
