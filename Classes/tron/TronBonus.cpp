/*
 * Sums up what trons add to a hero. wornTrons() picks the trons from the hero's record,
 * tronBonus() works out each one with its exter, and wornBonus() adds them up. raise() is the one
 * place that maps a stat to the fields it raises.
 */
#include "tron/TronBonus.h"

#include <algorithm>

namespace
{
constexpr int kMostWorn = 4;

void raise(TronBonus& bonus, int stat, int64_t value)
{
    // kStatAll raises attack, defence and govern together, but not leadership, job or skill.
    bonus.leadership += stat == kStatCommand ? value : 0;
    bonus.attack += stat == kStatAttack || stat == kStatAll ? value : 0;
    bonus.defence += stat == kStatDefence || stat == kStatAll ? value : 0;
    bonus.govern += stat == kStatGovern || stat == kStatAll ? value : 0;
    bonus.job += stat == kStatJob ? value : 0;
    bonus.skill += stat == kStatSkill ? value : 0;
}
} // namespace

TronBonus& TronBonus::operator+=(const TronBonus& other)
{
    attack += other.attack;
    defence += other.defence;
    job += other.job;
    leadership += other.leadership;
    govern += other.govern;
    experience += other.experience;
    skill += other.skill;
    return *this;
}

TronBonus tronBonus(const Tron& tron)
{
    TronBonus bonus;
    // The stat of the effect, in the numbering that options and exters use; 0 means that no exter
    // can join the effect.
    const int own = tron.type == kTronSupportCommand ? kStatCommand : exterStatOf(tron.type);
    const bool joinsEffect = own != 0 && tron.exter.type == own;
    raise(bonus, tron.type == kTronAll ? kStatAll : own, tron.skill);
    // Experience is set here because raise() has no stat for it.
    if (tron.type == kTronExperience)
        bonus.experience = tron.skill;
    if (joinsEffect)
        raise(bonus, own, tron.exter.value);
    for (const Tron::Option& option : tron.options) {
        raise(bonus, option.stat, option.value);
        // The exter goes to the effect or to the options, not to both. With an exter of 5 that
        // does not fit the effect, two options of its stat at 3 and 4 count as 8 and 9.
        if (!joinsEffect && option.stat == tron.exter.type && option.stat <= kStatJob)
            raise(bonus, option.stat, tron.exter.value);
    }
    return bonus;
}

std::vector<Tron> wornTrons(const JsonView& hero)
{
    std::vector<Tron> worn;
    const JsonView records = hero.at("tron");
    // The limit applies to the places in the record, before unworn trons are left out: a worn tron
    // in fifth place is not counted.
    for (int index = 0; index < std::min(records.size(), kMostWorn); ++index)
        if (const Tron tron(records.at(index)); tron.assign > 0)
            worn.push_back(tron);
    return worn;
}

TronBonus wornBonus(const JsonView& hero)
{
    TronBonus total;
    for (const Tron& tron : wornTrons(hero))
        total += tronBonus(tron);
    return total;
}
