/*
 * Checks how a recorded battle becomes a timed script of skills, shots, states and flow effects,
 * and what that leaves in the fleets' courses. Small helpers build messages, battle() wraps them
 * into a record, and Field supplies the fleets and weapon times. The table of turns compares the
 * whole script as one line of text from describe(). Other tests read the Field's courses
 * afterwards, because building a script also writes ship counts and buffs into them.
 */
#include "warprocess/timeline/WarTimeline.h"
#include "engine/services/Log.h"
#include "warprocess/timeline/WarSkillRules.h"

#include <gtest/gtest.h>

namespace
{
/// Two fleets a side at 11 and 12, ten ships and three pictures each; weapon n flies n tenths of a second.
class Field : public WarField
{
public:
    Field()
    {
        for (int side : {1, 2}) {
            for (int slot : {0, 1}) {
                WarFleetCourse& fleet = fleets[{side, 11 + slot}];
                fleet.setFleetSlotId(slot);
                fleet.seFleetNum(10);
                fleet.setImageCount(3);
            }
        }
    }
    WarFleetCourse* getFleet(const WarFleetKey& key) override
    {
        auto found = fleets.find(key);
        // A position without a fleet gives null, which a message from 25 relies on: it must add
        // nothing to the script.
        return found == fleets.end() ? nullptr : &found->second;
    }
    WarShotTimes getShotTimes(int weaponId) const override { return {weaponId / 10.0f, 0.1f}; }
    float getFlowEffectTime(int) const override { return 1.0f; }

    std::map<WarFleetKey, WarFleetCourse> fleets;
};

WarMessage fire(int weapon = 4)
{
    // The plain case: side 1 fires from 11 at 11 on the other side and destroys one ship.
    return {
        .type = 1, .attackSide = 1, .attackId = 11, .defenceId = 11, .destroy = 1, .damage = 100, .weaponId = weapon};
}

// For some skills the last two arguments are not damage and losses: a bodyguard carries two
// positions there, and a cleared buff its number.
WarMessage use(int skill, int type = 1, int64_t damage = 100, int destroy = 0)
{
    WarMessage message = fire();
    message.skill = skill;
    message.type = type;
    message.damage = damage;
    message.destroy = destroy;
    return message;
}

WarMessage by(int side, WarMessage message)
{
    message.attackSide = side;
    return message;
}

WarMessage from(int position, WarMessage message)
{
    message.attackId = position;
    return message;
}

// Makes an entry of a leader's list. The head goes into data1 and the side into data2, which stays
// 0 for the entry that opens the list; the position replaces the attacker's.
WarMessage listed(int head, WarMessage message, int side = 0, int position = 11)
{
    message.data1 = head;
    message.data2 = side;
    message.attackId = position;
    return message;
}

/// The battle as it is shown, from turn 1 on: "!" is the shot with the result, "+" ships that come back. What reaches
/// another fleet than the enemy's first names it.
std::string describe(const WarScript& script)
{
    const auto on = [](const WarFleetKey& fleet) {
        return fleet == WarFleetKey{2, 11} ? " " : format("@%d:%d ", fleet.side, fleet.position);
    };
    std::string text;
    for (const WarSkill& skill : script.skills)
        text += format("skill%d %.2f-%.2f", skill.id, skill.birth, skill.death) + on(skill.target);
    for (const WarShot& shot : script.shots) {
        // The kind's number picks the mark, so the entries must keep the order of the enumeration,
        // and a new kind needs a mark here. The first one depends on the shot, which is why the
        // array is built anew each time.
        const char* mark[] = {shot.data.carriesDamage ? "!" : "", "#", "+", "x", "*"};
        text += format("%.2f>%.2f%s", shot.birth, shot.hit, mark[static_cast<int>(shot.kind)]) + on(shot.data.defender);
    }
    for (const WarState& state : script.states)
        text +=
            format("state%d %.2f r%d-%d", state.code, state.start, state.firstRound, static_cast<int>(state.endRound)) +
            on(state.target);
    for (const WarFlowEffect& effect : script.flowEffects)
        text += format("flow %.2f", effect.start) + on(effect.target);
    return text + format("end %.2f", script.closeBattle);
}

using Messages = std::vector<WarMessage>;

WarRecord battle(const std::vector<Messages>& turns)
{
    WarRecord record;
    for (int side : {1, 2})
        record.fleets[side - 1] = {{.slot = 0, .position = 11, .number = 10},
                                   {.slot = 1, .position = 12, .number = 10}};
    for (const Messages& messages : turns) {
        // Each turn lists both fleets with ten ships, whatever its messages destroy. No fleet is
        // lost unless a test changes these lists.
        const std::vector<WarTurnFleet> alive = {{11, 10}, {12, 10}};
        record.turns.push_back({{alive, alive}, messages});
    }
    return record;
}

/// The opening turn is empty and ends at 0.6, where turn 1 begins.
std::string turnOf(const Messages& messages)
{
    // Each call needs a new Field, since a build leaves hits and buffs in the courses and a later
    // one would start from them.
    Field field;
    return describe(WarTimeline::build(field, battle({{}, messages}), false));
}

struct TurnCase {
    // Becomes part of the test's name, so it must be unique and hold only letters, digits or
    // underscores.
    const char* what;
    Messages messages;
    const char* shown;
};

class WarTimelineTurns : public testing::TestWithParam<TurnCase>
{
};

TEST_P(WarTimelineTurns, ShowEachThingAtItsTime)
{
    // For a single fire(), the turn begins at 0.6 and three shots, one for each picture, leave at
    // 0.80, 0.90 and 1.00. Weapon 4 flies 0.4 s, the last shot carries the result, and the battle
    // closes with its hit at 1.40. For skill 51 the name shows at 0.80, the effect at 1.80, and
    // the first shot leaves at 2.00. The text is compared exactly, so a shift of a hundredth fails
    // the row.
    EXPECT_EQ(turnOf(GetParam().messages), GetParam().shown);
}

// A skill's name shows 0.2 s after its message and its effect a second later; its shots leave 0.2 s after that.
const TurnCase kTurns[] = {
    {"AShortFlightIsWaitedFor", {fire()}, "0.80>1.20 0.90>1.30 1.00>1.40! end 1.40"},
    {"TheNextFleetFiresWhileALongFlightLands", {fire(12)}, "0.80>2.00 0.90>2.10 1.00>2.20! end 1.40"},
    {"ATurnWithoutActionStillLetsTheFleetsMove", {}, "end 1.10"},
    {"FireAfterASkillWithShotsWaitsASecond",
     {use(51), fire()},
     "skill51 0.80-3.50 2.00>2.40 2.05>2.45 2.10>2.50! 3.75>4.15 3.85>4.25 3.95>4.35! end 4.35"},
    {"ASkillGoesOnShipByShip",
     {use(51), use(51)},
     "skill51 0.80-3.40 2.00>2.40 2.05>2.45 2.10>2.50! 2.00>2.40 2.00>2.40 2.55>2.65# end 2.70"},
    {"AVolleySkillFiresAgain",
     {use(42), use(42)},
     "skill42 0.80-5.00 2.00>2.40 2.10>2.50 2.20>2.60 2.30>2.70 2.40>2.80 2.50>2.90 2.60>3.00 2.70>3.10 2.80>3.20 "
     "2.90>3.30! "
     "3.35>3.75 3.45>3.85 3.55>3.95! end 4.00"},
    {"APhasedSkillShowsWithItsFirstHitAndTheClockStandsForTheOthers",
     {use(41, 3, 1), use(41), use(41), use(41), use(41, 3, 2)},
     "skill41 0.80-3.40 2.00>2.40! 2.00>2.40! 2.05>2.45! end 3.40"},
    {"APhasedSkillThatStartsAgainPausesASecond",
     {use(141, 3, 1), use(141), use(141, 3, 2), use(141, 3, 1), use(141)},
     "skill141 0.80-3.40 2.00>2.40! 3.00>3.40! end 3.40"},
    {"ABodyguardDoesNotPartAPhasedSkillFromItsHit",
     {use(51), use(41, 3, 1), use(74), use(41)},
     "skill51 0.80-3.50 skill41 2.75-5.35 2.00>2.40 2.05>2.45 2.10>2.50! 3.95>4.35! end 5.35"},
    {"ARepeatedHitAddsAShot",
     {use(902), use(902)},
     "skill902 0.80-3.50 2.00>2.40 2.05>2.45 2.10>2.50! 2.00>2.40! end 3.50"},
    {"ARepairGivesShipsBackAndTheNextFleetPauses",
     {use(72, 1, 3, 3), fire()},
     "skill72 0.80-3.80@1:11 3.80>3.90+@1:11 5.50>5.90 5.60>6.00 5.70>6.10! end 6.10"},
    {"AStrongerRepairDoesTheSame",
     {use(172, 1, 3, 3), fire()},
     "skill172 0.80-3.80@1:11 3.80>3.90+@1:11 5.50>5.90 5.60>6.00 5.70>6.10! end 6.10"},
    {"ARepairOutsideOfItsPhaseIsPlainFire", {use(85)}, "0.80>1.20 0.90>1.30 1.00>1.40! end 1.40"},
    {"ADrainHitsAgain",
     {use(144), use(144)},
     "skill144 0.80-4.30 2.00>2.40 2.10>2.50 2.20>2.60 2.30>2.70 2.40>2.80 2.50>2.90 2.60>3.00 2.70>3.10 2.80>3.20 "
     "2.90>3.30! "
     "4.70>4.80# end 4.72"},
    {"TwoFleetsDrainOneAfterTheOther",
     {use(144), from(12, use(144))},
     "skill144 0.80-4.30 skill144 4.90-8.40 2.00>2.40 2.10>2.50 2.20>2.60 2.30>2.70 2.40>2.80 2.50>2.90 2.60>3.00 "
     "2.70>3.10 2.80>3.20 2.90>3.30! "
     "6.10>6.50 6.20>6.60 6.30>6.70 6.40>6.80 6.50>6.90 6.60>7.00 6.70>7.10 6.80>7.20 6.90>7.30 7.00>7.40! end 8.80"},
    {"ADrainHealsItsUserFirst",
     {use(171, 1, 5, 2), use(171, 3, 1), use(171)},
     "skill171 0.80-6.35@1:11 3.80>3.90+@1:11 4.70>5.10 4.80>5.20 4.90>5.30! end 5.35"},
    {"AStateLastsForTheRoundsOfTheNextMessage",
     {use(173), use(173, 1, 3)},
     "skill173 0.80-4.30 2.00>2.40 2.10>2.50 2.20>2.60 2.30>2.70 2.40>2.80 2.50>2.90 2.60>3.00 2.70>3.10 2.80>3.20 "
     "2.90>3.30! "
     "state173 4.30 r1-4 end 4.30"},
    {"AStateThatFailsShowsOnItsUser", {use(73, 2, 1)}, "0.60>0.70x@1:11 end 1.25"},
    {"AWeakeningAddsItsStateOnce",
     {use(131, 1, 0), use(131, 1, 0), use(131, 1, 0)},
     "skill131 0.80-4.30 2.00>2.40 2.10>2.50 2.20>2.60 2.30>2.70 2.40>2.80 2.50>2.90 2.60>3.00 2.70>3.10 2.80>3.20 "
     "2.90>3.30! "
     "state131 4.30 r1-51 end 6.60"},
    {"AGroupOfBuffsIsOneSkill",
     {use(76, 3), use(76, 3), fire()},
     "skill76 0.80-2.30@1:11 2.60>3.00 2.70>3.10 2.80>3.20! end 3.20"},
    {"SomeoneWithoutAFleetDoesNothing", {from(25, fire())}, "end 1.10"},
    {"AnotherSideEndsAChain",
     {use(51), by(2, use(51))},
     "skill51 0.80-3.50 skill51 2.75-5.45@1:11 2.00>2.40 2.05>2.45 2.10>2.50! 3.95>4.35@1:11 4.00>4.40@1:11 "
     "4.05>4.45!@1:11 end 4.50"},
};

INSTANTIATE_TEST_SUITE_P(All, WarTimelineTurns, testing::ValuesIn(kTurns), [](auto& info) { return info.param.what; });

TEST(WarTimeline, OpeningBuffsDelayTheFirstTurnOrWaitForEachOther)
{
    const WarRecord record = battle({{use(61), use(62), use(63)}, {}});
    Field field;
    WarScript script = WarTimeline::build(field, record, false);
    // Three buffs put the first turn at 1.0 instead of the 0.6 after an empty opening.
    EXPECT_FLOAT_EQ(script.roundStarts[1], 0.1f + 3 * 0.2f + 0.3f);

    // The first build has already written its buffs into the other Field, so the waiting variant
    // gets its own.
    Field waiting;
    script = WarTimeline::build(waiting, record, true);
    EXPECT_FLOAT_EQ(script.skills[1].birth, script.skills[0].death + 0.2f);
    // A record without turns still gives a script of 2.1 s.
    EXPECT_FLOAT_EQ(WarTimeline::build(field, battle({}), false).duration, 2.1f);
}

TEST(WarTimeline, BuffsReachTheFleetsTheyAreMeantFor)
{
    // Lists each buff as fleet, buff, value and time. The time counts from the start of its skill,
    // so the expected text doesn't depend on where the skill lies in the battle.
    auto buffsOf = [](const Messages& opening, const Messages& turn = {}) {
        Field field;
        std::string text;
        for (const WarSkill& skill : WarTimeline::build(field, battle({opening, turn}), false).skills) {
            for (const WarBuffKeyframe& buff : skill.buffs)
                text += format("%d:%d %d=%d@%.2f ", buff.fleet.side, buff.fleet.position, buff.buff, buff.enable,
                               buff.time - skill.start);
        }
        return text;
    };
    EXPECT_EQ(buffsOf({use(61)}), "1:11 61=1@0.00 1:12 61=1@0.10 ");
    EXPECT_EQ(buffsOf({use(74), use(74)}), "1:11 74=1@0.00 1:11 74=1@0.10 1:11 74=2@0.15 ");
    // The damage field names the buff to take off, and the last argument decides whose: 0 clears
    // 61 from the user's own fleet, 1 clears 62 from the enemy's.
    EXPECT_EQ(buffsOf({}, {use(75, 3, 61), use(75, 3, 62, 1)}), "1:11 61=0@0.00 2:11 62=0@0.10 ");
    WarMessage nobody = use(86);
    // Without a defender the second message closes the list, so the third adds no buff although it
    // names a fleet.
    nobody.defenceId = 0;
    EXPECT_EQ(buffsOf({use(86), nobody, use(86)}), "1:11 86=1@0.00 ") << "a list ends where it names no fleet";
    // A leader's list says "mine" (1) and "theirs" (2).
    EXPECT_EQ(buffsOf({by(2, listed(11, use(3511))), listed(12, use(3511), 2, 12), listed(12, use(3511), 1, 11)}),
              "1:12 3511=1@0.00 2:11 3511=1@0.10 ");
}

TEST(WarTimeline, AHitUsesTheLeadersGuardUpAlsoWhenItDestroysNothing)
{
    // A hit that destroys one ship or none uses the guard up; only a negative count leaves it on.
    // It is read at 100 s, long after the hit.
    for (const int destroy : {1, 0, -1}) {
        Field field;
        WarFleetCourse& target = field.fleets[{2, 11}];
        target.setBuff(3511, WarFleetCourse::kOn, 0);
        WarMessage hit = fire();
        hit.destroy = destroy;
        WarTimeline::build(field, battle({{}, {hit}}), false);
        EXPECT_EQ(target.isActiveBuff(3511, 100) == WarFleetCourse::kOn, destroy < 0) << destroy;
    }
}

TEST(WarTimeline, ABodyguardIsMarkedAsSuchBesideTheFleetItGuards)
{
    constexpr int kGuarded = 11, kGuard = 12;
    Field field;
    // The guard's position travels as damage and the guarded one's as destroyed ships. Both are
    // fleets of the side that uses the skill.
    WarTimeline::build(field, battle({{}, {use(74, 3, kGuard, kGuarded)}}), false);
    // The extra parentheses keep the macro from splitting its argument at the comma inside the
    // braces.
    EXPECT_EQ((field.fleets[{1, kGuarded}].isActiveBuff(74, 100)), WarFleetCourse::kOn);
    EXPECT_EQ((field.fleets[{1, kGuard}].isActiveBuff(74, 100)), WarFleetCourse::kOnAsEnchanter);
}

TEST(WarTimeline, ShieldsGoUpJustBeforeTheNextNewAction)
{
    const WarMessage shield = use(3421, 3), action = use(51), next = use(52);
    std::string order;
    // A single turn without fleet lists. The second 51 continues the first, so both shields wait
    // behind it and go up before 52, the first action that is new.
    const auto turns = parseWarData({{{}, {action, shield, action, shield, next}}});
    for (const ParseWarData& entry : turns[0])
        order += format("%d ", entry.message.skill);
    EXPECT_EQ(order, "51 51 3421 3421 52 ");
}

TEST(WarTimeline, AFleetIsLostWhenItsTurnNoLongerListsIt)
{
    WarRecord record = battle({{}, {fire(), fire()}});
    // Being listed with no ships counts as lost too. The order is turned round as well, so fleets
    // have to be matched by position and not by their place in the list.
    record.turns[1].fleets[1] = {{12, 10}, {11, 0}};
    Field field;
    const WarScript script = WarTimeline::build(field, record, false);
    const WarFleetCourse& target = field.fleets[{2, 11}];
    // The fleet goes when the last shot dies, not when it hits, while its count already drops at
    // the hit: two hits of one ship each leave 9 just before it and 8 from that moment on.
    EXPECT_FLOAT_EQ(target.getWarTimeEliminateFleet(), script.shots.back().death);
    EXPECT_EQ(target.getCountFleetAt(script.shots.back().hit - 0.01f), 9);
    EXPECT_EQ(target.getCountFleetAt(script.shots.back().hit), 8);
    // A negative time means that the fleet is not lost.
    EXPECT_LT((field.fleets[{2, 12}].getWarTimeEliminateFleet()), 0);
}

TEST(WarFleetCourse, CountsAndBuffsFollowTheirKeyframes)
{
    WarFleetCourse fleet;
    fleet.seFleetNum(12);
    fleet.setImageCount(5);
    fleet.setWarTimeDestoryFleet(3.0f, 4);
    fleet.setWarTimeDestoryFleet(5.0f, 10);
    fleet.setWarTimeDestoryFleet(6.0f, -3);
    // The count is held at zero at each step: 12 - 4 is 8, minus 10 is 0, and the 3 that come back
    // make 3. Summing first would give 1.
    const std::pair<float, int> counts[] = {{2.9f, 12}, {3.0f, 8}, {5.0f, 0}, {6.0f, 3}};
    for (auto [time, count] : counts)
        EXPECT_EQ(fleet.getCountFleetAt(time), count) << time;
    // 3 of 12 ships are a quarter of five pictures, 1.25, shown as 2. A course without ships shows
    // none and must not divide by its zero count.
    EXPECT_EQ(fleet.getCountFleetViewAt(6.0f), 2);
    EXPECT_EQ(WarFleetCourse().getCountFleetViewAt(0), 0);

    fleet.setBuff(61, 1, 4.0f);
    fleet.setBuff(61, 0, 9.0f);
    // Unlike a count, a buff changes only after its keyframe: at 4.0 there is no value yet, which
    // reads as -1, and at 9.0 it is still on.
    const std::pair<float, int> values[] = {{4.0f, -1}, {4.1f, 1}, {9.0f, 1}, {9.1f, 0}};
    for (auto [time, value] : values)
        EXPECT_EQ(fleet.isActiveBuff(61, time), value) << time;
}
} // namespace

TEST(WarSkillRules, EverySkillHasARuleOfItsOwn)
{
    // A skill that gets the very same rule object as plain fire has none of its own. Collecting
    // the numbers makes a failure name all such skills at once.
    std::string plain;
    for (const int skill :
         {kAimedSalvo,  kStaticStorm,   kBoardingPods, kColdRunning,    kOvercharge,    kBroadside,   kNeedleRain,
          kHammerBlow,  kLastWord,      kFirestorm,    kMeteorCall,     kSwarmProtocol, kSolarFlare,  kMirrorPlating,
          kShieldWall,  kWhiteSilence,  kOpenSky,      kFieldRepairs,   kGhostFleet,    kBodyguard,   kCleanSlate,
          kEscortOrder, kCrossfire,     kKeelCutter,   kWingClipper,    kReactorShot,   kHarpoon,     kFullBattery,
          kMedicDrones, kGuardianAngel, kIonTempest,   kHologramArmada, kArmourRot,     kSoulDrinker, kUntaught,
          kBroodSwarm,  kAcidHail,      kBroodTide,    kAcidDeluge})
        if (&WarSkillRule::of(skill) == &WarSkillRule::of(kPlainFire))
            plain += std::to_string(skill) + " ";
    EXPECT_EQ(plain, "");
}
