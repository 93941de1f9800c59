#include "popups/VeskTooltipReward.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"

#include <pugixml.hpp>

namespace
{
constexpr float kRowHeight = 40, kFrameMargin = 8;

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

struct Row {
    std::string icon, text;
};

std::vector<Row> rowsOf(int rewardId)
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_reward.xml");
    const pugi::xml_node entry = table.child("reward_datas").find_child([&](const pugi::xml_node& reward) {
        return reward.child("id").text().as_int() == rewardId;
    });
    if (const int kind = entry.child("r_type").text().as_int(); entry && kind != 1) {
        logLine("invalid t_type=%d", kind); // one of several cards: there is nothing certain to list
        return {};
    }
    std::vector<Row> rows;
    for (const pugi::xml_node reward : entry.child("rewards").children("reward")) {
        const int type = reward.child("type").text().as_int(), amount = reward.child("num").text().as_int();
        const int code = reward.child("code").text().as_int();
        if (type == kItemReward)
            rows.push_back(
                {Terms::getMyItemMiniImagePath(code), DataItem::getNameById(code) + " X" + std::to_string(amount)});
        for (const RewardKind& kind : kRewardKinds)
            if (kind.type == type)
                rows.push_back({kind.icon, term(kind.name) + " " + number_format(amount)});
    }
    return rows;
}
} // namespace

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
    setPosition(inWindow(node, node->contentSize().width * 0.5f, node->contentSize().height + kGap));

    const std::vector<Row> rows = rowsOf(rewardId);
    const int filled = std::min(static_cast<int>(rows.size()), kRows);
    const float rowHeight = mRewardNode[0] ? mRewardNode[0]->contentSize().height : 0;
    const float height = static_cast<float>(filled) * rowHeight + kFrameMargin;
    if (mFrame)
        mFrame->setPreferredSize({contentSize().width, height});
    for (int row = 0; row < kRows; ++row) {
        setShown(mRewardNode[row], row < filled);
        if (row >= filled || !mRewardNode[row])
            continue;
        const float y = height - kRowHeight * static_cast<float>(row + 1) - kFrameMargin / 2;
        mRewardNode[row]->setPosition(mRewardNode[row]->position().x, y);
        if (mRewardIcon[row])
            mRewardIcon[row]->setTexture(textures().load(rows[row].icon));
        setText(mRewardText[row], rows[row].text);
    }
    runningScene()->addChild(this);
}
