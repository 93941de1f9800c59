#pragma once

#include <functional>
#include <mutex>
#include <vector>

/// Work that any thread adds, in order, until one of them carries it out.
class WorkQueue
{
public:
    void add(std::function<void()> work);
    /// Calls that are added meanwhile wait for the next time.
    void carryOut();
    bool isEmpty();

private:
    std::mutex mMutex;
    std::vector<std::function<void()>> mWork;
};

/// Hands work from any thread to the main one; it runs at its place in the next frame.
void onMainThread(std::function<void()> work);
/// Called by the frame loop.
void drainMainQueue();
