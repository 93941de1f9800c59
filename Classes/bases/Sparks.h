#pragma once

#include "engine/drawing/Particles.h"

/// Says that something has changed: a burst of sparks over so much of its holder, from the lower left corner.
inline void sparkleOn(Node* holder, Size area)
{
    auto* sparks = create<Particles>("particle/state_update.plist");
    if (!sparks)
        return;
    const Point middle{area.width / 2, area.height / 2};
    sparks->settings().positionType = Particles::PositionType::Relative;
    sparks->settings().positionVariance = middle;
    sparks->setPosition(middle);
    sparks->setRemovedWhenFinished(true);
    holder->addChild(sparks);
}
