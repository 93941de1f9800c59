/*
 * Calls callbacks on every tick or after a time, from one list in which per-frame entries stand
 * before timers. A tick fires what is due in list order, then erases dropped entries and takes in
 * those added meanwhile. Since callbacks may schedule and cancel, cancelling only marks entries,
 * and new ones wait in mAdded until the loop is over.
 */
#include "engine/time/Scheduler.h"

#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr double kRoundingSlack = 1e-6; // 21 frames of a sixtieth are 0.35 seconds
}

Scheduler& mainScheduler()
{
    static Ref<Scheduler>& instance = *new Ref<Scheduler>(new Scheduler); // outlives every static that holds a node
    return *instance;
}

void Scheduler::add(const Callback<float>& callback, float interval, int repeats, float delay, const Node* stage)
{
    // Cancelling first makes the new entry replace the old one; with 0 repeats that is all that
    // happens.
    cancel(callback);
    if (repeats == 0)
        return;
    Entry entry;
    entry.callback = callback;
    entry.stage = stage;
    entry.interval = std::isfinite(interval) ? std::max(interval, 0.0f) : 0;
    // With an interval of 2, a delay of 0.5 gives calls after 0.5, 2.5 and 4.5 seconds, and a
    // delay of -1 after 2, 4 and 6.
    entry.left = delay >= 0 && std::isfinite(delay) ? delay : entry.interval;
    entry.repeats = repeats;
    insert(std::move(entry));
}

void Scheduler::everyFrame(const Callback<float>& callback, int priority)
{
    addEveryFrame(callback, priority, nullptr);
}

void Scheduler::addEveryFrame(const Callback<float>& callback, int priority, const Node* stage)
{
    for (const Entry& known : mEntries) // asking again must not cost it its call in this frame
        if (known.everyFrame && !known.dropped && known.priority == priority && known.stage == stage &&
            known.callback == callback)
            return;
    cancel(callback);
    Entry entry;
    entry.callback = callback;
    entry.stage = stage;
    entry.priority = priority;
    entry.everyFrame = true;
    insert(std::move(entry));
}

void Scheduler::insert(Entry entry)
{
    // A timer of 0 seconds added before this frame's tick would fire in it, so it waits as well.
    if (mTicking || (mFrameBegun && !entry.everyFrame && entry.left == 0)) {
        mAdded.push_back(std::move(entry));
        return;
    }
    auto place = mEntries.end();
    // Goes before the first larger priority or the first timer, so equal priorities keep their
    // order: after 0, 0, 5 a new 0 lands third.
    if (entry.everyFrame)
        place = std::find_if(mEntries.begin(), mEntries.end(),
                             [&](const Entry& other) { return !other.everyFrame || other.priority > entry.priority; });
    mEntries.insert(place, std::move(entry));
}

void Scheduler::cancel(const Callback<float>& callback)
{
    for (auto* list : {&mEntries, &mAdded})
        for (Entry& entry : *list)
            if (entry.callback == callback)
                entry.dropped = true;
}

void Scheduler::cancelAll(const Object* target)
{
    for (auto* list : {&mEntries, &mAdded})
        for (Entry& entry : *list)
            if (entry.callback.target() == target)
                entry.dropped = true;
}

bool Scheduler::isScheduled(const Callback<float>& callback) const
{
    for (const auto* list : {&mEntries, &mAdded})
        for (const Entry& entry : *list)
            if (!entry.dropped && entry.callback == callback)
                return true;
    return false;
}

void Scheduler::tick(float dt)
{
    // A callback that ticks its own scheduler has no effect; a second loop would fire entries
    // twice.
    if (mTicking)
        return;
    mTicking = true;
    const double scaled = static_cast<double>(dt) * mTimeScale;
    for (size_t i = 0; i < mEntries.size(); ++i)
        fire(i, scaled);
    mTicking = false;

    std::erase_if(mEntries, [](const Entry& entry) { return entry.dropped || !entry.callback; });
    const size_t added = mAdded.size(); // some go back to its end; the list keeps its room for the next frame
    for (size_t i = 0; i < added; ++i)
        if (!mAdded[i].dropped)
            insert(std::move(mAdded[i]));
    mAdded.erase(mAdded.begin(), mAdded.begin() + added);
}

void Scheduler::fire(size_t index, double dt)
{
    Entry& entry = mEntries[index];
    // Off the stage neither the remaining nor the elapsed time moves.
    if (entry.dropped || !entry.callback || (entry.stage && !entry.stage->isRunning()))
        return;
    entry.elapsed += dt;
    if (!entry.everyFrame) {
        entry.left -= dt;
        if (entry.left > kRoundingSlack)
            return;
        // The rhythm stays: an overshoot counts towards the next interval, whole missed ones are dropped.
        entry.left += entry.interval;
        // With an interval of 0.5, 0.1 left and a dt of 1.3, left goes to -1.2, then -0.7, then
        // 0.5 - 0.2 = 0.3. One call stands for the three that were due.
        if (entry.left <= 0)
            entry.left = entry.interval > 0 ? entry.interval + std::fmod(entry.left, entry.interval) : 0;
        // Dropped before its last call, so the callback can schedule itself again: the new entry
        // waits in mAdded while this one goes.
        if (entry.repeats > 0 && --entry.repeats == 0)
            entry.dropped = true;
    }
    const float elapsed = static_cast<float>(std::exchange(entry.elapsed, 0));
    entry.callback(elapsed); // may schedule and cancel: new entries wait in mAdded, so the list stays in place
}
