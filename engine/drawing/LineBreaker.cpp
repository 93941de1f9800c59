/*
 * Breaks text greedily: brokenIntoLines walks the characters once, appends each to the current
 * line and remembers the latest place where that line may end. When a character no longer fits,
 * all that stands behind this place moves to a new line. mayBreak decides about each pair of
 * neighbours by their character classes. brokenEvenly repeats the breaking with less and less room
 * until the last line is long enough, and widestWord tells it how narrow it may get.
 */
#include "engine/drawing/LineBreaker.h"

#include <algorithm>
#include <utility>

namespace
{
bool isSpace(char32_t c)
{
    return c == U' ' || c == U'\t' || c == U'\u3000';
}

/// Chinese and Japanese, with their signs; Korean breaks between words.
bool breaksAnywhere(char32_t c)
{
    return (c >= 0x2e80 && c < 0x3130) || (c >= 0x3190 && c < 0xa000) || (c >= 0xf900 && c < 0xfb00) ||
           (c >= 0xff01 && c < 0xff61) || (c >= 0x20000 && c < 0x40000);
}

bool neverBegins(char32_t c)
{
    return std::u32string_view(U"、。，．・：；？！゛゜ヽヾゝゞ々ー’”）〕］｝〉》」』】°′″℃％‰‥…ぁぃぅぇぉっゃゅょゎァ"
                               U"ィゥェォッャュョヮヵヶ,.:;?!)]}%")
               .find(c) != std::u32string_view::npos;
}

bool neverEnds(char32_t c)
{
    return std::u32string_view(U"‘“（〔［｛〈《「『【￥＄$([{").find(c) != std::u32string_view::npos;
}

/// Unseen: a long word may be divided there, and gets a hyphen then.
constexpr char32_t kSoftHyphen = U'\u00ad';

bool endsPartOfWord(char32_t c)
{
    return c == U'-' || c == U'\u2010' || c == U'\u200b';
}

/// A line may end between these two.
bool mayBreak(char32_t before, char32_t after)
{
    if (isSpace(after))
        return false; // the blank still belongs to the line before
    // Tested after the case above, so a run of blanks offers one break only, behind its last
    // blank.
    if (isSpace(before))
        return true;
    if (endsPartOfWord(before) && !(after >= U'0' && after <= U'9')) // "-5%" stays whole
        return true;
    return (breaksAnywhere(before) || breaksAnywhere(after)) && !neverBegins(after) && !neverEnds(before);
}

float widestWord(const std::u32string& text, const std::function<float(char32_t)>& advance)
{
    float widest = 0, word = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char32_t c = text[i];
        // Starts anew wherever a line could end, so the result is the widest piece that ordinary
        // breaking leaves whole.
        if (isSpace(c) || c == U'\n' || c == U'\r' || (i > 0 && mayBreak(text[i - 1], c)))
            word = 0;
        if (!isSpace(c) && c != U'\n' && c != U'\r')
            word += advance(c);
        widest = std::max(widest, word);
    }
    return widest;
}
} // namespace

std::vector<std::u32string> brokenIntoLines(const std::u32string& text, float width,
                                            const std::function<float(char32_t)>& advance)
{
    std::vector<std::u32string> lines(1);
    // 0 can stand for "nowhere" because a chance is noted only in a line that already holds
    // something.
    size_t chance = 0; // where the current line may end, 0: nowhere yet
    bool withHyphen = false;
    float taken = 0, atChance = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char32_t c = text[i];
        if (c == U'\r' && i + 1 < text.size() && text[i + 1] == U'\n')
            continue;
        if (c == U'\n' || c == U'\r') {
            lines.emplace_back();
            taken = 0;
            chance = 0;
            continue;
        }
        std::u32string& line = lines.back();
        if (!line.empty() && mayBreak(line.back(), c)) {
            chance = line.size();
            atChance = taken;
            withHyphen = false;
        }
        if (c == kSoftHyphen) {
            // The hyphen has to fit as well, or dividing here would make the line too wide. The
            // 0.01 absorbs rounding in the summed widths.
            if (!line.empty() && taken + advance(U'-') <= width + 0.01f) {
                chance = line.size();
                atChance = taken;
                withHyphen = true;
            }
            continue;
        }
        const float step = advance(c);
        // A blank may hang over the edge, and an empty line takes its first character however
        // wide, so no empty lines pile up in a narrow width.
        if (width > 0 && taken + step > width + 0.01f && !line.empty() && !isSpace(c)) {
            if (chance == 0) { // one word wider than the line
                chance = line.size();
                atChance = taken;
                withHyphen = false;
            }
            // With a width of 50 and 10 for each character, "ab cde" overflows at "e": the chance
            // is 3, "cd" moves on, "ab " loses its blank, and taken falls from 50 to 20.
            std::u32string rest = line.substr(chance);
            line.resize(chance);
            if (std::exchange(withHyphen, false))
                line += U'-';
            while (!line.empty() && isSpace(line.back()))
                line.pop_back();
            taken -= atChance;
            chance = 0;
            lines.push_back(std::move(rest));
        }
        lines.back() += c;
        taken += step;
    }
    return lines;
}

std::vector<std::u32string> brokenEvenly(const std::u32string& text, float width, float leastShare,
                                         const std::function<float(char32_t)>& advance)
{
    constexpr size_t kFewLines = 6;
    constexpr float kSteps = 20;
    std::vector<std::u32string> lines = brokenIntoLines(text, width, advance);
    // Without a width, with a single line or with more than six there is nothing to even out.
    if (width <= 0 || lines.size() < 2 || lines.size() > kFewLines)
        return lines;
    const float narrowest = std::max(width / 2, widestWord(text, advance));
    // A width of 200 is tried as 190, 180 and so on, staying above half of it and above the widest
    // word, which would otherwise be torn.
    for (float room = width - width / kSteps; room > narrowest; room -= width / kSteps) {
        float last = 0;
        for (const char32_t c : lines.back())
            last += advance(c);
        std::vector<std::u32string> narrower = brokenIntoLines(text, room, advance);
        // The last line measured is that of the lines accepted so far; a narrower try that needs
        // one more line is dropped.
        if (last >= leastShare * width || narrower.size() > lines.size())
            break;
        lines = std::move(narrower);
    }
    return lines;
}
