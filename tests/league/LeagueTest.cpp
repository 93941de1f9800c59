/*
 * Plays the league from application to reward against a test server and checks the pages, requests
 * and numbers that follow. The league record in the store, chiefly its status and entry fields,
 * decides which page the scene shows, and replies can replace that record. Cases therefore shape
 * the replies or advance the simulated empire first, then open or re-enter the scene so that it
 * reads the new state. Others cover popups, replays and the hall of fame, where the same data has
 * to appear from another side. Helpers turn the screen into short values such as zone letters or
 * star counts.
 */
#include "practice/world/League.h"

#include "core/Popups.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueScene.h"
#include "league/battles/VeskLeagueFormationOne.h"
#include "league/round/VeskLeaguePlayerOne.h"
#include "practice/shared/Schedule.h"
#include "start/screens/WaysIn.h"
#include "tests/support/Game.h"

namespace
{
class LeagueTest : public GameTest
{
protected:
    /// Lays members over the league record of that request's replies.
    void changeLeague(const std::string& id, const char* members)
    {
        // The parsed members are captured by value because the reply is built after this function
        // has returned. Keys that are not named keep the server's own values.
        server.change(id, [changes = json(members)](Json::Value& body) {
            for (const std::string& key : changes.getMemberNames())
                body["league"][key] = changes[key];
        });
    }

    /// As when the scene is uncovered.
    void reenter()
    {
        director().push(Scene::holding(create<Node>()));
        // A frame has to pass between push and pop, or the scene below would not be covered and
        // uncovered in turn.
        frame();
        director().pop();
        frame();
        settle();
    }

    // The cast to a reference throws if another scene is running, so a test cannot read a mode
    // from the wrong page.
    int mode() { return dynamic_cast<VeskLeagueScene&>(*runningScene()).mode(); }

    /// The group from left to right: each member's end status, or "|" for a divider.
    std::string zones()
    {
        std::string all;
        for (const Ref<Node>& cell : find<ScrollView>("mScrollView")->container()->children()) {
            // A cell without the status label yields a null pointer and counts as a divider. Two
            // promoted, four staying and two relegated members read "PP|SSSS|RR".
            const auto* status = dynamic_cast<Label*>(findNamed(cell, "mEndStatusLabel"));
            all += status ? status->text().substr(0, 1) : "|";
        }
        return all;
    }

    /// To the result of the battle that is about to begin.
    void skipBattle()
    {
        // A failed ASSERT here returns from this helper, not from the test that called it.
        ASSERT_TRUE(waitUntil([&] { return shown("mButtonSkip"); }));
        tap("mButtonSkip");
        ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueWarResultPopup"); }));
    }

    int starsShown(const std::string& name)
    {
        int shown = 0;
        // Children with a negative tag are left out, so decoration without a tag does not count as
        // a star.
        for (const Ref<Node>& star : find<Node>(name)->children())
            shown += star->tag() >= 0 && star->isVisible();
        return shown;
    }
};

Json::Value groupOf(int size)
{
    Json::Value data;
    data["lg_info"]["player"] = Json::arrayValue;
    // Members are appended from the last rank to the first, which lets a test see whether the
    // scene sorts them. Size 0 leaves an empty array rather than null.
    for (int rank = size; rank >= 1; --rank) {
        Json::Value& player = data["lg_info"]["player"].append(Json::objectValue);
        player["id"] = player["rank"] = rank;
    }
    return data;
}
} // namespace

TEST_F(LeagueTest, TheLeagueRecordChoosesTheRequestAndThePage)
{
    using League = VeskLeagueScene;
    // The current season is 4 and its round is 2. An entry counts when both match: entry round 1
    // asks for the application page, and round 2 of season 3 is treated as no entry. A row with a
    // tip expects the apply button to be disabled.
    const struct {
        int status, level, entryRound;
        Requests requests;
        int mode;
        const char* tip = "";
        int entrySeason = 4;
    } cases[] = {
        {1, 14, 2, {}, League::kBeforeApply, "msg_league_limit"},
        {1, 15, 1, {"A06002"}, League::kBeforeApply},
        {1, 15, 2, {"A06005"}, League::kAfterApply},
        {2, 15, 0, {}, League::kBeforeApply, "msg_league_progress"},
        {2, 15, 2, {}, League::kBeforeApply, "msg_league_progress", 3},
        {3, 15, 0, {}, League::kBeforeApply, "msg_league_end"},
        {2, 15, 2, {"A06006"}, League::kGoing},
        {3, 14, 2, {}, League::kBeforeApply, "msg_league_limit"},
        {3, 15, 2, {"A06006"}, League::kReward},
        {4, 15, 2, {}, League::kEnd},
        {9, 15, 2, {}, League::kEnd},
    };
    open("VeskLeagueAfterApply");
    for (const auto& one : cases) {
        Json::Value league = json(R"({"id": 4, "round": 2, "league_reward": 1, "duration": 600})");
        league["status"] = one.status;
        league["e_league_id"] = one.entrySeason;
        league["e_league_round"] = one.entryRound;
        // The record goes both into the store and into the replies. The store decides which
        // request is sent, and a reply with other values would then change the page.
        storeTree()["league"] = league;
        setStore("info.level.cur", one.level);
        for (const char* id : {"A06002", "A06005", "A06006"})
            server.change(id, [league](Json::Value& body) { body["league"] = league; });
        // This call discards the requests made so far, so that the next one reports just those of
        // the re-entry.
        server.newRequests();
        reenter();
        EXPECT_EQ(server.newRequests(), one.requests) << one.status << " " << one.level;
        EXPECT_EQ(mode(), one.mode) << one.status << " " << one.level;
        if (one.mode == League::kBeforeApply) {
            EXPECT_EQ(shown("mTip") ? text("mTip") : "", *one.tip ? term(one.tip) : "");
            EXPECT_EQ(enabled("mApplyButton"), !*one.tip);
        }
        // Some modes open a popup, which would otherwise still cover the page in the next row.
        popups().closeFront();
        wait(1);
    }
    // The limit of 15 from the table does not hold on this server, where level 0 is enough.
    session().serverId = 77;
    EXPECT_EQ(VeskLeagueScene::getMinLevel(), 0);
}

TEST_F(LeagueTest, ARoundIsLivedThroughFromTheEntryToTheReward)
{
    open("VeskLeagueScene");
    const int64_t gold = store("info.resource.gold.cur").number();
    tap("mApplyButton");
    EXPECT_TRUE(says("6,000")) << "the question names its price";
    tap("Popup2Full/mButton0");
    tap("VeskActionPopup/mConfirmButton");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueAfterApply"); }));
    EXPECT_NEAR(gold - store("info.resource.gold.cur").number(), 6000, 200);
    wait(3);
    // Three seconds on the waiting page must not lead to a second request.
    EXPECT_EQ(server.count("A06005"), 1);

    // Eleven minutes carry the clock past the application period. Switching to another sub-tab and
    // back makes the scene look at the league again.
    serverTime += 11 * kMinute;
    tap("mTabSubFame");
    tap("mTabSubLeague");
    settle();
    EXPECT_TRUE(says("You play in group"));
    tap("VeskActionPopup/mConfirmButton");
    EXPECT_EQ(text("mAttackVal"), "8/8");

    // The way into battle passes through three screens: the opponent in the group, the look at its
    // formation, and the war room.
    for (const char* button : {"VeskLeaguePlayerOne/mButtonAttack", "mAttackButton", "mButtonWarStart"})
        tap(button);
    skipBattle();
    wait(3);
    const int stars = store("C07100.step2").integer();
    EXPECT_GT(stars, 0);
    EXPECT_EQ(starsShown("mLeagueStar"), stars);
    // Kept for comparison, because the replay writes its own battle to the same place in the store
    // and must bring back the same enemy fleet.
    const Json::Value fought = store("C07100.result.t_fleet").json();
    tap("onButtonConfirmClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueGoing"); }));
    settle();
    EXPECT_FALSE(says("You play in group"));
    // One of eight attacks is used up, and the stars of that battle are now the points, out of 35.
    EXPECT_EQ(texts("mAttackVal", "mPointVal"), list("7/8", std::to_string(stars) + "/35"));

    tap("onMyRecordButtonClicked");
    tap("onReplayButtonClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("mButtonSkip"); }));
    EXPECT_EQ(store("C07100.result.t_fleet").json(), fought);
    tap("mButtonSkip");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueWarResultPopup"); }));

    // The round ends meanwhile, and the back key comes before the popup has appeared.
    serverTime += 10 * kMinute;
    back();
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueResultPopup"); }));
    EXPECT_EQ(wordsIn(find("VeskLeagueResultPopup")), "Silver I | Rank 7 | A hard round. There's another one soon. | "
                                                      "Next league: Bronze IV (Relegation) | Tap to continue");
    tap("VeskLeagueResultPopup/mConfirmButton");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueRewardPopup"); }));
    // The reward shows seven for each star won, so 3 stars would give 21.
    EXPECT_EQ(text("mNum2"), std::to_string(7 * stars));
    tap("onRewardButtonClicked");
    reenter();
    // Coming back after the reward has been taken must not ask for it again.
    EXPECT_EQ(server.count("A06010"), 1);
}

TEST_F(LeagueTest, ComingBackForTheNextRoundShowsThatRound)
{
    open("VeskLeagueGoing-over");
    tap("mTabSubSupply");
    // The round changes while the supply tab is in front, so the league page still holds the old
    // record when it returns.
    changeEmpire([](Empire& empire) { skipLeagueTo(empire, kLeagueApplications); });
    server.newRequests();
    tap("mTabSubLeague");
    settle();
    // The old record leads to A06006 first; its reply tells of the new applications, and A06002
    // follows from that.
    EXPECT_EQ(server.newRequests(), (Requests{"A06006", "A06002"}));
    EXPECT_EQ(mode(), VeskLeagueScene::kBeforeApply);

    changeEmpire([](Empire& empire) { skipLeagueTo(empire, kLeagueSeasonOver); });
    tap("mTabSubSupply");
    tap("mTabSubLeague");
    settle();
    EXPECT_EQ(mode(), VeskLeagueScene::kEnd);
}

TEST_F(LeagueTest, WhoComesAfterARoundSeesTheTimeOfWhatFollows)
{
    // The round's reply arrives with no time left, so the page has to fetch what comes next or it
    // would stay at zero.
    changeLeague("A06006", R"({"duration": 0})");
    open("VeskLeagueGoing");
    wait(4);
    EXPECT_FALSE(says("00:00:00"));
}

TEST_F(LeagueTest, AWaitThatIsOverNeverTellsTheTimeOfTheNext)
{
    open("VeskLeagueAfterApply");
    server.hang("A06006"); // the round's page is long in coming
    setStore("league.duration", 1);
    changeEmpire([](Empire& empire) { skipLeagueTo(empire, kLeagueRounds); });
    // The store now carries the next period and its duration, while the old page is still up
    // because its successor's request hangs. The label has to stay at zero rather than count that
    // new time.
    ASSERT_TRUE(waitUntil([] { return store("league.status").integer() == LeagueState::kRounds; }));
    wait(2);
    EXPECT_EQ(text("VeskLeagueAfterApply/mTime"), "00:00:00");
}

TEST_F(LeagueTest, ARoundThatIsOverTellsWhenItCloses)
{
    open("VeskLeagueGoing-over");
    // The first 15 characters are exactly the words before the time, which changes and is left
    // out.
    EXPECT_EQ(text("mTimeInfo").substr(0, 15), "Round closes in");
}

TEST_F(LeagueTest, TheBackgroundFollowsTheListAlsoAfterAPopup)
{
    open("VeskLeagueGoing");
    auto* list = find<ScrollView>("mScrollView");
    const float start = find("mBg")->position().x;
    list->setOffset({-300, 0});
    settle();
    const float x = find("mBg")->position().x;
    EXPECT_LT(x, start);
    tap("onHelpButtonClicked");
    back();
    // The list already stands at -300, and setting that again would be no movement. Going to -200
    // first makes the last call a real scroll, after which the background must be back at the same
    // x.
    list->setOffset({-200, 0});
    list->setOffset({-300, 0});
    settle();
    EXPECT_FLOAT_EQ(find("mBg")->position().x, x);
}

TEST_F(LeagueTest, WhoHasAppliedWaitsThoughTheReplyTellsNothingOfTheLeague)
{
    // Neither the reply to the entry nor that of the waiting page says anything of the league, so
    // the scene has to remember by itself that the player has applied.
    for (const char* id : {"A06003", "A06005"})
        server.change(id, [](Json::Value& body) { body.removeMember("league"); });
    open("VeskLeagueScene");
    tap("mApplyButton");
    tap("Popup2Full/mButton0");
    tap("VeskActionPopup/mConfirmButton");
    settle();
    EXPECT_EQ(mode(), VeskLeagueScene::kAfterApply);
}

TEST_F(LeagueTest, WhoEntersAtTheLastMomentPlaysTheRound)
{
    open("VeskLeagueScene");
    tap("mApplyButton");
    tap("Popup2Full/mButton0");
    serverTime += 11 * kMinute; // while the result of the entry is being read
    tap("VeskActionPopup/mConfirmButton");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueGoing"); }));
    EXPECT_TRUE(says("You play in group"));
}

TEST_F(LeagueTest, AReplayBetweenOthersNamesThem)
{
    open("VeskLeagueGoing");
    for (const Ref<Node>& cell : find<ScrollView>("mScrollView")->container()->children()) {
        const Node* own = findNamed(cell, "mMeContainer");
        // Dividers have no such container, and it is visible in the player's own row; both are
        // passed over to reach somebody else's records.
        if (!own || own->isVisible())
            continue;
        tap(findNamed(cell, "mButtonRecord"));
        break;
    }
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueRecordPopup"); }));
    const std::string who = text("VeskLeagueRecordPopup/mName");
    tap("onReplayButtonClicked");
    skipBattle();
    // The record popup's heading begins with the name of the member looked at, and the replay must
    // put that name in the player's place.
    EXPECT_EQ(who.find(text("VeskLeagueWarResultPopup/mMyName")), 0u) << who;
}

TEST_F(LeagueTest, ARewardThatIsNotFetchedArrivesByMail)
{
    enterHub();
    prepareEmpire([](Empire& empire) {
        // The size is read anew at each call, since the steps below change the mailbox.
        const auto mails = [&] { return empire["C11400"]["giftbox_list"].size(); };
        const auto before = mails();
        enterLeague(empire);
        skipLeagueTo(empire, kLeagueSeasonOver);
        // The reward stays unclaimed until new applications open, and that passage turns it into
        // one mail.
        skipLeagueTo(empire, kLeagueApplications);
        EXPECT_EQ(mails(), before + 1);
        enterLeague(empire);
        EXPECT_EQ(empire["league"]["e_league_grade"], 4); // relegated, without a star
    });
}

TEST_F(LeagueTest, ACancelledRoundLeadsToTheMailbox)
{
    open("VeskLeagueGoing");
    const Json::Value league = store("league").json();
    for (const char* change : {R"({"e_league_round": 0, "e_league_grade": 0})",
                               R"({"e_league_round": 0, "e_league_grade": 0, "status": 1})"}) {
        // The untouched record is put back for each variant, because the previous pass left its
        // changes in the store.
        storeTree()["league"] = league;
        changeLeague("A06006", change);
        changeLeague("A06002", change);
        reenter();
        EXPECT_EQ(mode(), VeskLeagueScene::kBeforeApply);
        EXPECT_EQ(text("VeskActionPopup/mTitle"), "Silver I");
        // Requests add up over both passes, so the mailbox visit is recognised by a rise and not
        // by a fixed count.
        const int visits = server.count("A11400");
        tap("VeskActionPopup/mConfirmButton");
        EXPECT_TRUE(waitUntil([&] { return server.count("A11400") > visits; }));
        settle();
        // The mailbox has to go before the next pass, since reenter() and mode() work on the
        // running scene.
        director().pop();
    }
}

TEST_F(LeagueTest, ZonesFollowTheGroupsSizeAndEndAtTheOuterGrades)
{
    // The outer zones fit a quarter of the group, rounded down for promotion and up for
    // relegation: 8 gives 2 and 2, 3 gives 0 and 1. Grade 11 has no promotion and grade 1 no
    // relegation. A divider stands just between two zones that have members.
    const struct {
        int size;
        const char *league, *zones;
    } cases[] = {
        {8, R"({"e_league_grade": 5})", "PP|SSSS|RR"}, {4, R"({"e_league_grade": 11})", "SSS|R"},
        {4, R"({"e_league_grade": 1})", "P|SSS"},      {3, R"({"e_league_grade": 5})", "SS|R"},
        {1, R"({"e_league_grade": 5})", "R"},          {0, R"({"e_league_grade": 5})", ""},
    };
    open("VeskLeagueGoing-over");
    for (const auto& one : cases) {
        server.change("A06006", [&](Json::Value& body) {
            body["data"] = groupOf(one.size);
            body["league"]["e_league_grade"] = json(one.league)["e_league_grade"];
        });
        reenter();
        EXPECT_EQ(zones(), one.zones);
        EXPECT_EQ(store("C06006.lg_info.player").size(), one.size);
        // The reply lists the last rank first, so rank 1 at the front shows that the stored list
        // was sorted. An empty group reads as 0.
        EXPECT_EQ(store("C06006.lg_info.player").at(0)("rank").integer(), std::min(one.size, 1));
    }
}

TEST_F(LeagueTest, APackagesDividerLeavesTheGroupWhereItStands)
{
    open("VeskLeagueGoing");
    const auto place = [this] { return all<VeskLeaguePlayerOne>().back()->position(); };
    const Point usual = place();
    // The replacement divider is 900 points high; the players beside it must not take their
    // position from that size.
    provide("ccb/VeskLeagueGoingDividerUp.xml", "<layout size='300x900'/>");
    reenter();
    EXPECT_EQ(place(), usual);
}

TEST_F(LeagueTest, RecordsCountTheBestBattleOfEachOpponentAndKeepTheirSide)
{
    server.reply("A06007", json(R"({"record_list": [{"id": 1, "empire_id": 7, "cur_star": 2},
        {"id": 2, "empire_id": 7, "cur_star": 5}, {"id": 3, "empire_id": 7, "cur_star": 3},
        {"id": 4, "empire_id": 8, "cur_star": 2, "name": "Ash%20Crown", "race": 2, "level": 9}]})"));
    open("VeskLeagueRecordPopup");
    // Four battles are counted, but for opponent 7 just the best one: 5 + 2 = 7 stars, and over
    // two opponents 7 / 2 = 3.50.
    EXPECT_EQ(texts("mValue0", "mValue1", "mValue2"), list("4", "7", "3.50"));

    tap("mTabSecond");
    settle();
    // The first tab is refused when it is asked for again. The page must then stay with the
    // attacks suffered, including their wording and the replay below.
    server.refuse("A06007", "105");
    tap("mTabFirst");
    settle();
    back();
    EXPECT_EQ(text("mRecord"), "Attacked by Ash Crown(Lv.9)");

    tap("onReplayButtonClicked");
    skipBattle();
    // In a battle from the defence side the attacker stands in the first place, so the name is the
    // opponent's.
    EXPECT_EQ(text("VeskLeagueWarResultPopup/mMyName"), "Ash Crown");
    EXPECT_EQ(server.last("A06015").text("rid"), "4");
    EXPECT_EQ(server.last("A06015").number("lid"), store("league.id").number());
}

TEST_F(LeagueTest, AnOpponentsFormationStandsTurnedAround)
{
    // The rows refer to fleets by id: 12 and 15 are in the list, 99 matches none of them.
    server.reply("A06005", json(R"({"lf_list": [{"id": 3, "type": 0, "formation": 6002},
        {"id": 12, "type": 1103, "formation": 6003, "number": 12, "skill": 11, "skill_level": 3,
         "row1": ["15"], "row2": ["-1", "12", "-1", "99"]},
        {"id": 15, "type": 1103}]})"));
    open("VeskLeagueFormationPopup");
    tapAt(middleOf(find("mSlot1/mDetailButton")));
    EXPECT_EQ(whyDeaf(), "") << "a look at a fleet makes no sound and holds up nothing";
    settle();
    EXPECT_EQ(texts("mFormationTxt", "mFormationDesc1", "mFormationDesc2"),
              list("Wedge", "Attack +8%", "Resistance -4%"));
    EXPECT_EQ(texts("mSlot1/mShipNumDetail", "mSlot1/mSkillNameDetail", "mSlot1/mSkillLevelDetail"),
              list("12", "Aimed Salvo", "Lv.3"));
    EXPECT_FLOAT_EQ(find<Node>("mSlot1")->position().x, 416);
    EXPECT_FLOAT_EQ(find<Node>("mSlot2")->position().y, -71);
    EXPECT_FLOAT_EQ(find<Node>("mSlot1/mDetailNode")->position().x, -200);
    find("mSlot1")->setPosition(420, 0); // three fifths of the way
    // At x 416 the detail stood at -200, and four points further it stands at -400, so the side
    // changes between the two. 420 is three fifths of a width of 700.
    find<VeskLeagueFormationOne>("mSlot1")->showDetail();
    EXPECT_FLOAT_EQ(find<Node>("mSlot1/mDetailNode")->position().x, -400);
    EXPECT_FALSE(shown("mSlot0/mEmptyNode"));
    EXPECT_FALSE(shown("mSlot0/mBasicNode"));
    EXPECT_FALSE(shown("mChangeButton"));
    back();
    wait(1);
    EXPECT_EQ(mode(), VeskLeagueScene::kGoing);
}

TEST_F(LeagueTest, AnAttackAfterTheRoundLeadsOutOfTheWarRoom)
{
    open("VeskLeagueFormationPopup");
    tap("mAttackButton");
    // The attack begins while the round is running, and these ten minutes end it before the battle
    // is started. The refusal then has to lead back to the league's reward page.
    sleep(600);
    tap("mButtonWarStart");
    tap("Popup1Full/mButton0");
    EXPECT_TRUE(waitUntil([&] { return shown("VeskLeagueScene") && mode() == VeskLeagueScene::kReward; }));
}

TEST_F(LeagueTest, WhoWaitsForTheNextSeasonSeesItBegin)
{
    open("VeskLeagueEnd");
    changeEmpire([](Empire& empire) { skipLeagueTo(empire, kLeagueApplications); });
    // The countdown ends after a second. The empire has to be in its new state by then, or the
    // page would ask and find the old season.
    setStore("league.duration", 1);
    EXPECT_TRUE(waitUntil([&] { return mode() == VeskLeagueScene::kBeforeApply; }));
}

TEST_F(LeagueTest, TheDefenceIsSavedAnewOnTheFormationTab)
{
    open("VeskLeagueFormationPopup-own");
    tap("mChangeButton");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskWarSituationRoom"); }));
    EXPECT_EQ(director().stackSize(), 2);
    // A popup of the league page left open would lie over the war room and block its buttons.
    EXPECT_FALSE(popups().hasPopup());
    tap("mButtonLeagueFormation");
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(waitUntil([&] { return shown("VeskActionPopup"); }));
    EXPECT_EQ(server.count("A06004"), 1);
}

TEST_F(LeagueTest, TheWinnersArrowsGoOnFromWhereTheListStands)
{
    open("VeskLeagueChampionPopup");
    auto* list = find<ScrollView>("VeskLeagueChampionPopup/mScrollView");
    const float end = list->lowestOffset().x;
    list->setOffset({end, 0});
    tap("onRightButtonClicked");
    wait(1);
    EXPECT_GT(list->offset().x, end);
    // Offsets are negative: with an end of -1000 the step must land between -1000 and -500. An
    // arrow that counted from the start of the list would land nearer to 0.
    EXPECT_LT(list->offset().x, end / 2);
    tap("onLeftButtonClicked");
    wait(1);
    EXPECT_FLOAT_EQ(list->offset().x, end);
}

TEST_F(LeagueTest, TheWinnersOfOtherGroupsHaveBattlesToShow)
{
    open("VeskLeagueChampionPopup");
    // The first cell on screen belongs to the last entry of the list, so that entry supplies the
    // expected stars.
    const JsonView champion = store("C06009.lw_list").at(store("C06009.lw_list").size() - 1);
    const std::string stars = std::to_string(champion("star").integer());
    tap("VeskLeagueChampionOne/onButtonRecordClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLeagueRecordPopup"); }));
    EXPECT_EQ(texts("mValue0", "mValue1"), list("7", stars));
    tap("VeskLeagueRecordPopup/mTabSecond");
    EXPECT_EQ(text("mValue0"), "7");
    tap("VeskLeagueRecordPopup/mTabFirst");
    // The top row is the last of the seven records, index 6, and its replay has to end with that
    // record's stars.
    const int shownStars = store("C06007.record_list").at(6)("cur_star").integer();
    tap("onReplayButtonClicked");
    skipBattle();
    wait(3);
    EXPECT_EQ(starsShown("mLeagueStar"), shownStars);
}

TEST_F(LeagueTest, TheHelpNamesTheNeighbouringLeaguesThatExist)
{
    open("VeskLeagueHelpPopup-reward");
    EXPECT_EQ(texts("mPageText", "mRewardItem0", "mRewardItem4"),
              list("5/11", "Promotion: Silver II", "Relegation: Bronze IV"));
    tap("mTab0");
    EXPECT_FALSE(shown("mRewardContents"));
    tap("mTab3");
    EXPECT_EQ(texts("mGradeName", "mRewardItem4"), list("Bronze I", ""));

    // Removing the node changes the loaded league data itself, so it has to happen before the
    // arrow builds the page of grade 2. The wording for the bottom then moves up to the last
    // reward that is left.
    VeskLeagueScene::getLeagueXmlNode(2).remove_child("reward_point4");
    tap("mRightButton");
    EXPECT_EQ(texts("mRewardRanking3", "mRewardRanking4"), list("Bottom 25%", ""));
}

TEST_F(LeagueTest, TheHallOfFameStepsThroughItsSeasons)
{
    // The list knows seasons 2 and 5. The page opens on the later one, and one step to the left
    // goes straight to season 2, with no stop at 3 or 4.
    server.reply("A06013", json(R"({"hof_list": [{"league_id": 2, "type": 3, "rank": 1, "name": "Old"},
        {"league_id": 5, "type": 1, "rank": 1, "data1": 12345}, {"league_id": 5, "type": 2, "rank": 2}]})"));
    open("VeskLeagueHOF");
    EXPECT_EQ(texts("mSeason", "mRecord0"), list("Season 5", "Points: 12,345"));
    EXPECT_FALSE(shown("mWinner3"));
    EXPECT_FALSE(find<Button>("mRightButton")->isEnabled());
    tap("mLeftButton");
    wait(1);
    EXPECT_TRUE(shown("mWinner4"));
    EXPECT_FALSE(shown("mWinner0"));
    EXPECT_FALSE(find<Button>("mLeftButton")->isEnabled());
    tap("onDetailButtonClicked");
    tap("mTab2");
    // The request for the details carries the season on display, 2, and not the latest one.
    EXPECT_EQ(server.last("A06014").text("sid"), "2");
    EXPECT_EQ(find<ScrollView>("mScrollView")->container()->children().size(), 20u);
    setStore("info.user.r_id", 2);
    tap("VeskLeagueHOFDetailOne/mButton");
    EXPECT_EQ(text("VeskTitleInfoPopup/mName"), "Captain of Captains")
        << "as the player's race calls it, not the bearer's";
    back();
    tap("mTab0");
    EXPECT_EQ(find<ScrollView>("mScrollView")->container()->children().size(), 20u) << "those of this tab alone";
    back();

    server.reply("A06013", json(R"({"hof_list": []})"));
    // Leaving for another sub-tab and coming back makes the page ask for the list again, and an
    // empty one leads to the page for a hall without entries.
    tap("mTabSubSupply");
    tap("mTabSubFame");
    settle();
    EXPECT_EQ(mode(), VeskLeagueScene::kHOFFirst);
}
