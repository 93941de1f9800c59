#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>

struct Exter;

/// One of the ten steps of a run; the current one shows its reward.
class VeskConquerPoint : public Node
{
public:
    /// Both count from 0. It also takes its place on the track.
    void setStep(int step, int current);
    void showReward(int step, const Exter& exter);

    void bind(Binder& layout) override;

private:
    Ref<Node> mNextLinkOn, mNextLinkOff, mItemLink, mItemNode, mClearNode;
    Ref<Sprite> mItemIcon, mArrowImg;
    Ref<Label> mItemLevel;
    std::array<Ref<Label>, 2> mItemSpec;
};
