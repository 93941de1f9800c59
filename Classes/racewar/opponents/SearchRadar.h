#pragma once

#include "engine/scene/Node.h"

/// The search for opponents in `mDecoPointContainer`: blips (children tagged from 0) that come and go, and two sights
/// that chase them.
class SearchRadar : public Object
{
public:
    void start();
    /// The blips end their turn and the sights close.
    void stop();
    /// The place of the leading sight, in the window's points.
    Point focus() const;

    void bind(Binder& layout) override;
    /// In each frame of a search.
    void update();

private:
    void doActionWaittingPoint(Node* blip);
    void onEndActionWaittingPoint(Node* light) { doActionWaittingPoint(light->parent()); }

    Ref<Node> mDecoPointContainer;
    bool mSearching = false;
    Point mTarget;
};
