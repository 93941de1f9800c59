#pragma once

#include "engine/scene/Node.h"
#include "engine/time/Action.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

/// The animations of one layout, by name ("appear", "disappear", ...). Belongs to the layout's root.
///
/// The end comes from the frame loop, never inside `run`. A timeline that the layout doesn't have ends on the next
/// frame, so no popup can stick and no screen stays deaf.
class Timelines : public Object
{
public:
    enum class Property : uint8_t { Move, Scale, Rotation, Skew, Opacity, Color, Visible, Percent, Image, Sound };
    struct Key {
        float time = 0;
        std::array<float, 4> values{}; // moves: points and parts of the node's size, for x and for y
        std::string text;              // a picture, a sound
        // The way to this key: a curve; or, with a rate above 0, a power; or none at all.
        act::Curve curve = act::Curve::Linear;
        float rate = 0;
        bool bothEnds = false;
        bool jumps = false;
    };
    struct Track {
        int node = 0; // among the nodes that the timelines change; 0 is the root
        Property property{};
        std::vector<Key> keys;
    };
    struct Timeline {
        std::string name;
        float duration = 0;
        std::string next; // started when this one has ended
        bool loops = false;
        bool starts = false; // at each enter
        std::vector<Track> tracks;
    };
    using Set = std::vector<Timeline>;

    Timelines(Node* root, std::shared_ptr<const Set> set, std::vector<Weak<Node>> nodes);

    void run(const std::string& name);
    bool has(const std::string& name) const;
    /// The one that runs, "" when none does; none any more once its end is reported.
    const std::string& running() const { return mRunning; }
    float duration(const std::string& name) const;
    /// Ends without a report; the nodes then stand as in its first frame.
    void stop();
    /// Told the name at the end, in place of the root's own `timelineEnded`.
    void setListener(const Callback<const std::string&>& listener) { mListener = listener; }

    void rootEntered();

private:
    friend class TimelineRun;

    const Timeline* find(const std::string& name) const;
    /// False once it has ended.
    bool advance(float dt);
    void finish();
    void apply(float from, float to);
    void apply(const Track& track, float from, float to);
    void drop();

    Weak<Node> mRoot;
    std::shared_ptr<const Set> mSet;
    std::vector<Weak<Node>> mNodes;
    std::vector<Point> mShifts; // how far each node has been moved away from its place
    Callback<const std::string&> mListener;
    const Timeline* mCurrent = nullptr;
    std::string mRunning;
    Ref<Action> mRun;
    float mElapsed = 0;
};

/// Plays a timeline's sounds; by itself the sound's name is a file.
void setTimelineSounds(std::function<void(const std::string&)> sounds);
