#pragma once

#include "engine/objects/Callback.h"

#include <vector>

class Node;

inline constexpr int kForever = -1;

/// Calls methods later: once, every so often, or every frame. One entry per (object, method): scheduling again
/// replaces it. No entry holds its target.
class Scheduler : public Object
{
public:
    /// First call after `delay` (or one interval when negative), then every `interval` seconds, `repeats` calls in
    /// all. 0 seconds means the next frame, never the same call. A callback gets the real time since its last call.
    void schedule(const Callback<float>& callback, float interval, int repeats = kForever, float delay = -1)
    {
        add(callback, interval, repeats, delay, nullptr);
    }
    void once(const Callback<float>& callback, float delay) { schedule(callback, 0, 1, delay); }
    /// Every frame, smaller priority first, before the timers.
    void everyFrame(const Callback<float>& callback, int priority = 0);
    /// Silent when it is not scheduled.
    void cancel(const Callback<float>& callback);
    void cancelAll(const Object* target);
    bool isScheduled(const Callback<float>& callback) const;

    /// A scheduler that another one drives runs faster or slower; at 0 its targets are still called, with 0.
    void setTimeScale(float scale) { mTimeScale = scale; }

    /// Lets time pass. The main scheduler is driven by the frame loop.
    void tick(float dt);

private:
    friend class Director;
    friend class Node;

    struct Entry {
        Callback<float> callback;
        const Node* stage = nullptr; // a node's own timer stands still while the node is off the stage
        double interval = 0;
        double left = 0;    // until the next call
        double elapsed = 0; // since the last one
        int repeats = kForever;
        int priority = 0;
        bool everyFrame = false;
        bool dropped = false;
    };

    void add(const Callback<float>& callback, float interval, int repeats, float delay, const Node* stage);
    void addEveryFrame(const Callback<float>& callback, int priority, const Node* stage);
    void insert(Entry entry);
    void fire(size_t index, double dt);

    std::vector<Entry> mEntries; // per-frame ones by priority, then timers in the order they were scheduled
    std::vector<Entry> mAdded;   // while ticking
    float mTimeScale = 1;
    bool mTicking = false;
    bool mFrameBegun = false; // and the tick is still to come: "in 0 seconds" means the one after it
};

/// Driven by the frame loop; runs for any object, also for a node that never enters.
Scheduler& mainScheduler();
