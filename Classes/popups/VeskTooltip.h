#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "popups/Tooltip.h"

#include <string>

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
    void wrapWords();
    void setSide(int side);
    void moveArrows(float distance);

    Ref<Label> mTitle, mContent;
    Ref<NinePatch> mFrame, mArrowTop, mArrowBottom;
};
