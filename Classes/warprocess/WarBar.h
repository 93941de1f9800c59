#pragma once

#include "engine/Progress.h"

/// Puts a horizontal bar in the place of a layout's sprite, which is hidden. `from`: 0 the left end stays, 1 the right.
inline Progress* replaceByBar(Sprite* sprite, float from)
{
    if (!sprite || !sprite->parent())
        return nullptr;
    auto* bar = create<Progress>(sprite, Progress::Kind::Bar);
    bar->setMidpoint({from, 0});
    bar->setChangeRate({1, 0});
    bar->setAnchor(sprite->anchor());
    bar->setPosition(sprite->position());
    bar->setScale(sprite->scaleX(), sprite->scaleY());
    sprite->parent()->addChild(bar);
    sprite->setVisible(false);
    return bar;
}
