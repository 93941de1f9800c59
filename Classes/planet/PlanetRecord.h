#pragma once

#include "bases/CostRows.h"
#include "core/Store.h"

#include <string>
#include <vector>

/// A planet, own or new, as every screen shows it.
struct PlanetRecord {
    int id = 0, grade = 0, size = 0, environment = 0, bonus = 0;
    std::string code;

    static PlanetRecord of(const JsonView& planet);

    std::string name() const;
    std::string picture() const;
    std::string gradeIcon() const;
    /// Empty for an environment that the game doesn't know.
    std::string environmentName() const;
    /// Blank for such an environment.
    std::string bonusIcon() const;
    /// "+15%"
    std::string bonusText() const;
    /// "43Lv."
    std::string sizeText() const;
};

inline constexpr int kBuildingSlots = 7;
/// The last slot's building draws on the elements of the race war, and has only three levels.
inline constexpr int kElementBuilding = 7;

/// The planet whose interior is open.
inline JsonView openPlanet()
{
    return store("C02110.planet_info");
}

/// The new planets: found ones have a "cur" of 0, one that is being colonized its percent.
inline JsonView newPlanets()
{
    return store("C02100.unplanet_list");
}

/// The first that is being colonized; empty when there is none.
JsonView planetUnderColonization();

/// How far a colonization has come, in percent: the stored "C03400".
inline int64_t colonizedPercent()
{
    return store("C03400.step").number();
}

/// An item that an inspection has found beside the resource: the stored "C03700".
struct FoundItem {
    int item = store("C03700.step2").integer();
    int64_t count = store("C03700.step3").number();
};

/// The yield of giving up a planet, for the question with six resources. Gold and minerals have these names there.
std::vector<Cost> gainsOf(const JsonView& amounts, const char* gold, const char* mineral);
