#include "hero/guests/VeskHeroOneSummary.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

void VeskHeroOneSummary::bind(Binder& layout)
{
    mBadge.bind(layout, {.image = "mImage", .grade = "mHeroGrade", .level = "mLevel", .skill = "mSpecialIcon"},
                HeroBadge::kLarge);
    mEntrance.bind(layout);
    BIND(layout, mHeroButton, mName, mJob, mAbilityIcon);
    layout.button("onHeroButtonClicked", this, &VeskHeroOneSummary::onHeroButtonClicked);
}

void VeskHeroOneSummary::setVisitor(int position, const Callback<int>& tapped)
{
    mPosition = position;
    mTapped = tapped;
    const JsonView hero = visitorAt(position);
    mGrade = hero("grade").integer();
    mBadge.show(hero);
    mBadge.skill()->setVisible(true);
    mName->setText(heroName(hero));
    mJob->setText(Terms::getHeroJobName(hero("job").text()));
    mAbilityIcon->setImage(Terms::getAbilityTypeIconPath(hero("job").integer()));
}

void VeskHeroOneSummary::animateHeroIntro() const
{
    mEntrance.prepare();
    mEntrance.animate(mGrade);
}
