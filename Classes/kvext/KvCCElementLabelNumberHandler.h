#pragma once

#include "engine/drawing/Label.h"

/// Lets the number in a label run towards a new value, the slower the nearer it is. Made with `create`.
class KvCCElementLabelNumberHandler : public Object
{
public:
    KvCCElementLabelNumberHandler();
    ~KvCCElementLabelNumberHandler() override;

    void setTarget(Label* label) { mLabel = label; }
    void animateCountNumber(float goal);
    /// `rate` is the share of the remaining way that each frame covers; it stays for later counts.
    void animateCountNumber(float goal, float rate);
    void stopAllAnimate();
    void update(float dt);

private:
    void show(double number);

    Weak<Label> mLabel;
    // In single precision the steps vanish short of a goal of some millions, and the count never ends.
    double mCurrent = 0, mGoal = 0;
    float mRate = 0.3f;
};
