/*
 * Plays named timelines on a layout's nodes, one at a time, by sampling tracks of timed keys.
 * `run` puts an action among the root's actions; each frame that action calls `advance`, which
 * moves the elapsed time on and lets `apply` write the tracks to the nodes. At the end `finish`
 * reports the name and starts the follower, if there is one. `mRun` marks the action that counts,
 * so one that has been replaced ends itself. Each `apply` takes a span: node values are read at
 * its end, while sounds play for the keys inside it.
 */
#include "engine/time/Timelines.h"

#include "engine/drawing/Progress.h"
#include "engine/drawing/Sprite.h"
#include "engine/services/Sound.h"

#include <algorithm>
#include <cmath>

namespace
{
std::function<void(const std::string&)> gSounds;

void playSound(const std::string& name)
{
    if (gSounds)
        gSounds(name);
    else
        sound().playEffect(name);
}

float eased(const Timelines::Key& key, float part)
{
    if (key.jumps)
        return 0;
    if (key.rate <= 0)
        return act::curveAt(key.curve, part);
    if (!key.bothEnds)
        return std::pow(part, key.rate);
    return part < 0.5f ? std::pow(2 * part, key.rate) / 2 : 1 - std::pow(2 * (1 - part), key.rate) / 2;
}
} // namespace

void setTimelineSounds(std::function<void(const std::string&)> sounds)
{
    gSounds = std::move(sounds);
}

/// The running timeline among the root's actions, so that the stage and the frame loop rule both alike.
class TimelineRun : public Action
{
public:
    explicit TimelineRun(Timelines* timelines) : Action(kEndless), mTimelines(timelines) {}
    float advance(float dt) override
    {
        // The strong reference keeps the object alive through `advance`, where whoever is told of
        // the end may let go of it.
        const Ref<Timelines> timelines = mTimelines.get();
        if (!timelines || timelines->mRun != this)
            return 0;
        if (!std::exchange(mStarted, true))
            return -1; // the frame in which it was started shows its first picture
        return timelines->advance(dt) ? -1 : 0;
    }

private:
    Weak<Timelines> mTimelines;
    bool mStarted = false;
};

// `mShifts` takes its size from `mNodes`, which works only while `mNodes` is declared before it.
// Every track's node number must be an index into `nodes`; it isn't checked.
Timelines::Timelines(Node* root, std::shared_ptr<const Set> set, std::vector<Weak<Node>> nodes)
    : mRoot(root), mSet(std::move(set)), mNodes(std::move(nodes)), mShifts(mNodes.size())
{
    if (!mSet)
        return;
    for (const Timeline& timeline : *mSet)
        for (const Track& track : timeline.tracks)
            if (track.property == Property::Opacity || track.property == Property::Color)
                if (Node* node = mNodes[track.node])
                    node->setCanFade(true); // a plain group would ignore it
}

const Timelines::Timeline* Timelines::find(const std::string& name) const
{
    if (mSet)
        for (const Timeline& timeline : *mSet)
            if (timeline.name == name)
                return &timeline;
    return nullptr;
}

bool Timelines::has(const std::string& name) const
{
    return find(name);
}

float Timelines::duration(const std::string& name) const
{
    const Timeline* timeline = find(name);
    return timeline ? timeline->duration : 0;
}

void Timelines::run(const std::string& name)
{
    std::string wanted = name; // may be `running()` itself
    drop();
    mRunning = std::move(wanted);
    // Null for an unknown name. The action is added all the same, and `advance` then counts the
    // duration as 0 and reports the end.
    mCurrent = find(mRunning);
    mElapsed = 0;
    mRun = create<TimelineRun>(this);
    actions().add(mRoot, mRun);
    apply(-1, 0);
}

void Timelines::drop()
{
    if (const Ref<Action> old = std::exchange(mRun, nullptr))
        actions().remove(mRoot, old);
    mCurrent = nullptr;
    mRunning.clear();
}

void Timelines::stop()
{
    // The span from 0 to 0 holds no key, so the nodes go back to the first frame without a sound.
    if (mCurrent)
        apply(0, 0);
    drop();
}

void Timelines::rootEntered()
{
    if (!mSet)
        return;
    // Each `run` drops the one before, so of several marked timelines the last one goes on.
    for (const Timeline& timeline : *mSet)
        if (timeline.starts)
            run(timeline.name);
}

bool Timelines::advance(float dt)
{
    const float before = mElapsed;
    mElapsed += dt;
    const float duration = mCurrent ? mCurrent->duration : 0;
    if (mElapsed < duration) {
        apply(before, mElapsed);
        return true;
    }
    // The rest up to the end is played first, so that keys at the very end aren't skipped. With
    // duration 2, a step from 1.9 to 2.2 applies 1.9 to 2, then wraps to 0.2 and applies -1 to
    // 0.2, which includes a sound at time 0.
    apply(before, duration);
    if (!mCurrent || !mCurrent->loops) {
        finish();
        return false;
    }
    mElapsed = duration > 0 ? std::fmod(mElapsed, duration) : 0;
    apply(-1, mElapsed);
    return true;
}

void Timelines::finish()
{
    const std::string name = mRunning, next = mCurrent ? mCurrent->next : "";
    // Held so that no new action can get the old one's address and pass the comparison below.
    const Ref<Action> run = mRun;
    mRunning.clear();
    mCurrent = nullptr;
    if (mListener)
        mListener(name);
    else if (const Ref<Node> root = mRoot.get())
        root->timelineEnded(name);
    // The one who was told may have started another, or stopped it all.
    if (mRun != run)
        return;
    mRun = nullptr;
    if (!next.empty())
        this->run(next);
}

void Timelines::apply(float from, float to)
{
    const std::shared_ptr<const Set> held = mSet;
    const Timeline* timeline = mCurrent;
    if (timeline)
        for (const Track& track : timeline->tracks)
            apply(track, from, to);
}

void Timelines::apply(const Track& track, float from, float to)
{
    if (track.property == Property::Sound) {
        for (const Key& key : track.keys)
            if (key.time > from && key.time <= to)
                playSound(key.text);
        return;
    }
    Node* node = mNodes[track.node];
    if (!node || track.keys.empty())
        return;
    // Keys must be sorted by time. `next` becomes the first key after `to`, so the divisor below
    // is above 0. Before the first key its values hold, after the last key the last ones do. Keys
    // 10 at time 1 and 20 at time 3 give 15 at time 2, if linear.
    size_t next = 0;
    while (next < track.keys.size() && track.keys[next].time <= to)
        ++next;
    const Key& last = track.keys[next > 0 ? next - 1 : 0];
    std::array<float, 4> now = last.values;
    if (next > 0 && next < track.keys.size()) {
        const Key& key = track.keys[next];
        const float part = eased(key, (to - last.time) / (key.time - last.time));
        for (size_t i = 0; i < now.size(); ++i)
            now[i] += (key.values[i] - now[i]) * part;
    }

    switch (track.property) {
    case Property::Move: {
        const Size size = node->contentSize();
        const Point shift{now[0] + now[1] * size.width, now[2] + now[3] * size.height};
        // Only the difference from the last shift is added, so a position set by others meanwhile
        // is kept: a shift going from 10 to 15 moves the node by 5.
        node->setPosition(node->position() + shift - std::exchange(mShifts[track.node], shift));
        break;
    }
    case Property::Scale:
        node->setScale(now[0], now[1]);
        break;
    case Property::Rotation:
        node->setRotation(now[0]);
        break;
    case Property::Skew:
        node->setSkewX(now[0]);
        break;
    case Property::Opacity:
        node->setOpacity(std::clamp(static_cast<int>(std::lround(now[0])), 0, 255));
        break;
    case Property::Color: {
        // Clamped first, because converting a float outside the range of `uint8_t` is undefined.
        auto channel = [](float value) { return static_cast<uint8_t>(std::clamp(value, 0.0f, 255.0f)); };
        node->setColor({channel(now[0]), channel(now[1]), channel(now[2])});
        break;
    }
    case Property::Visible:
        // Taken from the key already reached, not from the blend, so it switches exactly at a
        // key's time.
        node->setVisible(last.values[0] != 0);
        break;
    case Property::Percent:
        if (auto* progress = dynamic_cast<Progress*>(node))
            progress->setPercent(now[0]);
        break;
    case Property::Image:
        // Set only in the step that reaches the key, not again in each frame. The test for 0 lets
        // `stop` bring back the first picture, although its span crosses no key.
        if (auto* sprite = dynamic_cast<Sprite*>(node); sprite && (from < last.time || from <= 0))
            sprite->setImage(last.text);
        break;
    case Property::Sound:
        break;
    }
}
