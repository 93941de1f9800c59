/*
 * Drives the mission popup from the hub: its three tabs, claiming a reward, the name of a sponsor
 * and the slots that rewards are drawn in. A08000 fetches the list and A08100 claims one mission.
 * A claim shows its reward first, and closing that has the list fetched anew, so several tests
 * make one of the two requests fail and check what the screen does without it. Lists are either
 * scripted for exact rows or left to the practice server.
 */
#include "core/Format.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/controls/TextField.h"
#include "mission/MissionRewardSlots.h"
#include "mission/list/MissionRow.h"
#include "tests/support/Game.h"

namespace
{
class MissionScreenTest : public GameTest
{
protected:
    MissionScreenTest() { enterHub(); }

    void openWith(const std::string& missions)
    {
        // The records are joined as they stand, so a caller may also pass entries that are no
        // records at all.
        server.reply("A08000", json("{\"step\": 0, \"mission_list\": [" + missions + "]}"));
        tap("onNotifyMissionClicked");
        wait(0.5f);
    }

    /// In their order from the top.
    std::vector<Node*> rows() const
    {
        // Sorts by height instead of relying on the order of the children. y grows upwards, so the
        // greatest comes first.
        const auto& children = find<ScrollView>("mMissionScroll")->container()->children();
        std::vector<Node*> rows(children.begin(), children.end());
        std::ranges::sort(rows, std::greater(), [](const Node* row) { return row->position().y; });
        return rows;
    }

    template <class T> T* part(size_t row, const char* name) const
    {
        // Gives null if the part is missing or of another class; a row that doesn't exist makes
        // at() throw.
        return dynamic_cast<T*>(findNamed(rows().at(row), name));
    }
    // The button of the chosen tab is disabled, and that is how it is told from the others.
    bool isChosen(const char* tab) const { return !find<Button>(tab)->isEnabled(); }

    void typeSponsor(const std::string& name)
    {
        TextField* field = nullptr;
        // Takes the first text field found below the node. Its text is emptied, or a second name
        // would be added to the first.
        eachNode(find("mSponsorNode"), [&](Node* node) { field = field ? field : dynamic_cast<TextField*>(node); });
        field->setText("");
        field->startEditing();
        type(name);
        settle();
    }
};
} // namespace

TEST_F(MissionScreenTest, EachTabListsItsOwnWithTheCompleteOnesFirst)
{
    // Three of these belong to tab 2, and the string gets no row. Number 3009 stands on top
    // because it is complete, followed by 3001 and 3002 by id. With a max of 0 there is no share
    // to show, so the bar of 3001 is hidden, while 3002 is at 3 of 10 and fills 0.3 of the width.
    openWith(R"({"id": 3002, "status": 1, "cur": 3, "max": 10}, {"id": 4003, "status": 1, "max": 90}, "odd",
        {"id": 3001, "status": 1, "cur": 0, "max": 0}, {"id": 3009, "status": 2, "cur": 5, "max": 1},
        {"id": 4002, "status": 1, "max": 10}, {"id": 77, "status": 2})");
    ASSERT_TRUE(isChosen("mTab2"));
    ASSERT_EQ(rows().size(), 3u);
    EXPECT_EQ(part<Label>(0, "mDesc")->text(), "Inspect a planet - " + term("mission_complete"));
    EXPECT_TRUE(part<Button>(0, "mGetReward")->isEnabled());
    EXPECT_FALSE(part<Button>(1, "mGetReward")->isEnabled());
    EXPECT_FALSE(part<Node>(1, "mProgressBar")->isVisible());
    const Node* bar = part<Node>(2, "mProgressBar");
    EXPECT_NEAR(bar->contentSize().width, bar->parent()->contentSize().width * 0.3f, 1);
    // Mission 4002 will read 10/10 below, but its status is still 1, so its tab carries no mark.
    EXPECT_FALSE(shown("mTab1Complete"));
    EXPECT_TRUE(shown("mTab2Complete"));
    EXPECT_TRUE(shown("mTab3Complete"));

    tap("mTab3");
    EXPECT_TRUE(rows().empty());
    EXPECT_FALSE(shown("mNoMission"));
    tap("mTab1"); // commanders' missions count the level
    EXPECT_TRUE(part<Label>(0, "mDesc")->text().ends_with("(10/10)"));
    EXPECT_TRUE(part<Label>(1, "mDesc")->text().ends_with(format("(%d/90)", store("info.level.cur").integer())));

    back();
    // The popup opened at tab 2 before, the first one marked as complete. With an empty list it
    // opens at tab 1.
    openWith("");
    EXPECT_TRUE(isChosen("mTab1"));
    tap("mTab2");
    EXPECT_TRUE(shown("mNoMission"));
}

TEST_F(MissionScreenTest, NobodyIsAskedForWhatHisLevelDoesNotOpen)
{
    const auto asks = [this](int level, const std::string& mission) {
        changeEmpire([level](Empire& empire) { empire.info()["level"]["cur"] = level; });
        tap("onNotifyMissionClicked");
        const bool asked = says(mission);
        tap("VeskMissionPopup/onCloseClicked");
        return asked;
    };
    // Each mission is tried one level below its limit and right at it, as with 9 and 10 for the
    // first. The popup is closed after each look, so that the next round can tap the hub's button
    // again.
    for (const auto& [level, mission] : {std::pair(10, "Fight at the war front 3 times"),
                                         {20, "Send out an expedition"},
                                         {30, "Take part in a raid"}}) {
        EXPECT_FALSE(asks(level - 1, mission)) << mission;
        EXPECT_TRUE(asks(level, mission)) << mission;
    }
}

TEST_F(MissionScreenTest, TheTimeForDailyMissionsIsThatOfTheLastDrawing)
{
    Json::Value data = json(R"({"mission_list": [{"id": 3002, "status": 1, "cur": 0, "max": 5}]})");
    // The change is due in 90 seconds, which is drawn as 1 minute. After 120 seconds that text
    // still stands, as neither a new drawing nor a new request has happened. Going to another tab
    // and back draws it again, and the time that has passed reads as zero, not as less.
    data["step"] = store("info.time").integer() + 90;
    server.reply("A08000", data);
    tap("onNotifyMissionClicked");
    wait(120);
    EXPECT_TRUE(says("00h 01m"));
    EXPECT_EQ(server.count("A08000"), 1);
    tap("onTab3Clicked");
    tap("onTab2Clicked");
    EXPECT_TRUE(says("00h 00m"));
}

TEST_F(MissionScreenTest, AClaimShowsItsRewardAndComesBackToItsTab)
{
    open("VeskMissionPopup");
    tap("mTab3");
    const int64_t gold = store("info.resource.gold.cur").number();
    server.refuse("A08100", "101");
    tap(part<Button>(0, "mGetReward"));
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(shown("VeskMissionRewardPopup"));

    server.forget("A08100");
    server.newRequests();
    tap(part<Button>(1, "mGetReward"));
    // The amount is taken from what the store has really gained, so the popup can't show one
    // number while another is added.
    const int64_t gained = store("info.resource.gold.cur").number() - gold;
    EXPECT_GT(gained, 0);
    EXPECT_EQ(text("VeskMissionRewardPopup/mNum1"), number_format(gained));
    tap("mConfirmButton");
    // The claim goes out first, and the list follows when the result has been closed.
    EXPECT_EQ(server.newRequests(), (Requests{"A08100", "A08000"}));
    EXPECT_TRUE(isChosen("mTab3"));

    const std::string claimed = part<Label>(0, "mDesc")->text();
    // This time the claim succeeds and the list after it is refused. The screen has to drop the
    // claimed row without a new list, and stay at its tab.
    server.refuse("A08000", "101");
    tap(part<Button>(0, "mGetReward"));
    tap("mConfirmButton");
    tap("Popup1Full/mButton0");
    EXPECT_NE(part<Label>(0, "mDesc")->text(), claimed) << "it isn't offered again";
    EXPECT_TRUE(isChosen("mTab3"));
}

TEST_F(MissionScreenTest, ACommandersMissionBringsItsHero)
{
    // Counts in the server's own record, so a hero that is only shown wouldn't do.
    const auto heroes = [this] { return (*server.world().empire(1001))["C16000"]["hero_list"].size(); };
    const auto before = heroes();
    open("VeskMissionExtOne");
    // The name is read before the claim, because another mission takes the top row afterwards.
    const std::string hero = part<Label>(0, "mNum1")->text();
    tap(part<Button>(0, "mGetReward"));
    EXPECT_EQ(text("mItem1Name"), hero);
    EXPECT_EQ(heroes(), before + 1);
    tap("mConfirmButton");
    EXPECT_TRUE(isChosen("mTab1"));
    EXPECT_NE(part<Label>(0, "mNum1")->text(), hero);
}

TEST_F(MissionScreenTest, ACommandersMissionMayBringATron)
{
    openWith(R"({"id": 4003, "status": 2, "max": 30})");
    tap("mTab1");
    EXPECT_EQ(texts("mNum1", "mNum2", "mNum3"), list("Lance tron of 3 stars", "Dim Tron Optor\nx 2", "Crystals\nx 50"));
    // The answer to the claim is empty, so the result has to come from what is already known about
    // the mission. The row writes "x 2" where the result writes just the number.
    server.reply("A08100", {});
    tap("mGetReward");
    EXPECT_EQ(texts("mItem1Name", "mItem2Name", "mItem3Name"),
              list("Lance tron of 3 stars", "Dim Tron Optor\n2", "Crystals\n50"));
}

TEST_F(MissionScreenTest, OnlyAGoodNameOfAnotherEmpireIsSentAsSponsor)
{
    open("VeskMissionInfoPopup");
    wait(1);
    // Both names are turned down while typing: the first is too long and the second has a blank in
    // it. The button stays off, so they can't be sent.
    const std::pair<std::string, const char*> faults[] = {{"ééééééééééééééé1", "error_input_long"},
                                                          {"a b", "error_input"}};
    for (const auto& [name, complaint] : faults) {
        typeSponsor(name);
        EXPECT_TRUE(says(term(complaint))) << name;
        EXPECT_FALSE(enabled("mSponsorBtn")) << name;
        back();
    }
    // The own name is stored encoded and stands for Café. It has to be recognised although the
    // typed one differs in its capitals, and no request may go out for it.
    putStore("info.user.e_name", "Caf%C3%A9");
    typeSponsor("cAFé");
    tap("mSponsorBtn");
    EXPECT_TRUE(says(term("error_self_input")));
    back();
    EXPECT_EQ(server.count("A12931"), 0);

    typeSponsor("Nobody");
    tap("mSponsorBtn");
    EXPECT_TRUE(says("There is no such empire. Check what you have typed."));
    back();
    typeSponsor("BlackLantern");
    // The name is accepted, but the list that should come after it is refused, and so the notice
    // has to wait. Claiming a reward has a list fetched again, and with it the notice appears.
    server.refuse("A08000", "101");
    tap("mSponsorBtn");
    settle();
    back();
    server.forget("A08000");
    tap(part<Button>(0, "mGetReward"));
    tap("mConfirmButton");
    EXPECT_TRUE(says(term("result_recommend"))) << "with the next list that comes";
    EXPECT_FALSE(shown("VeskMissionInfoPopup"));
}

TEST_F(MissionScreenTest, RewardsTakeThreeSlotsAndAPairIsCentred)
{
    // Passes the layout's parts on to the slots, which is all they need from an owner.
    struct Owner : Object {
        MissionRewardSlots slots;
        void bind(Binder& layout) override { slots.bind(layout); }
    };
    const auto showRewards = [](const std::string& rewards) {
        const Ref<Owner> owner = create<Owner>();
        runningScene()->addChild(readLayoutText(R"(<layout extends="mission-rewards"/>)", owner));
        pugi::xml_document mission;
        mission.load_string(("<rewards>" + rewards + "</rewards>").c_str());
        owner->slots.show(mission);
        owner->slots.centrePair();
    };
    // The unknown element takes no slot, and the item's id and number share one. Gold, item and
    // cash fill the three, so nothing is left for the fourth reward.
    showRewards("<gold>1</gold><odd/><item2_id>121</item2_id><item2_num>2000</item2_num><cash>3</cash><dark>4</dark>");
    EXPECT_EQ(texts("mNum1", "mNum2", "mNum3"), list("1", "2,000", "3"));
    EXPECT_EQ(picture("mIcon2"), "inven-m-121");
    const float middle = find("mRewardNode1")->position().x;
    showRewards("<dark>4</dark><element2>5</element2>");
    EXPECT_LT(find("mRewardNode1")->position().x, middle);
    // The two positions add up to twice the middle only if both stand equally far from it.
    EXPECT_EQ(find("mRewardNode1")->position().x + find("mRewardNode2")->position().x, 2 * middle);
    EXPECT_FALSE(find("mRewardNode3")->isVisible());
}

TEST_F(MissionScreenTest, TheNoticeOfACompleteMissionBlocksNothingAndGoesByItself)
{
    news().missionCompletePending = true;
    news().showMissionCompletePopup();
    wait(2);
    EXPECT_TRUE(says(term("result_mission_complete")));
    // The button beneath must take touches while the notice is up. A second later the notice is
    // gone, though nobody has tapped it.
    EXPECT_EQ(whyUntouchable(find("onNotifyMissionClicked")), "");
    wait(1);
    EXPECT_FALSE(popups().hasPopup());
}
