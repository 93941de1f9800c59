/*
 * Follows the versus event through its stages: joining a side, the contest with its clocks,
 * rankings and rewards, the result and the help pages. Most tests tap through the popups and count
 * the requests, since asking twice or not at all is what they guard against. Some replace a single
 * answer to get exact figures or a broken file. The last test leaves the screens out and puts its
 * questions to the practice galaxy directly.
 */
#include "versus/VersusEvent.h"
#include "core/Pictures.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/world/Request.h"
#include "practice/world/Versus.h"
#include "tests/support/Game.h"

namespace
{
// Has to match the name the game asks for exactly, since both the replaced answers and the counts
// go by it.
const std::string kBoard = "vsevent-global-real+-+eng.tsv";

class VersusEventTest : public GameTest
{
protected:
    /// With these figures in place of the galaxy's.
    void openWith(const std::string& event)
    {
        // Set before the screen opens, because opening asks for it. Fields left out of the event
        // are simply absent, which the contest test uses.
        server.reply("A02320", json("{\"vsevent\": {" + event + "}}"));
        open("VeskVSEventStatus");
    }

    /// A letter for each row of rewards: "o" can be claimed, "x" has been, "-" neither.
    std::string claims() const
    {
        std::string claims;
        for (Node* row : find<ScrollView>("mRewardScroll")->container()->children()) {
            const auto* button = dynamic_cast<Button*>(findNamed(row, "mGetReward"));
            // An enabled button decides first; only a disabled one is told apart by its title. So
            // \"xo--\" means the first is taken, the second is ready and two are not reached.
            claims += button->isEnabled() ? 'o' : button->title() == term("vsevent_reward_complete") ? 'x' : '-';
        }
        return claims;
    }
};
} // namespace

TEST_F(VersusEventTest, ASideIsJoinedDuringTheEntry)
{
    open("VeskVSEventPopup");
    EXPECT_FALSE(find<Button>("mTitleButton1")->isEnabled());
    EXPECT_FALSE(shown("mMyInfoNode"));
    EXPECT_FALSE(shown("mSidePointNode0"));
    server.newRequests();
    tap("mSideJoinButton0");
    EXPECT_TRUE(says("Join the Moon Guard"));
    // Declining must send nothing: the requests compared below are counted from before this first
    // question.
    back();
    tap("mSideJoinButton1");
    EXPECT_TRUE(says("Join the Sun Legion"));
    tap("Popup2Full/mButton0");
    settle();
    tap("mConfirmButton");
    EXPECT_EQ(server.newRequests(), (Requests{"A02321", "A02320"}));
    EXPECT_TRUE(shown("mSideJoinIcon1"));
    EXPECT_TRUE(shown("mJoinCompleteNode"));
    EXPECT_FALSE(shown("mSideJoinIcon0"));
    EXPECT_FALSE(shown("mSideJoinButton0"));
    // Buttons and icons count the sides from 0, the stored side from 1.
    EXPECT_EQ(store("C01200.vsevent.side").integer(), 2);
}

TEST_F(VersusEventTest, TheHubKnowsOfAChoiceWhoseAnswerGotLost)
{
    open("VeskVSEventPopup");
    // Only the answer to the joining fails, so the game cannot tell from it whether the choice has
    // counted.
    server.fail("A02321");
    tap("mSideJoinButton0");
    tap("Popup2Full/mButton0");
    settle();
    EXPECT_FALSE(shown("VeskVSEventPopup")) << "a lost answer closes it";
    EXPECT_FALSE(says(term("main_versus1"))) << "nobody picks a side twice";
}

TEST_F(VersusEventTest, TheContestShowsItsFiguresAndTimeRunsOnEveryTab)
{
    openWith(R"("status": 2, "side": 1, "srank": 1200, "left": 3730, "f_left": 50, "num_1": 3, "num_2": 1,
                "score_1": 5, "score_2": 7000, "rate_2": 110)");
    // The percentages come from the numbers of members, 3 of 4 and 1 of 4. The leading side goes
    // by score instead, so side 1 shows the winner's animation with 7,000 against 5.
    EXPECT_EQ(texts("mSidePercent0", "mSidePercent1", "mSidePoint1"), list("75.00%", "25.00%", "7,000"));
    // The overall rank is missing from the answer and shows as a dash.
    EXPECT_EQ(texts("mTotalRankingCur", "mSideRankingCur"), list("-", "1,200"));
    EXPECT_EQ(text("mDesc"), term("desc_vsevent_progress"));
    EXPECT_TRUE(shown("mSideWinAniNode1"));
    EXPECT_FALSE(shown("mSideWinAniNode0"));
    EXPECT_FALSE(shown("mFeverTimeNode"));
    // 3730 seconds are 01:02:10, so this is reached after ten seconds.
    ASSERT_TRUE(waitUntil([&] { return text("mLeftTime") == "01:02:00"; }));
    tap("mTitleButton0");
    const int left = versus::figure("left");
    wait(3);
    EXPECT_EQ(versus::figure("left"), left - 3);
    // Without a fever its clock stands still while the main one runs on.
    EXPECT_EQ(versus::figure("f_left"), 50);

    back();
    // Both clocks run out during the wait and must stop at zero. With no members given the share
    // is 0.00%, and with no side the description says so.
    openWith(R"("status": 2, "fever": 1, "left": 1, "f_left": 1)");
    wait(3);
    EXPECT_EQ(texts("mLeftTime", "mFeverTime", "mSidePercent0", "mSidePointRate0", "mDesc"),
              list("00:00:00", "00:00:00", "0.00%", "", term("vsevent_none_group")));
}

TEST_F(VersusEventTest, EachRankingIsFetchedOnceAndANameOpensItsProfile)
{
    open("VeskVSEventStatus");
    server.newRequests();
    for (const char* button :
         {"mTitleButton1", "mTitleButton3", "mTitleButton1", "mRankingTab1", "mRankingTab0", "mRankingTab1"})
        tap(button);
    // Six taps move between two rankings, and each is asked for only on its first showing.
    EXPECT_EQ(server.newRequests(), (Requests{"A02322", "A02322"}));
    EXPECT_EQ(server.last("A02322").number("side"), 1);
    EXPECT_TRUE(shown("mRankingScroll/mMyBack"));
    tap("onNameButtonClicked");
    EXPECT_EQ(server.last("A01300").number("tid"), store("C02322_side.rank_list.0.E").number());
    EXPECT_TRUE(shown("VeskChatUserInfoPopup"));
}

TEST_F(VersusEventTest, PointRewardsAreClaimedInTheirOrder)
{
    open("VeskVSEventReward");
    EXPECT_EQ(claims(), "o---");
    tap("mGetReward");
    EXPECT_TRUE(says(term("result_vsevent_point")));
    tap("mConfirmButton");
    EXPECT_EQ(claims(), "xo--");
    tap("mRewardTab1");
    EXPECT_TRUE(says("11~100"));
    EXPECT_FALSE(shown("mGetReward"));
    // The score is set to exactly what the second reward needs; the two after it must stay closed.
    setStore(versus::kStored + ".score", 500);
    tap("mRewardTab0");
    EXPECT_EQ(claims(), "xo--") << "just enough";
}

TEST_F(VersusEventTest, AWinnerCollectsBothRankingsAlsoWhenThePopupWasClosedBetweenThem)
{
    open("VersusResult");
    EXPECT_TRUE(says(term("result_vsevent_win")));
    tap("mConfirmButton");
    EXPECT_TRUE(says("Rank 1 overall"));
    back(); // takes the event's popup from under the reward
    tap("mConfirmButton");
    // The popup was gone, so the second ranking has not been asked for yet.
    EXPECT_EQ(server.count("A02325"), 0);

    tap("mNotifyVSEvent");
    tap("mConfirmButton");
    EXPECT_TRUE(says("Rank 1 among the winners"));
    EXPECT_TRUE(shown("mSideWinIcon0"));
    EXPECT_FALSE(shown("mSideWinIcon1"));
    tap("mConfirmButton");
    // One request for each ranking: coming back through the hub does not collect the overall
    // reward again.
    EXPECT_EQ(server.count("A02324") + server.count("A02325"), 2);
}

TEST_F(VersusEventTest, OnlyAGoodBoardAndGoodPicturesAreKept)
{
    server.send(kBoard, "<html>Welcome to the hotel</html>");
    server.send("versus1.jpg", "<html>Gone</html>");
    open("VersusHelp");
    EXPECT_FALSE(shown("mHelpNode"));
    EXPECT_TRUE(shown("mNoHelp"));

    // The real board is served from here on, while the broken first picture stays in place.
    server.forget(kBoard);
    for (int visit = 0; visit < 2; ++visit) {
        settings().setText("vsevent_help_0.jpg", "http://a.b/older.jpg"); // the other one is fetched once all the same
        tap("mTitleButton3");
        tap("mTitleButton2");
        EXPECT_TRUE(says("Choose a side"));
    }
    // One bad and one good board: the good one is kept, so the second visit does not ask again.
    // The broken picture is not kept and is asked for on both visits, the good one only once.
    EXPECT_EQ(server.count(kBoard), 2);
    EXPECT_EQ(server.count("versus1.jpg"), 2);
    EXPECT_EQ(server.count("versus2.jpg"), 1);
    EXPECT_FALSE(pictures::isKept("vsevent_help_0.jpg"));
}

TEST_F(VersusEventTest, HelpThatComesLateStaysOffTheNextPage)
{
    open("VeskVSEventStatus");
    // press does not wait, so the page changes while the board is still on its way; settle() then
    // lets it arrive.
    press(runningScene(), "mTitleButton2");
    press(runningScene(), "mTitleButton3"); // before the board arrives
    settle();
    EXPECT_FALSE(shown("mHelpNode"));
}

TEST_F(VersusEventTest, TheBoardLeadsToNoLocalFile)
{
    server.send(kBoard, "title\t\nA\tfile:///etc/passwd\ta\tGo\tfile:///x\nB\tnone\tb\tGo\thttps://b\nC\tc\tc\tc\tc\n");
    open("VersusHelp");
    tap("mLinkButton");
    tap("mHelpTab1");
    tap("mLinkButton");
    // Of the two links tapped only the one with a web address is opened.
    EXPECT_EQ(desktopPhone().callsOf("javaOpenUrl").size(), 1u);
    EXPECT_EQ(server.count("passwd"), 0);
}

TEST_F(VersusEventTest, TheGalaxyCountsBattlesAndStartsEachRoundAfresh)
{
    Empire& empire = *server.world().empire(1001);
    const auto ask = [&](const std::string& id) {
        // Returned by value, so the event outlives the answer it was parsed from.
        return json(server.world().answer(readRequest("/x.php?eid=1001&rc=" + id)))["data"]["vsevent"];
    };
    skipVersusTo(empire, versus::kContest, 2);
    ask("A17002");
    EXPECT_GE(ask("A02320")["score"].asInt(), 100);
    // 85 minutes lead from the contest into the entry of the next round, where neither the side
    // nor the score may remain.
    serverTime += 85 * 60;
    const Json::Value next = ask("A02320");
    EXPECT_EQ(next["status"].asInt(), versus::kEntry);
    EXPECT_EQ(next["side"].asInt() + next["score"].asInt(), 0);
}
