#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Node.h"

#include <string>

/// A picture. A missing file or frame gives an empty sprite and one log line, never a crash.
class Sprite : public Node
{
public:
    Sprite();
    explicit Sprite(const std::string& path);
    explicit Sprite(const Frame& frame);
    static Sprite* ofFrame(const std::string& frameName);

    /// The whole picture of a file. One that can't be loaded leaves the sprite as it was; an empty path empties it.
    void setImage(const std::string& path);
    void setFrame(const std::string& frameName);
    void setFrame(const Frame& frame);
    /// Keeps blend and a laid-out cut-out; a sprite that showed its whole picture, or none, shows the whole new one.
    void setTexture(Texture* texture);
    void setWholeTexture(Texture* texture);
    Texture* texture() const { return mFrame.texture; }
    const Frame& frame() const { return mFrame; }

    /// A sprite that is given a size is drawn at that size.
    void setContentSize(Size size) override;
    Blend blend() const { return mBlend; }
    void setBlend(Blend blend) { mBlend = blend; }
    void setFlipped(bool x, bool y);

    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    Frame mFrame;
    Blend mBlend = Blend::Normal;
    bool mFlipX = false, mFlipY = false, mOwnSize = false;
};
