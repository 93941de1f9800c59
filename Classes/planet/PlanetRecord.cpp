/*
 * Turns a planet's stored JSON into a plain record, and the record's numbers into the names,
 * pictures and texts shown for it. PlanetRecord::of reads the fields once, so the other methods
 * work without the JSON. The environment's name and its bonus icon come from one table, looked up
 * by code. Two free functions pick out a planet from the list of new ones and turn amounts into a
 * list of costs.
 */
#include "planet/PlanetRecord.h"

#include "data/Terms.h"

namespace
{
struct Environment {
    const char* name;
    const char* bonus;
};

constexpr Environment kEnvironments[] = {
    {"planet_ocean", "researchpoint"}, {"planet_desert", "energyplus"}, {"planet_terrain", "goldplus"},
    {"planet_carbon", "mineralplus"},  {"planet_paradise", "allpoint"},
};

const Environment* environmentOf(int code)
{
    // Codes start at 1 and follow the table's order: 3 gives index 2, planet_terrain, while 0 and
    // 6 give null. A new environment therefore belongs at the end of the table.
    return code >= 1 && code <= std::ssize(kEnvironments) ? &kEnvironments[code - 1] : nullptr;
}
} // namespace

PlanetRecord PlanetRecord::of(const JsonView& planet)
{
    return {.id = planet("id").integer(),
            .grade = planet("degree").integer(),
            .size = planet("size.max").integer(),
            .environment = planet("env.env").integer(),
            .bonus = planet("env.rate").integer(),
            .code = planet("name").text()};
}

std::string PlanetRecord::name() const
{
    return Terms::getPlanetName(size, environment, code);
}

std::string PlanetRecord::picture() const
{
    return Terms::getPlanetImagePath(environment);
}

std::string PlanetRecord::gradeIcon() const
{
    return format("img/icon/i-g-planet-%d.png", grade);
}

std::string PlanetRecord::environmentName() const
{
    const Environment* known = environmentOf(environment);
    return known ? term(known->name) : "";
}

std::string PlanetRecord::bonusIcon() const
{
    const Environment* known = environmentOf(environment);
    // An unknown code gets a blank picture, so the caller still has a path to load.
    return known ? Terms::getEffectIconPath(known->bonus) : "img/blank.png";
}

std::string PlanetRecord::bonusText() const
{
    return format("+%d%%", bonus);
}

std::string PlanetRecord::sizeText() const
{
    return std::to_string(size) + term("icon_lv");
}

JsonView planetUnderColonization()
{
    // The first planet in the list with a "cur" above zero wins; if there is none, an empty view
    // is returned.
    for (const JsonView planet : newPlanets())
        if (planet("cur").number() > 0)
            return planet;
    return {};
}

std::vector<Cost> gainsOf(const JsonView& amounts, const char* gold, const char* mineral)
{
    const auto gain = [&](Reward::Kind kind, const char* field) -> Cost {
        const Reward reward{kind, amounts(field).number()};
        // A zero amount becomes an empty Cost instead of being left out, so that each resource
        // keeps its place: with no gold and 50 mineral, the mineral still stands second.
        return reward.amount != 0 ? Cost{reward.icon(), reward.name(), reward.amount, reward.amount} : Cost{};
    };
    return {gain(Reward::Gold, gold),
            gain(Reward::Mineral, mineral),
            {}, // crystals
            gain(Reward::Element1, "cost_rare1"),
            gain(Reward::Element2, "cost_rare2"),
            gain(Reward::Element3, "cost_rare3")};
}
