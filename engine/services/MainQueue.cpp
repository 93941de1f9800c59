#include "engine/services/MainQueue.h"

#include <mutex>
#include <utility>
#include <vector>

namespace
{
struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> work;
};

Queue& queue()
{
    static Queue& lasting = *new Queue; // other threads may still post while the process ends
    return lasting;
}
} // namespace

void onMainThread(std::function<void()> work)
{
    const std::lock_guard lock(queue().mutex);
    queue().work.push_back(std::move(work));
}

void drainMainQueue()
{
    std::vector<std::function<void()>> due; // what these add waits for the next frame
    {
        const std::lock_guard lock(queue().mutex);
        due.swap(queue().work);
    }
    for (auto& work : due)
        std::exchange(work, nullptr)();
}
