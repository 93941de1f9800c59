/*
 * Fills the slots with a mission's rewards and remembers how many are in use, which centrePair()
 * needs. So show() must run before it.
 */
#include "mission/MissionRewardSlots.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataItem.h"
#include "mission/MissionData.h"

void MissionRewardSlots::bind(Binder& layout, const std::string& names)
{
    mSlots.bind(layout, {.icon = "mIcon%d", .name = names, .amount = "mNum%d", .first = 1});
}

void MissionRewardSlots::show(const pugi::xml_node& mission, Reward::Picture picture)
{
    const std::vector<Reward> rewards = missionRewards(mission);
    mSlots.set(rewards, picture);
    // Rewards beyond the last slot aren't shown.
    mUsed = std::min(rewards.size(), mSlots.size());
    for (size_t slot = 0; slot < mUsed; ++slot) {
        const Reward& reward = rewards[slot];
        // After set(), so that the grouped number and the item's own picture are what remains.
        setText(mSlots.amount(slot), number_format(reward.amount));
        if (reward.kind == Reward::Item)
            setImage(mSlots.icon(slot), DataItem::getItemPath(reward.item));
    }
}

void MissionRewardSlots::centrePair() const
{
    if (mUsed != 2 || mSlots.size() < 3)
        return;
    Node *first = mSlots.node(0), *second = mSlots.node(1);
    // Read before the first slot moves, as both new places depend on it. With slots at 100, 40 and
    // 160 the pair goes to 130 and 70. A second call would start from there and shift them again.
    const float middle = first->position().x;
    setX(first, (middle + mSlots.node(2)->position().x) / 2);
    setX(second, (middle + second->position().x) / 2);
}
