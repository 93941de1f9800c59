/*
 * Plays the campaign through its own screens against a scripted server, and checks both what is
 * shown and what the server was asked. Several tests set the veteran's step, open the map, choose
 * a zone and a point, and fight through the war room and the cards back to the map. The step is
 * the area to be won next, and each zone has ten ids: zone 4 has 131 to 140, so its point 6 is
 * 137. Two tests leave out the screens and put requests straight to the practice world, and the
 * card deck is tried by itself.
 */
#include "campaign/CampaignPoints.h"
#include "campaign/VeskExplore.h"
#include "campaign/VeskWarGuide.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "campaign/map/VeskWorldMapPoint.h"
#include "campaign/map/VeskWorldMapZone.h"
#include "campaign/popups/CardDeck.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/services/Settings.h"
#include "practice/battle/Fights.h"
#include "practice/world/Request.h"
#include "tests/campaign/BattleRoad.h"

namespace
{
class Campaign : public BattleRoad
{
protected:
    // The step has to be in the veteran's data before the scene opens. Once the map is open, the
    // client's own progress must be moved as well.
    void enterAt(int step)
    {
        veteran()["C01200"]["step"] = step;
        open("VeskNpcScene");
    }
    // Zones count from 1 and points from 0, both among those now shown, so a zone must be opened
    // before its points are asked for; at() throws if there are too few.
    Node* zoneButton(int zone) { return findNamed(all<VeskWorldMapZone>().at(zone - 1), "mZoneButton"); }
    VeskWorldMapPoint* point(int index) { return all<VeskWorldMapPoint>().at(index); }
    // The id of the point that wears the target mark, or 0 when none of the points shown has it.
    int target()
    {
        for (VeskWorldMapPoint* each : all<VeskWorldMapPoint>())
            if (findNamed(each, "mTargetNode")->isVisible())
                return each->id();
        return 0;
    }
    // Ends in the war room, where fightUntil() takes over. A point without a story does no harm,
    // as readStory() then finds no scenes to tap through.
    void attack(int index)
    {
        tap(point(index)->button());
        readStory();
        tap("VeskWarEnemyInfoPopup/mButton0");
    }
    void pick(int card)
    {
        tap("mCardBtn" + std::to_string(card));
        wait(0.5f);
    }
};

TEST_F(Campaign, TheMapsHangTogetherAndHaveTheirStoriesForBothRaces)
{
    signIn();
    ASSERT_GE(explore().maxZoneId, 6);
    EXPECT_EQ(campaign::zoneOf(explore().maxAreaId + 1), explore().maxZoneId);
    for (int id = 102; id <= explore().maxAreaId; ++id) {
        // The distances along both axes must add up to 1, so each point lies one step beside,
        // above or below the one before it. The first point of a zone is let off, since its
        // predecessor is on another map.
        const auto way = [&](const char* axis) {
            return std::abs(numberOf(explore().getPointNode(id), axis) -
                            numberOf(explore().getPointNode(id - 1), axis));
        };
        EXPECT_TRUE(campaign::indexInZone(id) == 0 || way("pos_x") + way("pos_y") == 1) << id;
    }
    for (int zone = 1; zone <= explore().maxZoneId; ++zone) {
        // A set keeps equal texts once, so a size of 2 proves that the two races are told
        // different endings. The race has to be in the store before the scene is looked up, as the
        // lookup takes no race of its own.
        std::set<std::string> endings;
        for (const int race : {1, 0}) {
            setStore("info.user.r_id", race);
            const pugi::xml_node scene = explore().getZoneSceneNode(zone, 1);
            EXPECT_TRUE(isVeskFileExist(format("img/asset/npc-r0-%s.png", scene.child_value("image")))) << zone;
            endings.insert(scene.child_value("ment"));
        }
        EXPECT_EQ(endings.size(), 2) << zone;
    }
    // The two lookups answer a miss differently: by ID comes a text that could be shown, by step
    // something that tests as false.
    EXPECT_EQ(explore().getZoneDataByID(1, "motto"), "unknown zone");
    EXPECT_FALSE(explore().getZoneDataByStep(explore().maxZoneId, "name"));
}

TEST_F(Campaign, StoriesAreToldOnceAndOnlyWhereThereIsOne)
{
    // The two scenes come before the map can be used. Zone 2 is still locked then, and in zone 1
    // the point after the first is as well.
    enterAt(0);
    EXPECT_EQ(readStory(), 2);
    EXPECT_EQ(std::ssize(all<VeskWorldMapZone>()), explore().maxZoneId - 1);
    EXPECT_NE(whyUntouchable(zoneButton(2)), "");
    tap(zoneButton(1));
    EXPECT_EQ(text("mRate"), "0 / 10");
    EXPECT_FALSE(shown("mPrev"));
    EXPECT_FALSE(shown("mNext"));
    EXPECT_FALSE(point(1)->button()->isEnabled());

    // The level comes with each reply until forget(), so both rounds have to show that its popup
    // goes first and the story waits behind it.
    server.change("A17001", reachLevel);
    // The scenes expected at the first and the second tap on the same point: the story is told
    // once, though the battle was not fought in between.
    for (const int scenes : {1, 0}) {
        tap(point(0)->button());
        EXPECT_EQ(server.last("A17001").text("area_id"), "101");
        EXPECT_TRUE(shown("VeskLevelupColonyPopup"));
        EXPECT_FALSE(shown("VeskWarGuide"));
        back();
        settle();
        EXPECT_EQ(readStory(), scenes);
        EXPECT_EQ(text("mEnemyName"), "Pip Lantern");
        EXPECT_TRUE(shown("VeskWarEnemyInfoPopup/mVsCurBarLeft")) << "the veteran is far stronger";
        back();
        settle();
        EXPECT_FALSE(shown("VeskWarEnemyInfoPopup"));
        EXPECT_FALSE(shown("VeskWarSituationRoom"));
    }
    server.forget("A17001");
    back();
    settle();
    EXPECT_EQ(readStory(), 0);

    // Both sides are moved to 102, as the map is already open. Nothing reads a story before the
    // popup is expected, so one told at 102 would fail the test.
    veteran()["C01200"]["step"] = 102;
    explore().setProgress(102);
    tap(zoneButton(1));
    tap(point(1)->button());
    EXPECT_TRUE(shown("VeskWarEnemyInfoPopup"));
}

TEST_F(Campaign, AVictoryBringsCardsAndMovesTheTarget)
{
    enterAt(137);
    tap(zoneButton(4));
    EXPECT_EQ(target(), 137);
    attack(6);
    EXPECT_EQ(explore().enemyName, "Red Odessa");
    fightUntil("VeskWarResultSelectPopup");

    // The goods behind the second and third card, as the victory's reply dealt them. Stocks and
    // crystals are noted before the first pick, so the checks below measure what the cards
    // changed.
    const int second = store("C17002.step5").integer(), third = store("C17002.step6").integer();
    const int64_t seconds = veteran().itemNumber(second), thirds = veteran().itemNumber(third);
    const int64_t crystals = store("info.user.credit").number();
    pick(2);
    EXPECT_EQ(text("mDesc2"), (Reward{Reward::Item, 1, second}.name()));
    tap("mMoreBtn");
    tap("Popup2Full/mButton0");
    wait(0.5f);
    // The same button gives another card now: with the second one taken, the third has moved up
    // into its place.
    pick(2);
    EXPECT_EQ(veteran().itemNumber(second), seconds + 1);
    EXPECT_EQ(veteran().itemNumber(third), thirds + 1);
    EXPECT_EQ(veteran().info()["user"]["credit"].asInt64(), crystals - 10);
    // Ten crystals buy one further card, and after that no more can be bought.
    EXPECT_FALSE(find<Button>("mMoreBtn")->isEnabled());

    tap("mConfirmBtn");
    EXPECT_TRUE(says(Reward{Reward::Item, 1, third}.name()));
    server.fail(""); // the map has to ask once more
    goOnUntil("VeskWorldMapArea");
    server.forget("");
    wait(20);
    // Winning 137 moves the target to 138, and 131 to 137 make seven of the zone's ten. Point 6
    // now shows its road and its drop as well.
    EXPECT_EQ(target(), 138);
    EXPECT_EQ(text("mRate"), "7 / 10");
    EXPECT_TRUE(findNamed(point(6), "mRoadUpOn")->isVisible());
    EXPECT_TRUE(findNamed(point(6), "mDropIcon")->isVisible());
}

TEST_F(Campaign, AZonesLastPointOpensTheNextZoneAlsoByTheBackKey)
{
    // 120 is the last id of zone 2, which has 111 to 120, so point 9 is the one that finishes it.
    enterAt(120);
    EXPECT_FALSE(findNamed(all<VeskWorldMapZone>().at(1), "mCleared")->isVisible());
    tap(zoneButton(2));
    attack(9);
    fightUntil("VeskWarResultSelectPopup");
    server.refuse("A17003", "105");
    pick(1);
    back(); // the refusal; the cards stay locked
    pick(2);
    // Still the one refused request: the second tap sent nothing.
    EXPECT_EQ(server.count("A17003"), 1);
    back();
    settle();
    EXPECT_TRUE(says(term("msg_select_exit")));
    // The way back to the map now brings a level too, so its popup and the one for the cleared
    // zone compete. The level has to come first, and the other only once it is closed.
    server.change("A17000", reachLevel);
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskLevelupColonyPopup"); }));
    EXPECT_FALSE(shown("VeskWarAreaClearPopup"));
    back();
    settle();
    EXPECT_EQ(text("VeskWarAreaClearPopup/mDesc"), "Chapter 2");
    // Zone 3 stays locked until the story has been read to its end, not just until the popup is
    // gone.
    EXPECT_FALSE(static_cast<Button*>(zoneButton(3))->isEnabled());
    goOnUntil("VeskWarGuide");
    EXPECT_TRUE(says("Counting House"));
    readStory();
    EXPECT_TRUE(static_cast<Button*>(zoneButton(3))->isEnabled());
}

TEST_F(Campaign, AFinishedCampaignHasNoTargetAndNoZoneBeyondItsLast)
{
    // 201 is one past the last point, 200, so no point can be the target and the last zone shown
    // counts as full.
    enterAt(201);
    press(all<VeskWorldMapZone>().back(), "mZoneButton");
    settle();
    EXPECT_EQ(target(), 0);
    EXPECT_EQ(text("mRate"), "10 / 10");
    EXPECT_FALSE(shown("mNext"));
    tap("mPrev");
    EXPECT_EQ(text("mTabTitle"), explore().getZoneDataByID(9, "title"));
    EXPECT_TRUE(shown("mNext"));
}

TEST_F(Campaign, TheLastZoneCanBeReachedFromTheOneBeforeIfItHasPoints)
{
    enterAt(187);
    // Makes zone 9 the last, one that has points, unlike the highest zone of the real data. It has
    // 181 to 190, so finding 187 as the target proves that the arrow led there.
    explore().maxZoneId = 9;
    tap(zoneButton(8)); // the map has opened there
    tap("mNext");
    EXPECT_EQ(target(), 187);
}

TEST_F(Campaign, ARepeatBattleGoesRoundByItself)
{
    enterAt(137);
    tap(zoneButton(4));
    // Point 0 is 131, which was won long before step 137, so this is a repeat.
    attack(0);
    tap("onButtonAutoClicked");
    if (shown("Popup2Full"))
        tap("Popup2Full/mButton0");
    EXPECT_TRUE(waitUntil([&] { return server.count("A17002") == 2; }, 240));
    EXPECT_EQ(server.last("A17001").text("area_id"), "131");
    // At the second victory one card has been picked, the first round's, and the test did not tap
    // it.
    EXPECT_EQ(server.count("A17003"), 1);
}

TEST_F(Campaign, ANewcomerWinsTheFirstBattle)
{
    World& world = server.world();
    // A newly founded empire asks for the end of a battle without having started one, and still
    // has to win and be dealt a card.
    const std::string empire = std::to_string(world.found(2, "Fresh", 2));
    const Json::Value reply = json(world.answer(readRequest("/_content/adventure_end.php?rc=A17002&eid=" + empire)));
    EXPECT_EQ(reply["err"], "100");
    EXPECT_NE(reply["data"]["step4"].asInt(), 0);
}

TEST_F(Campaign, ACardComesByMailOnceWhenTheGameEndedButNotWhenItWasLeft)
{
    World& world = server.world();
    const std::string empire = std::to_string(world.found(2, "Fresh", 2));
    // The request code alone chooses the answer here, whatever the page is called.
    const auto ask = [&](const std::string& id) {
        return json(world.answer(readRequest("/_content/any.php?rc=" + id + "&eid=" + empire)))["data"];
    };
    // Asked afresh at each call, so the counts are what the server holds at that moment.
    const auto gifts = [&] { return ask("A11400")["giftbox_list"]; };
    const auto atFirst = gifts().size();
    ASSERT_NE(ask("A17002")["step4"].asInt(), 0);
    ask("A17000"); // back on the map
    ask("A01120"); // another start
    EXPECT_EQ(gifts().size(), atFirst);

    // This time the game starts again without a visit to the map. The second start must not send
    // the card twice, and the pick that comes too late finds nothing.
    const std::string card = ask("A17002")["step4"].asString();
    ask("A01120");
    ask("A01120");
    ASSERT_EQ(gifts().size(), atFirst + 1);
    EXPECT_EQ(gifts()[atFirst]["data"][2].asString(), card);
    EXPECT_TRUE(ask("A17003").empty()) << "it lies there no more";
}

TEST(CardDeckTest, HiddenCardsTurnOutAsDealtAndOpenOnesAsTapped)
{
    for (const bool open : {false, true}) {
        for (int first = 0; first < 3; ++first) {
            for (int second = 0; second < 2; ++second) {
                // A zero is an empty place, so this deck has three cards. pick() takes a place
                // from 0 and returns the number of the dealt card from 1.
                const std::vector<int> dealt{11, 22, 33, 0, 0};
                CardDeck deck(dealt, open);
                const int one = deck.pick(first);
                EXPECT_EQ(one, open ? first + 1 : 1);
                EXPECT_EQ(deck.cards()[first], dealt[one - 1]);
                deck.takePicked();
                const int two = deck.pick(second);
                // Open cards close up after one is taken. With first 0 and second 1, places 0 and
                // 1 hold cards 2 and 3, so 1 + 1 + 1 = 3; with first 2 and second 1 nothing before
                // it moved, and it is card 2. Hidden ones come as 1 and 2 wherever they are
                // tapped.
                EXPECT_EQ(two, open ? second + 1 + (first <= second) : 2);
                EXPECT_EQ(deck.cards()[second], dealt[two - 1]);
                EXPECT_EQ(deck.size(), 2);
            }
        }
    }
    // The empty middle is left out, so place 1 holds the third card.
    EXPECT_EQ(CardDeck({11, 0, 33}, true).pick(1), 3);
}

TEST_F(Campaign, ABreakStoryStaysOnTopAndIsRecordedForItsMap)
{
    enterHub();
    explore().processBreakScenario(2, true);
    EXPECT_EQ(readStory(), 2);
    // No map was set for this story, so nothing is recorded.
    EXPECT_EQ(explore().getLastBreakScenarioID(0), 0);

    int infos = 0;
    explore().breakMap = {7, {runningScene(), [&] { ++infos; }}};
    explore().processBreakScenario(2, true);
    // Added after the story and high up, to show that the story climbs back over what comes later.
    Node* later = create<Node>();
    runningScene()->addChild(later, 500);
    wait(1.1f);
    EXPECT_GT(find("VeskWarGuide")->z(), later->z());
    back();
    EXPECT_TRUE(shown("mHeroRightImage"));
    EXPECT_FALSE(shown("mHeroImage"));
    readStory();
    explore().processBreakScenario(1, false);
    readStory();
    // The second story has a lower number: the callback has run once in all, and map 7 keeps 2 as
    // its last.
    EXPECT_EQ(infos, 1);
    EXPECT_EQ(explore().getLastBreakScenarioID(7), 2);
}

TEST_F(Campaign, TheRewardPopupShowsOnlyTheBoxesThatWereSet)
{
    enterHub();
    int told = 0;
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kGift);
    popup->setRewardData(0, "img/icon/i-r-dark.png", "Dark matter", "30");
    // The boxes go from 0 to 2, so 3 and -1 must be ignored and not written anywhere.
    popup->setRewardData(3, "", "Beyond", "1");
    popup->setRewardData(-1, "", "Beyond", "1");
    popup->setButton0KCallback({runningScene(), [&] { ++told; }});
    settle();
    EXPECT_TRUE(says("Dark matter"));
    EXPECT_FALSE(says("Beyond"));
    EXPECT_FALSE(shown("mRewardNode2"));
    EXPECT_FALSE(shown("mDescNode"));
    // A tap beside the popup closes it and still has to run the button's callback.
    tapAt({20, 20});
    settle();
    EXPECT_EQ(told, 1);
}
} // namespace
