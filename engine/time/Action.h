#pragma once

#include "engine/objects/Callback.h"
#include "engine/scene/Geometry.h"

#include <initializer_list>
#include <string>
#include <vector>

class Node;

/// Something that changes a node over time. Start values are taken when its turn comes.
class Action : public Object
{
public:
    explicit Action(float duration) : mDuration(duration) {}
    /// Seconds; negative, infinite and not-a-number ones count as 0. Endless actions say `kEndless`.
    static constexpr float kEndless = -1;
    float duration() const { return mDuration; }

    virtual void begin(Node* node);
    /// Lets `dt` pass and says how much of it was left over when the action ended, or -1 while it goes on.
    virtual float advance(float dt) = 0;

protected:
    Weak<Node> mNode;
    float mDuration;
};

/// An action that depends only on how far it has come; these can be eased.
class FiniteAction : public Action
{
public:
    using Action::Action;
    float advance(float dt) override;
    void begin(Node* node) override;
    /// 0..1; curves that overshoot go a little beyond.
    virtual void at(float progress) = 0;

private:
    float mElapsed = 0;
};

/// Pictures that take turns in one sprite: sheet frames or files.
struct FrameAnimation {
    std::vector<std::string> frames;
    float secondsPerFrame = 0.1f;
    bool restoreFirst = false;
};

/// Makers of actions: node->run(act::sequence({ act::wait(1), act::fadeOut(0.3f), act::call(this, &Popup::close) })).
namespace act
{
Action* wait(float seconds);
Action* show();
Action* hide();
/// Ends visible.
Action* blink(float seconds, int times);
Action* fadeIn(float seconds);
Action* fadeOut(float seconds);
Action* fadeTo(float seconds, int opacity);
Action* tintTo(float seconds, Color color);
Action* tintBy(float seconds, int r, int g, int b);
Action* moveTo(float seconds, Point position);
Action* moveBy(float seconds, Point distance);
Action* scaleTo(float seconds, float scale);
Action* scaleTo(float seconds, float x, float y);
/// The shorter way round; half a turn goes clockwise.
Action* rotateTo(float seconds, float degrees);
Action* rotateBy(float seconds, float degrees);
Action* place(Point position);
/// For progress nodes.
Action* progressTo(float seconds, float percent);
Action* progressFromTo(float seconds, float from, float to);
Action* animate(FrameAnimation animation);
Action* callBack(const Callback<>& callback);
Action* callBack(const Callback<Node*>& callback);
template <class T, class C> Action* call(T* target, void (C::*method)())
{
    return callBack(Callback<>(target, method));
}
template <class T, class C> Action* call(T* target, void (C::*method)(Node*))
{
    return callBack(Callback<Node*>(target, method));
}
Action* removeSelf(bool cleanUp = true);

Action* sequence(std::vector<Action*> steps);
Action* together(std::vector<Action*> parts);
Action* repeat(Action* action, int times);
Action* forever(Action* action);

/// Easings of any finite action, a "together" as well.
Action* easeIn(Action* action, float rate);
Action* easeOut(Action* action, float rate);
Action* easeInOut(Action* action, float rate);
enum class Curve {
    Linear,
    ExponentialIn,
    ExponentialOut,
    ExponentialInOut,
    SineIn,
    SineOut,
    SineInOut,
    BackIn,
    BackOut,
    BackInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
};
Action* ease(Action* action, Curve curve);
/// The curve's value at 0..1, for timelines and for code that moves things itself.
float curveAt(Curve curve, float progress);
} // namespace act

/// Runs the actions of all nodes, once a frame.
class Actions
{
public:
    void add(Node* node, Action* action);
    void remove(Node* node, Action* action);
    void removeAll(Node* node);
    bool has(const Node* node) const;
    void tick(float dt);
    /// The first step of what was started in this frame, so that nothing flashes at its old place.
    void startNew();

private:
    struct Entry {
        Weak<Node> node;
        Ref<Action> action;
        bool begun = false;
        bool dropped = false;
    };
    void step(size_t index, float dt);
    void drop(Entry& entry);
    void sweep();
    std::vector<Entry> mEntries;
    int mTicking = 0;
};

Actions& actions();
