#pragma once

#include "warprocess/timeline/WarSkillNames.h"

/// What a skill does, beside how the replay plays it (`WarSkillRule`). By how many percent, and when, stands in the
/// data tables, where its sentences are made.
///
/// A figure is one of a fleet ("attack", "health", "aim", "dodge", "resist", "beam resist", "skill"), or: lost "ships"
/// that come back, a "shield" against hits, a "guard" who takes others' hits, "buffs" that are removed, and the rounds
/// in which a fleet is "first" or needs one less to "reload".
struct WarSkillDeed {
    enum class Whom { Enemy, LastAttacker, Enemies, Self, Own, Others, Everyone };
    enum class Hit { Plain, Sure, BestOnBig, BestOnSmall, ThroughArmour };

    int first = 0, last = first;
    Whom whom = Whom::Enemy;
    size_t fleets = 10; // of them, at most
    int hits = 0;       // of the percent's damage
    Hit how = Hit::Plain;
    const char* figure = ""; // changes by the percent: for the better on one's own side alone, else for the worse
    int lasts = 0;           // rounds, or hits on a shield; else for good

    static const WarSkillDeed& of(int skill);
};

/// An advanced skill without a row of its own does the same as the plain one. Its row stands first.
inline const WarSkillDeed& WarSkillDeed::of(int skill)
{
    using enum Whom;
    using enum Hit;
    static constexpr WarSkillDeed kDeeds[] = {
        {.first = kPlainFire, .hits = 1},
        {.first = kAimedSalvo, .hits = 3},
        {.first = kIonTempest, .hits = 1, .figure = "aim", .lasts = 4},
        {.first = kHologramArmada, .whom = Own, .figure = "dodge"},
        {.first = kStaticStorm, .hits = 1, .figure = "aim", .lasts = 3},
        {.first = kDecoyFlares, .last = kJammedLocks, .hits = 1, .figure = "aim", .lasts = 4},
        {.first = kBoardingPods, .hits = 2},
        {.first = kColdRunning, .whom = Self, .figure = "dodge"},
        {.first = kOvercharge, .whom = Self, .figure = "attack"},
        {.first = kArmourRot, .hits = 1, .figure = "resist"},

        {.first = kBroadside, .hits = 3},
        {.first = kNeedleRain, .hits = 2, .how = Sure},
        {.first = kHammerBlow, .last = kLastWord, .hits = 2},
        {.first = kFirestorm, .last = kSolarFlare, .whom = Enemies, .hits = 1},

        {.first = kMirrorPlating, .whom = Own, .figure = "beam resist"},
        {.first = kChaffCurtain, .whom = Own, .figure = "missile resist"},
        {.first = kFlakScreen, .whom = Own, .figure = "fighter resist"},
        {.first = kAngledArmour, .whom = Own, .figure = "cannon resist"},
        {.first = advanced(kShieldWall), .whom = Own, .figure = "shield", .lasts = 2},
        {.first = kShieldWall, .whom = Own, .figure = "shield", .lasts = 1},
        {.first = kWhiteSilence, .whom = Everyone, .figure = "skill"},
        {.first = kOpenSky, .whom = Everyone, .figure = "resist"},

        {.first = kChainBreaker, .hits = 1},
        {.first = advanced(kFieldRepairs), .whom = Own, .fleets = 3, .figure = "ships"},
        {.first = kFieldRepairs, .whom = Self, .figure = "ships"},
        {.first = kGhostFleet, .hits = 1, .figure = "aim", .lasts = 4},
        {.first = kBodyguard, .whom = Others, .figure = "guard"},
        {.first = kCleanSlate, .whom = Everyone, .figure = "buffs"},
        {.first = advanced(kEscortOrder), .whom = Own, .fleets = 3, .figure = "shield", .lasts = 1},
        {.first = kEscortOrder, .whom = Own, .fleets = 2, .figure = "shield", .lasts = 1},
        {.first = advanced(kCrossfire), .whom = Enemies, .fleets = 3, .figure = "resist"},
        {.first = kCrossfire, .whom = Enemies, .fleets = 2, .figure = "resist"},

        {.first = kKeelCutter, .hits = 3, .how = BestOnBig},
        {.first = kWingClipper, .hits = 3, .how = BestOnSmall},
        {.first = kReactorShot, .hits = 3, .how = ThroughArmour},
        {.first = kRiposte, .whom = LastAttacker, .hits = 3},
        {.first = kDeadReckoning, .hits = 3, .how = Sure},
        {.first = kHarpoon, .last = kFullBattery, .hits = 3},
        {.first = advanced(kMedicDrones), .whom = Own, .fleets = 3, .figure = "ships"},
        {.first = kMedicDrones, .whom = Own, .fleets = 1, .figure = "ships"},
        {.first = kGuardianAngel, .whom = Others, .figure = "resist"},

        {.first = kBroodSwarm, .whom = Enemies, .fleets = 2, .hits = 2},
        {.first = kBroodTide, .whom = Enemies, .fleets = 2, .hits = 2},
        {.first = kAcidHail, .hits = 3},
        {.first = kAcidDeluge, .hits = 3},

        {.first = kBornAdmiral, .whom = Own, .figure = "attack"},
        {.first = kOldShieldmate, .whom = Own, .figure = "resist"},
        {.first = kWindReader, .whom = Own, .figure = "dodge"},
        {.first = kDrillmaster, .whom = Own, .figure = "aim"},
        {.first = kLightSleeper, .whom = Own, .figure = "first"},
        {.first = kBeamSavant, .whom = Own, .figure = "beam attack"},
        {.first = kRocketeer, .whom = Own, .figure = "missile attack"},
        {.first = kWingMother, .whom = Own, .figure = "fighter attack"},
        {.first = kGunFather, .whom = Own, .figure = "cannon attack"},
        {.first = kColdStare, .whom = Enemies, .figure = "attack"},
        {.first = kQuickLoader, .whom = Own, .figure = "reload"},
        {.first = kVoiceOfThunder, .whom = Own, .fleets = 2, .figure = "attack"},
        {.first = kSteadyHand, .whom = Own, .fleets = 2, .figure = "resist"},
        {.first = kLuckyStar, .whom = Own, .figure = "shield", .lasts = 1},
    };
    for (const WarSkillDeed& deed : kDeeds)
        for (const int same : {skill, skill - advanced(kPlainFire)})
            if (same >= deed.first && same <= deed.last)
                return deed;
    return kDeeds[0];
}
