#pragma once

#include "training/TrainingPopup.h"
#include "training/skills/SkillRows.h"
#include "training/skills/TrainingCost.h"

/// Promotes a skill that has been trained far enough: the skill as it is, beside the levels of its advanced form.
class VeskHeroSkillEnhancePopup : public TrainingPopup
{
public:
    VeskHeroSkillEnhancePopup();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 408;

    void updateData() override;
    void onEnhanceClicked();
    void onCancelClicked() { close(); }

    Ref<TrainingCost> mCost = create<TrainingCost>();
    Ref<ScrollView> mScrollView;
    Ref<Button> mButtonEnhance;
    Ref<Sprite> mSkillIcon;
    Ref<Label> mDesc, mWarning, mSkillName, mSkillDesc, mSkill0, mSkillDesc0;
};
