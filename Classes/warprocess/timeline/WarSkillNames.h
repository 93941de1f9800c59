#pragma once

/// Skills by their names in "vqdata_skill.table" and "vqdata_heroleader.table". The stronger form of one is
/// `advanced(...)`; where it goes by other rules it has a name of its own.
enum WarSkillId {
    kPlainFire = 0,
    kAimedSalvo = 11,
    kStaticStorm = 21,
    kDecoyFlares = 22,
    kJammedLocks = 23,
    kBoardingPods = 24,
    kColdRunning = 25,
    kOvercharge = 26,
    kBroadside = 41,
    kNeedleRain = 42,
    kHammerBlow = 43,
    kLastWord = 44,
    kFirestorm = 51,
    kMeteorCall = 52,
    kSwarmProtocol = 54,
    kSolarFlare = 55,
    kMirrorPlating = 61,
    kChaffCurtain = 62,
    kFlakScreen = 63,
    kAngledArmour = 64,
    kShieldWall = 65,
    kWhiteSilence = 67,
    kOpenSky = 68,
    kChainBreaker = 71,
    kFieldRepairs = 72,
    kGhostFleet = 73,
    kBodyguard = 74,
    kCleanSlate = 75,
    kEscortOrder = 76,
    kCrossfire = 77,
    kKeelCutter = 78,
    kWingClipper = 79,
    kReactorShot = 80,
    kRiposte = 81,
    kDeadReckoning = 82,
    kHarpoon = 83,
    kFullBattery = 84,
    kMedicDrones = 85,
    kGuardianAngel = 86,
    kIonTempest = 121,
    kHologramArmada = 122,
    kArmourRot = 131,
    kSoulDrinker = 171,
    kUntaught = 199, // no hero has it
    kBroodSwarm = 901,
    kAcidHail = 902,
    kBroodTide = 911,
    kAcidDeluge = 912,
    kFirstLeaderSkill = 3000,
    kBornAdmiral = 3001,
    kOldShieldmate = 3002,
    kWindReader = 3003,
    kDrillmaster = 3004,
    kLightSleeper = 3005,
    kBeamSavant = 3006,
    kRocketeer = 3007,
    kWingMother = 3008,
    kGunFather = 3009,
    kColdStare = 3010,
    kQuickLoader = 3162,
    kVoiceOfThunder = 3421,
    kSteadyHand = 3431,
    kLuckyStar = 3511,
    kLastLeaderSkill = 3999,
};

constexpr int advanced(WarSkillId skill)
{
    return skill + 100;
}
/// One of these skills, in either strength.
template <class... Skills> constexpr bool isAny(int skill, Skills... skills)
{
    return ((skill == skills || skill == advanced(skills)) || ...);
}
/// The leaders' shields, which go up just before the next action.
constexpr bool isShield(int skill)
{
    return skill == kVoiceOfThunder || skill == kSteadyHand;
}
constexpr bool isLeaderSkill(int skill)
{
    return skill >= kFirstLeaderSkill && skill <= kLastLeaderSkill;
}
