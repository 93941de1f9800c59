/*
 * Input is queued as it arrives, and deliver() works through the queue in order: handle() passes
 * an event on, then settle() tells "cancelled" to layers that lost a touch. A press becomes a
 * tracked touch with a claim for each layer that accepted it, and its moves and its end go to
 * those claims alone. Code that runs in the middle of an event just marks a claim as lost or a
 * touch as over; settle() removes them afterwards, so the claims don't shrink while handle() walks
 * them.
 */
#include "engine/controls/Touches.h"

#include "engine/controls/TextField.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

#include <algorithm>

namespace
{
/// Everything on the stage, in the order it is drawn.
template <class Visit> void walkAsDrawn(Node* node, bool withHidden, const Visit& visit)
{
    if (!withHidden && !node->isVisible())
        return;
    const auto& children = node->children();
    // Counts on children being sorted by z: the first one at 0 or more ends the part behind the
    // node. With z of -1, 0 and 2 the order is -1, the node, 0, 2.
    size_t i = 0;
    for (; i < children.size() && children[i]->z() < 0; ++i)
        walkAsDrawn(children[i], withHidden, visit);
    visit(node);
    for (; i < children.size(); ++i)
        walkAsDrawn(children[i], withHidden, visit);
}
} // namespace

Touches& touches()
{
    static Touches& instance = *new Touches; // layers may outlive everything else
    return instance;
}

// --- Handlers ---

void Touches::add(Layer* layer, int priority, bool swallows)
{
    if (!layer || !layer->isRunning() || !layer->isTouchEnabled())
        return;
    const auto known = mHandlers.find(layer);
    // The gate is asked about new layers only; one that has a handler can still change its
    // priority and swallowing.
    if (known == mHandlers.end() && mGate && mGate(layer))
        return;
    mHandlers[layer] = {layer, priority, swallows};
}

void Touches::remove(Layer* layer)
{
    if (!mHandlers.erase(layer))
        return;
    // The claim stays until settle(), because a layer may remove itself from within its own touch
    // method.
    for (auto& [id, tracked] : mTracked)
        for (Claim& claim : tracked.claims)
            claim.lost |= claim.layer.get() == layer;
}

bool Touches::has(const Layer* layer) const
{
    return mHandlers.contains(layer);
}

void Touches::releaseHeldBy(const Layer* layer)
{
    for (auto& [id, tracked] : mTracked)
        for (Claim& claim : tracked.claims)
            claim.lost |= claim.layer && (claim.layer.get() == layer || claim.layer->isInside(layer));
}

void Touches::setEnabled(bool enabled)
{
    if (enabled == mEnabled)
        return;
    mEnabled = enabled;
    if (enabled)
        return;
    // Each queued press carries this count. One queued at 0 is dropped by begin() even if touches
    // are switched off and on again before delivery, since the count is 1 by then.
    ++mSwitchings;
    for (auto& [id, tracked] : mTracked)
        tracked.over = true;
}

std::vector<Touches::Handler> Touches::topFirst() const
{
    std::vector<Handler> handlers;
    if (!runningScene())
        return handlers;
    walkAsDrawn(runningScene(), false, [&](Node* node) {
        if (const auto found = mHandlers.find(node); found != mHandlers.end())
            handlers.push_back(found->second);
    });
    // The walk gives the lowest first, so it is turned round, and the stable sort keeps that order
    // among equals. Drawn as C (-1), A (0), B (0), they come out as C, B, A.
    std::reverse(handlers.begin(), handlers.end());
    std::stable_sort(handlers.begin(), handlers.end(),
                     [](const Handler& a, const Handler& b) { return a.priority < b.priority; });
    return handlers;
}

// --- Input ---

void Touches::began(int id, Point location)
{
    if (mEnabled)
        mEvents.push_back({Phase::Began, id, location, mSwitchings});
}

void Touches::moved(int id, Point location)
{
    // Only the finger's newest event may be overwritten, and only if it is a move, so a move can't
    // slip in front of a press or an end.
    const auto last =
        std::find_if(mEvents.rbegin(), mEvents.rend(), [&](const Event& event) { return event.id == id; });
    if (last != mEvents.rend() && last->phase == Phase::Moved)
        last->location = location;
    else
        mEvents.push_back({Phase::Moved, id, location});
}

void Touches::ended(int id, Point location)
{
    mEvents.push_back({Phase::Ended, id, location});
}

void Touches::cancelled(int id)
{
    mEvents.push_back({Phase::Cancelled, id});
}

void Touches::backKey()
{
    mEvents.push_back({Phase::Back, -1});
}

void Touches::wheel(Point at, Point way)
{
    then([this, at, way] {
        if (!mEnabled)
            return;
        for (const Handler& handler : topFirst())
            if (handler.layer->wheelTurned(at, way))
                return;
    });
}

void Touches::then(std::function<void()> event)
{
    mEvents.push_back({Phase::Other, -1, {}, 0, std::move(event)});
}

void Touches::deliver()
{
    if (mDelivering)
        return;
    mDelivering = true;
    // Catches layers that were hidden or left the stage since the last delivery, before they could
    // get an event.
    settle();
    // The queue is taken out first: what handlers add meanwhile waits for the next call.
    for (const Event& event : std::exchange(mEvents, {})) {
        // The key was meant for the scene that is about to go: in a held-up frame a second "back" would end the game.
        const bool isNew = event.phase == Phase::Began || event.phase == Phase::Back;
        if (isNew && director().isChanging())
            continue;
        handle(event);
        settle();
    }
    mDelivering = false;
}

void Touches::handle(const Event& event)
{
    switch (event.phase) {
    case Phase::Began:
        return begin(event);
    case Phase::Back:
        return pressBack();
    case Phase::Other:
        return event.other();
    default:
        break;
    }
    const auto found = mTracked.find(event.id);
    if (found == mTracked.end())
        return;
    Tracked& tracked = found->second;
    if (event.phase == Phase::Cancelled) {
        tracked.over = true;
        return;
    }
    const Ref<Touch> touch = tracked.touch;
    if (event.phase == Phase::Moved && event.location == touch->mLocation)
        return;
    // If the finger was last at x 10 and lifts at 30, the layers first get a move from 10 to 30,
    // then the end with both locations at 30. That move may cost the touch its place, hence the
    // second look into the map.
    if (event.phase == Phase::Ended && event.location != touch->mLocation) {
        handle({Phase::Moved, event.id, event.location}); // lifted at a new place: a drag has to look like one
        settle();
        if (!mTracked.contains(event.id))
            return;
    }
    touch->mPrevious = std::exchange(touch->mLocation, event.location);
    for (Claim& claim : tracked.claims) {
        // The lost mark isn't looked at here: a layer that an earlier one removed during this
        // event still gets it. The reference keeps the layer alive during its own call.
        const Ref<Layer> layer = claim.layer.get();
        if (!layer || !layer->isRunning())
            continue;
        if (event.phase == Phase::Moved) {
            layer->touchMoved(touch);
        } else {
            claim.layer = nullptr; // it has seen the end, whatever becomes of it now
            layer->touchEnded(touch);
        }
    }
    if (event.phase == Phase::Ended)
        tracked.over = true;
}

void Touches::begin(const Event& event)
{
    if (!mEnabled || event.switchings != mSwitchings)
        return;
    if (const auto lost = mTracked.find(event.id); lost != mTracked.end()) {
        lost->second.over = true; // its end never came
        settle();
    }
    const Ref<Touch> touch = create<Touch>();
    touch->id = event.id;
    touch->mStart = touch->mPrevious = touch->mLocation = event.location;
    // Entered before any layer is asked, so that switching touches off inside touchBegan() marks
    // this touch too, and settle() cancels the claims it has gathered.
    Tracked& tracked = mTracked[event.id];
    tracked.touch = touch;

    // Taken before the text field hears of the touch, as ending the editing may change the
    // handlers.
    const std::vector<Handler> handlers = topFirst();
    if (TextField* field = TextField::focused(); field && !field->isTouched(touch))
        field->outsideTouched();

    const Layer* swallower = nullptr;
    for (const Handler& handler : handlers) {
        // After the first swallower, only layers that follow its touches are still asked.
        if (!handler.layer->isRunning() || (swallower && !handler.layer->followsTouchesOf(swallower)))
            continue;
        if (!handler.layer->touchBegan(touch))
            continue;
        // A layer may have removed its handler inside touchBegan(), when there was no claim yet
        // for remove() to mark; so the claim starts out as lost.
        tracked.claims.push_back({handler.layer, !has(handler.layer)});
        if (handler.swallows && !swallower)
            swallower = handler.layer;
    }
}

void Touches::pressBack()
{
    if (TextField* field = TextField::focused()) {
        field->stopEditing();
        return;
    }
    if (!runningScene())
        return;
    // Hidden layers are included. They are collected and held first because backPressed() may
    // change the tree, and for the same reason each is checked again before its turn.
    std::vector<Ref<Layer>> layers;
    walkAsDrawn(runningScene(), true, [&](Node* node) {
        if (auto* layer = dynamic_cast<Layer*>(node); layer && layer->areKeysEnabled() && layer->isRunning())
            layers.emplace_back(layer);
    });
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
        if ((*layer)->isRunning() && (*layer)->areKeysEnabled() && (*layer)->backPressed())
            return;
}

/// Tells "cancelled" to whoever lost a touch, until nobody loses one by being told.
void Touches::settle()
{
    std::vector<std::pair<Ref<Layer>, Ref<Touch>>> losers;
    // Losers are gathered first and told after the claims are gone, so nobody is told twice and
    // touchCancelled() may mark other claims. Those are found in the next round.
    do {
        losers.clear();
        for (auto& [id, tracked] : mTracked) {
            std::erase_if(tracked.claims, [&](const Claim& claim) {
                Layer* layer = claim.layer;
                if (layer && !tracked.over && !claim.lost && layer->isRunning() && layer->isShown())
                    return false;
                if (layer)
                    losers.emplace_back(layer, tracked.touch);
                return true;
            });
        }
        std::erase_if(mTracked, [](const auto& entry) { return entry.second.over; });
        for (const auto& [layer, touch] : losers)
            layer->touchCancelled(touch);
    } while (!losers.empty());
}

void Touches::clear()
{
    for (auto& [id, tracked] : mTracked)
        tracked.over = true;
    mEvents.clear();
    mHandlers.clear();
    // In the middle of a delivery, the settle() that follows the current event sends the cancels.
    if (mDelivering)
        return;
    settle();
    mEnabled = true;
}
