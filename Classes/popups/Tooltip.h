#pragma once

#include "engine/scene/Layer.h"

/// Goes at the next touch anywhere; that touch still reaches what lies beneath.
class Tooltip : public Layer
{
public:
    Tooltip();
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;
    void removeThis(float dt) { removeFromParent(); }

protected:
    /// Where a point of a node, cut to whole numbers, lies in the window.
    static Point inWindow(const Node* node, float x, float y);

    static constexpr float kGap = 10;
};
