/*
 * Declares a tooltip with a fixed set of ten rows, each a node with its icon and text, inside a
 * frame that setData stretches to the rows in use.
 */
#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "popups/Tooltip.h"

#include <array>

/// Lists what a reward contains.
class VeskTooltipReward : public Tooltip
{
public:
    static constexpr int kTag = 87654322;
    void setData(Node* node, int rewardId);
    void bind(Binder& layout) override;

private:
    static constexpr int kRows = 10;
    Ref<NinePatch> mFrame;
    std::array<Ref<Node>, kRows> mRewardNode;
    std::array<Ref<Sprite>, kRows> mRewardIcon;
    std::array<Ref<Label>, kRows> mRewardText;
};
