/*
 * Changes nodes over time through small action objects that nest: sequences, groups, repeats and
 * easings are actions that drive other actions. Actions::startNew gives an added action its begin
 * and a first step of no time; after that, tick hands it the frame's time through advance, and
 * what is left over passes to whatever comes next. Under an easing no time is handed down, only a
 * progress through at, so the containers implement both ways. Callbacks may add or remove actions
 * in the middle of a step; removal therefore only marks entries, and two globals tell the
 * containers to stop.
 */
#include "engine/time/Action.h"

#include "engine/drawing/Progress.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
constexpr float kPi = std::numbers::pi_v<float>;

/// The action that the frame loop is in. Stopping it from inside ends what surrounds the step that runs.
const Action* gRunning = nullptr;
// Set by Actions::drop, and saved and restored by Actions::step, so that a nested step cannot pass
// its stop on to the outer one. Containers read it when a child returns, before they touch the
// next child.
bool gStopped = false;

// Keeps bad durations out of the negative range, which means endless: -2, infinity and
// not-a-number all become 0.
float finite(float seconds)
{
    return std::isfinite(seconds) && seconds > 0 ? seconds : 0;
}

// Clamps before the cast, since an overshooting curve can give 262 or -5, which would wrap in
// eight bits.
uint8_t channel(float value)
{
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0f, 255.0f)));
}

float mix(float from, float to, float progress)
{
    return from + (to - from) * progress;
}
} // namespace

void Action::begin(Node* node)
{
    mNode = node;
}

// Clearing the elapsed time lets Repeat begin the same object again for another round.
void FiniteAction::begin(Node* node)
{
    Action::begin(node);
    mElapsed = 0;
}

// A duration of 0.3 with two steps of 0.2 gives progress 0.67 and a result of -1, then progress 1
// and a leftover of 0.1.
float FiniteAction::advance(float dt)
{
    mElapsed += dt;
    // A duration of 0 ends here at its first step, before the division below. The end is passed on
    // as exactly 1, however far the frame overshot it.
    if (mElapsed >= mDuration) {
        at(1);
        return mElapsed - mDuration;
    }
    at(mElapsed / mDuration);
    return -1;
}

namespace
{
/// Changes one value of a node from where it stands: `Start` reads it, `at` writes it.
template <class Value, class Target = Node> class Change : public FiniteAction
{
public:
    using Read = Value (*)(Target&);
    using Write = void (*)(Target&, const Value& from, const Value& to, float progress);

    Change(float seconds, Value to, Read read, Write write)
        : FiniteAction(finite(seconds)), mTo(to), mRead(read), mWrite(write)
    {
    }

    // The start value is read here and not in the constructor, so inside a sequence it is what the
    // step before left behind. A node of another type leaves the target null: nothing is written
    // then, but the time still passes.
    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mTarget = dynamic_cast<Target*>(node);
        if (mTarget)
            mFrom = mRead(*mTarget);
    }
    void at(float progress) override
    {
        if (Target* target = mTarget)
            mWrite(*target, mFrom, mTo, progress);
    }

private:
    Weak<Target> mTarget;
    Value mFrom{}, mTo;
    Read mRead;
    Write mWrite;
};

struct Tint {
    float r, g, b;
};
Tint readColor(Node& node)
{
    const Color color = node.color();
    return {float(color.r), float(color.g), float(color.b)};
}
Point readScale(Node& node)
{
    return {node.scaleX(), node.scaleY()};
}

/// Something that happens at once.
class Instant : public FiniteAction
{
public:
    // With a duration of 0, advance hands all its time on, so a sequence can run several of these
    // in one frame.
    explicit Instant(std::function<void(Node*)> code) : FiniteAction(0), mCode(std::move(code)) {}
    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mDone = false;
    }
    void at(float progress) override
    {
        // This reference keeps the node alive while the code runs, even if the code removes it
        // from its parent.
        const Ref<Node> node = mNode.get();
        // An eased group calls this again in later frames, so the flag limits the code to one run
        // per begin. It is raised before the code runs.
        if (node && !std::exchange(mDone, true))
            mCode(node);
    }

private:
    std::function<void(Node*)> mCode;
    bool mDone = false;
};

class Wait : public FiniteAction
{
public:
    using FiniteAction::FiniteAction;
    void at(float) override {}
};

class Blink : public FiniteAction
{
public:
    Blink(float seconds, int times) : FiniteAction(finite(seconds)), mTimes(std::max(times, 1)) {}
    void at(float progress) override
    {
        // Each blink is hidden in its first half and visible in its second. With 2 times, progress
        // 0.3 gives 0.6, visible, and progress 0.6 gives 1.2, hidden.
        const float part = progress * static_cast<float>(mTimes);
        // The end needs its own test: there the part is a whole number, and its fraction of 0
        // would hide the node.
        if (Node* node = mNode)
            node->setVisible(progress >= 1 || part - std::floor(part) >= 0.5f);
    }

private:
    int mTimes;
};

class Animate : public FiniteAction
{
public:
    // The base is initialised before the member, so the frames are counted before the animation is
    // moved from.
    explicit Animate(FrameAnimation animation)
        : FiniteAction(finite(animation.secondsPerFrame * static_cast<float>(animation.frames.size()))),
          mAnimation(std::move(animation))
    {
    }
    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        // No index equals -1, so the first picture is set after each begin, even if the last round
        // ended on the same one.
        mShown = -1;
        if (auto* sprite = dynamic_cast<Sprite*>(node))
            mFirst = sprite->frame();
    }
    void at(float progress) override
    {
        auto* sprite = dynamic_cast<Sprite*>(mNode.get());
        const int count = static_cast<int>(mAnimation.frames.size());
        if (!sprite || count == 0)
            return;
        if (progress >= 1 && mAnimation.restoreFirst) {
            sprite->setFrame(mFirst);
            return;
        }
        // Four frames at progress 0.6 give 2.4, so index 2. Progress 1 gives 4 and is held at 3,
        // and a curve that dips below 0 is held at 0.
        const int index = std::clamp(static_cast<int>(progress * static_cast<float>(count)), 0, count - 1);
        if (index == std::exchange(mShown, index))
            return;
        const std::string& name = mAnimation.frames[index];
        // A sheet frame wins over an image file of the same name.
        if (const Frame frame = frames().find(name))
            sprite->setFrame(frame);
        else
            sprite->setImage(name);
    }

private:
    FrameAnimation mAnimation;
    Frame mFirst;
    int mShown = -1;
};

using Steps = std::vector<Ref<Action>>;

// Takes a Ref to each action and leaves out nulls, so callers may pass null for an optional step
// and the containers need no test.
Steps held(const std::vector<Action*>& actions)
{
    Steps steps;
    for (Action* action : actions)
        if (action)
            steps.emplace_back(action);
    return steps;
}

bool isEndless(const Ref<Action>& action)
{
    return action->duration() < 0;
}

// Runs its steps one after the other. The step at mIndex is the only one in progress; mStart, the
// summed duration of the finished ones, matters to at alone.
class Sequence : public FiniteAction
{
public:
    explicit Sequence(Steps steps) : FiniteAction(total(steps)), mSteps(std::move(steps)) {}

    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mIndex = 0;
        mStart = 0;
        mBegun = false;
    }
    float advance(float dt) override
    {
        // Steps of 0.1 and 0.3 with a dt of 0.15: the first leaves 0.05, which the second gets in
        // the same frame. A leftover of 0 is an end too, so a row of callbacks runs through even
        // in a step of no time.
        while (Action* step = current()) {
            const float left = step->advance(dt);
            // The step's code has dropped the action that is running, so the steps after it must
            // not start.
            if (gStopped)
                return dt;
            if (left < 0)
                return -1;
            dt = left;
            next();
        }
        return dt;
    }
    // Steps of 0.2 and 0.3 at progress 0.6: the time is 0.3, so the first gets 1 and is left for
    // good, and the second gets 0.1 / 0.3. Steps that a big jump passes over still get their begin
    // and their end, so no callback is lost.
    void at(float progress) override
    {
        const float time = progress * mDuration;
        while (auto* step = dynamic_cast<FiniteAction*>(current())) {
            const float length = step->duration();
            const bool last = mIndex + 1 == mSteps.size();
            // Looking at the progress as well keeps a rounding error in the time from leaving a
            // step unfinished at the end.
            const bool over = progress >= 1 || time >= mStart + length;
            // A last step with a length stays current, so an overshooting curve can carry it
            // beyond its end and back again.
            if (!over || (last && length > 0)) {
                step->at(length > 0 ? (time - mStart) / length : 1);
                return;
            }
            step->at(1);
            if (gStopped)
                return;
            next();
        }
    }

private:
    // One endless step makes the whole sequence endless, and eased then leaves it alone.
    static float total(const Steps& steps)
    {
        float sum = 0;
        for (const Ref<Action>& step : steps) {
            if (isEndless(step))
                return kEndless;
            sum += step->duration();
        }
        return sum;
    }
    Action* current()
    {
        if (mIndex >= mSteps.size())
            return nullptr;
        // Raised here and cleared by next, the flag gives each step one begin per pass.
        if (!std::exchange(mBegun, true))
            mSteps[mIndex]->begin(mNode);
        return mSteps[mIndex];
    }
    void next()
    {
        mStart += mSteps[mIndex++]->duration();
        mBegun = false;
    }

    Steps mSteps;
    size_t mIndex = 0;
    float mStart = 0;
    bool mBegun = false;
};

// Gives the same time to all its parts, which begin together. Once a part has ended, advance skips
// it, while at goes on calling it.
class Together : public FiniteAction
{
public:
    explicit Together(Steps parts) : FiniteAction(longest(parts)), mParts(std::move(parts)) {}

    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mDone.assign(mParts.size(), false);
        for (const Ref<Action>& part : mParts)
            part->begin(node);
    }
    float advance(float dt) override
    {
        float left = dt;
        bool goesOn = false;
        for (size_t i = 0; i < mParts.size(); ++i) {
            if (mDone[i])
                continue;
            const float over = mParts[i]->advance(dt);
            if (gStopped)
                return dt;
            mDone[i] = over >= 0;
            goesOn |= !mDone[i];
            // The group's leftover is that of the part that ended last: with 0.08 and 0.03 left it
            // is 0.03. The -1 of a part that goes on does no harm, as goesOn decides the result
            // then.
            left = std::min(left, over);
        }
        return goesOn ? -1 : left;
    }
    void at(float progress) override
    {
        for (size_t i = 0; i < mParts.size(); ++i) {
            auto* part = dynamic_cast<FiniteAction*>(mParts[i].get());
            if (!part)
                continue;
            const float length = part->duration();
            // Parts of 0.2 and 0.4 at progress 0.75 are 0.3 seconds in: the first comes to 1.5,
            // held at 1 below, and the second to 0.75.
            const float time = length > 0 ? progress * mDuration / length : 1;
            // Only the longest parts follow a curve beyond its end.
            part->at(length < mDuration ? std::min(time, 1.0f) : time);
            if (gStopped)
                return;
        }
    }

private:
    static float longest(const Steps& parts)
    {
        float most = 0;
        for (const Ref<Action>& part : parts) {
            if (isEndless(part))
                return kEndless;
            most = std::max(most, part->duration());
        }
        return most;
    }

    Steps mParts;
    std::vector<bool> mDone;
};

// Plays one action object over and over. mLeft counts the rounds to go, the current one included;
// it stays -1 for an endless repeat, and 0 times hands all the time straight back.
class Repeat : public FiniteAction
{
public:
    Repeat(Action* action, int times) : FiniteAction(length(action, times)), mAction(action), mTimes(times) {}

    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mLeft = mTimes;
        mCarried = 0;
        mBegun = false;
    }
    float advance(float dt) override
    {
        dt += std::exchange(mCarried, 0);
        while (mLeft != 0) {
            if (!std::exchange(mBegun, true))
                mAction->begin(mNode);
            const float left = mAction->advance(dt);
            if (gStopped)
                return dt;
            if (left < 0)
                return -1;
            mBegun = false;
            if (mTimes < 0) { // endless ones begin again in the next frame, in the same rhythm
                // Rounds of 0.5 with 1.2 left over carry 0.2 and drop two whole rounds. Ending at
                // most one round per frame also keeps an action without duration from holding this
                // loop for ever.
                const float round = mAction->duration();
                mCarried = round > 0 ? std::fmod(left, round) : 0;
                return -1;
            }
            // Counted repeats go on in the same frame: rounds of 0.1 with a dt of 0.25 end twice
            // and start the third with 0.05.
            dt = left;
            --mLeft;
        }
        return dt;
    }
    void at(float progress) override
    {
        auto* round = dynamic_cast<FiniteAction*>(mAction.get());
        while (round && mLeft > 0) {
            if (!std::exchange(mBegun, true))
                round->begin(mNode);
            // Progress counted in rounds, less the finished ones. With 3 times, progress 0.5 gives
            // 1.5, so the first round is ended with 1; then it gives 0.5 for the second.
            const float part = progress * static_cast<float>(mTimes) - static_cast<float>(mTimes - mLeft);
            // The last round stays open for curves that overshoot, like the last step of a
            // sequence.
            if (part < 1 || mLeft == 1)
                return round->at(part);
            round->at(1);
            if (gStopped)
                return;
            mBegun = false;
            --mLeft;
        }
    }

private:
    static float length(const Action* action, int times)
    {
        return times < 0 || action->duration() < 0 ? kEndless : action->duration() * static_cast<float>(times);
    }

    Ref<Action> mAction;
    int mTimes, mLeft = 0;
    float mCarried = 0;
    bool mBegun = false;
};

// Takes over the timekeeping: the inherited advance turns time into progress, and the child is
// driven through at, never through its own advance.
class Eased : public FiniteAction
{
public:
    Eased(FiniteAction* action, std::function<float(float)> curve)
        : FiniteAction(action->duration()), mAction(action), mCurve(std::move(curve))
    {
    }
    void begin(Node* node) override
    {
        FiniteAction::begin(node);
        mAction->begin(node);
    }
    // The end goes around the curve, so the child lands exactly on its target whatever the curve
    // gives there.
    void at(float progress) override { mAction->at(progress >= 1 ? 1 : mCurve(progress)); }

private:
    Ref<FiniteAction> mAction;
    std::function<float(float)> mCurve;
};

// Endless actions have no progress to bend and instant ones take no time, so both come back
// unchanged, as does null.
Action* eased(Action* action, std::function<float(float)> curve)
{
    auto* finiteAction = dynamic_cast<FiniteAction*>(action);
    if (!finiteAction || finiteAction->duration() <= 0)
        return action;
    return create<Eased>(finiteAction, std::move(curve));
}

template <class Value, class Target = Node>
Action* change(float seconds, Value to, typename Change<Value, Target>::Read read,
               typename Change<Value, Target>::Write write)
{
    return create<Change<Value, Target>>(seconds, to, read, write);
}
} // namespace

namespace act
{
Action* wait(float seconds)
{
    return create<Wait>(finite(seconds));
}

Action* show()
{
    return create<Instant>([](Node* node) { node->setVisible(true); });
}

Action* hide()
{
    return create<Instant>([](Node* node) { node->setVisible(false); });
}

Action* blink(float seconds, int times)
{
    return create<Blink>(seconds, times);
}

// An opacity of 255 is read as 0, so the first step, at progress 0, already makes the node
// transparent.
Action* fadeIn(float seconds)
{
    // A node that can be seen fully starts from nothing; one that is already on its way goes on from there.
    return change<float>(
        seconds, 255, [](Node& node) { return node.opacity() == 255 ? 0.0f : float(node.opacity()); },
        [](Node& node, const float& from, const float& to, float progress) {
            node.setOpacity(channel(mix(from, to, progress)));
        });
}

Action* fadeTo(float seconds, int opacity)
{
    return change<float>(
        seconds, float(opacity), [](Node& node) { return float(node.opacity()); },
        [](Node& node, const float& from, const float& to, float progress) {
            node.setOpacity(channel(mix(from, to, progress)));
        });
}

Action* fadeOut(float seconds)
{
    return fadeTo(seconds, 0);
}

Action* tintTo(float seconds, Color color)
{
    return change<Tint>(seconds, {float(color.r), float(color.g), float(color.b)}, readColor,
                        [](Node& node, const Tint& from, const Tint& to, float progress) {
                            node.setColor({channel(mix(from.r, to.r, progress)), channel(mix(from.g, to.g, progress)),
                                           channel(mix(from.b, to.b, progress))});
                        });
}

// Adds to the colour found at the start and clamps only the result: red 200 with 100 to add is 250
// halfway and 255 at the end.
Action* tintBy(float seconds, int r, int g, int b)
{
    return change<Tint>(seconds, {float(r), float(g), float(b)}, readColor,
                        [](Node& node, const Tint& from, const Tint& by, float progress) {
                            node.setColor({channel(from.r + by.r * progress), channel(from.g + by.g * progress),
                                           channel(from.b + by.b * progress)});
                        });
}

Action* moveTo(float seconds, Point position)
{
    return change<Point>(
        seconds, position, [](Node& node) { return node.position(); },
        [](Node& node, const Point& from, const Point& to, float progress) {
            node.setPosition(from + (to - from) * progress);
        });
}

// Writes start from the position at begin, so two of these in one group do not add up: while both
// run, the later one overwrites the other.
Action* moveBy(float seconds, Point distance)
{
    return change<Point>(
        seconds, distance, [](Node& node) { return node.position(); },
        [](Node& node, const Point& from, const Point& by, float progress) { node.setPosition(from + by * progress); });
}

Action* scaleTo(float seconds, float scale)
{
    return scaleTo(seconds, scale, scale);
}

Action* scaleTo(float seconds, float x, float y)
{
    return change<Point>(seconds, {x, y}, readScale,
                         [](Node& node, const Point& from, const Point& to, float progress) {
                             node.setScale(mix(from.x, to.x, progress), mix(from.y, to.y, progress));
                         });
}

// The difference is brought to above -180 and at most 180. From 350 to 10 it is -340, which
// becomes 20, so the node ends at 370, the same direction as 10.
Action* rotateTo(float seconds, float degrees)
{
    return change<float>(
        seconds, degrees, [](Node& node) { return std::fmod(node.rotation(), 360.0f); },
        [](Node& node, const float& from, const float& to, float progress) {
            float way = std::fmod(to - from, 360.0f);
            if (way > 180)
                way -= 360;
            else if (way <= -180)
                way += 360;
            node.setRotation(from + way * progress);
        });
}

// The angle is not reduced, so 720 makes two full turns.
Action* rotateBy(float seconds, float degrees)
{
    return change<float>(
        seconds, degrees, [](Node& node) { return node.rotation(); },
        [](Node& node, const float& from, const float& by, float progress) { node.setRotation(from + by * progress); });
}

Action* place(Point position)
{
    return create<Instant>([position](Node* node) { node->setPosition(position); });
}

Action* progressTo(float seconds, float percent)
{
    return change<float, Progress>(
        seconds, percent, [](Progress& progress) { return progress.percent(); },
        [](Progress& progress, const float& from, const float& to, float part) {
            progress.setPercent(mix(from, to, part));
        });
}

Action* progressFromTo(float seconds, float from, float to)
{
    // Relies on Sequence beginning the second step only after the first has run, so that
    // progressTo reads the value just set as its start.
    return sequence({create<Instant>([from](Node* node) {
                         if (auto* progress = dynamic_cast<Progress*>(node))
                             progress->setPercent(from);
                     }),
                     progressTo(seconds, to)});
}

Action* animate(FrameAnimation animation)
{
    return create<Animate>(std::move(animation));
}

// The node is not passed on but must still exist, because Instant runs no code without one.
Action* callBack(const Callback<>& callback)
{
    return create<Instant>([callback](Node*) { callback(); });
}

Action* callBack(const Callback<Node*>& callback)
{
    return create<Instant>([callback](Node* node) { callback(node); });
}

Action* removeSelf(bool cleanUp)
{
    return create<Instant>([cleanUp](Node* node) { node->removeFromParent(cleanUp); });
}

Action* sequence(std::vector<Action*> steps)
{
    return create<Sequence>(held(steps));
}

Action* together(std::vector<Action*> parts)
{
    return create<Together>(held(parts));
}

// A negative count would mean endless to Repeat, so it is raised to 0. Null gives null, which
// sequence, together and Actions::add leave out.
Action* repeat(Action* action, int times)
{
    return action ? create<Repeat>(action, std::max(times, 0)) : nullptr;
}

Action* forever(Action* action)
{
    return action ? create<Repeat>(action, -1) : nullptr;
}

// Rates above 1 start slowly: with 2, progress 0.5 gives 0.25.
Action* easeIn(Action* action, float rate)
{
    return eased(action, [rate](float t) { return std::pow(t, rate); });
}

// The inverse of easeIn: with a rate of 2, progress 0.25 gives 0.5.
Action* easeOut(Action* action, float rate)
{
    return eased(action, [rate](float t) { return std::pow(t, 1 / rate); });
}

// The halves mirror each other and meet at 0.5: with a rate of 2, 0.25 gives 0.125 and 0.75 gives
// 0.875.
Action* easeInOut(Action* action, float rate)
{
    return eased(
        action, [rate](float t) { return t < 0.5f ? std::pow(2 * t, rate) / 2 : 1 - std::pow(2 * (1 - t), rate) / 2; });
}

Action* ease(Action* action, Curve curve)
{
    return eased(action, [curve](float t) { return curveAt(curve, t); });
}

float curveAt(Curve curve, float t)
{
    // Some formulas miss their ends slightly, as ExponentialIn would give 2 to the power of -10 at
    // 0. Fixed ends avoid a small jump there.
    if (t <= 0 || t >= 1)
        return std::clamp(t, 0.0f, 1.0f);
    constexpr float kBack = 1.70158f, kBackBoth = kBack * 1.525f, kPeriod = 0.3f, kPeriodBoth = 0.45f;
    const float both = 2 * t - 1; // -1..1, for the curves that are slow at both ends
    switch (curve) {
    case Curve::Linear:
        return t;
    case Curve::ExponentialIn:
        return std::exp2(10 * (t - 1));
    case Curve::ExponentialOut:
        return 1 - std::exp2(-10 * t);
    case Curve::ExponentialInOut:
        return both < 0 ? std::exp2(10 * both) / 2 : 1 - std::exp2(-10 * both) / 2;
    case Curve::SineIn:
        return 1 - std::cos(t * kPi / 2);
    case Curve::SineOut:
        return std::sin(t * kPi / 2);
    case Curve::SineInOut:
        return (1 - std::cos(t * kPi)) / 2;
    case Curve::BackIn:
        // Goes below 0 before it rises: about -0.088 at 0.5. BackOut mirrors it with about 1.088.
        return t * t * ((kBack + 1) * t - kBack);
    case Curve::BackOut:
        return (t - 1) * (t - 1) * ((kBack + 1) * (t - 1) + kBack) + 1;
    case Curve::BackInOut: {
        // Runs from 0 to 1 in the first half and from -1 to 0 in the second, so each half is a
        // complete curve at half height.
        const float s = both < 0 ? 2 * t : 2 * t - 2;
        return both < 0 ? s * s * ((kBackBoth + 1) * s - kBackBoth) / 2
                        : s * s * ((kBackBoth + 1) * s + kBackBoth) / 2 + 1;
    }
    case Curve::ElasticIn:
        // A sine wave under a growing exponential. The shift by a quarter of a period puts a crest
        // at the end, where the curve has to reach 1.
        return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - kPeriod / 4) * 2 * kPi / kPeriod);
    case Curve::ElasticOut:
        return std::exp2(-10 * t) * std::sin((t - kPeriod / 4) * 2 * kPi / kPeriod) + 1;
    case Curve::ElasticInOut: {
        // In the middle the wave is -1, so both branches give 0.5 there and join without a jump.
        const float wave = std::sin((both - kPeriodBoth / 4) * 2 * kPi / kPeriodBoth);
        return both < 0 ? -std::exp2(10 * both) * wave / 2 : std::exp2(-10 * both) * wave / 2 + 1;
    }
    }
    // Reached only by a value outside the enumerators, which then counts as linear.
    return t;
}
} // namespace act

// --- The frame loop's part ---

Actions& actions()
{
    static Actions instance;
    return instance;
}

// Only queues the action: tick passes it over until startNew has begun it. A null node or action
// is ignored.
void Actions::add(Node* node, Action* action)
{
    if (node && action)
        mEntries.push_back({node, action});
}

// An action that drops itself must also break out of the containers around the running code; for
// another one the mark is enough.
void Actions::drop(Entry& entry)
{
    entry.dropped = true;
    if (entry.action.get() == gRunning)
        gStopped = true;
}

void Actions::remove(Node* node, Action* action)
{
    for (Entry& entry : mEntries)
        if (entry.node == node && entry.action == action)
            drop(entry);
    sweep();
}

void Actions::removeAll(Node* node)
{
    for (Entry& entry : mEntries)
        if (entry.node == node)
            drop(entry);
    sweep();
}

// Dropped entries may still be waiting for the sweep and do not count; those that have not begun
// do.
bool Actions::has(const Node* node) const
{
    return std::any_of(mEntries.begin(), mEntries.end(),
                       [&](const Entry& entry) { return !entry.dropped && entry.node == node; });
}

// Erasing shifts the entries, while tick, startNew and step work with indexes into the list, so it
// waits until the outermost loop is done. Entries whose node is gone leave here too.
void Actions::sweep()
{
    if (mTicking == 0)
        std::erase_if(mEntries, [](const Entry& entry) { return entry.dropped || !entry.node; });
}

void Actions::step(size_t index, float dt)
{
    // A reference into the list would dangle as soon as the action adds another one and the list
    // grows, so the step keeps its own and goes by index.
    const Ref<Action> action = mEntries[index].action;
    const Ref<Node> node = mEntries[index].node.get(); // it may remove itself
    const Action* outer = std::exchange(gRunning, action.get());
    const bool outerStopped = std::exchange(gStopped, false);
    // Marked before begin runs, so a nested startNew cannot begin it a second time.
    if (!std::exchange(mEntries[index].begun, true))
        action->begin(node);
    // The index still fits after the call, because entries are only appended while mTicking is
    // above 0.
    if (action->advance(dt) >= 0)
        mEntries[index].dropped = true;
    gRunning = outer;
    gStopped = outerStopped;
}

void Actions::tick(float dt)
{
    ++mTicking;
    // Fixed up front, so what a callback adds is not reached by this loop. Actions of a node that
    // is not running stand still and keep their progress.
    const size_t count = mEntries.size();
    for (size_t i = 0; i < count; ++i) {
        const Entry& entry = mEntries[i];
        if (entry.begun && !entry.dropped && entry.node && entry.node->isRunning())
            step(i, dt);
    }
    --mTicking;
    sweep();
}

void Actions::startNew()
{
    // Actions that a first step starts get their own first step at once, unless it goes on like that without end.
    constexpr int kRounds = 8;
    ++mTicking;
    size_t from = 0;
    // A round handles only what the one before it appended. Whatever is left after the last waits
    // for the next call, which starts at the front again and so also finds entries whose node was
    // not running before.
    for (int round = 0; round < kRounds && from < mEntries.size(); ++round) {
        const size_t count = mEntries.size();
        for (size_t i = from; i < count; ++i) {
            const Entry& entry = mEntries[i];
            if (!entry.begun && !entry.dropped && entry.node && entry.node->isRunning())
                step(i, 0);
        }
        from = count;
    }
    --mTicking;
    sweep();
}
