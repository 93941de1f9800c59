#pragma once

#include "engine/scene/Node.h"

class Label;
class KvCCElementLabelNumberHandler;
class Progress;

/// A fleet's ship count and its health bar, behind which a second bar trails.
class WarFleetGauge
{
public:
    struct Place {
        Point label, bar;
        float barScale = 1;
    };

    WarFleetGauge();
    ~WarFleetGauge();

    void prepare(Node* slot, const Place& place, int maximum);
    void change(int from, int to);
    /// The number keeps its size on the screen.
    void setZoom(float zoom);
    void showDestroyed();
    void clear();

private:
    Place mPlace;
    int mMaximum = 0;
    Ref<Label> mLabel;
    Ref<KvCCElementLabelNumberHandler> mCounter;
    Ref<Node> mBars;
    Ref<Progress> mHealth, mTrail;
};
