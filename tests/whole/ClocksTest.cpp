/*
 * Opens a screen, notes each running clock on it with its seconds, lets time pass in two ways and
 * compares the same labels again. First the device sleeps for 40 seconds, then another scene
 * covers the screen for 20, so the second comparison expects 60 in all. The server's answers are
 * held back meanwhile, so the clocks have to be right by themselves.
 */
#include "start/screens/WaysIn.h"
#include "tests/support/Game.h"

#include <regex>

namespace
{
/// Whatever shows how long something still takes.
class ClocksTest : public GameTest, public testing::WithParamInterface<std::string>
{
protected:
    struct Clock {
        Ref<Label> label;
        int seconds;
    };

    // Reads the first hh:mm:ss in the text: "01:02:03" gives (1 * 60 + 2) * 60 + 3 = 3723. Hours
    // may have more than two digits. Without such a time the result is -1, which clocks() leaves
    // out together with clocks at zero.
    static int secondsOf(const Label* label)
    {
        std::smatch parts;
        const std::string text = label->text();
        if (!std::regex_search(text, parts, std::regex("(\\d\\d+):(\\d\\d):(\\d\\d)")))
            return -1;
        return (std::stoi(parts[1]) * 60 + std::stoi(parts[2])) * 60 + std::stoi(parts[3]);
    }

    std::vector<Clock> clocks() const
    {
        std::vector<Clock> found;
        for (Label* label : all<Label>())
            if (label->isShown() && secondsOf(label) > 0)
                found.push_back({label, secondsOf(label)});
        return found;
    }

    /// Compares those that are still there, and counts them: some lists are made anew when their scene returns.
    static int expectLater(const std::vector<Clock>& before, int passed, const char* where)
    {
        int compared = 0;
        for (const Clock& clock : before) {
            if (!clock.label->isRunning() || !clock.label->isShown())
                continue;
            // A clock that would have run out is expected at 0, not below; 2 seconds either way
            // allow for frames and rounding.
            EXPECT_NEAR(secondsOf(clock.label), std::max(clock.seconds - passed, 0), 2)
                << where << ": " << clock.label->text();
            ++compared;
        }
        return compared;
    }
};
} // namespace

TEST_P(ClocksTest, RunOnWhileTheDeviceSleepsAndUnderTheShop)
{
    open(GetParam());
    const std::vector<Clock> before = clocks();
    ASSERT_FALSE(before.empty());
    server.hold(); // whatever a reply would mend
    sleep(40);
    frame();
    EXPECT_GT(expectLater(before, 40, "after a sleep"), 0);

    director().push(create<Scene>());
    wait(20);
    director().pop();
    frame(2);
    // The count isn't checked here, since a list made anew on the return leaves no old label to
    // compare.
    expectLater(before, 60, "under another scene");
    server.release();
}

INSTANTIATE_TEST_SUITE_P(Whole, ClocksTest,
                         testing::Values("VeskMainScene", "VeskHeroNew", "VeskHeroNew3Hero", "VeskHeroRecruitNormal",
                                         "VeskExpeditionUnderWay", "VeskExploreEventPopup", "VeskDropEventInfoPopup",
                                         "VeskLeagueAfterApply", "VeskLeagueGoing", "VeskLeagueScene",
                                         "VeskMarketLDShopSkill", "VeskMarketScene", "VeskMarketShopDetailEventPackOne",
                                         "VeskMarketShopDetailInappPackOne", "VeskMarketShopDetailLevelOne",
                                         "VeskNpcRaid", "VeskStatusPopup", "VeskVSEventPopup", "VeskVSEventStatus",
                                         "VeskWarGoingRegion", "VeskWarMain", "VeskWeekendEventInfoPopup",
                                         "VeskWeekendEventInfo2Popup", "VeskPlanetColonize", "VeskHResearchRunning",
                                         "VeskHResearchConstruct", "VeskSystemScene", "VeskSystemInfoPopup",
                                         "VeskSystemModuleAnalysis"),
                         [](const auto& way) { return way.param; });
