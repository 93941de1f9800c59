/*
 * Builds the tooltips that point at a node: one with a title and a text, one with the rows of a
 * reward. The VeskCommon functions refuse a second tooltip with the same tag, read a layout and
 * call setData, which fills in the content, places the tooltip and adds it to the running scene.
 * It leaves at the next touch, through the remove functions, which find it by its tag, or, for a
 * text tooltip that asks for it, after a fixed time.
 */
#include "core/VeskTooltip.h"

#include "core/Format.h"
#include "core/VeskCommon.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/Director.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "kv/Dialog.h"

#include <pugixml.hpp>

#include <cmath>
#include <limits>

namespace
{
constexpr float kGap = 10, kMiddleGap = 20, kHalfWidth = 150;
constexpr float kLeftShift = 250, kRightShift = 130; // near the window's right and left edge
constexpr float kRowHeight = 40, kFrameMargin = 8;
constexpr float kShownSeconds = 3.2f;

// Ties a reward type of the table to its icon and the key of its term. Items are not listed here,
// because their icon and name depend on the item's code.
struct RewardKind {
    int type;
    const char* icon;
    const char* name;
};
constexpr RewardKind kRewardKinds[] = {
    {1, "img/icon/i-r-gold-a.png", "gold"},       {2, "img/icon/i-r-mineral-a.png", "mineral"},
    {3, "img/icon/i-r-crystal-a.png", "crystal"}, {4, "img/icon/i-r-met-1.png", "element1"},
    {5, "img/icon/i-r-met-2.png", "element2"},    {6, "img/icon/i-r-met-3.png", "element3"},
    {7, "img/icon/i-r-dark.png", "dark"},
};
constexpr int kItemReward = 9;

Point whole(float x, float y)
{
    // Cuts toward zero: 12.7 becomes 12 and -12.7 becomes -12.
    return {std::trunc(x), std::trunc(y)};
}

bool mayPointAt(const Node* node, int tag)
{
    if (!node || !runningScene())
        return false;
    // setData tags the tooltip and adds it to the running scene, so a child with this tag means
    // that one is already open.
    if (node->childByTag(tag)) {
        logLine("already has tooltip");
        return false;
    }
    return true;
}

int removeTagged(int tag)
{
    Node* tooltip = runningScene() ? runningScene()->childByTag(tag) : nullptr;
    // The result tells the caller whether a tooltip was open: its tag if so, otherwise -1.
    if (!tooltip)
        return -1;
    tooltip->removeFromParent();
    return tag;
}

VeskTooltip* add(const char* layout, Node* node, int placement, const std::string& title, const std::string& content,
                 bool autoRemove)
{
    // The check comes first, so a refused request reads no layout, and setData can rely on having
    // a node and a running scene.
    auto* tooltip = mayPointAt(node, VeskTooltip::kTag) ? readLayout<VeskTooltip>(layout, &common()) : nullptr;
    if (tooltip)
        tooltip->setData(node, placement, title, content, autoRemove);
    return tooltip;
}
} // namespace

VeskTooltip* VeskCommon::addTooltip(Node* node, int placement, const std::string& title, const std::string& content,
                                    bool autoRemove)
{
    return add("ccb/VeskTooltip", node, placement, title, content, autoRemove);
}

VeskTooltip* VeskCommon::addTooltip2(Node* node, int placement, const std::string& title, const std::string& content,
                                     bool autoRemove)
{
    return add("ccb/VeskTooltip2", node, placement, title, content, autoRemove);
}

VeskTooltipReward* VeskCommon::addTooltipReward(Node* node, int rewardId, bool)
{
    auto* tooltip = mayPointAt(node, VeskTooltipReward::kTag)
                        ? readLayout<VeskTooltipReward>("ccb/VeskTooltipReward", this)
                        : nullptr;
    if (tooltip)
        tooltip->setData(node, rewardId);
    return tooltip;
}

int VeskCommon::removeTooltip()
{
    return removeTagged(VeskTooltip::kTag);
}
int VeskCommon::removeTooltipReward()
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
    touches().add(this, std::numeric_limits<int>::min() + 2, false);
}

bool Tooltip::touchBegan(Touch*)
{
    // This may drop the last reference to the tooltip, so no member may be used after it.
    removeFromParent();
    return false;
}

// --- Text ---

void VeskTooltip::bind(Binder& layout)
{
    layout.member("mTitle", mTitle);
    layout.member("mContent", mContent);
    layout.member("mArrowTop", mArrowTop);
    layout.member("mArrowBottom", mArrowBottom);
}

void VeskTooltip::setSide(int side)
{
    // The visible arrow is on the edge that faces the node: the top one for a tooltip below it,
    // the bottom one otherwise.
    if (mArrowTop)
        mArrowTop->setVisible(side == Below);
    if (mArrowBottom)
        mArrowBottom->setVisible(side != Below);
}

void VeskTooltip::moveArrows(float distance)
{
    // The distance is added to the present position, so a second call would push the arrows
    // further. The hidden arrow moves along with the visible one.
    for (Node* arrow : {mArrowTop.get(), mArrowBottom.get()})
        if (arrow)
            arrow->setPosition(arrow->position() + Point{distance, 0});
}

void VeskTooltip::setData(Node* node, int placement, const std::string& title, const std::string& content,
                          bool autoRemove)
{
    if (placement < Above || placement > Below)
        placement = Above;
    setTag(kTag);
    setText(mTitle, title);
    setText(mContent, content);

    const Size target = node->contentSize(), own = contentSize(), window = windowSize();
    // Offsets from the node's lower edge. For a node 60 high and a tooltip 100 high, above is 70
    // and below is -110, which leaves a gap of 10 either way; AboveMiddle gives 50.
    const float below = -(own.height + kGap), above = target.height + kGap;
    float y = placement == Below ? below : placement == AboveMiddle ? target.height * 0.5f + kMiddleGap : above;
    int side = placement;
    const float worldY = node->toWorld(whole(0, y)).y;
    // A tooltip that would pass the window's upper edge goes below the node instead. With a window
    // 640 high, a worldY of 580 and a height of 100 reach 680, so it flips.
    if (placement != Below && worldY + own.height > window.height) {
        side = Below;
        y = below;
    } else if (placement == Below && worldY < -6) {
        side = Above;
        y = above;
    }
    // Uses the side after the flip, not the requested placement, or the arrow would point away
    // from the node.
    setSide(side);

    // Centres a tooltip 300 wide on the node: for a node 80 wide, x is 40 - 150 = -110.
    float x = target.width * 0.5f - kHalfWidth;
    const float worldX = node->toWorld(whole(x, y)).x;
    // The tooltip moves away from the window's edge and the arrows move back by the same distance,
    // so they still point at the node.
    if (worldX + own.width > window.width) {
        x -= kLeftShift;
        moveArrows(kLeftShift);
    } else if (worldX < 0) {
        x += kRightShift;
        moveArrows(-kRightShift);
    }
    // The place is converted to world coordinates because the tooltip becomes a child of the
    // scene, not of the node. It does not follow a node that moves later.
    setPosition(node->toWorld(whole(x, y)));
    runningScene()->addChild(this);
    if (autoRemove)
        scheduleOnce(&VeskTooltip::removeThis, kShownSeconds);
}

// --- Rewards ---

void VeskTooltipReward::bind(Binder& layout)
{
    layout.member("mFrame", mFrame);
    layout.members("mRewardNode%d", mRewardNode);
    layout.members("mRewardIcon%d", mRewardIcon);
    layout.members("mRewardText%d", mRewardText);
}

void VeskTooltipReward::setData(Node* node, int rewardId)
{
    setTag(kTag);
    setPosition(node->toWorld(whole(node->contentSize().width * 0.5f, node->contentSize().height + kGap)));

    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_reward.xml");
    // An unknown id gives an empty entry, whose r_type reads as 0; it then adds no rows and logs
    // nothing.
    const pugi::xml_node entry = table.child("reward_datas").find_child([&](const pugi::xml_node& reward) {
        return reward.child("id").text().as_int() == rewardId;
    });
    const bool isListed = entry.child("r_type").text().as_int() == 1;
    if (entry && !isListed)
        logLine("invalid t_type=%d", entry.child("r_type").text().as_int());

    int rows = 0;
    auto addRow = [&](const std::string& icon, const std::string& text) {
        // The arrays have room for kRows rows; further rewards are left out.
        if (rows == kRows)
            return;
        if (mRewardIcon[rows])
            mRewardIcon[rows]->setTexture(textures().load(icon));
        setText(mRewardText[rows++], text);
    };
    if (isListed)
        for (const pugi::xml_node reward : entry.child("rewards").children("reward")) {
            const int type = reward.child("type").text().as_int(), amount = reward.child("num").text().as_int();
            const int code = reward.child("code").text().as_int();
            if (type == kItemReward)
                addRow(Terms::getInstance()->getMyItemMiniImagePath(code),
                       DataItem::getNameById(code) + " X" + std::to_string(amount));
            // The item type is not in this table, so an item gets only the row added above, and an
            // unknown type gets none.
            for (const RewardKind& kind : kRewardKinds)
                if (kind.type == type)
                    addRow(kind.icon, term(kind.name) + " " + number_format(amount));
        }

    runningScene()->addChild(this);
    const float rowHeight = mRewardNode[0] ? mRewardNode[0]->contentSize().height : 0;
    // Three rows of 40 give 3 * 40 + 8 = 128. The rows below are then placed at 84, 44 and 4.
    const float height = static_cast<float>(rows) * rowHeight + kFrameMargin;
    if (mFrame)
        mFrame->setPreferredSize({contentSize().width, height});
    for (int row = 0; row < kRows; ++row) {
        if (!mRewardNode[row])
            continue;
        mRewardNode[row]->setVisible(row < rows);
        mRewardNode[row]->setPosition(mRewardNode[row]->position().x,
                                      height - kRowHeight * static_cast<float>(row + 1) - 4);
    }
}
