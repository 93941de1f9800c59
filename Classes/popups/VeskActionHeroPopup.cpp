#include "popups/VeskActionHeroPopup.h"

#include "bases/Bars.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/Store.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

#include <algorithm>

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

void VeskActionHeroPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mHeroImg, mName, mExpLabel, mExpGainBar, mCurBar, mExpTotal, mExpGain, mExpBooster, mHeroGrade,
         mLevel);
}

void VeskActionHeroPopup::fill()
{
    ResultPopup::fill();
    setText(mTitle, term("result_construct"));
    setText(mExpLabel, term("hero_xp"));
}

void VeskActionHeroPopup::setHeroName(const std::string& name)
{
    setText(mName, name);
}

void VeskActionHeroPopup::setHeroData(int image, int skillId, int step, int step4, int step2, int step3, int level,
                                      const std::string& grade, bool hideBooster)
{
    const int64_t before = int64_t{step} - step4, needed = int64_t{step2} - step4;
    Terms::setHeroImageLarge(mHeroImg, image, skillId);
    setText(mExpTotal, std::to_string(std::max<int64_t>(before + step3, 0)) + " / " + std::to_string(needed));
    setText(mExpGain, format("+ %d", step3));
    setGainBar(mCurBar, mExpGainBar, before, step3, needed);
    if (mExpBooster)
        mExpBooster->setVisible(!hideBooster && store("info.booster.research").number() > 0);
    setText(mLevel, term("icon_lv") + " " + std::to_string(level));
    if (mHeroGrade)
        mHeroGrade->setTexture(textures().load(Terms::getInstance()->getHeroGradeIconPath(grade)));
}
