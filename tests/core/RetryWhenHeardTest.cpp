/*
 * Plays the game against a scripted server that fails, hangs or answers late, and checks what
 * follows once it is heard from again: the outcome of a lost order is found out, unfilled screens
 * are filled, and nobody is charged twice. Most tests break the line with fail or hang, press
 * something, mend the line with forget, and then wait up to a minute for the outcome to come by
 * itself. What an order passes as ifLost is run to learn its outcome when the answer was lost. The
 * order of breaking, pressing and mending decides what each test proves.
 */
#include "core/RetryWhenHeard.h"
#include "core/Features.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "start/screens/WaysIn.h"
#include "tests/support/Game.h"

using RetryWhenHeardTest = GameTest;

// The building is upgraded though the answer is lost, and its popup is opened anew while the
// client still knows only the old level. When the outcome arrives, that popup has to follow: if it
// read 4 before the press, it must read 5 at the end.
TEST_F(RetryWhenHeardTest, APopupOpenedBeforeAnOrdersOutcomeIsKnownTurnsTrueWithIt)
{
    open("VeskBuildingInfoPopup");
    const int level = std::stoi(text("mBuildingLevelContents"));
    server.fail(""); // after the galaxy has done it
    tap("VeskBuildingInfoPopup/mButton0");
    back();
    tap("mBuilding1Button");
    server.forget("");
    ASSERT_TRUE(waitUntil([this] { return shown("VeskActionPopup"); }, 60)) << "the balance is asked for by itself";
    dismissResult();
    EXPECT_EQ(text("mBuildingLevelContents"), std::to_string(level + 1)) << "its price would be another one";
}

/// The game's server is silent or restarts, its status page answers, and the player looks into the shop meanwhile.
TEST_F(RetryWhenHeardTest, AnOrdersOutcomeIsFoundOutForTheScreenThatWasCoveredMeanwhile)
{
    open("VeskBuildingInfoPopup");
    const int level = std::stoi(text("mBuildingLevelContents"));
    int levels = 0;
    server.answerStatusPage();
    // Status 0 is a request without any HTTP answer; 502 is what a gateway says when the server
    // behind it fails.
    for (const int status : {0, 502, 0}) {
        SCOPED_TRACE(levels);
        // The whole response is replaced, so nothing of the real body gets through. The order has
        // been carried out all the same, which is why each round counts as one level.
        server.script("", [=](auto&, HttpResponse& response) { response = {.status = status}; });
        tap("VeskBuildingInfoPopup/mButton0");
        back();
        features::pushShop(0);
        wait(2);
        while (popups().hasPopup())
            back();
        // In the first two rounds the line is mended after the player has left the shop. In the
        // third it is mended half a minute earlier, so the outcome can arrive while the shop still
        // covers the screen.
        if (++levels == 3) { // the line is back before the player is
            server.forget("");
            wait(30);
        }
        back();
        server.forget("");
        ASSERT_TRUE(waitUntil([this] { return shown("VeskActionPopup"); }, 60));
        dismissResult();
        // Opens the building again, for the next round's press or, after the last round, for the
        // level read below.
        tap("mBuilding1Button");
    }
    EXPECT_EQ(text("mBuildingLevelContents"), std::to_string(level + levels)) << "the next press would pay once more";
}

// Both callbacks belong to the scene that is popped while the client is still busy with the lost
// order. A09998 must be sent nevertheless, or the outcome would stay unknown.
TEST_F(RetryWhenHeardTest, AnOrdersOutcomeIsFoundOutAlsoAfterItsSceneWasLeft)
{
    open("VeskHeroScene");
    server.answerStatusPage();
    server.send("A09998", R"({"rc": "C09998", "err": "100"})");
    server.fail("A09999");
    const Callback<> told{runningScene(), [] {}};
    order("A09999", "/_content/buy.php", {},
          {.ifLost = {runningScene(), [told] { ask("A09998", "/_content/list.php", {}, told); }}});
    // Answers are held back from here to release, so that the scene goes after A00000 was sent and
    // before its answer comes.
    server.hold();
    ASSERT_TRUE(waitUntil([this] { return server.count("A00000") > 0; }));
    director().pop();
    frame();
    server.release();
    EXPECT_TRUE(waitUntil([this] { return server.count("A09998") > 0; }, 60));
}

TEST_F(RetryWhenHeardTest, ASilentServerHoldsNobodyUpForEachLostOrder)
{
    enterHub();
    server.hang("");
    server.answerStatusPage();
    for (int tries = 0; tries < 5; ++tries) {
        const double begun = serverTime;
        const Callback<> fetch{runningScene(), [] { ask("A09998", "/_content/list.php", {}, {}); }};
        // Each try has a code of its own, A09910 to A09914, so none can pass for a repeat of the
        // one before.
        order("A0991" + std::to_string(tries), "/_content/buy.php", {}, {.ifLost = fetch});
        ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError) && touches().isEnabled(); }, 200));
        // Three waits of 15 seconds make 45, with one second to spare.
        EXPECT_LE(serverTime - begun, 46) << "three answers in vain";
        back();
        wait(3);
    }
}

TEST_F(RetryWhenHeardTest, AScreenOpenedOnADeadLineIsFilledOnceTheServerIsHeardFromAgain)
{
    enterHub();
    server.fail("");
    openByName("VeskWarSituationRoom");
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError); }));
    // The text has to be empty here, or finding it filled later would prove nothing.
    EXPECT_EQ(text("mFormationTxt"), "");
    server.forget("");
    EXPECT_TRUE(waitUntil([this] { return text("mFormationTxt") != ""; }, 60));
    settle();
    EXPECT_FALSE(popups().hasPopup(tags::kError)) << "it said to try again";
}

TEST_F(RetryWhenHeardTest, WhatABattleAwaitsIsToldThere)
{
    open("VeskWarResultSelectPopup");
    // Without mainTop the outcome has to be told on the battle's own screen.
    stage().mainTop = nullptr; // as in a replay
    server.fail("");
    tap("mCardBtn1");
    tap("Popup1Full/mButton0");
    tap("mCardBtn2");
    EXPECT_EQ(server.count("A17003"), 1) << "a second card costs crystals";
    server.forget("");
    EXPECT_TRUE(waitUntil([this] { return says("among your items"); }, 60));
}

// The order itself is answered. Only what is fetched after its result was dismissed meets the
// broken line, so the old level stays on the screen until the line is mended.
TEST_F(RetryWhenHeardTest, WhatAResultHasChangedIsFetchedInTheEnd)
{
    open("VeskBuildingInfoPopup");
    const int level = std::stoi(text("mBuildingLevelContents"));
    tap("VeskBuildingInfoPopup/mButton0");
    server.fail("");
    dismissResult();
    tap("VeskActionHeroPopup/mConfirmButton"); // the governor has learnt
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(says(format("%d Lv.", level + 1)));
    server.forget("");
    EXPECT_TRUE(waitUntil([&] { return says(format("%d Lv.", level + 1)); }, 60));
}

TEST_F(RetryWhenHeardTest, AlsoWhatAClosedPopupFetchesForTheScreenBeneath)
{
    open("VeskHResearchShipPopup");
    for (const char* button : {"mUpgradeButton0", "mUpgradeGroupButton", "Popup2Full/mButton0"})
        tap(button);
    server.fail("");
    dismissResult();
    tap("Popup1Full/mButton0");
    server.forget("");
    // Failed tries may have been counted already, so only a rise above this number shows a fetch
    // on the mended line.
    const int before = server.count("A04301");
    EXPECT_TRUE(waitUntil([&] { return server.count("A04301") > before; }, 60));
}

// The tab is pressed after the order, so the profile asked for next belongs to that press and not
// to the order. It fails once and must not be repeated.
TEST_F(RetryWhenHeardTest, ButNotWhatAnotherPressHasAskedFor)
{
    open("VeskMissionPopup");
    server.send("A09999", R"({"rc": "C09999", "err": "100"})");
    order("A09999", "/_content/buy.php", {}, {.ifLost = {runningScene(), [] {}}});
    settle();
    tap("onTab3Clicked");
    server.fail("");
    ask("A09998", "/_content/profile.php", {}, {runningScene(), [] {}});
    settle();
    server.forget("");
    // Waits out the full minute that the other tests grant a repetition, since its absence is what
    // is checked.
    wait(60);
    EXPECT_EQ(server.count("A09998"), 1) << "it would open over something else";
}

TEST_F(RetryWhenHeardTest, WhoStillSeesWhatWasBeforeIsNotChargedForTheSameOrder)
{
    open("VeskBuildingInfoPopup");
    tap("VeskBuildingInfoPopup/mButton0");
    server.fail("");
    dismissResult();
    tap("VeskActionHeroPopup/mConfirmButton");
    tap("Popup1Full/mButton0");
    // Nothing waits for the new level here: the second press comes from a player who may still see
    // the old one, and it must not send A03000 again.
    server.forget("");
    tap("mBuilding1Button");
    tap("VeskBuildingInfoPopup/mButton0");
    EXPECT_EQ(server.count("A03000"), 1);
}

TEST_F(RetryWhenHeardTest, APageThatHangsIsGivenUpWhileTheServerAnswersOthers)
{
    open("VeskFriendPopup");
    server.hang("A16031");
    tap("onBtnDeleteClicked");
    confirm();
    tap("Popup1Full/mButton0");
    // Eight rounds of 40 seconds are 320 seconds, in which the shop gives the server other
    // requests to answer. Were the hanging page asked for at every such sign of life, it would
    // never be given up.
    for (int presses = 0; presses < 8; ++presses) {
        back();
        wait(20);
        features::pushShop(0);
        wait(20);
    }
    EXPECT_LE(server.count("A16031"), 6) << "each takes 15 seconds without touches";
}

TEST_F(RetryWhenHeardTest, OnlyTheDialogThatSaysToTryAgainClosesByItself)
{
    enterHub();
    server.answerStatusPage("Back soon");
    server.fail("");
    openByName("VeskWarSituationRoom");
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError); }));
    settle();
    EXPECT_TRUE(says("Back soon"));
    EXPECT_EQ(server.count("A05021"), 1) << "it is under maintenance";
    tap("Popup1Full/mButton0");

    // From here the status page no longer says "Back soon" and only A09999 fails. The server's
    // answers fill the screen beneath, yet the dialog about the lost order must stay open.
    server.forget("A00000");
    server.forget("");
    server.fail("A09999");
    server.send("A09998", R"({"rc": "C09998", "err": "100"})");
    const Callback<> fetch{runningScene(), [] { ask("A09998", "/_content/list.php", {}, {}); }};
    order("A09999", "/_content/buy.php", {}, {.ifLost = fetch});
    EXPECT_TRUE(waitUntil([this] { return text("mFormationTxt") != ""; }));
    settle();
    EXPECT_TRUE(says(errorText(901)));
}

TEST_F(RetryWhenHeardTest, WhatSendsAnOrderIsNotDoneAgain)
{
    enterHub();
    server.send("A09997", R"({"rc": "C09997", "err": "100"})");
    server.send("A09998", R"({"rc": "C09998", "err": "100"})");
    server.fail("");
    const Callback<> fetch{runningScene(), [] { ask("A09998", "/_content/list.php", {}, {}); }};
    order("A09999", "/_content/buy.php", {}, {.ifLost = fetch});
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError); }));
    server.forget("");
    // This filling sends an order, so running it once more would claim twice. A09998, seen below,
    // shows that repetition has taken place by the time A09997 is counted.
    fillScreen(runningScene(), [] { order("A09997", "/_content/claim.php", {}, {.ifLost = {runningScene(), [] {}}}); });
    EXPECT_TRUE(waitUntil([this] { return server.count("A09998") > 0; }, 60));
    settle();
    EXPECT_EQ(server.count("A09997"), 1);
}
