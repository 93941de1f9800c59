/*
 * Checks text from the breaking of lines up to the pixels of a drawn label. The first tests feed
 * tables of text to free functions; line breaking gets a measure that makes each character 1 wide,
 * so the expected lines follow from counting. Later tests use real fonts, so they compare one size
 * with another or allow a tolerance. The last one draws a label, finds the edges of its lit pixels
 * and measures the outline against them.
 */
#include "engine/drawing/Label.h"
#include "engine/drawing/FittedLabel.h"
#include "engine/drawing/Fonts.h"
#include "engine/drawing/LineBreaker.h"
#include "engine/drawing/Scripts.h"
#include "tests/engine/Picture.h"

#include <ctime>

namespace
{
TEST(LabelTest, BreaksLinesAsEachScriptDoes)
{
    struct Case {
        std::u32string text;
        float width; // each character is 1 wide
        std::vector<std::u32string> lines;
    };
    // Width 0 sets no limit, so those rows break at line ends alone, and a line end at the very
    // end leaves an empty line. At 8, "Raum-" stops there because "Raumschiff" needs 10; at 10 it
    // fits and the soft hyphen vanishes. A full stop may not begin a line, so 队 moves down though
    // four characters would fit. A character wider than the line still gets one, or breaking would
    // make no progress.
    const Case cases[] = {
        {U"one\ntwo\r\nthree", 0, {U"one", U"two", U"three"}},
        {U"ends\r\n\n", 0, {U"ends", U"", U""}},
        {U"the fleet is ready", 9, {U"the fleet", U"is ready"}},
        {U"the fleet is", 5, {U"the", U"fleet", U"is"}},
        {U"a spaceship", 4, {U"a", U"spac", U"eshi", U"p"}},
        {U"a-bc -5 de", 3, {U"a-", U"bc", U"-5", U"de"}},
        {U"Raum\u00adschiff\u00adbau", 8, {U"Raum-", U"schiff-", U"bau"}},
        {U"Raum\u00adschiff", 10, {U"Raumschiff"}},
        {U"함대를 선택", 5, {U"함대를", U"선택"}},
        {U"флот готов", 5, {U"флот", U"готов"}},
        {U"艦隊を選択", 3, {U"艦隊を", U"選択"}},
        {U"选择舰队。开始", 4, {U"选择舰", U"队。开始"}},
        {U"請「攻擊」", 2, {U"請", U"「攻", U"擊」"}},
        {U"X", 0.5f, {U"X"}},
    };
    for (const Case& test : cases) {
        const auto lines = brokenIntoLines(test.text, test.width, [](char32_t) { return 1.0f; });
        EXPECT_EQ(lines, test.lines) << "width " << test.width << ", first line " << lines.front().size();
    }
}

TEST(LabelTest, NoWordIsLeftAloneInTheLastOfAFewLines)
{
    struct Case {
        std::u32string text;
        float leastShare;
        std::vector<std::u32string> lines;
    };
    // At 18, greedy filling gives "the fleet is ready" (exactly 18) and "to go" (5). A share of
    // 0.4 finds 5 too short and moves "ready" down, giving 12 and 11. Even a share of 1 leaves
    // "five six seven" as it is, since "four" in front would make 19.
    const Case cases[] = {
        {U"the fleet is ready to go", 0, {U"the fleet is ready", U"to go"}},
        {U"the fleet is ready to go", 0.4f, {U"the fleet is", U"ready to go"}},
        {U"the fleet is ready to leave", 1, {U"the fleet is", U"ready to leave"}},
        {U"extraordinarily so it", 1, {U"extraordinarily", U"so it"}},
        {U"one two three four five six seven", 1, {U"one two three four", U"five six seven"}},
        {U"選択選択選択選択選択選択選択選択選択選択", 1, {U"選択選択選択選択選択", U"選択選択選択選択選択"}},
    };
    for (const Case& test : cases)
        EXPECT_EQ(brokenEvenly(test.text, 18, test.leastShare, [](char32_t) { return 1.0f; }), test.lines);
}

TEST(LabelTest, PutsLettersAsTheirScriptsAreRead)
{
    struct Case {
        const char* what;
        std::u32string text, drawn; // from left to right
    };
    // Joining runs first because a letter's form depends on its neighbours in reading order. Lam
    // and alef merge, so four letters become three signs, and the last stands alone because alef
    // doesn't join onward. Two rows begin with Hebrew, yet only the one with brackets is turned as
    // a whole.
    const Case cases[] = {
        {"nothing changes", U"Fleet 7 (готов) 艦隊", U"Fleet 7 (готов) 艦隊"},
        {"Arabic letters join, lam and alef become one", U"سلام", U"\ufee1\ufefc\ufeb3"},
        {"a letter that joins to one side only", U"دار", U"\ufead\ufe8d\ufea9"},
        {"numbers and Latin words keep their order", U"אב 42 (Vesk x) ג", U"ג (Vesk x) 42 בא"},
        {"a name in a Latin line", U"To אב, now", U"To בא, now"},
        {"and at its beginning", U"אב is here.", U"בא is here."},
        {"the Hindi vowel stands before its consonants", U"हिन्दि", U"िहिन्द"},
    };
    for (const Case& test : cases)
        EXPECT_EQ(leftToRight(joined(test.text)), test.drawn) << test.what;
}

TEST(LabelTest, HasLettersForAllThatPlayersWrite)
{
    // Letters that no font has are as wide as the sign for that; and these differ among themselves.
    for (const Fonts::Face face : {Fonts::Regular, Fonts::Bold})
        for (const char32_t c : std::u32string(U"aЖ艦함กञἄش😀")) {
            const Glyph& glyph = fonts().glyph({face, 80, 0}, c, 0);
            // U+E123 lies in the private use area, so it brings up the sign for a missing letter.
            // Both references are held together, so fetching this one must leave the first valid.
            const Glyph& none = fonts().glyph({face, 80, 0}, 0xe123, 0);
            ASSERT_TRUE(glyph.picture) << std::hex << static_cast<unsigned>(c);
            EXPECT_FALSE(none.picture && none.picture->size() == glyph.picture->size() && none.left == glyph.left)
                << std::hex << static_cast<unsigned>(c);
        }
    EXPECT_EQ(fonts().advance(Fonts::Regular, 0xfe0f), 0) << "the variant of an emoji";
}

TEST(LabelTest, KnowsItsSizeAtOnce)
{
    auto* label = create<Label>("Fleet", 20.0f);
    const Size one = label->contentSize();
    EXPECT_GT(one.width, 30);
    EXPECT_LT(one.width, 70);
    label->setText("Fleet Fleet\r\nFleet");
    EXPECT_GT(label->contentSize().width, one.width * 2);
    EXPECT_FLOAT_EQ(label->contentSize().height, one.height * 2);
    EXPECT_EQ(label->text(), "Fleet Fleet\r\nFleet");
    // Room for one "Fleet" but not for two, so two lines become three.
    label->setDimensions({one.width + 1, 0});
    EXPECT_EQ(label->contentSize(), (Size{one.width + 1, one.height * 3}));

    auto* copy = create<Label>("함대");
    copy->copyStyle(*label);
    EXPECT_EQ(copy->contentSize(), (Size{one.width + 1, one.height}));
    // Bytes that are no UTF-8, among them a character cut short, need only be survived.
    label->setText("broken \xff\xe4\xb8 bytes");
    label->setText("");
    EXPECT_EQ(label->contentSize().height, 0);
}

TEST(LabelTest, WritesLikeATypewriter)
{
    auto* label = create<Label>("old");
    std::vector<std::string> shown;
    auto write = [&](const std::string& text, int total) {
        label->setDummyString(text, total);
        shown.clear();
        // A total of n above 0 takes n + 1 calls: the first shows the cursor alone, the last drops
        // it. The cap of 20 ends a run that never completes.
        for (bool complete = false; !complete && shown.size() < 20;) {
            complete = label->writtingStringFromDummyStringNext();
            shown.push_back(label->text());
        }
        return shown;
    };
    EXPECT_EQ(write("함대!", 3), (std::vector<std::string>{"_", "함_", "함대_", "함대!"}));
    EXPECT_EQ(write("ab", 4), (std::vector<std::string>{"_", "a_", "a_", "a_", "ab"}));
    EXPECT_EQ(write("ab", 0), (std::vector<std::string>{"ab"}));
    label->resetWrittingString();
    EXPECT_TRUE(label->writtingStringFromDummyStringNext());
}

class LabelPictureTest : public PictureTest
{
};

/// A damaged layout may ask for any size.
TEST_F(LabelPictureTest, NoSizeTakesLong)
{
    const std::clock_t start = std::clock();
    for (const float size : {1e5f, 1e38f, std::numeric_limits<float>::infinity(), std::nanf(""), -1e38f}) {
        auto* label = create<FittedLabel>();
        label->setText("Fleet");
        label->setFontSize(size);
        label->setRoom(100);
        label->setOutline(size, {});
        draw(label);
        // Back to a common font size, so that now the scale is what is extreme.
        label->setFontSize(20);
        label->setScale(size);
        draw(label);
    }
    EXPECT_LT(std::clock() - start, 10 * CLOCKS_PER_SEC);
}

TEST_F(LabelPictureTest, StandsInTheMiddleOfItsBox)
{
    auto* label = create<Label>("HHHH", 40.0f);
    label->setDimensions({180, 80});
    label->setPosition(100, 50);
    draw(label);
    // An inside-out box, so the first lit pixel sets all four edges.
    int left = kWidth, right = 0, top = kHeight, bottom = 0;
    for (int y = 0; y < kHeight; ++y)
        for (int x = 0; x < kWidth; ++x)
            if (isLit(x, y)) {
                left = std::min(left, x), right = std::max(right, x);
                top = std::min(top, y), bottom = std::max(bottom, y);
            }
    EXPECT_NEAR((left + right) / 2, 100, 2);
    EXPECT_NEAR((top + bottom) / 2, 50, 2);
    EXPECT_NEAR(bottom - top, 29, 2);

    label->setOutline(3, {255, 255, 255});
    draw(label);
    for (const auto& [x, y] : {std::pair(left - 2, 50), {right + 2, 50}, {left + 2, top - 2}, {left + 2, bottom + 2}})
        EXPECT_TRUE(isLit(x, y)) << "the outline goes all around";
}
} // namespace
