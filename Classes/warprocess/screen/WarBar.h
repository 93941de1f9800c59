#pragma once

#include "kv/ProgressStandIn.h"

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
