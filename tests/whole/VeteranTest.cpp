/*
 * Plays battles from the hub to their end while news arrives, and checks that the news told equals
 * the news brought. A table of modes drives it: enterWarRoom follows a mode's taps to the war
 * room, the test starts the battle there, and the mode's opener tells that it is over. News is
 * prepared after the war room is reached, so that it falls into the battle and not into the way
 * there. The tests cover a single battle in each mode, leaving by the exit button, and repeat
 * battles that are stopped by hand.
 */
#include "break/map/VeskBreakStage.h"
#include "campaign/map/VeskWorldMapPoint.h"
#include "campaign/map/VeskWorldMapZone.h"
#include "practice/world/League.h"
#include "tests/whole/Evening.h"

namespace
{
/// A kind of battle: the taps from the hub into its war room, and what shows when it is over.
/// "zone" and "point" are places on the campaign's maps, "stage" is a break's stage of three battles.
struct Mode {
    // Becomes the end of the test's name, so it must be unique and made of letters, digits or
    // underscores. The tests also branch on it.
    std::string name;
    // Tapped in this order by enterWarRoom. Apart from the three words for places, entries go to
    // reachAndTap as they are.
    std::vector<std::string> toWarRoom;
    std::string opener;
};

// GoogleTest finds this through the namespace of Mode, and PrintToStringParamName builds the test
// names from what it prints.
void PrintTo(const Mode& mode, std::ostream* out)
{
    *out << mode.name;
}

constexpr int kLastingBeast = 2000; // it outlasts a repeat battle

// Stands apart from the table because other tests use it directly. Such modes must be defined
// above kModes, which copies them when it is initialised.
const Mode kCampaign{
    "Campaign", {"onExploreClicked", "zone", "point", "VeskWarEnemyInfoPopup/mButton0"}, "mPointButton"};
const Mode kRaid{"Raid", {"onRaidClicked", "VeskNpcRaidOne/mBtnAttack"}, "VeskNpcRaid"};
const Mode kRaceWar{"RaceWar", {"onWarButtonClicked", "mButtonWarJoin", "mTarget1/mBtnAttack"}, "VeskWarGoingRegion"};
const Mode kModes[] = {
    kCampaign,
    kRaid,
    {"Break", {"onBreakClicked", "onBreakOneButtonClicked", "stage", "onAttackButtonClicked"}, "VeskBreakMap"},
    {"Conquest", {"onConquerClicked", "mStartButton", "mEnemy0/onButtonClicked", "onButton0Clicked"}, "mTabSubShop"},
    kRaceWar,
    {"League",
     {"onLeagueClicked", "VeskActionPopup/mConfirmButton", "VeskLeaguePlayerOne/mButtonAttack", "mAttackButton"},
     "VeskLeagueGoing"},
    {"Drill", {"mMenuAlly", "VeskFriendPopupOne/mBtnL"}, "mMenuAlly"},
    {"Revenge", {"onMenuInfoClicked", "mTab2", "onAttackButtonClicked"}, "VeskWarGoingRegion"},
};

class VeteranTest : public Evening, public testing::WithParamInterface<Mode>
{
protected:
    // Takes the mode as an argument because one test has no parameter to ask for. An assertion in
    // here only leaves this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE.
    void enterWarRoom(const Mode& mode)
    {
        enterHub();
        // The league alone needs the empire changed beforehand: it is entered first and then moved
        // on by kLeagueRounds.
        if (mode.name == "League") {
            prepareEmpire([](Empire& empire) {
                enterLeague(empire);
                skipLeagueTo(empire, kLeagueRounds);
            });
            afterStatus([] {});
        }
        // Done before the first tap. Setting both numbers starts each raid at full strength, so
        // any later loss comes from the battle.
        for (Json::Value& raid : veteran()["raids"]["list"])
            raid["cur"] = raid["max"] = kLastingBeast;
        for (const std::string& name : mode.toWarRoom) {
            wait(2);
            readStory();
            // Places on the maps are picked by position: the fourth zone, the first point and the
            // third stage.
            if (name == "zone")
                tap(findNamed(all<VeskWorldMapZone>().at(3), "mZoneButton"));
            else if (name == "point")
                tap(all<VeskWorldMapPoint>().at(0)->button());
            else if (name == "stage")
                tap(findNamed(all<VeskBreakStage>().at(2), "mStageButton"));
            else
                reachAndTap(name);
            // A fatal failure inside a tap ends just that helper. Without this check the loop
            // would tap on, and the message would not name the step that failed.
            ASSERT_FALSE(HasFatalFailure()) << name;
        }
        // A story may also follow the last tap and would lie over the war room.
        readStory();
        ASSERT_TRUE(waitUntil([&] { return shown("VeskWarSituationRoom"); }));
        wait(2);
    }
};
} // namespace

TEST_P(VeteranTest, NewsInTheMidstOfABattleIsToldOnceAndTheWayLeadsHome)
{
    ASSERT_NO_FATAL_FAILURE(enterWarRoom(GetParam()));
    // Read before the battle, for the comparison at the end.
    const int level = store("info.level.cur").integer();
    if (GetParam().name == "Break") // a request of its own opens the run, and the first battle brings the news
        server.script("A07802", [this](const PracticeRequest&, HttpResponse&) { prepareNews(); });
    else
        prepareNews();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("onButtonSkipClicked"); }));
    ASSERT_TRUE(comesToRestAt(GetParam().opener)) << topmost()->name() << " " << whyDeaf();
    if (GetParam().name == "Raid") { // what the other openers show is held by the tests of their features
        // Refers to the entry in the veteran's own data, so it holds what the battle left there.
        // The screen must show the same digits: 1500 as "1500".
        const Json::Value& strength = veteran()["raids"]["list"][0]["cur"];
        EXPECT_LT(strength.asInt(), kLastingBeast);
        EXPECT_EQ(text("VeskNpcRaidOne/mHp"), strength.asString());
    }

    // Goes home from wherever the battle ended: popups are dealt with first, then scenes are left
    // until one remains with nothing over it. The limit of 20 turns a dead end into a failure
    // below instead of an endless loop.
    for (int step = 0; step < 20 && (director().stackSize() > 1 || topmost() != runningScene()); ++step) {
        // Here a reward is chosen and confirmed before going on. If the confirmation is already
        // up, it is left to goOn.
        if (shown("VeskConquerRewardSelectPopup") && !shown("Popup2Full")) {
            tap("mButtonNext");
            tap("Popup2Full/mButton0");
        }
        if (topmost() == runningScene())
            back();
        else
            goOn();
        wait(1);
    }
    ASSERT_TRUE(comesToRestAt("mMenuAlly")) << topmost()->name() << " " << whyDeaf();
    // Exactly one level more: from 41 to 42, and not to 43.
    EXPECT_EQ(store("info.level.cur").integer(), level + 1);
    EXPECT_EQ(news.told, news.brought);
    // The start button is tapped once, yet a break's stage sends this request three times, once
    // for each of its battles.
    EXPECT_EQ(server.count("A07803"), GetParam().name == "Break" ? 3 : 0);
    EXPECT_TRUE(shown("mNotifyMissionComplete"));
    if (GetParam().name == "Drill") {
        tap("mMenuAlly");
        EXPECT_FALSE(enabled("VeskFriendPopupOne/mBtnL")) << "one drill a day";
    }
}

INSTANTIATE_TEST_SUITE_P(Mode, VeteranTest, testing::ValuesIn(kModes), testing::PrintToStringParamName());

// Has no parameter, so it names kCampaign instead of calling GetParam.
TEST_F(VeteranTest, NewsIsToldAlsoWhenTheCardsAreLeftLying)
{
    ASSERT_NO_FATAL_FAILURE(enterWarRoom(kCampaign));
    prepareNews();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    // Goes on step by step until the exit button appears, then leaves through it and confirms,
    // with the cards not taken.
    for (int step = 0; step < 50 && !shown("mExitBtn"); ++step)
        goOn();
    tap("mExitBtn");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(comesToRestAt(kCampaign.opener)) << topmost()->name() << " " << whyDeaf();
    EXPECT_EQ(news.told, news.brought);
}

using RepeatBattleTest = VeteranTest;

// The alias gives these tests a suite name of their own, so they run for a shorter list of modes
// than VeteranTest while sharing its fixture.
TEST_P(RepeatBattleTest, GoesThroughNewsForThreeRoundsAndIsStopped)
{
    // Sums three requests, so that one count serves whichever of the three modes is running.
    const auto battles = [&] { return server.count("A17002") + server.count("A16042") + server.count("A07100"); };
    ASSERT_NO_FATAL_FAILURE(enterWarRoom(GetParam()));
    prepareNews();
    tap("onButtonAutoClicked");
    // More than one question may come before the repeat starts, and each is confirmed.
    while (shown("Popup2Full"))
        tap("Popup2Full/mButton0");
    // Ends as soon as the third battle is counted, or after 1000 waits of half a second, which is
    // 500 seconds.
    for (int step = 0; step < 1000 && battles() < 3; ++step) {
        wait(0.5f);
        look();
    }
    ASSERT_EQ(battles(), 3) << topmost()->name();
    wait(3);
    tapAt(middleOf(find("onStopButtonClicked")));
    ASSERT_TRUE(comesToRestAt(GetParam().opener)) << topmost()->name() << " " << whyDeaf();
    EXPECT_FALSE(repeatBattle().autoWarOn);
    // Counted again after coming to rest: a fourth battle begun despite the stop would show here.
    EXPECT_EQ(battles(), 3);
    EXPECT_EQ(news.told, news.brought);
}

INSTANTIATE_TEST_SUITE_P(Mode, RepeatBattleTest, testing::Values(kCampaign, kRaid, kRaceWar),
                         testing::PrintToStringParamName());
