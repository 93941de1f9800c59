#pragma once

#include "engine/Callback.h"
#include "engine/Geometry.h"

#include <functional>
#include <map>
#include <vector>

class Layer;

/// One finger, or the mouse with its button held.
class Touch : public Object {
public:
    int id = 0;
    Point location() const { return mLocation; }
    Point previousLocation() const { return mPrevious; }
    Point startLocation() const { return mStart; }

private:
    friend class Touches;
    Point mLocation, mPrevious, mStart;
};

/// Gives touches and the back key to the layers that asked for them.
///
/// Smaller priorities come first; at equal priority what is drawn on top does. Each event is finished on a snapshot: it
/// still reaches every handler on the stage that it was meant for, and never one that was added by it.
class Touches {
public:
    // --- Handlers ---
    /// One handler a layer: adding again changes its priority and swallowing.
    void add(Layer* layer, int priority, bool swallows);
    void remove(Layer* layer);
    bool has(const Layer* layer) const;
    /// Asked before a layer registers; true means that it was taken care of (an open popup keeps it for later).
    void setGate(std::function<bool(Layer*)> gate) { mGate = std::move(gate); }

    /// The one switch for all touches; keys and text stay on. Switching off cancels what is under way.
    void setEnabled(bool enabled);
    bool isEnabled() const { return mEnabled; }

    /// Called before each real press reaches its handler; the game plays its sound and blocks touches there.
    void setBeforePress(std::function<void(Object* sender)> callback) { mBeforePress = std::move(callback); }
    void beforePress(Object* sender)
    {
        if (mBeforePress)
            mBeforePress(sender);
    }

    // --- Input, in design points; delivered at its place in the frame ---
    void began(int id, Point location);
    void moved(int id, Point location);
    void ended(int id, Point location);
    void cancelled(int id);
    void backKey();
    void deliver();
    /// Cancels all touches, forgets all handlers; between tests.
    void clear();

    /// A handler that is removed, hidden or off the stage while it holds a touch gets "cancelled" after the event in hand.
    void releaseHeldBy(Layer* layer);

private:
    enum class Phase { Began, Moved, Ended, Cancelled, Back };
    struct Event {
        Phase phase;
        int id;
        Point location;
    };
    struct Handler {
        Weak<Layer> layer;
        int priority;
        bool swallows;
        uint64_t order;
    };
    struct Tracked {
        Ref<Touch> touch;
        std::vector<Weak<Layer>> claimed;
    };

    std::vector<Handler> inOrder() const;
    void handle(const Event& event);
    void settle();

    std::vector<Handler> mHandlers;
    std::map<int, Tracked> mTracked;
    std::vector<Event> mEvents;
    std::vector<std::pair<Weak<Layer>, int>> mToCancel;
    std::function<bool(Layer*)> mGate;
    std::function<void(Object*)> mBeforePress;
    uint64_t mOrder = 0;
    bool mEnabled = true;
    bool mHandling = false;
};

Touches& touches();
