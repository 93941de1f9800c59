#pragma once

#include "warprocess/shots/VeskWarEntitySkill.h"

/// A skill that puts its buff on one fleet after the other: an icon pops, and for some a shield goes up.
class VeskWarEntitySkillBuff : public VeskWarEntitySkill
{
protected:
    void updateSkill(float time) override;

private:
    void showBuff(const WarBuffKeyframe& keyframe);
    /// Moves on to the first keyframe after `time`; the others that the same step has passed are left out.
    void moveNextActiveKeyframe(float time);

    size_t mActiveKeyframe = 0; // past the end: none
};
