#pragma once

#include "core/Store.h"

#include <vector>

/// The figures of a break. A `state` is what "C07801" holds; levels count from 1.
namespace breaks
{
constexpr int kMostLevels = 8, kMostStages = 32, kMostStars = 8;
/// A stage with as many can be swept.
constexpr int kFullStars = 3;
constexpr int kRefillItem = 123, kCheaperRefillEvent = 10;

enum class RewardStatus { Received, Receivable, NotReached };

/// A level without stars ends the list: what the state says of later ones doesn't count.
int starsOf(const JsonView& state, int level, int stage);
int starTotal(const JsonView& state, int level);
/// At least 1, also of a break without levels.
int openedLevel(const JsonView& state, int levelCount);
/// The state of the rewards for these star totals. Only the first that is due can be received.
std::vector<RewardStatus> rewardStatuses(const std::vector<int>& goals, int received, int total);
int refillPrice(int usualPrice, int dailyEvent);
} // namespace breaks
