/*
 * Draws its children under one common blend, set on the renderer for the visit; the blend found
 * before is put back, so batches can be nested.
 */
#include "engine/drawing/SpriteBatch.h"

#include "engine/drawing/Renderer.h"

SpriteBatch::SpriteBatch(const std::string& image, int capacity) : SpriteBatch(textures().load(image), capacity) {}

SpriteBatch::SpriteBatch(Texture* texture, int) : mTexture(texture)
{
    setCanFade(true);
}

void SpriteBatch::visit(Renderer& renderer, const Transform& parent, const Shade& shade)
{
    const std::optional<Blend> outer = renderer.commonBlend();
    renderer.setCommonBlend(mBlend);
    Node::visit(renderer, parent, shade);
    renderer.setCommonBlend(outer);
}
