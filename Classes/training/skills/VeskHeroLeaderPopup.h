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
    void updateData() override;

    Ref<ScrollView> mScrollView;
};
