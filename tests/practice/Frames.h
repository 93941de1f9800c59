#pragma once

#include "engine/objects/Object.h"
#include "engine/services/Http.h"
#include "engine/services/MainQueue.h"

#include <chrono>
#include <thread>

/// A frame's part that brings what other threads have done.
inline void frame()
{
    http().deliverOne();
    drainMainQueue();
    ObjectPool::drain();
}

/// Lets frames pass until it's so; false when that takes too long.
template <class Condition> bool framesUntil(Condition condition, int seconds = 10)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        frame();
    }
    return true;
}
