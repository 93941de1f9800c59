#pragma once

#include "core/VeskModalLayer.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/Label.h"
#include "tests/support/Game.h"

#include <regex>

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
/// and any line in the log, where a missing picture, sound or layout is told.
inline std::vector<std::string> flaws(const std::vector<std::string>& log)
{
    static const std::regex kSigns(R"(\{\{|\? <|unknown|\d{4}d .*ago)");
    std::vector<std::string> found = log;
    eachNode(runningScene(), [&](Node* node) {
        const auto* label = dynamic_cast<Label*>(node);
        const auto* button = dynamic_cast<Button*>(node);
        const std::string text = label ? label->text() : button ? button->title() : "";
        if (node->isShown() && std::regex_search(text, kSigns))
            found.push_back(text);
    });
    return found;
}
