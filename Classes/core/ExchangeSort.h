#pragma once

#include <type_traits>
#include <utility>
#include <vector>

enum class Sort { Ascending, Descending };

/// Sorts by `key(entry)`. Players know their lists in the order in which this very procedure leaves equal keys, so no
/// other sort will do. Takes anything with `size()` and an index: a vector, or a JSON list.
template <class List, class Key> void exchangeSort(List& list, Sort order, Key key)
{
    using Index = decltype(list.size());
    const Index count = list.size();
    std::vector<std::decay_t<decltype(key(list[Index{}]))>> keys;
    for (Index i = 0; i < count; ++i)
        keys.push_back(key(list[i]));
    for (Index i = 0; i < count; ++i) {
        for (Index j = i + 1; j < count; ++j) {
            if (order == Sort::Ascending ? keys[j] < keys[i] : keys[i] < keys[j]) {
                using std::swap;
                swap(keys[i], keys[j]);
                swap(list[i], list[j]);
            }
        }
    }
}
