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

void announceHiredHero(const JsonView& hero, const Callback<>& refresh)
{
    if (VeskActionPopup* result = announce({.kind = kHeroHired, .name = heroName(hero), .then = refresh}))
        result->setActionHero(hero("image").integer(), hero("skill_id").integer());
}

JsonView hiredVisitor(int64_t id)
{
    const JsonView hero = heroAt(heroIndexOf(id));
    return heroStatus(hero) == HeroStatus::Visiting ? JsonView() : hero;
}
