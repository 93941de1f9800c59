#include "campaign/map/VeskWorldMapPoint.h"
#include "campaign/map/VeskWorldMapZone.h"
#include "engine/controls/ScrollView.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Tally.h"
#include "practice/world/League.h"
#include "start/ways/WaysIn.h"
#include "tests/campaign/BattleRoad.h"
#include "tests/whole/Places.h"

#include <set>

namespace
{
/// A kind of battle: the taps from the hub into its war room, and what shows when it is over.
/// "zone" and "point" are places on the campaign's maps.
struct Mode {
    std::string name;
    std::vector<std::string> toWarRoom;
    std::string opener;
};

void PrintTo(const Mode& mode, std::ostream* out)
{
    *out << mode.name;
}

const Mode kCampaign{
    "Campaign", {"onExploreClicked", "zone", "point", "VeskWarEnemyInfoPopup/mButton0"}, "mPointButton"};
const Mode kModes[] = {
    kCampaign,
    {"Raid", {"onRaidClicked", "VeskNpcRaidOne/mBtnAttack"}, "VeskNpcRaid"},
    {"Break",
     {"onBreakClicked", "onBreakOneButtonClicked", "onStageButtonClicked", "onAttackButtonClicked"},
     "VeskBreakMap"},
    {"Conquest", {"onConquerClicked", "mStartButton", "mEnemy0/onButtonClicked", "onButton0Clicked"}, "mTabSubShop"},
    {"RaceWar", {"onWarButtonClicked", "mButtonWarJoin", "mTarget1/mBtnAttack"}, "VeskWarGoingRegion"},
    {"League",
     {"onLeagueClicked", "VeskActionPopup/mConfirmButton", "VeskLeaguePlayerOne/mButtonAttack", "mAttackButton"},
     "VeskLeagueGoing"},
    {"Drill", {"mMenuAlly", "VeskFriendPopupOne/mBtnL"}, "mMenuAlly"},
    {"Revenge", {"onMenuInfoClicked", "mTab2", "onAttackButtonClicked"}, "VeskWarGoingRegion"},
};

const std::string kLevelUp = "VeskLevelupColonyPopup", kNewTitle = "VeskTitleGetNoticePopup";

/// Plays by taps from the hub against the honest galaxy.
class VeteranTest : public BattleRoad, public testing::WithParamInterface<Mode>
{
protected:
    void enterWarRoom(const Mode& mode)
    {
        enterHub();
        if (mode.name == "League") {
            prepareEmpire([](Empire& empire) {
                enterLeague(empire);
                skipLeagueTo(empire, kLeagueRounds);
            });
            afterStatus([] {});
        }
        for (const std::string& name : mode.toWarRoom) {
            wait(2);
            readStory();
            if (name == "zone")
                tap(findNamed(all<VeskWorldMapZone>().at(3), "mZoneButton"));
            else if (name == "point")
                tap(all<VeskWorldMapPoint>().at(0)->button());
            else
                reachAndTap(name);
            ASSERT_FALSE(HasFatalFailure()) << name;
        }
        readStory();
        ASSERT_TRUE(waitUntil([&] { return shown("VeskWarSituationRoom"); }));
        wait(2);
    }

    /// Scrolls the hub's strip to a button that lies beyond the window's edge.
    void reachAndTap(const std::string& name)
    {
        ASSERT_TRUE(waitUntil([&] { return shown(name); }));
        const Node* button = find(name);
        if (ScrollView* strip = ScrollView::around(button); strip && !ScrollView::showsAt(middleOf(button), button)) {
            const float offset = strip->offset().x + windowSize().width / 2 - middleOf(button).x;
            strip->setOffset({std::clamp(offset, strip->lowestOffset().x, 0.0f), strip->offset().y});
        }
        tap(name);
    }

    /// The next reply brings a level, a title and a finished mission.
    static void prepareNews()
    {
        prepareEmpire([](Empire& empire) {
            for (const int level = empire.level(); empire.level() == level;)
                empire.gainFame(100);
            grantTitle(empire, 11);
            tally(empire, "A16069", 10);
        });
    }

    /// One look at the screen, and a tap on what takes the replay or a popup on.
    void goOn()
    {
        EXPECT_EQ(flaws(std::exchange(log, {})), std::vector<std::string>());
        for (const std::string& news : {kLevelUp, kNewTitle})
            if (Node* popup = find(news); popup && told[news].insert(popup).second)
                mSeen.emplace_back(popup); // so that no later popup gets its address
        readStory();
        if (Node* control = firstToTap())
            tapAt(middleOf(control));
        else if (topmost() != runningScene() && whyDeaf().empty())
            back();
        wait(1);
    }

    Node* firstToTap() const
    {
        for (const char* name : {"onButtonSkipClicked", "mConfirmButton", "mButtonConfirm", "mConfirmBtn", "mCardBtn2"})
            if (Node* control = find(name); control && whyUntouchable(control).empty())
                return control;
        return nullptr;
    }

    /// Goes on until this has stood free for some seconds.
    bool comesToRestAt(const std::string& name)
    {
        for (int step = 0, calm = 0; step < 150; ++step) {
            const bool free = shown(name) && !shown("VeskWarSituationRoom") && whyDeaf().empty() &&
                              (topmost() == runningScene() || shown("VeskConquerRewardSelectPopup"));
            if (calm = free ? calm + 1 : 0; calm == 4)
                return true;
            free ? wait(1) : goOn();
        }
        return false;
    }

    /// The popups that have told each kind of news.
    std::map<std::string, std::set<Node*>> told;

private:
    std::vector<Ref<Node>> mSeen;
};
} // namespace

TEST_P(VeteranTest, NewsInTheMidstOfABattleIsToldOnceAndTheWayLeadsHome)
{
    ASSERT_NO_FATAL_FAILURE(enterWarRoom(GetParam()));
    const int level = store("info.level.cur").integer();
    if (GetParam().name == "Break") // a request of its own opens the run, and only the battle pays
        server.script("A07802", [](const PracticeRequest&, HttpResponse&) { prepareNews(); });
    else
        prepareNews();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    ASSERT_TRUE(waitUntil([&] { return shown("onButtonSkipClicked"); }));
    ASSERT_TRUE(comesToRestAt(GetParam().opener)) << topmost()->name() << " " << whyDeaf();

    for (int step = 0; step < 20 && (director().stackSize() > 1 || topmost() != runningScene()); ++step) {
        if (shown("VeskConquerRewardSelectPopup") && !shown("Popup2Full")) {
            tap("mButtonNext");
            tap("Popup2Full/mButton0");
        }
        topmost() == runningScene() ? back() : goOn();
        wait(1);
    }
    ASSERT_TRUE(comesToRestAt("mMenuAlly")) << topmost()->name() << " " << whyDeaf();
    EXPECT_EQ(store("info.level.cur").integer(), level + 1);
    EXPECT_EQ(told[kLevelUp].size(), 1u);
    EXPECT_EQ(told[kNewTitle].size(), 1u);
    EXPECT_TRUE(shown("mNotifyMissionComplete"));
    EXPECT_EQ(flaws(log), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Mode, VeteranTest, testing::ValuesIn(kModes), testing::PrintToStringParamName());

TEST_F(VeteranTest, ARepeatBattleGoesThroughNewsForThreeRoundsAndIsStopped)
{
    ASSERT_NO_FATAL_FAILURE(enterWarRoom(kCampaign));
    prepareNews();
    tap("onButtonAutoClicked");
    if (shown("Popup2Full"))
        tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return server.count("A17002") == 3; }, 400)) << topmost()->name();
    wait(3);
    tapAt(middleOf(find("onStopButtonClicked")));
    ASSERT_TRUE(comesToRestAt(kCampaign.opener)) << topmost()->name() << " " << whyDeaf();
    EXPECT_FALSE(common().autoWarOn);
    EXPECT_EQ(server.count("A17002"), 3);
    EXPECT_FALSE(store("info.level_up.cur").integer());
}
