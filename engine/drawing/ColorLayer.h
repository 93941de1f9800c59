#pragma once

#include "engine/scene/Layer.h"

/// A plain area of one colour.
class ColorLayer : public Layer
{
public:
    ColorLayer();
    ColorLayer(Color color, int opacity);
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;
};
