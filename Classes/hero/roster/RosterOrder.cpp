/*
 * Works out in which order a hero list is shown, without moving the heroes themselves. One number
 * is computed per hero, then the positions are sorted by these numbers, largest first. Values of
 * 5, 9 and 7 give the order 1, 2, 0.
 */
#include "hero/roster/RosterOrder.h"

#include "core/ExchangeSort.h"
#include "hero/HeroRecord.h"

#include <numeric>

namespace
{
int weightOf(HeroStatus status, const PostWeights& weights)
{
    switch (status) {
    case HeroStatus::Fleet:
        return weights.fleet;
    case HeroStatus::Research:
        return weights.research;
    case HeroStatus::Planet:
        return weights.planet;
    case HeroStatus::Expedition:
        return weights.expedition;
    default:
        return 0;
    }
}

int64_t sortValue(const JsonView& hero, int sortKey, const PostWeights& weights)
{
    switch (sortKey) {
    case kSortByAttack:
        return hero("att").number();
    case kSortByDefence:
        return hero("def").number();
    case kSortByGovern:
        return hero("gov").number();
    case kSortByRecruitment:
        return hero("id").id();
    default:
        // With kOwnListWeights a level 30 hero on a planet counts 530 and comes before a level 80
        // hero without a post, who counts 80. An unknown key also ends up here.
        return int64_t{hero("level.cur").integer()} + weightOf(heroStatus(hero), weights);
    }
}
} // namespace

std::vector<int> rosterOrder(const JsonView& heroes, int sortKey, const PostWeights& weights)
{
    std::vector<int64_t> values;
    for (const JsonView hero : heroes)
        values.push_back(sortValue(hero, sortKey, weights));
    std::vector<int> order(values.size());
    std::iota(order.begin(), order.end(), 0);
    exchangeSort(order, Sort::Descending, [&](int index) { return values[index]; });
    return order;
}
