/*
 * Plays the war between two sides from the map through the board and the search to battle and
 * reward, with the practice server's schedule or scripted replies setting the phase. tellStatus
 * lays chosen war figures over later replies, search brings the board to its list of opponents,
 * and page and clock read the state that the tests compare. Much is checked twice, on the screen
 * and in the store or the last request, because the two could drift apart. Numbers such as 10, 22
 * or 32 are modes of VeskWarScene.
 */
#include "practice/world/RaceWar.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "racewar/VeskWarScene.h"
#include "racewar/WarStatus.h"
#include "racewar/opponents/VeskWarRecommendOne.h"
#include "tests/campaign/BattleRoad.h"
#include "tests/support/ScriptedChat.h"

namespace
{
class RaceWar : public BattleRoad
{
protected:
    /// Every reply tells these figures of the war.
    void tellStatus(const std::string& members)
    {
        // Stays in force for the replies that follow and replaces only the named members of the
        // war record. A body that is no JSON object, or that has no info, goes through unchanged
        // in its content.
        server.everyAnswer = [war = json(members)](const PracticeRequest&, HttpResponse& response) {
            if (!response.body.starts_with("{"))
                return;
            Json::Value body = json(response.body);
            for (const std::string& key : war.getMemberNames())
                if (body.isMember("info"))
                    body["info"]["rws"][key] = war[key];
            response.body = body.toStyledString();
        };
    }
    void search()
    {
        // The search is over only when the refresh button is both shown and enabled; going on
        // earlier would read a list that is not there yet.
        tap("mButtonWarJoin");
        ASSERT_TRUE(
            waitUntil([&] { return shown("mButtonWarRefresh") && find<Button>("mButtonWarRefresh")->isEnabled(); }));
        settle();
    }
    // The cast is to a reference, so it throws if another scene is running instead of giving a
    // null pointer.
    static int page() { return dynamic_cast<VeskWarScene&>(*runningScene()).mode(); }
    static int clock() { return store("info.rws.time").integer(); }
};

TEST(WinPointsTest, AreARangeOfAtLeastOne)
{
    // The first range shows the factor of 1.5 passed below: 52 * 1.5 is 78. The others hold the
    // lower limit: no power, a negative percentage or a perPoint of 0 must give 1 to 1, never zero
    // points or a failed division.
    const struct {
        int level;
        int64_t power;
        float perPoint, percent;
        int64_t low, high;
    } cases[] = {{30, 20000, 1000, 100, 52, 78},
                 {0, 500, 1000, 100, 1, 2},
                 {0, 0, 1000, 100, 1, 1},
                 {30, 20000, 1000, -5, 1, 1},
                 {30, 20000, 0, 100, 1, 1}};
    for (const auto& each : cases) {
        const racewar::WinPoints points = racewar::winPoints(each.level, each.power, 1.5f, each.perPoint, each.percent);
        EXPECT_EQ(std::pair(points.low, points.high), std::pair(each.low, each.high)) << each.power;
    }
}

TEST_F(RaceWar, TheBoardTellsBalanceAndRecordFromTheOwnSide)
{
    // Set before the scene opens, so that the second side is the own one and is shown first on the
    // board.
    veteran().info()["user"]["r_id"] = 2;
    tellStatus(R"({"point_0": 2, "point_1": 0})");
    // The rounds come unsorted, and the points are strings with the second number for the own
    // side. Round 7 is tied at 120 and must count as won, rounds 8 and 9 are lost.
    server.reply("A07010", json(R"({"rwm": {"contribute": 0, "rank": 4}, "rank_history": [
        {"id": 7, "area": 101, "point": ["120", "120"]}, {"id": 9, "area": 0, "point": ["5", "4"]},
        {"id": 8, "area": 102, "point": ["1000", "999"]}]})"));
    open("VeskWarScene");
    EXPECT_EQ(text("mRaceName1"), term("race_alliance"));
    const Color amber{255, 182, 72}, cyan{79, 211, 255};
    EXPECT_TRUE(find("mRaceName1")->color() == amber);
    EXPECT_TRUE(find("mBalanceRest")->color() == cyan);
    // The own side has 0 points but is shown with 1, which makes it 1 of 3, or 33%, against 2 of
    // 3, or 67%.
    EXPECT_EQ(texts("mRacePoint1", "mRacePoint2"), list("1 (33%)", "2 (67%)"));
    EXPECT_EQ(text("mRaceRecent1"), "1 won 2 lost");
    EXPECT_TRUE(shown("mBuff1Button"));
    EXPECT_FALSE(shown("mBuff2Button"));
    EXPECT_EQ(pictureOf(find("mWinLose1")->childByTag(0)), "i-war-win") << "the oldest round first";
    // Three rounds fill the places 0 to 2, so the next one stays hidden.
    EXPECT_TRUE(find("mWinLose1")->childByTag(2)->isVisible());
    EXPECT_FALSE(find("mWinLose1")->childByTag(3)->isVisible());
    // The reply gives rank 4, but without any contribution the rank is not told.
    EXPECT_EQ(text("mWarMyRankingContent"), "1,000+");

    tap("onWarMapClicked");
    const int before = clock();
    wait(10);
    EXPECT_NEAR(before - clock(), 10, 1); // board and map share one clock
    EXPECT_FALSE(find<Button>("mAreaButton3")->isEnabled());
    tap("mTabSecond");
    // This list runs from the newest round to the oldest, the reverse of the row of results on the
    // board.
    EXPECT_EQ(texts("mContentWarRound1", "mContentWarRound2", "mContentWarRound3"), list("9", "8", "7"));
    EXPECT_EQ(text("mContentWarWinner3"), term("race_alliance"));
    EXPECT_FALSE(shown("mContentNode4"));
    tap("mTabFirst");
    back();
    settle();
    EXPECT_TRUE(shown("VeskWarGoingRegion"));
    EXPECT_FALSE(shown("VeskWarMapTabPopup"));
}

TEST_F(RaceWar, NobodyJoinsInATruceOrBelowLevelTen)
{
    open("VeskWarGoingRegion-truce");
    EXPECT_TRUE(shown("mWarRest"));
    EXPECT_TRUE(shown("mLeftTime3"));
    EXPECT_EQ(text("mAreaName2"), term("msg_war_ready"));
    EXPECT_FALSE(shown("mWarLvReq"));
    EXPECT_FALSE(find<Button>("mButtonWarJoin")->isEnabled());
    wait(5); // the sparks have removed themselves, and the clock goes on
    back();
    settle();

    warSchedule().skipTo(veteran(), kWarDoubles);
    // Level 9 is just below the limit. As the war is on by now, the level alone must keep the join
    // button locked.
    server.change("A07010", [](Json::Value& body) { body["info"]["level"]["cur"] = 9; });
    open("VeskWarScene");
    EXPECT_FALSE(shown("mWarRest"));
    EXPECT_TRUE(shown("mLeftTime2"));
    EXPECT_EQ(text("mAreaName2"), term("msg_war_x2"));
    EXPECT_TRUE(shown("mWarLvReq"));
    EXPECT_FALSE(find<Button>("mButtonWarJoin")->isEnabled());
}

TEST_F(RaceWar, AVictoryMovesTheBalanceAndIsPaidAsTheTableSaysWhenTheWarEnds)
{
    open("VeskWarScene");
    // The lead is compared rather than the own points, so the later check holds whatever both
    // sides had at the start.
    const int64_t lead = racewar::balance().own - racewar::balance().other;
    search();
    const auto rows = all<VeskWarRecommendOne>();
    ASSERT_EQ(rows.size(), 6);
    int weakest = 0;
    const auto powerOf = [](int row) { return store("C07200.recomm_list").at(row)("fleet_power").number(); };
    // A strict comparison keeps the first of equal rows. Rows count from 0 but the layout's
    // targets from 1, so row 0 is mTarget1.
    for (int row = 0; row < 6; ++row)
        if (powerOf(row) < powerOf(weakest))
            weakest = row;
    const std::string attack = format("mTarget%d/mBtnAttack", weakest + 1);

    tap(attack);
    EXPECT_NE(whyUntouchable(find("mTabHonorShop")), "");
    // The first attack is called off: the way back must lead to the list of opponents, not to the
    // board, and the same target must still be there for the real attack.
    back();
    settle();
    EXPECT_EQ(page(), 32);
    tap(attack);
    fightUntil("VeskWarGoingRegion");
    // Ties the button to the list: the id sent must be that of the row whose strength was
    // compared.
    EXPECT_EQ(server.last("A07100").number("tid"), store("C07200.recomm_list").at(weakest)("e_id").number());
    const int64_t points = store("C07100.result.warPoint").number();
    EXPECT_GT(points, 0);
    wait(2);
    EXPECT_EQ(text("mWarMyPointContent"), number_format(points));
    EXPECT_EQ(racewar::balance().own - racewar::balance().other, lead + points);
    goOnUntil("VeskWarGoingRegion");
    tap("mHome");

    // Five hours on, the war is over, and the join button now leads to the reward instead of a
    // search.
    serverTime += 5 * kHour;
    open("VeskWarScene");
    EXPECT_EQ(page(), 10);
    // Read before the reward is fetched, so that the medals paid can be compared with the number
    // the popup tells.
    const int64_t medals = store("info.user.medal_num").number();
    tap("mButtonWarJoin");
    EXPECT_EQ(text("mTtitle"), term("war_victory"));
    // The tolerance accepts the ranks from 11 to 20.
    EXPECT_NEAR(std::stoi(text("mMyRankingContent")), 15.5, 4.5); // the table's sixth row
    EXPECT_EQ(texts("mNum1", "mNum2", "mNum3"),
              list(term("top6_honor_2"), term("top6_gold_2"), term("top6_mineral_2")));
    EXPECT_EQ(std::to_string(store("info.user.medal_num").number() - medals), text("mNum1"));
    // Once paid, the reward must no longer be marked as waiting.
    EXPECT_EQ(store("info.rws.reward").number(), 0);
}

TEST_F(RaceWar, TheSearchFeedsARepeatBattleOrEndsIt)
{
    // Nine opponents for six rows. Nine tenths of 34 is 30 in whole numbers, so 30 is enough and
    // 29 is not; the last three would be as well, but they no longer fit.
    Json::Value found = json(R"({"step": 0, "recomm_list": []})");
    for (int id = 0; id < 9; ++id) // of the six that fit only the fifth reaches nine tenths of level 34
        found["recomm_list"].append(
            json(format(R"({"e_id": %d, "level": %d})", 2001 + id, id == 4 || id > 5 ? 30 : 29)));
    server.reply("A07200", found);
    open("VeskWarScene");
    search();
    EXPECT_EQ(all<VeskWarRecommendOne>().size(), 6);
    EXPECT_EQ(text("mWinPoint"), "1");
    // Both figures are changed in the store alone, and the board must follow within about a second
    // without a request.
    for (const int bought : {0, 100}) { // in the war room: a booster, and ships
        setStore("info.booster.product", bought);
        setStore("info.user.fleet_power", bought);
        wait(1.1f);
        EXPECT_EQ(shown("mExpDoubleMark"), bought > 0);
        EXPECT_EQ(text("mMeContent"), std::to_string(bought));
    }

    // A refused refresh must leave the old six rows standing.
    server.refuse("A07200", "105");
    tap("mButtonWarRefresh");
    back();
    EXPECT_EQ(all<VeskWarRecommendOne>().size(), 6);

    // A reply without a list counts as nobody found, which has to end the repeat battle instead of
    // searching forever.
    server.reply("A07200", json("{}"));
    tap("mButtonWarRefresh");
    repeatBattle().startAutoWar();
    wait(5);
    EXPECT_TRUE(says(term("msg_no_recommend")));
    EXPECT_FALSE(repeatBattle().autoWarOn);

    server.reply("A07200", found);
    tap("mButtonWarRefresh");
    repeatBattle().startAutoWar();
    ASSERT_TRUE(waitUntil([&] { return server.count("A07000") > 0; }));
    // Index 4 has the id 2001 + 4, the only one of the six with a high enough level.
    EXPECT_EQ(server.last("A07000").number("tid"), 2005);
}

TEST_F(RaceWar, AWarThatHasJustEndedIsAmongThePastOnes)
{
    enterHub();
    press(runningScene(), "onWarRoomClicked");
    wait(1);
    tap("onWarHistoryClicked");
    // Remembered from the first look. A history kept from then would still show this number after
    // the war has ended, not the next one.
    const int latest = std::stoi(text("mContentWarRound1"));
    back();
    warSchedule().skipTo(veteran(), kWarRests);
    tap("onWarHistoryClicked");
    EXPECT_EQ(std::stoi(text("mContentWarRound1")), latest + 1);
}

TEST_F(RaceWar, TheMapLeadsToTheBoardOrToWhatTheWarHasLeft)
{
    enterHub();
    press(runningScene(), "onWarRoomClicked");
    wait(1);
    tap("onWarHistoryClicked");
    EXPECT_TRUE(shown("mContentNode5"));
    back();
    EXPECT_FALSE(find<Button>("mAreaButton1")->isEnabled());

    // When the board's request is refused, the scene must fall back to the map rather than stay on
    // an empty page.
    server.refuse("A07010", "105");
    tap("mAreaButton3");
    wait(0.5f);
    back();
    settle();
    EXPECT_EQ(page(), VeskWarScene::kMap);

    server.forget("A07010");
    warSchedule().skipTo(veteran(), kWarRests);
    tap("mAreaButton3");
    wait(0.5f);
    EXPECT_EQ(page(), 22);
    EXPECT_TRUE(shown("mRaceStatus1"));
    EXPECT_FALSE(shown("mRaceStatus2"));
    EXPECT_FALSE(shown("mAreaNotOwn"));
    // The back key goes up one page at a time: from 22 to 1 and from there to 10.
    for (const int next : {1, 10}) {
        back();
        settle();
        EXPECT_EQ(page(), next);
    }
    tap("mTabHonorShop");
    EXPECT_FALSE(shown("mBack"));
    // The reply to the tab now says that region 0 has no status, so the tab must lead to the map
    // and not to the board.
    tellStatus(R"({"status_0": 0})");
    tap("mTabWar");
    EXPECT_EQ(page(), VeskWarScene::kMap);
}

TEST_F(RaceWar, AfterABattleTheBoardShowsWithoutItsReplyAndLeadsToTheMedalShop)
{
    enterHub();
    // The scene is told to fetch first, but the request is refused; after the message is closed
    // the board must still come up.
    server.refuse("A07010", "105");
    pushFeatureScene("VeskWarScene", {.mode = 1, .fetchesFirst = true});
    wait(1);
    back();
    settle();
    EXPECT_TRUE(shown("mButtonWarJoin"));

    server.forget("A07010");
    tap("mTabHonorShop");
    EXPECT_TRUE(shown("VeskMarketMedalShop"));
    tap("mTabWar");
    EXPECT_TRUE(shown("mButtonWarJoin"));
}

TEST_F(RaceWar, TheMapAddsYieldsBetweenReplies)
{
    enterHub();
    // The yield is 5 every 10 seconds, and 360 times 5 makes the 1,800 an hour shown below. The
    // first comes early because left_time starts at 8, the next only after a full max_time: 995,
    // 1,000, 1,005.
    storeTree()["info"]["resource"]["element"] = json(R"({"rare1": 995, "delta1": 5, "max_time": 10, "left_time": 8})");
    pushFeatureScene("VeskWarScene");
    wait(5.5f);
    EXPECT_EQ(texts("mElement1Cur", "mElement1Status"), list("995", "+1,800/" + term("time_hour")));
    wait(2);
    EXPECT_EQ(text("mElement1Cur"), "1,000");
    wait(10);
    EXPECT_EQ(store("info.resource.element.rare1").number(), 1005);
}

TEST_F(RaceWar, ARewardWhoseAnswerWasLostIsToldAllTheSame)
{
    // Must be set before opening, since the popup asks for the reward as it opens.
    server.fail("A07020");
    open("VeskWarRewardPopup");
    EXPECT_TRUE(says(term("msg_gains_unheard")));
}

TEST_F(RaceWar, RankingAndRewardsShareAPopupAndOneRequest)
{
    // The records lack fields, and one has a number for a name; the list has to bear them. Names
    // come percent-encoded, so %20 must be shown as a blank.
    server.reply("A07030",
                 json(R"({"rank_list": [{"R": 1, "N": "Carrow"}, {"R": 2, "L": 9, "N": "Star%20Fleet", "P": 1234567},
                                        {"R": 3, "N": 5}]})"));
    tellStatus(R"({"double": 1, "degree": 2})");
    open("VeskWarRankingTabPopup");
    tap("mTabSecond");
    // The label's number joins the row and the column: 13 and 03 stand for the third prize of row
    // 13.
    EXPECT_EQ(text("mWarRewardNum1303"), term("top13_mineral_3"));
    EXPECT_TRUE(shown("mDescEvent0"));
    EXPECT_FALSE(shown("mDescNormal"));
    tap("mTabFirst");
    EXPECT_TRUE(says("Star Fleet"));
    EXPECT_TRUE(says("1,234,567"));
    EXPECT_TRUE(shown("mRankingScroll/mMyBack")) << "the player's own place";
    // Changing the tabs back and forth must not ask the server again.
    EXPECT_EQ(server.count("A07030"), 1);
}

TEST_F(RaceWar, TheTickerShowsTheNewestLinesCutToItsWidth)
{
    open("VeskWarScene");
    // The ticker fills only after the chat has arrived, so the test waits for its first text.
    ASSERT_TRUE(waitUntil([&] { return !text("VeskWarGoingRegion/mChat").empty(); }));
    tap("onChatButtonClicked");
    tap("VeskChatPopup/mEditBox");
    type(std::string(50, 'x'));
    settle();
    // The line of 50 letters must end in dots after the cut, and the line break shows that it
    // still keeps to its own line.
    EXPECT_NE(text("VeskWarGoingRegion/mChat").find("xxx...\n"), std::string::npos);
}
} // namespace
