#pragma once

#include "engine/drawing/Texture.h"

#include <SDL_ttf.h>

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// The characters of a text; bytes that are no UTF-8 count as one character each.
std::u32string charactersOf(std::string_view text);

/// One drawn character: its picture, and where that lies from the pen, in pixels.
struct Glyph {
    Ref<Texture> picture;  // none for blanks
    int left = 0, top = 0; // of the upper left corner; `top` counts upwards
};

/// Widths and pictures of the characters of all fonts. Where a font lacks a character the next one helps out.
class Fonts
{
public:
    enum Face { Regular, Bold };
    static constexpr int kPhases = 4;

    /// Any name is regular or bold.
    static Face face(const std::string& name);
    /// How far the pen moves on, for a font size of 1. The same at any window size.
    float advance(Face face, char32_t character);

    struct Look {
        Face face = Regular;
        int size = 0;    // quarters of a pixel
        int outline = 0; // quarters of a pixel; the picture is then the outline alone, filled
    };
    /// `phase`: how many quarters of a pixel the pen stands right of a whole one.
    const Glyph& glyph(const Look& look, char32_t character, int phase);

    /// Drops what no text shows any more.
    void dropUnused();
    /// They went together with the graphics device.
    void forgetPictures() { mGlyphs.clear(); }
    void clear();

private:
    /// Opened when the first character is looked for in it: most texts need one of ten.
    struct File {
        std::string path;
        TTF_Font* measures = nullptr; // at one fixed size
        TTF_Font* draws = nullptr;
        int size = 0;
        bool opened = false;
        bool has(char32_t character);
    };
    struct Typeface {
        std::vector<File> files; // the first that has a character draws it
        std::unordered_map<char32_t, float> advances;
        bool listed = false;
    };
    std::vector<File>& filesOf(Face face);
    File* fileWith(Face face, char32_t character);
    Glyph draw(const Look& look, char32_t character, int phase);

    Typeface mFaces[2];
    std::unordered_map<uint64_t, Glyph> mGlyphs;
};

Fonts& fonts();
