#pragma once

#include "engine/scene/Node.h"

/// The guide's arrow. It is a child of what it points at, but is drawn over the rest of that screen or popup, so that
/// no neighbour covers it and no list cuts it off. Close to the top bar it points from below.
class VeskTutorialMissionArrow : public Node
{
public:
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void visit(Renderer&, const Transform&, const Shade&) override {}

private:
    class Overlay;
    void drawOverAll(Renderer& renderer, const Shade& shade);

    Weak<Node> mOverlay;
};
