/*
 * Fills the layer's content size with the shade that draw() is given; by default the layer is
 * opaque black.
 */
#include "engine/drawing/ColorLayer.h"

#include "engine/drawing/Renderer.h"

ColorLayer::ColorLayer() : ColorLayer({0, 0, 0}, 255) {}

ColorLayer::ColorLayer(Color color, int opacity)
{
    setColor(color);
    setOpacity(opacity);
}

void ColorLayer::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    renderer.fill({0, 0, contentSize().width, contentSize().height}, world, shade);
}
