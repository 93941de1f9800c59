#include "bases/Fill.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

#include <algorithm>

void setText(Label* label, const std::string& text)
{
    if (label)
        label->setText(text);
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

void setEnabled(Button* button, bool enabled)
{
    if (button)
        button->setEnabled(enabled);
}

void setAlarmed(Label* label)
{
    if (label)
        label->setColor({255, 0, 0});
}

void shrinkToBox(Node* picture)
{
    Node* box = picture ? picture->parent() : nullptr;
    if (!box)
        return;
    const Size room = box->contentSize(), size = picture->contentSize() * picture->scale();
    if (size.width > 0 && size.height > 0 && room.width > 0 && room.height > 0)
        box->setScale(std::min({1.0f, room.width / size.width, room.height / size.height}));
}
