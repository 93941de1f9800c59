/*
 * Puts each named preset into the test's world and checks that the hub opens with its level and
 * gold. The tap on a tab has to reach the server as A07600, which shows that nothing covers the
 * hub. An unknown name is refused.
 */
#include "start/EmpirePresets.h"
#include "tests/support/Game.h"

namespace
{
struct Guise {
    const char *name, *level, *gold;
};

class EmpirePresetsTest : public GameTest, public testing::WithParamInterface<Guise>
{
};
} // namespace

TEST_P(EmpirePresetsTest, NoTutorialOrNoticeStandsInTheWay)
{
    EXPECT_FALSE(takePreset(server.world(), "nobody"));
    ASSERT_TRUE(takePreset(server.world(), GetParam().name));
    open("VeskInfoScene");
    EXPECT_EQ(text("VeskMainTop/mLevel"), GetParam().level);
    EXPECT_EQ(text("mGoldCur"), GetParam().gold);
    tap("mTab3");
    EXPECT_EQ(server.count("A07600"), 1);
}

// The names become part of the tests' names, so keep them to letters and digits.
INSTANTIATE_TEST_SUITE_P(Empires, EmpirePresetsTest,
                         testing::Values(Guise{"cadet", "Lv. 1", "10,000"}, Guise{"newcomer", "Lv. 30", "10,000"},
                                         Guise{"magnate", "Lv. 99", "888,888,888"}),
                         [](const auto& preset) { return std::string(preset.param.name); });
