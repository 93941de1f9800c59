/*
 * Takes from a hero's record the few figures that decide the looks and puts them into the sprites
 * and label that the layout offers. bind() must run before show() or hide(), and it leaves out the
 * parts whose names are empty.
 */
#include "hero/HeroBadge.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

HeroLook HeroLook::of(const JsonView& hero)
{
    const JsonView level = hero.at("level");
    // A level of {"cur": 7} and a plain 7 both give 7.
    return {.image = hero.at("image").integer(),
            .grade = hero.at("grade").integer(),
            .level = (level.isObject() ? level.at("cur") : level).integer(),
            .skillId = hero.at("skill_id").integer()};
}

void HeroBadge::bind(Binder& layout, const Names& names, Portrait portrait)
{
    mPortrait = portrait;
    layout.member(names.image, mImage);
    if (!names.grade.empty())
        layout.member(names.grade, mGrade);
    if (!names.level.empty())
        layout.member(names.level, mLevel);
    if (!names.skill.empty())
        layout.member(names.skill, mSkill);
}

void HeroBadge::show(const HeroLook& look) const
{
    (mPortrait == kLarge ? Terms::setHeroImageLarge : Terms::setHeroImageSmall)(mImage, look.image, look.skillId);
    setImage(mGrade, heroGradeIcon(look.grade));
    setText(mLevel, std::to_string(look.level));
    setImage(mSkill, Terms::getSkillTypeIconPath(look.skillId));
    // Visibility is set for every part on each call, so a badge that was hidden, or last showed a
    // hero without a skill, appears properly for the next one.
    setShown(mImage, true);
    setShown({mGrade, mLevel}, look.grade != 0);
    setShown(mSkill, look.skillId != 0);
}

void HeroBadge::hide() const
{
    setShown({mImage, mGrade, mLevel, mSkill}, false);
}

void setPortrait(Sprite* sprite, const JsonView& hero)
{
    const HeroLook look = HeroLook::of(hero);
    Terms::setHeroImageLarge(sprite, look.image, look.skillId);
}
