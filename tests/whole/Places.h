#pragma once

#include "bases/VeskModalLayer.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/Label.h"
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

/// What is unfinished on the screen or in the log: a placeholder, the key of a text, a missing picture, sound or
/// layout.
inline std::vector<std::string> flaws(const std::vector<std::string>& log)
{
    std::vector<std::string> found;
    eachNode(runningScene(), [&](Node* node) {
        const auto* label = dynamic_cast<Label*>(node);
        const auto* button = dynamic_cast<Button*>(node);
        const std::string text = label ? label->text() : button ? button->title() : "";
        const bool isKey = text.find("? <") != std::string::npos;
        if (node->isShown() && (isKey || text.find("{{") != std::string::npos))
            found.push_back(text);
    });
    for (const std::string& line : log)
        for (const char* words : {"can't be", "no sound for", "loaded sheet", "has no ", "undefined "})
            if (line.find(words) != std::string::npos)
                found.push_back(line);
    return found;
}
