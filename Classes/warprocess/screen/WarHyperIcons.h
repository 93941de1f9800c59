#pragma once

#include "engine/scene/Node.h"

#include <map>

class WarFleetCourse;
struct VeskWarEntityRoundData;

/// The icons of a fleet's lasting special states, each of which ends with a round or with its buff.
class WarHyperIcons
{
public:
    /// The container's children are the icons, each tagged with its code.
    void prepare(Node* container);
    /// `rounds` 0: no end. A code without an icon is ignored.
    void switchOn(int code, int currentRound, int rounds);
    void switchOff(int code);
    int state(int code) const;
    void update(const WarFleetCourse& course, const VeskWarEntityRoundData& rounds, float time);

private:
    void arrange();

    struct Hyper {
        Ref<Node> icon;
        bool on = false;
        int startRound = 0;
        int64_t endRound = 0;
    };

    std::map<int, Hyper> mHypers;
};
