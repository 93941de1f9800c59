#pragma once

#include "bases/Reward.h"
#include "core/Store.h"

// The rewards that replies say the player has received. One of no known kind keeps its place as an empty one.

/// Draws from a box: each names a reward of the box's entry by its "rid", and how often it was drawn.
std::vector<Reward> drawnRewards(const JsonView& draws, const pugi::xml_node& entry);
/// Items by "id" and "num".
std::vector<Reward> listedItems(const JsonView& items);
/// The results of opened gifts, added up: resources first, then items by their ids.
std::vector<Reward> giftTotals(const JsonView& results);
