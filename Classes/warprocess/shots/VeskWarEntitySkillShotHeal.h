/*
 * Holds the effect at the user's follow position until the start; afterwards the position set by
 * updateEntity stands, and the camera leaves the target if the skill says so.
 */
#pragma once

#include "warprocess/actors/WarSound.h"
#include "warprocess/shots/VeskWarEntitySkillShot.h"

/// A skill that brings ships back.
class VeskWarEntitySkillShotHeal : public VeskWarEntitySkillShot
{
protected:
    void onShowSkillName() override { playWarSound("repair_skill"); }
    void updateSkill(float time) override
    {
        if (!hasStarted(time))
            mCurrent = mUser->getPositionFollow();
        else if (mSkill.releasesCamera)
            releaseTarget();
    }
};
