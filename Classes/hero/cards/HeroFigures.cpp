#include "hero/cards/HeroFigures.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr int kMostWorn = 4;
} // namespace

void HeroFigures::read(const JsonView& hero)
{
    bonus = wornBonus(hero);
    support = battle = Tron();
    const JsonView worn = hero("tron");
    for (int index = 0; index < std::min(worn.size(), kMostWorn); ++index)
        if (const Tron tron(worn.at(index)); tron.assign > 0)
            (tron.isSupport() ? support : battle) = tron;

    if (!std::exchange(needsOrigin, false))
        return;
    originSupport = support.id;
    originBattle = battle.id;
    originCommand = hero("leadership").integer();
    own = {.attack = hero("att").integer() - bonus.attack,
           .defence = hero("def").integer() - bonus.defence,
           .job = hero("effect").integer() - bonus.job,
           .leadership = originCommand - bonus.leadership,
           .govern = hero("gov").integer() - bonus.govern,
           .skill = hero("skill_level").integer() - bonus.skill};
}

TronBonus HeroFigures::total() const
{
    TronBonus sum = own;
    return sum += bonus;
}
