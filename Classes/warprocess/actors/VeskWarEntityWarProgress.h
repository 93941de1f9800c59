#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Progress.h"
#include "warprocess/actors/VeskWarEntity.h"

/// The banner at the start, the rounds that are left, and a bar that empties with them.
class VeskWarEntityWarProgress : public VeskWarEntity
{
public:
    VeskWarEntityWarProgress(Node* display, Node* banner, bool raidBoss);
    ~VeskWarEntityWarProgress() override;

    void prepareBeforeStart() override;
    void updateEntity(float time) override;

private:
    void showBanner();

    Ref<Node> mBanner;
    Ref<Label> mRoundsLeft;
    Ref<Progress> mBar;
    const bool mRaidBoss;
    int mShownRound = -1;
};
