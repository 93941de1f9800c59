/*
 * Turns the lists in server replies into rewards to show. Draws and listed items give one reward
 * for each element, in the order of the reply, while gift results are summed under a number before
 * they become rewards.
 */
#include "reward/ReceivedRewards.h"

#include "data/DataText.h"

#include <map>

namespace
{
// Added to an element's number from 1 to 3, the last value gives its key in the table below, 51 to
// 53.
constexpr int kItemGift = 2, kElementGift = 5, kFirstElementKey = 50;

const std::map<int, Reward::Kind> kGiftResources = {
    {1, Reward::ActionPoints}, {3, Reward::Gold},      {4, Reward::Mineral},   {6, Reward::Crystal},
    {8, Reward::Dark},         {51, Reward::Element1}, {52, Reward::Element2}, {53, Reward::Element3},
};
} // namespace

std::vector<Reward> drawnRewards(const JsonView& draws, const pugi::xml_node& entry)
{
    std::vector<Reward> rewards;
    for (const JsonView draw : draws) {
        Reward reward = Reward::ofNode(childByKey(entry.child("rewards"), "reward", "rid", draw("rid").integer()));
        // A reward of 5 that was drawn 3 times counts as 15.
        reward.amount *= draw("num").integer();
        rewards.push_back(reward);
    }
    return rewards;
}

std::vector<Reward> listedItems(const JsonView& items)
{
    std::vector<Reward> rewards;
    for (const JsonView item : items)
        rewards.push_back({Reward::Item, item("num").number(), item("id").integer()});
    return rewards;
}

std::vector<Reward> giftTotals(const JsonView& results)
{
    std::map<int, int64_t> totals;
    for (const JsonView result : results) {
        // What "step2" means depends on "step": the item's id for 2, the element's number for 5,
        // and the amount itself for the other kinds in the table. So 5, 2, 30 adds 30 to key 52,
        // Element2. Kinds outside the table add nothing.
        const int kind = result("step").integer(), which = result("step2").integer();
        if (kind == kItemGift)
            totals[which] += result("step3").integer();
        else if (kind == kElementGift && which >= 1 && which <= 3)
            totals[kFirstElementKey + which] += result("step3").integer();
        else if (kind < kFirstElementKey && kGiftResources.contains(kind))
            totals[kind] += which;
    }
    std::vector<Reward> rewards;
    for (const auto& [key, amount] : totals) {
        const auto resource = kGiftResources.find(key);
        rewards.push_back(resource == kGiftResources.end() ? Reward{Reward::Item, amount, key}
                                                           : Reward{resource->second, amount});
    }
    return rewards;
}
