#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Progress.h"

class Binder;

/// One kind of hyper knowledge: its number and bar, and what a run adds to them.
class KnowledgeGauge : public Object
{
public:
    void bind(Binder& layout, int kind);
    void show(int knowledge);
    /// The gain swells and fades while the number counts up.
    void add(int gain);

private:
    void moveBar(int64_t knowledge);
    void countUp(float dt);

    Ref<Label> mNum, mDelta;
    Ref<Sprite> mKnowledgeBar;
    Ref<Progress> mBar; // in its place
    int64_t mFrom = 0, mTo = 0, mShown = 0;
    float mElapsed = 0;
};
