/*
 * Holds the table that says how the replay plays each skill, and the lookup in it. A row covers a
 * range of skill ids and gives the play that the time line branches on, how a repeated message
 * joins the one before, and what the catalogue needs: kind, fleets acted on and shots ahead of the
 * damage. Ids without a row are played by the first one. Because both the time line and the
 * catalogue read the same row, a change to it shifts the timing as well as the look.
 */
#include "warprocess/timeline/WarSkillRules.h"

namespace
{
using enum WarSkillRule::Play;
using enum WarSkillRule::Again;
using enum WarSkillRule::On;
using enum WarSkillRule::Volley;
using enum WarSkill::Kind;

/// A row says only what differs from a skill that fires nine shots and then one that hurts.
constexpr WarSkillRule kRules[] = {
    {.first = kPlainFire},
    {.first = kAimedSalvo, .volley = EachShip, .phased = true},
    {.first = advanced(kAimedSalvo), .volley = EachShip, .phased = true},
    {.first = kStaticStorm, .play = Weaken, .again = GoesOn},
    {.first = kIonTempest, .play = Weaken, .again = GoesOn},
    {.first = kArmourRot, .play = Weaken, .again = GoesOn},
    {.first = kHologramArmada, .on = User},
    {.first = kBoardingPods, .play = Volleys},
    {.first = advanced(kBoardingPods), .play = Volleys, .again = GoesOn},
    {.first = kColdRunning, .last = kOvercharge, .kind = Buff, .on = State},
    {.first = advanced(kColdRunning), .kind = Buff, .on = State},

    {.first = kBroadside, .again = AddsHit, .kind = ShotSpray, .volley = None, .phased = true},
    {.first = advanced(kBroadside), .again = AddsHit, .kind = ShotSpray, .volley = None, .phased = true},
    {.first = kNeedleRain, .play = Volleys, .again = GoesOn, .kind = ShotSpray, .options = WarSkill::kQuickNext},
    {.first = advanced(kNeedleRain),
     .play = Volleys,
     .again = GoesOn,
     .kind = ShotSpray,
     .options = WarSkill::kQuickNext},
    {.first = kHammerBlow,
     .play = Volleys,
     .again = GoesOn,
     .kind = ShotSpray,
     .volley = EachShip,
     .options = WarSkill::kQuickNext},
    {.first = advanced(kHammerBlow),
     .play = Volleys,
     .again = GoesOn,
     .kind = ShotSpray,
     .volley = EachShip,
     .options = WarSkill::kQuickNext},
    {.first = kLastWord, .play = Drain, .again = GoesOn, .kind = ShotSpray},
    {.first = advanced(kLastWord), .play = Drain, .again = GoesOn},
    {.first = kFirestorm,
     .last = kSolarFlare,
     .play = ShipByShip,
     .again = GoesOn,
     .kind = ShotAllOne,
     .volley = EachShip,
     .options = WarSkill::kQuickNext},
    {.first = advanced(kFirestorm), .kind = ShotAllOne, .volley = EachShip},
    {.first = advanced(kMeteorCall),
     .last = advanced(kSolarFlare),
     .play = ShipByShip,
     .again = GoesOn,
     .kind = ShotAllOne,
     .volley = EachShip,
     .options = WarSkill::kQuickNext},

    {.first = kMirrorPlating, .last = kShieldWall, .kind = Buff, .on = Buffs},
    {.first = advanced(kMirrorPlating), .last = advanced(kShieldWall), .kind = Buff, .on = Buffs},
    {.first = kWhiteSilence, .last = kOpenSky, .kind = ShotAllTarget, .on = EveryFleet},
    {.first = advanced(kWhiteSilence), .last = advanced(kOpenSky), .kind = ShotAllTarget, .on = EveryFleet},
    {.first = kSoulDrinker, .play = Drain},
    {.first = kFieldRepairs, .play = Repair, .kind = ShotHeal, .on = User, .options = WarSkill::kNoOwnShots},
    {.first = advanced(kFieldRepairs),
     .play = Repair,
     .again = GoesOn,
     .kind = ShotHeal,
     .options = WarSkill::kNoOwnShots},
    {.first = kGhostFleet, .play = Haunt},
    {.first = advanced(kGhostFleet), .play = Haunt},
    {.first = kBodyguard, .kind = Buff, .on = Buffs},
    {.first = advanced(kBodyguard), .kind = Buff, .on = Buffs},
    {.first = kCleanSlate, .again = GoesOn, .kind = Buff, .on = Buffs},
    {.first = advanced(kCleanSlate), .again = GoesOn, .kind = Buff, .on = Buffs},
    {.first = kEscortOrder, .kind = Buff, .on = Buffs},
    {.first = advanced(kEscortOrder), .kind = Buff, .on = Buffs},
    {.first = kCrossfire, .kind = ShotAllTarget, .on = ListedFleets},
    {.first = advanced(kCrossfire), .kind = ShotAllTarget, .on = ListedFleets},

    {.first = kKeelCutter, .last = kHarpoon, .again = AddsHit, .kind = ShotSpray, .volley = None, .phased = true},
    {.first = kFullBattery, .again = AddsHit, .kind = ShotSpray, .volley = EachShip, .phased = true},
    {.first = advanced(kKeelCutter), .again = AddsHit, .kind = ShotSpray, .volley = None, .phased = true},
    {.first = advanced(kWingClipper), .kind = ShotSpray, .volley = None, .phased = true},
    {.first = advanced(kReactorShot),
     .last = advanced(kFullBattery),
     .again = AddsHit,
     .kind = ShotSpray,
     .volley = None,
     .phased = true},
    {.first = kMedicDrones, .last = kGuardianAngel, .play = Repair, .kind = ShotHeal, .options = WarSkill::kNoOwnShots},
    {.first = advanced(kMedicDrones),
     .last = advanced(kGuardianAngel),
     .play = Repair,
     .again = GoesOn,
     .kind = ShotHeal,
     .options = WarSkill::kNoOwnShots},

    {.first = kUntaught, .again = AddsHit},
    {.first = kBroodSwarm, .play = Volleys, .again = GoesOn, .kind = ShotSpray, .volley = EachShip},
    {.first = kBroodTide, .play = Volleys, .again = GoesOn, .kind = ShotSpray, .volley = EachShip},
    {.first = kAcidHail, .again = AddsHit, .kind = ShotSpray, .volley = EachShip},
    {.first = kAcidDeluge, .again = AddsHit, .kind = ShotSpray, .volley = EachShip},
};
} // namespace

// Never fails: whatever the id, the caller gets a row. The reference points into a constant table
// with static storage, so it may be kept for as long as the program runs. The time line asks with
// the skill that is shown, which can be 0 for a message that names another skill, and so gets the
// row of plain fire for it.
const WarSkillRule& WarSkillRule::of(int skill)
{
    // The first row that fits wins. At present no two ranges overlap, so the order is free apart
    // from the first row, which is also the fallback. A new row that overlaps an older one must
    // stand before it to have an effect.
    for (const WarSkillRule& rule : kRules) {
        // Both ends belong to the range. A row that gives no last covers one id, since last starts
        // out equal to first. The row from kFirestorm to kSolarFlare takes 51 to 55, and with them
        // 53, which has no name in the enum.
        if (skill >= rule.first && skill <= rule.last)
            return rule;
    }
    // Leaders' skills end up here, and so do ids such as 22, 23 and 71: general play, starting
    // anew each time, nine shots and then the one with the damage, aimed at the defender.
    return kRules[0];
}
