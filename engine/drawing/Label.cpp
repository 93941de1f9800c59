/*
 * Turns a text into lines of letters, and those into pictures. Layout works in the label's own
 * units and runs when text, font or box changes, so that the content size is known before anything
 * is drawn. The pictures wait for draw, which finds the scale at which the label is seen; a print
 * scale of 0 tells it that the old ones are out of date. The typewriter writes through setText, so
 * its steps take the same path.
 */
#include "engine/drawing/Label.h"

#include "engine/drawing/LineBreaker.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Scripts.h"

namespace
{
/// The distance from a line's upper end to the feet of its letters, as a part of the font size: leaves capitals and
/// Chinese, Japanese and Korean characters in the middle of the line.
constexpr float kAscent = 0.98f;
// Letters of a label that grows are stretched up to 1.3 times before larger ones are made; a
// resting label's are made for no scale below 0.1.
constexpr float kMostStretch = 1.3f, kLeastScale = 0.1f;
/// Of the last line, beside an edge.
constexpr float kLeastShare = 0.3f;
/// More than any screen asks for; letters beyond these would take minutes and gigabytes.
constexpr float kLargestSize = 500, kWidestOutline = 16, kTallestPrint = 1000;

float within(float value, float most)
{
    return value > 0 ? std::min(value, most) : 0; // also for what is no number
}

/// A label that grows or shrinks has its letters made in a few fixed sizes only, or each frame would add a set.
float passingScale(float scale, float pixelScale)
{
    // Half powers of two, from 1 to 8 times the pixel scale: at a pixel scale of 1, a scale of 3
    // has the logarithm 1.58, which is rounded to 1.5 and gives 2.83.
    return pixelScale * std::exp2(std::clamp(std::round(std::log2(scale / pixelScale) * 2) / 2, 0.0f, 3.0f));
}
} // namespace

Label::Label()
{
    setCanFade(true);
    setAnchor(0.5f, 0.5f);
}

Label::Label(const std::string& text, float fontSize) : Label()
{
    mFontSize = within(fontSize, kLargestSize);
    setText(text);
}

// --- Text and style ---

void Label::setText(const std::string& text)
{
    constexpr size_t kMostBytes = 20'000; // longer than any screen's; a server may send megabytes
    if (text == mText)
        return;
    mText = text.substr(0, kMostBytes);
    layOut();
}

void Label::setFontName(const std::string& name)
{
    mFontName = name;
    layOut();
}

void Label::setFontSize(float size)
{
    mFontSize = within(size, kLargestSize);
    layOut();
}

void Label::setAlign(AlignX x, AlignY y)
{
    // Only the horizontal alignment has a say in where lines break; the vertical one just moves
    // them, for which printing anew is enough.
    const bool isOther = x != mAlignX;
    mAlignX = x;
    mAlignY = y;
    mPrintScale = 0;
    if (isOther)
        layOut();
}

void Label::setDimensions(Size size)
{
    mDimensions = size;
    layOut();
}

void Label::setOutline(float width, Color color)
{
    mOutline = within(width, kWidestOutline);
    mOutlineColor = color;
    mPrintScale = 0;
}

void Label::setShadow(Point offset, int opacity)
{
    // Read afresh at each drawing, so neither the layout nor the prints are touched.
    mShadow = offset;
    mShadowOpacity = opacity;
}

void Label::copyStyle(const Label& sample)
{
    mFontName = sample.mFontName;
    mFontSize = sample.mFontSize;
    mDimensions = sample.mDimensions;
    setAlign(sample.mAlignX, sample.mAlignY);
    setOutline(sample.mOutline, sample.mOutlineColor);
    setShadow(sample.mShadow, sample.mShadowOpacity);
    setColor(sample.color());
    layOut();
}

void Label::layOut()
{
    const Fonts::Face face = Fonts::face(mFontName);
    // Widths come for a font size of 1 and don't depend on the window, so lines break alike at any
    // scale.
    auto advance = [&](char32_t character) { return fonts().advance(face, character) * mFontSize; };
    mLines.clear();
    float widest = 0;
    // What is being written keeps its words where they stand.
    const float leastShare = !mDummy.empty() ? 0 : mAlignX == AlignX::Center ? 1 : kLeastShare;
    if (!mText.empty())
        for (const std::u32string& characters :
             brokenEvenly(joined(charactersOf(mText)), mDimensions.width, leastShare, advance)) {
            Line& line = mLines.emplace_back();
            line.letters.reserve(characters.size());
            for (const char32_t character : leftToRight(characters)) {
                line.letters.push_back({character, line.width});
                line.width += advance(character);
            }
            widest = std::max(widest, line.width);
        }
    mPrintScale = 0;
    setContentSize(
        {mDimensions.width > 0 ? mDimensions.width : widest,
         mDimensions.height > 0 ? mDimensions.height : static_cast<float>(mLines.size()) * mFontSize * kLineHeight});
}

// --- Typewriter ---

void Label::setDummyString(const std::string& text, int total)
{
    mDummy = text;
    mDummyTotal = total;
    resetWrittingString();
}

void Label::resetWrittingString()
{
    mDummyStep = 0;
    // Remembered to notice when another text is set in between; the writing then ends.
    mWritten = mText;
}

bool Label::writtingStringFromDummyStringNext()
{
    if (mText != mWritten)
        return true;
    if (mDummyStep >= mDummyTotal) {
        setText(mDummy);
        return true;
    }
    // Counts characters by skipping UTF-8's continuation bytes, so that the cut splits none: step
    // 2 of "héllo" stops at byte 3 and shows "hé_". With more steps than characters, the last cut
    // stays until the total is reached.
    int begun = 0;
    for (size_t i = 0; i < mDummy.size(); ++i)
        if ((mDummy[i] & 0xc0) != 0x80 && begun++ == mDummyStep) {
            setText(mDummy.substr(0, i) + "_");
            break;
        }
    mWritten = mText;
    ++mDummyStep;
    return false;
}

// --- Drawing ---

void Label::print(float scale)
{
    mPrintScale = scale;
    mPrints.clear();
    mOutlinePrints.clear();
    Fonts::Look look{Fonts::face(mFontName), static_cast<int>(std::lround(mFontSize * scale * 4)), 0};
    const Fonts::Look outline{look.face, look.size, static_cast<int>(std::lround(mOutline * scale * 4))};
    const Size box = contentSize();
    const float lineHeight = mFontSize * kLineHeight, height = lineHeight * static_cast<float>(mLines.size());
    const float spare = box.height - height;
    // Heights count upwards, so the first line starts from the box's upper edge. A text higher
    // than its box makes the spare room negative and, when centred, sticks out equally above and
    // below.
    float top = box.height - (mAlignY == AlignY::Top ? 0 : mAlignY == AlignY::Center ? spare / 2 : spare);
    for (const Line& line : mLines) {
        const float room = box.width - line.width;
        const float left = std::round((mAlignX == AlignX::Left     ? 0
                                       : mAlignX == AlignX::Center ? room / 2
                                                                   : room) *
                                      scale);
        const float feet = std::round((top - mFontSize * kAscent) * scale);
        for (const Letter& letter : line.letters) {
            // Places are split into whole pixels and a phase: 7.6 at a scale of 1 is 30 quarters,
            // thus pixel 7 and phase 2.
            const int quarters = static_cast<int>(std::lround(letter.x * scale * Fonts::kPhases));
            auto add = [&](const Fonts::Look& with, std::vector<Print>& prints) {
                const Glyph& glyph = fonts().glyph(with, letter.character, quarters % Fonts::kPhases);
                if (glyph.picture)
                    prints.push_back({glyph.picture, left + static_cast<float>(quarters / Fonts::kPhases + glyph.left),
                                      feet + static_cast<float>(glyph.top) - glyph.picture->size().height});
            };
            add(look, mPrints);
            if (outline.outline > 0)
                add(outline, mOutlinePrints);
        }
        top -= lineHeight;
    }
}

void Label::drawPrints(const std::vector<Print>& prints, Renderer& renderer, const Transform& pixels,
                       const Shade& shade) const
{
    for (const Print& print : prints) {
        const Size size = print.picture->size();
        renderer.quad(*print.picture, {0, 0, size.width, size.height}, {print.x, print.y, size.width, size.height},
                      pixels, shade, Blend::Normal);
    }
}

void Label::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    if (mLines.empty())
        return;
    // Letters are made at the size at which they are seen; while that changes, the old ones are stretched.
    const float scale = renderer.pixelScale() * std::hypot(world.c, world.d);
    const bool lettersAreGone = !mPrints.empty() && !mPrints.front().picture->page();
    if (!(scale > 0))
        return;
    const float last = std::exchange(mLastScale, scale);
    // A first drawing counts as resting, so its letters are made for its own scale at once.
    const bool rests = scale == last || last == 0;
    const float wanted = std::min(rests ? std::max(scale, kLeastScale) : passingScale(scale, renderer.pixelScale()),
                                  kTallestPrint / std::max(mFontSize, 1.0f));
    // At rest the letters must match the scale; in motion they are replaced only when too small.
    // Printed at 1, they serve until the wanted step is 1.41, which exceeds 1.3; a shrinking label
    // keeps its large ones.
    if (mPrintScale == 0 || lettersAreGone || (rests ? wanted != mPrintScale : wanted > mPrintScale * kMostStretch))
        print(wanted);

    // Prints are measured in pixels at their own scale, so that is divided out before the world's
    // applies.
    Transform pixels = world * Transform{1 / mPrintScale, 0, 0, 1 / mPrintScale, 0, 0};
    const float point = 1 / renderer.pixelScale();
    if (world.b == 0 && world.c == 0) { // upright letters stand on whole pixels
        // With 2 pixels to a unit, 10.3 moves to 10.5.
        pixels.x = std::round(pixels.x / point) * point;
        pixels.y = std::round(pixels.y / point) * point;
    }
    if (mShadowOpacity > 0) {
        const Point offset = Transform{world.a, world.b, world.c, world.d, 0, 0}(mShadow);
        Transform moved = pixels;
        moved.x += offset.x;
        moved.y += offset.y;
        drawPrints(mOutlinePrints.empty() ? mPrints : mOutlinePrints, renderer, moved,
                   {0, 0, 0, shade.a * static_cast<float>(mShadowOpacity) / 255});
    }
    constexpr float kFull = 1 / 255.0f;
    // The outline is a filled, wider shape, so the letters must come after it. It takes only the
    // opacity from the shade and keeps its own colour.
    drawPrints(mOutlinePrints, renderer, pixels,
               {mOutlineColor.r * kFull, mOutlineColor.g * kFull, mOutlineColor.b * kFull, shade.a});
    drawPrints(mPrints, renderer, pixels, shade);
}
