#pragma once

#include "core/Store.h"

#include <pugixml.hpp>

#include <array>

/// The change of attack, defence and govern by one stat training. A programme's type is the stat it is meant for: 1
/// to 3.
struct StatProgram {
    static constexpr int kStats = 3;
    /// The fields of a hero's record, and the keys of their names.
    static constexpr std::array<const char*, kStats> kFields{"att", "def", "gov"};
    static constexpr std::array<const char*, kStats> kNames{"hero_attack", "hero_defense", "hero_govern"};

    static StatProgram ofHero(const JsonView& hero);
    /// A "result" of the programme table.
    static StatProgram ofOutcome(const pugi::xml_node& result);

    bool exists() const { return *this != StatProgram(); }
    /// The first stat that it raises; 0 when it raises none.
    int type() const;
    /// One line for each stat that changes.
    std::string inWords() const;
    /// Into the stored record, until the next hero list says so too.
    void giveTo(int heroIndex) const;
    bool operator==(const StatProgram&) const = default;

    std::array<int, kStats> changes{};
};

/// The type for a hero's best stat; a coin decides between equal ones.
int recommendedProgram(const JsonView& hero, bool (*coin)());
