#pragma once

#include "engine/drawing/Label.h"

#include <array>

/// The reward of each rank in the player's grade. All of it stands in the texts.
class VeskWarRewardInfoContentNew : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    static constexpr int kRows = 13;

    std::array<Ref<Label>, kRows> mHonor, mGold, mMineral;
    Ref<Label> mTitleText, mDescEvent0, mDescEvent1, mDescNormal;
};
