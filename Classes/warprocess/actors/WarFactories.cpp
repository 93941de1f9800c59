/*
 * Turns the entries of a war record into entities. Fleets and heroes are made first, one by one;
 * parsing the steps then builds a script from the record and stages its skills, shots, states,
 * effects and hero cues. These find their fleets and heroes through the manager, by fleet key or
 * by name, which is why the fleets and heroes must be there already. Last, the manager gets the
 * round times and the duration that its clock runs by.
 */
#include "warprocess/actors/WarFactories.h"

#include "data/Terms.h"
#include "engine/services/Log.h"
#include "warprocess/actors/VeskWarEntityFleetMonster.h"
#include "warprocess/actors/VeskWarEntityFlowEffect.h"
#include "warprocess/actors/VeskWarEntityHero.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/actors/VeskWarEntityState.h"
#include "warprocess/screen/VeskWarProcessOne.h"
#include "warprocess/shots/VeskWarEntityShotBeamDummy.h"
#include "warprocess/shots/VeskWarEntityShotCannon.h"
#include "warprocess/shots/VeskWarEntityShotFaild.h"
#include "warprocess/shots/VeskWarEntityShotFakeEX.h"
#include "warprocess/shots/VeskWarEntityShotFighter.h"
#include "warprocess/shots/VeskWarEntityShotMissile.h"
#include "warprocess/shots/VeskWarEntitySkillBuff.h"
#include "warprocess/shots/VeskWarEntitySkillShotAllTarget.h"
#include "warprocess/shots/VeskWarEntitySkillShotHeal.h"
#include "warprocess/shots/VeskWarEntitySkillShotSpray.h"
#include "warprocess/timeline/WarPlaces.h"
#include "warprocess/timeline/WarTimeline.h"

namespace
{
VeskWarEntityManager& war()
{
    return *VeskWarEntityManager::getInstance();
}

/// The fleets on the stage and the effect files, as the time line asks for them.
class StagedField : public WarField
{
public:
    WarFleetCourse* getFleet(const WarFleetKey& key) override { return war().getFleet(key); }
    WarShotTimes getShotTimes(int weaponId) const override { return VeskWarEntityShot::timesOf(weaponId); }
    float getFlowEffectTime(int skill) const override { return VeskWarEntityFlowEffect::effectOf(skill).duration; }
};

// A raid's monster is made of parts, and the fleet's index in its list picks the part whose image
// it shows. An index outside the parts, also a negative one, which the cast makes huge, leaves the
// image key unset.
VeskWarEntityFleet* newMonster(int listIndex)
{
    auto* monster = create<VeskWarEntityFleetMonster>();
    const auto parts = Terms::getDataNPCMonsterByKey(store("C07100.init.target_info.t_eid").integer());
    if (static_cast<size_t>(listIndex) < parts.size())
        monster->setImageKey(parts[listIndex].image);
    return monster;
}

// Types other than 2, 3 and 4 fly as beams, so an unknown weapon still gets a shot.
VeskWarEntityShot* newWeaponShot(int weaponType)
{
    switch (weaponType) {
    case 2:
        return create<VeskWarEntityShotMissile>();
    case 3:
        return create<VeskWarEntityShotFighter>();
    case 4:
        return create<VeskWarEntityShotCannon>();
    default:
        return create<VeskWarEntityShotBeam>();
    }
}

// The four kinds named here decide the class by themselves; for the others the weapon type does.
VeskWarEntityShot* newShot(const WarShot& shot)
{
    switch (shot.kind) {
    case WarShot::Kind::Damage:
        return create<VeskWarEntityShotFake>();
    case WarShot::Kind::Gain:
        return create<VeskWarEntityShotFakeEX>();
    case WarShot::Kind::Failed:
        return create<VeskWarEntityShotFaild>();
    case WarShot::Kind::SkillBeam:
        return create<VeskWarEntityShotBeamDummy>();
    default:
        return newWeaponShot(shot.data.weaponType);
    }
}

VeskWarEntitySkill* newSkill(WarSkill::Kind kind)
{
    switch (kind) {
    case WarSkill::Kind::ShotAllOne:
        return create<VeskWarEntitySkillShotAllOne>();
    case WarSkill::Kind::ShotSpray:
        return create<VeskWarEntitySkillShotSpray>();
    case WarSkill::Kind::ShotHeal:
        return create<VeskWarEntitySkillShotHeal>();
    case WarSkill::Kind::ShotAllTarget:
        return create<VeskWarEntitySkillShotAllTarget>();
    case WarSkill::Kind::Buff:
        return create<VeskWarEntitySkillBuff>();
    default:
        return create<VeskWarEntitySkillShot>();
    }
}

void cookNewShotEntity(const WarShot& shot, VeskWarEntityActor* centre)
{
    VeskWarEntityFleet* owner = war().getFleet(shot.data.attacker);
    // The owner learns of the weapon before the shot is set up. Skill beams and failed shots are
    // not counted among its weapons, and a shot whose attacker isn't on the stage is still made.
    if (owner && shot.kind != WarShot::Kind::SkillBeam && shot.kind != WarShot::Kind::Failed)
        owner->addWeapone(shot.data);
    newShot(shot)->initShot(shot, centre);
}

void stageSkillActor(const WarSkill& skill, bool buffsMoveCamera)
{
    // A skill without its user on the stage is dropped whole.
    if (!war().getFleet(skill.user))
        return;
    VeskWarEntitySkill* actor = newSkill(skill.kind);
    // Skills that shoot have the camera in any case, buffs only when they are played one after
    // another.
    actor->setCameraFollow(skill.shoots() || buffsMoveCamera);
    actor->invokeSkill(skill);
}

void cookNewStateEntity(const WarState& state)
{
    // The state keeps a reference to its fleet, so it can't be made without one.
    if (VeskWarEntityFleet* target = war().getFleet(state.target))
        create<VeskWarEntityState>(state, *target)->enterWar();
}

void cookNewFlowEffect(const WarFlowEffect& effect)
{
    if (VeskWarEntityFleet* target = war().getFleet(effect.target))
        create<VeskWarEntityFlowEffect>(effect, *target)->enterWar();
}

// The name is built from side and slot just as when the hero was added. A cue for a slot without a
// hero finds null and is passed over.
void cueHero(const WarHeroKeyframe& cue)
{
    auto* hero =
        dynamic_cast<VeskWarEntityHero*>(war().getEntityBy(VeskWarEntityHero::getStringMapKey(cue.side, cue.slot)));
    if (hero && cue.active)
        hero->setHeroActiveAt(cue.time, cue.skill);
    else if (hero)
        hero->setHeroInactiveAt(cue.time);
}
} // namespace

VeskWarEntityFleet* cookNewFleetEntity(const WarFleetEntry& entry, VeskWarProcessOne* slot,
                                       const WarFleetOrigin& origin)
{
    constexpr Point kAdvance{WarPlaces::POS_MOVE_STAGE_COUNT * WarPlaces::POS_FRONT_X_GAP,
                             WarPlaces::POS_MOVE_STAGE_COUNT * WarPlaces::POS_FRONT_Y_GAP};
    // Side 1 advances by the offset and the other side by its negative, so the two move in
    // opposite directions. Only the other side of a raid is made of monsters.
    const bool own = origin.side == 1;
    VeskWarEntityFleet* fleet = origin.raidBoss && !own ? newMonster(origin.listIndex) : create<VeskWarEntityFleet>();
    fleet->initWithData(origin.side, entry.position, entry.type);
    traceLine("race_id=%d", origin.race);
    fleet->setFleetRace(origin.race);
    fleet->setFleetSlotId(entry.slot);
    fleet->setFleetHeroImage(origin.heroImage);
    fleet->setWeapon({entry.range, entry.rate});
    fleet->setFleetOneInstance(slot);
    fleet->setTimeBirth(0);
    fleet->setTimeLife(3);
    // Start and goal are both read from the slot, so the slot must have been put in its place
    // before this call.
    fleet->setStartPosition(slot->position());
    fleet->setMovePosition(own ? slot->position() + kAdvance : slot->position() - kAdvance);
    fleet->prepareFleetView();
    return fleet;
}

VeskWarEntityHero* cookNewHeroEntity(int side, int slot, Node* heroSlot)
{
    auto* hero = create<VeskWarEntityHero>();
    hero->setSideID(side);
    hero->setSlotID(slot);
    hero->setHeroNode(heroSlot);
    // Heroes are added by name because cues know them only by side and slot.
    war().addEntity(hero, VeskWarEntityHero::getStringMapKey(side, slot));
    return hero;
}

void parseWarStepData(const WarRecord& record, VeskWarEntityActor* centre, bool openingBuffsWait)
{
    StagedField field;
    // Building already works on the staged fleets through `field`, so it can't be moved ahead of
    // placing them.
    const WarScript script = WarTimeline::build(field, record, openingBuffsWait);
    // The manager updates entities in the order in which they were added, so changing the order of
    // these loops can change what is updated first within a frame.
    for (const WarSkill& skill : script.skills)
        stageSkillActor(skill, openingBuffsWait);
    for (const WarShot& shot : script.shots)
        cookNewShotEntity(shot, centre);
    for (const WarState& state : script.states)
        cookNewStateEntity(state);
    for (const WarFlowEffect& effect : script.flowEffects)
        cookNewFlowEffect(effect);
    for (const WarHeroKeyframe& cue : script.heroes)
        cueHero(cue);

    // The index is the round number, from 0 on. The manager's rounds were emptied by its reset, so
    // no keyframe of an earlier battle remains.
    for (size_t round = 0; round < script.roundStarts.size(); ++round)
        war().setRoundKeyframe(static_cast<int>(round), script.roundStarts[round]);
    war().setCloseBattleAt(script.closeBattle);
    // Must be set before the war starts: the manager hands it on to the rounds when it prepares
    // its entities, and the clock ends the war once it has passed this time.
    war().setScheduleDuration(script.duration);
}
