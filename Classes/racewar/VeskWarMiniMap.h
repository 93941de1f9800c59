#pragma once

#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// The three regions of the race war on the hub: who holds them, where they fight, and for how long yet.
/// Layout "VeskWarMiniMap", 420 x 300.
class VeskWarMiniMap : public Node
{
public:
    /// The hub, which gets the button's press.
    template <class Hub> void setOwner(Hub* hub) { mOnWarButton = Callback<>(hub, &Hub::onWarButtonClicked); }

    void bind(Binder& layout) override;
    void onEnter() override;
    void updateData();
    void setZoneStatus(int index, int code);

    Ref<Button> mWarButton;
    Ref<Label> mConflictZoneText;

private:
    static constexpr int kRegions = 3;

    void onWarButtonClicked();
    void updateGauge();
    void showTime(int left);

    Callback<> mOnWarButton;
    StateWatch mWar;
    StoredClock mClock;
    std::array<Ref<Node>, kRegions> mAreaImage, mAreaPoint;
    std::array<Ref<Sprite>, kRegions> mAreaRing;
    std::array<Ref<Label>, kRegions> mAreaName;
    Ref<Node> mLeftTimeNode, mLeftTimeNode2;
    Ref<Label> mLeftTime, mLeftTime2;
    Ref<NinePatch> mBalanceBar;
};
