#pragma once

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/NinePatch.h"
#include "engine/Sprite.h"

#include <array>
#include <string>

/// Goes at the next touch anywhere; that touch still reaches what lies beneath.
class Tooltip : public Layer
{
public:
    Tooltip();
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;
};

/// A title and a text that explain the node it points at.
class VeskTooltip : public Tooltip
{
public:
    static constexpr int kTag = 87654321;
    enum Side { Above, AboveMiddle, Below };

    /// Puts itself next to the node, inside the window, on top of the running scene.
    void setData(Node* node, int placement, const std::string& title, const std::string& content, bool autoRemove);
    void bind(Binder& layout) override;

private:
    void setSide(int side);
    void moveArrows(float distance);
    void removeThis(float dt) { removeFromParent(); }

    Ref<Label> mTitle, mContent;
    Ref<NinePatch> mArrowTop, mArrowBottom;
};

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
