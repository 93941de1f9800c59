#include "kv/KvUIProgressBar.h"

#include "engine/Action.h"
#include "kv/ProgressStandIn.h"

void KvUIProgressBar::onSetNode()
{
    if (auto* sprite = part<Sprite>(1))
        mTimer = standInFor(sprite, mParamY == 2 ? Progress::Kind::Bar : Progress::Kind::Radial);
}

void KvUIProgressBar::setProgressValue(float value, float max, float duration)
{
    if (mTimer)
        mTimer->run(act::progressTo(duration, max != 0 ? value * 100 / max : 0));
}

void KvUIProgressBar::clear()
{
    if (mTimer)
        mTimer->removeFromParent();
}
