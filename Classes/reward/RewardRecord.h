#pragma once

#include "bases/Reward.h"
#include "core/Store.h"

// The rewards that replies say the player has received. One of no known kind keeps its place as an empty one.

/// Draws from a box: each names a reward of the box's entry by its "rid", and how often it was drawn.
std::vector<Reward> drawnRewards(const JsonView& draws, const pugi::xml_node& entry);
/// Items by "id" and "num".
std::vector<Reward> listedItems(const JsonView& items);
/// The yield of a gift, by the answer to its opening.
Reward openedGift(const JsonView& result);
/// True for an item that such an answer doesn't name.
bool isUnnamedItem(const JsonView& result);
/// Such answers added up: resources first, then items by their ids.
std::vector<Reward> giftTotals(const JsonView& results);

/// The item in place of a visitor whom the player has hired before: the stored "C16065".
Reward keepsake();
