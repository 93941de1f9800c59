#pragma once

#include <string>

class Button;
class Label;
class Node;

// A layout may lack any of its members: these leave out what isn't there.

void setText(Label* label, const std::string& text);
/// Every state of the button shows it.
void setTitle(Button* button, const std::string& text);
void setShown(Node* node, bool shown);
void setEnabled(Button* button, bool enabled);
/// In the red of what is missing or dangerous.
void setAlarmed(Label* label);
/// Pictures come in many sizes: scales the box around one down until the picture fits the room that the box had.
void shrinkToBox(Node* picture);
