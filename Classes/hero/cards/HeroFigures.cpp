/*
 * Separates what a hero has by himself from what his trons add, so that total can add up a changed
 * bonus without asking the server.
 */
#include "hero/cards/HeroFigures.h"

#include <utility>

void HeroFigures::read(const JsonView& hero)
{
    bonus = wornBonus(hero);
    support = battle = Tron();
    for (const Tron& tron : wornTrons(hero))
        (tron.isSupport() ? support : battle) = tron;

    if (!std::exchange(needsOrigin, false))
        return;
    originSupport = support.id;
    originBattle = battle.id;
    originCommand = hero("leadership").integer();
    // An attack of 120 with a bonus of 20 leaves 100 of his own; with a bonus of 35 the total is
    // then 135.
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
