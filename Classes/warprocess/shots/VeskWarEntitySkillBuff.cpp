/*
 * Works through a skill's buff keyframes, showing at most one per step. updateSkill tests the
 * keyframe at the index, showBuff pops its icon and raises a shield or sparks, and
 * moveNextActiveKeyframe then sets the index for later steps. The keyframes have to be sorted by
 * time, because the search stops at the first later one.
 */
#include "warprocess/shots/VeskWarEntitySkillBuff.h"

#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/timeline/WarSkillRules.h"

namespace
{
/// The hits that a buff's shield takes; 0 for a buff without one.
int shieldHitsOf(int buff)
{
    return buff == advanced(kShieldWall) ? 2 : buff == kShieldWall || isAny(buff, kEscortOrder) ? 1 : 0;
}

void sparkleAt(const Node& icon)
{
    Particles* sparks = VeskWarEntityAssetManager::getInstance()->makeParticles("particle/buff-activeicon.plist");
    sparks->setPosition(icon.position());
    sparks->setRemovedWhenFinished(true);
    icon.parent()->addChild(sparks);
}
} // namespace

void VeskWarEntitySkillBuff::updateSkill(float time)
{
    if (mActiveKeyframe >= mSkill.buffs.size())
        return;
    const WarBuffKeyframe& keyframe = mSkill.buffs[mActiveKeyframe];
    if (time >= keyframe.time) {
        if (keyframe.enable > 0)
            showBuff(keyframe);
        moveNextActiveKeyframe(time);
    }
    mCurrent = mUser->getPositionFollow();
}

void VeskWarEntitySkillBuff::showBuff(const WarBuffKeyframe& keyframe)
{
    VeskWarEntityFleet& fleet = *manager()->getFleet(keyframe.fleet);
    const Node* icon = popBuffIcon(fleet, keyframe.buff);
    const int hits = shieldHitsOf(keyframe.buff);
    // Sparks are for buffs without a shield; a shield buff on a fleet that has no shield shows
    // just its icon.
    if (hits > 0 && fleet.getShield()) {
        fleet.getShield()->initShieldHoldDamage(hits);
        fleet.getShield()->appear();
    } else if (hits == 0 && icon) {
        sparkleAt(*icon);
    }
    if (keyframe.buff == kQuickLoader) {
        fleet.adjustWeaponTimes(-keyframe.value);
        fleet.updateBulletStateData();
    }
}

void VeskWarEntitySkillBuff::moveNextActiveKeyframe(float time)
{
    const auto& buffs = mSkill.buffs;
    const size_t shown = mActiveKeyframe;
    // With keyframes at 1, 1.2 and 2, a step at 1.5 shows the first and leaves the index on the
    // third.
    while (mActiveKeyframe < buffs.size() && buffs[mActiveKeyframe].time <= time)
        ++mActiveKeyframe;
    // A last keyframe that falls exactly on this step is kept for the next one, unless it is the
    // one just shown: with times 1 and 2 and a first step at 2, the index goes back from 2 to 1.
    if (mActiveKeyframe == buffs.size() && buffs.back().time == time && shown + 1 < buffs.size())
        --mActiveKeyframe;
}
