#pragma once

#include "engine/scene/Node.h"

/// A layout may leave any member out.
inline void showNode(Node* node, bool shown)
{
    if (node)
        node->setVisible(shown);
}
