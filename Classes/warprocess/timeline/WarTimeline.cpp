#include "warprocess/timeline/WarTimeline.h"

#include "engine/services/Log.h"
#include "warprocess/timeline/WarPlaces.h"

#include <utility>

namespace
{
constexpr float kClockStart = 0.1f;
constexpr float kAfterLastTurn = 2.0f;
constexpr float TIME_ADD_DELAY_AFTER_BUFFROUND = 0.3f;
constexpr float TIME_SHOT_END_BASIC_ADJUST = -0.8f; // the next fleet fires while the last shots land
constexpr float kAfterReturning = 0.6f;
constexpr float kAfterSkillShot = 1.0f;

bool isOneOf(int skill, std::initializer_list<int> skills)
{
    return std::find(skills.begin(), skills.end(), skill) != skills.end();
}

bool isBetween(int skill, int first, int last)
{
    return skill >= first && skill <= last;
}

struct Category {
    int number;
    int options;
};

Category categoryOf(int skill)
{
    if (isBetween(skill, 51, 55) || isBetween(skill, 152, 155))
        return {1, WarSkill::kQuickNext};
    if (isOneOf(skill, {24, 124, 901, 911}))
        return {2, 0};
    if (isOneOf(skill, {42, 43, 142, 143}))
        return {2, WarSkill::kQuickNext};
    if (isOneOf(skill, {44, 144, 171}))
        return {4, 0};
    if (isOneOf(skill, {72, 85, 86, 172, 185, 186}))
        return {4, WarSkill::kNoOwnShots};
    if (isOneOf(skill, {73, 173}))
        return {5, 0};
    if (isOneOf(skill, {21, 121, 131}))
        return {6, 0};
    return {3, 0};
}

/// The same skill again right after itself goes on instead of starting anew.
bool chainsSameSkill(int skill)
{
    return isBetween(skill, 42, 44) || isBetween(skill, 142, 144) || isBetween(skill, 51, 55) ||
           isBetween(skill, 152, 155) || isOneOf(skill, {21, 75, 121, 124, 131, 172, 175, 185, 186, 901, 911});
}

bool chainsRepeatedHits(int skill)
{
    return isBetween(skill, 78, 84) || isBetween(skill, 180, 184) || isOneOf(skill, {41, 141, 178, 199, 902, 912});
}

/// Buffs come as phases that are shown.
bool isLastingBuff(int skill)
{
    return isOneOf(skill, {74, 75, 76, 174, 175, 176, 3421, 3431});
}

/// A hit of a lasting buff, and a repair outside of its phase, is plain fire.
int skillShown(const ParseWarData& record)
{
    const int skill = record.message.skill;
    if (record.message.type == WarMessage::kPhase)
        return skill;
    if (isOneOf(skill, {75, 175, 76, 176}) || (isOneOf(skill, {85, 185}) && record.phase == ParseWarData::Phase::Stray))
        return 0;
    return skill;
}

VeskWarEntityShotData shotData(const ParseWarData& record, int turnIndex, size_t messageIndex)
{
    const WarMessage& message = record.message;
    VeskWarEntityShotData data;
    data.attacker = {message.attackSide, message.attackId};
    data.defender = {otherSide(message.attackSide), message.defenceId};
    data.damage = message.damage;
    data.skill = skillShown(record);
    data.weaponId = message.weaponId;
    data.weaponType = message.weaponType;
    data.turnIndex = turnIndex;
    data.messageIndex = static_cast<int>(messageIndex);
    data.turns = message.turn;
    data.data1 = message.data1;
    data.miss = message.type == WarMessage::kMiss;
    if (data.skill == 72)
        data.defender = data.attacker;
    else if (isOneOf(data.skill, {85, 86, 172, 185, 186}))
        data.defender.side = message.attackSide;
    return data;
}
} // namespace

WarScript WarTimeline::build(WarField& field, const WarRecord& record, bool openingBuffsWait)
{
    WarTimeline timeline(field, record, openingBuffsWait);
    timeline.run();
    return std::move(timeline.mScript);
}

WarTimeline::WarTimeline(WarField& field, const WarRecord& record, bool openingBuffsWait)
    : mField(field), mRecord(record), mOpeningBuffsWait(openingBuffsWait), mScript(field),
      mCatalogue(field, record, mScript), mClock(kClockStart)
{
}

void WarTimeline::run()
{
    const auto turns = parseWarData(mRecord.turns);
    for (size_t index = 0; index < turns.size(); ++index)
        runTurn(static_cast<int>(index), turns[index]);
    mScript.duration = mClock + kAfterLastTurn;
}

void WarTimeline::runTurn(int index, const Turn& turn)
{
    const float previousEnd = mScript.closeBattle;
    mCounts.clear();
    if (index > 0) {
        readTurnFleets(mRecord.turns[index]);
        if (std::exchange(mAfterBuffRound, false))
            mClock += TIME_ADD_DELAY_AFTER_BUFFROUND;
    }
    if (index < WarScript::kMostRounds)
        mScript.roundStarts.push_back(mClock);

    mTurnStart = mClock;
    mPreviousSide = mPreviousSkill = mPreviousAttacker = -1;
    mSameSkillChain = mRepeatHitChain = mContinued = false;
    mLastSkill = nullptr;
    mLastState = nullptr;
    for (size_t message = 0; message < turn.size();) {
        const size_t consumed = runMessage(index, turn, message);
        for (const size_t end = message + consumed; message < end; ++message) {
            mBefore[1] = mBefore[0];
            mBefore[0] = &turn[message];
        }
    }
    if (mClock - previousEnd < WarPlaces::POS_DISTANCE_DELTA_SEC) // the fleets need the time to move on
        mClock += WarPlaces::POS_DISTANCE_DELTA_SEC;
    mScript.closeBattle = mClock;
}

void WarTimeline::readTurnFleets(const WarTurn& turn)
{
    for (int side : {1, 2}) {
        for (const WarTurnFleet& listed : turn.fleetsOf(side)) {
            const WarFleetKey key{side, listed.position};
            mCounts.emplace(key, listed.number);
            WarFleetCourse* fleet = listed.stealth ? mField.getFleet(key) : nullptr;
            if (fleet)
                fleet->setStealthUntil(mClock);
        }
    }
}

bool WarTimeline::isShown(const ParseWarData& record) const
{
    const WarMessage& message = record.message;
    if (message.type == WarMessage::kPhase && !isLastingBuff(message.skill))
        return false;
    return message.data1 != 12 || record.isShield();
}

/// Returns how many messages it took.
size_t WarTimeline::runMessage(int turnIndex, const Turn& turn, size_t index)
{
    const ParseWarData& record = turn[index];
    if (!isShown(record))
        return 1;

    Action action{turn, index, record, shotData(record, turnIndex, index)};
    action.destroy = record.message.destroy;
    if (action.data.skill != 0) {
        const Category category = categoryOf(action.data.skill);
        action.category = category.number;
        action.options = category.options;
    }
    if (!record.isProtection() && record.message.attackSide != mPreviousSide)
        mSameSkillChain = mRepeatHitChain = false;
    if (action.category != 4 && std::exchange(mGap, false))
        mClock += kAfterReturning;

    WarFleetKey actor = action.data.attacker;
    if (action.isProtectionPhase())
        actor.position = static_cast<int>(record.message.damage);
    action.fleet = mField.getFleet(actor);
    if (!action.fleet)
        return 1;

    action.nextClock = mClock;
    if (turnIndex == 0)
        openingSkill(action);
    else
        show(action);
    finish(action);
    return action.consumed;
}

void WarTimeline::show(Action& action)
{
    switch (action.category) {
    case 0:
        return plainFire(action);
    case 1:
        return shipByShip(action);
    case 2:
        return volleys(action);
    case 3:
        return general(action);
    case 4:
        return returning(action);
    case 5:
        return states(action);
    case 6:
        return weakenings(action);
    }
}

void WarTimeline::finish(Action& action)
{
    const int skill = action.data.skill;
    if (!action.record.isProtection()) {
        mSameSkillChain = chainsSameSkill(skill);
        mRepeatHitChain = chainsRepeatedHits(skill);
    }
    if (!mContinued)
        moveHero(action);
    if (action.data.turnIndex > 0 && !action.sparesFleet && !isLastingBuff(skill))
        loseShips(action);
    if (!action.isProtectionPhase()) {
        mPreviousSide = action.data.attacker.side;
        mPreviousSkill = skill;
        mClock = std::max(mClock, action.nextClock);
    }
}

void WarTimeline::moveHero(const Action& action)
{
    const int side = action.data.attacker.side;
    const int slot = action.fleet->getFleetSlotId();
    const float end = mClock < action.actionEnd ? action.actionEnd : mClock + 1.0f;
    mScript.heroes.push_back({side, slot, mClock, true, action.data.skill});
    mScript.heroes.push_back({side, slot, end, false, 0});
}

void WarTimeline::loseShips(const Action& action)
{
    WarFleetCourse* target = mField.getFleet(action.data.defender);
    if (!target)
        return;
    auto left = mCounts.find(action.data.defender);
    if (left == mCounts.end() || left->second == 0) {
        target->setRoundDestoryAll(action.data.turnIndex);
        target->setWarTimeEliminateFleet(action.endTime);
    }
    if (action.destroy != 0)
        target->setWarTimeDestoryFleet(action.actionEnd, action.destroy);
    // Any hit uses the buff up, also one that destroys no ship.
    if (action.destroy >= 0 && target->isActiveBuff(3511, action.actionEnd) == WarFleetCourse::kOn)
        target->setBuff(3511, WarFleetCourse::kOff, action.actionEnd);
}

std::vector<WarSkillTarget> WarTimeline::openingTargets(Action& action) const
{
    const int skill = action.data.skill;
    const WarMessage& head = action.record.message;
    std::vector<WarSkillTarget> targets;
    auto add = [&](const WarFleetKey& fleet, int value) {
        if (targets.size() < WarSkillCatalogue::kMostTargets)
            targets.push_back({fleet, 0, value});
    };

    if (head.data1 == 11) {
        for (size_t next = action.index + 1; next < action.turn.size(); ++next) {
            const WarMessage& entry = action.turn[next].message;
            if (entry.data1 != 12)
                break;
            add({entry.data2, entry.attackId}, static_cast<int>(entry.damage));
        }
    } else if (isOneOf(skill, {74, 174, 86, 186, 77, 177})) {
        const bool onOthers = skill == 77 || skill == 177;
        size_t next = action.index;
        for (; next < action.turn.size(); ++next) {
            const WarMessage& entry = action.turn[next].message;
            if (entry.skill != skill || entry.type != WarMessage::kHit)
                break;
            add({onOthers ? otherSide(entry.attackSide) : entry.attackSide, entry.defenceId}, 0);
        }
        action.consumed = std::max<size_t>(1, next - action.index);
    }
    return targets;
}

void WarTimeline::openingSkill(Action& action)
{
    if (action.data.skill == 0)
        return;
    const auto targets = openingTargets(action);
    WarSkill& skill = mCatalogue.cookNewSkillActor(action.call(mClock), &targets);
    if (isOneOf(skill.id, {67, 68, 77, 167, 168, 177})) {
        WarShot& beam = mScript.addShot(action.data, 0, skill.start, true);
        beam.kind = WarShot::Kind::SkillBeam;
        skill.iconTime = beam.death;
    }
    action.actionEnd = mOpeningBuffsWait ? skill.death - 0.01f : mClock + 0.2f;
    action.nextClock = mOpeningBuffsWait ? skill.death : mClock + 0.2f;
    mAfterBuffRound = true;
}

WarShot& WarTimeline::fullVolley(const Action& action, float birth)
{
    return mScript.addVolley(action.data, action.fleet->getCountFleetViewAt(mClock), birth);
}

void WarTimeline::plainFire(Action& action)
{
    if (mLastSkill)
        mClock += kAfterSkillShot;
    const WarShot& last = fullVolley(action, mClock + kShotDelay);
    action.actionEnd = last.hit;
    action.endTime = last.death;
    const float early = last.hit + TIME_SHOT_END_BASIC_ADJUST;
    action.nextClock = early < last.birth ? last.hit : early;
    mLastSkill = nullptr;
    mLastState = nullptr;
}

/// Shows the skill with its shots; the rules then adapt the times they differ in.
WarSkillCatalogue::Packed WarTimeline::useSkill(Action& action)
{
    const auto packed = mCatalogue.packSkillShot(action.call(mClock));
    mLastSkillStart = packed.skill->start;
    action.actionEnd = packed.hit;
    action.endTime = action.nextClock = packed.next;
    return packed;
}

void WarTimeline::rememberShot(const WarSkillCatalogue::Packed& packed)
{
    if (packed.skill->shoots())
        mLastSkill = packed.skill;
}

void WarTimeline::holdLastSkill(float death)
{
    if (mLastSkill)
        mLastSkill->death = death;
}

void WarTimeline::shipByShip(Action& action)
{
    if (!continues(action))
        return rememberShot(useSkill(action));

    mLastSkillStart += 0.2f;
    float birth = mLastSkillStart;
    const int further = (action.fleet->getCountFleetViewAt(mClock) - 1) / 2;
    float lastHit = mScript.addShot(action.data, 0, birth, false).hit;
    for (int ship = 1; ship <= further; ++ship, birth += 0.05f)
        lastHit = mScript.addShot(action.data, ship, birth, false).hit;
    const WarShot& number = mScript.addNumber(WarShot::Kind::Damage, action.data, mClock);
    action.actionEnd = number.hit;
    action.endTime = action.nextClock = number.hit + 0.05f;
    holdLastSkill(lastHit + 1.0f);
    mContinued = true;
}

void WarTimeline::volleys(Action& action)
{
    const bool weakens = isOneOf(action.data.skill, {24, 124});
    if (continues(action)) {
        if (weakens)
            mLastSkillStart += 0.1f;
        const WarShot& last = fullVolley(action, mClock);
        action.actionEnd = last.hit;
        action.endTime = action.nextClock = last.hit + 0.05f;
        holdLastSkill(action.endTime + 1.0f);
        mContinued = true;
    } else
        rememberShot(useSkill(action));
    if (weakens)
        mScript.addFlowEffect(action.data, mLastSkillStart + 0.2f);
}

void WarTimeline::general(Action& action)
{
    const int skill = action.data.skill;
    if (action.isProtectionPhase())
        return protect(action);
    if (isLastingBuff(skill)) {
        if (action.isPhaseMessage())
            buffGroup(action);
        return;
    }
    if (action.record.isPhased())
        return phased(action);
    if (mRepeatHitChain && skill == mPreviousSkill)
        return addHit(action, mLastSkillStart + kShotDelay);
    useSkill(action);
}

/// One fleet steps in front of another; both icons blink.
void WarTimeline::protect(const Action& action)
{
    const WarMessage& message = action.record.message;
    if (WarFleetCourse* guarded = mField.getFleet({message.attackSide, message.destroy})) {
        guarded->setBuff(message.skill, WarFleetCourse::kBlink, mClock + 0.05f);
        guarded->setBuff(message.skill, WarFleetCourse::kOn, mClock + 0.1f);
    }
    action.fleet->setBuff(message.skill, WarFleetCourse::kBlink, mClock + 0.1f);
    action.fleet->setBuff(message.skill, WarFleetCourse::kOnAsEnchanter, mClock + 0.15f);
}

/// Several messages set or remove one buff on a fleet each; the skill shows once.
void WarTimeline::buffGroup(Action& action)
{
    const int skill = action.data.skill;
    const bool removes = skill == 75 || skill == 175;
    std::vector<WarSkillTarget> targets;
    size_t next = action.index;
    for (; next < action.turn.size(); ++next) {
        const WarMessage& entry = action.turn[next].message;
        if (entry.skill != skill || entry.type != WarMessage::kPhase)
            break;
        if ((removes && entry.damage <= 0) || targets.size() == WarSkillCatalogue::kMostTargets)
            continue;
        const int side = entry.destroy == 1 ? otherSide(entry.attackSide) : entry.attackSide;
        targets.push_back({{side, entry.defenceId}, static_cast<int>(entry.damage), 0});
    }
    action.consumed = next - action.index;

    const WarSkill& actor = mCatalogue.cookNewSkillActor(action.call(mClock), &targets);
    mLastSkillStart = actor.start;
    action.actionEnd = actor.death;
    action.endTime = action.nextClock = actor.death + 0.1f;
}

/// A further hit of a skill that is under way: one shot, and the clock stands.
void WarTimeline::addHit(Action& action, float birth)
{
    action.actionEnd = mScript.addShot(action.data, 0, birth, true).hit;
    action.endTime = mClock;
    mLastSkillStart += 0.05f;
    mContinued = true;
}

void WarTimeline::phased(Action& action)
{
    const ParseWarData* before = mBefore[0];
    if (before && before->isProtection())
        before = mBefore[1];
    const Phase phase = before && before->isPhased() ? before->phase : Phase::None;
    // A skill of an earlier turn can't carry this hit: it would land in the past.
    if (phase == Phase::Start || mLastSkillStart < mTurnStart) {
        useSkill(action);
        return;
    }
    if (phase == Phase::Restart)
        mLastSkillStart += 1.0f;
    addHit(action, mLastSkillStart + kShotDelay);
    traceLine("preParseWarData.skill = %i", action.data.skill);
    traceLine("total_war_time = %f", mClock);
    traceLine("entity_shot->getTimeShotEnd() = %f", action.actionEnd);
}

void WarTimeline::returning(Action& action)
{
    if (isOneOf(action.data.skill, {44, 144, 171}))
        drains(action);
    else
        repairs(action);
    mGap = true;
}

/// The number of ships that come back, after the skill.
void WarTimeline::gain(Action& action, float skillTime)
{
    const WarShot& number = mScript.addNumber(WarShot::Kind::Gain, action.data, action.endTime);
    action.actionEnd = number.hit;
    action.destroy = -action.destroy;
    action.endTime = action.nextClock = mClock + skillTime + (number.death - number.birth);
}

void WarTimeline::repairs(Action& action)
{
    const int skill = action.data.skill;
    float skillTime = 0;
    if (continues(action)) {
        mLastSkillStart += 0.2f;
        action.endTime = mScript.addFlowEffect(action.data, mLastSkillStart + 0.2f).death + 0.1f;
        mContinued = true;
    } else {
        const WarSkill& actor = *useSkill(action).skill;
        action.endTime = actor.death;
        skillTime = actor.death - actor.birth;
        if (isOneOf(skill, {85, 86, 185, 186}))
            mScript.addFlowEffect(action.data, mLastSkillStart + 0.2f);
    }
    if (skill == 86 || skill == 186) {
        if (WarFleetCourse* target = mField.getFleet(action.data.defender))
            target->setBuff(skill, WarFleetCourse::kOff, action.endTime - skillTime);
    }
    gain(action, skillTime);
    mPreviousAttacker = action.data.attacker.position;
}

void WarTimeline::drains(Action& action)
{
    const int attacker = action.data.attacker.position;
    if (action.record.phase == Phase::Healing) {
        action.data.defender = action.data.attacker;
        action.options = WarSkill::kNoOwnShots;
        const auto packed = useSkill(action);
        rememberShot(packed);
        action.endTime = packed.skill->death;
        gain(action, packed.skill->death - packed.skill->birth);
    } else if (action.data.skill == 171) {
        const WarShot& last = fullVolley(action, mClock);
        action.actionEnd = last.hit;
        action.endTime = action.nextClock = last.hit + 0.05f;
        holdLastSkill(action.endTime + 1.0f);
    } else if (continues(action) && attacker == mPreviousAttacker) {
        mLastSkillStart += 0.2f;
        action.actionEnd = mScript.addNumber(WarShot::Kind::Damage, action.data, mClock).hit;
        action.endTime = action.nextClock = mClock + 0.02f;
        mContinued = true;
    } else {
        rememberShot(useSkill(action));
        mPreviousAttacker = attacker;
        action.endTime += 0.4f;
        action.nextClock = action.endTime;
    }
}

void WarTimeline::states(Action& action)
{
    const WarMessage& message = action.record.message;
    const int attacker = action.data.attacker.position;
    const bool again = action.data.skill == mPreviousSkill;
    if (action.data.miss && message.destroy == 0 && message.damage == 1) {
        VeskWarEntityShotData onUser = action.data;
        onUser.defender = onUser.attacker;
        action.actionEnd = mScript.addNumber(WarShot::Kind::Failed, onUser, mClock).hit;
        action.endTime = action.nextClock = action.actionEnd + 0.05f;
        action.sparesFleet = true;
        return;
    }
    if (again && mLastState && message.type == WarMessage::kHit) {
        mLastState->endRound = mLastState->firstRound + std::clamp<int64_t>(message.damage, 0, WarState::kLastRound);
        mLastState = nullptr;
        action.endTime = mClock;
        action.sparesFleet = true;
        mContinued = true;
        return;
    }
    float anchor = -1;
    if (again && attacker == mPreviousAttacker && action.data.attacker.side == mPreviousSide) {
        const WarShot& last = fullVolley(action, mLastSkillStart + 0.1f);
        action.actionEnd = last.hit;
        action.endTime = action.nextClock = anchor = last.death;
        mContinued = true;
    } else {
        const auto packed = useSkill(action);
        rememberShot(packed);
        if (packed.skill->linkedShot >= 0)
            anchor = mScript.shots[packed.skill->linkedShot].death;
    }
    mPreviousAttacker = attacker;
    lastState(action, anchor);
}

void WarTimeline::lastState(Action& action, float anchor)
{
    mLastState = nullptr;
    if (action.record.message.type == WarMessage::kHit)
        mLastState = &mScript.addState(action.data, anchor >= 0 ? anchor : mClock);
}

void WarTimeline::weakenings(Action& action)
{
    if (!continues(action)) {
        const WarSkill& actor = *useSkill(action).skill;
        mWeakened = action.data.defender;
        mWeakeningDeath = actor.death;
        action.actionEnd = actor.death;
        action.endTime = action.nextClock = actor.death + 0.1f;
        return;
    }
    action.data.defender = mWeakened;
    mLastSkillStart += 0.2f;
    WarFleetCourse* target = mField.getFleet(mWeakened);
    const bool hit = action.record.message.type == WarMessage::kHit;
    if (hit && action.data.skill != 131) {
        traceLine("skill_id=%d debuff", action.data.skill);
    } else if (hit && target) {
        if (!target->isDebuffAllResistDown(mClock)) {
            mScript.addState(action.data, mWeakeningDeath);
            target->setBuff(action.data.skill, WarFleetCourse::kOn, mClock);
        }
        target->setDebuffAllResistDown(mClock, true);
    }
    action.actionEnd = mClock + 1.0f;
    action.endTime = action.nextClock = mClock + 1.1f;
    action.sparesFleet = true;
    mContinued = true;
}
