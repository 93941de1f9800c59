#pragma once

#include "engine/drawing/BitmapFont.h"
#include "engine/drawing/Label.h"

#include <string>

/// A label whose text is in a drawn font (".fnt"). Of a label's style it takes only how its lines are aligned with each
/// other.
class BitmapLabel : public Label
{
public:
    BitmapLabel() = default;
    BitmapLabel(const std::string& text, const std::string& font);
    void setFont(const std::string& font);
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    struct Glyph {
        Rect source;
        Rect target;
    };
    void layOut() override;
    std::vector<Glyph> mGlyphs;
    Ref<BitmapFont> mFace;
};
