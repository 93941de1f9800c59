/*
 * Plays the probe's board game through its popups against a scripted server, mostly by tapping
 * nodes by name and then reading labels, lit parts or the last request. openAt writes stage,
 * square and dice into the empire and shows the board, roll presses the go button, and flyToMarked
 * presses a square that the roll has made enabled, so a flight needs them in that order. Lost or
 * refused answers are scripted on the server before the step that sends the request, and where a
 * test goes on with forget, that comes before the step that is to succeed.
 */
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/SharedPopups.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "practice/world/Empire.h"
#include "probe/ProbeRules.h"
#include "start/screens/WaysIn.h"
#include "tests/support/Game.h"

namespace
{
struct ProbeTest : GameTest {
    void roll()
    {
        // The wait belongs to the roll: callers look for the marked square right after it.
        tap("mGoButton");
        wait(3);
    }
    // Squares are siblings of the ship, so the search runs over the children of its parent and
    // gives the first enabled mPointButton. The null result means that no move is open, and one
    // test expects just that.
    Node* marked()
    {
        for (const Ref<Node>& square : find<Node>("mExploreShip")->parent()->children())
            if (auto* button = dynamic_cast<Button*>(findNamed(square, "mPointButton")); button && button->isEnabled())
                return button;
        return nullptr;
    }
    // Counts the visible road parts over the squares, up to four a square; a part that a square
    // lacks is passed over. In the tests below one flight by a die of 1 raises the count from 1 to
    // 2.
    int litRoads()
    {
        int lit = 0;
        for (const Ref<Node>& square : find<Node>("mExploreShip")->parent()->children())
            for (const char* road : {"mRoadRightOn", "mRoadLeftOn", "mRoadUpOn", "mRoadDownOn"})
                if (const Node* part = findNamed(square, road); part && part->isVisible())
                    ++lit;
        return lit;
    }
    void flyToMarked()
    {
        // Guards the dereference in the next line. The assertion leaves only this helper, so the
        // calling test goes on and reports its own failures too.
        ASSERT_TRUE(marked());
        // The press is limited to the marked square, since the squares share the button's name.
        press(marked()->parent(), "mPointButton");
        wait(5);
    }
    /// Opens the board once more, with the probe there and the dice already fallen: a double if only one is given.
    void openAt(int stage, int square, int left, std::optional<int> right = {})
    {
        open("VeskExploreEventPopup");
        // The board is left before the empire is changed; the tap on the notice below opens it
        // anew on the prepared state.
        back();
        prepareEmpire([=](Empire& empire) {
            Json::Value& probe = empire["probe"];
            probe["stage"] = stage;
            probe["square"] = square;
            probe["roll"]["step"] = left;
            probe["roll"]["step2"] = right.value_or(left);
        });
        tap("mNotifyExploreEvent");
        wait(1);
    }
};
} // namespace

TEST(ProbeRulesTest, ATapOnTheLastSquareMeansTheDieThatReachesIt)
{
    // The columns are distance, both dice and the expected move. The smaller die that gets far
    // enough wins: a distance of 1 with 5 and 2 gives 2, while a distance of 3 gives 5 because 2
    // falls short.
    const int cases[][4] = {{2, 2, 5, 2}, {5, 2, 5, 5}, {1, 5, 2, 2}, {3, 5, 2, 5}};
    for (const auto& [distance, first, second, move] : cases)
        EXPECT_EQ(probe::chosenMove(distance, first, second), move);
}

TEST_F(ProbeTest, TheHelpHasOnePageAndAGalleryWhoseArrowsLeadToHeroesOnly)
{
    open("VeskExploreEventHelpPopup");
    EXPECT_FALSE(shown("mPageNavi"));
    tap("mTab1");
    EXPECT_FALSE(shown("mLeftButton"));
    // The loop ends only because the arrow vanishes on the last page.
    while (shown("mRightButton"))
        tap("mRightButton");
    EXPECT_EQ(text("mPageText"), "3/3");
    // Leaving the gallery and coming back must keep its page, so 3/3 is expected a second time.
    tap("mTab0");
    tap("mTab1");
    EXPECT_TRUE(shown("mLeftButton"));
    EXPECT_EQ(text("mPageText"), "3/3");
}

TEST_F(ProbeTest, TheDiceShowWhatWasRolledAndOnlyADoubleIsFree)
{
    openAt(1, 7, 3, 2);
    roll();
    EXPECT_EQ(list(picture("mLeftImg"), picture("mRightImg")), list("i-move-r3", "i-move-r2"));
    EXPECT_FALSE(shown("mFreeLabel"));
}

TEST_F(ProbeTest, ARollBeyondTheGoalPaysTheStageAndLoadsTheNext)
{
    // Adds the difference, which may be negative, so the stock is 5 whatever it was: with 60 at
    // hand it adds -55.
    changeEmpire([](Empire& empire) { empire.addItem(110, 5 - empire.itemNumber(110)); });
    openAt(1, 19, 4);
    // Read before the roll, so that the prize of 50 is checked as a gain and not as a total.
    const int64_t crystals = store("info.user.credit").number();
    roll();
    EXPECT_TRUE(shown("mFreeLabel"));
    back();
    flyToMarked();
    // The whole die is sent, although it carries the probe past the goal.
    EXPECT_EQ(server.last("A02306").text("move"), "4");
    EXPECT_TRUE(says("The Near Drift charted"));
    EXPECT_EQ(text("VeskActionPopup/mNum"), "50");
    EXPECT_EQ(store("info.user.credit").number(), crystals + 50);
    tap("mConfirmButton");
    wait(3);
    EXPECT_EQ(text("mStageName"), "The Ember Veil");
    EXPECT_EQ(text("mGoValue"), "3/3");
    EXPECT_TRUE(find<Button>("mGoButton")->isEnabled());
}

TEST_F(ProbeTest, AFlightWhoseAnswerWasLostTellsWhetherItHasBroughtSomething)
{
    server.fail("A02306");
    openAt(1, 2, 1);
    roll();
    flyToMarked();
    EXPECT_FALSE(says(term("msg_gains_unheard"))) << "an empty square";
    back();
    // The failure set at the top still stands. A 1 from square 2 ended on an empty square and gave
    // no warning; a 2 from square 3 ends where something is gained, so the player must be told
    // that the gain went unheard.
    openAt(1, 3, 2);
    roll();
    flyToMarked();
    EXPECT_TRUE(says(term("msg_gains_unheard")));
}

TEST_F(ProbeTest, WhoStaysAwayGathersNoFuel)
{
    signIn();
    sleep(7 * 24 * 3600);
    EXPECT_EQ(veteran().itemNumber(110), 60);
}

TEST_F(ProbeTest, ARefusedRollAndAnEmptySquareBothGiveTheBoardBack)
{
    openAt(1, 2, 1);
    server.refuse("A02305", "101");
    roll();
    back();
    EXPECT_FALSE(shown("mDiceNode"));
    server.forget("A02305");
    // The refused roll has moved nothing: still one lit road, and only the flight below adds the
    // second.
    EXPECT_EQ(litRoads(), 1);
    roll();
    flyToMarked();
    EXPECT_EQ(litRoads(), 2);
    back();
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(ProbeTest, TheBackKeyAsksAgainForALostRoll)
{
    openAt(1, 2, 1);
    server.fail("A02305");
    roll();
    ASSERT_TRUE(popups().hasPopup(tags::kError));
    // Must come before the back key, which sends the request again; with the failure still set the
    // error would return.
    server.forget("A02305");
    back();
    EXPECT_FALSE(popups().hasPopup(tags::kError));
}

TEST_F(ProbeTest, AMoveThatAnotherDeviceHasMadeLeavesTheBoardOpen)
{
    openAt(1, 2, 1);
    roll();
    server.refuse("A02306", kGone);
    flyToMarked();
    back();
    // After the refused move the old dice and their mark are gone, so the board is ready for a
    // fresh roll.
    EXPECT_FALSE(shown("mDiceNode"));
    EXPECT_EQ(marked(), nullptr);
    server.forget("A02306");
    roll();
    flyToMarked();
    EXPECT_EQ(litRoads(), 2);
}

TEST_F(ProbeTest, WhereAnotherDeviceHasFlownToTheMarkedSquaresAreSeen)
{
    openAt(1, 7, 3);
    roll();
    server.refuseLate("A02306", kGone);
    flyToMarked();
    back();
    server.forget("A02306");
    roll();
    ASSERT_TRUE(marked());
    // An enabled button may still be out of reach on the screen. The empty answer means that
    // nothing keeps a touch from it.
    EXPECT_EQ(whyUntouchable(marked()), "");
}

TEST_F(ProbeTest, AfterARefusedWayOnTheNextPressTakesItUp)
{
    openAt(1, 19, 4);
    roll();
    server.turnAway("A02304");
    flyToMarked();
    tap("mConfirmButton");
    tap("Popup1Full/mButton0");
    // No forget is needed after turnAway: this press already brings the next stage.
    tap("mGoButton");
    EXPECT_EQ(text("mStageName"), "The Ember Veil");

    open("VeskExploreEventTrapPopup");
    server.turnAway("A02307");
    tap("VeskExploreEventTrapPopup/mCloseButton");
    tap("Popup1Full/mButton0");
    tap("mGoButton");
    tap("VeskExploreEventTrapPopup/mCloseButton");
    // One request came from the refused close, the second from closing the storm that the go
    // button had opened again.
    EXPECT_EQ(server.count("A02307"), 2);
}

TEST_F(ProbeTest, ARefusedBigChanceIsTakenUpByTheNextPress)
{
    // Set before the popup opens, since opening it is what sends this request.
    server.turnAway("A02311");
    open("VeskRewardType4Popup");
    tap("Popup1Full/mButton0");
    tap("mGoButton");
    tap("VeskRewardType4Popup/mCardBtn1");
    EXPECT_EQ(server.count("A02310"), 1);
}

TEST_F(ProbeTest, AStormLeftBehindThrowsTheProbeOntoAHiddenCard)
{
    open("VeskExploreEventTrapPopup");
    wait(3);
    tap("VeskExploreEventTrapPopup/mCloseButton");
    wait(8);
    // A storm's move is sent as a negative number of squares.
    EXPECT_EQ(server.last("A02307").text("move"), "-2");
    server.reply("A02308", json(R"({"step": 1})"));
    back();
    tap("mCardBtn2");
    wait(1);
    // The request carries the number of the tapped card, and the prize appears on that same card
    // while mNum0 stays hidden.
    EXPECT_EQ(server.last("A02308").text("sel"), "2");
    EXPECT_EQ(text("VeskRewardType2Popup/mNum2"), "15,000");
    EXPECT_FALSE(shown("VeskRewardType2Popup/mNum0"));
    EXPECT_TRUE(shown("mConfirmBtn"));
}

TEST_F(ProbeTest, ARewardOfAnUnknownKindTakesNoCard)
{
    enterHub();
    pugi::xml_document entry;
    // The reward of type 8 comes first on purpose: the known one behind it must take place 0, not
    // leave a gap and land on 1.
    entry.load_string("<rewards><reward><type>8</type></reward><reward><type>1</type><num>5</num></reward></rewards>");
    sharedPopups().showRewardType2Popup(0, entry);
    EXPECT_TRUE(waitUntil([this] { return shown("mNum0"); }));
    EXPECT_EQ(text("mNum0"), "5");
}

TEST_F(ProbeTest, TheLastSquareOffersAHeroAndEndsTheRoad)
{
    openAt(3, 49, 6);
    roll();
    flyToMarked();
    tap("mCardBtn1");
    wait(1);
    // The id sent is 2 for mCardBtn1, so button numbers and ids must not be taken for the same.
    EXPECT_EQ(server.last("A02309").text("rid"), "2");
    tap("mConfirmBtn");
    wait(1);
    EXPECT_TRUE(shown("mStageCompleteNode"));
    EXPECT_FALSE(find<Button>("mGoButton")->isEnabled());
}

TEST_F(ProbeTest, ABigChanceIsTakenUpWithItsMultipliersAndEndsAtTheExit)
{
    // Builds a reply of two parallel lists: a card in the first goes with the reward at the same
    // position in the second. The later replies repeat the cards already opened and add the new
    // one at the end.
    const auto picks = [&](const char* request, const std::string& cards, const std::string& rewards) {
        server.reply(request, json(R"({"id_list": [)" + cards + R"(], "id_list2": [)" + rewards + "]}"));
    };
    picks("A02311", "0, 99, 1", "6, 2, 7");
    open("VeskRewardType4Popup");
    wait(7);
    EXPECT_TRUE(shown("mMultiply2"));
    EXPECT_FALSE(find<Button>("mCardBtn1")->isEnabled());

    picks("A02310", "0, 1, 2", "6, 7, 1");
    tap("mCardBtn3");
    // Short enough to catch the plain 10,000 before the multipliers raise it to six times that,
    // 60,000.
    wait(0.6f);
    EXPECT_EQ(text("VeskRewardType4Popup/mNum3"), "10,000");
    wait(2);
    EXPECT_EQ(text("VeskRewardType4Popup/mNum3"), "60,000");

    picks("A02310", "0, 1, 2, 3", "6, 7, 1, 9");
    tap("mCardBtn4");
    wait(3);
    // The exit ends the picking but takes nothing back: the sum stays, and the fifth card is
    // locked though never opened.
    EXPECT_EQ(text("VeskRewardType4Popup/mNum3"), "60,000");
    EXPECT_EQ(picture("VeskRewardType4Popup/mIcon4"), "i-exit");
    EXPECT_FALSE(find<Button>("mCardBtn5")->isEnabled());
    EXPECT_TRUE(shown("mConfirmBtn"));
}
