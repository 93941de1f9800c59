#pragma once

#include "bases/FeatureScene.h"
#include "planet/interior/VeskPlanetInterior.h"

/// The frame around one own planet, over the planets' scene.
class VeskPlanetInteriorScene : public FeatureScene
{
public:
    VeskPlanetInteriorScene() : FeatureScene("ccb/VeskPlanetInterior") {}

    /// Brings a fresh planet list along.
    void goBack() override;
    void backKeyPressed() override;

    bool init() override;
    void bind(Binder& layout) override;

private:
    Ref<VeskPlanetInterior> mVeskPlanetInterior;
};
