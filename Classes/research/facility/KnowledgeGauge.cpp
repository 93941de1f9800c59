/*
 * Draws one knowledge amount as a number and a bar, and animates what is added to it. show() sets
 * a value outright and creates the bar on its first call, so it must come before add(), which
 * moves that bar. The scheduler then drives countUp() until the number reaches its target.
 */
#include "research/facility/KnowledgeGauge.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/Format.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "kv/ProgressStandIn.h"

namespace
{
constexpr int kFullBar = 300;
constexpr float kBarSeconds = 0.5f, kCountSeconds = 1.5f, kCountInterval = 0.05f;
} // namespace

void KnowledgeGauge::bind(Binder& layout, int kind)
{
    layout.row(kind, {{"mKnowledgeNum%d", mNum}, {"mKnowledgeDelta%d", mDelta}, {"mKnowledgeBar%d", mKnowledgeBar}});
}

void KnowledgeGauge::show(int knowledge)
{
    if (!mBar) {
        mBar = replaceByBar(mKnowledgeBar, 0);
        mBar->setBlend(Blend::Additive);
    }
    // A count still running would overwrite the number set below.
    mainScheduler().cancel(Callback<float>(this, &KnowledgeGauge::countUp));
    mFrom = mTo = mShown = knowledge;
    setText(mNum, number_format(knowledge));
    setShown(mDelta, false);
    moveBar(knowledge);
}

void KnowledgeGauge::moveBar(int64_t knowledge)
{
    mBar->stopAllActions();
    mBar->run(act::progressTo(kBarSeconds, 100 * shareOf(knowledge, kFullBar)));
}

void KnowledgeGauge::add(int gain)
{
    if (gain <= 0)
        return;
    if (mDelta) {
        mDelta->setText(format("+ %d", gain));
        mDelta->setVisible(true);
        mDelta->stopAllActions();
        mDelta->run(act::sequence({act::fadeIn(0), act::scaleTo(0, 0),
                                   act::easeIn(act::scaleTo(kCountSeconds, 2), 0.3f), act::fadeOut(0.5f)}));
    }
    // Counting starts from the number on screen, so it does not jump.
    mFrom = mShown;
    mTo = mShown + gain;
    mElapsed = 0;
    mainScheduler().schedule(Callback<float>(this, &KnowledgeGauge::countUp), kCountInterval);
    moveBar(mTo);
}

void KnowledgeGauge::countUp(float dt)
{
    // The clamp lets the time land exactly on kCountSeconds, so the equality test below holds and
    // the last number is exactly mTo. Going from 100 to 130, half the time shows 115.
    mElapsed = std::min(mElapsed + dt, kCountSeconds);
    if (mElapsed == kCountSeconds)
        mainScheduler().cancel(Callback<float>(this, &KnowledgeGauge::countUp));
    mShown = mFrom + static_cast<int64_t>(double{mElapsed} / kCountSeconds * (mTo - mFrom));
    setText(mNum, std::to_string(mShown));
}
