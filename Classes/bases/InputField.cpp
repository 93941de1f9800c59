/*
 * Builds a text field with the frame's size, anchor and position and swaps it in under the same
 * parent.
 */
#include "bases/InputField.h"

namespace
{
constexpr float kFontSize = 24;
}

TextField* replaceWithField(NinePatch* frame, int maximumLength)
{
    auto* field = create<TextField>();
    field->setContentSize(frame->contentSize());
    field->setAnchor(frame->anchor());
    field->setPosition(frame->position());
    field->setFont("", kFontSize);
    field->setFontColor({255, 255, 255});
    field->setMaximumLength(maximumLength);
    field->setReturnKey(TextField::ReturnKey::Done);

    // Read before the removal, after which the frame no longer knows its parent.
    Node* parent = frame->parent();
    frame->removeFromParent();
    field->setBackground(frame);
    parent->addChild(field);
    return field;
}
