/*
 * Plays the "effect" timeline of a layout, either on a node in the middle of a parent or as a
 * modal popup. Entering the scene starts the timeline, and its end takes the player away and calls
 * the end callback, so that callback has to be set before then.
 */
#include "popups/VeskEffect.h"

#include "bases/Fill.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/Tags.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr const char* kEffect = "effect";

void removeThenTell(Node* player, const Callback<>& end)
{
    player->removeFromParent();
    end();
}
} // namespace

VeskEffectNode* SharedPopups::showEffectNode(const std::string& layout, Node* parent)
{
    auto* effect = parent ? readLayout<VeskEffectNode>(layout) : nullptr;
    if (!effect)
        return nullptr;
    effect->setPosition(parent->contentSize().width / 2, parent->contentSize().height / 2);
    parent->addChild(effect);
    return effect;
}

VeskEffectPopup* SharedPopups::showEffectPopup(const std::string& layout)
{
    auto* effect = readLayout<VeskEffectPopup>(layout);
    popups().addModalPopup(effect);
    return effect;
}

void VeskEffectNode::bind(Binder& layout)
{
    BIND(layout, mTitle);
}

// The text is kept as well, because onEnter writes it again; if none was set, the title is emptied
// there.
void VeskEffectNode::setTitle(const std::string& text)
{
    mText = text;
    setText(mTitle, text);
}

void VeskEffectNode::onEnter()
{
    Node::onEnter();
    setText(mTitle, mText);
    runTimeline(kEffect);
}

void VeskEffectNode::timelineEnded(const std::string& name)
{
    // The end of a timeline with another name changes nothing.
    if (name == kEffect)
        removeThenTell(this, mEnd);
}

void VeskEffectPopup::onEnter()
{
    VeskModalLayer::onEnter();
    setTag(tags::VeskEffectPopup);
    runTimeline(kEffect);
}

void VeskEffectPopup::timelineEnded(const std::string& name)
{
    if (name == kEffect)
        removeThenTell(this, mEnd);
}
