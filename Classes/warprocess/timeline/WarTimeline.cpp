/*
 * Plays the recorded battle through once and writes down when everything shows. A clock runs over
 * the turns; each message becomes an action that adds shots, skills or states to the script and
 * says when it ends and when the next may start. What happens to the fleets goes to their courses
 * in the field. Messages are not independent: the chain flags, the last skill and its start, the
 * last state and the two messages before decide whether an action begins anew or carries on, so
 * messages must be run in their order.
 */
#include "warprocess/timeline/WarTimeline.h"

#include "engine/services/Log.h"
#include "warprocess/timeline/WarPlaces.h"

#include <utility>

namespace
{
using Again = WarSkillRule::Again;

constexpr float kClockStart = 0.1f;
constexpr float kAfterLastTurn = 2.0f;
constexpr float TIME_ADD_DELAY_AFTER_BUFFROUND = 0.3f;
constexpr float TIME_SHOT_END_BASIC_ADJUST = -0.8f; // the next fleet fires while the last shots land
constexpr float kAfterReturning = 0.6f;
constexpr float kAfterSkillShot = 1.0f;

/// Buffs come as phases that are shown.
bool isLastingBuff(int skill)
{
    return isAny(skill, kBodyguard, kCleanSlate, kEscortOrder) || isShield(skill);
}

/// A hit of a lasting buff, and a repair outside of its phase, is plain fire.
int skillShown(const ParseWarData& record)
{
    const int skill = record.message.skill;
    // A phase message keeps its skill, since buffGroup compares that id with the messages that
    // follow.
    if (record.message.type == WarMessage::kPhase)
        return skill;
    const bool isStray = isAny(skill, kMedicDrones) && record.phase == ParseWarData::Phase::Stray;
    if (isStray || isAny(skill, kCleanSlate, kEscortOrder))
        return 0;
    return skill;
}

VeskWarEntityShotData shotData(const ParseWarData& record, int turnIndex, size_t messageIndex)
{
    const WarMessage& message = record.message;
    VeskWarEntityShotData data;
    data.attacker = {message.attackSide, message.attackId};
    // The message gives no side for the defender, so the other side is assumed until the skill is
    // known to repair.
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
    // This needs data.skill, and so has to follow it. Plain field repairs act on the fleet itself,
    // other repairs on the fleet of the same side that defenceId names. A stray repair already
    // counts as plain fire and keeps the enemy as its target.
    if (data.skill == kFieldRepairs)
        data.defender = data.attacker;
    else if (WarSkillRule::of(data.skill).play == WarSkillRule::Play::Repair)
        data.defender.side = message.attackSide;
    return data;
}
} // namespace

WarScript WarTimeline::build(WarField& field, const WarRecord& record, bool openingBuffsWait)
{
    WarTimeline timeline(field, record, openingBuffsWait);
    timeline.run();
    // A member is not moved by a plain return, so without std::move the whole script would be
    // copied. The script still points to the field, which has to outlive it if more is to be
    // added.
    return std::move(timeline.mScript);
}

// The catalogue writes through a reference to this object's mScript, so the time line has to stay
// where it is until the run is over.
WarTimeline::WarTimeline(WarField& field, const WarRecord& record, bool openingBuffsWait)
    : mField(field), mRecord(record), mOpeningBuffsWait(openingBuffsWait), mScript(field),
      mCatalogue(field, record, mScript), mClock(kClockStart)
{
}

void WarTimeline::run()
{
    // mBefore points to messages in here, also from one turn to the next, so the list has to live
    // as long as the loop. Its indexes are used on mRecord.turns as well, so it must not have more
    // turns than the record.
    const auto turns = parseWarData(mRecord.turns);
    for (size_t index = 0; index < turns.size(); ++index)
        runTurn(static_cast<int>(index), turns[index]);
    mScript.duration = mClock + kAfterLastTurn;
}

void WarTimeline::runTurn(int index, const Turn& turn)
{
    // closeBattle still holds the end of the turn before here, or 0 in the first turn.
    const float previousEnd = mScript.closeBattle;
    mCounts.clear();
    if (index > 0) {
        readTurnFleets(mRecord.turns[index]);
        // The exchange clears the flag, so the pause comes once, in the first turn after the
        // opening skills.
        if (std::exchange(mAfterBuffRound, false))
            mClock += TIME_ADD_DELAY_AFTER_BUFFROUND;
    }
    if (index < WarScript::kMostRounds)
        mScript.roundStarts.push_back(mClock);

    mTurnStart = mClock;
    // With -1 no message can count as a repeat. Chains, the last skill and the last state don't
    // reach over the start of a turn, but mBefore does.
    mPreviousSide = mPreviousSkill = mPreviousAttacker = -1;
    mSameSkillChain = mRepeatHitChain = mContinued = false;
    mLastSkill = nullptr;
    mLastState = nullptr;
    for (size_t message = 0; message < turn.size();) {
        const size_t consumed = runMessage(index, turn, message);
        // Messages that were not shown or were taken along with others are noted too. phased needs
        // them, because a phase message of its skill is not shown and still decides how the next
        // hit is played.
        for (const size_t end = message + consumed; message < end; ++message) {
            mBefore[1] = mBefore[0];
            mBefore[0] = &turn[message];
        }
    }
    // A turn that shows nothing and begins at 10 where the last one ended is closed at 10.5. One
    // that took 0.3 ends 0.8 after the last.
    if (mClock - previousEnd < WarPlaces::POS_DISTANCE_DELTA_SEC) // the fleets need the time to move on
        mClock += WarPlaces::POS_DISTANCE_DELTA_SEC;
    mScript.closeBattle = mClock;
}

void WarTimeline::readTurnFleets(const WarTurn& turn)
{
    for (int side : {1, 2}) {
        for (const WarTurnFleet& listed : turn.fleetsOf(side)) {
            const WarFleetKey key{side, listed.position};
            // If a position is listed twice, the first count stays.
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
    // List entries are read ahead by openingTargets when the head comes, so they aren't shown
    // again on their own. Shields are the exception.
    return message.data1 != WarMessage::kListEntry || record.isShield();
}

/// Returns how many messages it took.
size_t WarTimeline::runMessage(int turnIndex, const Turn& turn, size_t index)
{
    const ParseWarData& record = turn[index];
    if (!isShown(record))
        return 1;

    Action action{turn, index, record, shotData(record, turnIndex, index)};
    action.destroy = record.message.destroy;
    const WarSkillRule& rule = WarSkillRule::of(action.data.skill);
    action.options = rule.options;
    // A change of side breaks a chain. A protection message in between doesn't count, so the chain
    // goes on behind it.
    if (!record.isProtection() && record.message.attackSide != mPreviousSide)
        mSameSkillChain = mRepeatHitChain = false;
    const bool givesBack = rule.play == Play::Repair || rule.play == Play::Drain;
    // The pause is due at the first action that gives no ships back. In a row of repairs the
    // exchange isn't reached, so the flag waits for the end of the row.
    if (!givesBack && std::exchange(mGap, false))
        mClock += kAfterReturning;

    WarFleetKey actor = action.data.attacker;
    // In this phase the damage field holds the position of the fleet that steps in.
    if (action.isProtectionPhase())
        actor.position = static_cast<int>(record.message.damage);
    action.fleet = mField.getFleet(actor);
    // Without a fleet nothing is shown, but the message still counts as used; returning 0 would
    // keep runTurn at the same message for ever.
    if (!action.fleet)
        return 1;

    // An action that sets no time of its own leaves the clock where it is; addHit relies on this.
    action.nextClock = mClock;
    if (turnIndex == 0)
        openingSkill(action);
    else
        show(action, rule.play);
    finish(action);
    return action.consumed;
}

void WarTimeline::show(Action& action, Play play)
{
    // This asks for the skill that is shown, so messages that skillShown turned into plain fire
    // end here too.
    if (action.data.skill == kPlainFire)
        return plainFire(action);
    mGap = play == Play::Repair || play == Play::Drain;
    switch (play) {
    case Play::General:
        return general(action);
    case Play::ShipByShip:
        return shipByShip(action);
    case Play::Volleys:
        return volleys(action);
    case Play::Repair:
        return repairs(action);
    case Play::Drain:
        return drains(action);
    case Play::Haunt:
        return states(action);
    case Play::Weaken:
        return weakenings(action);
    }
}

void WarTimeline::finish(Action& action)
{
    const int skill = action.data.skill;
    // The flags are meant for the next message. Protection leaves them alone, so that a further
    // hit behind it can still join the skill.
    if (!action.record.isProtection()) {
        mSameSkillChain = WarSkillRule::of(skill).again == Again::GoesOn;
        mRepeatHitChain = WarSkillRule::of(skill).again == Again::AddsHit;
    }
    // This has to run before the clock moves on, because the hero steps forward at the start of
    // the action.
    if (!mContinued)
        moveHero(action);
    if (action.data.turnIndex > 0 && !action.sparesFleet && !isLastingBuff(skill))
        loseShips(action);
    if (!action.isProtectionPhase()) {
        mPreviousSide = action.data.attacker.side;
        mPreviousSkill = skill;
        // The clock never runs back here, even if an action names an earlier time.
        mClock = std::max(mClock, action.nextClock);
    }
}

void WarTimeline::moveHero(const Action& action)
{
    const int side = action.data.attacker.side;
    const int slot = action.fleet->getFleetSlotId();
    // An action without an end after the clock, such as one that shows nothing, keeps its hero
    // forward for a second.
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
    // A fleet that the turn no longer lists, or lists with no ships, is wiped out in this turn. It
    // goes at endTime, while the loss of ships is set at actionEnd, when the hit lands.
    if (left == mCounts.end() || left->second == 0) {
        target->setRoundDestoryAll(action.data.turnIndex);
        target->setWarTimeEliminateFleet(action.endTime);
    }
    if (action.destroy != 0)
        target->setWarTimeDestoryFleet(action.actionEnd, action.destroy);
    // Any hit uses the buff up, also one that destroys no ship.
    if (action.destroy >= 0 && target->isActiveBuff(kLuckyStar, action.actionEnd) == WarFleetCourse::kOn)
        target->setBuff(kLuckyStar, WarFleetCourse::kOff, action.actionEnd);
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

    // The entries behind the head are read but not consumed: isShown passes over them later,
    // except for shields. In an entry data2 is the side, attackId the position and damage the
    // value.
    if (head.data1 == WarMessage::kListHead) {
        for (size_t next = action.index + 1; next < action.turn.size(); ++next) {
            const WarMessage& entry = action.turn[next].message;
            if (entry.data1 != WarMessage::kListEntry)
                break;
            add({entry.data2, entry.attackId}, static_cast<int>(entry.damage));
        }
    } else if (isAny(skill, kBodyguard, kGuardianAngel, kCrossfire)) {
        const bool onOthers = isAny(skill, kCrossfire);
        size_t next = action.index;
        // Begins with the message itself, so the run holds its own target too. All of the run is
        // consumed, also what lies beyond the twelve targets that are kept, or the skill would
        // show once for each message.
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
    if (isAny(skill.id, kWhiteSilence, kOpenSky, kCrossfire)) {
        WarShot& beam = mScript.addShot(action.data, 0, skill.start, true);
        beam.kind = WarShot::Kind::SkillBeam;
        skill.iconTime = beam.death;
    }
    // Buffs called at clock 0.1 are born at 0.3 and die at 1.8. If the opening waits, the next
    // skill comes at 1.8; if not, it comes at 0.3 and they overlap. The hero steps back 0.01
    // before the end, ahead of the next one's step.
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
    // A remembered skill still has shots to show, so the clock itself is moved and everything
    // below counts from the later time.
    if (mLastSkill)
        mClock += kAfterSkillShot;
    const WarShot& last = fullVolley(action, mClock + kShotDelay);
    action.actionEnd = last.hit;
    action.endTime = last.death;
    // A last shot born at 10 that lands at 12 lets the next fleet fire at 11.2. One that lands at
    // 10.5 would give 9.7, before its own birth, so the next waits for the hit.
    const float early = last.hit + TIME_SHOT_END_BASIC_ADJUST;
    action.nextClock = early < last.birth ? last.hit : early;
    mLastSkill = nullptr;
    mLastState = nullptr;
}

/// Shows the skill with its shots; the rules then adapt the times they differ in.
WarSkillCatalogue::Packed WarTimeline::useSkill(Action& action)
{
    const auto packed = mCatalogue.packSkillShot(action.call(mClock));
    // Later hits of the same skill are timed from this start, not from the clock.
    mLastSkillStart = packed.skill->start;
    action.actionEnd = packed.hit;
    action.endTime = action.nextClock = packed.next;
    return packed;
}

void WarTimeline::rememberShot(const WarSkillCatalogue::Packed& packed)
{
    // Buffs are not remembered, so they don't hold up plain fire that follows. The pointer stays
    // good because skills lie in a deque.
    if (packed.skill->shoots())
        mLastSkill = packed.skill;
}

void WarTimeline::holdLastSkill(float death)
{
    if (mLastSkill)
        mLastSkill->death = death;
}

/// Of a skill that is under way.
void WarTimeline::furtherVolley(Action& action)
{
    const WarShot& last = fullVolley(action, mClock);
    action.actionEnd = last.hit;
    // Only 0.05 passes after the hit, so volleys follow closely; the skill's effect is kept for a
    // second longer to cover the next one.
    action.endTime = action.nextClock = last.hit + 0.05f;
    holdLastSkill(action.endTime + 1.0f);
}

void WarTimeline::shipByShip(Action& action)
{
    if (!continues(action))
        return rememberShot(useSkill(action));

    // Each further target starts 0.2 after the one before, counted from the skill and not from the
    // clock.
    mLastSkillStart += 0.2f;
    float birth = mLastSkillStart;
    // About half of the ships fire again. With 7 ships this is 3: ships 0 and 1 start together,
    // ship 2 comes 0.05 later and ship 3 at 0.10.
    const int further = (action.fleet->getCountFleetViewAt(mClock) - 1) / 2;
    float lastHit = mScript.addShot(action.data, 0, birth, false).hit;
    for (int ship = 1; ship <= further; ++ship, birth += 0.05f)
        lastHit = mScript.addShot(action.data, ship, birth, false).hit;
    // The shots above carry no damage. The result shows as a number at the clock, which moves on
    // by just 0.15 while the shots are still flying.
    const WarShot& number = mScript.addNumber(WarShot::Kind::Damage, action.data, mClock);
    action.actionEnd = number.hit;
    action.endTime = action.nextClock = number.hit + 0.05f;
    holdLastSkill(lastHit + 1.0f);
    mContinued = true;
}

void WarTimeline::volleys(Action& action)
{
    const bool weakens = isAny(action.data.skill, kBoardingPods);
    if (continues(action)) {
        if (weakens)
            mLastSkillStart += 0.1f;
        furtherVolley(action);
        mContinued = true;
    } else
        rememberShot(useSkill(action));
    if (weakens)
        mScript.addFlowEffect(action.data, mLastSkillStart + 0.2f);
}

void WarTimeline::general(Action& action)
{
    const int skill = action.data.skill;
    // This has to be asked first, since a bodyguard's skill is a lasting buff as well and would be
    // taken for a buff group.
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
    // The skill is not remembered, so it doesn't put off the next plain fire by a second.
    useSkill(action);
}

/// One fleet steps in front of another; both icons blink.
void WarTimeline::protect(const Action& action)
{
    const WarMessage& message = action.record.message;
    // Here destroy is the position of the guarded fleet, not a number of ships.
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
    const bool removes = isAny(skill, kCleanSlate);
    std::vector<WarSkillTarget> targets;
    size_t next = action.index;
    for (; next < action.turn.size(); ++next) {
        const WarMessage& entry = action.turn[next].message;
        if (entry.skill != skill || entry.type != WarMessage::kPhase)
            break;
        // These messages are skipped but still consumed. For a removal the damage is the buff to
        // take off, so 0 names none.
        if ((removes && entry.damage <= 0) || targets.size() == WarSkillCatalogue::kMostTargets)
            continue;
        const int side = entry.destroy == 1 ? otherSide(entry.attackSide) : entry.attackSide;
        targets.push_back({{side, entry.defenceId}, static_cast<int>(entry.damage), 0});
    }
    // At least 1, as the group begins with the phase message that led here.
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
    // The next hit starts 0.05 later, so hits that come in a row don't lie on top of each other.
    // The caller has worked out this hit's birth before the step.
    mLastSkillStart += 0.05f;
    mContinued = true;
}

void WarTimeline::phased(Action& action)
{
    // The phase is read from the message before this one, or from the one before that if a
    // protection came between.
    const ParseWarData* before = mBefore[0];
    if (before && before->isProtection())
        before = mBefore[1];
    const Phase phase = before && before->isPhased() ? before->phase : Phase::None;
    // A skill of an earlier turn can't carry this hit: it would land in the past.
    if (phase == Phase::Start || mLastSkillStart < mTurnStart) {
        useSkill(action);
        return;
    }
    // The new round of fire is set off from the last by a second, within the same skill.
    if (phase == Phase::Restart)
        mLastSkillStart += 1.0f;
    addHit(action, mLastSkillStart + kShotDelay);
    traceLine("preParseWarData.skill = %i", action.data.skill);
    traceLine("total_war_time = %f", mClock);
    traceLine("entity_shot->getTimeShotEnd() = %f", action.actionEnd);
}

/// The number of ships that come back, after the skill.
void WarTimeline::gain(Action& action, float skillTime)
{
    // endTime is where the number is born, so the caller has to set it first; below it is
    // replaced.
    const WarShot& number = mScript.addNumber(WarShot::Kind::Gain, action.data, action.endTime);
    action.actionEnd = number.hit;
    // loseShips reads this number and not the one in the message, so the sign is turned before
    // finish runs.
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
        // From birth to death a new repair takes 3 seconds. Called at 10 it dies at 13.2, the
        // number lands at 13.3, and the next action starts at 10 + 3 + 1.1 = 14.1.
        skillTime = actor.death - actor.birth;
        if (isAny(skill, kMedicDrones, kGuardianAngel))
            mScript.addFlowEffect(action.data, mLastSkillStart + 0.2f);
    }
    if (isAny(skill, kGuardianAngel)) {
        // For a new skill this is the moment of its birth, for a continued one the end of the
        // effect. It must come before gain, which overwrites endTime.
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
        // The fleet heals itself. Defender and options are changed before useSkill, so that the
        // skill is made without shots of its own.
        action.data.defender = action.data.attacker;
        action.options = WarSkill::kNoOwnShots;
        const auto packed = useSkill(action);
        rememberShot(packed);
        action.endTime = packed.skill->death;
        gain(action, packed.skill->death - packed.skill->birth);
    } else if (action.data.skill == kSoulDrinker) {
        // The drinker's hits don't open a skill; its entry comes with the healing phase.
        furtherVolley(action);
    } else if (continues(action) && attacker == mPreviousAttacker) {
        // A further hit by the same fleet is just a number, and the clock moves on by 0.02.
        // Another fleet with the same skill gets a showing of its own.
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
    // The state did not take. The sign for it is shown on the user, not on the target, and no
    // ships are lost.
    if (action.data.miss && message.destroy == 0 && message.damage == 1) {
        VeskWarEntityShotData onUser = action.data;
        onUser.defender = onUser.attacker;
        action.actionEnd = mScript.addNumber(WarShot::Kind::Failed, onUser, mClock).hit;
        action.endTime = action.nextClock = action.actionEnd + 0.05f;
        action.sparesFleet = true;
        return;
    }
    if (again && mLastState && message.type == WarMessage::kHit) {
        // The second message of a pair gives the length: a state from round 4 with damage 3 ends
        // at round 7. Clamping keeps a wild value from overflowing the sum.
        mLastState->endRound = mLastState->firstRound + std::clamp<int64_t>(message.damage, 0, WarState::kLastRound);
        mLastState = nullptr;
        action.endTime = mClock;
        action.sparesFleet = true;
        mContinued = true;
        return;
    }
    float anchor = -1;
    // The same fleet goes on without a new skill, and its state waits until the volley is over.
    if (again && attacker == mPreviousAttacker && action.data.attacker.side == mPreviousSide) {
        const WarShot& last = fullVolley(action, mLastSkillStart + 0.1f);
        action.actionEnd = last.hit;
        action.endTime = action.nextClock = anchor = last.death;
        mContinued = true;
    } else {
        const auto packed = useSkill(action);
        rememberShot(packed);
        // The state begins when the number of the damage shot is gone.
        if (packed.skill->linkedShot >= 0)
            anchor = mScript.shots[packed.skill->linkedShot].death;
    }
    mPreviousAttacker = attacker;
    lastState(action, anchor);
}

void WarTimeline::lastState(Action& action, float anchor)
{
    mLastState = nullptr;
    // Kept for the next message, which may set the last round; until then the state runs to round
    // 51. The deque keeps the pointer good.
    if (action.record.message.type == WarMessage::kHit)
        mLastState = &mScript.addState(action.data, anchor >= 0 ? anchor : mClock);
}

void WarTimeline::weakenings(Action& action)
{
    if (!continues(action)) {
        const WarSkill& actor = *useSkill(action).skill;
        // Later messages of the chain act on the fleet that the first one named, whatever defender
        // they carry, so it is kept here together with the end of the effect.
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
    if (hit && action.data.skill != kArmourRot) {
        traceLine("skill_id=%d debuff", action.data.skill);
    } else if (hit && target) {
        // State and icon are added once while the weakening lasts; a repeat just renews the mark
        // below.
        if (!target->isDebuffAllResistDown(mClock)) {
            mScript.addState(action.data, mWeakeningDeath);
            target->setBuff(action.data.skill, WarFleetCourse::kOn, mClock);
        }
        target->setDebuffAllResistDown(mClock, true);
    }
    action.actionEnd = mClock + 1.0f;
    action.endTime = action.nextClock = mClock + 1.1f;
    // The clock still moves on by 1.1, but these messages take no ships.
    action.sparesFleet = true;
    mContinued = true;
}
