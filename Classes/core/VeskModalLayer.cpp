/*
 * While a blocking popup is attached, the layers around it lose their touch registration and the
 * popup keeps a list of them; when it is detached, they register again. setParent drives both
 * halves. The attached popups stand in one shared list, and above() searches it for the newest
 * popup that covers a node. The gate set in watchTouches applies the same rule to layers that come
 * for touches while a popup is already open.
 */
#include "core/VeskModalLayer.h"

#include "core/Tags.h"
#include "core/Waiting.h"
#include "engine/scene/Director.h"

#include <algorithm>

namespace
{
/// The popups that are attached now, oldest first.
std::vector<VeskModalLayer*>& attached()
{
    static std::vector<VeskModalLayer*> popups;
    return popups;
}

/// The tutorial guide and the waiting indicator keep their touches whatever opens.
bool staysTouchable(const Node* node)
{
    const int tag = node->tag();
    return tag == tags::kTutorialSpeech || tag == tags::kTutorialArrow || node == waiting().indicator();
}

/// The layer, or something around it, keeps its touches.
bool isPartOfTouchable(const Node* node)
{
    for (; node; node = node->parent())
        if (staysTouchable(node))
            return true;
    return false;
}
} // namespace

VeskModalLayer::~VeskModalLayer()
{
    std::erase(attached(), this);
}

void VeskModalLayer::setParent(Node* parent)
{
    Layer::setParent(parent);
    // Erased before it is added again, so a popup that moves to another parent is listed once, as
    // the newest.
    std::erase(attached(), this);
    if (parent && blocksScene()) {
        mSaved.clear();
        mEarlier.assign(parent->children().begin(), parent->children().end());
        attached().push_back(this);
        for (const Ref<Node>& child : parent->children())
            saveTouchesRecursive(child);
        if (auto* layer = dynamic_cast<Layer*>(parent))
            save(layer);
        return;
    }
    // They register in their own way; what lies beneath another open popup waits in that one's set.
    const std::vector<Weak<Layer>> saved = std::exchange(mSaved, {});
    // This popup has already left the shared list, so the gate no longer finds it for these
    // layers.
    for (const Weak<Layer>& layer : saved)
        if (layer && layer->isRunning() && !layer->isInside(this) && layer->isInside(runningScene()))
            layer->registerTouches();
}

void VeskModalLayer::saveTouchesRecursive(Node* node)
{
    // A touchable node ends the descent, so its whole subtree keeps its touches.
    if (node == this || !node->isRunning() || staysTouchable(node))
        return;
    if (auto* layer = dynamic_cast<Layer*>(node))
        save(layer);
    for (const Ref<Node>& child : node->children())
        saveTouchesRecursive(child);
}

void VeskModalLayer::save(Layer* layer)
{
    // A layer that holds no touches now is not recorded, so it gets none when the popup goes.
    if (!touches().has(layer))
        return;
    touches().remove(layer);
    mSaved.emplace_back(layer);
}

void VeskModalLayer::addToSavedTouchesRecursive(Node* node)
{
    if (auto* layer = dynamic_cast<Layer*>(node))
        save(layer);
    for (const Ref<Node>& child : node->children())
        addToSavedTouchesRecursive(child);
}

void VeskModalLayer::removeFromSavedTouchesRecursive(Node* node)
{
    std::erase_if(mSaved, [&](const Weak<Layer>& layer) { return !layer || layer == node || layer->isInside(node); });
}

bool VeskModalLayer::covers(const Node* node) const
{
    if (!parent() || node == parent())
        return parent();
    // Climbs to the direct child of the popup's parent. A node from elsewhere ends as null and is
    // not covered.
    while (node && node->parent() != parent())
        node = node->parent();
    if (!node || node == this)
        return false;
    // With the popup at z 5, a sibling added later at z 5 stays on top, while one added later at z
    // 3 lies beneath.
    return node->z() < z() || std::find(mEarlier.begin(), mEarlier.end(), node) != mEarlier.end();
}

VeskModalLayer* VeskModalLayer::above(const Node* node)
{
    // Newest first: a node inside an upper popup is answered with null before the older popups are
    // asked.
    for (auto popup = attached().rbegin(); popup != attached().rend(); ++popup) {
        if (node == *popup || node->isInside(*popup))
            return nullptr;
        if ((*popup)->covers(node))
            return *popup;
    }
    return nullptr;
}

void VeskModalLayer::watchTouches()
{
    touches().setGate([](Layer* layer) {
        VeskModalLayer* popup = isPartOfTouchable(layer) ? nullptr : above(layer);
        if (!popup)
            return false;
        auto& saved = popup->mSaved;
        if (std::none_of(saved.begin(), saved.end(), [&](const Weak<Layer>& other) { return other == layer; }))
            saved.emplace_back(layer);
        return true;
    });
}
