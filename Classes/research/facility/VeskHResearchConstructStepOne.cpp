/*
 * Turns a stage and its state into what the player sees: picture, labels, whether the button
 * works, and an endless animation. After setStepData only a stage being built keeps changing, as
 * the clock calls refreshTime; a tap just passes the stage number on.
 */
#include "research/facility/VeskHResearchConstructStepOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "research/ResearchRecord.h"

namespace
{
constexpr float kPulseSeconds = 1, kHalfTurnSeconds = 3, kCompleteDelay = 0.33f;
}

void VeskHResearchConstructStepOne::bind(Binder& layout)
{
    BIND(layout, mStepNum, mLeftTime, mComplete, mImg, mCompleteImg, mButtonHResearch);
    layout.button("onButtonHResearchClicked", this, &VeskHResearchConstructStepOne::onButtonHResearchClicked);
}

void VeskHResearchConstructStepOne::setStepData(int stage, facility::StageState state)
{
    mStage = stage;
    mState = state;
    setText(mStepNum, term(format("hyper_step%d", stage)));
    // The state's number is part of the file name, so giving the values of StageState another
    // order would change the pictures.
    setImage(mImg, format("img/icon/i-hresearch-construct-%d.png", state));
    setEnabled(mButtonHResearch, state == facility::kCanStart || state == facility::kBuilt);
    setShown(mLeftTime, state == facility::kBuilding);
    setShown(mComplete, state == facility::kBuilt);
    setShown(mCompleteImg, state == facility::kBuilt);

    // A state without a branch here, such as kLocked, gets its picture but starts no animation,
    // clock or timer.
    if (state == facility::kCanStart) {
        KvTween::OpacityForever(mImg, 255, 100, 0, kPulseSeconds);
    } else if (state == facility::kBuilding) {
        KvTween::RotateForever(mImg, 0, kHalfTurnSeconds);
        mClock.watch(facility::kTimeLeft, {this, &VeskHResearchConstructStepOne::refreshTime});
    } else if (state == facility::kBuilt) {
        KvTween::OpacityForever(mImg, 255, 0, 0, kPulseSeconds);
        scheduleOnce(&VeskHResearchConstructStepOne::completeAni, kCompleteDelay);
    }
}

void VeskHResearchConstructStepOne::refreshTime(int seconds)
{
    setText(mLeftTime, waitText(seconds));
}
