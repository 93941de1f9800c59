/*
 * Sets a hero's skill beside the levels of its advanced form and opens the way to promotion once
 * the skill is trained far enough. HeroSkill splits the level into what was learnt and what trons
 * add: the display uses the sum, the condition only the learnt part. The button leads to a
 * confirmation and sends nothing itself.
 */
#include "training/skills/VeskHeroSkillEnhancePopup.h"

#include "core/Format.h"
#include "data/DataSkill.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "training/skills/HeroSkill.h"

namespace
{
constexpr int kPromotionLevel = 12;
constexpr Color kBonusColor{255, 108, 54};
} // namespace

VeskHeroSkillEnhancePopup::VeskHeroSkillEnhancePopup() : TrainingPopup(tags::VeskHeroSkillEnhancePopup, kView) {}

void VeskHeroSkillEnhancePopup::bind(Binder& layout)
{
    TrainingPopup::bind(layout);
    mCost->bind(layout);
    BIND(layout, mScrollView, mButtonEnhance, mDesc, mWarning, mSkillIcon, mSkillName, mSkillDesc, mSkill0,
         mSkillDesc0);
    layout.button("onEnhanceClicked", this, &VeskHeroSkillEnhancePopup::onEnhanceClicked);
    layout.button("onCancelClicked", this, &VeskHeroSkillEnhancePopup::onCancelClicked);
}

void VeskHeroSkillEnhancePopup::updateData()
{
    const HeroSkill skill(hero());
    setImage(mSkillIcon, Terms::getSkillTypeIconPath(skill.id));
    setText(mSkillName, DataSkill::getSkillNameById(skill.id));
    setText(mSkillDesc, DataSkill::getSkillDescById(skill.id));
    setText(mSkill0, levelText(skill.level()));
    setText(mSkillDesc0, skillEffect(skill.id, skill.level()));
    if (skill.bonus > 0)
        mSkill0->setColor(kBonusColor);

    const int advanced = DataSkill::getAdvSkillID(skill.id);
    // The row begins at an own level of 1 with the trons' share on top: a bonus of 2 starts it at
    // level 3. No card is marked as current, since the hero doesn't have the advanced form yet.
    placeSkillLevels(mScrollView, makeSkillDesc(advanced),
                     {.first = skill.bonus + 1,
                      .last = DataSkill::getSkillMaxLevel(advanced),
                      .effect = [&](int level) { return skillEffect(advanced, level); },
                      .highlight = skill.bonus > 0 ? std::optional(kBonusColor) : std::nullopt,
                      .firstIsCurrent = false});

    const TrainingPrice price{DataSkill::getAdvSkillCost(skill.id), DataSkill::getAdvSkillAdvItemID(skill.id),
                              DataSkill::getAdvSkillAdvItemNum(skill.id)};
    // Trons don't count here: 11 learnt levels with a bonus of 2 are shown as level 13 but fall
    // short of 12.
    const bool ready = skill.own >= kPromotionLevel;
    // The cost is shown before readiness is tested, so the price can be seen even while the level
    // is too low.
    setEnabled(mButtonEnhance, mCost->show(price, "C16011.inventory") && ready);
    setText(mWarning, filled(term("msg_skill_promote_level"), {{"{{level}}", skill.own}}));
    // Warning and description exclude each other. Missing items turn off the button but don't
    // bring up the warning.
    setShown(mWarning, !ready);
    setShown(mDesc, ready);
}

void VeskHeroSkillEnhancePopup::onEnhanceClicked()
{
    confirm(&VeskHeroManage::showHeroSkillEnhanceConfirmPopup);
}
