/*
 * Fills a small popup with one line per item of a reward and hangs it over a node. rowsOf turns
 * the table entry into icon and text pairs, setData sizes the frame to fit them, and the popup
 * then adds itself to the running scene. Layout rows without an item are hidden.
 */
#include "popups/VeskTooltipReward.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

#include <pugixml.hpp>

namespace
{
constexpr float kRowHeight = 40, kFrameMargin = 8;

struct Row {
    std::string icon, text;
};

std::vector<Row> rowsOf(int rewardId)
{
    pugi::xml_document table;
    const pugi::xml_node entry = rewardEntry(table, rewardId);
    if (!entry)
        return {};
    std::vector<Row> rows;
    for (const Reward& reward : certainRewardsOf(entry))
        rows.push_back({reward.icon(), reward.name() + " " + reward.amountText()});
    return rows;
}
} // namespace

void VeskTooltipReward::bind(Binder& layout)
{
    BIND(layout, mFrame);
    layout.members("mRewardNode%d", mRewardNode);
    layout.members("mRewardIcon%d", mRewardIcon);
    layout.members("mRewardText%d", mRewardText);
}

void VeskTooltipReward::setData(Node* node, int rewardId)
{
    setTag(kTag);
    setPosition(inWindow(node, node->contentSize().width * 0.5f, node->contentSize().height + kGap));

    const std::vector<Row> rows = rowsOf(rewardId);
    // The layout has kRows rows, so items beyond the tenth are dropped.
    const int filled = std::min(static_cast<int>(rows.size()), kRows);
    const float height = static_cast<float>(filled) * mRewardNode[0]->contentSize().height + kFrameMargin;
    mFrame->setPreferredSize({contentSize().width, height});
    for (int row = 0; row < kRows; ++row) {
        setShown(mRewardNode[row], row < filled);
        if (row >= filled)
            continue;
        // Rows are stacked downwards from the frame's top. With three rows 40 high, height is 128
        // and the rows sit at 84, 44 and 4.
        const float y = height - kRowHeight * static_cast<float>(row + 1) - kFrameMargin / 2;
        setY(mRewardNode[row], y);
        mRewardIcon[row]->setTexture(textures().load(rows[row].icon));
        setText(mRewardText[row], rows[row].text);
    }
    runningScene()->addChild(this);
}
