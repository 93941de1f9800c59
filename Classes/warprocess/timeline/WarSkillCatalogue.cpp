/*
 * Turns one skill message into a skill entry of the script, with its times, targets, buffs and
 * shots. The casting is chosen first, from the rules or from a few special cases, and decides
 * which fleets are touched. Buffs go both into the skill's keyframes and onto the fleets' courses
 * in the field. packSkillShot does the whole job and returns the times that the time line goes on
 * with, while cookNewSkillActor alone serves skills that fire nothing or whose shots the caller
 * adds.
 */
#include "warprocess/timeline/WarSkillCatalogue.h"

namespace
{
using Kind = WarSkill::Kind;

constexpr float kSkillDelay = 0.2f; // message to name, and effect to first shot
constexpr float kNameTime = 1.0f;
constexpr float kEffectTime = 2.0f;
constexpr float kBuffTime = 0.5f;
constexpr float kBuffGap = 0.1f;
constexpr float kShipGap = 0.05f;

using On = WarSkillRule::On;
using Volley = WarSkillRule::Volley;

/// The fleets that show a skill, and those that it acts on.
struct Casting {
    Kind kind;
    On on;
};

/// A few skills look different by turn or by what the message says.
Casting castingOf(const WarSkillCatalogue::Call& call, bool hasTargets)
{
    constexpr Casting kBuffs{Kind::Buff, On::Buffs};
    const WarMessage& message = call.record.message;
    const int skill = call.data.skill;
    // A hit that destroys nothing. The two skills below then put a buff on fleets and don't aim at
    // the defender.
    const bool statesOnly = message.type == WarMessage::kHit && message.destroy == 0;

    if (isAny(skill, kGuardianAngel) && call.data.turnIndex == 0)
        return kBuffs;
    if ((skill == kIonTempest || skill == kHologramArmada) && statesOnly)
        return kBuffs;
    if (skill == kSoulDrinker && call.record.phase == ParseWarData::Phase::Healing)
        return {Kind::ShotHeal, On::User};
    // No row of the rules covers a leader's skill, so without this case it would show as a shot at
    // the defender, by the default row.
    if (isLeaderSkill(skill) &&
        (call.data.data1 == WarMessage::kListHead || call.data.data1 == WarMessage::kListEntry || hasTargets))
        return kBuffs;
    const WarSkillRule& rule = WarSkillRule::of(skill);
    return {rule.kind, rule.on};
}

/// A list ends where it names no fleet.
std::vector<WarSkillTarget> upToFirstGap(const std::vector<WarSkillTarget>& targets)
{
    auto isGap = [](const WarSkillTarget& target) { return target.fleet.position <= 0; };
    return {targets.begin(), std::find_if(targets.begin(), targets.end(), isGap)};
}
} // namespace

WarSkill& WarSkillCatalogue::cookNewSkillActor(const Call& call, const std::vector<WarSkillTarget>* targets)
{
    const Casting casting = castingOf(call, targets && !targets->empty());
    // The caller goes on working with this entry in place; the deque keeps it there when later
    // skills are added.
    WarSkill& skill = mScript.skills.emplace_back();
    skill.kind = casting.kind;
    skill.id = call.data.skill;
    skill.options = call.options;
    skill.turnIndex = call.data.turnIndex;
    skill.user = call.data.attacker;
    skill.birth = call.time + kSkillDelay;
    skill.releasesCamera = skill.id == kSoulDrinker && casting.kind == Kind::ShotHeal;

    const float duration = casting.on == On::Buffs ? kBuffTime : kEffectTime;
    // This sets skill.start, from which fileBuffs times its first keyframe, so it has to come
    // before the switch.
    invokeOn(skill, casting.on == On::Defender ? call.data.defender : skill.user, duration);
    switch (casting.on) {
    case On::State:
        beginLastingState(call);
        break;
    case On::EveryFleet:
        // At most five fleets a side come from the record, so both sides just fill the ten places
        // of a skill.
        aimAtTargets(skill, everyFleetOf(2));
        aimAtTargets(skill, everyFleetOf(1));
        break;
    case On::ListedFleets:
        if (targets)
            aimAtTargets(skill, upToFirstGap(*targets));
        break;
    case On::Buffs:
        fileBuffs(skill, call, targets);
        break;
    default:
        break;
    }
    return skill;
}

void WarSkillCatalogue::invokeOn(WarSkill& skill, const WarFleetKey& target, float duration)
{
    // Called at clock 10, a skill is born at 10.2, starts at 11.2 and dies at 13.2, or at 11.7 if
    // it files buffs.
    skill.target = target;
    skill.start = skill.birth + kNameTime;
    skill.death = skill.start + duration;
}

std::vector<WarSkillTarget> WarSkillCatalogue::everyFleetOf(int side) const
{
    std::vector<WarSkillTarget> fleets;
    for (const WarFleetEntry& fleet : mRecord.fleetsOf(side))
        fleets.push_back({{side, fleet.position}});
    return fleets;
}

void WarSkillCatalogue::aimAtTargets(WarSkill& skill, const std::vector<WarSkillTarget>& targets)
{
    for (const WarSkillTarget& target : targets) {
        WarFleetCourse* fleet = mField.getFleet(target.fleet);
        // A fleet that the field doesn't have takes none of the ten places.
        if (!fleet)
            continue;
        fleet->setBuff(skill.id, WarFleetCourse::kOn, 0);
        skill.addSkillTargetMore(target.fleet);
    }
}

void WarSkillCatalogue::beginLastingState(const Call& call)
{
    // The state begins at the time of the message and doesn't wait for the skill's name or effect.
    WarState& state = mScript.addState(call.data, call.time);
    state.amount = call.record.message.destroy;
    WarFleetCourse* user = mField.getFleet(call.data.attacker);
    if (call.data.skill == kOvercharge && user)
        user->adjustWeaponTimes(static_cast<int>(call.data.damage));
}

void WarSkillCatalogue::addEnableBuffWithTarget(WarSkill& skill, const WarBuffKeyframe& keyframe)
{
    WarFleetCourse* fleet = mField.getFleet(keyframe.fleet);
    if (!fleet)
        return;
    // Keyframe and course are set together, so what the skill shows and what the fleet carries
    // agree.
    skill.buffs.push_back(keyframe);
    fleet->setBuff(keyframe.buff, keyframe.enable, keyframe.time);
}

/// One fleet after the other gets the buff, a tenth of a second apart.
void WarSkillCatalogue::fileBuffs(WarSkill& skill, const Call& call, const std::vector<WarSkillTarget>* targets)
{
    const int id = skill.id;
    const int value = static_cast<int>(call.data.damage);
    const bool fromLeader = targets && isLeaderSkill(id) && call.data.data1 == WarMessage::kListHead;
    const bool protects = isAny(id, kBodyguard);
    const bool removes = isAny(id, kCleanSlate);
    const bool onListed = fromLeader || protects || removes || isAny(id, kEscortOrder, kGuardianAngel) || isShield(id);

    // Skills that name their fleets use the list, and a null list then leaves nobody. The others
    // reach the user's whole side. A removal takes the list whole, where the rest stop at the
    // first gap.
    std::vector<WarSkillTarget> listed;
    if (!onListed)
        listed = everyFleetOf(skill.user.side);
    else if (targets)
        listed = removes ? *targets : upToFirstGap(*targets);
    float time = skill.start;
    for (const WarSkillTarget& target : listed) {
        WarFleetKey fleet = target.fleet;
        if (fromLeader) // the leader's list says "mine" and "theirs"
            fleet.side = fleet.side == 2 ? otherSide(skill.user.side) : skill.user.side;
        addEnableBuffWithTarget(skill, {.time = time,
                                        .buff = removes ? target.buff : id,
                                        .value = fromLeader && target.value != 0 ? target.value : value,
                                        .enable = removes ? WarFleetCourse::kOff : WarFleetCourse::kOn,
                                        .fleet = fleet});
        // The step is taken for a skipped fleet too.
        time += kBuffGap;
    }
    if (protects) {
        // With three targets from 11.2 on, the last is at 11.4 and the protector follows at 11.45.
        const float last = listed.empty() ? 0 : time - kBuffGap;
        addEnableBuffWithTarget(skill, {last + kShipGap, id, value, WarFleetCourse::kOnAsEnchanter, skill.user});
    }
}

WarShot& WarSkillCatalogue::makeSkillShot(const WarSkill& skill, const Call& call)
{
    // The damage always comes with the last shot, fired by ship 0. Nine sends nine shots ahead,
    // one weapon delay apart. EachShip with 4 ships sends ships 0, 1 and 2 at 0, 0.05 and 0.10 and
    // the damage at 0.15. None sends the last shot alone.
    float time = skill.start + kSkillDelay;
    const Volley volley = WarSkillRule::of(skill.id).volley;
    if (volley == Volley::Nine) {
        for (int shot = 0; shot < 9; ++shot)
            time += mScript.addShot(call.data, 0, time, false).delay;
    }
    if (volley == Volley::EachShip) {
        const WarFleetCourse* fleet = mField.getFleet(call.data.attacker);
        const int ships = fleet ? fleet->getCountFleetViewAt(call.time) : 0;
        for (int ship = 0; ship < ships - 1; ++ship, time += kShipGap)
            mScript.addShot(call.data, ship, time, false);
    }
    return mScript.addShot(call.data, 0, time, true);
}

WarSkillCatalogue::Packed WarSkillCatalogue::packSkillShot(const Call& call)
{
    WarSkill& skill = cookNewSkillActor(call);
    // Nothing is fired here: the result counts from the start of the effect, and the next action
    // waits until just after its end.
    if (skill.isActiveSkillEffectOpt(WarSkill::kNoOwnShots))
        return {&skill, skill.start, skill.death + 0.02f};

    const WarShot& shot = makeSkillShot(skill, call);
    if (skill.shoots()) {
        // makeSkillShot adds the damage shot last, so the newest index is the right one. The skill
        // then lives until the number of that shot is gone.
        skill.linkedShot = static_cast<int>(mScript.shots.size()) - 1;
        skill.death = shot.death;
    }
    if (skill.isActiveSkillEffectOpt(WarSkill::kQuickNext))
        return {&skill, shot.hit, shot.hit + 0.05f};
    return {&skill, shot.hit, skill.id == kLastWord ? skill.death + 0.02f : skill.death};
}
