/*
 * Checks the rules of breaks as plain functions first, then plays through the screens against a
 * simulated server. The fixture builds on BattleRoad: a test sets up the player's data through
 * veteran(), opens a screen, taps controls by name, and reads back texts, popups, stored answers
 * or the requests that were sent. Several tests make the server fail, add to its answers or move
 * its time, and expect the screens to recover and to charge an attempt once.
 */
#include "break/VeskBreakOne.h"
#include "break/map/VeskBreakMap.h"
#include "campaign/VeskExplore.h"
#include "data/Terms.h"
#include "tests/campaign/BattleRoad.h"
#include "warroom/BattleSide.h"

using breaks::RewardStatus;

namespace
{
TEST(BreakRules, OnlyTheFirstDueRewardCanBeReceived)
{
    using enum RewardStatus;
    // With 6 received, 9 is the first one due. A total of 12 reaches the last reward as well, but
    // it stays NotReached until 9 has been taken, so both totals give the same row.
    for (const int total : {9, 12})
        EXPECT_EQ(breaks::rewardStatuses({3, 6, 9, 12}, 6, total),
                  (std::vector{Received, Received, Receivable, NotReached}));
    EXPECT_EQ(breaks::refillPrice(155, 10), 108);
    EXPECT_EQ(breaks::refillPrice(155, 9), 155);
}

TEST(BreakRules, StarsEndAtTheFirstGapAndTheLevelStaysWithinTheBreak)
{
    const Json::Value state =
        json(R"({"break_info": {"status": 5, "stage_star1": [3, "2", null, 3], "stage_star3": [3]}})");
    // 3 and the text "2" make 5; the null ends the sum, and the 3 behind it doesn't count.
    EXPECT_EQ(breaks::starTotal(state, 1), 5);
    EXPECT_EQ(breaks::starTotal(state, 3), 0);
    EXPECT_EQ(breaks::starsOf(state, 1, -1), 0);
    // Status 5 is held to the upper bound given here. The level never falls below 1, neither for a
    // bound of 0 nor for an empty state.
    EXPECT_EQ(breaks::openedLevel(state, 3), 3);
    EXPECT_EQ(breaks::openedLevel(state, 0), 1);
    EXPECT_EQ(breaks::openedLevel({}, 3), 1);
}

class Break : public BattleRoad
{
protected:
    // The index counts from zero, and at() throws when the map shows fewer stages.
    void tapStage(int index) { tap(findNamed(all<VeskBreakStage>().at(index), "mStageButton")); }
    /// A digit for the stars of each open stage, a dash for a closed one.
    std::string stages()
    {
        std::string row;
        for (const VeskBreakStage* stage : all<VeskBreakStage>())
            row += stage->isOpen() ? std::to_string(stage->starNum()) : "-";
        return row;
    }
};

TEST_F(Break, TheOpenMapHasTheNewDaysAttemptsAndNoDiscountOfTheOldOne)
{
    constexpr int kDay = 86400;
    open("VeskBreakMap-refill");
    back();
    calendar().dailyEventCode = breaks::kCheaperRefillEvent;
    // The event has 2 left and the wait is 3, so the price has to be the full 20 by the time it is
    // shown.
    calendar().dailyEventLeft = 2;
    wait(3);
    tap("mChanceAddButton");
    EXPECT_EQ(text("mCostNum0"), "20");
    // Moves the time to the next multiple of a day: 80000 s into a day, this adds 6400. The map
    // stays open meanwhile and has to fetch the new attempts by itself.
    serverTime += kDay - static_cast<int64_t>(serverTime) % kDay;
    wait(50);
    back();
    EXPECT_TRUE(waitUntil([this] { return text("mChanceCur") == "5"; }));
}

TEST_F(Break, TheListOpensByLevelAndStoriesAreToldOnce)
{
    enterHub();
    // The level decides which breaks are open, so it is set before the list is built.
    veteran().info()["level"]["cur"] = 30;
    open("VeskBreakScene");
    std::string open;
    for (VeskBreakOne* cell : all<VeskBreakOne>())
        open += static_cast<Button*>(findNamed(cell, "mBreakOneButton"))->isEnabled() ? "y" : "n";
    EXPECT_EQ(open, "yyn");

    tap("mBreakOneButton");
    EXPECT_EQ(readStory(), 3);
    // Three stages are won, the fourth is open without stars and the last two are closed, so the
    // second level can't be chosen yet.
    EXPECT_EQ(stages(), "3320--");
    EXPECT_FALSE(enabled("mLevel1"));
    EXPECT_TRUE(find<Button>("mLevel0")->isHighlighted());
    tapStage(3);
    EXPECT_EQ(readStory(), 2);
    // The stage has no stars yet, so it can't be skipped.
    EXPECT_FALSE(enabled("mSkipButton"));
    tap("mReviewButton");
    EXPECT_EQ(readStory(), 2);
    back();
    settle();
    // The story of this stage has been told, so the same tap now leads straight to its popup.
    tapStage(3);
    EXPECT_TRUE(shown("VeskBreakStageInfoPopup"));
    EXPECT_FALSE(shown("VeskWarGuide"));

    // Reading the new requests also clears them, so the check below sees only those sent on the
    // way back.
    server.newRequests();
    for (const char* left : {"VeskBreakMap", "VeskBreakMain", "VeskGameMain"}) {
        back();
        settle();
        EXPECT_TRUE(shown(left)) << left;
    }
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});
}

TEST_F(Break, AChainOfBattlesEarnsStarsAndOpensTheNextStageThenTheNextLevel)
{
    enterHub();
    // Four stages are won in advance, which leaves the fifth and sixth, index 4 and 5, to be
    // fought here.
    veteran()["break"]["runs"]["1"]["stage_star1"] = json("[3, 3, 3, 3]");
    veteran()["break"]["runs"]["1"]["star_reward1"] = 6;
    open("VeskBreakMap");
    const auto ships = [this] {
        int all = 0;
        for (const JsonView fleet : JsonView(veteran()["fleets"]["slots"]))
            all += fleet("number").integer();
        return all;
    };
    const auto conquer = [&](int index) {
        // Counted before the battle, so that the losses shown at the end can be compared with the
        // ships that are really gone from the slots after the whole chain.
        const int before = ships();
        wait(1);
        tapStage(index);
        tap("onAttackButtonClicked");
        wait(2);
        serverTime += 86400; // so the map asks for the next day's attempts while it lights the stars
        fightUntil("VeskBreakResultRewardPopup");
        EXPECT_EQ(Losses::of(store("C07100.result.m_fleet"), false).lost, before - ships()) << "of all its battles";
        goOnUntil("VeskBreakMap");
        wait(5);
    };
    const auto gauge = [this] { return find("mStarCurBar")->boundingBox().size().width; };
    const float earlier = gauge();
    EXPECT_GT(earlier, 0);
    conquer(4);
    EXPECT_GT(gauge(), earlier);
    EXPECT_EQ(server.count("A07803"), 3);
    // The stars come from the last answer, since the outcome of the battle isn't fixed. The 0
    // behind them is the sixth stage, which has just opened.
    EXPECT_EQ(stages(), "3333" + store("C07803.step4").text() + "0");
    EXPECT_EQ(text("mChanceCur"), "4");
    EXPECT_FALSE(shown("VeskBreakMapClearPopup"));

    conquer(5);
    EXPECT_TRUE(says(term("popup_new_level")));
    tap("VeskBreakMapClearPopup/mConfirmButton");
    // The map has moved on to the second level, where only the first stage is open. The first
    // level keeps its stars and can be chosen again.
    EXPECT_EQ(stages(), "0-----");
    EXPECT_EQ(all<VeskBreakRewardOne>().at(0)->status(), RewardStatus::NotReached) << "each level has its own boxes";
    tap("mLevel0");
    EXPECT_EQ(stages().substr(0, 4), "3333");
}

TEST_F(Break, AnAttemptWhoseAnswersAreLostIsPaidOnceAndFoughtToItsEnd)
{
    open("VeskBreakMap");
    tapStage(4 - 1); // not won yet
    tap("onAttackButtonClicked");
    // Reads the server's own count, not the one on the screen, which may be out of date after a
    // lost answer.
    const auto chances = [&] { return veteran()["break"]["chances"].asInt(); };
    const int before = chances();
    server.fail("A07801"); // so the room can't see at once whether the attempt was paid
    // First the answer to the start is lost, then the one to a battle. Each round taps start
    // again, yet only one attempt may be gone at the end.
    for (const char* lost : {"A07802", "A07803"}) {
        server.fail(lost);
        tap("VeskWarSituationRoom/onButtonWarStartClicked");
        settle();
        // Up to two dialogs may follow a failure; the bound keeps the loop from running on if one
        // doesn't close.
        for (int dialogs = 0; dialogs < 2 && shown("Popup1Full"); ++dialogs)
            tap("Popup1Full/mButton0");
        server.forget(lost);
        server.forget("A07801");
    }
    fightUntil("VeskBreakResultRewardPopup");
    EXPECT_EQ(chances(), before - 1);
    EXPECT_GT(store("C07803.step4").integer(), 0) << "the stars of the battle that was not heard of";

    server.fail(""); // the map has to ask once more
    goOnUntil("VeskBreakMap");
    server.forget("");
    wait(20);
    EXPECT_EQ(stages(), "332" + store("C07803.step4").text() + "0-");
}

TEST_F(Break, ABoxIsReceivedByItsStarsAndTheLastLevelEndsTheBreak)
{
    open("VeskBreakMap");
    // The second box isn't due, so a tap only explains it and sends no order.
    tap(findNamed(all<VeskBreakRewardOne>().at(1), "mRewardButton"));
    EXPECT_TRUE(shown("VeskTooltipReward"));
    EXPECT_EQ(server.count("A07805"), 0);
    tapAt({700, 490});

    // Moves the run's status up to 4 before the reward is taken, so that the same visit also
    // brings the end of the break.
    veteran()["break"]["runs"]["1"]["status"] = 4;
    tap("mRewardButton");
    // The order names the box by the stars it needs, not by its place in the row.
    EXPECT_EQ(server.last("A07805").text("rid"), "6");
    EXPECT_TRUE(says("15,000"));
    server.change("A07801", reachLevel);
    tap("VeskRewardType1Popup/mConfirmButton");
    EXPECT_EQ(all<VeskBreakRewardOne>().at(0)->status(), RewardStatus::Received);
    wait(2);
    // Two popups are due at once. The level-up comes first, and the end of the break has to wait
    // until it is closed.
    EXPECT_TRUE(shown("VeskLevelupColonyPopup"));
    EXPECT_FALSE(shown("VeskBreakMapClearPopup"));
    back();
    settle();
    EXPECT_TRUE(says(term("popup_break_clear")));
    back();
    EXPECT_EQ(stages(), "3320--");
}

TEST_F(Break, ASweepShowsAtMostEightRewardsAndGivesTheSceneItsTagBack)
{
    open("VeskBreakStageInfoPopup");
    // Remembered because the sweep passes through other popups, and the scene must have the same
    // tag afterwards.
    const int tag = runningScene()->tag();
    server.change("A07806", [](Json::Value& body) {
        // Eight more steps fill the row up to its last node, mRewardNode7, counted from zero.
        for (int step = 5; step <= 12; ++step)
            body["data"]["step" + std::to_string(step)] = 205;
    });
    tap("mSkipButton");
    tap("VeskWarResultPointPopup/mBackButton");
    tapAt({30, 30});
    EXPECT_TRUE(shown("VeskBreakResultRewardPopup/mStar2"));
    EXPECT_TRUE(shown("mRewardNode7"));
    EXPECT_TRUE(shown("mCur1"));
    EXPECT_FALSE(shown("mCur2"));
    tap("onButtonConfirmClicked");
    goOnUntil("VeskBreakStageInfoPopup");
    EXPECT_EQ(runningScene()->tag(), tag);
    EXPECT_EQ(text("mChanceCur"), "4");
}

TEST_F(Break, EachOrderNamesItsBreakLevelAndStage)
{
    enterHub();
    // The second break has reached its second level, so the orders below must carry both numbers.
    veteran()["break"]["runs"]["2"] = json(R"({"status": 2, "stage_star1": [1], "stage_star2": [3, 3]})");
    open("VeskBreakScene");
    tap(findNamed(all<VeskBreakOne>().at(1), "mBreakOneButton"));
    readStory();
    tap("mRewardButton");
    tap("VeskRewardType1Popup/mConfirmButton");
    tapStage(1);
    readStory();
    tap("mSkipButton");
    goOnUntil("VeskBreakResultRewardPopup");
    tap("onButtonConfirmClicked");
    goOnUntil("VeskBreakStageInfoPopup");
    tap("onAttackButtonClicked");
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    // The last order of each kind is compared: the box, the sweep and the attack all come from the
    // one walk above.
    for (const auto& [request, stage] : {std::pair{"A07805", ""}, {"A07806", "12"}, {"A07802", "12"}}) {
        const auto order = server.last(request);
        EXPECT_EQ(list(order.text("bid"), order.text("grade"), order.text("sid")), list("2", "2", stage)) << request;
    }
}

TEST_F(Break, WithoutAChanceAnOwnedChargeIsOfferedBeforeCrystals)
{
    enterHub();
    veteran()["break"]["chances"] = 0;
    open("VeskBreakStageInfoPopup");
    // Drops the requests made by opening the popup, so that only those of the refill are compared.
    server.newRequests();
    tap("onAttackButtonClicked");
    tap("Popup2Full/mButton0");
    tap("Popup2Full/mButton0");
    tap("mConfirmButton");
    // The owned charge is used and the state is asked for again. A07804, the purchase with
    // crystals, must not be among them.
    EXPECT_EQ(server.newRequests(), (Requests{"A14010", "A07801"}));
    EXPECT_EQ(text("mChanceCur"), "5");
    // With all five attempts back there is nothing to add, so the button is hidden.
    EXPECT_FALSE(shown("mChanceAddButton"));

    // Changed on the server only; leaving the map and entering it again makes the screen take the
    // new count over.
    veteran()["break"]["chances"] = 0;
    back();
    tap("mBreakOneButton");
    const int64_t crystals = store("info.user.credit").number();
    tap("mChanceAddButton");
    EXPECT_TRUE(says("(5/5)"));
    tap("Popup2Full/mButton0");
    tap("mConfirmButton");
    EXPECT_EQ(text("mChanceCur"), "5");
    EXPECT_EQ(store("info.user.credit").number(), crystals - 20);

    veteran()["break"]["chances"] = 0;
    back();
    tap("mBreakOneButton");
    tap("mChanceAddButton");
    server.fail("A07804"); // after the galaxy has sold it
    tap("Popup2Full/mButton0");
    // The purchase went through although its answer was lost, so the attempts must show up without
    // a second payment.
    EXPECT_EQ(text("mChanceCur"), "5");
    EXPECT_EQ(store("C07801.step2").integer(), 2) << "the next one costs more";
}
} // namespace
