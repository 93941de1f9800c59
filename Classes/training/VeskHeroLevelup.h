#pragma once

#include "bases/ResultPopup.h"

/// Announces a hero's new level and what it has raised: one popup for each entry of "info"."hero_level".
class VeskHeroLevelup : public ResultPopup
{
public:
    VeskHeroLevelup() : ResultPopup(tags::VeskHeroLevelup) {}

    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }

private:
    void fill() override;
    void appeared() override;
    void goOn() override;

    Ref<Label> mContent, mLevel;
    Ref<Sprite> mHeroGrade;
};
