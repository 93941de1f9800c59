// Whatever a player researches, builds, learns or fits for good changes figures by what its screen promises.

#include "core/Store.h"
#include "engine/services/ParseJson.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>

namespace
{
using Change = std::function<void(Empire&)>;

// The change keeps the pointer, not a copy of the text, so the line's number has to be a literal
// or otherwise outlive it.
Change research(const char* line)
{
    return [=](Empire& empire) { empire["research_lines"][line]["level"] = 50; };
}

// The effect of 40 is the percentage that the promises below expect: 40 more for yields, 40 less
// for costs.
Change learn(int hero, int ability)
{
    return [=](Empire& empire) {
        (*empire.hero(hero))["job"] = ability;
        (*empire.hero(hero))["effect"] = 40;
    };
}

// The end is reckoned when the change is applied, from the empire's own clock, so the booster is
// still running when the request is answered.
Change boost(const char* booster)
{
    return [=](Empire& empire) { empire.info()["booster"][booster] = whole(empire.now() + kDay); };
}

// Skips whole days ahead to reach a certain day's event: below, 1 makes ships cheaper, 2 is for
// war points and 4 for minerals.
Change day(int number)
{
    return [=](Empire& empire) { empire["skipped"]["daily events"] = whole(number * kDay); };
}

void governorsSeat(Empire& empire)
{
    // The seat then gives 20% where it gave 9%. As 1.20 / 1.09 is about 1.10, the promise below is
    // 10 and not 20.
    empire["planets"][0]["levels"][5] = 20;
}

void scholarsMoon(Empire& empire)
{
    empire["systems"][0]["id"] = 7;
    // Level 6 is five levels above the first: 10 + 5 * 4 = 30, the percentage promised below.
    empire["systems"][0]["level"] = 6; // 10%, and 4% more each level
    empire["systems"][0]["status"] = 1;
    empire["systems"][0]["time"] = whole(kHour);
}

/// The answer's figure after a change, which is taken back.
double figureAfter(World& world, const Change& change, const std::string& request, const std::string& figure)
{
    Empire& empire = *world.empire(1001);
    // A full copy, so the revert also takes back entries that the change has added.
    const Json::Value kept = empire.tree();
    change(empire);
    // One address serves all the requests: planet and building are always named, whichever request
    // is made.
    const auto reply = parseJson(world.answer(readRequest("/any.php?eid=1001&pid=501&build_id=1&rc=" + request)));
    empire.revertTo(kept);
    // The figure is a dotted path below "data", such as "data.fleet_list.slot_0.attack".
    return JsonView(*reply)("data." + figure).real();
}
} // namespace

TEST(EffectsTest, FiguresChangeByThePercentThatIsPromised)
{
    const std::string building = "planet_info.build_list.", ship = "fleet_list.slot_0.";
    const struct {
        const char* what;
        Change change;
        std::string request, figure;
        // Measured against the unchanged figure; negative where a cost goes down.
        double percent;
    } promises[] = {
        {"Deep Mining", research("10201"), "A02110", building + "0.effect", 50},
        {"Trade Routes", research("10101"), "A02110", building + "1.effect", 50},
        {"Fusion Grid", research("10301"), "A02110", building + "2.effect", 25},
        {"Open Archives", research("10401"), "A02110", building + "3.effect", 50},
        {"Assembly Lines", research("10501"), "A02110", building + "4.effect", 50},
        {"Barrel Forging", research("20401"), "A05100", ship + "attack", 25},
        {"Layered Belts", research("30301"), "A05100", ship + "health", 25},
        {"Standard Parts", research("30501"), "A05100", ship + "make_cost.gold", -25},
        {"a Treasurer", learn(203, 7), "A02110", building + "1.effect", 40},
        {"a Prospector", learn(203, 8), "A02110", building + "0.effect", 40},
        {"the Governor's Seat, 20% in place of 9", governorsSeat, "A02110", building + "1.effect", 10},
        {"an Architect", learn(203, 10), "A02110", building + "0.cost_gold", -40},
        {"a Quartermaster", learn(201, 5), "A05100", ship + "make_cost.gold", -40},
        {"an Instructor", learn(206, 12), "A03000", "step3", 40},
        {"Scholar's Moon", scholarsMoon, "A03000", "step3", 30},
        {"War Academy", boost("research"), "A03000", "step3", 100},
        {"Gold Rush", boost("gold"), "A02110", building + "1.effect", 50},
        {"a day of minerals", day(4), "A02110", building + "0.effect", 50},
        {"a day of ships", day(1), "A05100", ship + "make_cost.mineral", -20},
    };
    World world{practiceGalaxy()};
    // The starting point must be free of bonuses. Research already done would shrink the measured
    // ratio, and so would a daily event that touches the same figure, hence a day of war points.
    world.change(1001, [](Empire& empire) {
        empire["research_lines"].clear();
        day(2)(empire); // of war points
    });
    const Change none = [](Empire&) {};
    for (const auto& [what, change, request, figure, percent] : promises) {
        const double before = figureAfter(world, none, request, figure);
        // A promise of -25 expects a ratio of 0.75. The tolerance leaves room for figures that the
        // galaxy rounds.
        EXPECT_NEAR(figureAfter(world, change, request, figure) / before, 1 + percent / 100, 0.01) << what;
    }
}
