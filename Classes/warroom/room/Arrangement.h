#pragma once

#include "fleet/Fleet.h"

#include <vector>

/// The server's new order of all slots, "3 1 2 0 4 5 6": the positions, then the others as they were. A slot that is
/// named twice gives way to one that was left out.
std::string arrangement(const Positions& positions, int slots);

/// The positions after a slot was chosen for one of them: what stands elsewhere already changes places with it. An
/// empty slot sends the fleet to the reserve, where that has room.
Positions placed(Positions positions, int position, int slot, const std::string& reply);

/// The best formation of each type among these ids, by type.
std::vector<int> bestFormations(const JsonView& ids);
