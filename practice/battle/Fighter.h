#pragma once

#include "practice/battle/WarSkillDeeds.h"

#include <algorithm>
#include <string>
#include <vector>

struct Fighter;

/// What makes a figure of a fleet better or worse: "attack", "health", "aim", "dodge", "speed", "resist" and what
/// `WarSkillDeed` knows besides.
struct Effect {
    std::string figure;
    double percent = 0;
    int skill = 0;         // that has brought it, if any
    Fighter* by = nullptr; // whose hero has it
    int until = 0;         // its last round, if it ends
    int hits = 0;          // that use it up, if any do
};

/// What a fleet's hero can do; without an id it is plain fire.
struct Skill {
    int id = 0;
    double percent = 100;
    bool opens = false; // the battle, and holds to its end

    const WarSkillDeed& deed() const { return WarSkillDeed::of(id); }
};

/// One fleet in the battle.
struct Fighter {
    int side = 1;
    int slot = 0;
    int position = 0;
    int type = 0;
    int start = 0;
    int count = 0;
    int weaponId = 0;
    int rate = 1;
    double attack = 1, health = 1, accuracy = 90, reach = 0; // as the fleet's screen shows them
    double resist[4]{}, evasion[4]{};                        // by kind of weapon
    std::vector<Effect> effects;
    std::vector<Skill> skills;
    std::string name;

    int next = 0;    // the round in which it fires again
    double hurt = 0; // what it has suffered beyond the ships that are lost, in ships
    Fighter* lastAttacker = nullptr;
    bool stealth = false;

    bool alive() const { return count > 0; }
    int hull() const { return type / 100 % 10; } // 1 cruiser to 4 mothership
    int weaponType() const { return weaponId / 100 % 10; }

    /// Percent of its volleys that hit, and the ships that one destroys then.
    double accuracyAgainst(const Fighter& target, const Skill& skill) const;
    double lossesOf(const Fighter& target, const Skill& skill) const;

    /// The percent of all effects on a figure, added up, or one on top of the other: 1.2 for 20% more, 0.8 for 20%
    /// less.
    double sum(const std::string& figure) const;
    double more(const std::string& figure) const { return product(figure, 1); }
    double less(const std::string& figure) const { return product(figure, -1); }

private:
    double product(const std::string& figure, int sign) const;
};
