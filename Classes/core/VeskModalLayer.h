#pragma once

#include "engine/scene/Layer.h"

#include <vector>

/// Base of nearly every popup: while it is attached, the rest of the scene gets no touches. What had them gets them
/// back, each in its own way, when the popup goes.
class VeskModalLayer : public Layer
{
public:
    VeskModalLayer() = default;
    ~VeskModalLayer() override;

    void setParent(Node* parent) override;
    /// A few popups let the rest of the scene keep its touches.
    virtual bool blocksScene() const { return true; }

    /// Takes the touches of a subtree now and gives them back when this popup goes.
    void addToSavedTouchesRecursive(Node* node);
    /// This popup will not give the subtree its touches back.
    void removeFromSavedTouchesRecursive(Node* node);

    /// The open popup that a node lies beneath, if any: its touches are for later.
    static VeskModalLayer* above(const Node* node);
    /// Lets lists that are rebuilt beneath an open popup wait for their touches. Once, at launch.
    static void watchTouches();

private:
    void saveTouchesRecursive(Node* node);
    void save(Layer* layer);
    /// False for whatever comes on top of it later, a tooltip or a notice.
    bool covers(const Node* node) const;

    std::vector<Weak<Layer>> mSaved;
    std::vector<Weak<Node>> mEarlier; // the parent's children when it was added
};

/// Root of layouts that are pure decoration: drawn, but nothing in them ever runs.
class VeskNodeDummy : public Node
{
public:
    void onEnter() override {}
    void onExit() override {}
};
