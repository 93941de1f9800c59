#pragma once

#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "research/facility/FacilityRules.h"

/// One stage of the hyper facility. It takes a tap while it can be started or collected.
class VeskHResearchConstructStepOne : public Layer
{
public:
    /// Told the stage.
    Callback<int> pressed;

    /// A stage that is being built counts the stored time down.
    void setStepData(int stage, facility::StageState state);
    facility::StageState state() const { return mState; }

    void bind(Binder& layout) override;

private:
    void refreshTime(int seconds);
    void completeAni(float) { runTimeline("complete"); }
    void onButtonHResearchClicked() { pressed(mStage); }

    int mStage = 1;
    facility::StageState mState = facility::kLocked;
    StoredClock mClock;
    Ref<Label> mStepNum, mLeftTime, mComplete;
    Ref<Sprite> mImg, mCompleteImg;
    Ref<Button> mButtonHResearch;
};
