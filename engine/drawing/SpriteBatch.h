#pragma once

#include "engine/drawing/Sprite.h"

/// Sprites that share one picture and one blend. Capacity is only a hint.
class SpriteBatch : public Node
{
public:
    explicit SpriteBatch(const std::string& image, int capacity = 29);
    explicit SpriteBatch(Texture* texture, int capacity = 29);
    Texture* texture() const { return mTexture; }
    Blend blend() const { return mBlend; }
    /// Holds for all sprites in it, also for those that come later.
    void setBlend(Blend blend) { mBlend = blend; }
    void visit(Renderer& renderer, const Transform& parent, const Shade& shade) override;

private:
    Ref<Texture> mTexture;
    Blend mBlend = Blend::Normal;
};
