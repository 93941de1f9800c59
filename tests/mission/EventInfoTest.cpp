/*
 * Checks how the running events are told to the player, in the popup behind a hub notice and on a
 * banner. Both depend on the calendar's daily event, and the popup also on the war front's state
 * in the store. The tests set these values, open the display and then let an event end, since the
 * display has to follow without being opened again.
 */
#include "core/Tags.h"
#include "data/Terms.h"
#include "hub/VeskGameMain.h"
#include "tests/support/Game.h"

namespace
{
class EventInfoTest : public GameTest
{
protected:
    void openWith(int code, int warPhase, int left)
    {
        enterHub();
        // An open popup is closed first, so the notice builds a new one from the values set below.
        popups().closePopup(tags::VeskWeekendEventInfoPopup);
        calendar().dailyEventCode = code;
        calendar().dailyEventValue = 50;
        calendar().dailyEventLeft = left;
        setStore("info.rws.status", warPhase);
        setStore("info.rws.time", 7200);
        std::ranges::find(hubNotices(), "WeekendEvent", &HubNotice::name)->open(*VeskGameMain::current());
    }
    std::string inPopup(const std::string& name) { return text("VeskWeekendEventInfoPopup/" + name); }
};
} // namespace

TEST_F(EventInfoTest, EachRunningEventHasItsSection)
{
    // The 61 and 7200 seconds read 00:01:01 and 02:00:00. When the daily event ends, the text of
    // the second section moves up to the first.
    openWith(2, 0, 61);
    EXPECT_EQ(inPopup("mMsg"), "Today: 50% more minerals from every planet");
    EXPECT_EQ(inPopup("mMsg2"), term("msg_event_alien"));
    EXPECT_EQ(inPopup("mLeftTime") + " " + inPopup("mLeftTime2"), "00:01:01 02:00:00");
    calendar().dailyEventLeft = 1; // it ends
    wait(2);
    EXPECT_EQ(inPopup("mMsg"), term("msg_event_alien"));
    EXPECT_FALSE(find("mMsg2")->isVisible()) << "a layout may have it in no group";

    openWith(0, 0, 61);
    EXPECT_EQ(inPopup("mMsg") + inPopup("mLeftTime"), term("msg_event_alien") + "02:00:00");
    EXPECT_FALSE(find("mMsg2"));

    // Neither a daily event nor the war front has anything to tell now.
    openWith(0, 1, 61);
    wait(2);
    EXPECT_EQ(inPopup("mMsg"), term("msg_event_none"));
    tap("onConfirmClicked");
    EXPECT_FALSE(popups().hasPopup(tags::VeskWeekendEventInfoPopup));
}

TEST_F(EventInfoTest, ABannerShowsOnlyWhileItsOwnEventRuns)
{
    signIn();
    calendar().dailyEventValue = 50;
    for (const int running : {0, 3, 4}) {
        calendar().dailyEventCode = running;
        auto* banner = readLayoutText("<layout class='VeskDailyEvent' tag='3'><label name='mText'/></layout>");
        runningScene()->addChild(banner);
        EXPECT_EQ(says("surveys take 50% less time"), running == 3);
        EXPECT_EQ(banner->isVisible(), running == 3);
        // Only the banner of event 3 was visible, and it has to notice the end by itself; the
        // others must not appear.
        calendar().dailyEventCode = 0;
        wait(2);
        EXPECT_FALSE(banner->isVisible());
    }
}
