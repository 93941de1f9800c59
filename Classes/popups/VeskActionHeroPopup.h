#pragma once

#include "bases/ResultPopup.h"
#include "engine/drawing/NinePatch.h"
#include "popups/HeroGainRecord.h"

/// Shows how much experience a hero has just gained: the bar holds what was there, and the gain grows in.
class VeskActionHeroPopup : public ResultPopup
{
public:
    VeskActionHeroPopup() : ResultPopup(tags::VeskActionHeroPopup) {}
    void setHeroData(const HeroGain& gain, const JsonView& hero, bool hideBooster);
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    Ref<Sprite> mHeroImg, mExpBooster, mHeroGrade;
    Ref<Label> mName, mExpLabel, mExpTotal, mExpGain, mLevel;
    Ref<NinePatch> mExpGainBar, mCurBar;
};
