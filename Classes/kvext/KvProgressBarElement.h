#pragma once

#include "engine/scene/Node.h"

#include <memory>

/// Shows a value by lighting a node's children, tagged 0, 1, 2 …, one after the other.
class KvProgressBarElement
{
public:
    static std::unique_ptr<KvProgressBarElement> newElement() { return std::make_unique<KvProgressBarElement>(); }

    void setElementTarget(Node* node) { mTarget = node; }
    Node* getElementTarget() const { return mTarget; }
    void setMaxValue(int max) { mMaxValue = max; }
    /// With `animate` above 0 the segments flicker. False without a target.
    bool setValue(int value, float animate = 0);
    bool setValueAndMaxValue(int value, int max, float animate = 0);

private:
    Weak<Node> mTarget;
    int mMaxValue = 1;
};
