#pragma once

#include "engine/objects/Callback.h"
#include "engine/scene/Geometry.h"

#include <functional>
#include <map>
#include <unordered_map>
#include <vector>

class Layer;
class Node;

/// One finger, or the mouse with its button held.
class Touch : public Object
{
public:
    /// Longer than this, a way is a drag and no tap.
    static constexpr float kTapDistance = 5;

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
/// still reaches every handler on the stage that it was meant for, and never one that was added by it. A handler that
/// is removed, disabled, hidden or off the stage while it holds a touch gets "cancelled" for it, after the event in
/// hand, or at the touches' next place in the frame.
class Touches
{
public:
    // --- Handlers ---
    /// One handler a layer: adding again changes its priority and swallowing. Does nothing for a layer that is off the
    /// stage or whose touch is off.
    void add(Layer* layer, int priority, bool swallows);
    void remove(Layer* layer);
    bool has(const Layer* layer) const;
    /// Asked before a layer gets a handler; true means that it was taken care of (an open popup keeps it for later).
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
    /// Several moves before the next frame count as one.
    void moved(int id, Point location);
    void ended(int id, Point location);
    void cancelled(int id);
    void backKey();
    /// The mouse's wheel, in points that the content is to move.
    void wheel(Point at, Point way);
    /// Something else that belongs among the touches in its order, like typed text.
    void then(std::function<void()> event);
    void deliver();
    /// Cancels all touches, forgets all handlers; between tests.
    void clear();

    /// The layer loses the touches that it, or a layer in it, holds.
    void releaseHeldBy(const Layer* layer);

private:
    enum class Phase { Began, Moved, Ended, Cancelled, Back, Other };
    struct Event {
        Phase phase;
        int id = 0;
        Point location;
        int switchings = 0;
        std::function<void()> other;
    };
    struct Handler {
        Layer* layer;
        int priority;
        bool swallows;
    };
    struct Claim {
        Weak<Layer> layer;
        bool lost = false;
    };
    struct Tracked {
        Ref<Touch> touch;
        std::vector<Claim> claims;
        bool over = false; // nobody gets anything of it any more but "cancelled"
    };

    std::vector<Handler> topFirst() const;
    void handle(const Event& event);
    void begin(const Event& event);
    void pressBack();
    void settle();

    std::unordered_map<const Node*, Handler> mHandlers;
    std::map<int, Tracked> mTracked;
    std::vector<Event> mEvents;
    std::function<bool(Layer*)> mGate;
    std::function<void(Object*)> mBeforePress;
    int mSwitchings = 0;
    bool mEnabled = true;
    bool mDelivering = false;
};

Touches& touches();
