/*
 * Checks a proposed empire name and reports the first rule that it breaks. The UTF-8 text is
 * turned into code points first, so that lengths count letters rather than bytes. Then come the
 * allowed ranges, the length and last the abuse check, which gets the original text.
 */
#include "title/EmpireName.h"

#include "data/Terms.h"

#include <algorithm>
#include <bit>

namespace
{
constexpr std::pair<char32_t, char32_t> kLetters[] = {
    {'0', '9'},       {'A', 'Z'}, {'a', 'z'}, {0x00A0, 0x024F}, // Latin with accents
    {0x0400, 0x052F},                                           // Cyrillic
    {0x3040, 0x30FF},                                           // Hiragana, Katakana
    {0x31F0, 0x31FF},                                           // more Katakana
    {0x4E00, 0x9FCC},                                           // CJK ideographs
    {0xAC00, 0xD7AF},                                           // Hangul
};
constexpr int kMostLetters = 10, kMostWithWide = 8, kLeastWidth = 3;

bool isAllowed(char32_t letter)
{
    return std::ranges::any_of(kLetters, [&](auto range) { return letter >= range.first && letter <= range.second; });
}
} // namespace

std::u32string UTF8toUCS2(std::string_view text)
{
    std::u32string letters;
    for (size_t at = 0; at < text.size();) {
        const unsigned char lead = text[at++];
        // The leading one bits of the first byte give the length: 0xEA has three, so its low four
        // bits count and two more bytes must follow. An ASCII byte has none and stands alone.
        const int ones = std::countl_one(lead);
        char32_t letter = lead & (0x7F >> ones);
        int missing = std::max(ones - 1, 0);
        for (; missing > 0 && at < text.size() && (text[at] & 0xC0) == 0x80; --missing)
            letter = letter << 6 | (text[at++] & 0x3F);
        // Unreadable are a continuation byte without a lead, a lead with more than four ones, and
        // a sequence cut short. The byte that cut it short isn't consumed and is read as the next
        // lead.
        letters += ones == 1 || ones > 4 || missing > 0 ? U'\uFFFD' : letter;
    }
    return letters;
}

NameFault checkEmpireName(const std::string& name)
{
    const std::u32string letters = UTF8toUCS2(name);
    if (!std::ranges::all_of(letters, isAllowed))
        return NameFault::Character;
    const auto wide = std::ranges::count_if(letters, [](char32_t letter) { return letter >= 0x80; });
    // A single letter from 0x80 up lowers the limit for the whole name from 10 to 8.
    if (std::ssize(letters) > (wide ? kMostWithWide : kMostLetters))
        return NameFault::TooLong;
    // Letters from 0x80 up count twice here: two of them give 2 + 2 = 4 and pass, two ASCII
    // letters give 2 and are too short.
    if (std::ssize(letters) + wide < kLeastWidth)
        return NameFault::TooShort;
    return Terms::abuseCheck(name) ? NameFault::Abuse : NameFault::None;
}
