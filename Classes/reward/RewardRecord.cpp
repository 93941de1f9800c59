/*
 * Reads the rewards that server replies report, as drawn, listed, opened from gifts or given as a
 * keepsake. openedGift() is the one place that knows the fields of a gift's answer, and
 * giftTotals() sums up by its results.
 */
#include "reward/RewardRecord.h"

#include "data/DataText.h"

#include <map>

std::vector<Reward> drawnRewards(const JsonView& draws, const pugi::xml_node& entry)
{
    std::vector<Reward> rewards;
    for (const JsonView draw : draws) {
        Reward reward = Reward::ofNode(childByKey(entry.child("rewards"), "reward", "rid", draw("rid").integer()));
        // A reward of 4 that was drawn twice counts as 8. It is added whatever its kind, so the
        // rewards stay in step with the draws.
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

Reward openedGift(const JsonView& result)
{
    // The values are those of "step" in the answer. 7 is left out: it yields an empty reward here,
    // and isUnnamedItem() tells it apart from unknown kinds.
    enum { kActionPoints = 1, kItem, kGold, kMineral, kElement, kCrystal, kDark = 8 };
    constexpr Reward::Kind kElements[] = {Reward::Element1, Reward::Element2, Reward::Element3};
    const int64_t first = result("step2").number(), second = result("step3").number();
    switch (result("step").integer()) {
    case kActionPoints:
        return {Reward::ActionPoints, first};
    case kItem:
        return {Reward::Item, second, result("step2").integer()};
    case kGold:
        return {Reward::Gold, first};
    case kMineral:
        return {Reward::Mineral, first};
    case kElement:
        // An element's number comes first and its amount second: 2 and 30 give 30 of Element2. A
        // number outside 1 to 3 gives the kind None but keeps the amount.
        return {first >= 1 && first <= std::ssize(kElements) ? kElements[first - 1] : Reward::None, second};
    case kCrystal:
        return {Reward::Crystal, first};
    case kDark:
        return {Reward::Dark, first};
    default:
        return {};
    }
}

bool isUnnamedItem(const JsonView& result)
{
    constexpr int kOtherItem = 7;
    return result("step").integer() == kOtherItem;
}

std::vector<Reward> giftTotals(const JsonView& results)
{
    using enum Reward::Kind;
    std::vector<Reward> totals;
    // The order of this list is the order of the totals. Gifts of a kind that isn't in it, such as
    // None, are dropped.
    for (const Reward::Kind kind : {ActionPoints, Gold, Mineral, Crystal, Dark, Element1, Element2, Element3, Item}) {
        // Two gifts with 2 and 3 of the same item become a single reward of 5, and the map sorts
        // the items by id.
        std::map<int, int64_t> amounts; // by the item; resources have none
        for (const JsonView result : results)
            if (const Reward gift = openedGift(result); gift.kind == kind)
                amounts[gift.item] += gift.amount;
        for (const auto& [item, amount] : amounts)
            totals.push_back({kind, amount, item});
    }
    return totals;
}

Reward keepsake()
{
    // Here "step" is the item's id and "step2" the amount, unlike in a gift's answer.
    return {Reward::Item, store("C16065.step2").number(), store("C16065.step").integer()};
}
