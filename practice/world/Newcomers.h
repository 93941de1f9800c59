#pragma once

#include "practice/world/Empire.h"

#include <vector>

/// The goods that a mission's "rewards" or "takes" name: the resources together, each item by itself.
std::vector<Goods> goodsIn(const pugi::xml_node& list);

/// A newcomer who has spent elsewhere what this mission of the first steps takes finds it in the mailbox; without a
/// visitor or a tron, what inviting or assembling one takes. So nobody is stuck.
void supplyFor(Empire& empire, const pugi::xml_node& mission);
