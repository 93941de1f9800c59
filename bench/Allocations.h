#pragma once

#include <cstddef>

/// The memory that this thread has taken with `new`: every object, node, text and list of the game.
struct Allocations {
    size_t made = 0;
    ptrdiff_t living = 0, livingBytes = 0;
};

Allocations allocations();
