#include "hero/visitors/Hiring.h"

#include "core/News.h"
#include "core/Reply.h"
#include "core/SharedPopups.h"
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
    reply.keep();
    VeskHeroOneSmall::mNewHeroID = reply("hero_info.id").id();
}

void announceHiredHero(const Reply& reply, const Callback<>& then)
{
    if (VeskActionPopup* popup = sharedPopups().showActionPopup(kHeroHired))
        popup->setActionData("", heroName(reply("hero_info")));
    news().setPostProcessCallback(then);
}
