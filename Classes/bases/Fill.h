#pragma once

#include "engine/scene/Geometry.h"

#include <initializer_list>
#include <string>

class Button;
class Label;
class Node;
class Sprite;

// A layout may lack any of its members: these leave out what isn't there.

void setText(Label* label, const std::string& text);
/// For texts from outside, of any length: one line within the width of the label's parent, smaller and at last cut.
void setFittedText(Label* label, const std::string& text);
void setImage(Sprite* sprite, const std::string& path);
/// Every state of the button shows it.
void setTitle(Button* button, const std::string& text);
void setShown(Node* node, bool shown);
void setShown(std::initializer_list<Node*> nodes, bool shown);
void setEnabled(Button* button, bool enabled);
/// Shown and enabled, or neither.
void setOffered(Button* button, bool offered);
/// Invisible, but takes touches.
void setButtonBlank(Button* button);
/// Over the whole window: a tap anywhere presses it.
void setButtonFullScreen(Button* button);
/// For a path that a data file or a text gives: without such a file the sprite stays as it is. True when there is one.
bool setImageIfThere(Sprite* sprite, const std::string& path);
void setX(Node* node, float x);
void setY(Node* node, float y);
/// In the red of what is missing or dangerous.
void setAlarmed(Label* label);
/// Red while it is short of something, else in its usual colour.
void setAlarmed(Label* label, bool alarmed, Color usual);
/// Scales down the box that holds a picture and nothing else, until a large picture fits the room that the box was laid
/// out in.
void shrinkToBox(Node* picture);
