#include "popups/VeskActionHeroPopup.h"

#include "bases/Bars.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

#include <algorithm>

void VeskActionHeroPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.member("mHeroImg", mHeroImg);
    layout.member("mName", mName);
    layout.member("mExpLabel", mExpLabel);
    layout.member("mExpGainBar", mExpGainBar);
    layout.member("mCurBar", mCurBar);
    layout.member("mExpTotal", mExpTotal);
    layout.member("mExpGain", mExpGain);
    layout.member("mExpBooster", mExpBooster);
    layout.member("mHeroGrade", mHeroGrade);
    layout.member("mLevel", mLevel);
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
