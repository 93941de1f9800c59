/*
 * Looks up in one table how a hero card presents a status: the key of its text and, for the four
 * posts, a flag image. Duty is read from the same table, so giving a row a flag also puts that
 * status on duty.
 */
#include "hero/cards/CardParts.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

#include <algorithm>

namespace
{
struct StatusLook {
    HeroStatus status;
    const char *text, *flag;
};
constexpr StatusLook kLooks[] = {
    {HeroStatus::Ready, "hero_status_ready", nullptr},
    {HeroStatus::Planet, "hero_status_planet", "img/icon/i-f-planet.png"},
    {HeroStatus::Research, "hero_status_research", "img/icon/i-f-hresearch.png"},
    {HeroStatus::Fleet, "hero_status_fleet", "img/icon/i-f-fleet.png"},
    {HeroStatus::Expedition, "hero_status_explore", "img/icon/i-f-expedition.png"},
    {HeroStatus::Reserve, "hero_status_reserve", nullptr},
};

StatusLook lookOf(HeroStatus status)
{
    // A status missing from the table gets null for both text and flag, so it counts as off duty
    // and its strip is hidden.
    const auto look = std::ranges::find(kLooks, status, &StatusLook::status);
    return look == std::end(kLooks) ? StatusLook{} : *look;
}
} // namespace

bool isOnDuty(HeroStatus status)
{
    return lookOf(status).flag;
}

const char* dutyFlag(HeroStatus status)
{
    return isOnDuty(status) ? lookOf(status).flag : "img/icon/i-f-no.png";
}

void StatusBanner::bind(Binder& layout)
{
    BIND(layout, mStatusBanner, mHeroStatusText);
}

void StatusBanner::show(HeroStatus status) const
{
    const char* key = lookOf(status).text;
    setText(mHeroStatusText, key ? term(key) : "");
    setShown(mStatusBanner, key);
    // The key names the image as well: hero_status_fleet leads to
    // img/component/fm-hero_status_fleet.png.
    if (key)
        mStatusBanner->setImage(format("img/component/fm-%s.png", key));
}
