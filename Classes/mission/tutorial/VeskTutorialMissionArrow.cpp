/*
 * Draws the arrow from the end of its screen's child list and keeps choosing the side on which it
 * hides least. Entering the scene schedules riseAboveAll, which hangs an Overlay on the outermost
 * screen and remembers that screen; chooseSide then runs at once and again on a timer. The arrow's
 * own visit is empty, so the drawing comes through the overlay, which calls drawOverAll. Both
 * sides hold each other weakly, and leaving the scene takes the overlay away.
 */
#include "mission/tutorial/VeskTutorialMissionArrow.h"

#include "core/InFront.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Bounds.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <limits>

namespace
{
Rect shared(const Rect& a, const Rect& b)
{
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    // Held at zero for boxes that don't meet: spans from 0 to 10 and from 15 to 20 give 10 - 15 =
    // -5, hence a width of 0. Without this, two negative sides would multiply to a positive area.
    return {x, y, std::max(std::min(a.x + a.width, b.x + b.width) - x, 0.0f),
            std::max(std::min(a.y + a.height, b.y + b.height) - y, 0.0f)};
}

bool speaks(const Node* node)
{
    if (const auto* label = dynamic_cast<const Label*>(node))
        return !label->text().empty();
    const auto* button = dynamic_cast<const Button*>(node);
    return button && !button->title().empty();
}

/// How much of a screen's texts and other buttons lies in the box.
float wordsIn(Rect box, const Node* node, const Node* target)
{
    // A list shows its rows only within its own box, so text that has scrolled out of it must not
    // count as covered.
    if (const auto* list = dynamic_cast<const ScrollView*>(node))
        box = shared(box, list->worldBox());
    // This leaves out the whole subtree, so the children of a hidden node count for nothing
    // either.
    if (!node->isVisible() || box.width * box.height == 0)
        return 0;
    float words = 0;
    if (node != target && speaks(node)) {
        // The measure is an area: a label of which 30 by 20 units lie in the box adds 600. The
        // target itself adds nothing, though its children are still visited.
        const Rect hidden = shared(box, boxOf(node->worldTransform(), node->contentSize()));
        words = hidden.width * hidden.height;
    }
    for (const Ref<Node>& child : node->children())
        words += wordsIn(box, child, target);
    return words;
}
} // namespace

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

void VeskTutorialMissionArrow::bind(Binder& layout)
{
    BIND(layout, mTip);
}

void VeskTutorialMissionArrow::onEnter()
{
    constexpr float kLookSeconds = 0.25f;
    Node::onEnter();
    // The delay of 0 leaves the adding of the overlay to the scheduler, so that the tree isn't
    // changed from within onEnter. Until then mScreen is empty and chooseSide returns early.
    scheduleOnce(&VeskTutorialMissionArrow::riseAboveAll, 0);
    schedule(&VeskTutorialMissionArrow::chooseSide, kLookSeconds);
}

void VeskTutorialMissionArrow::onExit()
{
    // The overlay is a child of the screen, not of the arrow, so it would stay behind if it
    // weren't removed here.
    if (Node* overlay = std::exchange(mOverlay, nullptr))
        overlay->removeFromParent();
    Node::onExit();
}

void VeskTutorialMissionArrow::riseAboveAll(float)
{
    Node* screen = parent();
    // Climbs to the node just below the root: with root, popup, button and arrow it starts at the
    // button and stops at the popup, whose parent has no parent.
    while (screen->parent() && screen->parent()->parent())
        screen = screen->parent();
    auto* overlay = create<Overlay>();
    overlay->arrow = this;
    screen->addChild(overlay, std::numeric_limits<int>::max());
    mOverlay = overlay;
    mScreen = screen;
    chooseSide(0);
}

void VeskTutorialMissionArrow::chooseSide(float)
{
    constexpr float kLength = 80, kWidth = 52, kTopBar = 48, kSmallButton = 100;
    constexpr float kWorthTurning = 100; // a clock's digits must not turn it to and fro
    if (!mScreen)
        return;
    struct Side {
        float angle, distance;
        Rect box;
    };
    const auto* button = dynamic_cast<const Button*>(parent());
    const Size title = button && speaks(button) ? button->titleLabel()->contentSize() : Size();
    const float up = title.height / 2 + 4, aside = title.width / 2 + 4;
    const float width = parent()->contentSize().width;
    // On a target narrower than 100 the last two sides start at its edge instead of at its
    // caption: a button 80 wide with a caption of 30 gives 19 for aside and 40 for outside. On
    // wider targets they repeat the two sides before them.
    const float outside = width < kSmallButton ? width / 2 : aside; // its caption may stand under its sign
    const Point at = toWorld({0, 0});
    const Size window = windowSize();
    // The uppermost 48 units are barred unless the target lies in them: in a window 640 high, a
    // target at 620 gives a top of 620, so that only the side below it can fit.
    const float top = std::max(window.height - kTopBar, at.y); // a large popup's cross lies that high
    const Side sides[] = {
        {0, up, {at.x - kWidth / 2, at.y + up, kWidth, kLength}},
        {180, up, {at.x - kWidth / 2, at.y - up - kLength, kWidth, kLength}},
        {90, aside, {at.x + aside, at.y - kWidth / 2, kLength, kWidth}},
        {270, aside, {at.x - aside - kLength, at.y - kWidth / 2, kLength, kWidth}},
        {90, outside, {at.x + outside, at.y - kWidth / 2, kLength, kWidth}},
        {270, outside, {at.x - outside - kLength, at.y - kWidth / 2, kLength, kWidth}},
    };
    float fewest = std::numeric_limits<float>::max();
    // Angle 0 stands if no side fits.
    const Side* best = sides;
    for (const Side& side : sides) {
        const Rect& box = side.box;
        const bool fits = box.x >= 0 && box.y >= 0 && box.x + box.width <= window.width && box.y + box.height <= top;
        // Among the sides that fit, a turn must uncover more than 100 units of area: with 250
        // covered now, a side covering 180 counts as 280 and loses, while one covering 140 counts
        // as 240 and wins.
        const float words = wordsIn(box, mScreen, parent()) + (side.angle == rotation() ? 0 : kWorthTurning);
        if (fits && words < fewest) {
            fewest = words;
            best = &side;
        }
    }
    setRotation(best->angle);
    mTip->setPosition(0, best->distance);
}

void VeskTutorialMissionArrow::drawOverAll(Renderer& renderer, const Shade& shade)
{
    // Nothing is drawn once the arrow's origin has scrolled out of the list around it. The
    // parent's transform is used because the overlay hangs elsewhere in the tree, and Node::visit
    // is called by name because the arrow's own visit is empty.
    const ScrollView* list = ScrollView::around(this);
    if (isInFront(this) && (!list || list->worldBox().contains(toWorld({0, 0}))))
        Node::visit(renderer, parent()->worldTransform(), shade);
}
