#pragma once

#include "core/Store.h"

#include <vector>

/// In the list's order: what a screen that shows it by position is drawn from.
inline std::vector<int64_t> idsOf(const JsonView& list)
{
    std::vector<int64_t> ids;
    for (const JsonView entry : list)
        ids.push_back(entry("id").id());
    return ids;
}
