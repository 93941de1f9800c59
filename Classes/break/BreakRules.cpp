/*
 * Works out stars, opened levels, reward states and refill prices from the values passed in.
 * Totals and single stages read the star lists through the same helper, so they agree on where the
 * lists end.
 */
#include "break/BreakRules.h"

#include <algorithm>
#include <utility>

namespace breaks
{
static JsonView starList(const JsonView& state, int level)
{
    JsonView list;
    // Walks up from level 1: if level 2 is empty, asking for level 3 gives level 2's empty list.
    for (int n = 1; n <= std::min(level, kMostLevels); ++n) {
        list = state("break_info.stage_star" + std::to_string(n));
        if (list.empty())
            break;
    }
    return list;
}

int starsOf(const JsonView& state, int level, int stage)
{
    const JsonView list = starList(state, level);
    // An empty entry voids the stages after it, too.
    for (int earlier = 0; earlier < stage; ++earlier)
        if (list.at(earlier).empty())
            return 0;
    return stage < 0 ? 0 : std::clamp(list.at(stage).integer(), 0, kMostStars);
}

int starTotal(const JsonView& state, int level)
{
    int total = 0;
    for (int stage = 0; stage < kMostStages; ++stage)
        total += starsOf(state, level, stage);
    return total;
}

int openedLevel(const JsonView& state, int levelCount)
{
    return std::max(std::min(state("break_info.status").integer(), levelCount), 1);
}

std::vector<RewardStatus> rewardStatuses(const std::vector<int>& goals, int received, int total)
{
    std::vector<RewardStatus> statuses;
    bool offered = false;
    for (const int goal : goals) {
        // Goals 5, 10 and 15 with 5 received and a total of 16 give Received, Receivable,
        // NotReached.
        if (received >= goal)
            statuses.push_back(RewardStatus::Received);
        else if (total >= goal && !std::exchange(offered, true))
            statuses.push_back(RewardStatus::Receivable);
        else
            statuses.push_back(RewardStatus::NotReached);
    }
    return statuses;
}

int refillPrice(int usualPrice, int dailyEvent)
{
    constexpr int kPercentDuringEvent = 70;
    // Rounds down: 55 becomes 38 during the event.
    return dailyEvent == kCheaperRefillEvent ? usualPrice * kPercentDuringEvent / 100 : usualPrice;
}
} // namespace breaks
