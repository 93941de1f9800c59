#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Progress.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The board's gauge: both races' points, and the front line between them. It moves on from where the last board left
/// it.
class BalanceGauge
{
public:
    void bind(Binder& layout);
    void show();
    void showRing(bool shown) const;
    /// The sparks on the front line die down.
    void ceaseFire() const;

private:
    void markFront(float front, Size whole);

    std::array<Ref<Label>, 2> mRacePoint;
    Ref<Sprite> mBalanceBar, mBalanceRest, mAreaAlertRing;
    Ref<NinePatch> mBalanceBarMyPoint;
    Ref<Node> mBalanceLabelMyPoint;
    Ref<Progress> mProgress;
    Weak<Particles> mSparks; // they remove themselves
};
