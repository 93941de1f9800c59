/*
 * Checks the functions that turn numbers, durations and server text into what the player reads,
 * mostly by comparing tables of input and expected output that sit on the edges of each rule. The
 * fixture writes its own small term file before each test, so units such as "K" or "ago" are known
 * words.
 */
#include "core/Format.h"
#include "data/Terms.h"
#include "tests/data/DataFolder.h"

namespace
{
class FormatTest : public DataFolder
{
protected:
    void SetUp() override
    {
        // The unit for billions contains "%s" on purpose: it must come out unchanged and never be
        // treated as a format.
        put("data/vqbasic.xml",
            R"(<term><time_just>now</time_just><time_min>m</time_min><time_hour>h</time_hour><time_day>d</time_day>
        <time_ago>ago</time_ago><ship_unit_k>K</ship_unit_k><ship_unit_m>M</ship_unit_m>
        <ship_unit_b>%sB</ship_unit_b></term>)");
    }
};

TEST_F(FormatTest, Amounts)
{
    const std::pair<int64_t, const char*> kGrouped[] = {
        {0, "0"}, {999, "999"}, {1000, "1,000"}, {1234567, "1,234,567"}, {-123, "-123"}, {-1234, "-1,234"}};
    for (const auto& [value, text] : kGrouped)
        EXPECT_EQ(number_format(value), text);
    EXPECT_EQ(number_format("12.5"), "12.5");

    // Three digits are kept, and the unit is chosen before rounding: 999999 becomes "1000K", not
    // "1.00M". Billions are the last unit, so larger amounts just grow.
    const std::pair<int64_t, const char*> kShort[] = {{0, "0"},
                                                      {999, "999"},
                                                      {1000, "1.00K"},
                                                      {56789, "56.8K"},
                                                      {123456, "123K"},
                                                      {999999, "1000K"},
                                                      {1234567, "1.23M"},
                                                      {-1234567, "-1.23M"},
                                                      {123456789, "123M"},
                                                      {1234567890, "1.23%sB"},
                                                      {5000000000000, "5000%sB"}};
    for (const auto& [value, text] : kShort)
        EXPECT_EQ(numberConvert(value), text);
}

TEST_F(FormatTest, Times)
{
    EXPECT_EQ(time_format(3661), "01:01:01");
    // Hours are not turned into days: 360000 / 3600 is 100.
    EXPECT_EQ(time_format(360000), "100:00:00");

    // Negative time counts as none, seconds are dropped, and zero minutes are left out after an
    // hour.
    const std::pair<int, const char*> kHoursAndMinutes[] = {{-5, "0m"}, {59, "0m"}, {3600, "1h"}, {3660, "1h 1m"}};
    for (const auto& [seconds, text] : kHoursAndMinutes)
        EXPECT_EQ(time_format_HM(seconds), text);

    // Unlike above, a zero second unit stays: "1h 0m ago". From seven days (604800 seconds) on,
    // the hours are dropped.
    const std::pair<int, const char*> kAgo[] = {{59, "now"},         {60, "1m ago"},       {3599, "59m ago"},
                                                {3600, "1h 0m ago"}, {86400, "1d 0h ago"}, {604799, "6d 23h ago"},
                                                {604800, "7d ago"}};
    for (const auto& [seconds, text] : kAgo)
        EXPECT_EQ(elpsed_time(seconds), text);
}

TEST_F(FormatTest, RomanNumerals)
{
    // Only 1 to 100 have a numeral.
    const std::pair<int, const char*> kNumerals[] = {{0, "INVALID"}, {1, "I"},    {9, "IX"},
                                                     {10, "X"},      {14, "XIV"}, {40, "XL"},
                                                     {99, "XCIX"},   {100, "C"},  {101, "INVALID"}};
    for (const auto& [value, text] : kNumerals)
        EXPECT_EQ(decimalToRoman(value), text);
}

TEST_F(FormatTest, WhatFillsAPlaceholderIsNeverFilledItself)
{
    EXPECT_EQ(replaceString("{{num}} of {{num}}", "{{num}}", 12345), "12,345 of 12,345");
    // The inserted text contains the placeholder again. Searching it once more would never end.
    EXPECT_EQ(replaceString("a{{x}}", "{{x}}", "{{x}}{{x}}"), "a{{x}}{{x}}");
    EXPECT_EQ(filled("{{name}} has {{num}}", {{"{{name}}", "{{num}}"}, {"{{num}}", 5}}), "{{num}} has 5");
}

TEST_F(FormatTest, ATextOfTheDataFilesIsNoFormat)
{
    // Numbers are not grouped here, unlike in replaceString, which makes 12,345 of 12345.
    EXPECT_EQ(filledInOrder("Step %d of %s", {1000, "three"}), "Step 1000 of three");
    // The single value goes to the first %s. The second has none left and stays, as do %n and the
    // lone percent signs.
    EXPECT_EQ(filledInOrder("100% %n %s %s 50%", {"%s"}), "100% %n %s %s 50%");
    EXPECT_EQ(filledInOrder("5%% off, %d left", {3}), "5% off, 3 left");
}

TEST_F(FormatTest, NamesFromAServerAreDecoded)
{
    // A plus is no space, a broken escape stays as it is, and an encoded zero byte ends the name.
    const std::pair<const char*, const char*> kNames[] = {{"%ED%95%9C", "한"}, {"a+b%20c", "a+b c"}, {"100%", "100%"},
                                                          {"%4", "%4"},        {"%zz%41", "%zzA"},   {"a%00b", "a"}};
    for (const auto& [encoded, name] : kNames)
        EXPECT_EQ(urlDecode(encoded), name);
}

TEST_F(FormatTest, WidthAndTrimmingGoByCharacters)
{
    EXPECT_EQ(utf8_len("abc"), 3);
    // A Korean character is two columns wide, a Latin letter one.
    EXPECT_EQ(utf8_len("한국어"), 6);
    EXPECT_EQ(utf8_len("a\xED\x95"), 3); // cut short
    EXPECT_EQ(utf8_trim("abc", 4), "abc");
    // The dots come as soon as the width reaches the limit, even if nothing is cut: "abc" is 3
    // wide and gets them at 3, but not at 4. An empty text never does.
    EXPECT_EQ(utf8_trim("abc", 3), "abc...");
    EXPECT_EQ(utf8_trim("한국어", 4), "한국...");
    EXPECT_EQ(utf8_trim("", 0), "");
}
} // namespace
