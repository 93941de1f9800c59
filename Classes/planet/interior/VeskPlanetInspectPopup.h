#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "planet/interior/PlanetActionPopup.h"

/// Sends the governor on a round of the planet, and tells what it brought: a resource, an item, experience.
class VeskPlanetInspectPopup : public PlanetActionPopup
{
public:
    VeskPlanetInspectPopup();

    void bind(Binder& layout) override;

private:
    static constexpr int kView = 904;

    void fill() override;
    void onButtonOKClicked();

    void showResult() override;
    void showInspectExtraResult();
    void afterInspectResultShowActionHeroPopup();

    Ref<Label> mHeroName, mJob, mHeroLevel, mHeroExp, mAPCost;
    Ref<Sprite> mHeroImage;
    Ref<Node> mExpBar;
};
