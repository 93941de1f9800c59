#pragma once

#include "warprocess/shots/VeskWarEntitySkillShot.h"

/// A skill of many shots: once it starts, the camera goes back to the whole field.
class VeskWarEntitySkillShotSpray : public VeskWarEntitySkillShot
{
protected:
    void updateSkill(float time) override
    {
        if (hasStarted(time))
            releaseTarget();
        VeskWarEntitySkillShot::updateSkill(time);
    }
};

/// A skill that hits every fleet, one after the other, is shown the same way.
using VeskWarEntitySkillShotAllOne = VeskWarEntitySkillShotSpray;
