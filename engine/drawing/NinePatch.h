#pragma once

#include "engine/drawing/Texture.h"
#include "engine/scene/Node.h"

#include <string>

/// A picture whose middle stretches while its corners stay. Sizes down to 0 draw nothing, never inside out.
class NinePatch : public Node
{
public:
    struct Insets {
        float left = 0, top = 0, right = 0, bottom = 0;
    };

    NinePatch();
    /// Without insets each corner takes a third of the picture.
    explicit NinePatch(const std::string& path);
    NinePatch(const std::string& path, Insets insets);
    static NinePatch* ofFrame(const std::string& frameName);

    /// Size and insets that were given stay; otherwise they follow the picture. One that can't be loaded changes
    /// nothing.
    void setImage(const std::string& path);
    void setFrame(const Frame& frame);
    const Frame& frame() const { return mFrame; }
    Insets insets() const { return mInsets; }
    void setInsets(Insets insets);
    /// Both stretch at once.
    void setPreferredSize(Size size) { setContentSize(size); }
    void setContentSize(Size size) override;
    void setBlend(Blend blend) { mBlend = blend; }

    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    Frame mFrame;
    Insets mInsets;
    Blend mBlend = Blend::Normal;
    bool mOwnSize = false, mOwnInsets = false;
};
