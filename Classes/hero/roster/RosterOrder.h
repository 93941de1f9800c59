#pragma once

#include "hero/HeroRecord.h"

#include <vector>

/// Added to a hero's level for the post, when sorting by post.
struct PostWeights {
    int fleet, research, planet, expedition;
};
constexpr PostWeights kOwnListWeights{125'000'000, 250'000, 500, 0};
constexpr PostWeights kSelectWeights{1'600'000'000, 8'000'000, 40'000, 200};

/// The positions of a hero list, in the order in which they are shown.
std::vector<int> rosterOrder(const JsonView& heroes, int sortKey, const PostWeights& weights);
