/*
 * Takes a new player from the chosen race through naming and founding an empire to the hub, and
 * through refusals, lost answers and films that don't end. NewEmpireTest stops at the enlarged
 * race, ready for a name; offerName() enters one and found() also confirms it, which sends A01100.
 * Further tests check the name rules directly and report the end of a film that nobody waits for.
 */
#include "data/Terms.h"
#include "engine/scene/Application.h"
#include "engine/services/Sound.h"
#include "mission/VeskTutorialMission.h"
#include "platform/JavaLayer.h"
#include "platform/TrackingKit.h"
#include "tests/title/TitleTest.h"
#include "title/EmpireName.h"

namespace
{
class NewEmpireTest : public TitleTest
{
protected:
    NewEmpireTest()
    {
        settings().remove("key_recent_server"); // the recommended server is the second
        showTitle();
        signInAsGuest();
        tap("mButtonConfirm");
        tap("onButtonViewRace1Clicked");
        tap("mButtonSelectRace1");
        server.newRequests();
    }

    Node* part(int tag)
    {
        // The box groups its parts by hundreds below tag 999: 105 lies in group 100 and 206 in
        // group 200, since the integer division drops the last two digits.
        return find("VeskCreateEmpirePopup")->childByTag(999)->childByTag(tag / 100 * 100)->childByTag(tag);
    }
    void offerName(const std::string& name)
    {
        tap("mEditBox");
        type(name);
        tap(part(105));
    }
    void found(const std::string& name)
    {
        offerName(name);
        tap(part(206));
    }
    void expectVegaInTheChosenGalaxy()
    {
        tap("mButtonConfirm");
        ASSERT_TRUE(reachesHub());
        EXPECT_EQ(store("info.user.e_name").text(), "Vega");
    }
};
} // namespace

TEST_F(NewEmpireTest, IsFoundedOnTheChosenServerOnceItsNameIsGood)
{
    EXPECT_EQ(phone.callsOf("javaPlayVideo").size(), 1u);
    // Each row gives a name, the complaint and what is left in the field: a name that is too long
    // is cleared, while one with a wrong character or an abusive word stays.
    for (const auto& [name, fault, left] : {std::array{"Elevenfold1", "msg_name_long", ""},
                                            {"제국제국제국제국제", "msg_name_long", ""},
                                            {"a b", "msg_name_error", "a b"},
                                            {"MyAdmin", "msg_name_abuse", "MyAdmin"}}) {
        offerName(name);
        EXPECT_TRUE(says(term(fault))) << name;
        EXPECT_EQ(text("mEditBox"), left);
        EXPECT_EQ(whyUntouchable(part(105)), "it is disabled");
    }

    found("Né제국");
    ASSERT_TRUE(reachesHub());
    EXPECT_EQ(server.last("A01100").text("empire_name"), "TiVDMyVBOSVFQyVBMCU5QyVFQSVCNSVBRA==");
    EXPECT_EQ(store("info.user.e_name").text(), "N%C3%A9%EC%A0%9C%EA%B5%AD");
    EXPECT_EQ(store("info.user.r_id").number(), 2);
    EXPECT_EQ(session().serverId, 2);
    EXPECT_EQ(tracking().cohorts[1], "alliance");
}

TEST_F(NewEmpireTest, IsGreetedByItsAideAndShownTheWayToItsPlanet)
{
    found("Newcomer");
    ASSERT_TRUE(reachesHub());
    wait(1);
    int pages = 0;
    // Ten caps the count, so a greeting that doesn't end fails the comparison with 3 instead of
    // hanging the test.
    for (; pages < 10 && says("Pilot Roa"); ++pages) {
        tapAt({500, 300});
        settle();
    }
    EXPECT_EQ(pages, 3);
    tap("VeskTutorialMissionInfoPopup/onButton0Clicked");
    wait(1);
    ASSERT_TRUE(tutorial().hasTutorialMissionArrow());
    tapAt(tutorial().getTutorialMissionArrow()->toWorld({}));
    settle();
    EXPECT_EQ(server.count("A02100"), 1);
    EXPECT_EQ(whyDeaf(), "");
}

TEST_F(NewEmpireTest, ARefusalKeepsTheScreenAndTheBackKeyLeavesItStepByStep)
{
    server.refuse("A01100", "101");
    found("Vega");
    tap("Popup1Full/mButton0");
    tap("mButtonSelectRace1");
    offerName("Vega");
    // Three back keys undo one step each: the naming, the enlarged race, the whole screen.
    back();
    EXPECT_EQ(server.newRequests(), Requests{"A01100"});
    EXPECT_TRUE(shown("mButtonSelectRace1"));
    EXPECT_FALSE(popups().hasPopup());
    back();
    EXPECT_TRUE(shown("VeskCreateEmpire"));
    EXPECT_FALSE(shown("mButtonSelectRace1"));
    back();
    EXPECT_TRUE(reaches("VeskTitleSignInPopup"));
}

TEST_F(NewEmpireTest, TheCardsKeepTheirPlacesWhenTheWindowChanges)
{
    back();
    engine().resize({960, 640});
    wait(1);
    // Race 1 is still enlarged at first, so it stands in the middle of the 960 by 640 window;
    // after the cancel the cards lie 205 to either side of x = 480.
    const auto places = [this] { return std::pair(middleOf(find("mRace0")), middleOf(find("mRace1"))); };
    EXPECT_EQ(places(), std::pair(Point(0, 300), Point(480, 320)));
    tap("mButtonSelectCancel1");
    wait(1);
    EXPECT_EQ(places(), std::pair(Point(275, 300), Point(685, 300)));
}

TEST_F(NewEmpireTest, AFailedLoginAfterwardsLeadsToTheTitleAndFromThereToThatEmpire)
{
    server.refuse("A01030", "348");
    found("Vega");
    // The empire exists by now and only the login after the founding failed, so with the refusal
    // lifted the guest finds it.
    server.forget("A01030");
    tap("Popup1Full/mButton0");
    signInAsGuest();
    expectVegaInTheChosenGalaxy();
}

TEST_F(NewEmpireTest, AFoundingWhoseAnswerIsLostLeadsToTheTitleAndFromThereToThatEmpire)
{
    server.fail("A01100"); // after the galaxy has done it
    found("Vega");
    tap("Popup1Full/mButton0");
    tap("mButtonGameStart");
    expectVegaInTheChosenGalaxy();
}

TEST_F(NewEmpireTest, OneThatItsGalaxyDoesntKnowIsFoundedAgainAfterAnotherFilm)
{
    phone.video = Outcome::Silent;
    server.refuse("A01200", "105");
    // The weak reference empties when the first creation scene is destroyed, so the
    // VeskCreateEmpire found afterwards must be a new one.
    const Weak<Scene> creation = runningScene();
    found("Vega");
    EXPECT_TRUE(waitUntil([&] { return !creation; }, 70));
    EXPECT_TRUE(shown("VeskCreateEmpire"));
    EXPECT_TRUE(sound().isMusicPlaying());
}

TEST_F(TitleTest, AnEmpiresNameFollowsTheRules)
{
    using enum NameFault;
    // Ten ASCII letters or digits pass and eleven don't; eight Hangul syllables pass and nine
    // don't, nor do seven with two letters. Wrong characters are reported before length, as
    // far_too_long_a_name shows, and include emoji and broken UTF-8: a sequence cut after two
    // bytes or a stray continuation byte. The search for abuse ignores case.
    const std::pair<const char*, NameFault> names[] = {
        {"", TooShort},
        {"ab", TooShort},
        {"가", TooShort},
        {"abc", None},
        {"가a", None},
        {"AZaz09bcde", None},
        {"abcdefghijk", TooLong},
        {"가나다라마바사아", None},
        {"가나다라마바사아자", TooLong},
        {"가나다라마바사ab", TooLong},
        {"éßЖか帝", None},
        {"a b", Character},
        {"far_too_long_a_name", Character},
        {"abc😀", Character},
        {"abc\xED\x95", Character},
        {"abc\xA9", Character},
        {"MyAdMiN", Abuse},
    };
    for (const auto& [name, fault] : names)
        EXPECT_EQ(checkEmpireName(name), fault) << name;
}

/// A phone may take the film's page away, and the game's process too, and tell the end to the next game.
TEST_F(TitleTest, TheEndOfAFilmThatThisGameHasNotAskedForChangesNothing)
{
    enterHub();
    java().callNative("nativeOnRemoveVideo", {1});
    settle();
    EXPECT_TRUE(shown("VeskGameMain"));
}

TEST_F(NewEmpireTest, ALateEndOfTheFilmLeavesThePlayerWhereTheyAre)
{
    const Weak<Scene> creation = runningScene();
    java().callNative("nativeOnRemoveVideo", {1});
    settle();
    ASSERT_TRUE(creation);
    EXPECT_TRUE(creation->isRunning());
}
