#pragma once

#include "engine/scene/Node.h"

class WarFleetCourse;

/// The row of buff icons above a fleet: those that are on stand side by side.
class WarBuffIcons
{
public:
    /// The container's children are the icons, each tagged with its buff's code; all are hidden.
    void prepare(Node* container, const WarFleetCourse& course);
    Node* container() const { return mContainer; }
    /// True when the buff that speeds up the weapon has just ended.
    bool update(const WarFleetCourse& course, float time);

private:
    struct Icon {
        Ref<Node> node;
        int value = -1; // last shown
    };

    void switchOn(Icon& icon, int value);

    Ref<Node> mContainer;
    std::vector<Icon> mIcons; // only of buffs that the fleet ever gets
};
