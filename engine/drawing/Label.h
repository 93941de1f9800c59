#pragma once

#include "engine/drawing/Fonts.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

enum class AlignX { Left, Center, Right };
enum class AlignY { Top, Center, Bottom };

/// A text in any of the game's scripts. Its size is right as soon as the text is set.
class Label : public Node
{
public:
    static constexpr float kDefaultSize = 20;
    /// As a multiple of the font size.
    static constexpr float kLineHeight = 1.2f;

    Label();
    explicit Label(const std::string& text, float fontSize = kDefaultSize);

    /// Gives back exactly what was set.
    const std::string& text() const { return mText; }
    virtual void setText(const std::string& text);

    // --- Style ---
    /// Any name is regular or bold.
    void setFontName(const std::string& name);
    float fontSize() const { return mFontSize; }
    void setFontSize(float size);
    AlignX alignX() const { return mAlignX; }
    AlignY alignY() const { return mAlignY; }
    void setAlign(AlignX x, AlignY y = AlignY::Center);
    /// The box that the text is laid out in: 0 × 0 is as large as the text, height 0 grows with it.
    Size dimensions() const { return mDimensions; }
    void setDimensions(Size size);
    void setOutline(float width, Color color);
    void setShadow(Point offset, int opacity);
    /// Font, size, colour, alignment and dimensions of a sample.
    void copyStyle(const Label& sample);
    int lines() const { return static_cast<int>(mLines.size()); }

    // --- Typewriter ---
    /// Takes the full text and how many steps its writing takes in all.
    void setDummyString(const std::string& text, int total);
    const std::string& dummyString() const { return mDummy; }
    void resetWrittingString();
    /// Shows one step more; true once the whole text stands, or another that was set meanwhile.
    bool writtingStringFromDummyStringNext();

    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    struct Letter {
        char32_t character;
        float x; // from the line's beginning
    };
    struct Line {
        std::vector<Letter> letters;
        float width = 0;
    };
    /// A letter as it is drawn, in pixels from the lower left corner.
    struct Print {
        Ref<Texture> picture;
        float x, y;
    };
    virtual void layOut();
    void print(float scale);
    void drawPrints(const std::vector<Print>& prints, Renderer& renderer, const Transform& pixels,
                    const Shade& shade) const;

    std::string mText, mFontName, mDummy, mWritten;
    std::vector<Line> mLines;
    std::vector<Print> mPrints, mOutlinePrints;
    float mPrintScale = 0, mLastScale = 0; // 0: to be printed anew
    Size mDimensions;
    float mFontSize = kDefaultSize, mOutline = 0;
    Color mOutlineColor{0, 0, 0};
    Point mShadow;
    int mShadowOpacity = 0;
    AlignX mAlignX = AlignX::Center;
    AlignY mAlignY = AlignY::Center;
    int mDummyStep = 0, mDummyTotal = 0;
};
