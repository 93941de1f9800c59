#include "core/SharedPopups.h"

#include "core/Format.h"
#include "core/Popups.h"
#include "core/Store.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionHeroPopup.h"
#include "popups/VeskActionItemAcquirePopup.h"

VeskActionHeroPopup* SharedPopups::showActionHeroPopup(bool hideBooster)
{
    const JsonView hero = store("C02110.planet_info.hero_info");
    if (!hero.isObject())
        return nullptr;
    auto* popup = showActionHeroPopup(store("C03000"), hero("level.cur").integer(), hero.at("image").integer(),
                                      hero.at("skill_id").integer(), hero.at("grade").text(), hideBooster);
    if (popup)
        popup->setHeroName(urlDecode(hero.at("name").text()));
    return popup;
}

VeskActionHeroPopup* SharedPopups::showActionHeroPopup(const JsonView& reply, int level, int image, int skillId,
                                                       const std::string& grade, bool hideBooster)
{
    return showActionHeroPopup(reply.at("step").integer(), reply.at("step2").integer(), reply.at("step3").integer(),
                               reply.at("step4").integer(), level, image, skillId, grade, hideBooster);
}

VeskActionHeroPopup* SharedPopups::showActionHeroPopup(int step, int step2, int step3, int step4, int level, int image,
                                                       int skillId, const std::string& grade, bool hideBooster)
{
    if (step3 <= 0)
        return nullptr;
    playSound("sound_heroexp");
    auto* popup = readLayout<VeskActionHeroPopup>("ccb/VeskActionHeroPopup");
    if (!popup)
        return nullptr;
    popups().addModalPopup(popup);
    popup->setHeroData(image, skillId, step, step4, step2, step3, level, grade, hideBooster);
    return popup;
}

VeskActionItemAcquirePopup* SharedPopups::showActionItemAcquirePopup()
{
    auto* popup = readLayout<VeskActionItemAcquirePopup>("ccb/VeskActionItemAcquirePopup");
    popups().addModalPopup(popup);
    return popup;
}

VeskActionExterAcquirePopup* SharedPopups::showActionExterAcquirePopup()
{
    auto* popup = readLayout<VeskActionExterAcquirePopup>("ccb/VeskActionExterAcquirePopup");
    popups().addModalPopup(popup);
    return popup;
}
