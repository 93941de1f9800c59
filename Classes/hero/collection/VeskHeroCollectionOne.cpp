/*
 * Draws one cell of the collection, either a hero or a blank for one still to come. setHero fills
 * in the badge and the texts, while fill decides what is visible from mSpecialId, where 0 means
 * that setHero has given the cell no hero.
 */
#include "hero/collection/VeskHeroCollectionOne.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "store/StoreApi.h"

void VeskHeroCollectionOne::bind(Binder& layout)
{
    // One class serves two layouts: a cell taller than it is wide gets the large badge, any other
    // the small one.
    const bool upright = contentSize().height > contentSize().width;
    mBadge.bind(layout, {.image = "mImage", .grade = "mHeroGrade", .skill = "mSpecialIcon"},
                upright ? HeroBadge::kLarge : HeroBadge::kSmall);
    BIND(layout, mHeroButton, mComingImg, mComingSoon, mBeforeOverlay);
    BIND_OPTIONAL(layout, mName, mJob);
    layout.button("onHeroButtonClicked", this, &VeskHeroCollectionOne::onHeroButtonClicked);
}

void VeskHeroCollectionOne::setHero(int specialId, bool collected)
{
    mSpecialId = specialId;
    mCollected = collected;
    const Json::Value record = specialHeroRecord(specialId, specialId);
    const JsonView hero = record;
    mBadge.show(hero);
    setShown(mBadge.skill(), true);
    setText(mName, heroName(hero));
    setText(mJob, Terms::getHeroJobName(hero("job").text()));
}

void VeskHeroCollectionOne::fill()
{
    const bool isKnown = mSpecialId != 0;
    setOffered(mHeroButton, isKnown);
    setShown({mName, mJob}, isKnown);
    setShown({mComingImg, mComingSoon}, !isKnown);
    // Blank cells keep the overlay too, since mCollected starts as false.
    mBeforeOverlay->setVisible(!mCollected);
    if (!isKnown)
        mBadge.hide();
}

void VeskHeroCollectionOne::onHeroButtonClicked()
{
    showMarketHeroInfoPopup(mSpecialId, mCollected);
}
