/*
 * Works out the chance that a volley hits and the ships it destroys, from the figures of both
 * fleets and the effects on them. Effects on one figure are multiplied for these sums, while `sum`
 * adds them up for callers that need a plain percentage.
 */
#include "practice/battle/Fighter.h"

#include "fleet/Fleet.h"

using Hit = WarSkillDeed::Hit;

// Turns types 1 to 4 into indexes 0 to 3: weapon 2401 gives 3. The clamp keeps other ids inside
// the arrays of four.
static size_t kindOf(const Fighter& fighter)
{
    return static_cast<size_t>(std::clamp(fighter.weaponType(), 1, 4) - 1);
}

double Fighter::accuracyAgainst(const Fighter& target, const Skill& skill) const
{
    constexpr double kEvadesHalf = 600;
    const double aimed = accuracy * more("aim");
    if (skill.deed().how == Hit::Sure)
        return aimed;
    // An evasion of 600 halves the accuracy: 90 becomes 45. More evasion lowers it further but
    // does not bring it to 0.
    return aimed * kEvadesHalf / (kEvadesHalf + target.evasion[kindOf(*this)]) * target.less("dodge");
}

double Fighter::lossesOf(const Fighter& target, const Skill& skill) const
{
    constexpr int kBattleship = 3;
    constexpr double kLeastShare = 0.05; // whatever stops a hit
    const std::string weapon = kWeaponKinds[kindOf(*this)];
    const Hit how = skill.deed().how;
    double ships = count * skill.percent / 100 * attack * more("attack") * more(weapon + " attack") /
                   (target.health * target.more("health"));
    if (how != Hit::ThroughArmour)
        ships *=
            std::max((1 - target.resist[kindOf(*this)] / 100) * target.less("resist") * target.less(weapon + " resist"),
                     kLeastShare);
    return how == (target.hull() < kBattleship ? Hit::BestOnSmall : Hit::BestOnBig) ? 1.5 * ships : ships;
}

double Fighter::sum(const std::string& figure) const
{
    double percent = 0;
    for (const Effect& effect : effects)
        percent += effect.figure == figure ? effect.percent : 0;
    return percent;
}

double Fighter::product(const std::string& figure, int sign) const
{
    double share = 1;
    for (const Effect& effect : effects)
        share *= effect.figure == figure ? std::max(1 + sign * effect.percent / 100, 0.0) : 1;
    return share;
}
