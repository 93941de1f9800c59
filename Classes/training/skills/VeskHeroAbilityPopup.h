#pragma once

#include "training/skills/LevelUpPopup.h"

#include <array>

/// Trains a hero's calling: what it does now beside what it will do.
class VeskHeroAbilityPopup : public LevelUpPopup
{
public:
    VeskHeroAbilityPopup();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 404;

    void updateData() override;

    std::array<Ref<Label>, 2> mLevel, mLevelDesc;
    Ref<Label> mGap;
};
