/*
 * Collects calls from several threads under a lock and runs them in order on the thread that
 * drains them.
 */
#include "engine/services/MainQueue.h"

#include <utility>

void WorkQueue::add(std::function<void()> work)
{
    const std::lock_guard lock(mMutex);
    mWork.push_back(std::move(work));
}

void WorkQueue::carryOut()
{
    std::vector<std::function<void()>> due;
    {
        const std::lock_guard lock(mMutex);
        // Taken under the lock but run without it, so work may add more without a deadlock.
        due.swap(mWork);
    }
    for (auto& work : due)
        std::exchange(work, nullptr)();
}

bool WorkQueue::isEmpty()
{
    const std::lock_guard lock(mMutex);
    return mWork.empty();
}

static WorkQueue& queue()
{
    static WorkQueue& lasting = *new WorkQueue; // other threads may still post while the process ends
    return lasting;
}

void onMainThread(std::function<void()> work)
{
    queue().add(std::move(work));
}

void drainMainQueue()
{
    queue().carryOut();
}
