#pragma once

#include "engine/drawing/Progress.h"
#include "engine/time/Action.h"

/// Hides a sprite and puts a progress of its picture in its place: a pie, or a bar that grows from the top.
inline Progress* standInFor(Sprite* sprite, Progress::Kind kind)
{
    auto* progress = create<Progress>(sprite, kind);
    if (kind == Progress::Kind::Bar) {
        progress->setMidpoint({0, 1});
        progress->setChangeRate({0, 1});
    }
    progress->setAnchor(sprite->anchor());
    progress->setPosition(sprite->position());
    sprite->setVisible(false);
    sprite->parent()->addChild(progress);
    return progress;
}

/// Lets a progress, if there is one, run to `value` out of `max`.
inline void runProgress(Progress* progress, float value, float max, float duration)
{
    if (progress)
        progress->run(act::progressTo(duration, max != 0 ? value * 100 / max : 0));
}
