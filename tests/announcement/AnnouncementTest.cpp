/*
 * Checks the announcement board from its text to its popup. The first test reads board text alone;
 * the others sign in to a practice server, enter the main scene and look at what is shown and
 * which files were fetched. The fixture records the name of each announcement file the server
 * answers for, so a test can tell a fresh transfer from a kept copy.
 */
#include "announcement/VeskAnnouncement5.h"
#include "core/News.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskMainScene.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/support/Game.h"

namespace
{
const std::string kBoard = "announce-global-real+-+eng.tsv";

class AnnouncementTest : public GameTest
{
protected:
    // The bonus is taken out before signing in, as the sign-in reply would carry it. The recorder
    // is set afterwards, so the list begins with what entering the scene fetches.
    AnnouncementTest()
    {
        // No bonus waits, whose popup would follow the board.
        server.change("A01200", [](Json::Value& reply) { reply["data"].removeMember("bonus"); });
        signIn();
        server.everyAnswer = [this](const PracticeRequest& request, HttpResponse&) {
            if (request.path.starts_with("/announcement/"))
                fetched.push_back(request.path.substr(request.path.rfind('/') + 1));
        };
    }
    // The recorder writes to fetched, which is destroyed before the base class, so it is taken off
    // first.
    ~AnnouncementTest() override { server.everyAnswer = nullptr; }

    void enterAfterSignIn()
    {
        // Set again each time, so that a test which enters repeatedly gets a first entry on every
        // round.
        VeskGameMain::mbIsFirstEnter = true;
        director().replace(create<VeskMainScene>());
        wait(2);
    }

    std::vector<std::string> fetched;
};
} // namespace

TEST(BoardTextTest, RowsAndPieces)
{
    for (const std::string end : {"\n", "\r\n"}) {
        // Five lines end up as three rows at most one per entry: the heading gives none, and a row
        // with nothing but a title still counts. Each <br> becomes a line break, and both kinds of
        // line end read alike.
        const auto rows = readBoard("title\timage" + end + "A<br>B\ti\t\tx<br>y\tGo\thttp://a" + end +
                                    "C\ti\tz\tGo\tblank" + end + "D" + end);
        ASSERT_EQ(rows.size(), 3u);
        EXPECT_EQ(rows[0].title + rows[0].body + rows[0].linkUrl, "A\nBx\nyhttp://a");
        EXPECT_TRUE(rows[0].hasLink());
        EXPECT_FALSE(rows[1].hasLink());
        EXPECT_FALSE(rows[2].hasLink());
    }
    std::string many;
    // Well over the limit: only twenty rows are kept.
    for (int i = 0; i < 25; ++i)
        many += "a\tb\tc\td\te\n";
    EXPECT_EQ(readBoard(many).size(), 20u);

    using Pieces = std::vector<BoardPiece>;
    // Braces mark a piece. Neighbouring marks leave no empty piece between them, and doubled
    // braces count as one pair.
    EXPECT_EQ(boardPieces("a{b}c"), (Pieces{{"a"}, {"b", true}, {"c"}}));
    EXPECT_EQ(boardPieces("{a}{b}"), (Pieces{{"a", true}, {"b", true}}));
    EXPECT_EQ(boardPieces("a{{b}}c"), (Pieces{{"a"}, {"b", true}, {"c"}}));
}

TEST_F(AnnouncementTest, OpensAtTheFirstEntryAndFetchesEverythingOnce)
{
    enterAfterSignIn();
    ASSERT_TRUE(says("Good to have you aboard"));
    EXPECT_TRUE(find<VeskAnnouncement5>("VeskAnnouncement5")->mbFirstBoard);
    EXPECT_FALSE(shown("mLinkButton"));
    // The first entry has no link, so the second is chosen before the link button is pressed.
    tap(find<ScrollView>("mTitleScroll")->container()->children()[1]->children()[0]);
    tap("mLinkButton");
    EXPECT_EQ(desktopPhone().callsOf("javaOpenUrl").size(), 1u);
    tap("mButton0");

    tap("mNotifyAnnouncement");
    EXPECT_FALSE(find<VeskAnnouncement5>("VeskAnnouncement5")->mbFirstBoard);
    EXPECT_TRUE(says("Good to have you aboard"));
    // One board and two pictures for two openings: the second one fetches nothing.
    EXPECT_EQ(fetched, (std::vector<std::string>{kBoard, "welcome.jpg", "war.jpg"}));
}

TEST_F(AnnouncementTest, FollowsANewLevelThatTheSignInHasBrought)
{
    // The pending level has its popup first; the board follows only when that one is closed.
    putStore("info.level_up.cur", 35);
    news().awaitNotices();
    enterAfterSignIn();
    EXPECT_TRUE(shown("VeskLevelupColonyPopup"));
    EXPECT_FALSE(shown("VeskAnnouncement5"));
    back();
    settle();
    EXPECT_TRUE(says("Good to have you aboard"));
}

TEST_F(AnnouncementTest, ComesInThePlayersLanguageWhereThereIsOne)
{
    for (const auto& [language, suffix] : {std::pair(4, "jpn"), {5, "eng"}, {1, "kor"}}) {
        session().languageIndex = language;
        // Cleared so that the first name is the board of this round's language.
        fetched.clear();
        enterAfterSignIn();
        EXPECT_EQ(fetched.at(0), std::string("announce-global-real+-+") + suffix + ".tsv");
    }
}

TEST_F(AnnouncementTest, AnErrorPageIsNoBoardAndNoPictureAndTheNextPressTriesAgain)
{
    // The text holds a heading and a tab like a real board, yet must not be taken for one.
    server.send(kBoard, "<html>title\t</html>");
    enterAfterSignIn();
    EXPECT_FALSE(popups().hasPopup());

    server.forget(kBoard);
    server.fail("war.jpg");
    // The failed board was transfer 1. The first press fetches the board and both pictures, which
    // makes 4, and the second only the picture that failed, which makes 5.
    for (const int transfers : {4, 5}) { // only the missing picture is fetched again
        tap("mNotifyAnnouncement");
        EXPECT_TRUE(says("Good to have you aboard"));
        EXPECT_EQ(std::ssize(fetched), transfers);
        back();
    }
}

TEST_F(AnnouncementTest, WithoutItsHostTheGameGoesOn)
{
    server.script(kBoard, [](const PracticeRequest&, HttpResponse& response) { response = {.hostUnknown = true}; });
    enterAfterSignIn();
    tap("mNotifyAnnouncement");
    EXPECT_FALSE(popups().hasPopup());
    // Entering asks once and the press asks again, and neither failure raises a popup.
    EXPECT_EQ(fetched, (std::vector<std::string>{kBoard, kBoard}));
}

TEST_F(AnnouncementTest, ALateBoardOnlyLightsItsNotice)
{
    // The board fails on entry so that no copy is kept, and the press below has to fetch it.
    server.fail(kBoard);
    enterAfterSignIn();
    server.forget(kBoard);
    press(runningScene(), "onNotifyAnnouncementClicked");
    press(runningScene(), "mMenuAlly"); // before it arrives
    settle();
    EXPECT_TRUE(shown("VeskFriendPopup"));
    EXPECT_FALSE(shown("VeskAnnouncement5"));
    // Another popup is open when the board arrives, so the notice lights up instead of the board
    // opening.
    EXPECT_TRUE(find("mNotifyAnnouncementNotice")->isVisible());
}
