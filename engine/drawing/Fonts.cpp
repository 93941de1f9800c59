#include "engine/drawing/Fonts.h"

#include "engine/drawing/Characters.h"
#include "engine/drawing/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cmath>
#include <map>

namespace
{
/// Regular and bold, each character from the first that has it: what ships with the game, a Linux desktop, a phone.
/// Latin, Cyrillic, Chinese, Japanese and Korean come first; players chat in more.
constexpr const char* kFiles[][2] = {
    {"fonts/regular.ttf", "fonts/bold.ttf"},
    {nullptr, "/usr/share/fonts/truetype/play/Play-Bold.ttf"},
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"},
    {"/system/fonts/NotoSansCJK-Regular.ttc", "/system/fonts/NotoSansCJK-Bold.ttc"},
    {"/usr/share/fonts/truetype/noto/NotoSans-Regular.ttf", "/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf"},
    {"/usr/share/fonts/truetype/tlwg/Loma.ttf", "/usr/share/fonts/truetype/tlwg/Loma-Bold.ttf"}, // Thai
    {"/usr/share/fonts/truetype/noto/NotoSansArabic-Regular.ttf",
     "/usr/share/fonts/truetype/noto/NotoSansArabic-Bold.ttf"},
    {"/usr/share/fonts/truetype/noto/NotoSansHebrew-Regular.ttf",
     "/usr/share/fonts/truetype/noto/NotoSansHebrew-Bold.ttf"},
    {"/usr/share/fonts/truetype/noto/NotoSansDevanagari-Regular.ttf",
     "/usr/share/fonts/truetype/noto/NotoSansDevanagari-Bold.ttf"},
    {"/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf",
     "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"}, // emoji
    {"/system/fonts/Roboto-Regular.ttf", "/system/fonts/Roboto-Bold.ttf"},
    {"/system/fonts/NotoSansThai-Regular.ttf", "/system/fonts/NotoSansThai-Bold.ttf"},
    {"/system/fonts/NotoNaskhArabic-Regular.ttf", "/system/fonts/NotoNaskhArabic-Bold.ttf"},
    {"/system/fonts/NotoSansHebrew-Regular.ttf", "/system/fonts/NotoSansHebrew-Bold.ttf"},
    {"/system/fonts/NotoSansDevanagari-Regular.ttf", "/system/fonts/NotoSansDevanagari-Bold.ttf"},
    {"/system/fonts/NotoSansDevanagari-VF.ttf", nullptr},
};
constexpr int kMeasureSize = 1000;
/// Glyphs are drawn this much wider and then averaged: that places them to a quarter of a pixel and leaves their
/// horizontal strokes sharp.
constexpr int kWider = Fonts::kPhases;
constexpr int kPoints = 18; // with it a resolution of 1 is a quarter of a pixel

/// Which of a collection's fonts is read: they differ in how they write Chinese characters.
Characters& characters()
{
    static Characters shapes = Characters::Japanese;
    return shapes;
}

/// A font is read bit by bit for each new letter, which from a file takes longer than drawing it. So it is mapped into
/// memory, for good.
TTF_Font* openFont(const std::string& path, int points)
{
    static auto& mapped = *new std::map<std::string, std::string_view>;
    std::string_view& bytes = mapped[path];
    if (const int file = bytes.empty() ? ::open(path.c_str(), O_RDONLY | O_CLOEXEC) : -1; file >= 0) {
        const auto size = static_cast<size_t>(lseek(file, 0, SEEK_END));
        if (const void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0); start != MAP_FAILED)
            bytes = {static_cast<const char*>(start), size};
        close(file);
    }
    const int index = path.ends_with(".ttc") ? static_cast<int>(characters()) : 0;
    if (bytes.empty())
        return nullptr;
    return TTF_OpenFontIndexRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, points, index);
}

/// Tells others how to look and has no look of its own: directions, joiners, the variants and skin tones of emoji.
bool isUnseen(char32_t c)
{
    return (c >= 0x200b && c <= 0x200f) || (c >= 0x202a && c <= 0x202e) || (c >= 0x2060 && c <= 0x2069) ||
           (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff || (c >= 0x1f3fb && c <= 0x1f3ff);
}

/// How much of each pixel is covered, 0..255.
struct Mask {
    int width = 0, height = 0;
    std::vector<uint8_t> cover;
    uint8_t at(int x, int y) const
    {
        return x < 0 || y < 0 || x >= width || y >= height ? 0 : cover[static_cast<size_t>(y * width + x)];
    }
};

/// Averages the columns of a wide glyph; the first one lies `from` quarters of a pixel right of the result's edge.
Mask narrowed(const SDL_Surface* wide, int from)
{
    Mask mask{(from + wide->w + kWider - 1) / kWider, wide->h, {}};
    mask.cover.resize(static_cast<size_t>(mask.width * mask.height));
    std::vector<int> sums(static_cast<size_t>(mask.width));
    for (int y = 0; y < wide->h; ++y) {
        std::fill(sums.begin(), sums.end(), 0);
        const auto* row =
            reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(wide->pixels) + y * wide->pitch);
        for (int x = 0; x < wide->w; ++x)
            sums[static_cast<size_t>((x + from) / kWider)] += static_cast<int>(row[x] >> 24);
        for (int x = 0; x < mask.width; ++x)
            mask.cover[static_cast<size_t>(y * mask.width + x)] =
                static_cast<uint8_t>(sums[static_cast<size_t>(x)] / kWider);
    }
    return mask;
}

/// Lifts a row to a share of another one, in 256ths. An outlined ideograph asks for it a thousand times, so it is worth
/// the compiler's best effort.
[[gnu::optimize("O3")]] void lift(uint8_t* __restrict row, const uint8_t* __restrict other, int width, int share)
{
    for (int x = 0; x < width; ++x) {
        const auto cover = static_cast<uint8_t>(other[x] * share >> 8);
        row[x] = row[x] < cover ? cover : row[x];
    }
}

/// The glyph grown by `radius` pixels on all sides.
Mask grown(const Mask& mask, float radius)
{
    const int margin = static_cast<int>(std::ceil(radius));
    Mask result{mask.width + 2 * margin, mask.height + 2 * margin, {}};
    result.cover.resize(static_cast<size_t>(result.width * result.height));
    for (int dy = -margin; dy <= margin; ++dy)
        for (int dx = -margin; dx <= margin; ++dx) {
            const float distance = std::hypot(static_cast<float>(dx), static_cast<float>(dy));
            const int share = static_cast<int>(256 * std::clamp(radius + 0.5f - distance, 0.0f, 1.0f));
            for (int y = 0; y < mask.height && share > 0; ++y)
                lift(result.cover.data() + (y + dy + margin) * result.width + dx + margin,
                     mask.cover.data() + y * mask.width, mask.width, share);
        }
    return result;
}

/// White, cut down to what is covered and one clear pixel around it.
Glyph glyphOf(const Mask& mask, int left, int top)
{
    int x0 = mask.width, y0 = mask.height, x1 = -1, y1 = -1;
    for (int y = 0; y < mask.height; ++y)
        for (int x = 0; x < mask.width; ++x)
            if (mask.at(x, y)) {
                x0 = std::min(x0, x), x1 = std::max(x1, x);
                y0 = std::min(y0, y), y1 = std::max(y1, y);
            }
    if (x1 < 0)
        return {};
    --x0, --y0, ++x1, ++y1;
    std::vector<uint32_t> pixels;
    for (int y = y0; y <= y1; ++y)
        for (int x = x0; x <= x1; ++x) {
            const uint32_t cover = mask.at(x, y);
            pixels.push_back(renderer().isPremultiplied() ? cover * 0x01010101u : cover << 24 | 0xffffff);
        }
    return {textures().loose(x1 - x0 + 1, y1 - y0 + 1, pixels.data()), left + x0, top - y0};
}
} // namespace

std::u32string charactersOf(std::string_view text)
{
    std::u32string characters;
    characters.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i]);
        const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
        char32_t character = length < 2 ? first : first & (0x7f >> length);
        size_t read = 1;
        while (read < length && i + read < text.size() && (text[i + read] & 0xc0) == 0x80)
            character = character << 6 | (static_cast<unsigned char>(text[i + read++]) & 0x3f);
        const bool broken = length == 0 || read < length || character > 0x10ffff;
        characters += broken ? U'\ufffd' : character;
        i += broken ? 1 : length;
    }
    return characters;
}

Fonts& fonts()
{
    static Fonts& instance = *new Fonts; // outlives whatever static holds a text
    return instance;
}

Fonts::Face Fonts::face(const std::string& name)
{
    return name.find("Bold") != std::string::npos || name.find("bold") != std::string::npos ? Bold : Regular;
}

void setCharacters(Characters shapes)
{
    if (std::exchange(characters(), shapes) != shapes)
        fonts().clear();
}

std::vector<Fonts::File>& Fonts::filesOf(Face face)
{
    Typeface& typeface = mFaces[face];
    if (std::exchange(typeface.listed, true))
        return typeface.files;
    const auto isThere = [](const char* name) { return name && files().exists(name); };
    std::vector<const char*> found, substitutes;
    for (const auto& [regular, bold] : kFiles) {
        const char* name = face == Bold ? bold : regular;
        if (isThere(name))
            found.push_back(name);
        else if (isThere(regular)) // phones have few bold ones
            substitutes.push_back(regular);
    }
    found.insert(found.end(), substitutes.begin(), substitutes.end());
    for (const char* name : found)
        typeface.files.push_back({.path = files().resolve(name)});
    if (typeface.files.empty())
        logLine("No font is installed: texts stay blank");
    return typeface.files;
}

bool Fonts::File::has(char32_t character)
{
    if (!std::exchange(opened, true)) {
        if (!TTF_WasInit())
            TTF_Init();
        measures = openFont(path, kMeasureSize);
        if (measures)
            TTF_SetFontHinting(measures, TTF_HINTING_NONE);
        else
            logLine("The font %s can't be read", path.c_str());
    }
    return measures && TTF_GlyphIsProvided32(measures, character);
}

Fonts::File* Fonts::fileWith(Face face, char32_t character)
{
    std::vector<File>& all = filesOf(face);
    for (File& file : all)
        if (file.has(character))
            return &file;
    const auto readable = std::ranges::find_if(all, &File::measures);
    return readable == all.end() ? nullptr : &*readable;
}

float Fonts::advance(Face face, char32_t character)
{
    auto& advances = mFaces[face].advances;
    if (const auto known = advances.find(character); known != advances.end())
        return known->second;
    if (isUnseen(character))
        return advances[character] = 0;
    int width = kMeasureSize / 2;
    if (const File* file = fileWith(face, character))
        TTF_GlyphMetrics32(file->measures, character, nullptr, nullptr, nullptr, nullptr, &width);
    return advances[character] = static_cast<float>(width) / kMeasureSize;
}

const Glyph& Fonts::glyph(const Look& look, char32_t character, int phase)
{
    const uint64_t key = static_cast<uint64_t>(character) | static_cast<uint64_t>(look.face) << 21 |
                         static_cast<uint64_t>(phase) << 23 | static_cast<uint64_t>(look.size & 0xffff) << 26 |
                         static_cast<uint64_t>(look.outline & 0xff) << 42;
    const auto known = mGlyphs.find(key);
    return known != mGlyphs.end() ? known->second : mGlyphs[key] = draw(look, character, phase);
}

Glyph Fonts::draw(const Look& look, char32_t character, int phase)
{
    File* file = isUnseen(character) ? nullptr : fileWith(look.face, character);
    if (!file || look.size <= 0)
        return {};
    if (!file->draws && (file->draws = openFont(file->path, kPoints)))
        TTF_SetFontHinting(file->draws, TTF_HINTING_LIGHT);
    if (!file->draws)
        return {};
    if (std::exchange(file->size, look.size) != look.size)
        TTF_SetFontSizeDPI(file->draws, kPoints, static_cast<unsigned>(look.size * kWider),
                           static_cast<unsigned>(look.size));
    // The metrics tell the size before it is drawn: a damaged font may ask for gigabytes.
    int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
    TTF_GlyphMetrics32(file->draws, character, &left, &right, &bottom, &top, &advance);
    constexpr int kLargest = 4; // times the font's size
    const int widest = kLargest * look.size * kWider, highest = kLargest * look.size;
    if (std::max({-left, right, advance}) > widest ||
        std::max({-bottom, top, TTF_FontAscent(file->draws), TTF_FontHeight(file->draws)}) > highest)
        return {};
    SDL_Surface* wide = TTF_RenderGlyph32_Blended(file->draws, character, {255, 255, 255, 255});
    if (!wide)
        return {};
    // The picture begins at the pen, or where the glyph reaches left of it; its rows at the font's ascent or higher.
    const int start = std::min(left, 0) + phase;
    const int column = static_cast<int>(std::floor(static_cast<float>(start) / kWider));
    Mask mask = narrowed(wide, start - column * kWider);
    SDL_FreeSurface(wide);
    const int row = std::max(TTF_FontAscent(file->draws), top);
    if (look.outline <= 0)
        return glyphOf(mask, column, row);
    const float radius = static_cast<float>(look.outline) / 4;
    const int margin = static_cast<int>(std::ceil(radius));
    return glyphOf(grown(mask, radius), column - margin, row + margin);
}

void Fonts::dropUnused()
{
    std::erase_if(mGlyphs,
                  [](const auto& entry) { return entry.second.picture && entry.second.picture->references() == 1; });
}

void Fonts::clear()
{
    mGlyphs.clear();
    for (Typeface& typeface : mFaces) {
        for (const File& file : typeface.files) {
            for (TTF_Font* font : {file.measures, file.draws})
                if (font)
                    TTF_CloseFont(font);
        }
        typeface = {};
    }
    if (TTF_WasInit())
        TTF_Quit();
}
