/*
 * The tests lay a WarOrder before the war room, tap its buttons by node name and judge two sides:
 * the requests that the practice server got, and the labels, scenes and store entries that came of
 * its answers. enter() leads from the hub into the open room; two tests put a bare room together
 * from a short layout text instead. Replies are stubbed, changed, refused or lost by request id,
 * and that has to happen before the tap that sends the request. A battle is recognised by
 * replays(), and its mode by the running scene's tag.
 */
#include "data/Terms.h"
#include "practice/shared/Rivals.h"
#include "tests/fleet/FleetFixture.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/WarRoomApi.h"
#include "warroom/room/Arrangement.h"
#include "warroom/room/VeskFleetSelectOne.h"
#include "warroom/room/VeskFormationOne.h"

namespace
{
class WarRoom : public FleetFixture
{
protected:
    // Opens the room and empties the list of new requests, so that a later newRequests() names
    // only what the test itself has caused. The ASSERT leaves this helper alone: after a failed
    // opening the test's body still goes on.
    void enter(const WarOrder& order = {})
    {
        enterHub();
        // An attack on a rival gets a scene of its own underneath, with the tag 77, by which a
        // test can tell that the way back leads there and not to the hub.
        if (order.type == kWarOfRaces) {
            director().push(Scene::holding(create<Node>(), 77));
            frame();
        }
        ASSERT_TRUE(openWarRoom(order));
        frame();
        settle();
        server.newRequests();
    }
    // Two steps: the first tap chooses the position to fill, the second presses the entry with
    // that index in the fleet list. The list has to be open already, as after
    // "onButtonFleetChangeClicked".
    void place(int position, int slot)
    {
        tap("mSlot" + std::to_string(position) + "/mBackButton");
        pressIn(all<VeskFleetSelectOne>().at(slot), "onBackButtonClicked");
    }
    // A position without a shown number gives "", so that empty places can be compared in one list
    // with the filled ones.
    std::string shipsAt(int position) const
    {
        const std::string label = "mSlot" + std::to_string(position) + "/mShipNumber";
        return shown(label) ? text(label) : "";
    }
    static bool replays() { return VeskWarProcessScene::runningScreen(); }

    const int64_t mRival = rivals().back().id;
};

TEST_F(WarRoom, TheOrderNamesEverySlotOnce)
{
    // Five positions come first and the slots not named there follow: with 7 slots, 3 6 2 0 4
    // leaves 1 and 5. In the third case the second 3 gives way to 6, so that no fleet stands in
    // two places and none is lost.
    EXPECT_EQ(arrangement({0, 1, 2, 3, 4}, 5), "0 1 2 3 4");
    EXPECT_EQ(arrangement({3, 6, 2, 0, 4}, 7), "3 6 2 0 4 1 5");
    EXPECT_EQ(arrangement({3, 3, 2, 0, 4}, 7), "3 6 2 0 4 1 5");
    load();
    const Json::Value known = json("[6013, 6001, 6003, 6002, 6011]");
    EXPECT_EQ(bestFormations(known), (std::vector{6011, 6002, 6013}));
}

TEST_F(WarRoom, EachModeSendsItsAttackAndReplaysUnderItsTag)
{
    // One row for each mode: the order, the requests that one tap on the start button must send,
    // in this sequence, and a field to look up in the last of them. For kWarBreak that is "grade"
    // in A07803, not in A07802.
    const struct {
        WarOrder order;
        Requests attack;
        const char *field, *value;
    } modes[] = {
        {{.type = kWarAdventure}, {"A17002"}, "tid", ""},
        {{.type = kWarRaidBoss, .targetId = 1001, .raidId = 1}, {"A16042"}, "rid", "1"},
        {{.type = kWarOfRaces, .targetId = mRival}, {"A07100"}, "tpid", "-1"},
        {{.type = kWarDrill, .targetId = mRival}, {"A16039"}, "rid", ""},
        {{.type = kWarConquest}, {"A07703"}, "tid", ""},
        {{.type = kWarBreak, .breakRun = {.bid = 1, .grade = 2, .sid = 3}}, {"A07802", "A07803"}, "grade", "2"},
        {{.type = kWarLeague, .targetId = mRival}, {"A06008"}, "rid", ""},
    };
    for (const auto& mode : modes) {
        // Stubbed before the room is opened, for both requests where a mode sends two.
        for (const std::string& id : mode.attack)
            server.reply(id, json(R"({"result": {"result": 1}})"));
        enter(mode.order);
        EXPECT_EQ(shipsAt(1), design(1)["number"].asString());
        tap("mButtonWarStart");
        EXPECT_EQ(server.newRequests(), mode.attack);
        EXPECT_EQ(server.last(mode.attack.back()).text(mode.field), mode.value);
        back(); // the battle is fought: there is no way back
        ASSERT_TRUE(waitUntil(replays));
        EXPECT_EQ(runningScene()->tag(), mode.order.type);
        // The replay is still on the stack. The next round enters from the hub again, so all above
        // the root has to go first.
        director().popToRoot();
        frame();
        settle();
    }
}

TEST_F(WarRoom, APracticeBattleCostsNoShips)
{
    enter({.type = kWarDrill, .targetId = mRival});
    tap("mButtonWarStart");
    ASSERT_TRUE(waitUntil(replays));
    press(runningScene(), "mButtonSkip");
    // The loss labels belong to the result, so their appearance is the sign that the battle is
    // over; the percentages can be read only after that.
    ASSERT_TRUE(waitUntil([this] { return shown("mMyLostPer"); }, 120));
    EXPECT_EQ(texts("mMyLostPer", "mTargetLostPer"), list("0%", "0%"));
}

TEST_F(WarRoom, WithoutActionPointsAReactorCellIsOffered)
{
    // Nothing is left to pay the attack with, so the start button has to lead to the offer instead
    // of a battle. Accepting it must bring at least 10 points.
    changeEmpire([](Empire& empire) { empire.info()["resource"]["ap"]["cur"] = 0; });
    enter({.type = kWarOfRaces, .targetId = mRival});
    tap("mButtonWarStart");
    EXPECT_EQ(text("Popup2Full/mButton0"), term("button_use_apitem"));
    tap("Popup2Full/mButton0");
    dismissResult();
    EXPECT_GE(store("info.resource.ap.cur").number(), 10);
}

TEST_F(WarRoom, AFailedAttackPlaysNothingAndLeavesTheWayBack)
{
    bool left = false;
    // The callback holds `left` by reference, which is fine as long as it runs within this test:
    // it is expected during back() below.
    enter({.type = kWarOfRaces, .targetId = mRival, .left = {&session(), [&left] { left = true; }}});
    server.refuse("A07100", "105");
    tap("mButtonWarStart");
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(find("VeskWarTip"));
    back();
    EXPECT_TRUE(left);
    // 77 is the scene that enter() has pushed under the room. Its content has to stand at x 0
    // again, not shifted aside.
    EXPECT_EQ(runningScene()->tag(), 77);
    EXPECT_EQ(runningScene()->children().front()->position().x, 0);
}

TEST_F(WarRoom, ABattleOutsideOfTheModesIsPlayedAtOnce)
{
    enter({.type = kWarOfRaces, .targetId = mRival});
    // The reply claims to be a C07102 though A07100 was sent. Such a battle starts right within
    // the tap, which is why replays() is asked without waiting, and it runs under kWarAdventure
    // instead of the order's own type.
    server.change("A07100", [](Json::Value& body) { body["rc"] = "C07102"; });
    tap("mButtonWarStart");
    ASSERT_TRUE(replays());
    EXPECT_EQ(runningScene()->tag(), kWarAdventure);
}

TEST_F(WarRoom, ADeclinedShieldQuestionStartsNoRepeatLater)
{
    // The shield lasts 7200 seconds from now, 02:00:00. At least a moment passes before the
    // question is read, so it says 01:59 and some seconds; this holds for up to a minute of play.
    changeEmpire(
        [this](Empire& empire) { empire.info()["booster"]["peace"] = whole(static_cast<int64_t>(serverTime) + 7200); });
    enter({.type = kWarOfRaces, .targetId = mRival});
    tap("mButtonAuto");
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(says("ceasefire? (01:59:"));
    // Declined after the repeat battle was chosen. The next start is a plain one, and agreeing to
    // the same question there must send one attack without switching the repeat on after all.
    tap("Popup2Full/mButton1");
    EXPECT_EQ(server.count("A07100"), 0);
    tap("mButtonWarStart");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.count("A07100"), 1);
    EXPECT_FALSE(repeatBattle().autoWarOn);
}

TEST_F(WarRoom, FleetsChangePlacesOrLeaveAndFightWhereTheyWereSaved)
{
    enter();
    tap("onButtonFleetChangeClicked");
    EXPECT_FALSE(enabled("mButtonSlotSave"));
    tap("mSort2");
    EXPECT_TRUE(shown("mSlot0/mAtkLbl"));
    tap("mSort1");
    EXPECT_FALSE(shown("mSlot0/mAtkLbl"));
    place(0, 3);
    place(1, 4); // an empty one: the fleet goes to the reserve, not to that position
    // Slots 0 and 3 have changed places, so 80 ships stand in front and 38 at position 3. Slot 1
    // is in reserve now, and the empty slot 5 has taken its position, which gives "3 5 2 0 4 1"
    // when saved.
    EXPECT_EQ((std::vector{shipsAt(0), shipsAt(1), shipsAt(3), shipsAt(4)}),
              (std::vector<std::string>{"80", "", "38", ""}));
    tap("mButtonSlotSave");
    EXPECT_EQ(server.last("A05023").text("fleet_pos"), "3 5 2 0 4 1");

    tap("mButtonWarStart");
    std::vector<std::pair<int, int>> fought;
    for (const JsonView fleet : store("C07100.init.my_info.m_fleet"))
        fought.emplace_back(fleet("number").integer(), fleet("pos").integer());
    // Three fleets fight: the 60 ships in reserve are missing. The pairs also show that the battle
    // uses the places just saved and not those the room was opened with.
    EXPECT_EQ(fought, (std::vector<std::pair<int, int>>{{80, 10}, {45, 14}, {38, 22}}));
}

TEST_F(WarRoom, MakesWayForAPopupAndReturnsToItsPlaceInAnyLayout)
{
    // The layout below has a handful of the room's nodes, and the room has to cope without the
    // others.
    mayMissThings = true;
    enterHub();
    auto* room = dynamic_cast<VeskWarSituationRoom*>(readLayoutText(R"(
        <layout class="VeskWarSituationRoom">
          <node name="mFleetListGroup" at="40,190">
            <layer class="VeskWarSituationRoomOne" name="mSlot4"><sprite name="mHeroImg" image="img/blank.png"/></layer>
          </node>
          <node name="mFormationDescGroup" at="0,100"/>
          <node name="mAttackGroup"/>
          <button name="mButtonFleetChange" press="onButtonFleetChangeClicked"/>
          <button name="mBack" press="onBackClicked"/>
          <fill name="mFleetListOverlay" visible="no"/>
        </layout>)"));
    room->setOrder({});
    director().push(Scene::holding(room, kWarAdventure));
    settle();
    EXPECT_FALSE(shown("mSlot4/mHeroImg")) << "nobody stands there";
    EXPECT_EQ(find("mFleetListOverlay")->opacity(), 0);
    // Covered, the fleet list goes from 190 to 240 and the description from 100 to 30; uncovered,
    // both must be back where the layout has put them. The round with true has to come first, or
    // there would be no return to look at.
    for (const bool covered : {true, false}) {
        room->setSlotActive(covered);
        settle();
        EXPECT_EQ(find("mFleetListGroup")->position(), (Point{40, covered ? 240.0f : 190.0f}));
        EXPECT_EQ(find("mFormationDescGroup")->position(), (Point{0, covered ? 30.0f : 100.0f}));
        EXPECT_EQ(shown("mAttackGroup"), !covered);
        EXPECT_EQ(shown("mButtonFleetChange"), !covered);
        EXPECT_EQ(shown("mBack"), !covered);
    }
}

TEST_F(WarRoom, SavesForTheLeagueAlsoWhereTheAttackWouldBe)
{
    mayMissThings = true;
    enterHub();
    // No order is set here, so the scene's tag is all that tells the mode. The save button sits
    // inside the attack group: the group has to stay visible while the start button in it is
    // hidden.
    director().push(Scene::holding(readLayoutText(R"(
        <layout class="VeskWarSituationRoom">
          <node name="mAttackGroup"><button name="mButtonLeagueFormation"/><button name="mButtonWarStart"/></node>
        </layout>)"),
                                   kWarFormationTab));
    settle();
    EXPECT_TRUE(shown("mButtonLeagueFormation"));
    EXPECT_FALSE(shown("mButtonWarStart"));
}

TEST_F(WarRoom, NoFleetIsPlacedBeyondTheEnergyAndNothingUnsavedStays)
{
    // A copy of slot 0 in reserve: 38 ships, the sixth entry of the list.
    changeEmpire([](Empire& empire) { empire["fleets"]["slots"][5] = empire["fleets"]["slots"][0]; });
    enter();
    tap("mSlot3/mBackButton");
    tap("onButton1Clicked"); // replace, from the fleet's details
    // The 80 ships at position 3 take 20 each and the 38 that replace them 90 each: 9745 - 1600 +
    // 3420 = 11565. A limit of 11564 has to refuse the exchange and one of exactly 11565 to allow
    // it.
    const int needed = 9745 - 80 * 20 + 38 * 90;
    setStore("info.resource.energy.max", needed - 1);
    pressIn(all<VeskFleetSelectOne>().at(5), "onBackButtonClicked");
    EXPECT_TRUE(says("Not enough energy"));
    EXPECT_EQ(shipsAt(3), "80");
    setStore("info.resource.energy.max", needed);
    pressIn(all<VeskFleetSelectOne>().at(5), "onBackButtonClicked");
    EXPECT_EQ(shipsAt(3), "38");
    back();
    settle();
    EXPECT_EQ(shipsAt(3), "80");

    // The save is answered without the saved order. The exchange would have brought the 60 ships
    // of slot 1 to position 0; 38 there means that the old order is back, since nothing has
    // confirmed the new one.
    server.change("A05023", [](Json::Value& body) { body["data"] = Json::objectValue; });
    tap("onButtonFleetChangeClicked");
    place(0, 1);
    tap("mButtonSlotSave");
    EXPECT_EQ(shipsAt(0), "38");
}

TEST_F(WarRoom, AFormationIsPreviewedAndHoldsOnlyWhenSaved)
{
    enter();
    // "saved" has to be the last round: the two before it must leave "Wall" in place for the next.
    // forget() also lifts the refusal of the second round before the third.
    for (const std::string ending : {"cancelled", "refused", "saved"}) {
        if (ending == "refused")
            server.refuse("A05020", "120");
        else
            server.forget("A05020");
        tap("onButtonFormationChangeClicked");
        pressIn(all<VeskFormationOne>().at(2), "mButton");
        EXPECT_EQ(text("mFormationTxt"), "Wedge");
        tap(ending == "cancelled" ? "onCloseButtonClicked" : "mButtonSlotSave");
        settle();
        closeAnnouncements();
        EXPECT_EQ(text("mFormationTxt"), ending == "saved" ? "Wedge" : "Wall") << ending;
    }
    EXPECT_EQ(server.last("A05020").text("formation_id"), "6003");
    EXPECT_EQ(store("C05021.formation_list.0.id").integer(), 6003);

    // The order is carried out and its answer is lost, so unlike after a refusal the chosen
    // formation has to stay on show once the error is closed.
    server.fail("A05020"); // the galaxy has saved it
    tap("onButtonFormationChangeClicked");
    pressIn(all<VeskFormationOne>().at(0), "mButton");
    const std::string chosen = text("mFormationTxt");
    EXPECT_NE(chosen, "Wedge");
    tap("mButtonSlotSave");
    tap("Popup1Full/mButton0");
    EXPECT_EQ(text("mFormationTxt"), chosen);
}

TEST_F(WarRoom, TheShortestBoosterIsUsedAndRaisesTheFigures)
{
    enter();
    // Zero pieces of 607 count as none, and a 609 is no substitute for it.
    server.reply("A14000", json(R"({"inventory": [{"id": 607, "number": 0}, {"id": 609, "number": 1}]})"));
    tap("onBooster1Clicked");
    EXPECT_TRUE(says("no such booster"));
    back();

    changeEmpire([](Empire& empire) { empire.addItem(607, 1); });
    // The 607 stands between two 608s, so taking simply the first or the last entry would fail the
    // check of item_id below.
    server.reply("A14000", json(R"({"inventory": [{"id": 608, "number": 1}, {"id": 607, "number": 1},
                                                  {"id": 608, "number": 1}]})"));
    const std::string attack = text("mSlot0/mAtkLbl");
    EXPECT_FALSE(shown("mBooster3Node")) << "it doesn't count here";
    EXPECT_EQ(picture("mBooster1Icon"), "i-b-attack-off");
    tap("onBooster1Clicked");
    tap("Popup2Full/mButton0");
    settle();
    EXPECT_EQ(server.last("A14010").text("item_id"), "607");
    EXPECT_NE(text("mSlot0/mAtkLbl"), attack);
    EXPECT_EQ(picture("mBooster1Icon"), "i-b-attack-on");
}

/// One that runs already only runs longer: nothing else shows that another was used.
TEST_F(WarRoom, ABoosterWhoseAnswerWasLostIsTold)
{
    changeEmpire([](Empire& empire) { empire.addItem(609, 5); });
    enter();
    // Both rounds must end with the same popup and without an error. The lost answer comes second,
    // so no forget() is needed between them.
    for (const bool isLost : {false, true}) {
        if (isLost)
            server.fail("A14010");
        tap("onBooster0Clicked");
        tap("Popup2Full/mButton0");
        EXPECT_TRUE(waitUntil([this] { return shown("VeskActionPopup"); }));
        EXPECT_FALSE(popups().hasPopup(tags::kError));
        closeAnnouncements();
    }
}

TEST_F(WarRoom, NewShipsGoIntoTheModesOwnRecord)
{
    enter({.type = kWarDrill, .targetId = mRival});
    tap("mSlot1/mButtonFleetProduct");
    tap("mButtonShipProductionConfirm");
    settle();
    closeAnnouncements();
    EXPECT_EQ(store("C16038.fleet_list.slot_1.number").integer(), 70);
    EXPECT_FALSE(enabled("mSlot1/mButtonFleetProduct"));

    tap("mButtonMakeAll");
    EXPECT_EQ(text("mShipProductionNum"), "29"); // five of them for the leadership that a tron adds
    tap("mButtonShipProductionConfirm");
    settle();
    closeAnnouncements();
    for (int position = 0; position < 4; ++position)
        EXPECT_EQ(shipsAt(position), design(position)["number"].asString());
    EXPECT_FALSE(enabled("mButtonMakeAll"));
}

TEST_F(WarRoom, ARepeatBattleGoesRoundUntilTheShipsRunOut)
{
    enter();
    changeEmpire([](Empire& empire) { empire["campaign"]["point"] = 200; }); // it costs ships
    server.change("A17002", [](Json::Value& body) { body["data"]["alien"] = body["data"]["step4"] = 0; });
    tap("mButtonAuto");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([this] { return shown("VeskWarTip"); }));
    engine().backKey(); // does nothing while an attack is under way
    ASSERT_TRUE(waitUntil(replays));
    press(runningScene(), "mButtonSkip");
    ASSERT_TRUE(waitUntil([] { return director().stackSize() == 1; }, 120));
    frame(2);
    openWarRoom({}); // as the mode's screen does
    EXPECT_TRUE(waitUntil([this] { return shown("onStopButtonClicked"); }, 1)) << "it can be stopped here, too";
    int lost = 0, left = 0;
    // What was lost and what is left has to add up to the 223 ships that set out. The losses come
    // from the battle's report, the rest from the fleets' own records.
    for (const JsonView fleet : store("C07100.result.m_fleet")) {
        lost += fleet("number_1").integer();
        left += design(fleet("id").integer())["number"].asInt();
    }
    EXPECT_GT(lost, 0);
    EXPECT_EQ(left, 38 + 60 + 45 + 80 - lost);

    // Without fleets the repeat has to switch itself off. The second attack is still counted, but
    // no battle may follow it.
    changeEmpire([](Empire& empire) { empire["fleets"]["slots"] = json("[null, null, null, null, null, null]"); });
    EXPECT_TRUE(waitUntil([] { return !repeatBattle().autoWarOn; }));
    EXPECT_EQ(server.count("A17002"), 2);
    EXPECT_FALSE(replays());
}

TEST_F(WarRoom, ARepeatBattleGoesOnThroughAFinishedTutorialMission)
{
    enter();
    server.change("A17002", [](Json::Value& body) {
        body["data"]["alien"] = body["data"]["step4"] = 0;
        body["info"]["tutorial_mission"] = json(R"({"id": 1130, "status": 2, "cur": 1, "max": 1})");
        body["ntf"]["mission"] = 99;
    });
    // Claiming the mission's reward fails with error 100 while the store already shows the next
    // mission. The claim must be sent once, not over and over, and the repeat has to stay on.
    server.change("A08100", [](Json::Value& body) {
        body = json(R"({"rc": "C08100", "err": "100"})");
        setStore("info.tutorial_mission.status", 1); // the next one is under way
    });
    tap("mButtonAuto");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil(replays));
    press(runningScene(), "mButtonSkip");
    EXPECT_TRUE(waitUntil([] { return director().stackSize() == 1; }, 120));
    EXPECT_EQ(server.count("A08100"), 1);
    EXPECT_TRUE(repeatBattle().autoWarOn);
}
} // namespace
