#pragma once

#include "core/VeskModalLayer.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/Label.h"
#include "tests/support/Game.h"

// Where a player stands who walks through the whole game.

/// As code reads them: "ccb/hero/VeskHeroCard".
std::vector<std::string> shippedLayouts();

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

/// True for one of this class, and for all below it.
template <class T> bool liesIn(const Node* node)
{
    while (node && !dynamic_cast<const T*>(node))
        node = node->parent();
    return node;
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

/// Unfinished things: a placeholder or the key of a text on the screen, what a table doesn't know, an age since 1970,
/// and any line in the log, where a missing picture, sound or layout is told; lost answers are the tests' doing.
std::vector<std::string> flaws(const std::vector<std::string>& log);
