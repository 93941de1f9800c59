#pragma once

#include "bases/ResultPopup.h"
#include "engine/drawing/NinePatch.h"

/// Shows how much experience a hero has just gained: the bar holds what was there, and the gain grows in.
class VeskActionHeroPopup : public ResultPopup
{
public:
    VeskActionHeroPopup() : ResultPopup(tags::VeskActionHeroPopup) {}
    /// `step`: experience before; `step4` and `step2`: where the level began and the next begins; `step3`: the gain.
    void setHeroData(int image, int skillId, int step, int step4, int step2, int step3, int level,
                     const std::string& grade, bool hideBooster);
    void setHeroName(const std::string& name);
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    Ref<Sprite> mHeroImg, mExpBooster, mHeroGrade;
    Ref<Label> mName, mExpLabel, mExpTotal, mExpGain, mLevel;
    Ref<NinePatch> mExpGainBar, mCurBar;
};
