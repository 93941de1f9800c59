#include "engine/drawing/Scripts.h"

#include <algorithm>
#include <vector>

namespace
{
/// The forms of a letter stand in a row: alone, at the end, at the start, in the middle. Some join only to the letter
/// before them and have the first two.
struct Letter {
    char32_t letter, alone;
    int forms;
};
constexpr Letter kArabic[] = {
    {0x0621, 0xfe80, 1}, {0x0622, 0xfe81, 2}, {0x0623, 0xfe83, 2}, {0x0624, 0xfe85, 2}, {0x0625, 0xfe87, 2},
    {0x0626, 0xfe89, 4}, {0x0627, 0xfe8d, 2}, {0x0628, 0xfe8f, 4}, {0x0629, 0xfe93, 2}, {0x062a, 0xfe95, 4},
    {0x062b, 0xfe99, 4}, {0x062c, 0xfe9d, 4}, {0x062d, 0xfea1, 4}, {0x062e, 0xfea5, 4}, {0x062f, 0xfea9, 2},
    {0x0630, 0xfeab, 2}, {0x0631, 0xfead, 2}, {0x0632, 0xfeaf, 2}, {0x0633, 0xfeb1, 4}, {0x0634, 0xfeb5, 4},
    {0x0635, 0xfeb9, 4}, {0x0636, 0xfebd, 4}, {0x0637, 0xfec1, 4}, {0x0638, 0xfec5, 4}, {0x0639, 0xfec9, 4},
    {0x063a, 0xfecd, 4}, {0x0641, 0xfed1, 4}, {0x0642, 0xfed5, 4}, {0x0643, 0xfed9, 4}, {0x0644, 0xfedd, 4},
    {0x0645, 0xfee1, 4}, {0x0646, 0xfee5, 4}, {0x0647, 0xfee9, 4}, {0x0648, 0xfeed, 2}, {0x0649, 0xfeef, 2},
    {0x064a, 0xfef1, 4}, {0x0679, 0xfb66, 4}, {0x067e, 0xfb56, 4}, {0x0686, 0xfb7a, 4}, {0x0688, 0xfb88, 2},
    {0x0691, 0xfb8c, 2}, {0x0698, 0xfb8a, 2}, {0x06a9, 0xfb8e, 4}, {0x06af, 0xfb92, 4}, {0x06ba, 0xfb9e, 2},
    {0x06be, 0xfbaa, 4}, {0x06c1, 0xfba6, 4}, {0x06cc, 0xfbfc, 4}, {0x06d2, 0xfbae, 2},
};
constexpr char32_t kLam = 0x0644, kStretch = 0x0640, kVowelI = 0x093f, kHalant = 0x094d, kNukta = 0x093c;

const Letter* arabic(char32_t c)
{
    const auto* found = std::ranges::lower_bound(kArabic, c, {}, &Letter::letter);
    return found != std::end(kArabic) && found->letter == c ? found : nullptr;
}

/// A sign over or under a letter doesn't part it from the next one.
bool isArabicSign(char32_t c)
{
    return (c >= 0x064b && c <= 0x065f) || c == 0x0670 || (c >= 0x06d6 && c <= 0x06ed);
}

bool joinsNext(char32_t c)
{
    const Letter* letter = arabic(c);
    return c == kStretch || (letter && letter->forms == 4);
}

bool joinsPrevious(char32_t c)
{
    const Letter* letter = arabic(c);
    return c == kStretch || (letter && letter->forms > 1);
}

/// Lam and alef are written as one.
char32_t withLam(char32_t alef)
{
    return alef == 0x0622 ? 0xfef5 : alef == 0x0623 ? 0xfef7 : alef == 0x0625 ? 0xfef9 : alef == 0x0627 ? 0xfefb : 0;
}

bool isHindiConsonant(char32_t c)
{
    return (c >= 0x0915 && c <= 0x0939) || (c >= 0x0958 && c <= 0x095f);
}

enum class Way { Left, Right, Number, Either };

Way wayOf(char32_t c)
{
    if ((c >= 0x0660 && c <= 0x0669) || (c >= 0x06f0 && c <= 0x06f9) || (c >= U'0' && c <= U'9'))
        return Way::Number;
    if ((c >= 0x0590 && c <= 0x08ff) || (c >= 0xfb1d && c <= 0xfdff) || (c >= 0xfe70 && c <= 0xfefc))
        return Way::Left;
    const bool isLetter = (c >= U'A' && c <= U'Z') || (c >= U'a' && c <= U'z') || (c >= 0xc0 && c < 0x2000) ||
                          (c >= 0x2c00 && c < 0x2e00) || (c >= 0x3040 && c < 0xfb00);
    return isLetter ? Way::Right : Way::Either;
}

/// A line runs as most of its words do, or else as its first: an English sentence may begin with an Arabic name.
bool runsLeft(const std::u32string& line)
{
    int first = 0, most = 0, before = 0;
    for (const char32_t c : line) {
        const Way way = wayOf(c);
        const int side = way == Way::Left ? 1 : way == Way::Right ? -1 : 0;
        if (side != before)
            most += side;
        if (first == 0)
            first = side;
        before = side;
    }
    return (most == 0 ? first : most) > 0;
}

char32_t mirrored(char32_t c)
{
    constexpr std::u32string_view kPairs = U"()[]{}<>«»";
    const size_t at = kPairs.find(c);
    return at == std::u32string_view::npos ? c : kPairs[at ^ 1];
}
} // namespace

std::u32string joined(const std::u32string& text)
{
    if (std::ranges::none_of(text, [](char32_t c) { return c >= 0x0621 && c < 0x0980; }))
        return text;
    std::u32string result;
    char32_t before = 0; // the letter before, without its signs
    for (size_t i = 0; i < text.size(); ++i) {
        const char32_t c = text[i];
        if (c == kVowelI) {
            size_t at = result.size();
            while (at > 0 && (result[at - 1] == kNukta || isHindiConsonant(result[at - 1]))) {
                const bool isConsonant = result[--at] != kNukta;
                if (isConsonant && (at == 0 || result[at - 1] != kHalant))
                    break;
                at -= isConsonant;
            }
            result.insert(at, 1, c);
            continue;
        }
        const Letter* letter = arabic(c);
        if (!letter) {
            result += c;
            before = isArabicSign(c) ? before : c;
            continue;
        }
        const bool toPrevious = letter->forms > 1 && joinsNext(before);
        size_t next = i + 1;
        while (next < text.size() && isArabicSign(text[next]))
            ++next;
        const char32_t after = next < text.size() ? text[next] : 0;
        if (const char32_t both = c == kLam && next == i + 1 ? withLam(after) : 0) {
            result += both + toPrevious;
            before = after;
            ++i;
            continue;
        }
        result += letter->alone + toPrevious + (letter->forms == 4 && joinsPrevious(after) ? 2 : 0);
        before = c;
    }
    return result;
}

std::u32string leftToRight(const std::u32string& line)
{
    if (std::ranges::none_of(line, [](char32_t c) { return wayOf(c) == Way::Left; }))
        return line;
    // Even levels run to the right, odd ones to the left; a number in a text that runs to the left is one level deeper.
    const int base = runsLeft(line) ? 1 : 0;
    std::vector<int> levels(line.size(), -1), sides(line.size()); // a number counts as what stands before it
    int last = base;
    for (size_t i = 0; i < line.size(); ++i) {
        const Way way = wayOf(line[i]);
        if (way == Way::Either)
            continue;
        levels[i] = way == Way::Left ? 1 : way == Way::Right ? base * 2 : last == 1 ? 2 : base * 2;
        last = sides[i] = way == Way::Number ? last : levels[i];
    }
    // Blanks and signs go with what surrounds them, if both sides agree.
    for (size_t i = 0; i < line.size();) {
        size_t end = i;
        while (end < line.size() && levels[end] < 0)
            ++end;
        const int left = i == 0 ? base : sides[i - 1], right = end == line.size() ? base : sides[end];
        std::fill(levels.begin() + static_cast<std::ptrdiff_t>(i), levels.begin() + static_cast<std::ptrdiff_t>(end),
                  left == right ? left : std::max(base, std::min(left, right)));
        i = std::max(end, i + 1);
    }
    std::u32string result = line;
    for (size_t i = 0; i < line.size(); ++i)
        if (levels[i] % 2)
            result[i] = mirrored(result[i]);
    for (int level = 2; level > 0; --level)
        for (size_t i = 0; i < line.size(); ++i) {
            const size_t from = i;
            while (i < line.size() && levels[i] >= level)
                ++i;
            std::reverse(result.begin() + static_cast<std::ptrdiff_t>(from),
                         result.begin() + static_cast<std::ptrdiff_t>(i));
        }
    return result;
}
