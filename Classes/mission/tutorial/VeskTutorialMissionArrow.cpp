#include "mission/tutorial/VeskTutorialMissionArrow.h"

#include "engine/controls/ScrollView.h"
#include "engine/scene/Director.h"

#include <limits>

/// The last child of the screen or popup: it draws the arrow in its turn.
class VeskTutorialMissionArrow::Overlay : public Node
{
public:
    void visit(Renderer& renderer, const Transform&, const Shade& shade) override
    {
        if (arrow)
            arrow->drawOverAll(renderer, shade);
    }

    Weak<VeskTutorialMissionArrow> arrow;
};

void VeskTutorialMissionArrow::onEnter()
{
    Node::onEnter();
    scheduleUpdate();
}

void VeskTutorialMissionArrow::onExit()
{
    if (Node* overlay = std::exchange(mOverlay, nullptr))
        overlay->removeFromParent();
    Node::onExit();
}

void VeskTutorialMissionArrow::update(float)
{
    constexpr float kRoomAbove = 140; // its own height and the top bar's
    setScale(1, toWorld({0, 0}).y > windowSize().height - kRoomAbove ? -1 : 1);
    if (mOverlay)
        return;
    Node* screen = parent();
    while (screen->parent() && screen->parent()->parent())
        screen = screen->parent();
    auto* overlay = create<Overlay>();
    overlay->arrow = this;
    screen->addChild(overlay, std::numeric_limits<int>::max());
    mOverlay = overlay;
}

void VeskTutorialMissionArrow::drawOverAll(Renderer& renderer, const Shade& shade)
{
    const ScrollView* list = ScrollView::around(this);
    if (isShown() && (!list || list->worldBox().contains(toWorld({0, 0}))))
        Node::visit(renderer, parent()->worldTransform(), shade);
}
