#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "fleet/ShipFigures.h"

/// Five gauges with resistance and evasion below, as the layout template "fleet-gauges" lays them out.
class FleetGauges
{
public:
    void bind(Binder& layout);
    /// A whole fleet's attack and hit points are too long to be written out: `shortNumbers`.
    void show(const ShipFigures& figures, bool shortNumbers);
    /// Small marks on the gauges, to compare with.
    void mark(const ShipFigures& figures);

    /// Lets a screen's captions explain themselves, with the texts "FAMILY_attack" and "tip_FAMILY_attack" and so on.
    void bindTips(Binder& layout, const std::string& family);

private:
    struct Gauge {
        Ref<Label> value;
        Ref<NinePatch> bar;
        Ref<Sprite> guide;
        void bind(Binder& layout, const std::string& name);
    };

    Gauge mAttack, mAccuracy, mHp, mRange, mRate;
    std::array<Ref<Label>, 4> mResist, mEvasion;
    Ref<Object> mTips;
};
