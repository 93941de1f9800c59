#pragma once

#include "engine/Label.h"
#include "engine/Texture.h"

#include <string>

/// A text in a drawn font (".fnt"); another kind than a text label when members are bound.
class BitmapLabel : public Node {
public:
    BitmapLabel();
    BitmapLabel(const std::string& text, const std::string& font);
    const std::string& text() const { return mText; }
    void setText(const std::string& text);
    void setFont(const std::string& font);
    const std::string& font() const { return mFont; }
    void setAlign(AlignX align) { mAlign = align; }
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    struct Glyph {
        Rect source;
        Rect target;
    };
    void layOut();
    std::string mText, mFont;
    std::vector<Glyph> mGlyphs;
    Ref<Texture> mPage;
    AlignX mAlign = AlignX::Center;
};
