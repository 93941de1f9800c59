#pragma once

#include "bases/FeatureScene.h"
#include "expedition/VeskExpeditionPrepare.h"

class VeskPlanetScene;

/// The frame around one expedition area, over the planets' scene.
class VeskExpeditionPrepareScene : public FeatureScene
{
public:
    VeskExpeditionPrepareScene() : FeatureScene("ccb/VeskExpeditionPrepare", kView) {}

    Weak<VeskPlanetScene> hostScene;
    void setPrepareData(int areaId, const pugi::xml_node& areaNode);

    /// The button brings the expedition's fresh state along; the key leaves at once.
    void goBack() override;
    void backKeyPressed() override;

    bool init() override { return FeatureScene::init() && mVeskExpeditionPrepare; }
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 905;

    void fill() override;

    Ref<VeskExpeditionPrepare> mVeskExpeditionPrepare;
};
