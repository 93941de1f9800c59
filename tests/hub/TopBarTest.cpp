/*
 * Checks the bar above the hub: the figures it draws, how resources grow second by second between
 * replies, and what its buttons open. The fixture's show() lays values over the store's 'info'
 * just after a tick and redraws the bar; the tests then wait and compare labels and store, since
 * both have to advance together. show() doesn't go back to an earlier state, so values from one
 * case remain for the next. The functions for rates and booster gauges are tested on their own,
 * without a hub.
 */
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/drawing/Progress.h"
#include "hub/EmpireFigures.h"
#include "hub/VeskMainTop.h"
#include "kv/Popup2Full.h"
#include "tests/hub/HubTest.h"

namespace
{
class TopBarTest : public HubTest
{
protected:
    TopBarTest() { enterHub(); }

    /// Right after a second has passed, so that the next one is a whole one.
    void show(const std::string& info)
    {
        // A state laid down 0.95 into a second would see two ticks within a wait of 1.1 seconds
        // instead of one, and the counts below would be off.
        const int64_t now = store("info.time").number();
        waitUntil([now] { return store("info.time").number() != now; });
        put("'info': {" + info + "}");
        // Draws the new values at once rather than with the next tick.
        stage().mainTop->updateData();
    }

    /// The gauge that stands beside a node.
    float percentBeside(const std::string& name) const
    {
        for (Node* node : find(name)->parent()->children())
            if (auto* gauge = dynamic_cast<Progress*>(node))
                return gauge->percent();
        // No gauge has this value, so a missing one fails the comparison.
        return -1;
    }
};
} // namespace

TEST(EmpireFiguresTest, RatesAndGauges)
{
    // The rate is scaled to an hour and cut to a whole number: 1 in 7 seconds is 3600 / 7, or 514.
    // A period of zero or less gives 0 instead of a division.
    for (const auto& [delta, period, rate] : {std::array{500, 3600, 500}, {1, 7, 514}, {5, -1, 0}, {5, 0, 0}})
        EXPECT_EQ(hourlyRate(delta, period), rate) << delta << " in " << period;
    // 604800 seconds, one week, fill the gauge, so one percent is 6048 seconds and 6047 still
    // count as 0. Values outside the week are held to 0 and 100.
    for (const auto& [left, percent] : {std::array{-9, 0}, {6047, 0}, {6048, 1}, {604800, 100}, {999999, 100}})
        EXPECT_EQ(boosterPercent(left), percent) << left;
}

TEST_F(TopBarTest, FameShowsAsGaugeAndText)
{
    // The first case is (2000 - 1000) / (5000 - 1000), or 25 percent. The second changes fame
    // alone and keeps 1000 and 5000: 1 of 4,000 would be 0.025 percent, but the gauge never goes
    // below 1 here, nor does it for a level without any span.
    const struct {
        const char* level;
        float percent;
        const char* text;
    } cases[] = {
        {"'fame': 2000, 'prev_fame': 1000, 'next_fame': 5000", 25, "1,000/4,000"},
        {"'fame': 1001", 1, "1/4,000"},
        {"'fame': 1000, 'next_fame': 1000", 1, "0/0"},
        {"'next_fame': 0", 100, "MAX"},
    };
    for (const auto& [level, percent, words] : cases) {
        show(std::string("'level': {") + level + "}");
        EXPECT_FLOAT_EQ(percentBeside("mLevelGauge"), percent) << level;
        EXPECT_EQ(text("mLevelDetail"), words);
    }
    EXPECT_FALSE(shown("mLevelGauge")) << "it would look full";
}

TEST_F(TopBarTest, ActionPointsGrowUpToTheirMaximum)
{
    // run counts up to period. From 299 of 300, one second brings a point and sets run to 0. At
    // the maximum of 9 the run goes on without a point, so two seconds lead to 1. A period of 0
    // brings a point with each second: 5 becomes 8 after three.
    const struct {
        int points, run, period, seconds;
        int pointsThen, runThen;
    } cases[] = {{5, 298, 300, 1, 5, 299}, {5, 299, 300, 1, 6, 0}, {9, 299, 300, 2, 9, 1}, {5, 0, 0, 3, 8, 0}};
    for (const auto& c : cases) {
        show(format("'resource': {'ap': {'cur': %d, 'max': 9, 'left_time': %d, 'max_time': %d}}", c.points, c.run,
                    c.period));
        // The extra tenth carries the check safely past the last tick.
        wait(static_cast<float>(c.seconds) + 0.1f);
        EXPECT_EQ(text("mAPCur"), std::to_string(c.pointsThen));
        EXPECT_EQ(store("info.resource.ap.cur").integer(), c.pointsThen);
        EXPECT_EQ(store("info.resource.ap.left_time").integer(), c.runThen);
    }
}

TEST_F(TopBarTest, GoldAndMineralsGrowWithTheirPeriods)
{
    // With run 1 and period 3 the yields come with the third and the sixth second. A run of 5 that
    // is beyond its period of 2 yields with the first second, then with the third and the fifth. A
    // period of 0 yields nothing.
    const struct {
        int run, period;
        std::vector<int> yieldsAfterEachSecond;
    } cases[] = {{1, 3, {0, 0, 1, 1, 1, 2}}, {5, 2, {1, 1, 2, 2, 3}}, {0, 0, {0, 0, 0}}};
    for (const auto& [resource, label] : {std::pair("gold", "mGoldCur"), {"mineral", "mMineralCur"}}) {
        for (const auto& [run, period, yields] : cases) {
            show(format("'resource': {'%s': {'cur': 0, 'delta': 1000, 'left_time': %d, 'max_time': %d}}", resource, run,
                        period));
            // Shifts the checks a tenth of a second behind the ticks; the whole seconds waited
            // below keep that distance.
            wait(0.1f);
            for (const int count : yields) {
                wait(1);
                EXPECT_EQ(store("info.resource").at(resource)("cur").integer(), count * 1000) << resource << period;
                EXPECT_EQ(text(label), count ? std::to_string(count) + ",000" : "0");
            }
        }
    }
}

TEST_F(TopBarTest, AReplyRedrawsIt)
{
    server.change("A01200", [](Json::Value& body) {
        body["info"]["user"]["credit"] = 1234567;
        // Names travel percent-encoded; the bar has to show the decoded name, followed by the
        // empire's id.
        body["info"]["user"]["e_name"] = "New%20Dawn";
    });
    // updateData() isn't called here, so the reply alone has to bring about the redrawing.
    requestStatus({});
    frame(2);
    EXPECT_EQ(text("mCrystal"), "1,234,567");
    EXPECT_EQ(text("mEmpireName"), "New Dawn#1001");
}

TEST_F(TopBarTest, ThePlusOffersToUseACellOrToBuyOne)
{
    for (const auto& [cells, button] : {std::pair(3, "button_use_apitem"), {0, "button_go_apitem"}}) {
        show(format("'resource': {'ap': {'num': %d}}", cells));
        tap("mBtnApCharge");
        EXPECT_TRUE(says(format(" : %d)", cells)));
        EXPECT_EQ(text("mButton0"), term(button));
        confirm();
        // Also holds in the second round: without cells, confirming must not send another request.
        EXPECT_EQ(server.count("A14010"), 1) << "used, once";
        EXPECT_EQ(director().stackSize(), cells > 0 ? 1 : 2) << "the shop is for those who have none";
        back();
    }
    stage().mainTop->setClickEnabled(false);
    // Lays down nothing new but redraws the bar, which must not enable the button again.
    show("");
    EXPECT_FALSE(find<Button>("mBtnApCharge")->isEnabled());
}

TEST_F(TopBarTest, TheChatWindowMovesToTheRunningScene)
{
    stage().chatPopup = create<VeskModalLayer>();
    // Opens the window in the hub first, so that it already has a parent to be moved away from.
    tap("onChatClicked");
    const Ref<VeskMainTop> bar = stage().mainTop.get();
    director().push(create<Scene>());
    frame();
    bar->showChatPopup();
    EXPECT_EQ(stage().chatPopup->parent(), runningScene());
}

TEST_F(TopBarTest, TheStatusPopupCountsBoostersDownWhileItIsOpen)
{
    // The gold booster ends 604800 seconds after 1000, which is 168 hours and a full gauge; peace
    // ends right at 1000, so nothing is left of it. The rates are 5 * 3600 / 60 = 300, 5 * 3600 /
    // 100 = 180 and 3600 / 7 = 514.
    show("'time': 1000, 'booster': {'gold': 605800, 'peace': 1000}, "
         "'level': {'fame': 5, 'prev_fame': 5, 'next_fame': 5}, "
         "'resource': {'ap': {'cur': 12, 'max': 9}, 'gold': {'delta': 5, 'max_time': 60}, "
         "'mineral': {'delta': 5, 'max_time': 100}, 'element': {'delta2': 1, 'max_time': 7}}");
    press(runningScene(), "onStatusClicked");
    EXPECT_EQ(text("mBooster2Value"), "168:00:00");
    EXPECT_EQ(percentBeside("mBooster2Value"), 100);
    EXPECT_EQ(text("mBooster1Value"), "---");
    // The path is needed because the bar has an mAPCur of its own.
    EXPECT_EQ(text("VeskStatusPopup/mAPCur"), "12 / 9");
    EXPECT_EQ(texts("mGoldRate", "mMineralRate", "mElement2Rate"), list("+300/h", "+180/h", "+514/h"));
    EXPECT_FALSE(shown("mExpBar"));
    EXPECT_EQ(find("mIconAddAP")->opacity(), 0);
    EXPECT_EQ(find("mIconAddGold")->opacity(), 255);

    wait(10.1f);
    EXPECT_EQ(text("mBooster2Value"), "167:59:50");
}
