/*
 * Fights practice battles and checks that they are repeatable, that their replay ends as the
 * record does, and that what a player chooses makes a difference. Field stands in for the stage,
 * so a record's time line can be built without pictures or sounds. FightsTest takes one empire of
 * the practice galaxy, fights it under fixed seeds before and after a change and compares the
 * records. Its tests alter that empire in place and put it back where a later step needs it
 * unchanged.
 */
#include "core/Store.h"
#include "fleet/ShipFigures.h"
#include "practice/battle/Battle.h"
#include "practice/battle/BattleRecord.h"
#include "practice/battle/Fights.h"
#include "practice/world/Fleets.h"
#include "start/Desktop.h"
#include "warprocess/timeline/WarPlaces.h"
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
        // Each fleet that the record enters is set up under its side and position with its
        // starting ships, since the time line is built on these courses.
        for (int side : {1, 2}) {
            for (const WarFleetEntry& entry : record.fleetsOf(side)) {
                WarFleetCourse& fleet = fleets[{side, entry.position}];
                fleet.seFleetNum(entry.number);
                fleet.setImageCount(5);
            }
        }
    }
    // An unknown key gives null, not a new course, so a mistaken position in a record can't add a
    // fleet.
    WarFleetCourse* getFleet(const WarFleetKey& key) override
    {
        auto found = fleets.find(key);
        return found == fleets.end() ? nullptr : &found->second;
    }
    // Fixed times take the place of those that depend on artwork.
    WarShotTimes getShotTimes(int) const override { return {0.6f, 0.1f}; }
    float getFlowEffectTime(int) const override { return 1.0f; }

    std::map<WarFleetKey, WarFleetCourse> fleets;
};

/// The ships that the replay leaves must be the ships that the last turn lists.
void expectReplayMatches(const Json::Value& data)
{
    const WarRecord record = WarRecord::read(data);
    Field field(record);
    // Building also writes the losses into the field's courses, so it must come before they are
    // read below.
    const WarScript script = WarTimeline::build(field, record, false);
    // A fleet that the last turn no longer lists is looked up as 0, so the replay must have
    // eliminated it.
    std::map<WarFleetKey, int> left;
    for (int side : {1, 2}) {
        for (const WarTurnFleet& fleet : record.turns.back().fleetsOf(side))
            left[{side, fleet.position}] = fleet.number;
    }
    for (auto& [key, fleet] : field.fleets) {
        // Read at the script's full length, when every loss has taken effect.
        EXPECT_EQ(fleet.getCountFleetAt(script.duration), left[key]) << key.side << ":" << key.position;
        EXPECT_EQ(fleet.isEliminatedAt(script.duration), left[key] == 0) << key.side << ":" << key.position;
    }
    // One start for each turn, in order of time.
    EXPECT_EQ(script.roundStarts.size(), record.turns.size());
    EXPECT_TRUE(std::is_sorted(script.roundStarts.begin(), script.roundStarts.end()));
}

// Fleets of 120 ships each, which differ only in type.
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
    for (const WarType type :
         {kWarAdventure, kWarOfRaces, kWarDrill, kWarRaidBoss, kWarConquest, kWarBreak, kWarLeague, kWarLeagueReplay}) {
        // Five seeds for each of the eight types make forty battles.
        for (int seed = 0; seed < 5; ++seed) {
            Json::Value order;
            order["type"] = type;
            order["seed"] = seed;
            order["my_info"]["m_fleet"] = fleets({1101, 1205, 1303});
            order["target_info"]["t_fleet"] = fleets({1104, 1201, 1301, 1401});
            const Json::Value battle = fightBattle(order);
            // The same order fought again must give the same record, so chance may come from the
            // seed alone.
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
    // Sets drop repeats, so their sizes count the different kinds and not how often each occurs.
    std::set<WarSkill::Kind> skills;
    for (const WarSkill& skill : script.skills)
        skills.insert(skill.kind);
    EXPECT_EQ(skills.size(), 6u);
    std::set<WarShot::Kind> shots;
    for (const WarShot& shot : script.shots)
        shots.insert(shot.kind);
    EXPECT_EQ(shots.size(), 5u);
}

/// The veteran against a rival of the same level, again and again.
class FightsTest : public testing::Test
{
protected:
    using Change = std::function<void(Empire&)>;
    // Fifteen battles give a small effect more chances to show than five.
    static constexpr int kFew = 5, kMany = 15;

    std::vector<Json::Value> battles(int count)
    {
        std::vector<Json::Value> fought;
        // The seeds are the same on every call, so two lists can differ only through the empire.
        for (int seed = 1; seed <= count; ++seed) {
            Json::Value order = ownSide(empire(), kWarDrill);
            order["seed"] = seed;
            addRival(empire(), order, rivalsNear(36, 1)[0]);
            fought.push_back(fightAside(empire(), order).data);
            // The hero list would differ by the change itself, even if the fight went the same
            // way.
            fought.back().removeMember("my_hero_list"); // the rest tells how it went
        }
        return fought;
    }
    /// Whether battles go another way after a change.
    bool tells(const Change& before, const Change& change)
    {
        const Json::Value kept = empire().tree();
        before(empire());
        const auto plain = battles(kMany);
        change(empire());
        const bool differ = battles(kMany) != plain;
        empire().revertTo(kept);
        return differ;
    }

    /// What two heroes who lead fleets have, in the digits in which it travels.
    static Change set(const char* field, int value)
    {
        return [=](Empire& empire) {
            for (const int hero : {201, 202})
                (*empire.hero(hero))[field] = std::to_string(value);
        };
    }
    static void asIs(Empire&) {}
    // A reference into the empire's own tree: what is assigned to it takes effect in the next
    // battle.
    static Json::Value& fleet(Empire& empire) { return empire["fleets"]["slots"][0]; }

    Empire& empire() { return *world.empire(World::kVeteran); }

    World world{practiceGalaxy()};
};

TEST_F(FightsTest, EachSkillOccursGrowsAndIsReplayedToTheSameEnd)
{
    // Two tables, each with the hero fields that hold its skill's id and level.
    for (const auto& [table, id, level] :
         {std::tuple{"vqdata_skill", "skill_id", "skill_level"}, {"vqdata_heroleader", "leader_id", "leader_level"}})
        for (const pugi::xml_node& record : empire().tables().file(table).children()) {
            SCOPED_TRACE(text(record, "name"));
            const auto skill = static_cast<int>(number(record, "id"));
            // Put back after each skill, so the next one starts from the same heroes.
            const Json::Value kept = empire().tree();
            set(id, skill)(empire());
            const auto fought = battles(kFew);
            // Leader skills count as seen from the start, as no message of a turn names them;
            // others must turn up in one of the five battles.
            bool occurs = isLeaderSkill(skill); // unseen
            for (const Json::Value& battle : fought) {
                expectReplayMatches(battle);
                for (const WarTurn& turn : WarRecord::read(battle).turns)
                    for (const WarMessage& message : turn.messages)
                        occurs |= message.skill == skill;
            }
            EXPECT_TRUE(occurs);
            set(level, isLeaderSkill(skill) ? 5 : 15)(empire());
            // With the level raised to 5 for a leader skill or 15 for another, at least one of the
            // five battles must go differently.
            EXPECT_TRUE(fought != battles(kFew));
            empire().revertTo(kept);
        }
}

TEST_F(FightsTest, EachFormationHasAPlaceForEveryFleetWhereItHidesNoShipCount)
{
    constexpr float kFleetWidth = 130, kCountHeight = 50; // in the far view
    for (const pugi::xml_node& formation : empire().tables().file("vqdata_formation").children()) {
        Json::Value order = ownSide(empire(), kWarDrill);
        // Five enemy fleets, one for each place that is checked below.
        addEnemies(empire(), order, 1, 5, 100);
        order["target_formation"] = whole(number(formation, "id"));
        std::vector<WarPlaces::Offset> places;
        const Json::Value battle = fightAside(empire(), order).data;
        const WarRecord record = WarRecord::read(battle);
        for (const WarFleetEntry& fleet : record.fleetsOf(2)) {
            EXPECT_GT(fleet.position, 0) << text(formation, "name") << ": skills take it for no fleet";
            const WarPlaces::Offset place = WarPlaces::fleet(fleet.position, 2, false);
            // Two fleets may be close in one direction if they are far enough apart in the other:
            // 100 across and 60 down passes, 100 across and 40 down doesn't. Comparing with the
            // earlier places covers each pair once.
            for (const WarPlaces::Offset& other : places)
                EXPECT_TRUE(std::abs(place.x - other.x) >= kFleetWidth || std::abs(place.y - other.y) >= kCountHeight)
                    << text(formation, "name") << ": " << fleet.position;
            places.push_back(place);
        }
        // Makes sure that all five fleets were entered, as the loop alone would also pass with
        // none.
        EXPECT_EQ(places.size(), 5u);
    }
}

TEST_F(FightsTest, AFleetFightsAsItsScreenShowsIt)
{
    // More ships than the fleet can field, so that some stay in reserve. The list is made after
    // this and shows the same fleet as the battle.
    fleet(empire())["number"] = 1000;
    const Json::Value list = fleetList(empire());
    const Fleet shown(JsonView(list)("slot_0"));
    BattleRecord battle(ownSide(empire(), kWarDrill));
    const Fighter& fighter = battle.fighters()[0];
    EXPECT_EQ(fighter.start, shown.shipCap());
    // Field and reserve add up to the whole: with 400 in reserve, 600 would start.
    EXPECT_EQ(fighter.start, 1000 - shown.reserve());
    for (int kind = 0; kind < 4; ++kind)
        EXPECT_EQ(fighter.evasion[kind], ShipFigures::ofShip(shown).evasion[kind]);
}

TEST_F(FightsTest, WhatAPlayerFitsTrainsAndChoosesTells)
{
    // The control: with no change the battles are equal, so a difference below stems from what was
    // altered.
    EXPECT_FALSE(tells(asIs, asIs));
    for (const auto& [part, better] : {std::pair{"weapon", 2406}, {"armor", 3106}, {"engine", 4105}})
        EXPECT_TRUE(tells(asIs, [=](Empire& empire) { fleet(empire)[part] = better; })) << part;
    // The hull is fitted in both runs, so only its upgrade can tell.
    EXPECT_TRUE(tells([](Empire& empire) { fleet(empire)["hull"] = 1311; },
                      [](Empire& empire) { empire["hyper"]["upgrades"]["1311"]["101"] = 5; }));
    // By their special effects alone: igniting, mending and cracking, and a device that hides its fleet.
    for (const auto& [part, upgrade] : {std::pair{2291, "221"}, {2391, "231"}, {2491, "241"}, {5191, "591"}})
        EXPECT_TRUE(tells(
            [part](Empire& empire) {
                // Numbers below 3000 are weapons here and go with a plain device; 5191 is a device
                // and goes with weapon 2406. The part is fitted in both runs, and the second adds
                // only the upgrade.
                fleet(empire)["weapon"] = part < 3000 ? part : 2406;
                fleet(empire)["devices"][0] = part < 3000 ? 5101 : part;
            },
            [part, upgrade](Empire& empire) { empire["hyper"]["upgrades"][std::to_string(part)][upgrade] = 12; }))
            << part;
    for (const char* value : {"att", "def"})
        EXPECT_TRUE(tells(asIs, set(value, 900))) << value;
    // Both runs have the ability, and only the second sets its effect to 60.
    for (const int ability : {1, 2, 3, 4, 6})
        EXPECT_TRUE(tells(set("job", ability), set("effect", 60))) << "ability " << ability;
    EXPECT_TRUE(tells(asIs, [](Empire& empire) { // by its skill alone
        constexpr int kOracle = 26;
        Json::Value tron;
        tron["type"] = kOracle;
        tron["skill"] = 5;
        (*empire.hero(201))["tron"].append(tron);
    }));
    // Takes the number by copy and returns a change, so one helper serves both runs.
    const auto choose = [](int formation) -> Change {
        return [formation](Empire& empire) { empire["fleets"]["formation"] = formation; };
    };
    // Pairs 6001 with 6011 and so on up to 6009 with 6019.
    for (int formation = 6001; formation <= 6009; ++formation) // the same places, but more of an effect
        EXPECT_TRUE(tells(choose(formation), choose(formation + 10))) << formation;
    for (const int system : {5, 6})
        EXPECT_TRUE(tells(
            [system](Empire& empire) {
                // Id, level and time are the same in both runs, so only the step from status 0 to
                // 1 is measured.
                Json::Value& built = empire["systems"][0];
                built["id"] = system;
                built["level"] = 9;
                built["status"] = 0;
                built["time"] = 7200;
            },
            [](Empire& empire) { empire["systems"][0]["status"] = 1; }))
            << text(empire().tables().record("vqdata_system", system), "name");
}
} // namespace
