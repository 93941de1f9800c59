/*
 * Sends a beam from the user towards the target and pops the icons of all target fleets once, at
 * the icon time. The camera is released on every step because the base class turns it to the
 * target again before each updateSkill.
 */
#include "warprocess/shots/VeskWarEntitySkillShotAllTarget.h"

#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/actors/WarSound.h"

void VeskWarEntitySkillShotAllTarget::onShowSkillName()
{
    playWarSound("repair_skill");
}

void VeskWarEntitySkillShotAllTarget::updateSkill(float time)
{
    releaseTarget();
    if (!hasStarted(time)) {
        mCurrent = mUser->getPositionFollow();
        return;
    }
    if (time >= mSkill.iconTime && !std::exchange(mIconsShown, true)) {
        for (const WarFleetKey& target : mSkill.targets)
            popBuffIcon(*manager()->getFleet(target), mSkill.id);
    }
    const float angle = std::atan2(mTarget.y - mStart.y, mTarget.x - mStart.x);
    // The way counts from the birth, not the start: born at 2 and started at 3 with a speed of 10,
    // the beam first appears 10 points out.
    mCurrent = mStart + Point{std::cos(angle), std::sin(angle)} * ((time - mBirth) * mSpeed);
    mHeading = headingOf(mCurrent, mTarget);
}
