#pragma once

#include "engine/scene/Node.h"

/// The guide's arrow. It is a child of what it points at, but is drawn over the rest of that screen or popup, so that
/// no neighbour covers it and no list cuts it off. It stands on the side where it covers the fewest words.
class VeskTutorialMissionArrow : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    void visit(Renderer&, const Transform&, const Shade&) override {}

private:
    class Overlay;
    void riseAboveAll(float);
    void chooseSide(float);
    void drawOverAll(Renderer& renderer, const Shade& shade);

    Ref<Node> mTip;
    Weak<Node> mScreen, mOverlay;
};
