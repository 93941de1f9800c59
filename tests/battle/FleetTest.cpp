/*
 * Checks how a replayed battle shows its fleets: hulls, ship bars, buff and hyper icons, reload
 * pips, shields and hero portraits. Some tests play a whole record, changed beforehand where
 * needed, and compare the stage with the losses. The others build one display by itself, feed it
 * times or rounds and read its state, so their numbers follow from the calls alone.
 */
#include "engine/drawing/Progress.h"
#include "tests/battle/Replay.h"
#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/actors/VeskWarEntityAssetManager.h"

namespace
{
class FleetOnField : public ReplayFixture
{
protected:
    /// The hulls of a race that can be seen.
    static int shipsSeen(int set)
    {
        // The hulls of one set share a batch node, so its visible children are the ships still
        // seen.
        const auto& ships = VeskWarEntityAssetManager::getInstance()->getSpriteBatchNode(set)->children();
        return static_cast<int>(std::ranges::count_if(ships, [](const Ref<Node>& ship) { return ship->isVisible(); }));
    }
    Node* emptySlot()
    {
        // A fresh slot on the running scene, whose tagged children the displays below are prepared
        // with.
        Node* slot = readLayout("ccb/VeskWarProcessOne");
        runningScene()->addChild(slot);
        return slot;
    }
    static constexpr int kOwnHulls = 31, kEnemyHulls = 33;
};

TEST_F(FleetOnField, PicturesAndBarsFollowTheLossesAtAnySpeed)
{
    // Three enemy ships show as three pictures, while the twelve own ships show as five.
    record["init"]["target_info"]["t_fleet"][0]["number"] = 3;
    for (const float speed : {1.0f, 10.0f}) {
        SCOPED_TRACE(speed);
        replay(kWarOfRaces);
        war().setWarSpeed(speed);
        // Counting waits until the war's clock has started.
        ASSERT_TRUE(waitUntil([] { return war().getWarTime() > 0; }));
        EXPECT_EQ(shipsSeen(kOwnHulls), 5);
        EXPECT_EQ(shipsSeen(kEnemyHulls), 3);
        const Node* bars = find("mFleetPlayer1")->childByTag(12);
        // Noted before the battle is played, to compare with after the last hit.
        const Point rest = bars->position();
        ASSERT_TRUE(playToEnd());
        wait(2);
        // 7 of 12 ships is 2.9 of five pictures, which shows as 3, and 58.3 percent on the bars.
        EXPECT_EQ(shipsSeen(kOwnHulls), 3); // 7 of 12
        EXPECT_EQ(shipsSeen(kEnemyHulls), 0);
        EXPECT_EQ(bars->position(), rest) << "a hit jolts them";
        for (const Ref<Node>& child : bars->children()) {
            if (const auto* bar = dynamic_cast<Progress*>(child.get())) {
                EXPECT_NEAR(bar->percent(), 58.3f, 0.1f);
            }
        }
        // Takes the finished battle off the stage before the next speed is replayed.
        director().pop();
    }
}

TEST_F(FleetOnField, AFleetThatIsNoLongerListedGoesWithAllItsShips)
{
    // Indices count from zero: this is the second message of the second turn. Only the mark is
    // set, no ship count is changed.
    record["process"][1]["msg"][1]["destroy"] = 1;
    replay(kWarOfRaces);
    ASSERT_TRUE(playToEnd());
    EXPECT_EQ(shipsSeen(kEnemyHulls), 0);
}

TEST_F(FleetOnField, BuffIconsCloseTheirRanks)
{
    WarFleetCourse course;
    // Three buffs begin at 4. Code 74 ends at 9 and 3162 at 12, and 131 begins at 20.
    for (const int code : {61, 74, 3162})
        course.setBuff(code, WarFleetCourse::kOn, 4);
    course.setBuff(74, WarFleetCourse::kOff, 9);
    course.setBuff(3162, WarFleetCourse::kOff, 12);
    course.setBuff(131, WarFleetCourse::kOn, 20);
    WarBuffIcons icons;
    icons.prepare(emptySlot()->childByTag(7), course);
    const Node* last = icons.container()->childByTag(3162);
    const float width = last->contentSize().width;

    // A buff shows only after its starting time: not yet at 4, but at 5.
    icons.update(course, 4);
    EXPECT_FALSE(last->isVisible());
    icons.update(course, 5);
    EXPECT_TRUE(last->isVisible());
    // Icons are placed by their centres, so the third lies at 2.5 widths. Once 74 has gone, 3162
    // moves up to second place, at 1.5.
    EXPECT_EQ(last->position().x, width * 2.5f);
    // The end of 74 is not reported, but that of 3162 is, by the first update after it.
    EXPECT_FALSE(icons.update(course, 10));
    EXPECT_EQ(last->position().x, width * 1.5f);
    EXPECT_TRUE(icons.update(course, 13)); // the weapon is slow again, once
    EXPECT_FALSE(icons.update(course, 14));
    icons.update(course, 21);
    wait(1);
    EXPECT_EQ(icons.container()->childByTag(131)->opacity(), 255); // no skill fades this one in
}

TEST_F(FleetOnField, AHyperStateEndsAfterItsRoundsOrWithItsBuff)
{
    VeskWarEntityRoundData rounds;
    // Round n starts at 10 * n, so time 44 lies in round 4 and time 60 opens round 6.
    for (int round = 0; round < 10; ++round)
        rounds.setRoundKeyframe(round, 10.0f * round);
    WarFleetCourse course;
    course.setBuff(21, WarFleetCourse::kOff, 45);
    WarHyperIcons hypers;
    hypers.prepare(emptySlot()->childByTag(8));
    // All begin in round 3. Code 21 ends with its buff at 45, before its rounds are over; 2291
    // lasts through round 5 and is off at 60; 2391, given 0, stays on; 777 never shows a state.
    hypers.switchOn(21, 3, 2);
    hypers.switchOn(2291, 3, 2);
    hypers.switchOn(2391, 3, 0);
    hypers.switchOn(777, 3, 0);
    for (const auto& [time, states] : {std::pair{44, "1110"}, {46, "0110"}, {59, "0110"}, {60, "0010"}}) {
        rounds.current = time / 10;
        hypers.update(course, rounds, static_cast<float>(time));
        std::string seen;
        for (const int code : {21, 2291, 2391, 777})
            seen += std::to_string(hypers.state(code));
        EXPECT_EQ(seen, states) << time;
    }
}

TEST_F(FleetOnField, PipsFillWhileTheWeaponReloads)
{
    WarBulletDisplay bullets;
    bullets.build(1, 3, 2);
    const auto loadedIn = [&](int round) {
        // A loaded pip has the default colour, so counting that colour counts the loaded ones.
        bullets.update(round, {});
        return std::ranges::count_if(bullets.pips(), [](const Ref<Sprite>& pip) { return pip->color() == Color{}; });
    };
    EXPECT_EQ(loadedIn(2), 3);
    bullets.markFired();
    // Fired in round 2, the weapon gains one pip a round and is full again in round 5.
    for (const auto& [round, loaded] : {std::pair{2, 0}, {3, 1}, {4, 2}, {5, 3}})
        EXPECT_EQ(loadedIn(round), loaded) << round;
    // A reset empties the pips as a shot does, and filling starts over from the round given.
    bullets.resetRound(5);
    EXPECT_EQ(loadedIn(5), 0);
    EXPECT_EQ(loadedIn(6), 1);

    bullets.clear();
    // Asked for 25, the display stops at twenty pips.
    bullets.build(4, 25, 1);
    EXPECT_EQ(bullets.pips().size(), 20u);
    bullets.clear();
    war().clearManager();
}

TEST_F(FleetOnField, AShieldCountsTheShotsOfOneMessageOnce)
{
    auto* shield = emptySlot()->childByTag<VeskBufShield>(VeskBufShield::kTagInSlot);
    // Waits a second so that one animation can give way to the next, then names the one running.
    const auto settled = [&] { return wait(1), shield->timelines()->running(); };
    shield->initShieldHoldDamage(2);
    shield->appear();
    EXPECT_EQ(settled(), "loop_2");
    // Both shots belong to message 203 and take one of the two hits together; message 204 takes
    // the other and ends the shield.
    shield->addDamage(1, 203);
    shield->addDamage(1, 203);
    EXPECT_EQ(settled(), "loop");
    shield->addDamage(1, 204);
    EXPECT_EQ(settled(), "");
    EXPECT_FALSE(shield->isVisible());
    EXPECT_FALSE(shield->holdsDamage());
}

TEST_F(FleetOnField, TheHeroOfTheActingFleetRisesAndTheRoundsCountDown)
{
    replay(kWarOfRaces);
    const Node* portrait = find("mMyHero4")->childByTag(3);
    const float rest = portrait->position().y;
    // The two waits in this order show the portrait first ten points up, then back at rest.
    EXPECT_TRUE(waitUntil([&] { return portrait->position().y == rest + 10; }));
    EXPECT_TRUE(waitUntil([&] { return portrait->position().y == rest; }));
    EXPECT_EQ(find("mWarProgress")->childByTag<Label>(100)->text(), "49");
}
} // namespace
