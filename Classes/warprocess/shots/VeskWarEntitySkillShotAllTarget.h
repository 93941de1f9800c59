#pragma once

#include "warprocess/shots/VeskWarEntitySkillShot.h"

/// A skill that puts its buff on many fleets at once, when its beam has reached the middle of the field.
class VeskWarEntitySkillShotAllTarget : public VeskWarEntitySkillShot
{
protected:
    void onShowSkillName() override;
    void updateSkill(float time) override;

private:
    bool mIconsShown = false;
};
