#pragma once

#include <deque>

/// Adds to a record that must not grow for as long as the game is played.
template <class T> void keepRecent(std::deque<T>& record, T entry)
{
    constexpr size_t kKept = 100;
    if (record.size() >= kKept)
        record.pop_front();
    record.push_back(std::move(entry));
}
