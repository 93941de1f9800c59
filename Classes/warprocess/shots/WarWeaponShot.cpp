/*
 * Carries a shot from its aim to its impact. prepareBeforeStart fixes both ends of the path and
 * whether the target fends the shot off; updateEntity flies it up to the hit time and then lets it
 * land; hitTarget settles the impact once, the shield before the explosion.
 */
#include "warprocess/shots/WarWeaponShot.h"

#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/WarSound.h"
#include "warprocess/timeline/VeskWarCustomData.h"

namespace
{
constexpr int kShieldMark = 71; // among the buff icons
} // namespace

void WarWeaponShot::prepareBeforeStart()
{
    aim();
    mCurrent = mStart;
    mHeading = headingOf(mStart, mTarget);
    mDefended = mTargetFleet && mTargetFleet->isActiveBuff(mDefenceBuff, mHitTime) > 0;
    mEffect = VeskWarCustomData::getInstance()->getEffectDatas(mData.weaponId);
    makeVariantPieces(mHitTime, mDefended);
}

void WarWeaponShot::aim()
{
    if (mOwner)
        mStart = mOwner->getShotPositionAtWithIndex(mBirth, mShip, mData.turnIndex);
    mTarget = impactAt(mHitTime, kSpread);
}

void WarWeaponShot::updateEntity(float time)
{
    if (time < mBirth)
        return;
    printLabelDamage(time);
    if (time <= mHitTime)
        fly(time);
    else if (time <= mDeath || !mExploded)
        land(time);
}

void WarWeaponShot::moveTo(Point position, Point towards)
{
    mCurrent = position;
    // Two equal points give no direction, so the old heading stays.
    if (position != towards)
        mHeading = headingOf(position, towards);
}

void WarWeaponShot::hitTarget()
{
    if (std::exchange(mExploded, true))
        return;
    VeskBufShield* shield = mTargetFleet ? mTargetFleet->getShield() : nullptr;
    if (shield && landsDamage() && shield->holdsDamage()) {
        if (Node* icons = mTargetFleet->getBuffContainer())
            icons->removeChildByTag(kShieldMark);
        shield->addDamage(1, mData.orderKey());
    }
    if (mDefended)
        shotExplodeDefence();
    else
        shotExplodeBasic();
}

void WarWeaponShot::shotExplodeDefence()
{
    shotExplodeBasic();
    // Needs no null check, as prepareBeforeStart sets mDefended only when there is a target fleet.
    mTargetFleet->showActiveDefenceEffect();
}

void WarWeaponShot::shotExplodeBasic()
{
    static const std::string kSound = "sound_fleet_shot"; // not made anew for every hit
    playWarSound(kSound);
}
