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

enum class Mode { AtDefender, OnUser, Lasting, EveryFleet, ListedFleets, Buff };

struct Row {
    int first;
    int last;
    Kind kind;
    Mode mode;
};

/// Skills with the same look twice, 100 apart, are the two strengths of one skill.
constexpr Row kActors[] = {
    {25, 26, Kind::Buff, Mode::Lasting},
    {125, 125, Kind::Buff, Mode::Lasting},
    {41, 44, Kind::ShotSpray, Mode::AtDefender},
    {141, 143, Kind::ShotSpray, Mode::AtDefender},
    {51, 55, Kind::ShotAllOne, Mode::AtDefender},
    {151, 155, Kind::ShotAllOne, Mode::AtDefender},
    {61, 65, Kind::Buff, Mode::Buff},
    {161, 165, Kind::Buff, Mode::Buff},
    {67, 68, Kind::ShotAllTarget, Mode::EveryFleet},
    {167, 168, Kind::ShotAllTarget, Mode::EveryFleet},
    {72, 72, Kind::ShotHeal, Mode::OnUser},
    {172, 172, Kind::ShotHeal, Mode::AtDefender},
    {74, 76, Kind::Buff, Mode::Buff},
    {174, 176, Kind::Buff, Mode::Buff},
    {77, 77, Kind::ShotAllTarget, Mode::ListedFleets},
    {177, 177, Kind::ShotAllTarget, Mode::ListedFleets},
    {78, 84, Kind::ShotSpray, Mode::AtDefender},
    {178, 184, Kind::ShotSpray, Mode::AtDefender},
    {85, 86, Kind::ShotHeal, Mode::AtDefender},
    {185, 186, Kind::ShotHeal, Mode::AtDefender},
    {901, 902, Kind::ShotSpray, Mode::AtDefender},
    {911, 912, Kind::ShotSpray, Mode::AtDefender},
};

bool isLeader(int skill)
{
    return skill >= 3000 && skill <= 3999;
}

/// A few skills look different by turn or by what the message says.
Row rowOf(const WarSkillCatalogue::Call& call, bool hasTargets)
{
    const WarMessage& message = call.record.message;
    const int skill = call.data.skill;
    const bool statesOnly = message.type == WarMessage::kHit && message.destroy == 0;

    if ((skill == 86 || skill == 186) && call.data.turnIndex == 0)
        return {skill, skill, Kind::Buff, Mode::Buff};
    if (skill == 121 && statesOnly)
        return {skill, skill, Kind::Buff, Mode::Buff};
    if (skill == 122)
        return statesOnly ? Row{skill, skill, Kind::Buff, Mode::Buff} : Row{skill, skill, Kind::Shot, Mode::OnUser};
    if (skill == 171 && call.record.phase == ParseWarData::Phase::Healing)
        return {skill, skill, Kind::ShotHeal, Mode::OnUser};
    if (isLeader(skill) && (call.data.data1 == 11 || call.data.data1 == 12 || hasTargets))
        return {skill, skill, Kind::Buff, Mode::Buff};
    for (const Row& row : kActors) {
        if (skill >= row.first && skill <= row.last)
            return row;
    }
    return {skill, skill, Kind::Shot, Mode::AtDefender};
}

/// A list ends where it names no fleet.
std::vector<WarSkillTarget> upToFirstGap(const std::vector<WarSkillTarget>& targets)
{
    auto isGap = [](const WarSkillTarget& target) { return target.fleet.position <= 0; };
    return {targets.begin(), std::find_if(targets.begin(), targets.end(), isGap)};
}

enum class Volley { DamageOnly, EachShip, Nine };

Volley volleyOf(int skill)
{
    if (skill == 41 || skill == 141 || (skill >= 78 && skill <= 83) || (skill >= 178 && skill <= 184))
        return Volley::DamageOnly;
    if ((skill >= 51 && skill <= 55) || (skill >= 151 && skill <= 155))
        return Volley::EachShip;
    for (int each : {11, 43, 84, 111, 143, 901, 902, 911, 912}) {
        if (skill == each)
            return Volley::EachShip;
    }
    return Volley::Nine;
}
} // namespace

WarSkill& WarSkillCatalogue::cookNewSkillActor(const Call& call, const std::vector<WarSkillTarget>* targets)
{
    const Row row = rowOf(call, targets && !targets->empty());
    WarSkill& skill = mScript.skills.emplace_back();
    skill.kind = row.kind;
    skill.id = call.data.skill;
    skill.options = call.options;
    skill.turnIndex = call.data.turnIndex;
    skill.user = call.data.attacker;
    skill.birth = call.time + kSkillDelay;
    skill.releasesCamera = skill.id == 171 && row.kind == Kind::ShotHeal;

    const float duration = row.mode == Mode::Buff ? kBuffTime : kEffectTime;
    invokeOn(skill, row.mode == Mode::AtDefender ? call.data.defender : skill.user, duration);
    switch (row.mode) {
    case Mode::Lasting:
        beginLastingState(call);
        break;
    case Mode::EveryFleet:
        aimAtTargets(skill, everyFleetOf(2));
        aimAtTargets(skill, everyFleetOf(1));
        break;
    case Mode::ListedFleets:
        if (targets)
            aimAtTargets(skill, upToFirstGap(*targets));
        break;
    case Mode::Buff:
        fileBuffs(skill, call, targets);
        break;
    default:
        break;
    }
    return skill;
}

void WarSkillCatalogue::invokeOn(WarSkill& skill, const WarFleetKey& target, float duration)
{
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
        if (!fleet)
            continue;
        fleet->setBuff(skill.id, WarFleetCourse::kOn, 0);
        skill.addSkillTargetMore(target.fleet);
    }
}

void WarSkillCatalogue::beginLastingState(const Call& call)
{
    WarState& state = mScript.addState(call.data, call.time);
    state.amount = call.record.message.destroy;
    WarFleetCourse* user = mField.getFleet(call.data.attacker);
    if (call.data.skill == 26 && user)
        user->adjustWeaponTimes(static_cast<int>(call.data.damage));
}

void WarSkillCatalogue::addEnableBuffWithTarget(WarSkill& skill, const WarBuffKeyframe& keyframe)
{
    WarFleetCourse* fleet = mField.getFleet(keyframe.fleet);
    if (!fleet)
        return;
    skill.buffs.push_back(keyframe);
    fleet->setBuff(keyframe.buff, keyframe.enable, keyframe.time);
}

/// One fleet after the other gets the buff, a tenth of a second apart.
void WarSkillCatalogue::fileBuffs(WarSkill& skill, const Call& call, const std::vector<WarSkillTarget>* targets)
{
    const int id = skill.id;
    const int value = static_cast<int>(call.data.damage);
    const bool fromLeader = targets && isLeader(id) && call.data.data1 == 11;
    const bool protects = id == 74 || id == 174;
    const bool removes = id == 75 || id == 175;
    const bool onListed =
        fromLeader || protects || removes || id == 76 || id == 176 || id == 86 || id == 186 || id == 3421 || id == 3431;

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
        time += kBuffGap;
    }
    if (protects) {
        const float last = listed.empty() ? 0 : time - kBuffGap;
        addEnableBuffWithTarget(skill, {last + kShipGap, id, value, WarFleetCourse::kOnAsEnchanter, skill.user});
    }
}

WarShot& WarSkillCatalogue::makeSkillShot(const WarSkill& skill, const Call& call)
{
    float time = skill.start + kSkillDelay;
    const Volley volley = volleyOf(skill.id);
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
    if (skill.isActiveSkillEffectOpt(WarSkill::kNoOwnShots))
        return {&skill, skill.start, skill.death + 0.02f};

    const WarShot& shot = makeSkillShot(skill, call);
    if (skill.shoots()) {
        skill.linkedShot = static_cast<int>(mScript.shots.size()) - 1;
        skill.death = shot.death;
    }
    if (skill.isActiveSkillEffectOpt(WarSkill::kQuickNext))
        return {&skill, shot.hit, shot.hit + 0.05f};
    return {&skill, shot.hit, skill.id == 44 ? skill.death + 0.02f : skill.death};
}
