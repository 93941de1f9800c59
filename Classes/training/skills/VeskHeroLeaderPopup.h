#pragma once

#include "training/skills/LevelUpPopup.h"

class ScrollView;

/// Trains a hero's unique skill: all levels that lie ahead.
class VeskHeroLeaderPopup : public LevelUpPopup
{
public:
    VeskHeroLeaderPopup();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 405;

    void updateData() override;

    Ref<ScrollView> mScrollView;
};
