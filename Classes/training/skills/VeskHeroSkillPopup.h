#pragma once

#include "training/skills/LevelUpPopup.h"
#include "training/skills/SkillRows.h"

#include <array>

/// The short form of training a skill: only its level now and the next one. No screen opens it.
class VeskHeroSkillPopup : public LevelUpPopup
{
public:
    VeskHeroSkillPopup();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 405;

    void updateData() override;

    Ref<VeskHeroSkillDesc> mSkillHead;
    std::array<Ref<VeskHeroSkillOne>, 2> mSkill;
};
