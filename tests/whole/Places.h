#pragma once

#include "bases/VeskModalLayer.h"
#include "engine/controls/TextField.h"
#include "tests/support/Game.h"

// Where a player stands who walks through the whole game.

/// The popup on top, or else the scene.
inline Node* topmost()
{
    Node* top = runningScene();
    eachNode(runningScene(), [&](Node* node) {
        if (auto* popup = dynamic_cast<VeskModalLayer*>(node); popup && popup->blocksScene() && popup->isRunning())
            top = popup;
    });
    return top;
}

/// The buttons, menu items and fields that a finger can reach now.
inline std::vector<Node*> pressable()
{
    std::vector<Node*> found;
    eachNode(runningScene(), [&](Node* node) {
        const bool control = dynamic_cast<Control*>(node) || dynamic_cast<MenuItem*>(node);
        if ((control || dynamic_cast<TextField*>(node)) && whyUntouchable(node).empty())
            found.push_back(node);
    });
    return found;
}
