#pragma once

#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/shots/VeskWarEntitySkill.h"

/// A skill that fires at one fleet; its effect stays at the user's guns.
class VeskWarEntitySkillShot : public VeskWarEntitySkill
{
protected:
    void updateSkill(float) override { mCurrent = mUser->getShotPosition(); }
};
