#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>

struct Exter;

/// One of the ten steps of a run; the current one shows its reward.
class VeskConquerPoint : public Node
{
public:
    /// Puts this point in its place on the track and marks it as passed, current or still to come. Steps count from 0.
    void setStep(int step, int current);
    void showReward(int step, const Exter& exter);

    void bind(Binder& layout) override;

private:
    Ref<Node> mNextLinkOn, mNextLinkOff, mItemLink, mItemNode, mClearNode;
    Ref<Sprite> mItemIcon, mArrowImg;
    Ref<Label> mItemLevel;
    std::array<Ref<Label>, 2> mItemSpec;
};
