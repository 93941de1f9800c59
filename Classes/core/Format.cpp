/*
 * Turns numbers, times and texts into what the player reads, and also decodes percent-escaped text
 * and measures UTF-8. No function keeps state between calls, and many build on each other:
 * replaceString() is filled() with a single placeholder, filled() sends its numbers through
 * number_format(), and the clock texts end in time_format(). The words for units and labels come
 * from term().
 */
#include "core/Format.h"

#include "data/Terms.h"
#include "engine/services/Log.h"
#include "engine/time/SteadyClock.h"

#include <algorithm>
#include <charconv>
#include <cmath>

std::string FillValue::grouped() const
{
    // Only a value made from an integer or enum is grouped; digits handed over as text stay as
    // they are.
    return mIsNumber ? number_format(mText) : mText;
}

std::string filled(std::string_view text, std::initializer_list<Placeholder> placeholders)
{
    std::string result;
    size_t position = 0;
    while (position < text.size()) {
        auto fits = [&](const Placeholder& one) {
            // An empty key would fit everywhere and advance by nothing, so the loop would never
            // end. Where several keys fit, the first in the list wins: a longer key must stand
            // before its own prefix.
            return !one.key.empty() && text.substr(position).starts_with(one.key);
        };
        auto found = std::find_if(placeholders.begin(), placeholders.end(), fits);
        if (found == placeholders.end()) {
            result += text[position++];
            continue;
        }
        result += found->value.grouped();
        position += found->key.size();
    }
    return result;
}

std::string filledInOrder(std::string_view text, std::initializer_list<FillValue> values)
{
    std::string result;
    auto next = values.begin();
    for (size_t position = 0; position < text.size(); ++position) {
        // A "%" at the very end has no kind and is copied. When the values have run out, "%d" is
        // copied too. "%%" gives one "%" and both are passed, so "5%%d" becomes "5%d" and takes no
        // value.
        const char kind = text[position] == '%' && position + 1 < text.size() ? text[position + 1] : '\0';
        const bool placeholder = (kind == 'd' || kind == 's') && next != values.end();
        if (placeholder)
            result += (next++)->plain();
        else
            result += text[position];
        if (placeholder || kind == '%')
            ++position;
    }
    return result;
}

std::string replaceString(std::string_view text, std::string_view key, const FillValue& replacement)
{
    return filled(text, {{key, replacement}});
}

std::string number_format(std::string_view text)
{
    if (text.find('.') != std::string_view::npos)
        return std::string(text);
    std::string grouped;
    const size_t firstDigit = text.starts_with('-') ? 1 : 0;
    for (size_t i = 0; i < text.size(); ++i) {
        // A comma goes where a multiple of three characters is left, but not before the first
        // digit: "-123456" becomes "-123,456", while "-123" gets none after its sign.
        if (i > firstDigit && (text.size() - i) % 3 == 0)
            grouped += ',';
        grouped += text[i];
    }
    return grouped;
}

std::string number_format(int64_t value)
{
    return number_format(std::to_string(value));
}

std::string numberConvert(int64_t value)
{
    struct Unit {
        int digits; // the most digits that an amount in this unit has
        double size;
        const char* term;
    };
    static constexpr Unit kUnits[] = {{6, 1e3, "ship_unit_k"}, {9, 1e6, "ship_unit_m"}, {12, 1e9, "ship_unit_b"}};

    const std::string plain = std::to_string(value);
    // The sign is no digit, so -1234 is shortened just like 1234.
    const int digits = static_cast<int>(plain.size()) - (value < 0 ? 1 : 0);
    if (digits <= 3)
        return plain;
    const Unit& unit = kUnits[digits <= 6 ? 0 : digits <= 9 ? 1 : 2];
    // The decimals fill up to three digits: 12345 has 5 of 6, so one decimal gives 12.3, and
    // 1234567 has 7 of 9, so two give 1.23. From 13 digits on the difference is negative and is
    // held at 0.
    return format("%.*f", std::max(unit.digits - digits, 0), static_cast<double>(value) / unit.size) + term(unit.term);
}

std::string time_format(int64_t seconds)
{
    return format("%02d:%02d:%02d", static_cast<int>(seconds / 3600), static_cast<int>(seconds % 3600 / 60),
                  static_cast<int>(seconds % 60));
}

std::string waitText(int64_t seconds)
{
    return time_format(std::max<int64_t>(seconds, 0));
}

std::string countdownText(int64_t seconds)
{
    // The label is left out only below 0; at exactly 0 it still stands.
    return seconds < 0 ? time_format(0) : term("time_dropevent") + " : " + time_format(seconds);
}

std::string today()
{
    const std::tm date = localTime();
    return format("%d%02d%02d", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday);
}

std::string levelText(int64_t level)
{
    return term("icon_lv") + std::to_string(level);
}

static std::string amount(int64_t count, const char* unit)
{
    return std::to_string(count) + term(unit);
}

std::string time_format_HM(int64_t seconds)
{
    const int64_t hours = seconds / 3600;
    // Held at 0 so that a negative time reads as 0 minutes. Anything under a minute reads so as
    // well.
    const int64_t minutes = std::max<int64_t>(seconds, 0) % 3600 / 60;
    if (hours > 0 && minutes > 0)
        return amount(hours, "time_hour") + " " + amount(minutes, "time_min");
    if (hours > 0)
        return amount(hours, "time_hour");
    return amount(minutes, "time_min");
}

std::string elpsed_time(int64_t seconds)
{
    constexpr int64_t kMinute = 60, kHour = 3600, kDay = 86400;
    if (seconds < kMinute)
        return term("time_just");
    const std::string ago = " " + term("time_ago");
    if (seconds < kHour)
        return amount(seconds / kMinute, "time_min") + ago;
    // Two units at most, the smaller one rounded down: 90000 seconds are 1 day and 1 hour. From
    // seven days on the hours are dropped.
    if (seconds < kDay)
        return amount(seconds / kHour, "time_hour") + " " + amount(seconds % kHour / kMinute, "time_min") + ago;
    if (seconds < 7 * kDay)
        return amount(seconds / kDay, "time_day") + " " + amount(seconds % kDay / kHour, "time_hour") + ago;
    return amount(seconds / kDay, "time_day") + ago;
}

std::string decimalToRoman(int value)
{
    static constexpr const char* kTens[] = {"", "X", "XX", "XXX", "XL", "L", "LX", "LXX", "LXXX", "XC", "C"};
    static constexpr const char* kUnits[] = {"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"};
    if (value < 1 || value > 100)
        return "INVALID";
    // 94 is "XC" and "IV"; 100 needs the eleventh entry of the tens and an empty unit.
    return std::string(kTens[value / 10]) + kUnits[value % 10];
}

std::string urlDecode(std::string_view source)
{
    std::string decoded;
    for (size_t i = 0; i < source.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = source.data() + i + 1;
        // Both digits must be there and both be read: in "%4G" the parser stops after the 4, so
        // the "%" is copied as it stands.
        if (source[i] == '%' && i + 2 < source.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            decoded += static_cast<char>(byte);
            i += 2;
        } else {
            decoded += source[i];
        }
    }
    // The text ends before its first zero byte, even one written as "%00".
    return decoded.substr(0, decoded.find('\0'));
}

/// Walks a text character by character. A byte that can't start one is stepped over like the character before it.
namespace
{
struct Utf8Walk {
    int length = 1;
    int width = 1;

    void look(unsigned char lead)
    {
        if (lead < 0x80)
            length = width = 1;
        else if ((lead & 0xE0) == 0xC0)
            length = width = 2;
        else if ((lead & 0xF0) == 0xE0)
            length = 3, width = 2;
        else if ((lead & 0xF8) == 0xF0)
            length = 4, width = 2;
    }
};
} // namespace

int utf8_len(std::string_view text)
{
    Utf8Walk walk;
    int width = 0;
    for (size_t i = 0; i < text.size(); i += walk.length) {
        walk.look(text[i]);
        width += walk.width;
    }
    return width;
}

std::string utf8_trim(std::string_view text, int limit)
{
    Utf8Walk walk;
    for (size_t end = 0; end < text.size();) {
        // Judged by the lead byte alone, so the walk may step past the end of a text that breaks
        // off within a character; substr() then takes what is there.
        walk.look(text[end]);
        end += walk.length;
        // The character that crosses the limit is kept whole: two three-byte characters with limit
        // 4 give all 6 bytes and the dots. The cast keeps a negative limit negative in the
        // comparison.
        if (static_cast<int64_t>(end) >= limit)
            return std::string(text.substr(0, end)) + "...";
    }
    return std::string(text);
}
