/*
 * Dresses a visitor's card: bind connects the layout's parts, then setVisitor looks the hero up by
 * position and fills them. The binding has to come first, since the label and frames are used
 * without a check.
 */
#include "hero/visitors/VeskHeroWaitingOne.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

namespace
{
constexpr int kUniqueGrade = 6;
} // namespace

void VeskHeroWaitingOne::bind(Binder& layout)
{
    mBadge.bind(layout, {.image = "mImage", .grade = "mHeroGrade", .skill = "mSpecialIcon"});
    BIND(layout, mName, mNewTag, mFrameGrade5m, mFrameGrade6, mTutorialTarget);
    layout.button("onHeroButtonClicked", this, &VeskHeroWaitingOne::onHeroButtonClicked);
}

void VeskHeroWaitingOne::setVisitor(int position, const Callback<int>& tapped)
{
    mPosition = position;
    mTapped = tapped;
    const JsonView hero = visitorAt(position);
    mBadge.show(hero);
    setFittedText(mName, heroName(hero));
    mFrameGrade5m->setVisible(isMasterHero(hero));
    // A threshold, so grade 7 would get this frame too.
    mFrameGrade6->setVisible(hero("grade").integer() >= kUniqueGrade);
    mNewTag->setVisible(isNewVisitor(hero("id").id()));
}
