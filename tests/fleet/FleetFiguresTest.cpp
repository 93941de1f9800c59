/*
 * Checks the arithmetic behind fleets and ship designs on small hand-written records, without
 * opening a screen. Records go either straight into a Fleet or into the local store, from which
 * the figures, the order for all fleets and the owned parts are read. The numbers are chosen so
 * that rounding, large amounts and missing entries change the outcome.
 */
#include "fleet/design/ShipDesign.h"
#include "tests/support/Game.h"

namespace
{
class FleetFigures : public GameTest
{
protected:
    FleetFigures() { load(); }
};

TEST_F(FleetFigures, BoostersCountUntilTheirLastSecond)
{
    const Json::Value record = json(R"({"number": 30, "attack": 120, "health": 3000000000})");
    storeTree()["info"] = json(R"({"time": 500, "booster": {"attack": 501, "defence": 500}})");
    const ShipFigures figures = ShipFigures::ofFleet(Fleet(record));
    // 30 ships of 120 make 3600, and the attack booster, which ends at 501, adds a fifth. The
    // defence booster ends at 500, which is now, so health stays at 30 times 3,000,000,000, far
    // beyond 32 bits.
    EXPECT_EQ(figures.attack, 4320);
    EXPECT_EQ(figures.health, 90000000000);

    const Json::Value empty = json(R"({"number": 0, "health": 500})");
    // A fleet without ships shows the figures of one ship instead of zero.
    EXPECT_EQ(ShipFigures::ofFleet(Fleet(empty)).health, 500);
}

TEST_F(FleetFigures, AHerosCommandCountsWholeShips)
{
    const struct {
        int hero, upkeep, ships, cap;
        float percent;
    } cases[] = {{1, 30, 6, 8, 75}, {1, 30, 9, 8, 112.5f}, {1, 0, 6, 0, 0}, {1, 300, 1, 0, 0}, {0, 30, 6, 0, 0}};
    // Leadership 250 at an upkeep of 30 carries 8 ships, the rest of 10 being lost; 6 of 8 are 75
    // percent and 9 are 112.5. An upkeep of 0, an upkeep above the leadership and a missing hero
    // give 0 for both, without dividing by zero.
    for (const auto& one : cases) {
        Json::Value record = json(R"({"hero_info": {"leadership": "250"}})");
        record["hero"] = one.hero;
        record["upkeep"] = one.upkeep;
        record["number"] = one.ships;
        EXPECT_EQ(Fleet(record).shipCap(), one.cap);
        EXPECT_FLOAT_EQ(Fleet(record).capacityPercent(), one.percent);
    }
}

TEST_F(FleetFigures, FillingAllFleetsRoundsEachUpAndPassesOverThoseWithoutRoom)
{
    storeTree()["list"] = json(R"({"fleet_list": {
        "slot_0": {"hero": 1, "hero_info": {"leadership": "100"}, "number": 9, "upkeep": 5,
                   "make_cost": {"ap": 1.5, "gold": 2000000000, "mineral": 50}},
        "slot_1": {"hero": 2, "hero_info": {"leadership": "80"}, "number": 17, "upkeep": 4,
                   "make_cost": {"ap": 0.5, "gold": 80, "mineral": 40}},
        "slot_2": {"hero": 3, "hero_info": {"leadership": "12"}, "number": 15, "upkeep": 1, "make_cost": {"gold": 1}},
        "slot_3": {"hero": 0, "number": 1, "upkeep": 1, "make_cost": {"gold": 1}},
        "slot_4": [],
        "slot_5": {"hero": 4, "hero_info": {"leadership": "99"}, "number": 1, "upkeep": 1}}})");
    const ShipOrder order = orderForAll("list");
    // Slot 0 has room for 100 / 5 - 9 = 11 ships and slot 1 for 80 / 4 - 17 = 3. Their ap of 16.5
    // and 1.5 are rounded up one by one to 17 and 2, where the sum would give 18. Energy is 11 * 5
    // + 3 * 4 = 67. Too many ships, no hero, an empty slot or no make_cost add nothing.
    EXPECT_EQ(std::tuple(order.ships, order.ap, order.gold, order.mineral, order.energy),
              std::tuple(14, 17 + 2, 22000000240, 670, 67));
}

TEST_F(FleetFigures, ADesignAddsItsPartsUp)
{
    storeTree()["C05100"] = json(R"({"fleet_type": [{"id": 1101, "type": 1, "attack": 1.25, "health": 999, "speed": 10,
        "upkeep_energy": 20, "resist": [1, 0, 0, 0], "dodge": [2, 0, 0, 0]}, {"id": 1103, "type": 1}, {"id": 1211, "type": 1}]})");
    storeTree()["C05200"] =
        json(R"({"weapon_list": [{"id": 2201, "damage": 7}, {"id": 77}, {"id": 2101, "damage": 30, "accuracy": 80}]})");
    storeTree()["C05300"] = json(R"({"armor_list": [{"id": 3101, "health": 1, "resist": [4, 0, 0, 0]}]})");
    storeTree()["C05400"] = json(R"({"engine_list": [{"id": 4101, "speed": 5, "dodge": [3, 0, 0, 0]}]})");
    storeTree()["C05500"] =
        json(R"({"device_list": [{"id": 5102}, {"id": 5103}, {"id": 5106, "data": [1500, 0, 0, 0]}]})");
    ShipDesign design{.hull = 1101};
    // The weapon's kind comes before the hull's name, so without a weapon the name starts with a
    // space.
    EXPECT_EQ(design.name(), " Lark");
    EXPECT_EQ(design.figures().health, 999);

    const auto owned = [&design](int slot) { return ownedParts(slot, design.attackFactor()); };
    ASSERT_EQ(owned(kWeaponSlot).size(), 2u); // in the table's order, without the unknown one
    for (const int slot : {kWeaponSlot, kArmorSlot, kEngineSlot})
        design.parts[slot] = owned(slot).front();
    // Each of the three device slots takes a different entry, slot 1 the first and slot 3 the
    // third.
    for (const int slot : {1, 2, 3})
        design.parts[slot] = owned(slot)[slot - 1];
    const ShipFigures figures = design.figures();
    // The weapon is 2101, although the store lists 2201 before it: 30 * 1.25 = 37.5 becomes 38,
    // then 12 percent are added in whole numbers, which gives 42.
    EXPECT_EQ(figures.attack, 38 * 112 / 100); // the missiles' device adds nothing to a beam
    EXPECT_EQ(figures.accuracy, 84);
    EXPECT_EQ(figures.health, 1008);
    EXPECT_EQ(figures.evasion[0], 25);
    // Hull 1, armor 4 and the third device's 1500.
    EXPECT_EQ(figures.resist[0], 1505);
    EXPECT_NE(design.parts[3].description.find("1,500"), std::string::npos);
    EXPECT_EQ(design.deviceList(), (std::vector{5102, 5103, 5106}));
    EXPECT_EQ(design.name(), "Beam Lark");

    // 1211 carries type 1 in the store as well, yet must not be the answer here.
    EXPECT_EQ(bestHullOf(1), 1103);
    EXPECT_EQ(bestHullOf(2), 1211); // a hyper hull belongs to the class that names it
    EXPECT_EQ(bestHullOf(3), -1);
}
} // namespace
