#pragma once

#include "core/Popups.h"
#include "core/VeskModalLayer.h"

/// On the stage and visible, with no popup over it.
inline bool isInFront(const Node* node)
{
    if (!node->isRunning() || !node->isShown())
        return false;
    while (node && !dynamic_cast<const Layer*>(node))
        node = node->parent();
    return node ? !VeskModalLayer::above(static_cast<const Layer*>(node)) : !popups().hasPopup();
}
