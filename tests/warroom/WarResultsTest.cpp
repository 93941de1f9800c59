/*
 * Checks the popups after a battle, which show the points, then the spoils, then the damage, and
 * finally leave the scene. They read the battle record stored as C07100 and tell the kind of war
 * from the tag of the running scene, so the fixture sets both up before a popup is shown. One
 * record serves all tests, and each changes only what it needs. The last three tests read small
 * layouts instead, to see how the popups and the stars place or light their parts.
 */
#include "league/VeskLeagueStar.h"
#include "tests/fleet/FleetFixture.h"
#include "warroom/WarRoomApi.h"
#include "warroom/results/BattleResult.h"

namespace
{
class WarResults : public FleetFixture
{
protected:
    WarResults() { enterHub(); }

    /// A scene as the end of a replay leaves it.
    void after(int warType, int result)
    {
        // The result goes into the record before the record is stored; a change to mBattle after
        // this call would not reach the popups.
        mBattle["result"]["result"] = result;
        storeTree()["C07100"] = mBattle;
        // Drops the scene of the previous case, so that a loop can call this again and the stack
        // is always the root and one battle.
        director().popToRoot();
        director().push(Scene::holding(create<Node>(), warType));
        frame();
    }

    // The losses are weighed by ship type. With 20, 45 and 90 for types 1101, 1201 and 1301, five
    // lost ships of 20 make 100 of 650 on this side, and 3 x 90 + 4 x 20 make 350 of 550 on the
    // other.
    Json::Value mBattle = json(R"({"result": {"warPoint": 40, "gold": 1200, "mineral": 0, "element": ["100", "0", "30"],
        "m_fleet": [{"id": 3, "type": 1101, "name": "Little+Wasps", "number": 10, "number_1": 4, "number_2": 1,
                     "exp1": 1500, "exp2": 2000, "exp3": 300, "exp4": 1000},
                    {"id": 9, "type": 1201, "number": 10}],
        "t_fleet": [{"type": 1301, "number": 5, "number_1": 3}, {"type": 1101, "number": 5, "number_1": 4}]}})");
};

TEST_F(WarResults, ARaceWarShowsPointsSpoilsAndDamageInTurn)
{
    mBattle["vspoint"] = 12;
    mBattle["vspoint_fever"] = 1;
    after(kWarOfRaces, 100);
    storeTree()["info"]["rws"] = json(R"({"status": 2, "point_0": -5, "point_1": 300})");
    showWarResultPoint();
    settle();
    EXPECT_EQ(text("mResultTxt"), "VICTORY");
    EXPECT_EQ(texts("mPointNumber", "mPointNumber2"), list("+ 40", "+ 12"));
    EXPECT_TRUE(shown("mPointFever"));
    // The stored -5 is shown as 1, not as a negative number.
    EXPECT_EQ(texts("mMyPoint", "mTargetPoint"), list("1", "300"));
    EXPECT_TRUE(shown("mPointBooster"));

    tap("mBackButton");
    EXPECT_EQ(texts("mGold", "mMineral", "mElementNum"), list("1,200", "0", "30"));
    EXPECT_FALSE(shown("mItemNum"));
    EXPECT_EQ(texts("mMyLostPer", "mMyLostTotal"), list("15%", "100 / 650"));

    tap("mButtonConfirm");
    // The plus in the stored name stands for a space, and the loss adds number_1 and number_2, 4 +
    // 1. The fleet with id 3 is shown in mFleet4, as ids count from 0.
    EXPECT_EQ(texts("mFleet4/mShipName", "mFleet4/mShipLost"), list("Little Wasps", "- 5"));
    EXPECT_EQ(text("mFleet4/mExpTotal"), "800 / 1000");
    EXPECT_FALSE(shown("mFleet1/mShipName"));
}

TEST_F(WarResults, ALossOrAFinishedBossEndsARepeatBattleExceptInTheRaceWar)
{
    // The meaning of a result depends on the war: 101 ends the adventure but lets the race war go
    // on, and 2 keeps the raid boss alive. The 7 taken off is the sum of the enemy's losses, 3 +
    // 4.
    const struct {
        int type, result;
        bool goesOn;
        const char* words;
    } cases[] = {{kWarAdventure, 100, true, "swept"},   {kWarAdventure, 101, false, "fall back"},
                 {kWarOfRaces, 101, true, "DEFEAT"},    {kWarRaidBoss, 2, true, "taken 7 off"},
                 {kWarRaidBoss, 1, false, "SLAIN"},     {kWarBreak, 101, false, "DEFEAT"},
                 {kWarBreakSweep, 101, true, "VICTORY"}};
    for (const auto& one : cases) {
        after(one.type, one.result);
        repeatBattle().startAutoWar();
        showWarResultPoint();
        frame(3);
        EXPECT_EQ(repeatBattle().autoWarOn, one.goesOn) << one.type << " " << one.result;
        EXPECT_TRUE(says(one.words)) << one.words;
        // Ends the repeating that a case may have left on, so the next one starts afresh.
        repeatBattle().stopAutoWar();
    }
}

TEST_F(WarResults, EachModeFindsItsSpoilsInItsOwnPlace)
{
    mBattle["result"]["element"] = Json::nullValue;
    mBattle["step"] = 70;
    mBattle["step2"] = 607;
    mBattle["step6"] = 609;
    mBattle["item2"] = json(R"({"id": 607, "num": 2})");
    mBattle["item5"] = json(R"({"id": 609, "num": 5000})");
    mBattle["item4"] = json(R"({"id": 609, "num": 0})");
    storeTree()["C17002"] = json(R"({"step": 11, "step2": 22})");
    constexpr int kBetterFinds = 8; // the day's event
    // The adventure reads steps 11 and 22 from C17002 and the raid boss 70 and 607 from the battle
    // itself. The race war shows gold and minerals, and the conquest the numbers of item5 and
    // item2; item4 with 0 adds nothing.
    for (const auto& [type, spoils] : {std::pair{kWarAdventure, "11 22 X1 X1 "},
                                       {kWarRaidBoss, "70 607 X1 "},
                                       {kWarOfRaces, "1,200 0 X1 "},
                                       {kWarConquest, "5,000 2 "},
                                       {kWarDrill, ""}}) {
        after(type, 2);
        calendar().dailyEventCode = kBetterFinds;
        showWarResultReward(605, 606);
        std::string listed;
        // Hidden labels are skipped, so the string tells both which amounts are shown and what
        // they say.
        for (const char* amount : {"mElementNum", "mGold", "mMineral", "mItemNum", "mItemNum2"})
            listed += shown(amount) ? text(amount) + " " : "";
        EXPECT_EQ(listed, spoils) << type;
        EXPECT_EQ(shown("mDailyEventNode"), type == kWarAdventure) << type;
        // Against a raid boss ships are simply counted, 7 of 10, while other wars weigh them by
        // type.
        EXPECT_EQ(text("mTargetLostTotal"), type == kWarRaidBoss ? "7 / 10" : "350 / 550");
    }
    tap("mButtonConfirm"); // the drill's item is a gift
    tap("VeskActionItemAcquirePopup/mConfirmButton");
    EXPECT_TRUE(shown("VeskWarResultDamagePopup"));
}

TEST_F(WarResults, TheBattleIsLeftAfterALevelUpAndWhenTheLastRequestFails)
{
    server.refuse("A07700", "105");
    server.refuse("A01200", "105");
    for (const int type : {kWarAdventure, kWarConquest, kWarRaidBoss}) {
        after(type, BattleResult::kBossFinished);
        storeTree()["info"]["level_up"] = json(R"({"cur": 35})");
        showWarResultDamage();
        tap("mButtonConfirm");
        // The level-up announcement holds the battle scene; it is left only after that has been
        // closed.
        EXPECT_EQ(runningScene()->tag(), type);
        closeAnnouncements();
        settle();
        // Only the root is left, although both requests were refused.
        EXPECT_EQ(director().stackSize(), 1) << type;
    }
    // Just one of the three kinds of war sends this request.
    EXPECT_EQ(server.count("A07700"), 1);
}

TEST_F(WarResults, ASlainBeastsRewardWaitsInTheMailbox)
{
    after(kWarRaidBoss, BattleResult::kBossFinished);
    showWarResultDamage();
    tap("mButtonConfirm");
    EXPECT_TRUE(says("waits in the mailbox"));
    dismissResult();
    settle();
    EXPECT_TRUE(shown("VeskMailBox"));
}

TEST_F(WarResults, TheTitleMakesRoomForThePointsInAnyLayout)
{
    mayMissThings = true;
    after(kWarOfRaces, 101);
    popups().addPopup(readLayoutText(
        R"(<layout class="VeskWarResultPointPopup"><bitmaplabel name="mResultTxt" at="100,200"/></layout>)"));
    settle();
    EXPECT_EQ(text("mResultTxt"), "DEFEAT");
    // The title moves up by 90, counted from where the layout puts it and not to a fixed height.
    EXPECT_EQ(find("mResultTxt")->position(), (Point{100, 290}));
}

TEST_F(WarResults, SpoilsMoveTogetherOnlyWhereALayoutHasThemInALine)
{
    mayMissThings = true;
    after(kWarOfRaces, 2);
    popups().addPopup(readLayoutText(R"(
        <layout class="VeskWarResultRewardPopup">
          <node name="mGoldGroup" at="100,200"/><node name="mMineralGroup" at="300,200"/><node name="mItemGroup" at="100,50"/>
        </layout>)"));
    settle();
    // Gold and minerals share a height of 200 but the item stands at 50, so the three are not in a
    // line and keep their places.
    EXPECT_EQ(find("mGoldGroup")->position(), (Point{100, 200}));
    EXPECT_EQ(find("mItemGroup")->position(), (Point{100, 50}));
}

TEST_F(WarResults, NewStarsShowOnlyWhereNoneWasEarned)
{
    auto* stars = dynamic_cast<VeskLeagueStar*>(readLayoutText(R"(<layout extends="league-stars"/>)"));
    ASSERT_TRUE(stars);
    stars->setStarNum(2);
    stars->setNewStarNum(3);
    std::string lit;
    for (int tag = 0; tag < 10; ++tag)
        lit += stars->childByTag(tag)->isVisible() ? '*' : '.';
    // Tags 0 to 4 are the earned stars and 5 to 9 the new ones. Two are earned, so of three new
    // ones only the third shows, at 5 + 2 = 7.
    EXPECT_EQ(lit, "**.....*..");
}
} // namespace
