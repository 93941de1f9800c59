/*
 * Lists a skill's levels from the present one to its maximum, offers the next level and opens the
 * promotion popup. It shares its inventory and request with VeskHeroSkillPopup, but mEffect holds
 * the name of the next level here and not its effect.
 */
#include "training/skills/VeskHeroSkillPopup2.h"

#include "core/Format.h"
#include "data/DataSkill.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "training/skills/HeroSkill.h"
#include "training/skills/SkillRows.h"

namespace
{
constexpr int kHighestTrainedLevel = 15;
constexpr Color kRaisedLevel{255, 194, 54};
} // namespace

VeskHeroSkillPopup2::VeskHeroSkillPopup2()
    : LevelUpPopup(tags::VeskHeroSkillPopup2, kView, "C16011.inventory", &VeskHeroManage::send_A16012)
{
}

void VeskHeroSkillPopup2::bind(Binder& layout)
{
    LevelUpPopup::bind(layout);
    BIND(layout, mScrollView, mButtonEnhance);
    layout.button("onEnhanceClicked", this, &VeskHeroSkillPopup2::onEnhanceClicked);
}

void VeskHeroSkillPopup2::updateData()
{
    const HeroSkill skill(hero());
    // The row starts at the shown level, trons included, and is highlighted when they have a share
    // in it.
    const SkillLevels levels{.first = skill.level(),
                             .last = DataSkill::getSkillMaxLevel(skill.id),
                             .effect = [&](int level) { return skillEffect(skill.id, level); },
                             .highlight = skill.bonus > 0 ? std::optional(kRaisedLevel) : std::nullopt};
    placeSkillLevels(mScrollView, makeSkillDesc(skill.id), levels);
    // From level 4 the text names level 5; at the maximum it is empty.
    mEffect = levels.first < levels.last ? levelText(levels.first + 1) : "";
    showPrice(skill.price(), skill.level() < kHighestTrainedLevel);
    // Only the kind of skill decides here; whether it has been trained far enough is judged in
    // VeskHeroSkillEnhancePopup.
    setEnabled(mButtonEnhance, DataSkill::isAdvSkill(skill.id));
}

void VeskHeroSkillPopup2::onEnhanceClicked()
{
    confirm(&VeskHeroManage::showHeroSkillEnhancePopup);
}
