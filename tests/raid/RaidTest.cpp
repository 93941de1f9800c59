/*
 * Tests the list of boss raids: what a cell shows, calling for help, giving up, attacking and
 * being paid. The tests change the practice player's raids or script the list's reply, open
 * VeskNpcRaid, and act on the buttons inside one cell, as the cells share their node names.
 * Results are then compared with the practice state, the store or the requests sent. Setting cur
 * to 1 is how a test makes sure that the next attack wins.
 */
#include "campaign/map/VeskWorldMapPoint.h"
#include "data/Terms.h"
#include "raid/VeskNpcRaid.h"
#include "raid/VeskNpcRaidOne.h"
#include "tests/campaign/BattleRoad.h"

namespace
{
class Raid : public BattleRoad
{
protected:
    std::string textOf(int cell, const char* label)
    {
        // A missing cell makes at() throw, which fails the test at once; the named node must be a
        // Label.
        return static_cast<Label*>(findNamed(all<VeskNpcRaidOne>().at(cell), label))->text();
    }
};

TEST_F(Raid, TheListIsSortedByDamageAndBearsOddRecords)
{
    // Odd on purpose: a max of 0, missing strengths, an unknown alien, an end long past and an
    // e_id too big for 32 bits. The two with a damage of 9 keep the order of the reply, and the 5
    // goes last.
    server.reply("A16040", json(R"({"raid_list": [
        {"id": 1, "alien": 301, "e_id": 5, "name": "Five", "dmg": 5, "cur": 3, "max": 0, "end_time": 1},
        {"id": 2, "alien": 302, "e_id": 5000000001, "name": "Star%20Fleet", "dmg": 9, "end_time": 1797430000},
        {"id": 3, "alien": 999, "e_id": 1001, "name": "Own", "dmg": 9, "help": 1, "giveup": 0}]})"));
    server.reply("A16041", json(R"({"raid_info": {"dmg_list": [{"name": "A%20B", "dmg": 1234567, "num": 1200}]}})"));
    open("VeskNpcRaid");
    EXPECT_EQ(list(textOf(0, "mFinderTxt"), textOf(1, "mFinderTxt"), textOf(2, "mFinderTxt")),
              list("Star Fleet", "Own", "Five"));
    // The end time of 1 is long over, so no clock is shown.
    EXPECT_EQ(textOf(2, "mTime"), "");
    const std::string before = textOf(0, "mTime");
    wait(2);
    // Texts are compared, which works for the clock because its parts have a fixed width with
    // leading zeros.
    EXPECT_LT(textOf(0, "mTime"), before);
    // The first cell is another player's raid and hides both buttons. The second is the own one
    // and shows them, but locked, as its help is 1 and its giveup is 0.
    for (const char* name : {"mButtonHelp", "mButtonGiveup"}) {
        EXPECT_FALSE(findNamed(all<VeskNpcRaidOne>()[0], name)->isVisible());
        const auto* own = static_cast<Button*>(findNamed(all<VeskNpcRaidOne>()[1], name));
        EXPECT_TRUE(own->isVisible());
        EXPECT_FALSE(own->isEnabled());
    }

    tap(findNamed(all<VeskNpcRaidOne>()[0], "onBtnInfoClicked"));
    // The id must arrive whole, not cut to 32 bits.
    EXPECT_EQ(server.last("A16041").text("tid"), "5000000001");
    EXPECT_TRUE(says("A B"));
    EXPECT_TRUE(says("1,234,567"));
    EXPECT_TRUE(says("1200"));
    EXPECT_TRUE(says("The Lantern Eel raid"));
}

TEST_F(Raid, WithoutRaidsItSaysWhyAndEndsARepeatBattle)
{
    enterHub();
    setStore("info.level.cur", 29);
    open("VeskNpcRaid");
    EXPECT_TRUE(says(term("msg_raid_level")));
    EXPECT_TRUE(all<VeskNpcRaidOne>().empty());

    // The hub's status has told the campaign's progress.
    server.newRequests();
    // Level 29 is too low for raids, so this tab must change nothing and send nothing; the
    // progress it needs is already in the store.
    tap("mTabSub1");
    EXPECT_EQ(server.newRequests(), Requests());
    EXPECT_EQ(store("C17000.step").integer(), 137);
    EXPECT_FALSE(shown("VeskWarGuide"));

    setStore("info.level.cur", 34);
    // The level is now high enough but the list is empty, which gives another message and stops
    // the repeat battle.
    server.reply("A16040", json(R"({"raid_list": []})"));
    repeatBattle().startAutoWar();
    tap("mTabSub2");
    EXPECT_TRUE(says(term("msg_raid_no")));
    EXPECT_FALSE(repeatBattle().autoWarOn);
}

TEST_F(Raid, GivenUpOneIsFoundAgainInTheCampaignAndPaysWhenBeaten)
{
    open("VeskNpcRaid");
    const size_t raids = all<VeskNpcRaidOne>().size();
    tap(findNamed(all<VeskNpcRaidOne>()[0], "mButtonGiveup"));
    tap("Popup2Full/mButton0");
    EXPECT_EQ(all<VeskNpcRaidOne>().size(), raids - 1);
    // The request is lost only while the hub comes back; after forget the hub must still bring its
    // raid line up to date by itself.
    server.fail("A01200");
    back();
    server.forget("A01200");
    EXPECT_TRUE(waitUntil([&] { return text("mRaidInfo") == "---"; }, 40)) << "the hub shows the own raid";

    veteran()["campaign"]["victories"] = 100;
    open("VeskWarEnemyInfoPopup");
    tap("VeskWarEnemyInfoPopup/mButton0");
    // Copies taken before the fight, to show that finding a raid costs no ships and moves no
    // campaign progress.
    const Json::Value fleets = veteran()["fleets"], progress = veteran()["C01200"]["step"];
    // Switched on by hand, so that the check after the fight can show that finding a raid switches
    // it off.
    repeatBattle().autoWarOn = true;
    fightUntil("VeskWarGuide");
    EXPECT_FALSE(repeatBattle().autoWarOn);
    EXPECT_TRUE(veteran()["fleets"] == fleets && veteran()["C01200"]["step"] == progress) << "no report tells of it";
    EXPECT_EQ(readStory(), 2);
    // One was given up and one found, so the number is back where it began.
    ASSERT_EQ(all<VeskNpcRaidOne>().size(), raids);
    EXPECT_EQ(director().stackSize(), 2);

    // The raid just found is the last in the practice list, and the press below likewise takes the
    // last cell.
    Json::Value& raid = veteran()["raids"]["list"][static_cast<int>(raids) - 1];
    raid["cur"] = 1;
    const auto gifts = veteran()["C11400"]["giftbox_list"].size();
    press(all<VeskNpcRaidOne>().back(), "mBtnAttack");
    settle();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    EXPECT_EQ(store("C07100.result.result").integer(), 1);
    EXPECT_EQ(veteran()["C11400"]["giftbox_list"].size(), gifts + 3);
    EXPECT_EQ(veteran()["raids"]["list"].size(), raids - 1);
}

TEST_F(Raid, FriendsAreCalledOnceAndWearTheBossDown)
{
    // Without info the reply brings no time of its own, yet the cell must show a full clock of
    // eight characters, as in 00:00:00.
    server.change("A16040", [](Json::Value& body) { body.removeMember("info"); });
    open("VeskNpcRaid");
    EXPECT_EQ(textOf(0, "mTime").size(), 8) << "the reply needn't tell the time";
    const std::string whole = textOf(0, "mHp"), id = veteran()["raids"]["list"][0]["id"].asString();
    tap(findNamed(all<VeskNpcRaidOne>()[0], "mButtonHelp"));
    ASSERT_EQ(server.count("A16045"), 0) << "it asks first";
    // Empties the record, so that the check below sees only what the confirmation sends: the call
    // for help and no second fetch of the list.
    server.newRequests();
    confirm();
    EXPECT_EQ(server.last("A16045").text("rid"), id);
    EXPECT_TRUE(says(term("result_raid_help")));
    dismissResult();
    const auto mayCall = [this] {
        return static_cast<Button*>(findNamed(all<VeskNpcRaidOne>()[0], "mButtonHelp"))->isEnabled();
    };
    EXPECT_FALSE(mayCall());
    EXPECT_EQ(server.newRequests(), Requests{"A16045"});
    tap(findNamed(all<VeskNpcRaidOne>()[0], "onBtnInfoClicked"));
    EXPECT_EQ(text("mTtitleSub"), "(Hunters : " + textOf(0, "mDetailInfoNum") + ")");
    back();

    auto* view = find<ScrollView>("mScrollView");
    // Moved away from the start, because a reload must not throw the player back to the first
    // cell.
    view->setOffset({-40, 0});
    find<VeskNpcRaid>("VeskNpcRaid")->reloadPacket();
    settle();
    // By the reload the friends have struck: the strength is lower, three hunters are counted, and
    // help can't be called again.
    EXPECT_LT(std::stoi(textOf(0, "mHp")), std::stoi(whole));
    EXPECT_EQ(textOf(0, "mDetailInfoNum"), "3");
    EXPECT_FALSE(mayCall());
    EXPECT_EQ(view->offset().x, -40);

    server.fail("A01200");
    back();
    EXPECT_EQ(director().stackSize(), 1) << "the back key needs no connection";
}

TEST_F(Raid, AnAttackIsWeighedAgainstTheWholeBoss)
{
    open("VeskNpcRaid");
    // Reads the practice state afresh at each call, so the same lambda gives the strength before
    // and after the attack.
    const auto strength = [this] { return veteran()["raids"]["list"][0]["cur"].asInt(); };
    const int before = strength();
    press(all<VeskNpcRaidOne>()[0], "mBtnAttack");
    settle();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    const JsonView boss = store("C07100.result.t_fleet").at(0);
    // The report must give the boss's strength before the attack, and number_1 the part lost in
    // it, not what is left.
    EXPECT_EQ(boss("number").integer(), before);
    EXPECT_EQ(boss("number_1").integer(), before - strength());
    EXPECT_TRUE(strength() > 0);
    EXPECT_TRUE(strength() < before);
}

TEST_F(Raid, ABeatenBossPaysThroughTheMailbox)
{
    open("VeskNpcRaid");
    // Emptied so that the gifts counted below come from this fight alone.
    veteran()["C11400"] = Json::objectValue;
    Json::Value& hunts = veteran()["raids"];
    // Every raid is weakened, made the own one and marked as beaten before, so it doesn't matter
    // which of them the first cell shows.
    for (Json::Value& raid : hunts["list"]) {
        raid["cur"] = 1;
        raid["e_id"] = 1001;
        hunts["beaten"][raid["alien"].asString()] = true;
    }
    press(all<VeskNpcRaidOne>().front(), "mBtnAttack");
    settle();
    tap("VeskWarSituationRoom/onButtonWarStartClicked");
    const Json::Value gifts = veteran()["C11400"]["giftbox_list"];
    // Stops the test here if the gifts are missing, as the lines below read the first and the last
    // of them.
    ASSERT_GE(gifts.size(), 2u);
    const int design = std::stoi(gifts[gifts.size() - 1]["data"][2].asString());
    EXPECT_GT(design, 905) << "a boss beaten before leaves its second design";

    open("VeskMailBoxScene");
    EXPECT_TRUE(says(Terms::getRaidInfoByKey(std::stoi(gifts[0]["name"].asString()), "name")));
    // Goes on while a popup is open or mail is left, confirming or receiving as needed. The limit
    // of 20 taps keeps a mailbox that never empties from hanging the test.
    for (int taps = 0; taps < 20 && (popups().hasPopup() || !shown("mNoMail")); ++taps)
        tap(popups().hasPopup() ? "mConfirmButton" : "mButtonReceive");
    EXPECT_TRUE(shown("mNoMail"));
}
} // namespace
