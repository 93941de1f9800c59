/*
 * Shows a skill's level now and the next on two fixed cards and offers the step between them.
 */
#include "training/skills/VeskHeroSkillPopup.h"

#include "engine/layouts/Layout.h"
#include "training/skills/HeroSkill.h"

VeskHeroSkillPopup::VeskHeroSkillPopup()
    : LevelUpPopup(tags::VeskHeroSkillPopup, kView, "C16011.inventory", &VeskHeroManage::send_A16012)
{
}

void VeskHeroSkillPopup::bind(Binder& layout)
{
    LevelUpPopup::bind(layout);
    BIND(layout, mSkillHead);
    layout.members("mSkill%d", mSkill);
}

void VeskHeroSkillPopup::updateData()
{
    const HeroSkill skill(hero());
    mSkillHead->showSkill(skill.id);
    // With 3 learnt levels and a bonus of 2 the cards show 5 and 6; mEffect ends as the text for
    // 6, which the request takes.
    for (int step = 0; step < 2; ++step) {
        mEffect = skillEffect(skill.id, skill.level() + step);
        mSkill[step]->show(skill.level() + step, mEffect, skill.bonus > 0 ? std::optional(kBonusColor) : std::nullopt);
    }
    mSkill[0]->setFirst(true);
    showPrice(skill.price());
}
