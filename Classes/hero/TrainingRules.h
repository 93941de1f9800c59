#pragma once

#include "hero/HeroRecord.h"

// Which trainings are open to a hero: the hero's screen and its training menu offer the same.

inline bool hasTrainableAbility(const JsonView& hero)
{
    constexpr int kLeastGrade = 3;
    return hero("grade").integer() >= kLeastGrade;
}

inline bool isAbilitySpent(const JsonView& hero)
{
    constexpr int kMostTrainings = 19;
    return hasTrainableAbility(hero) && hero("num_train").integer() >= kMostTrainings;
}

inline bool canTrainAbility(const JsonView& hero)
{
    return hasTrainableAbility(hero) && !isAbilitySpent(hero);
}
