/*
 * Plays the tutorial missions as a player would and checks where the guide's arrow points, which
 * popup stands open and which requests reach the test server. A test changes the empire in the
 * server's world, lets the client hear of it with the next news, then taps its way on. begin()
 * puts a mission in place, raise() does what a building mission asks for, and hearNews() brings
 * the result to the client. chainEnds is shared by them and tells whether the row of notices has
 * come to its end.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/HttpGet.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Application.h"
#include "mission/VeskTutorialMission.h"
#include "tabView/TabView.h"
#include "tests/support/Game.h"

namespace
{
class TutorialMissionTest : public GameTest
{
protected:
    TutorialMissionTest() { enterHub(); }

    // The reference leads into the server's world, not into the client's store. The client learns
    // of a change with a later reply, which is why raise() is followed by hearNews() in the tests.
    Empire& empire() { return *server.world().empire(1001); }

    /// Any request brings the galaxy's news, and its notices follow.
    void hearNews()
    {
        // Set before the request goes out, so that the end of the notices which this reply brings
        // is counted too.
        news().setPostProcessCallback({&session(), [this] { ++chainEnds; }});
        HttpGet::getInstance()->send("A01120", gameAddress("/"), {&session(), [](const Reply&) {}});
        settle();
    }

    /// A newcomer's home: a mine and a power plant of the first level.
    void begin(int mission)
    {
        empire()["planets"][0]["levels"] = json("[1, 0, 1, 0, 0, 1, 0]");
        empire().info()["tutorial_mission"]["id"] = mission;
        hearNews();
        features::refreshHubNotices();
        // The news above may have ended a chain of notices already; from here on a test counts
        // what its own steps cause.
        chainEnds = 0;
    }

    void raise(int building)
    {
        // A reference, so that the new level is written back into the world. After begin(),
        // raise(0) turns level 1 into 2 and raise(1) turns 0 into 1, a new building.
        Json::Value& level = empire()["planets"][0]["levels"][building];
        level = level.asInt() + 1;
    }

    void readSpeech()
    {
        // The limit of nine pages keeps a speech that never ends from hanging the test; the checks
        // after it fail instead.
        for (int page = 0; page < 9 && tutorial().hasTutorialMissionMent(); ++page) {
            tapAt({500, 300});
            wait(1.5f);
        }
    }

    // How often the news' post-process callback has run since begin(): 0 while a notice still
    // waits for the player, 1 once the row is through.
    int chainEnds = 0;
};
} // namespace

TEST_F(TutorialMissionTest, IsReadDoneAndClaimedAndTheNextOneFollows)
{
    begin(1001);
    tap("mNotifyTutorialMission");
    readSpeech();
    EXPECT_TRUE(says("(0/1)"));
    EXPECT_FALSE(shown("mCompleted"));
    tap("onButton0Clicked");
    // Accepting the mission makes the arrow point at the first step towards it, the button to the
    // planets, where the building can be raised.
    EXPECT_EQ(tutorial().arrowHolder(), find("mButtonPlanetlist"));

    raise(0);
    hearNews();
    EXPECT_TRUE(shown("mCompleted"));
    EXPECT_FALSE(tutorial().hasTutorialMissionArrow());
    // Five seconds without a touch: a finished mission must not send its claim by itself, so the
    // count of A08100 stays 0.
    wait(5);
    EXPECT_EQ(server.count("A08100"), 0) << "the player claims it";
    tap("onButton0Clicked");
    settle();
    EXPECT_EQ(server.last("A08100").number("id"), 1001);
    EXPECT_EQ(text("VeskTutorialMissionRewardPopup/mNum1"), "6,000");
    // The reward popup is still open, so the notices are not over. The tap that closes it ends the
    // chain, and the count becomes 1.
    EXPECT_EQ(chainEnds, 0);
    tap("onButton0Clicked");
    EXPECT_EQ(chainEnds, 1);
    EXPECT_EQ(tutorial().currentMissionId(), 1002);
    ASSERT_TRUE(shown("VeskTutorialMissionInfoPopup")) << "the hub announces the next one at once";
    tap("onButton0Clicked");
    EXPECT_FALSE(tutorial().guidePaused);

    // Leaving the hub and coming back must not announce mission 1002 a second time.
    tap("mButtonPlanetlist");
    tap("mHome");
    EXPECT_FALSE(shown("VeskTutorialMissionInfoPopup"));
}

// The mission is told in the hero menu here, outside the hub. The arrow has to lead home first and
// then on to the planets, with neither the popup nor the speech repeated on arrival.
TEST_F(TutorialMissionTest, ToldElsewhereItLeadsToTheHubWhichDoesNotTellItAgain)
{
    begin(1001);
    tap("mMenuHero");
    tutorial().showTutorialMissionPopup(nullptr);
    settle();
    tap("onButton0Clicked");
    EXPECT_EQ(tutorial().arrowHolder(), find("mHome"));
    tap("mHome");
    EXPECT_FALSE(shown("VeskTutorialMissionInfoPopup") || tutorial().hasTutorialMissionMent());
    EXPECT_EQ(tutorial().arrowHolder(), find("mButtonPlanetlist"));
}

TEST_F(TutorialMissionTest, WhatWasDoneEarlyIsClaimedInARow)
{
    empire().info()["level"]["cur"] = 2;
    empire().info()["level"]["fame"] = 0;
    begin(1001);
    // These three raises finish missions 1001, 1002 and 1003 before the first is claimed, so the
    // id has to move on to 1004 by claims alone.
    for (const int building : {0, 1, 2})
        raise(building);
    hearNews();
    bool isLevelTold = false;
    for (int presses = 0; presses < 9 && tutorial().currentMissionId() != 1004; ++presses) {
        // Looked at before back() closes the popup, and kept with |= because the level-up may show
        // at any press of the row.
        isLevelTold |= shown("VeskLevelupColonyPopup");
        back();
        settle();
    }
    EXPECT_TRUE(isLevelTold) << "in between";
    // The id is 1004 while the reward of 1003 is still on the screen: the mission moves on with
    // the answer to the claim, not with the closing of the popup.
    EXPECT_TRUE(shown("VeskTutorialMissionRewardPopup"));
}

TEST_F(TutorialMissionTest, TheFormationIsSeenBeforeItsTaskIsDone)
{
    begin(1017);
    open("VeskFleetScene");
    tap(TabView::active()->getTabButton(1));
    // The popup must not come with the tap on the tab itself, or it would cover the formation at
    // once. It has to follow within three seconds.
    EXPECT_FALSE(shown("VeskTutorialMissionInfoPopup"));
    EXPECT_TRUE(waitUntil([this] { return shown("VeskTutorialMissionInfoPopup"); }, 3));
}

TEST_F(TutorialMissionTest, OneWhoseOrderWasLostIsToldWithTheBalance)
{
    begin(1001);
    tap("mNotifyTutorialMission");
    readSpeech();
    tap("onButton0Clicked");
    // The news page fails from here on, so the finished building cannot be heard of through it.
    server.fail("A01120");
    raise(0);
    hearNews();
    tap("Popup1Full/mButton0");
    EXPECT_TRUE(waitUntil([this] { return shown("mCompleted"); }, 30));
    // The last request is A01200, which shows that completion was learnt from that page and not
    // from a repeated A01120.
    EXPECT_EQ(server.newRequests().back(), "A01200");
}

TEST_F(TutorialMissionTest, TheMenuMovesTheCardThatTheArrowPointsAtIntoSight)
{
    auto* menu = find<ScrollView>("mScrollViewCenter");
    // Starts at the other end of the menu. If it stood at 0 already, the check of the offset at
    // the end would prove nothing.
    menu->setOffset(menu->lowestOffset());
    begin(1019);
    tap("mNotifyTutorialMission");
    tap("onButton0Clicked");
    wait(1);
    EXPECT_EQ(tutorial().arrowHolder(), find("mExplore"));
    EXPECT_FLOAT_EQ(menu->offset().x, 0);
}

TEST_F(TutorialMissionTest, TheMenuAlsoDoesSoWhenTheWindowBecomesNarrower)
{
    begin(1015);
    setStore("ntf.gift", 0); // else the parts in the mailbox come first
    tap("mNotifyTutorialMission");
    readSpeech();
    wait(1);
    // The arrow must point at the card before the window shrinks; otherwise the resize would test
    // nothing.
    ASSERT_EQ(tutorial().arrowHolder(), find("mMenuTron"));
    engine().resize({960, 640});
    wait(2);
    // Compares the reason with an empty text, so that a failure prints what keeps the button from
    // being touched.
    EXPECT_EQ(whyUntouchable(find("mMenuTron")), "");
}

TEST_F(TutorialMissionTest, WhoHasLostAllShipsOpensTheMailBeforeBuildingOthers)
{
    // An entry that is no object holds no fleet and is left alone, since JsonCpp would turn a null
    // entry into an object on writing a field. The fleets stay, but with no ships in them.
    for (Json::Value& fleet : empire()["fleets"]["slots"])
        if (fleet.isObject())
            fleet["number"] = 0;
    begin(1009);
    tap("mNotifyTutorialMission");
    readSpeech();
    EXPECT_EQ(tutorial().arrowHolder(), find("mMenuMailBox"));
}

TEST_F(TutorialMissionTest, ItLeadsToTheChapterThatTheCampaignHasReached)
{
    begin(1019);
    tap("mNotifyTutorialMission");
    tap("onButton0Clicked");
    // Each tap on the arrow's holder brings up the next one. The name is asserted first, because a
    // tap on a wrong button would lead the rest of the loop astray.
    for (const char* next : {"mExplore", "mTutorialTarget", "mPointButton"}) {
        ASSERT_EQ(tutorial().arrowHolder()->name(), next);
        tap(tutorial().arrowHolder());
    }
}

TEST_F(TutorialMissionTest, ARefusedClaimEndsTheNoticesAndTheHubOffersItAgain)
{
    begin(1003);
    raise(1);
    hearNews();
    server.refuse("A08100", "101");
    tap("onButton0Clicked");
    settle();
    tap("Popup1Full/mButton0");
    // A refused claim has to end the chain as well; otherwise whatever waits for the notices would
    // wait on. The mission stays claimable, so the arrow moves to the hub's sign for a finished
    // mission.
    EXPECT_EQ(chainEnds, 1);
    EXPECT_TRUE(tutorial().hasTutorialMissionArrow());
    EXPECT_EQ(tutorial().arrowHolder(), find("mNotifyTutorialMissionComplete"));

    // Lifts the refusal, so that the second claim can go through and lead on to mission 1004.
    server.forget("A08100");
    tap("mNotifyTutorialMission");
    back(); // claims, as a tap does
    settle();
    tap("VeskTutorialMissionRewardPopup/mButton0");
    EXPECT_EQ(tutorial().currentMissionId(), 1004);
    EXPECT_TRUE(tutorial().hasTutorialMissionMent());
}

TEST_F(TutorialMissionTest, AfterARefusedListOrClaimTheArrowStillShowsTheWay)
{
    empire().info()["level"]["cur"] = 5;
    empire().info()["level"]["fame"] = 0;
    begin(1150);
    readSpeech();
    // Asks for the holder only while there is an arrow, and gives a readable word for a failed
    // check when there is none.
    const auto pointedAt = [] {
        return tutorial().hasTutorialMissionArrow() ? tutorial().arrowHolder()->name() : "nothing";
    };
    // turnAway() refuses a single request: the same button works at the next tap. That differs
    // from refuse(), which lasts until forget().
    const auto turnAway = [this](const char* id, const std::string& button) {
        server.turnAway(id);
        tap(button);
        tap("Popup1Full/mButton0");
    };
    turnAway("A08000", "onNotifyMissionClicked");
    EXPECT_EQ(pointedAt(), "mNotifyMissionComplete");
    tap("onNotifyMissionClicked");
    turnAway("A08100", "mGetReward");
    EXPECT_EQ(pointedAt(), "mGetReward");
    tap("mGetReward");
    turnAway("A08000", "VeskMissionRewardPopup/mConfirmButton");
    EXPECT_EQ(pointedAt(), "mTab3Complete") << "more is waiting there";
}

TEST_F(TutorialMissionTest, ItLeadsOutOfAWindowBeforeItSpeaksOfWhatLiesBeneath)
{
    empire().info()["level"]["cur"] = 5;
    empire().info()["level"]["fame"] = 0;
    // The window is open before the mission starts, so its speech concerns something that is
    // covered. The arrow first points at the window's close button, and the speech waits until the
    // window is gone.
    open("VeskFriendPopup");
    begin(1150);
    wait(7);
    EXPECT_EQ(tutorial().arrowHolder(), find("VeskFriendPopup/onCloseClicked"));
    EXPECT_FALSE(tutorial().hasTutorialMissionMent());
    tap("VeskFriendPopup/onCloseClicked");
    EXPECT_EQ(tutorial().arrowHolder(), find("mNotifyMissionComplete"));
    EXPECT_TRUE(tutorial().hasTutorialMissionMent());

    readSpeech();
    // The same way out once more, but now the speech has been read, so closing the window brings
    // back the arrow alone.
    tap("mMenuAlly");
    wait(7);
    tap(tutorial().arrowHolder());
    EXPECT_EQ(tutorial().arrowHolder(), find("mNotifyMissionComplete"));
    EXPECT_FALSE(tutorial().hasTutorialMissionMent()) << "it was read before the window opened";
}

TEST_F(TutorialMissionTest, ItLeadsOutOfEveryWindowButAnswersNoQuestion)
{
    begin(1002);
    // Lets the guide run without the mission's popup having been confirmed first.
    tutorial().guidePaused = false;
    open("Popup2Full");
    wait(7);
    // Popup2Full offers a choice. An arrow on one of its buttons would answer for the player, so
    // it may point anywhere but inside.
    EXPECT_FALSE(tutorial().arrowHolder()->isInside(find("Popup2Full")));
    back();
    for (const std::string name : {"VeskRegisterCodePopup", "VeskWarEnemyInfoPopup", "VeskHeroExpTrainPopup",
                                   "VeskHeroFullPopup", "VeskFleetSelect", "VeskAnnouncement5"}) {
        open(name);
        wait(7);
        // Asserted, since without an arrow the next line has nothing to tap. The tap must close
        // the window, so the arrow has to sit on its way out.
        ASSERT_TRUE(tutorial().hasTutorialMissionArrow()) << name;
        tap(tutorial().arrowHolder());
        EXPECT_FALSE(shown(name));
    }
}

TEST_F(TutorialMissionTest, OfTwoWindowsItLeadsOutOfTheUpper)
{
    begin(1002);
    tutorial().guidePaused = false;
    open("VeskChatUserInfoPopup");
    // Opens a second window from within the first. Following the arrow may close just the upper
    // one.
    tap("VeskChatUserInfoPopup/VeskTitleIconSmall/mButton");
    wait(7);
    tap(tutorial().arrowHolder());
    EXPECT_FALSE(shown("VeskTitleInfoPopup"));
    EXPECT_TRUE(shown("VeskChatUserInfoPopup"));
}

TEST_F(TutorialMissionTest, TheArrowStaysInTheWindowAtALargePopupsCross)
{
    open("VeskExploreEventPopup");
    tutorial().setArrow(find("VeskExploreEventPopup/onCloseButtonClicked"));
    wait(1);
    const Node* arrow = find("mTip")->children().front();
    // Takes the upper edge of the arrow's own box into window coordinates, as an arrow at a cross
    // near the top would stick out there first.
    EXPECT_LE(arrow->toWorld({0, arrow->contentSize().height}).y, windowSize().height);
}

TEST_F(TutorialMissionTest, ItStaysBehindWhenThePlayerGoesBackToTheTitle)
{
    begin(1002);
    tutorial().guidePaused = false;
    moduleManager().goTitle();
    // The guide runs when the hub is left. The quit question must still stand seven seconds later,
    // with no arrow, though such a wait is enough elsewhere for one to appear.
    wait(4);
    popups().closeFront();
    back(); // asks whether to quit
    wait(7);
    EXPECT_TRUE(says(term("msg_quit_game")));
    EXPECT_FALSE(tutorial().hasTutorialMissionArrow());
}

TEST_F(TutorialMissionTest, ABattleTronGoesIntoTheSlotForBattleTrons)
{
    Json::Value battleTrons = Json::arrayValue;
    for (const Json::Value& tron : empire()["C16100"]["tron_list"])
        if (tron["type"].asInt() / 10 == 2)
            battleTrons.append(tron);
    empire()["C16100"]["tron_list"] = battleTrons;
    open("VeskTronOwn");
    open("VeskHeroManage");
    begin(1016);
    EXPECT_EQ(tutorial().arrowHolder(), find("mTronTaButton"));
}

TEST_F(TutorialMissionTest, AnUnheardClaimWhoseStatusPageIsGivenUpLeadsToTheNextMission)
{
    begin(1003);
    raise(1);
    hearNews();
    // Both the claim and the page that could tell its outcome fail, and for 200 seconds, so that
    // the client gives up asking. Once they work again, a single press of the back key must be
    // enough to reach mission 1004 and its speech.
    for (const char* page : {"A08100", "A01200"})
        server.fail(page);
    tap("onButton0Clicked");
    wait(200);
    for (const char* page : {"A08100", "A01200"})
        server.forget(page);
    wait(60);
    back();
    EXPECT_TRUE(waitUntil([] { return tutorial().hasTutorialMissionMent(); }, 60));
    EXPECT_EQ(tutorial().currentMissionId(), 1004);
}
