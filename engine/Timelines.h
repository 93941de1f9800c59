#pragma once

#include "engine/Action.h"
#include "engine/Node.h"

#include <memory>
#include <string>
#include <vector>

/// The animations of one layout, by name ("appear", "disappear", ...). Belongs to the layout's root.
///
/// The end comes from the frame loop, never inside `run`. A timeline that the layout doesn't have ends on the next
/// frame, so no popup can stick and no screen stays deaf.
class Timelines : public Object {
public:
    struct Key {
        float time = 0;
        std::vector<float> values; // one (rotation, opacity, visible), two (position, scale, skew) or three (colour)
        std::string text;          // a picture, a sound
        act::Curve curve = act::Curve::Linear;
        float rate = 0;            // above 0: a power curve
    };
    struct Track {
        int node = 0;              // index into the layout's nodes
        std::string property;
        std::vector<Key> keys;
    };
    struct Timeline {
        std::string name;
        float duration = 0;
        std::string next;          // started when this one has ended
        bool loops = false;
        bool starts = false;       // at each enter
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
    const Callback<const std::string&>& listener() const { return mListener; }

    void rootEntered();

private:
    void tick(float dt);
    void apply(const Timeline& timeline, float from, float to);

    Weak<Node> mRoot;
    std::shared_ptr<const Set> mSet;
    std::vector<Weak<Node>> mNodes;
    Callback<const std::string&> mListener;
    const Timeline* mCurrent = nullptr;
    std::string mRunning;
    float mElapsed = 0;
};
