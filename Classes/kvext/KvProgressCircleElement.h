#pragma once

#include "engine/drawing/Progress.h"

#include <memory>

/// Turns a node's sprite, tagged 1, into a pie for as long as it lives.
class KvProgressCircleElement
{
public:
    static std::unique_ptr<KvProgressCircleElement> newElement(Node* node);
    ~KvProgressCircleElement();

    /// False without a node.
    bool setElementTarget(Node* node);
    Node* getElementTarget() const { return mTarget; }
    void setPercentage(float percent);
    void setProgressValue(float value, float max, float duration);

private:
    Weak<Node> mTarget;
    Weak<Progress> mTimer;
};
