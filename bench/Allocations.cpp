/*
 * Replaces the global `new` and `delete` by `malloc` and `free`, which count in the calling
 * thread.
 */
#include "bench/Allocations.h"

#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <new>

static thread_local Allocations counted;

Allocations allocations()
{
    return counted;
}

void* operator new(size_t size)
{
    void* memory = std::malloc(std::max<size_t>(size, 1));
    if (!memory)
        throw std::bad_alloc();
    ++counted.made;
    ++counted.living;
    counted.livingBytes += static_cast<ptrdiff_t>(malloc_usable_size(memory));
    return memory;
}

[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    if (!memory)
        return;
    // A block freed by another thread than its maker is taken off here, so `living` can fall below
    // zero.
    --counted.living;
    counted.livingBytes -= static_cast<ptrdiff_t>(malloc_usable_size(memory));
    std::free(memory);
}

[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept
{
    operator delete(memory);
}
