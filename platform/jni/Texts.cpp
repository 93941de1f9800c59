/*
 * Turns Java's UTF-16 strings into UTF-8 and back. `fromJava` joins the two halves of a pair into
 * one character before it writes the bytes; `toJava` reads one character at a time and splits
 * those beyond 16 bits again. What is malformed on either side becomes U+FFFD instead of an error.
 */
#include "platform/jni/Jni.h"

#include <bit>

namespace
{
constexpr char32_t kReplacement = 0xfffd, kFirstPair = 0x10000, kLast = 0x10ffff;
constexpr char32_t kHighHalves = 0xd800, kLowHalves = 0xdc00, kAfterHalves = 0xe000;

bool isHalf(char32_t unit)
{
    return unit >= kHighHalves && unit < kAfterHalves;
}

void appendUtf8(std::string& text, char32_t character)
{
    // 0x20ac has two following bytes: the lead is 0xe0 | 0x2, then come 0x82 and 0xac.
    const int following = character < 0x80 ? 0 : character < 0x800 ? 1 : character < kFirstPair ? 2 : 3;
    constexpr unsigned char kLeads[] = {0, 0xc0, 0xe0, 0xf0};
    text += static_cast<char>(kLeads[following] | character >> 6 * following);
    for (int i = following - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (character >> 6 * i & 0x3f));
}

char32_t readUtf8(const std::string& text, size_t& at)
{
    const unsigned char lead = text[at++];
    const int length = std::countl_one(lead);
    if (length == 0)
        return lead;
    // A single leading bit marks a following byte that has lost its lead.
    if (length == 1 || length > 4)
        return kReplacement;
    char32_t character = lead & 0x7f >> length;
    // A byte that doesn't fit stays unread, so that it can begin the next character.
    for (int i = 1; i < length; ++i) {
        if (at == text.size() || (text[at] & 0xc0) != 0x80)
            return kReplacement;
        character = character << 6 | (text[at++] & 0x3f);
    }
    // Refuses forms longer than needed: 0xc0 0x80 would give 0, but two bytes begin at 0x80.
    constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, kFirstPair};
    return character < kSmallest[length] || character > kLast || isHalf(character) ? kReplacement : character;
}
} // namespace

std::string jni::fromJava(JNIEnv* env, jstring text)
{
    if (!text)
        return "";
    std::vector<jchar> units(env->GetStringLength(text));
    env->GetStringRegion(text, 0, static_cast<jsize>(units.size()), units.data());
    std::string result;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t character = units[i];
        const char32_t next = i + 1 < units.size() ? units[i + 1] : 0;
        if (isHalf(character) && character < kLowHalves && isHalf(next) && next >= kLowHalves) {
            // 0xd83d and 0xde00 give 0x10000 + 0xf400 + 0x200 = 0x1f600.
            character = kFirstPair + ((character - kHighHalves) << 10) + (next - kLowHalves);
            ++i;
        }
        appendUtf8(result, isHalf(character) ? kReplacement : character);
    }
    return result;
}

jstring jni::toJava(JNIEnv* env, const std::string& text)
{
    std::u16string units;
    for (size_t at = 0; at < text.size();) {
        const char32_t character = readUtf8(text, at);
        if (character < kFirstPair) {
            units += static_cast<char16_t>(character);
        } else {
            units += static_cast<char16_t>(kHighHalves + ((character - kFirstPair) >> 10));
            // The low ten bits need no subtraction, since 0x10000 has none of them set.
            units += static_cast<char16_t>(kLowHalves + (character & 0x3ff));
        }
    }
    return env->NewString(reinterpret_cast<const jchar*>(units.data()), static_cast<jsize>(units.size()));
}
