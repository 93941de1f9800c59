#pragma once

#include "engine/drawing/BitmapFont.h"
#include "engine/drawing/Label.h"

#include <string>

/// A text in a drawn font (".fnt"); another kind than a text label when members are bound.
class BitmapLabel : public Node
{
public:
    BitmapLabel();
    BitmapLabel(const std::string& text, const std::string& font);
    const std::string& text() const { return mText; }
    void setText(const std::string& text);
    void setFont(const std::string& font);
    /// Aligns the lines of a text with each other.
    void setAlign(AlignX align);
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    struct Glyph {
        Rect source;
        Rect target;
    };
    void layOut();
    std::string mText;
    std::vector<Glyph> mGlyphs;
    Ref<BitmapFont> mFace;
    AlignX mAlign = AlignX::Center;
};
