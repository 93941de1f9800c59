/*
 * Checks the bonus popups: the order of the tabs, the one day that can be received, the result and
 * the stamps on the strips. Bonuses is tried on its own with lists in JSON, while the popups run
 * against the practice server or an answer put into the store. The fixture turns what is visible
 * into a short string or a count, so that a test compares a whole calendar at once.
 */
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "mission/bonus/Bonuses.h"
#include "mission/bonus/VeskDailyBonusPopup.h"
#include "practice/shared/Schedule.h"
#include "tests/support/Game.h"

namespace
{
class BonusTest : public GameTest
{
protected:
    /// A letter for each day that shows: "d" received, "n" now, "l" later.
    std::string days() const
    {
        // Stops at the first day that isn't shown, so the length of the string is the number of
        // days. The mark for a received day is looked at before the button.
        std::string days;
        for (int day = 0; shown(format("mContent/%d", day)); ++day)
            days += shown(format("%d/mCompleteImg", day)) ? 'd' : shown(format("%d/mReceiveButton", day)) ? 'n' : 'l';
        return days;
    }

    int stamps(int cells) const
    {
        // The cells are numbered from 1, unlike the days above, and each visible mark adds one.
        int stamps = 0;
        for (int cell = 1; cell <= cells; ++cell)
            stamps += shown(format("mDayGroup%d/mCompleteImg", cell));
        return stamps;
    }
};
} // namespace

TEST_F(BonusTest, TabsStandByCategoryAndAFinishedFirstWeekGoesOnlyAtTheNextOpening)
{
    load();
    // The list is out of order and has an id, 99, that gets no tab. Sorted, the tabs are 1, 2, 3,
    // and the first with a reward is id 2 at index 1.
    const auto idsAfter = [](Bonuses& bonuses, int newbieStep) {
        const Json::Value list = json(format(
            R"([{"id": 3, "reward": 1}, {"id": 99}, {"id": 1, "step": %d}, {"id": 2, "reward": 1}])", newbieStep));
        bonuses.sortByCategory(list);
        std::string ids;
        for (int tab = 0; tab < bonuses.size(); ++tab)
            ids += std::to_string(bonuses.at(tab)->id);
        return ids;
    };
    // The first object has shown the first week at step 6, so at step 7 it keeps the tab and only
    // updates the step. The second meets the week already finished and leaves it out, at a
    // repeated call too.
    Bonuses open, next;
    EXPECT_EQ(idsAfter(open, 6), "123");
    EXPECT_EQ(open.firstReceivable(), 1);
    EXPECT_EQ(idsAfter(open, 7), "123");
    EXPECT_EQ(open.at(0)->step, 7);
    EXPECT_EQ(idsAfter(next, 7), "23");
    EXPECT_EQ(idsAfter(next, 7), "23");
}

TEST_F(BonusTest, OneDayIsReceivedEachDay)
{
    open("VeskDailyTabPopup");
    EXPECT_EQ(days(), "ddnllll");
    EXPECT_TRUE(says(term("msg_daily_event"))); // though another tab follows
    tap("mTitleButton1");
    EXPECT_EQ(days(), "dddddddddnllll");
    const int64_t minerals = store("info.resource.mineral.cur").number();
    server.newRequests();
    tap("9/mReceiveButton");
    EXPECT_EQ(text("VeskDailyBonusPopup/mNum"), "30000");
    tap("mConfirmButton");
    EXPECT_EQ(server.newRequests(), (Requests{"A12910", "A01200"}));
    EXPECT_EQ(store("info.resource.mineral.cur").number(), minerals + 30000);
    // Receiving turns the tenth day from "n" to "d" and opens no other. That takes a day on the
    // server's clock and a new opening of the popup.
    EXPECT_EQ(days(), "ddddddddddllll");

    back();
    serverTime += kDay;
    open("VeskDailyTabPopup");
    tap("mTitleButton1");
    EXPECT_EQ(days(), "ddddddddddnlll");
}

TEST_F(BonusTest, TheResultIsAResourceOrAnItem)
{
    signIn();
    const std::string welcome = "Welcome back | " + term("msg_comeback_bonus") + " | ";
    // The first two cases share one answer, and the flag alone decides between 5 crystals and 5
    // Reactor Cells. In the last case the number comes from step3.
    const std::tuple<bool, const char*, std::string> cases[] = {
        {true, R"({"step": 121, "step2": 5})", welcome + "Crystals | 5"},
        {false, R"({"step": 121, "step2": 5})", "Reactor Cell | 5"},
        {false, R"({"step": 151, "step2": 20000})", "Gold | 20000"},
        {true, R"({"step3": 300})", welcome + "Crystals | 300"},
    };
    for (const auto& [comeback, reply, words] : cases) {
        putStore("C12910", json(reply));
        VeskDailyBonusPopup::show(comeback);
        EXPECT_EQ(wordsIn(find("VeskDailyBonusPopup")), words + " | Tap to continue");
    }
}

TEST_F(BonusTest, TheStripsStampTheDayThatIsReached)
{
    open("VeskDailyBonusExtPopup");
    EXPECT_EQ(stamps(10), 3);
    tap("mReceiveButton");
    ASSERT_TRUE(waitUntil([&] { return says(term("result_daily_bonus")); }));
    EXPECT_EQ(text("mItem1Name"), Terms::getDailyInfo(3, "desc"));
    tap("mConfirmButton");

    putStore("C12910.step5", 3);
    popups().addPopup(readLayout("ccb/VeskDailyOpenEventPopup"));
    // At half a second only the two days before the third are stamped; the third stamp comes while
    // the strip is on view.
    wait(0.5f);
    EXPECT_EQ(stamps(7), 2);
    wait(2);
    EXPECT_EQ(stamps(7), 3);
}
