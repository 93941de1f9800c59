#pragma once

#include "engine/controls/Button.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "startup/StartRecord.h"

#include <algorithm>
#include <initializer_list>

/// A hidden or disabled button, or one beyond the window's edge, is none.
inline bool canBePressed(const Node* root, const Node* node)
{
    const auto* button = dynamic_cast<const Button*>(node);
    const Size window = windowSize();
    if (!node || (button && !button->isEnabled()) ||
        !Rect{0, 0, window.width, window.height}.contains(
            node->toWorld({node->contentSize().width / 2, node->contentSize().height / 2})))
        return false;
    while (node != root && node->isVisible())
        node = node->parent();
    return node == root;
}

/// Reads a layout on the player's way into the game. Where it can't be made, or lacks a button with one of these
/// handlers, he is stuck, and leaving counts as a failed start: a package may be to blame.
template <class T>
T* readNeededLayout(const std::string& name, Object* owner, std::initializer_list<const char*> handlers = {})
{
    T* root = readLayout<T>(name, owner);
    if (!root || !std::ranges::all_of(
                     handlers, [root](const char* handler) { return canBePressed(root, findNamed(root, handler)); }))
        startRecord().mustGoOn();
    return root;
}
