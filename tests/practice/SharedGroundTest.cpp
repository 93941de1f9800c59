/*
 * Checks the helpers that the answers share: registration of ids, rewards and titles, posted
 * gifts, schedules, tallies and rankings. They are called directly on empire 1001 rather than
 * through requests, and their effects are read back from its JSON. The fixture's time field is the
 * world's clock, so a test lets time pass by adding to it.
 */
#include "practice/battle/Fights.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/Tally.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>

namespace
{
class PracticeGroundTest : public testing::Test
{
protected:
    World::Settings onOwnClock()
    {
        World::Settings settings = practiceGalaxy();
        settings.clock = [this] { return time; };
        return settings;
    }
    Empire& empire() { return *world.empire(1001); }
    int64_t crystals() { return empire().info()["user"]["credit"].asInt64(); }

    // Declared before world, so that the clock has a value by the time the world is built.
    int64_t time = 1'800'000'123;
    World world{onOwnClock()};
};
} // namespace

TEST_F(PracticeGroundTest, TwoAnswersToOneIdEndTheProgram)
{
    // The program ends while the answer is being registered, so the null handler isn't called; the
    // message must name the id.
    EXPECT_DEATH(Answers({{"A01200", nullptr}}), "A01200");
    EXPECT_DEATH(Answers({{"A01030", nullptr}}), "A01030"); // the gate has it
}

TEST_F(PracticeGroundTest, RewardsGiveAllOrOneCardAndTitlesPayOnce)
{
    const int64_t before = crystals(), invitations = empire().itemNumber(507);
    EXPECT_EQ(grantReward(empire(), 3), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(crystals(), before + 50);
    EXPECT_EQ(empire().itemNumber(507), invitations + 1);
    grantTitle(empire(), 4);
    grantTitle(empire(), 4);
    // 50 crystals came with the reward and 50 with the first title; the second grant of the same
    // title adds nothing.
    EXPECT_EQ(crystals(), before + 100);
    EXPECT_EQ(empire().info()["title_up"].size(), 1u);
    EXPECT_EQ(grantReward(empire(), 31).size(), 1u);
    EXPECT_TRUE(grantReward(empire(), -1).empty());
}

TEST_F(PracticeGroundTest, GiftsHoldWhatWasPosted)
{
    // The assignment returns the node itself, so box sees the gifts posted afterwards.
    Json::Value& box = empire()["C11400"]["giftbox_list"] = Json::arrayValue;
    postGoods(empire(), 40, {.ap = 5, .crystal = 7, .item = 506, .itemNumber = 2});
    // Action points, crystals and items become a gift each, in this order.
    ASSERT_EQ(empire()["ntf"]["gift"].asInt(), 3);
    EXPECT_EQ(goodsOfGift(box[0]).ap, 5);
    EXPECT_EQ(box[1]["data"][0], "6");
    EXPECT_EQ(goodsOfGift(box[1]).crystal, 7);
    EXPECT_EQ(goodsOfGift(box[2]).item, 506);
}

TEST_F(PracticeGroundTest, PhasesTakeTurnsAndTalliesStartAnewEachDay)
{
    // A round takes 100 + 20 + 5 = 125 seconds.
    const Schedule schedule("test", {100, 20, 5});
    const auto turn = [&] {
        const Schedule::Turn now = schedule.turn(empire());
        return std::tuple<int, int, int>(now.round, now.phase, now.left);
    };
    // The count starts at the first look, with the full 100 left.
    EXPECT_EQ(turn(), std::tuple(0, 0, 100));
    time += 100;
    EXPECT_EQ(turn(), std::tuple(0, 1, 20));
    // Skipping from phase 1 to phase 0 begins the next round. 124 seconds later 100 and 20 are
    // over and 4 of the last 5 are spent, which leaves 1.
    schedule.skipTo(empire(), 0);
    time += 124;
    EXPECT_EQ(turn(), std::tuple(1, 2, 1));

    tally(empire(), "deeds", 2);
    time += kDay;
    tally(empire(), "deeds");
    EXPECT_EQ(counted(empire(), "deeds"), 3);
    EXPECT_EQ(countedToday(empire(), "deeds"), 1);
}

TEST_F(PracticeGroundTest, TheVeteranRanksAmongRivalsOfHisLevel)
{
    const auto list = ranking(empire(), asRival(empire()).fame, [](const Rival& other) { return other.fame; });
    const auto own = std::ranges::find(list, 1001, [](const Ranked& entry) { return entry.who.id; });
    ASSERT_NE(own, list.end());
    // Ranks start at 1, positions at 0.
    EXPECT_EQ(own->rank, own - list.begin() + 1);
    // Both neighbours are read, so the veteran must stand neither first nor last.
    EXPECT_GE(own[-1].who.level, empire().level());
    EXPECT_LE(own[1].who.level, empire().level());
}
