/*
 * Swaps the sprite for a gauge at binding, runs the gauge to new values and removes it on clear;
 * without the sprite, nothing happens.
 */
#include "kv/KvUIProgressBar.h"

#include "kv/ProgressStandIn.h"

void KvUIProgressBar::onSetNode()
{
    if (auto* sprite = part<Sprite>(1))
        mTimer = standInFor(sprite, mParamY == 2 ? Progress::Kind::Bar : Progress::Kind::Radial);
}

void KvUIProgressBar::setProgressValue(float value, float max, float duration)
{
    runProgress(mTimer, value, max, duration);
}

void KvUIProgressBar::clear()
{
    if (mTimer)
        mTimer->removeFromParent();
}
