#pragma once

#include "engine/scene/Node.h"

/// The search for opponents: blips (children tagged from 0) that come and go, and two sights that chase them.
class SearchRadar : public Node
{
public:
    void start();
    /// The blips end their turn and the sights close.
    void stop();
    /// The place of the leading sight, in the window's points.
    Point focus() const;

    void bind(Binder& layout) override;
    void update(float dt) override;

private:
    void doActionWaittingPoint(Node* blip);
    void onEndActionWaittingPoint(Node* light) { doActionWaittingPoint(light->parent()); }

    bool mSearching = false;
    Point mTarget;
};
