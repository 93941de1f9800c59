#pragma once

#include "core/Store.h"
#include "training/skills/TrainingCost.h"

/// A hero's skill: the level it has learnt, and what its trons add.
struct HeroSkill {
    explicit HeroSkill(const JsonView& hero);

    int level() const { return own + bonus; }
    /// The price of the next level.
    TrainingPrice price() const;

    int id, bonus, own;
    bool isSpecialty;
};

/// The effect of a skill at a level, in two lines.
std::string skillEffect(int skillId, int level);
