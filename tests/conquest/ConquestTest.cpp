/*
 * Plays conquest against a practice server, from the verdict on two powers to whole runs with
 * rests, prizes, lost answers and odd data. A07700 asks for the state, A07701 starts a run, A07702
 * takes on a target, A07703 reports the battle, A07704 claims the prize and A07705 closes the run.
 * Tests open a scene or popup, alter or withhold one of these answers, and check where the player
 * ends up and what the server has recorded. An altered answer stays in force until it is
 * forgotten, so the order of those calls matters.
 */
#include "conquest/ConquestRun.h"
#include "conquest/run/ConquestEnemy.h"
#include "data/Terms.h"
#include "practice/world/Pursuit.h"
#include "tests/campaign/BattleRoad.h"

namespace
{
TEST(ConquestVerdict, AThresholdCountsAsReachedAlsoForLargePowers)
{
    // Own power is taken as a percentage of the enemy's and compared with 200, 120, 85 and 60. So
    // 199 to 100 misses the first step and gives 2, while exactly 85 still gives 3. An enemy of 0
    // gives the last verdict and no division. For 90 million to 40 million the percentage is 225,
    // but 90 million times 100 is beyond 32 bits.
    const struct {
        int64_t own, enemy;
        int verdict;
    } cases[] = {{200, 100, 1},
                 {199, 100, 2},
                 {85, 100, 3},
                 {60, 100, 4},
                 {59, 100, 5},
                 {100, 0, 5},
                 {90'000'000, 40'000'000, 1}};
    for (const auto& [own, enemy, verdict] : cases)
        EXPECT_EQ(conquest::verdict(own, enemy, {200, 120, 85, 60}), verdict) << own << " against " << enemy;
}

class Conquest : public BattleRoad
{
protected:
    // Refers to the practice server's own list, so its size grows as soon as a prize is handed out
    // there.
    Json::Value& exters() { return veteran()["C16100"]["exter_list"]; }
    void confirm(const std::string& button)
    {
        tap(button);
        // The qualified name is needed: this one-argument confirm hides the inherited one that
        // answers the question.
        GameTest::confirm();
    }
};

TEST_F(Conquest, ARunIsStartedFoughtCarriedOnAndStoppedWithItsExter)
{
    open("VeskConquerScene");
    tap("mStartButton");
    EXPECT_EQ(server.last("A07701").text("mode"), "0");
    const std::string first = text("mEnemy0/mNameLabel");
    confirm("onRefreshButtonClicked");
    EXPECT_NE(text("mEnemy0/mNameLabel"), first);

    // Taken before the fight, because the target's words and bounty are checked after the run may
    // have moved on to new targets.
    const ConquestEnemy enemy(conquest::state("target").at(0).text());
    for (int place = 0; place < 3; ++place)
        EXPECT_EQ(shown(format("mEnemy%d/mNode108", place)),
                  ConquestEnemy(conquest::state("target").at(place).text()).field("special_num").number() > 0)
            << place;
    tap("mEnemy0/onButtonClicked");
    EXPECT_EQ(text("mEnemyCompare"), term("conquest_compare_1"));
    EXPECT_EQ(list(picture("mFleetIcon"), picture("VeskConquerEnemyInfoPopup/mWeaponIcon")),
              list(picture("mEnemy0/mShipIcon"), picture("mEnemy0/mWeaponIcon")));
    tap("onButton0Clicked");
    EXPECT_EQ(text("mGuideMent"), enemy.field("ment"));
    back();
    settle();
    fightUntil("VeskConquerRewardSelectPopup");
    // The veteran starts with 60 of item 107, and the win adds the bounty that the target
    // promised.
    EXPECT_EQ(conquest::owned(107), 60 + enemy.field("bounty_num").number());
    confirm("mButtonNext");
    // Steps count from 1 and points from 0, so at step 2 point 0 is cleared and point 1 shows the
    // prize.
    EXPECT_EQ(text("mCurDifficulty"), "2");
    EXPECT_TRUE(shown("mPoint0/mClearNode"));
    EXPECT_TRUE(shown("mPoint1/mItemNode"));
    EXPECT_FALSE(shown("mPoint0/mItemNode"));

    tap("mEnemy0/onButtonClicked");
    tap("onButton0Clicked");
    readStory();
    fightUntil("VeskConquerRewardSelectPopup");
    // Prize and wording are noted before the stop, which ends the run. They must match both the
    // acquire popup and the last entry of the server's list.
    const Json::Value prize = conquest::state("exter").json();
    const std::string promised = text("mCurSpec0");
    confirm("onButtonStopClicked");
    EXPECT_EQ(text("VeskActionExterAcquirePopup/mSpec0"), promised);
    tap("VeskActionExterAcquirePopup/mConfirmButton");
    EXPECT_EQ(exters()[exters().size() - 1]["id"].asInt(), prize["id"].asInt());
    EXPECT_EQ(text("mStartLabel"), term("button_conquest_quickstart"));

    // After a finished run the button offers a quick start, which sends mode "1" instead of "0"
    // and begins again at step 1.
    confirm("mStartButton");
    EXPECT_EQ(server.last("A07701").text("mode"), "1");
    EXPECT_EQ(text("mCurDifficulty"), "1");
}

TEST_F(Conquest, TheRestCountsDownAndAsksUntilItIsOverForTheServerToo)
{
    server.change("A07700",
                  [](Json::Value& body) { body["conquer"] = json(R"({"status": 0, "time": 5, "cost": 50})"); });
    open("VeskConquerScene");
    EXPECT_TRUE(text("mTime").starts_with("00:00:0"));
    EXPECT_EQ(text("mStartValue"), "50");
    // The countdown runs out after about five seconds, but the server still names a price of 50,
    // so the start may not become free yet.
    server.change("A07700",
                  [](Json::Value& body) { body["conquer"] = json(R"({"status": 0, "time": 0, "cost": 50})"); });
    server.newRequests();
    wait(10);
    // A single request within ten seconds shows that the page asks when the countdown ends and
    // then pauses, rather than asking on every frame.
    EXPECT_EQ(server.newRequests(), Requests{"A07700"});
    server.forget("A07700");
    wait(20);
    EXPECT_EQ(text("mStartValue"), term("conquest_free"));

    // Level 20 is the lowest that may start. Going to the shop tab and back makes the page take up
    // the level changed on the server.
    for (const int level : {20, 19}) {
        veteran().info()["level"]["cur"] = level;
        tap("mTabSubShop");
        EXPECT_EQ(text("mAmount107"), "60");
        tap("mTabSubConquer");
        EXPECT_EQ(shown("mMsgConquestLevel"), level < 20);
        EXPECT_EQ(enabled("mStartButton"), level >= 20);
    }
}

TEST_F(Conquest, TheRestEndsAlsoUnderAnotherScene)
{
    server.change("A07700",
                  [](Json::Value& body) { body["conquer"] = json(R"({"status": 0, "time": 5, "cost": 50})"); });
    open("VeskConquerScene");
    server.forget("A07700");
    const int before = server.count("A07700");
    // Holding the answers lets the request go out while its reply is kept back. The test waits for
    // the request first, so that the reply is certain to arrive under the pushed scene.
    server.hold();
    ASSERT_TRUE(waitUntil([&] { return server.count("A07700") > before; }));
    director().push(create<Scene>()); // as the shop does
    frame(2);
    server.release();
    wait(1);
    director().pop();
    settle();
    EXPECT_EQ(text("mStartLabel"), term("button_conquest_start"));
    tap("mStartButton");
    EXPECT_EQ(server.count("A07701"), 1);
}

TEST_F(Conquest, AStartIsFreeWhenTheRestEndsUnderItsQuestion)
{
    open("VeskConquerStart-resting");
    tap("mStartButton");
    EXPECT_EQ(text("mCostNum0"), "50");
    // Both sides have to change: the server must consider the rest over, and the client's
    // countdown needs one second left so that it runs out and asks while the question is open.
    changeEmpire([](Empire& empire) { empire["pursuit"]["rest_end"] = 0; });
    setStore("C07700.conquer.time", 1);
    wait(2);
    EXPECT_EQ(text("mCostNum0"), "0");
    GameTest::confirm();
    EXPECT_EQ(server.last("A07701").text("mode"), "0");
    EXPECT_EQ(text("mCurDifficulty"), "1");
}

TEST_F(Conquest, GoingOnNeedsTheBountyAndARefusedStopWinsNothing)
{
    enterHub();
    // 19 - 60 is -41, which lowers the stock of 60 to 19. That bars going on, and the single item
    // added further down is enough to allow it.
    veteran().addItem(107, 19 - 60);
    open("VeskConquerRewardSelectPopup");
    EXPECT_EQ(text("VeskConquerRewardSelectPopup/mAmount107"), "20");
    EXPECT_FALSE(enabled("mButtonNext"));

    server.refuse("A07704", "105");
    confirm("onButtonStopClicked");
    tap("Popup1Full/mButton0");
    back();
    settle();
    EXPECT_TRUE(shown("VeskGameMain"));
    EXPECT_FALSE(shown("VeskActionExterAcquirePopup"));

    veteran().addItem(107, 1);
    open("VeskConquerRewardSelectPopup");
    EXPECT_TRUE(enabled("mButtonNext"));
}

TEST_F(Conquest, ATitleWaitsUntilThePlayerHasDecidedOrLeft)
{
    // The state itself reports a new title. Its notice must not cover the choice between going on
    // and stopping, so it appears once the player is back in the hub.
    server.change("A07700", [](Json::Value& body) { body["info"]["title_up"] = json(R"(["305"])"); });
    open("VeskConquerRewardSelectPopup");
    EXPECT_FALSE(shown("VeskTitleGetNoticePopup"));
    back();
    settle();
    EXPECT_TRUE(shown("VeskGameMain"));
    EXPECT_TRUE(shown("VeskTitleGetNoticePopup"));
}

TEST_F(Conquest, ATargetSpeaksAfterTheNoticesUnlessItWasLeftMeanwhile)
{
    open("VeskConquerEnemyInfoPopup");
    // In this first round the target is left while the notices are still up, so it must stay
    // silent after they close. In the second round it is not left, and it speaks once the notice
    // is gone.
    server.change("A07702", [](Json::Value& body) { body["info"]["title_up"] = json(R"(["305"])"); });
    tap("onButton0Clicked");
    EXPECT_FALSE(shown("VeskWarGuide"));
    goOnUntil("VeskTitleGetRewardPopup"); // the first press of the back key leaves the target
    back();
    settle();
    EXPECT_FALSE(shown("VeskWarGuide"));

    server.change("A07702", reachLevel);
    tap("mEnemy0/onButtonClicked");
    tap("onButton0Clicked");
    EXPECT_FALSE(shown("VeskWarGuide"));
    back();
    settle();
    EXPECT_EQ(readStory(), 1);
    EXPECT_TRUE(shown("VeskWarSituationRoom"));
}

TEST_F(Conquest, TheLastStepTellsTheServerAfterItsPopupHasLeft)
{
    open("VeskConquerRewardReceivePopup");
    const auto owned = exters().size();
    EXPECT_EQ(readStory(), 1);
    EXPECT_EQ(server.count("A07704"), 0);
    // Read before the tap, since the popup with these texts leaves before the server is told.
    const auto promised = texts("mSpec0", "mSpec1");
    tap("onButtonReceiveClicked");
    EXPECT_EQ(texts("VeskActionExterAcquirePopup/mSpec0", "VeskActionExterAcquirePopup/mSpec1"), promised);
    EXPECT_EQ(server.last("A07704").text("gostop"), "2");
    tap("VeskActionExterAcquirePopup/mConfirmButton");
    EXPECT_TRUE(shown("VeskConquerStart"));
    EXPECT_EQ(exters().size(), owned + 1);
}

TEST_F(Conquest, ABattleWhoseAnswerWasLostIsNotFoughtAgain)
{
    open("VeskConquerEnemyInfoPopup");
    tap("onButton0Clicked");
    readStory();
    // A failed request still reaches the server, and just its answer is lost. The battle therefore
    // counts as won, and the client has to learn this from a fresh state instead of fighting
    // again.
    server.fail("A07703");
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    tap("Popup1Full/mButton0");
    EXPECT_TRUE(shown("VeskConquerRewardSelectPopup"));
}

TEST_F(Conquest, AStateThatNeverComesAfterABattleLeadsToTheHub)
{
    open("VeskConquerEnemyInfoPopup");
    tap("onButton0Clicked");
    readStory();
    server.fail("A07700"); // and all else is answered
    fightUntil("Popup1Full");
    // The long limit leaves room for repeated attempts at the state before the client gives up and
    // returns to the hub.
    EXPECT_TRUE(waitUntil([this] { return shown("VeskGameMain"); }, 120));
}

TEST_F(Conquest, APrizeWhoseAnswerWasLostIsHandedOutAllTheSame)
{
    server.fail("A07704");
    for (const std::string popup : {"VeskConquerRewardSelectPopup", "VeskConquerRewardReceivePopup"}) {
        open(popup);
        readStory();
        const auto owned = exters().size();
        // Stopping asks a question first, while receiving the last prize does not.
        if (popup == "VeskConquerRewardSelectPopup")
            confirm("onButtonStopClicked");
        else
            tap("onButtonReceiveClicked");
        tap("Popup1Full/mButton0");
        // The prize is shown although its answer never came, and the server's list grows by
        // exactly one, so it is not claimed twice.
        tap("VeskActionExterAcquirePopup/mConfirmButton");
        EXPECT_TRUE(shown("VeskConquerStart"));
        EXPECT_EQ(exters().size(), owned + 1);
        tap("mHome");
    }
}

TEST_F(Conquest, ALastPrizeThatWasntHandedOutIsOfferedAgain)
{
    open("VeskConquerRewardReceivePopup");
    readStory();
    // Unlike a failed request, a hanging one has no effect on the server. The run remains at its
    // last step, and the story and the prize come up a second time.
    server.hang("A07704");
    tap("onButtonReceiveClicked");
    tap("Popup1Full/mButton0");
    server.forget("A07704");
    readStory();
    tap("onButtonReceiveClicked");
    tap("VeskActionExterAcquirePopup/mConfirmButton");
    EXPECT_TRUE(shown("VeskConquerStart"));
}

TEST_F(Conquest, ALostRunIsClosedAtOnceAndLeavesAConsolation)
{
    enterHub();
    winPursuitUpTo(veteran(), 3);
    veteran()["pursuit"]["status"] = conquest::kLost;
    server.newRequests();
    open("VeskConquerScene");
    // The first state reports the loss, A07705 closes the run, and the second state shows the page
    // what holds afterwards.
    EXPECT_EQ(server.newRequests(), (Requests{"A07700", "A07705", "A07700"}));
    EXPECT_EQ(store("C01200.conquer").integer(), 0);
    back();
    EXPECT_TRUE(says("Training Chip"));
    EXPECT_FALSE(shown("mSpecNode0"));
    back();
    settle();
    EXPECT_TRUE(shown("VeskActionItemAcquirePopup"));
    EXPECT_TRUE(shown("VeskConquerStart"));
}

TEST_F(Conquest, ALostRunThatCantBeClosedIsLeftToItsButton)
{
    enterHub();
    winPursuitUpTo(veteran(), 3);
    veteran()["pursuit"]["status"] = conquest::kLost;
    server.hang("A07705");
    open("VeskConquerScene");
    wait(60);
    // A minute later there is still one attempt. The page does not repeat the closing by itself
    // but leaves it to the abandon button.
    EXPECT_EQ(server.count("A07705"), 1);
    tap("Popup1Full/mButton0");
    server.forget("A07705");
    confirm("onAbandonButtonClicked");
    EXPECT_TRUE(shown("VeskConquerStart"));
}

TEST_F(Conquest, WhoGivesUpWithoutAFightIsToldOfNoConsolation)
{
    open("VeskConquerScene");
    tap("mStartButton");
    confirm("mBtnApCharge"); // one item less since the state was told
    dismissResult();
    // With the answer lost, the client must judge for itself whether gains went unheard. The item
    // spent on the charge changed the stock, but without a fight there is nothing to report.
    server.fail("A07705");
    confirm("onAbandonButtonClicked");
    EXPECT_TRUE(shown("VeskConquerStart"));
    EXPECT_FALSE(says(term("msg_gains_unheard")));
}

TEST_F(Conquest, OddStepsAndTargetsLeaveThePageUsable)
{
    // Step 11 lies beyond the ten points, so its prize is expected on the last one, mPoint9. The
    // second target is empty and gets an empty name. The third is absent, and choosing it must
    // send no A07702.
    server.change("A07700", [](Json::Value& body) {
        body["conquer"] =
            json(R"({"status": 2, "degree": 11, "target": ["2", {}], "exter": {"type": 13, "value": 1234}})");
    });
    open("VeskConquerScene");
    EXPECT_TRUE(text("mPoint9/mItemSpec0").ends_with("+1,234%"));
    EXPECT_EQ(texts("mEnemy0/mNameLabel", "mEnemy1/mNameLabel"), list("Madame Cinder", ""));
    tap("mEnemy2/onButtonClicked");
    tap("onButton0Clicked");
    EXPECT_EQ(server.count("A07702"), 0);
    back();
    tap("onHelpButtonClicked");
    tap("mTab1");
    EXPECT_EQ(text("mPageText"), "1/3");
}
} // namespace
