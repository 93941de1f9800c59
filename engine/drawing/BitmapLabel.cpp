/*
 * Turns the text into a list of glyphs, each with its place in the font's picture and in the
 * label, whenever layOut() runs; draw() just replays that list. Glyphs exist only while there is a
 * face, so draw() can use its picture without asking.
 */
#include "engine/drawing/BitmapLabel.h"

#include "engine/drawing/LineBreaker.h"
#include "engine/drawing/Renderer.h"

BitmapLabel::BitmapLabel(const std::string& text, const std::string& font)
{
    setText(text);
    setFont(font);
}

void BitmapLabel::setFont(const std::string& font)
{
    mFace = BitmapFont::load(font);
    layOut();
}

void BitmapLabel::layOut()
{
    mGlyphs.clear();
    if (!mFace || text().empty())
        return setContentSize({});
    auto advance = [&](char32_t character) {
        const BitmapFont::Letter* letter = mFace->letter(character);
        // A letter that the font hasn't got takes no width and, below, gets no glyph.
        return letter ? letter->advance : 0;
    };
    auto widthOf = [&](const std::u32string& line) {
        float width = 0;
        for (const char32_t character : line)
            width += advance(character);
        return width;
    };
    const std::vector<std::u32string> lines = brokenIntoLines(charactersOf(text()), 0, advance);
    Size size{0, mFace->lineHeight() * static_cast<float>(lines.size())};
    for (const std::u32string& line : lines)
        size.width = std::max(size.width, widthOf(line));
    setContentSize(size);

    // The part of a line's spare width that goes to its left: a line of 60 in a label of 100
    // starts at 0, 20 or 40.
    const float share = alignX() == AlignX::Left ? 0 : alignX() == AlignX::Center ? 0.5f : 1;
    Point pen{0, size.height};
    for (const std::u32string& line : lines) {
        pen.x = (size.width - widthOf(line)) * share;
        for (const char32_t character : line)
            if (const BitmapFont::Letter* letter = mFace->letter(character)) {
                const Rect& source = letter->source;
                // The pen is at the line's upper end with y up, while the offset counts down. With
                // the pen at 20, an offset of 3 and a height of 12, the lower edge is at 5.
                const Point corner{pen.x + letter->offset.x, pen.y - letter->offset.y - source.height};
                mGlyphs.push_back({source, {corner.x, corner.y, source.width, source.height}});
                pen.x += letter->advance;
            }
        pen.y -= mFace->lineHeight();
    }
}

void BitmapLabel::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    for (const Glyph& glyph : mGlyphs)
        renderer.quad(mFace->picture(), glyph.source, glyph.target, world, shade, Blend::Normal);
}
