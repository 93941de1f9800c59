/*
 * Drives the player's info screens against a practice server: record, sign-in offers, options,
 * empire reset, defence reports and ranking. A test first shapes the server's reply, then opens
 * the scene that asks for it, and compares labels and buttons or the request that the server
 * received. Reopening a scene is how a test makes it show changed data.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Openers.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/TextField.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "player/info/VeskInfoScene.h"
#include "practice/world/RaceWar.h"
#include "tests/campaign/BattleRoad.h"

namespace
{
class PlayerInfoTest : public BattleRoad
{
protected:
    // The rows are held by Ref, so they outlive a rebuild of the list while a test still looks at
    // them. The tab has to be open already.
    std::vector<Ref<Node>> rowsOf(const std::string& tab)
    {
        return find<ScrollView>(tab + "/mScroll")->container()->children();
    }
    // The search starts at the row, since the same names recur in every row of a list.
    static std::string textIn(Node* row, const std::string& name)
    {
        return dynamic_cast<Label*>(findNamed(row, name))->text();
    }
};
} // namespace

TEST_F(PlayerInfoTest, TheRecordIsWrittenOut)
{
    server.reply("A01400", json(R"({"title_num": 3, "record": {"rank": 1234, "a_win": 1, "a_lose": 2}})"));
    open("VeskInfoScene");
    EXPECT_EQ(texts("mEmpireName", "mRaceTxt"), list("Carrow (#1001)", "Axis Federation"));
    EXPECT_EQ(text("mRanking"), "1,234");
    // One win in 1 + 2 battles is 33.33%.
    EXPECT_EQ(text("mAttack"), "1  won : 2  lost (33.33%)");
    // The reply has no defence counts at all: they read as 0, and no battles give 0.00% rather
    // than a division by zero.
    EXPECT_EQ(text("mDefense"), "0  won : 0  lost (0.00%)");
    EXPECT_EQ(text("mTitleName"), "Commodore");

    // Rank 0 means outside the ranking and title 0 means none is worn. The title comes with the
    // reply's info part, not with its data.
    server.change("A01400",
                  [](Json::Value& body) { body["data"]["record"]["rank"] = body["info"]["user"]["title"] = 0; });
    back();
    pushFeatureScene("VeskInfoScene");
    settle();
    EXPECT_EQ(text("mRanking"), term("ranking_out"));
    EXPECT_FALSE(shown("mTitleName"));
}

TEST_F(PlayerInfoTest, AGuestIsOfferedTheProvidersAndOneServerNoChange)
{
    open("VeskInfoScene");
    EXPECT_TRUE(shown("mButtonServer"));
    EXPECT_FALSE(shown("mButtonReset"));
    tap("mButtonGameCenterLogin");
    EXPECT_TRUE(shown("VeskInfoGuestSignInPopup"));
    back();
    // The first back closes the popup, the second leaves the scene, so that the next push builds
    // it anew.
    back();
    moduleManager().at(SignInProvider::Qsdk).id = "77"; // a publisher's player isn't a guest
    // A list with a single server leaves nothing to change to, which takes mButtonServer away.
    putStore("C01030.server_list", json("[{}]"));
    pushFeatureScene("VeskInfoScene");
    settle();
    EXPECT_TRUE(shown("mButtonReset"));
    EXPECT_FALSE(shown("mButtonFacebookLogin"));
    EXPECT_FALSE(shown("mButtonGameCenterLogin"));
    EXPECT_FALSE(shown("mButtonServer"));
    back();
    // In this mode the Facebook popup opens with the scene, without a tap.
    pushFeatureScene("VeskInfoScene", {.mode = VeskInfoScene::kLinkAccount});
    settle();
    EXPECT_TRUE(shown("VeskInfoFacebookPopup"));
}

TEST_F(PlayerInfoTest, AGuestChangesTheGalaxyFromTheTitle)
{
    open("VeskInfoScene");
    // Another galaxy is reached by way of the terms and the sign-in. A guest has to confirm once
    // more before the servers are listed.
    tap("mButtonServer");
    ASSERT_TRUE(waitUntil([this] { return shown("VeskTos"); }));
    wait(1);
    tap("VeskTos/onButton0Clicked");
    ASSERT_TRUE(waitUntil([this] { return shown("VeskTitleSignInPopup"); }));
    tap("mButtonGuestSelect");
    tap("Popup2Full/mButton1");
    EXPECT_TRUE(waitUntil([this] { return shown("VeskTitleServerPopup"); }));
}

TEST_F(PlayerInfoTest, OptionsHoldOnlyOnceConfirmedAndSurviveAFailedRequest)
{
    enterHub();
    settings().setText("option_bgm", "0");
    open("VeskInfoMyInfoOptionPopup");
    tap("mButtonBgmOn");
    tap("VeskInfoMyInfoOptionPopup/mLinkButton4");
    EXPECT_EQ(desktopPhone().callsOf("javaOpenUrl").size(), 1u);
    // Leaving with back throws the choice away: the music was switched on above, yet the setting
    // stays "0".
    back();
    EXPECT_EQ(settings().text("option_bgm"), "0");

    // With A01600 refused the popup has only the stored settings to go by, so the music still
    // shows as off.
    server.refuse("A01600", "105");
    tap("onButtonOptionClicked");
    settle();
    back();
    EXPECT_TRUE(find<Button>("mButtonBgmOff")->isHighlighted());
    tap("mButtonNotificationOff");
    // Closing by the popup's own button is what confirms, unlike back: it sends A01700 and stores
    // the options.
    tap("VeskInfoMyInfoOptionPopup/onCloseClicked");
    const PracticeRequest saved = server.last("A01700");
    std::string sent;
    for (const char* field : {"push_attack", "push_ap", "sound_effact", "sound_back", "receive_msg"})
        sent += saved.text(field);
    // In the order of the fields above: both push fields 0, effects 1, music 0, messages 0.
    EXPECT_EQ(sent, "00100");
    // Loading again shows that the options were written out and don't just live in memory.
    settings().load();
    EXPECT_EQ(
        list(settings().text("option_bgm"), settings().text("option_effect"), settings().text("option_notification")),
        list("0", "1", "0"));
    EXPECT_FALSE(shown("VeskInfoMyInfoOptionPopup"));
}

TEST_F(PlayerInfoTest, OnlyNameAndLevelResetTheEmpire)
{
    open("VeskInfoMyInfoResetPopup");
    const std::string level = store("info.level.cur").text();
    // Empties the field before typing, so that one attempt never adds to the last, and tells
    // whether the confirm button has come alive.
    const auto unlocks = [&](const std::string& words) {
        find<TextField>("mEditBox")->setText("");
        tap("mEditBox");
        type(words);
        return find<Button>("mButtonConfirm")->isEnabled();
    };
    // Name and level are joined with nothing between them: at level 12 it would be "Carrow12".
    EXPECT_TRUE(unlocks("Carrow" + level));
    // Case, an extra space and a missing level each keep the button locked.
    for (const std::string& wrong : {"carrow" + level, "Carrow " + level, std::string("Carrow")})
        EXPECT_FALSE(unlocks(wrong)) << wrong;
    // Even with the right words typed, leaving by back must send no reset.
    unlocks("Carrow" + level);
    back();
    EXPECT_EQ(server.count("A01110"), 0);

    tap("onButtonDropoutClicked");
    unlocks("Carrow" + level);
    server.fail("A01110"); // after the galaxy has done it
    tap("mButtonConfirm");
    // The client sees only a failed reply and can't tell whether the reset took place, so it has
    // to return to the title.
    EXPECT_TRUE(waitUntil([&] { return find("VeskTitle"); })) << "the player goes on in an empire that is gone";
    // False means that there was no account left under 1001 to remove.
    EXPECT_FALSE(server.world().accounts().evict(1001)) << "it was somebody's still";
}

TEST_F(PlayerInfoTest, ReportsTellHowAttacksEndedAndLeadToRevenge)
{
    server.change("A10100", [](Json::Value& body) {
        Json::Value& reports = body["data"]["report_list"];
        reports.resize(2);
        // Result 100 is a lost defence, 101 below a successful one.
        reports[0]["result"] = json(R"({"result": 100, "gold": 1234567})");
        // Decodes to "%s Hive". The name must be shown as it is and never serve as a format
        // string.
        reports[0]["e_name"] = "%25s%20Hive";
        reports[0]["e_level"] = 7;
        // The report lies 500 ahead of the reply's own clock, so its age is negative. It still
        // reads as "just now".
        reports[0]["time"] = body["info"]["time"].asInt64() + 500;
        reports[1]["result"] = json(R"({"result": 101, "warPoint": 9})");
    });
    open("VeskInfoDefense");
    const auto rows = rowsOf("VeskInfoDefense");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(textIn(rows[0], "mResult"), term("defense_fail"));
    EXPECT_EQ(textIn(rows[0], "mGold"), "1,234,567");
    EXPECT_EQ(textIn(rows[0], "mFrom"), "%s Hive(Lv. 7)");
    EXPECT_EQ(textIn(rows[0], "mTime"), term("time_just"));
    EXPECT_TRUE(findNamed(rows[0], "mNewImg")->isVisible());
    EXPECT_EQ(textIn(rows[1], "mResult"), term("defense_success"));
    EXPECT_FALSE(findNamed(rows[1], "mNewImg")->isVisible());
    // This result brings no gold, only war points, so the group of resources stays hidden.
    EXPECT_FALSE(findNamed(rows[1], "mResGroup")->isVisible());

    // Revenge has to aim at the attacker of the row that was tapped, here index 1 in the stored
    // list.
    tap(findNamed(rows[1], "onAttackButtonClicked"));
    EXPECT_EQ(server.last("A07000").text("tid"), store("C10100.report_list.1.e_id").text());
    back();
    EXPECT_FALSE(find("VeskWarSituationRoom"));

    // Covering the scene and coming back must neither empty the list nor add its rows a second
    // time.
    pushFeatureScene("VeskMailBoxScene");
    settle();
    director().pop();
    settle();
    EXPECT_EQ(rowsOf("VeskInfoDefense").size(), 2u) << "back from under another scene";

    // The same revenge is tried twice: during the truce it ends in a message, and once the war
    // runs it leads into a fight.
    warSchedule().skipTo(veteran(), kWarRests);
    tap("onAttackButtonClicked");
    tap("onButtonWarStartClicked");
    EXPECT_TRUE(says("The races keep a truce."));
    tap("Popup1Full/mButton0");
    warSchedule().skipTo(veteran(), kWarRuns);
    fightUntil("VeskWarGoingRegion");
}

TEST_F(PlayerInfoTest, ThePlayerStandsBelowARankingThatDoesNotReachThatFar)
{
    const struct {
        int ownRank;
        size_t rows;
        const char* lastRank;
    } cases[] = {{0, 3, "1000+"}, {1500, 3, "1500"}, {2, 2, "-"}};
    // The list has two entries. Ranks 0 and 1500 lie outside it, so a third row is added for the
    // player, with "1000+" for 0. Rank 2 lies inside: nothing is added, and the last row is the
    // empty entry with "-".
    enterHub();
    for (const auto& [ownRank, count, lastRank] : cases) {
        Json::Value data = json(R"({"rank_list": [{"R": 1, "N": "a%20b", "A": "12345678", "W": 4, "P": 2}, {}]})");
        data["step"] = ownRank;
        server.reply("A07600", data);
        pushFeatureScene("VeskInfoScene");
        tap("mTab3");
        const auto rows = rowsOf("VeskInfoRank");
        ASSERT_EQ(rows.size(), count) << ownRank;
        // Names in the ranking are shown undecoded, unlike those in the reports, while points
        // given as text still get their separators.
        EXPECT_EQ(list(textIn(rows[0], "mName"), textIn(rows[0], "mPoint"), textIn(rows[0], "mWin")),
                  list("a%20b", "12,345,678", "4  won"));
        EXPECT_EQ(textIn(rows.back(), "mRank"), lastRank);
        back();
    }
}
