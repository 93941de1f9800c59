/*
 * Opens tooltips for a node, removes them again, and holds what both kinds share as layers. The
 * add functions check that there is a node and a running scene, read the layout and hand the data
 * to the tooltip's own setData. Removal goes by tag, through the children of the running scene. A
 * touch that begins takes the tooltip away.
 */
#include "popups/Tooltip.h"

#include "core/Shared.h"
#include "core/Tags.h"
#include "core/Tooltips.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "popups/VeskTooltip.h"
#include "popups/VeskTooltipReward.h"

#include <cmath>

namespace
{
bool mayPointAt(const Node* node, int tag)
{
    if (!node || !runningScene())
        return false;
    if (node->childByTag(tag)) {
        traceLine("already has tooltip");
        return false;
    }
    return true;
}

// Looks among the scene's direct children, where VeskTooltip::setData puts the tooltip. Returns
// the tag after a removal, and -1 when nothing was found or no scene is running.
int removeTagged(int tag)
{
    Node* tooltip = runningScene() ? runningScene()->childByTag(tag) : nullptr;
    if (!tooltip)
        return -1;
    tooltip->removeFromParent();
    return tag;
}

VeskTooltip* add(const char* layout, Node* node, int placement, const std::string& title, const std::string& content,
                 bool autoRemove)
{
    // The check comes first, so a refused call reads no layout and the caller gets null.
    auto* tooltip = mayPointAt(node, VeskTooltip::kTag) ? readLayout<VeskTooltip>(layout) : nullptr;
    if (tooltip)
        tooltip->setData(node, placement, title, content, autoRemove);
    return tooltip;
}
} // namespace

Tooltips& tooltips()
{
    return shared<Tooltips>();
}

VeskTooltip* Tooltips::addTooltip(Node* node, int placement, const std::string& title, const std::string& content,
                                  bool autoRemove)
{
    return add("ccb/VeskTooltip", node, placement, title, content, autoRemove);
}

VeskTooltip* Tooltips::addTooltip2(Node* node, int placement, const std::string& title, const std::string& content,
                                   bool autoRemove)
{
    return add("ccb/VeskTooltip2", node, placement, title, content, autoRemove);
}

VeskTooltipReward* Tooltips::addTooltipReward(Node* node, int rewardId, bool)
{
    auto* tooltip =
        mayPointAt(node, VeskTooltipReward::kTag) ? readLayout<VeskTooltipReward>("ccb/VeskTooltipReward") : nullptr;
    if (tooltip)
        tooltip->setData(node, rewardId);
    return tooltip;
}

int Tooltips::removeTooltip()
{
    return removeTagged(VeskTooltip::kTag);
}
int Tooltips::removeTooltipReward()
{
    return removeTagged(VeskTooltipReward::kTag);
}

// --- What both share ---

Tooltip::Tooltip()
{
    setTouchEnabled(true);
}

void Tooltip::registerTouches()
{
    touches().add(this, kBeforeAllTouches, false);
}

bool Tooltip::touchBegan(Touch*)
{
    removeFromParent();
    return false;
}

// Cutting goes toward zero: -100.5 becomes -100 and 20.7 becomes 20. It happens in the node's own
// coordinates, so the converted point may still have fractions.
Point Tooltip::inWindow(const Node* node, float x, float y)
{
    return node->toWorld({std::trunc(x), std::trunc(y)});
}
