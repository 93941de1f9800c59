/*
 * Checks the data side of a battle without a scene or manager: reading JSON into a record, placing
 * fleets around the middle, and telling which stars move as ships are lost. The score keeps state
 * between calls, so its steps form one sequence, and each count has to be set before the moves are
 * asked for.
 */
#include "warprocess/timeline/WarRecord.h"
#include "warprocess/timeline/WarLeagueScore.h"
#include "warprocess/timeline/WarPlaces.h"

#include <gtest/gtest.h>

namespace
{
Json::Value parse(const char* text)
{
    Json::Value value;
    Json::Reader().parse(text, value);
    return value;
}

TEST(WarRecord, ReadsWhatTheServerSendsInAnyForm)
{
    // Numbers may come as text, null or be absent. The sixth fleet goes beyond the slots, -5 ships
    // become 0, the bare 5 among the messages still yields an entry, and the damage needs more
    // than 32 bits.
    const Json::Value data = parse(R"({
        "init": {"my_info": {"m_fleet": [{"id": "3", "pos": "12", "type": 201, "number": 40, "rate": 2},
                                         {}, {}, {}, {}, {"id": 9}]}},
        "process": [{"t_fleet": [{"id": 1, "pos": 21, "number": -5}]},
                    {"t_fleet": [{"pos": 21, "number": 7, "stealth": 1}],
                     "msg": [{"type": 2, "damage": 9000000000, "attack_id": "12", "skill": null}, 5]}]})");
    const WarRecord record = WarRecord::read(data);
    ASSERT_EQ(record.fleetsOf(1).size(), 5u); // there are five slots
    EXPECT_EQ(record.fleetsOf(1)[0].slot, 3);
    EXPECT_EQ(record.fleetsOf(1)[0].position, 12);
    ASSERT_EQ(record.fleetsOf(2).size(), 1u); // the first turn stands in for a missing start
    EXPECT_EQ(record.fleetsOf(2)[0].number, 0);
    ASSERT_EQ(record.turns.size(), 2u);
    EXPECT_TRUE(record.turns[1].fleetsOf(2)[0].stealth);
    ASSERT_EQ(record.turns[1].messages.size(), 2u);
    EXPECT_EQ(record.turns[1].messages[0].damage, 9000000000);
    EXPECT_EQ(record.turns[1].messages[0].attackId, 12);

    // Only the hero assigned to 4 is kept; 5 and -1 are dropped.
    const Json::Value heroes =
        parse(R"([{"assign": "4", "image": "1203", "skill_id": ""}, {"assign": "5"}, {"assign": "-1"}])");
    ASSERT_EQ(WarRecord::readHeroes(heroes).size(), 1u);
    EXPECT_EQ(WarRecord::readHeroes(heroes)[0].image, 1203);
}

TEST(WarPlaces, FleetsFaceEachOther)
{
    const WarPlaces::Offset own = WarPlaces::fleet(12, 1, false);
    EXPECT_FLOAT_EQ(own.x, -819);
    EXPECT_FLOAT_EQ(own.y, -210.6f);
    const WarPlaces::Offset left = WarPlaces::fleet(21, 1, false), right = WarPlaces::fleet(21, 2, false);
    EXPECT_FLOAT_EQ(left.x, -right.x);
    EXPECT_FLOAT_EQ(left.y, -right.y);
    // Two columns off the middle, a raid boss's fleet stands a fifth closer to it.
    EXPECT_NEAR(right.x - WarPlaces::fleet(21, 2, true).x, 0.2f * 2 * WarPlaces::POS_SIDE_X_GAP, 0.01f);
}

TEST(WarLeagueScore, StarsFollowTheStrengthThatIsLeft)
{
    using Moves = std::vector<WarLeagueScore::StarMove>;
    WarLeagueScore score;
    for (int side : {1, 2}) {
        score.setFleet(side, 0, 201, 2, 30);
        score.setFleet(side, 1, 0, 9, 30); // an empty slot counts nothing
    }
    struct Step {
        int side, count;
        Moves moves;
    };
    const Step steps[] = {
        {1, 30, {}},
        {1, 20, {{1, "out"}}},
        {1, 30, {}},
        {1, 5, {{1, "out"}, {2, "out"}}},
        {2, 20, {{3, "in"}}},
        {2, 30, {}},
        {2, 0, {{3, "in"}, {4, "in"}, {5, "in"}}},
    };
    // Going back to 30 reports no move but takes the earlier one back: side 1 loses star 1 at 20,
    // and after the return to 30 a count of 5 reports stars 1 and 2 again.
    for (const Step& step : steps) {
        score.setCount(step.side, 0, step.count);
        EXPECT_EQ(score.moveStars(step.side), step.moves) << step.side << ": " << step.count;
    }
    // The last counts are 5 of 30 and 0 of 30.
    EXPECT_EQ(score.text(), "16.67%:0.00%");
}
} // namespace
