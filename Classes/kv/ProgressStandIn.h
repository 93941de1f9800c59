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
    progress->setColor(sprite->color());
    sprite->setVisible(false);
    sprite->parent()->addChild(progress);
    return progress;
}

/// Puts a horizontal bar in the place of a layout's sprite, which is hidden. `from`: 0 the left end stays, 1 the right.
inline Progress* replaceByBar(Sprite* sprite, float from)
{
    if (!sprite || !sprite->parent())
        return nullptr;
    Progress* bar = standInFor(sprite, Progress::Kind::Bar);
    bar->setMidpoint({from, 0});
    bar->setChangeRate({1, 0});
    bar->setScale(sprite->scaleX(), sprite->scaleY());
    return bar;
}

/// Lets a progress, if there is one, run to `value` out of `max`.
inline void runProgress(Progress* progress, float value, float max, float duration)
{
    if (progress)
        progress->run(act::progressTo(duration, max != 0 ? value * 100 / max : 0));
}
