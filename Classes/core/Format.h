#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

/// The value of a placeholder: a text, or a whole number.
class FillValue
{
public:
    FillValue(std::string text) : mText(std::move(text)) {}
    FillValue(std::string_view text) : mText(text) {}
    FillValue(const char* text) : mText(text ? text : "") {}
    template <class Number, class = std::enable_if_t<std::is_integral_v<Number> || std::is_enum_v<Number>>>
    FillValue(Number number) : mText(std::to_string(static_cast<int64_t>(number))), mIsNumber(true)
    {
    }

    const std::string& plain() const { return mText; }
    /// A number with its thousands separators.
    std::string grouped() const;

private:
    std::string mText;
    bool mIsNumber = false;
};

struct Placeholder {
    std::string_view key;
    FillValue value;
};

/// Fills the named placeholders of a text: filled(term("msg_gift"), { { "{{num}}", 1200 }, { "{{name}}", name } }).
/// Doesn't search what was filled in, so a player's name may look like a placeholder.
[[nodiscard]] std::string filled(std::string_view text, std::initializer_list<Placeholder> placeholders);

/// Fills the "%d" and "%s" of a text from the data files in their order, and leaves every other "%" as it stands.
/// Such a text is never a format of its own: a wrong one would read foreign memory.
[[nodiscard]] std::string filledInOrder(std::string_view text, std::initializer_list<FillValue> values);

/// Replaces every occurrence of the key; numbers get thousands separators.
[[nodiscard]] std::string replaceString(std::string_view text, std::string_view key, const FillValue& replacement);

/// 1234567 becomes 1,234,567; a text with a decimal point stays as it is.
std::string number_format(std::string_view text);
std::string number_format(int64_t value);

/// Three significant digits and the unit of the thousands, millions or billions.
std::string numberConvert(int64_t value);

/// Hours, minutes and seconds as 00:00:00; more than 99 hours take more digits.
std::string time_format(int64_t seconds);
/// The same for a wait, whose stored seconds may have run below 0.
std::string waitText(int64_t seconds);
/// "Time left : 00:00:00", as events and expeditions say it.
std::string countdownText(int64_t seconds);
/// Hours and minutes in words, leaving out what is 0.
std::string time_format_HM(int64_t seconds);
/// How long ago something happened, in words.
std::string elpsed_time(int64_t seconds);

/// The device's date: "20261216".
std::string today();
/// "Lv.7"
std::string levelText(int64_t level);

/// I to C; "INVALID" for anything else.
std::string decimalToRoman(int value);

/// Turns each "%" with two hexadecimal digits into its byte; "+" stays "+".
std::string urlDecode(std::string_view source);

/// The width a text takes in a line: 1 for each one-byte character, 2 for each longer one.
int utf8_len(std::string_view text);
/// Cuts a text after the character that reaches the limit in bytes and appends "...".
std::string utf8_trim(std::string_view text, int limit);
