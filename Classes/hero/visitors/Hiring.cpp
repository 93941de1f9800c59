/*
 * Holds the steps shared after a hire: sound and mark, announcement, and looking up the hired
 * hero.
 */
#include "hero/visitors/Hiring.h"

#include "core/VeskSound.h"
#include "hero/VeskHeroOneSmall.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kHeroHired = 140;
} // namespace

void noteHiredHero(const JsonView& hero)
{
    playSound("sound_hero_hire");
    VeskHeroOneSmall::mNewHeroID = hero("id").id();
}

void announceHiredHero(const Callback<>& refresh)
{
    announce({.kind = kHeroHired, .then = refresh});
}

JsonView hiredVisitor(int64_t id)
{
    const JsonView hero = heroAt(heroIndexOf(id));
    // A hero still listed as visiting counts as not hired, so callers get an empty record.
    return heroStatus(hero) == HeroStatus::Visiting ? JsonView() : hero;
}
