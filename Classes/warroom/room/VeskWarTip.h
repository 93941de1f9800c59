#pragma once

#include "core/VeskModalLayer.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// A piece of advice between the attack and its replay. It can't be skipped, and goes with its scene.
class VeskWarTip : public VeskModalLayer
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

    /// Runs when the tip's time is over.
    Callback<> onRead;

private:
    void nextStep(float dt);

    Ref<Sprite> mBg;
    Ref<Label> mTxt;
};
