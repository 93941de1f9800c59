#include "practice/battle/Battle.h"
#include "warprocess/timeline/WarTimeline.h"

#include <gtest/gtest.h>

#include <set>

namespace
{
/// Plays a record's time line for fleets of five pictures.
class Field : public WarField
{
public:
    explicit Field(const WarRecord& record)
    {
        for (int side : {1, 2}) {
            for (const WarFleetEntry& entry : record.fleetsOf(side)) {
                WarFleetCourse& fleet = fleets[{side, entry.position}];
                fleet.seFleetNum(entry.number);
                fleet.setImageCount(5);
            }
        }
    }
    WarFleetCourse* getFleet(const WarFleetKey& key) override
    {
        auto found = fleets.find(key);
        return found == fleets.end() ? nullptr : &found->second;
    }
    WarShotTimes getShotTimes(int) const override { return {0.6f, 0.1f}; }
    float getFlowEffectTime(int) const override { return 1.0f; }

    std::map<WarFleetKey, WarFleetCourse> fleets;
};

/// The ships that the replay leaves must be the ships that the last turn lists.
void expectReplayMatches(const Json::Value& data)
{
    const WarRecord record = WarRecord::read(data);
    Field field(record);
    const WarScript script = WarTimeline::build(field, record, false);
    std::map<WarFleetKey, int> left;
    for (int side : {1, 2}) {
        for (const WarTurnFleet& fleet : record.turns.back().fleetsOf(side))
            left[{side, fleet.position}] = fleet.number;
    }
    for (auto& [key, fleet] : field.fleets) {
        EXPECT_EQ(fleet.getCountFleetAt(script.duration), left[key]) << key.side << ":" << key.position;
        EXPECT_EQ(fleet.isEliminatedAt(script.duration), left[key] == 0) << key.side << ":" << key.position;
    }
    EXPECT_EQ(script.roundStarts.size(), record.turns.size());
    EXPECT_TRUE(std::is_sorted(script.roundStarts.begin(), script.roundStarts.end()));
}

Json::Value fleets(std::initializer_list<int> types)
{
    Json::Value list;
    for (int type : types) {
        Json::Value fleet;
        fleet["type"] = type;
        fleet["number"] = 120;
        list.append(fleet);
    }
    return list;
}

TEST(PracticeBattle, EveryWarTypeIsFoughtToAnEndThatTheReplayReaches)
{
    for (int type : {204, 206, 207, 208, 209, 210, 212, 215}) {
        for (int seed = 0; seed < 5; ++seed) {
            Json::Value order;
            order["type"] = type;
            order["seed"] = seed;
            order["my_info"]["m_fleet"] = fleets({1101, 1205, 1303});
            order["target_info"]["t_fleet"] = fleets({1104, 1201, 1301, 1401});
            for (int slot = 0; slot < 3; ++slot) {
                constexpr int kSkills[] = {41, 51, 72, 182, 61, 21, 144};
                Json::Value hero;
                hero["assign"] = std::to_string(slot);
                hero["skill_id"] = std::to_string(kSkills[(seed + slot) % 7]);
                order["my_hero_list"].append(hero);
            }
            const Json::Value battle = fightBattle(order);
            EXPECT_EQ(battle, fightBattle(order));
            SCOPED_TRACE(testing::Message() << "type " << type << ", seed " << seed);
            expectReplayMatches(battle);
        }
    }
}

TEST(PracticeBattle, TheLongBattleHoldsEveryKindOfSkill)
{
    const Json::Value battle = longBattle();
    expectReplayMatches(battle);
    const WarRecord record = WarRecord::read(battle);
    Field field(record);
    const WarScript script = WarTimeline::build(field, record, false);
    std::set<WarSkill::Kind> skills;
    for (const WarSkill& skill : script.skills)
        skills.insert(skill.kind);
    EXPECT_EQ(skills.size(), 6u);
    std::set<WarShot::Kind> shots;
    for (const WarShot& shot : script.shots)
        shots.insert(shot.kind);
    EXPECT_EQ(shots.size(), 5u);
}
} // namespace
