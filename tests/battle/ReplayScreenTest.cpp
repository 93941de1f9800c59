/*
 * Plays records through the whole replay scene and checks what the player sees around the battle:
 * names, panels, buttons, scores, result popups and the step from one stage to the next. A test
 * shapes `record`, the store or the fake server's answers first, then calls replay(), and then
 * moves time on with waits and taps. Reading a label or the war's clock depends on how much time
 * has passed, so the order of waits and checks matters. Tests that play several battles pop each
 * scene before the next, except where two are stacked on purpose.
 */
#include "engine/layouts/LayoutReader.h"
#include "engine/services/Log.h"
#include "practice/battle/Battle.h"
#include "start/screens/WaysIn.h"
#include "tests/battle/Replay.h"

namespace
{
class ReplayScreen : public ReplayFixture
{
protected:
    /// Plays the first of three stages, and lets the galaxy answer for the next.
    void endFirstStage()
    {
        // Stages count from 0 in `nid`, so winning this one makes the game ask the server for
        // stage 1, shown as "2/3". A test that wants a refusal must set it up before calling this.
        replay(kWarBreak, {.breakRun = {.bid = 1, .grade = 2, .sid = 5, .nid = 0, .stageCount = 3}});
        ASSERT_TRUE(playToEnd());
    }
    void leaveResults()
    {
        // How many popups follow a battle depends on its type and result, so this goes back until
        // the replay screen is gone. The limit of four keeps a screen that never closes from
        // hanging the test; callers then check screen() themselves.
        for (int popups = 0; popups < 4 && screen(); ++popups) {
            settle();
            back();
            settle();
        }
    }
    // Appends empty rounds to the record, so it has an effect only when called before replay().
    void prolong(int rounds)
    {
        for (int i = 0; i < rounds; ++i)
            record["process"].append(json("{}"));
    }
};

TEST_F(ReplayScreen, TheLongBattlePlaysToItsEndAndCanBeLeft)
{
    record = longBattle();
    replay(kWarOfRaces);
    tap("mButtonSkip");
    ASSERT_TRUE(playToEnd());
    const Json::Value& fleets = record["result"]["m_fleet"];
    wait(1);
    for (int i = 0; i < 5; ++i) {
        const auto* count = find(format("mFleetPlayer%d", i + 1))->childByTag<Label>(20);
        // The expected count is the fleet's "number" less its "number_1", so the label has to show
        // what remains after the battle, not the size at its start.
        EXPECT_EQ(count->text(), std::to_string(fleets[i]["number"].asInt() - fleets[i]["number_1"].asInt()));
    }
    EXPECT_FALSE(shown("mButtonSkip"));
    EXPECT_FALSE(shown("mButtonPause"));
    EXPECT_FALSE(logged("No loaded sheet"));
    leaveResults();
    EXPECT_FALSE(screen());
}

TEST_F(ReplayScreen, TheFarViewKeepsEveryFleetBetweenThePanels)
{
    record = longBattle();
    replay(kWarOfRaces);
    tap("mButtonSkip");
    wait(0.5f); // the view flies in
    // The free area starts 70 above the middle of the hero list and ends 50 below the middle of
    // the enemy's formation panel, with a margin of 50 at the left and right.
    const float low = middleOf(find("mMyHeroList")).y + 70, high = middleOf(find("mEnemyFormation")).y - 50;
    const Rect clear{50, low, windowSize().width - 100, high - low};
    for (; !screen()->hasEnded(); wait(0.5f)) {
        for (int i = 0; i < 10; ++i) {
            // One index walks both sides: 0 to 4 are side 1 at positions 10 to 14, and 5 to 9 are
            // side 2 at the same positions. Index 7, for example, is side 2 at position 12.
            // Positions without a fleet and destroyed fleets are skipped.
            const VeskWarEntityFleet* fleet = war().getFleet({1 + i / 5, 10 + i % 5});
            if (fleet && fleet->isAlive()) {
                ASSERT_TRUE(clear.contains(middleOf(fleet->getEntity())))
                    << i << " in round " << war().rounds().current;
            }
        }
    }
}

TEST_F(ReplayScreen, EachWarTypeHasItsOwnNamesPanelsAndBoosters)
{
    // The booster runs until 600 after the store's present time, so it is still active while the
    // cases below are played.
    setStore("info.booster.attack", store("info.time").number() + 600);
    // Each war type takes its enemy from a different reply. This one gives the war of races its
    // level 31 and "Red Sun", while the next gives the drill its level 9. Names arrive
    // percent-encoded and must be shown decoded.
    storeTree()["C07000"] =
        json(R"({"diff_info": {"level": 31, "e_name": "Red%20Sun"}, "formation_info_diff": {"id": 6002}})");
    storeTree()["C16038"] = json(R"({"diff_info": {"level": 9}, "formation_info_diff": {"id": 6003}})");
    storeTree()["C06005"] = json(R"({"lf_list": [{"type": 0, "formation": 6001}, {"type": 1101, "formation": 6004}]})");
    record["step4"] = 6005;
    repeatBattle().conquestSelection = 2;
    const struct {
        int type;
        // A null formation means that the enemy's formation panel is hidden and its text empty.
        const char *level, *name, *formation;
        bool ownBooster, enemyBooster;
    } cases[] = {
        {kWarOfRaces, "Lv.31", "Red Sun", "Resistance +8%", true, true},
        {kWarDrill, "Lv.9", "", "Attack +8%", true, true},
        {kWarRaidBoss, "Lv.10", "Rimeback", nullptr, true, false},
        {kWarConquest, "Lv.24", "Madame Cinder", nullptr, true, false},
        {kWarBreak, "", "", nullptr, true, false},
        {kWarLeague, "Lv.5", "A B", "Evasion +8%", false, false},
        {kWarLeagueReplay, "Lv.5", "A B", "Hit points +10%", false, false},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.type);
        replay(expected.type, {.league = json(R"({"level": 5, "name": "A%20B"})")});
        EXPECT_EQ(text("mMyName"), "Carrow");
        if (expected.type == kWarRaidBoss) {
            EXPECT_TRUE(says("WARNING"));
            EXPECT_FALSE(says("ENGAGE"));
        }
        EXPECT_EQ(text("mEnemyLev"), expected.level);
        EXPECT_EQ(text("mEnemyName"), expected.name);
        EXPECT_EQ(shown("mEnemyFormation"), expected.formation != nullptr);
        EXPECT_EQ(text("mEnemyFormationDesc1"), expected.formation ? expected.formation : "");
        EXPECT_EQ(shown("mMyBooster1Icon"), expected.ownBooster);
        EXPECT_EQ(shown("mEnemyBooster1Icon"), expected.enemyBooster);
        EXPECT_FALSE(shown("mMyBooster0Icon"));
        EXPECT_FALSE(shown("mEnemyBooster0Icon"));
        EXPECT_EQ(shown("mEnemyHero1"), expected.type != kWarBreak);
        EXPECT_EQ(shown("mReplayNode"), expected.type == kWarLeagueReplay);
        director().pop();
    }
    // Watching as the defender swaps the two sides: the league opponent's name moves to the
    // player's place, and the player's own name to the enemy's.
    replay(kWarLeagueReplay, {.league = json(R"({"name": "Raider"})"), .defenceReplay = true});
    EXPECT_EQ(texts("mMyName", "mEnemyName"), list("Raider", "Carrow"));
}

TEST_F(ReplayScreen, OnlyHeroesWithAFleetAreLitAndOnlyUsedSlotsShow)
{
    // The store holds another hero for the same fleet at level 2. The panel must show level 38,
    // which shows that the list inside the record wins over the stored one.
    storeTree()["C17002"] =
        json(R"({"my_hero_list": [{"assign": "3", "image": "202", "level": "2"}]})"); // an older one
    replay(kWarAdventure);
    // Hero slots and ship numbers are one higher than the ids: the hero assigned to 3 is in slot
    // 4, and fleet 3 carries the number 4. The hero assigned to 1 sits dark in slot 2, and slot 1
    // is empty. Fleet panels are filled from the first one on, whatever the id.
    EXPECT_EQ(text("mMyHero4/mHeroLevel"), "Lv.38");
    EXPECT_FALSE(shown("mMyHero4/mDark"));
    EXPECT_TRUE(shown("mMyHero2/mDark"));
    EXPECT_FALSE(shown("mMyHero2/mHeroLevel"));
    EXPECT_TRUE(shown("mMyHero1/mEmptyImage"));
    EXPECT_EQ(text("mFleetPlayer1/mShipNo"), "4");
    EXPECT_FALSE(shown("mFleetPlayer2"));
}

TEST_F(ReplayScreen, PauseHoldsTheClockAndReturnsToTheSpeedBefore)
{
    // The extra rounds keep the battle from ending during the waits, above all after skipping has
    // raised the speed.
    prolong(200);
    for (const auto& [type, skipSpeed] : {std::pair{kWarOfRaces, 5}, {kWarRaidBoss, 10}}) {
        replay(type);
        tap("mButtonPause");
        const float pausedAt = war().getWarTime();
        wait(1);
        EXPECT_EQ(war().getWarTime(), pausedAt);
        tap("onButtonResumeClicked");
        EXPECT_EQ(war().getWarSpeed(), 1);
        tap("mButtonSkip");
        // The first "back" pauses and the second resumes. The speed must return to the one set by
        // skipping, 5 or 10 by war type, and not to 1.
        back();
        EXPECT_TRUE(shown("mPauseOverlay"));
        back();
        EXPECT_EQ(war().getWarSpeed(), skipSpeed);
        EXPECT_FALSE(find<Button>("mButtonSkip")->isEnabled());
        director().pop();
    }
}

TEST_F(ReplayScreen, TheBattleWaitsBeneathAnotherSceneAndEndsWithItsOwn)
{
    prolong(6);
    replay(kWarOfRaces);
    wait(1);
    const float before = war().getWarTime();
    director().push(create<Scene>());
    wait(10);
    director().pop();
    frame();
    // Ten seconds went by under the other scene, so a clock that had kept running would be far
    // outside this tolerance, which allows for the single frame after the pop.
    EXPECT_NEAR(war().getWarTime(), before, 0.05f);

    replay(kWarDrill); // takes the field, and is left early
    wait(1);
    director().pop();
    wait(1);
    // Both scenes use the one war manager. Once the second battle has taken it over and gone, the
    // first cannot go on, so it counts as ended and shows its own result.
    EXPECT_TRUE(war().isStopped());
    EXPECT_TRUE(screen()->hasEnded());
    EXPECT_TRUE(shown("VeskWarResultPointPopup"));
}

TEST_F(ReplayScreen, TheLeaguesScoreAndMedalsFollowTheLosses)
{
    replay(kWarLeague);
    EXPECT_EQ(text("mMyId"), "100.00%:100.00%");
    // 7 of 12 own ships are left, which is 58.33%, against 0 of 12 for the enemy.
    ASSERT_TRUE(waitUntil([&] { return text("mMyId") == "58.33%:0.00%"; }));
    wait(0.6f);
    std::string held;
    for (const Ref<Node>& star : find("mLeagueStarContainer")->children())
        if (dynamic_cast<VeskWarStar*>(star.get()))
            held += star->children().back()->opacity() ? '*' : '.';
    EXPECT_EQ(held, ".****");
}

TEST_F(ReplayScreen, TheSurvivorsStayInViewWhenTheOtherSideIsGone)
{
    replay(kWarOfRaces);
    ASSERT_TRUE(playToEnd());
    // The extra parentheses keep the commas inside the braces from being taken as separate macro
    // arguments.
    EXPECT_TRUE((Rect{0, 0, windowSize().width, windowSize().height}.contains(middleOf(find("mFleetPlayer1")))));
}

TEST_F(ReplayScreen, RecordsWithoutSenseStillEnd)
{
    // An empty record, an array in place of an object, and fleets and messages with negative ids,
    // a huge rate, missing fields or a side that is neither 1 nor 2.
    for (const char* broken : {"{}", "[1]", R"({"process": [{"m_fleet": [{"id": 9, "pos": -7}, {"id": -1, "number": 2,
            "rate": 2000000000}]}, {"msg": [{"type": 1, "attack_side": 1}, {"type": 1, "attack_side": 7}]}]})"}) {
        record = json(broken);
        replay(kWarLeague);
        EXPECT_TRUE(playToEnd()) << broken;
        director().pop();
    }
}

TEST_F(ReplayScreen, AWonStageShowsItsRepairsAndGoesOnAsItWasWatched)
{
    record["my_info"] = json(R"({"m_fleet": [{"id": 3}]})");
    // Repairs are matched by fleet id: 3 is the fleet in the first panel and shows 12,345, while
    // the entry for id 1 has no fleet to show it.
    record["pair_list"] = json(R"([{"id": 1, "num": 5}, {"id": 3, "num": 12345}])");
    replay(kWarBreak, {.breakRun = {.bid = 1, .grade = 2, .sid = 5, .nid = 0, .stageCount = 3}});
    press(screen(), "mButtonSkip");
    ASSERT_TRUE(playToEnd());
    wait(2.5f);
    EXPECT_EQ(text("mFleetPlayer1/mRepairNum"), "+12,345");
    // The next stage is not asked for until the repairs have been on view: no request after 2.5
    // seconds, but one after 3.5.
    EXPECT_EQ(server.count("A07803"), 0);
    wait(1);
    const PracticeRequest asked = server.last("A07803");
    EXPECT_EQ(list(asked.text("bid"), asked.text("grade"), asked.text("sid"), asked.text("nid")),
              list("1", "2", "5", "1"));
    EXPECT_EQ(text("mStageTxt"), "2/3");
    // The speed of 5 came from skipping in the first stage and is carried over into the second.
    EXPECT_EQ(war().getWarSpeed(), 5);
    EXPECT_FALSE(war().isStopped());
}

TEST_F(ReplayScreen, ALostOrLastStageEndsTheRun)
{
    // A defeat in the first stage, then a victory in stage 2, the last of three when counted from
    // 0. Neither may ask for another stage.
    for (const auto& [result, stage] : {std::pair{101, 0}, {1, 2}}) {
        record["result"]["result"] = result;
        replay(kWarBreak, {.breakRun = {.nid = stage, .stageCount = 3}});
        // The second run must start at normal speed although the first was skipped, since the
        // speed carries over only within a run.
        EXPECT_EQ(war().getWarSpeed(), 1);
        press(screen(), "mButtonSkip");
        ASSERT_TRUE(playToEnd());
        leaveResults();
    }
    EXPECT_EQ(server.count("A07803"), 0);
}

TEST_F(ReplayScreen, ARefusedStageCanBeAskedForAgain)
{
    server.refuse("A07803", "120");
    endFirstStage();
    tap("Popup1Full/mButton0");
    // From here on the server accepts the request, so the second try goes through. The refused one
    // still counts, which makes two, and both ask for the same stage.
    server.forget("A07803");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.count("A07803"), 2);
    EXPECT_EQ(server.last("A07803").text("nid"), "1");
    EXPECT_EQ(text("mStageTxt"), "2/3");
    EXPECT_EQ(war().getWarSpeed(), 1);
}

TEST_F(ReplayScreen, ADeclinedOfferLeavesAWayOutOfTheRun)
{
    server.refuse("A07803", "109"); // out of action points
    endFirstStage();
    // Declining the offer must lead to the question whether to try again, whose second button
    // leaves the run.
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kOffer); }));
    settle();
    back();
    ASSERT_TRUE(waitUntil([&] { return says("Try again"); }));
    tap("Popup2Full/mButton1");
    EXPECT_FALSE(screen());
}

TEST_F(ReplayScreen, ABattleWithoutAScreenEndsWithItsReport)
{
    // Without its class name the layout no longer yields a replay screen. The change is made to
    // the loaded layout itself, hence the cast, and must come before the first replay.
    const_cast<LayoutElement&>(*layoutFile("ccb/VeskWarProcess2")).className.clear(); // as in a damaged package
    for (const int type :
         {kWarAdventure, kWarOfRaces, kWarDrill, kWarRaidBoss, kWarConquest, kWarBreak, kWarLeague, kWarLeagueReplay}) {
        SCOPED_TRACE(type);
        replay(type);
        ASSERT_TRUE(shown("VeskWarResultDamagePopup"));
        tap("VeskWarResultDamagePopup/mButtonConfirm");
        if (type == kWarRaidBoss) // the beast is slain
            dismissResult();
        settle();
        EXPECT_FALSE(dynamic_cast<VeskWarProcessScene*>(runningScene()));
        director().popToRoot();
        frame();
    }
}

TEST_F(ReplayScreen, EveryWayInIsFoughtAndPlayed)
{
    for (const std::string& way : waysIn()) {
        if (!way.starts_with("VeskWarProcess-"))
            continue;
        SCOPED_TRACE(way);
        openByName(way);
        ASSERT_TRUE(waitUntil([] { return screen(); }));
        EXPECT_TRUE(shown("mFleetPlayer4"));
        EXPECT_TRUE(shown("mFleetEnemy2"));
        // Speed is set after settling, so that the way that pauses the battle is set going again
        // as well.
        settle(); // one of them presses "pause"
        war().setWarSpeed(40);
        ASSERT_TRUE(playToEnd());
        director().pop();
        frame();
    }
    EXPECT_FALSE(logged("No loaded sheet"));
}

TEST_F(ReplayScreen, TheDevelopersTestPlaysItsFiles)
{
    openByName("VeskWarTest");
    tap("onClickTestBattleStart");
    ASSERT_TRUE(screen());
    EXPECT_TRUE(shown("mFleetEnemy2"));
    ASSERT_TRUE(playToEnd());
    leaveResults();
    tap("onCloseClicked");
    EXPECT_EQ(director().stackSize(), 1);
}
} // namespace
