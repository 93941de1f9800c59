/*
 * Sets text, pictures, places and colours on nodes that a layout may lack: a null node is passed
 * over, so callers needn't check. Most helpers are a single guarded call. setFittedText,
 * shrinkToBox and setButtonFullScreen also measure the parent or the window, so the node has to
 * hang in its parent before they are called.
 */
#include "bases/Fill.h"

#include "core/Format.h"
#include "data/DataFiles.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Director.h"

#include <algorithm>

void setText(Label* label, const std::string& text)
{
    if (label)
        label->setText(text);
}

// Puts the text on one line as wide as its parent at most. It shortens the text only until a scale
// of 0.7 is enough, and leaves the rest to the scale.
void setFittedText(Label* label, const std::string& text)
{
    constexpr float kSmallest = 0.7f;
    constexpr int kLongest = 200; // bytes
    if (!label)
        return;
    std::string line = text;
    std::ranges::replace_if(
        line, [](char c) { return c == '\n' || c == '\r'; }, ' ');
    int length = std::min(static_cast<int>(line.size()), kLongest);
    label->setText(length < kLongest ? line : utf8_trim(line, length));
    // Without a parent that has a width there is nothing to fit into, and the label keeps its
    // scale.
    const float room = label->parent() ? label->parent()->contentSize().width : 0;
    if (room <= 0)
        return;
    // In a room of 140 a label may be 200 wide, as 200 * 0.7 = 140. A wider one is cut from the
    // full line again with one byte less each time; the count ends the loop at 0.
    while (label->contentSize().width * kSmallest > room && --length > 0)
        label->setText(utf8_trim(line, length));
    // The larger of both widths keeps the scale from going above 1: in a room of 140, a label of
    // 200 gets 0.7 and one of 100 gets 1.
    label->setScale(room / std::max(label->contentSize().width, room));
}

void setImage(Sprite* sprite, const std::string& path)
{
    if (sprite)
        sprite->setImage(path);
}

void setTitle(Button* button, const std::string& text)
{
    if (button)
        button->setTitles(text);
}

void setShown(Node* node, bool shown)
{
    if (node)
        node->setVisible(shown);
}

void setShown(std::initializer_list<Node*> nodes, bool shown)
{
    for (Node* node : nodes)
        setShown(node, shown);
}

void setEnabled(Button* button, bool enabled)
{
    if (button)
        button->setEnabled(enabled);
}

void setOffered(Button* button, bool offered)
{
    setShown(button, offered);
    // Hidden and disabled go together, so code that asks for either gets the same answer.
    setEnabled(button, offered);
}

bool setImageIfThere(Sprite* sprite, const std::string& path)
{
    // When the file is missing the sprite keeps its picture, and the caller learns of it by the
    // false.
    const bool there = !path.empty() && isVeskFileExist(path);
    if (there)
        setImage(sprite, path);
    return there;
}

void setX(Node* node, float x)
{
    if (node)
        node->setPosition(x, node->position().y);
}

void setY(Node* node, float y)
{
    if (node)
        node->setPosition(node->position().x, y);
}

void setAlarmed(Label* label)
{
    if (label)
        label->setColor({255, 0, 0});
}

// Gives the usual colour back as well, so a label that is filled again doesn't stay red.
void setAlarmed(Label* label, bool alarmed, Color usual)
{
    if (alarmed)
        setAlarmed(label);
    else if (label)
        label->setColor(usual);
}

void shrinkToBox(Node* picture)
{
    Node* box = picture ? picture->parent() : nullptr;
    if (!box || box->children().size() > 1) // what else stands there keeps its size
        return;
    // The picture's own scale counts towards its size; the box is measured unscaled.
    const Size room = box->contentSize(), size = picture->contentSize() * picture->scale();
    // Scales the box and not the picture, and never enlarges: a picture of 200 x 50 in a box of
    // 100 x 50 gives 0.5. Sizes of 0 are kept out of the divisions.
    if (size.width > 0 && size.height > 0 && room.width > 0 && room.height > 0)
        box->setScale(std::min({1.0f, room.width / size.width, room.height / size.height}));
}

void setButtonBlank(Button* button)
{
    if (!button)
        return;
    // Title and background are set for each state separately; a state left out would bring the
    // laid-out look back, for example while the button is pressed.
    for (const int state : {Control::Normal, Control::Highlighted, Control::Disabled, Control::Selected}) {
        button->setTitle("", state);
        button->setBackground(create<NinePatch>("img/blank.png"), state);
    }
}

void setButtonFullScreen(Button* button)
{
    if (!button || !button->parent())
        return;
    const Size window = windowSize();
    const Point center{window.width / 2, window.height / 2};
    // Moves the button by the distance between its place in the window and the centre. At (10, 10)
    // in its parent and (110, 60) in the window, with the centre at (480, 320), it goes to (380,
    // 270). This holds for a parent that is neither scaled nor turned.
    button->setPosition(button->position() + center - button->parent()->toWorld(button->position()));
    button->setPreferredSize(window);
    button->hanging() = {}; // in place of the layout's: it grows with the window
}
