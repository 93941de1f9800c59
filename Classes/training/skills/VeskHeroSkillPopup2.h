#pragma once

#include "training/skills/LevelUpPopup.h"

class ScrollView;

/// Trains a hero's skill: all levels that lie ahead, and the way to its promotion.
class VeskHeroSkillPopup2 : public LevelUpPopup
{
public:
    VeskHeroSkillPopup2();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 405;

    void updateData() override;
    void onEnhanceClicked();

    Ref<ScrollView> mScrollView;
    Ref<Button> mButtonEnhance;
};
