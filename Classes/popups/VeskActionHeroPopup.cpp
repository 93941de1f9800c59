/*
 * Shows the experience that a hero has gained, as numbers and as a bar. The short opener takes
 * gain and governor from the stored answers and passes them to the full one, which plays the
 * sound, opens the popup and has setHeroData fill it. Both return null when there is nothing to
 * show, and VeskActionPopup::goOn relies on that to go on by itself.
 */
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
    const JsonView governor = store("C02110.planet_info.hero_info");
    return governor.isObject() ? showActionHeroPopup(HeroGain::numberedIn(store("C03000")), governor, hideBooster)
                               : nullptr;
}

VeskActionHeroPopup* SharedPopups::showActionHeroPopup(const HeroGain& gain, const JsonView& hero, bool hideBooster)
{
    // Tested before the sound, so that a hero without a gain causes neither sound nor popup.
    if (gain.gained <= 0)
        return nullptr;
    playSound("sound_heroexp");
    auto* popup = readLayout<VeskActionHeroPopup>("ccb/VeskActionHeroPopup");
    popups().addModalPopup(popup);
    if (popup)
        popup->setHeroData(gain, hero, hideBooster);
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

void VeskActionHeroPopup::setHeroData(const HeroGain& gain, const JsonView& hero, bool hideBooster)
{
    // Counts from the start of the level, in 64 bits. With a level from 1000 to 1500, 1200 before
    // and 100 gained, before is 200, needed is 500 and the label reads "300 / 500". If the level
    // has risen, before can be negative: 900 gives -100.
    const int64_t before = int64_t{gain.before} - gain.thisLevel, needed = int64_t{gain.nextLevel} - gain.thisLevel;
    const JsonView level = hero("level");
    Terms::setHeroImageLarge(mHeroImg, hero("image").integer(), hero("skill_id").integer());
    setText(mName, Terms::getURLDecode(hero("name").text()));
    setText(mExpTotal, std::to_string(std::max<int64_t>(before + gain.gained, 0)) + " / " + std::to_string(needed));
    setText(mExpGain, format("+ %d", gain.gained));
    setGainBar(mCurBar, mExpGainBar, before, gain.gained, needed);
    mExpBooster->setVisible(!hideBooster && store("info.booster.research").number() > 0);
    // The level comes either as an object with "cur" or as a plain number.
    setText(mLevel, term("icon_lv") + " " + std::to_string((level.isObject() ? level("cur") : level).integer()));
    mHeroGrade->setTexture(textures().load(Terms::getInstance()->getHeroGradeIconPath(hero("grade").text())));
}
