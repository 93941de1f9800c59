#pragma once

#include "kv/KvUIComp.h"

// The decorations of labels and rows of values.

/// Types the label 1.
class KvUICompLabel : public KvUIComp
{
protected:
    void onIntro() override;
};

/// A stat line: icon (1), name (2), gauge (3), value (4), arrow (5). The mark's x is its place in the queue.
class KvUISpec : public KvUIComp
{
protected:
    void onIntro() override;
};

/// Spins the sprite 1, half a turn in the mark's y seconds.
class KvUIPointStar : public KvUIComp
{
protected:
    void onIntro() override;
};

/// Lines the items 1, 2, … up, each as wide as its labels (2, 3) reach. The mark's y is the gap, its x the way:
/// 1 rightwards over a backing (0), 2 leftwards from the right edge, 3 leftwards from the left edge.
class KvUILabelContainer : public KvUIComp
{
public:
    void adjust() override;

protected:
    virtual int lastLabelTag() const { return 3; }
    virtual bool runsLeftwards() const { return mParamX == 2 || mParamX == 3; }

private:
    float fitToLabels(Node* item) const;
};

/// The same for amounts: one label (2) an item, and only the ways 1 and 2.
class KvUIResouceValue : public KvUILabelContainer
{
protected:
    int lastLabelTag() const override { return 2; }
    bool runsLeftwards() const override { return mParamX == 2; }
};
