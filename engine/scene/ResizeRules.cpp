#include "engine/scene/ResizeRules.h"

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

namespace
{
using Fit = Node::Hanging::Fit;

/// The growth with which a picture still covers its parent, or still fits into it.
Point pictureGrowth(const Node& picture, Fit fit, Size parent)
{
    const Size size = picture.contentSize();
    const float x = parent.width / std::max(size.width, 1.0f), y = parent.height / std::max(size.height, 1.0f);
    return Point{size.width, size.height} * ((fit == Fit::Cover ? std::max(x, y) : std::min(x, y)) - 1);
}

void follow(Node& child, Size oldParent, Size parent)
{
    const Node::Hanging hanging = child.hanging();
    const Size size = child.contentSize();
    const Point more{parent.width - oldParent.width, parent.height - oldParent.height};
    Point growth{hanging.size.x * more.x, hanging.size.y * more.y};
    Point shift{hanging.corner.x * more.x, hanging.corner.y * more.y};
    if (hanging.fit == Fit::Unknown) {
        if (std::abs(size.width - oldParent.width) + std::abs(size.height - oldParent.height) > 1)
            return;
        growth = more;
    }
    if (hanging.fit == Fit::Cover || hanging.fit == Fit::Contain) {
        growth = pictureGrowth(child, hanging.fit, parent); // around its anchor
    } else {
        const float byCorner = child.isPlacedByCorner() ? 1 : 0;
        shift = shift + Point{growth.x * child.anchor().x * (std::abs(child.scaleX()) - byCorner),
                              growth.y * child.anchor().y * (std::abs(child.scaleY()) - byCorner)};
    }
    if (shift != Point())
        child.setPosition(child.position() + shift);
    if (growth != Point())
        refit(child, {size.width + growth.x, size.height + growth.y});
}

/// The content stays as large as the view where it was so. A list that fits in keeps its share of the free room above
/// it, and a longer one the same upper end. A strip that fits in has that share of the room on its left which its
/// container's `hanging` names, and a longer one keeps the same left end.
void refitView(ScrollView& view, Size size)
{
    const Size old = view.viewSize(), content = view.contentSize();
    const Point room = view.lowestOffset();
    auto side = [](float content, float oldView, float view) {
        return std::abs(content - oldView) < 0.5f ? view : content;
    };
    view.setViewSize(size);
    refit(*view.container(),
          {side(content.width, old.width, size.width), side(content.height, old.height, size.height)});
    const Point now = view.lowestOffset();
    Point offset = view.offset();
    if (size.width != old.width)
        offset.x = now.x > 0 ? now.x * view.container()->hanging().corner.x : std::clamp(offset.x, now.x, 0.0f);
    if (size.height != old.height)
        offset.y = room.y > 0 ? offset.y / room.y * now.y : std::min(offset.y + now.y - room.y, std::max(now.y, 0.0f));
    view.setOffset(offset);
}
} // namespace

void refit(Node& node, Size size)
{
    const Size old = node.contentSize();
    if (size == old)
        return;
    if (auto* view = dynamic_cast<ScrollView*>(&node))
        return refitView(*view, size);
    if (auto* label = dynamic_cast<Label*>(&node))
        label->setDimensions({size.width, label->dimensions().height > 0 ? size.height : 0});
    else
        node.setContentSize(size);
    for (const Ref<Node>& child : std::vector<Ref<Node>>(node.children()))
        follow(*child, old, node.contentSize());
}
