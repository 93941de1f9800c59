/*
 * Takes each named guise in the test's world and opens the hub to compare level and gold. One
 * A07600 after the tap on a tab proves that no tutorial or notice caught it. A name that isn't
 * known gives false.
 */
#include "start/Guises.h"
#include "tests/support/Game.h"

namespace
{
struct Guise {
    const char *name, *level, *gold;
};

class GuisesTest : public GameTest, public testing::WithParamInterface<Guise>
{
};
} // namespace

TEST_P(GuisesTest, NoTutorialOrNoticeStandsInTheWay)
{
    EXPECT_FALSE(takeGuise(server.world(), "nobody"));
    ASSERT_TRUE(takeGuise(server.world(), GetParam().name));
    open("VeskInfoScene");
    EXPECT_EQ(text("VeskMainTop/mLevel"), GetParam().level);
    EXPECT_EQ(text("mGoldCur"), GetParam().gold);
    tap("mTab3");
    EXPECT_EQ(server.count("A07600"), 1);
}

// GoogleTest accepts just letters, digits and underscores in these names.
INSTANTIATE_TEST_SUITE_P(Empires, GuisesTest,
                         testing::Values(Guise{"cadet", "Lv. 1", "10,000"}, Guise{"newcomer", "Lv. 30", "10,000"},
                                         Guise{"magnate", "Lv. 99", "888,888,888"}),
                         [](const auto& guise) { return std::string(guise.param.name); });
