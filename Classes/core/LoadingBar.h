#pragma once

#include "engine/drawing/Progress.h"
#include "engine/drawing/Sprite.h"

/// The bar of light that fills while something loads or is sent, over the place that a layout has for it.
inline Progress* addLoadingBar(const Node* place, int tag = Node::kNoTag)
{
    auto* bar = create<Progress>(create<Sprite>("img/bg/loading_body_n.png"), Progress::Kind::Bar);
    bar->setMidpoint({0, 0});
    bar->setChangeRate({1, 0});
    bar->setPosition(place->position());
    bar->setBlend(Blend::Additive);
    place->parent()->addChild(bar, 0, tag);
    return bar;
}
