#pragma once

#include "core/VeskModalLayer.h"

/// On the stage and visible, with no popup over it.
inline bool isInFront(const Node* node)
{
    return node->isRunning() && node->isShown() && !VeskModalLayer::above(node);
}
