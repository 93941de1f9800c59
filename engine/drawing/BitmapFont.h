#pragma once

#include "engine/drawing/Texture.h"

#include <string>
#include <unordered_map>

/// A drawn font: a ".fnt" text that says where each letter lies in one picture beside it.
class BitmapFont : public Object
{
public:
    struct Letter {
        Rect source;  // in the picture
        Point offset; // from the pen at the line's upper end, y down
        float advance = 0;
    };

    /// Read once for each name. A missing or broken file gives null and one log line.
    static BitmapFont* load(const std::string& file);
    static void forgetAll();

    const Texture& picture() const { return *mPicture; }
    float lineHeight() const { return mLineHeight; }
    /// Null when the font hasn't it.
    const Letter* letter(char32_t character) const;

private:
    bool read(const std::string& file);

    Ref<Texture> mPicture;
    std::unordered_map<char32_t, Letter> mLetters;
    float mLineHeight = 0;
};
