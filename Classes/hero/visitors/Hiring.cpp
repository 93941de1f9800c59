#include "hero/visitors/Hiring.h"

#include "core/Reply.h"
#include "core/VeskSound.h"
#include "hero/VeskHeroOneSmall.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kHeroHired = 140;
} // namespace

void noteHiredHero(const Reply& reply)
{
    playSound("sound_hero_hire");
    VeskHeroOneSmall::mNewHeroID = reply("hero_info.id").id();
}

void announceHiredHero(const Reply& reply, const Callback<>& then)
{
    announce({.kind = kHeroHired, .name = heroName(reply("hero_info")), .then = then});
}
