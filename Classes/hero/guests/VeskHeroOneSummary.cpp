/*
 * Fills one card from the visitor at a position and reports taps with that position. setVisitor
 * has to run before the entrance or a tap, as both use what it stores.
 */
#include "hero/guests/VeskHeroOneSummary.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

void VeskHeroOneSummary::bind(Binder& layout)
{
    mBadge.bind(layout, {.image = "mImage", .grade = "mHeroGrade", .level = "mLevel", .skill = "mSpecialIcon"},
                HeroBadge::kLarge);
    mEntrance.bind(layout);
    BIND(layout, mHeroButton, mName);
    // These two may be absent from a layout, hence the setText and setImage helpers below instead
    // of direct calls.
    BIND_OPTIONAL(layout, mJob, mAbilityIcon);
    layout.button("onHeroButtonClicked", this, &VeskHeroOneSummary::onHeroButtonClicked);
}

void VeskHeroOneSummary::setVisitor(int position, const Callback<int>& tapped)
{
    mPosition = position;
    mTapped = tapped;
    const JsonView hero = visitorAt(position);
    // Kept for animateHeroIntro, which picks the entrance by grade.
    mGrade = hero("grade").integer();
    mBadge.show(hero);
    setShown(mBadge.skill(), true);
    mName->setText(heroName(hero));
    setText(mJob, Terms::getHeroJobName(hero("job").text()));
    setImage(mAbilityIcon, Terms::getAbilityTypeIconPath(hero("job").integer()));
}

void VeskHeroOneSummary::animateHeroIntro() const
{
    mEntrance.prepare();
    mEntrance.animate(mGrade);
}
