/*
 * Reads a font's text line by line into a table of letters and keeps the result in a cache by file
 * name. load() enters the name before it reads, so a failed font stays in the cache as null and
 * isn't tried again until forgetAll() empties it.
 */
#include "engine/drawing/BitmapFont.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <charconv>
#include <sstream>

namespace
{
using Cache = std::unordered_map<std::string, Ref<BitmapFont>>;

Cache& cache()
{
    static Cache& instance = []() -> Cache& {
        files().addCache(BitmapFont::forgetAll);
        return *new Cache;
    }();
    return instance;
}

/// The value after " key=" in a line.
std::string_view after(std::string_view line, const std::string& key)
{
    // The space in front keeps a key from matching the end of a longer one, such as "offset" in
    // "xoffset". For "x" in "char id=65 x=10" the match is at 10, and the value starts at 10 + 1 +
    // 2 = 13.
    const size_t at = line.find(" " + key + "=");
    return at == std::string_view::npos ? "" : line.substr(at + key.size() + 2);
}

int integer(std::string_view line, const char* key)
{
    const std::string_view text = after(line, key);
    int value = 0;
    // Stops at the first character that isn't part of a whole number; a missing key leaves 0.
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

std::string quoted(std::string_view line, const char* key)
{
    const std::string_view text = after(line, key);
    return text.starts_with('"') ? std::string(text.substr(1, text.find('"', 1) - 1)) : "";
}
} // namespace

BitmapFont* BitmapFont::load(const std::string& file)
{
    const auto [place, isNew] = cache().try_emplace(file);
    if (isNew) {
        BitmapFont* font = create<BitmapFont>();
        if (font->read(file))
            place->second = font;
        else
            logLine("The drawn font %s can't be read", file.c_str());
    }
    return place->second;
}

void BitmapFont::forgetAll()
{
    cache().clear();
}

bool BitmapFont::read(const std::string& file)
{
    std::istringstream lines(files().read(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        auto number = [&](const char* key) { return static_cast<float>(integer(line, key)); };
        if (line.starts_with("common "))
            mLineHeight = number("lineHeight");
        else if (line.starts_with("page ") && !mPicture)
            mPicture = textures().load(file.substr(0, file.rfind('/') + 1) + quoted(line, "file"));
        else if (line.starts_with("char "))
            mLetters[static_cast<char32_t>(integer(line, "id"))] = {
                {number("x"), number("y"), number("width"), number("height")},
                {number("xoffset"), number("yoffset")},
                number("xadvance")};
    }
    return mPicture && mLineHeight > 0 && !mLetters.empty();
}

const BitmapFont::Letter* BitmapFont::letter(char32_t character) const
{
    const auto found = mLetters.find(character);
    return found == mLetters.end() ? nullptr : &found->second;
}
