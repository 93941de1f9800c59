/*
 * Plays two popups: one that redeems a code and one for Google's achievements and leaderboard. The
 * coupon test compares the code that reaches the server and the credit before and after.
 * GoogleServiceTest opens the other popup with the phone's account equal to that of the start, so
 * each test decides by the phone's outcome and id whether a login or a question comes first.
 */
#include "data/Terms.h"
#include "tests/title/TitleTest.h"

using CouponTest = GameTest;

TEST_F(CouponTest, SendsTheCodeThatWasEnteredAndTellsWhatCameOfIt)
{
    open("VeskRegisterCodePopup");
    tap("mEditBox");
    type("");
    EXPECT_EQ(whyUntouchable(find("mButtonEnter")), "it is disabled");
    tap("mEditBox");
    type("WELCOME");
    back();
    EXPECT_EQ(server.count("A02303"), 0);

    // The first code holds characters that separate fields in a form and must still arrive whole.
    for (const auto& [code, good] : {std::pair{"a&code=b c", false}, {"welcome", true}}) {
        const int64_t before = store("info.user.credit").number();
        open("VeskRegisterCodePopup");
        tap("mEditBox");
        type(code);
        tap("mButtonEnter");
        EXPECT_EQ(server.last("A02303").text("code"), code);
        EXPECT_EQ(says(term("result_coupon_msg")), good);
        EXPECT_EQ(store("info.user.credit").number() > before, good);
        back();
    }
}

namespace
{
class GoogleServiceTest : public GameTest
{
protected:
    GoogleServiceTest()
    {
        phone.googleKnowsPlayer = true;
        open("VeskGoogleServicePopup");
        moduleManager().mGoogleIdAtStart = phone.google.id;
        moduleManager().setGoogleLinkedID("555");
    }
    DesktopPhone& phone = desktopPhone();
};
} // namespace

TEST_F(GoogleServiceTest, SignsInFirstWhereNeeded)
{
    phone.google.outcome = DesktopPhone::Outcome::Cancelled;
    tap("onButtonAchievementClicked");
    phone.google.outcome = DesktopPhone::Outcome::Succeeds;
    tap("onButtonLeaderboardClicked");
    tap("onButtonAchievementClicked");
    // The cancelled login shows nothing and the second succeeds; the third tap finds the player
    // signed in, so two logins serve three taps.
    EXPECT_EQ(phone.callsOf("javaGoogleLogin").size(), 2u);
    EXPECT_EQ(phone.callsOf("javaShowLeaderBoard").size(), 1u);
    EXPECT_EQ(phone.callsOf("javaShowAchievements").size(), 1u);
}

TEST_F(GoogleServiceTest, AnotherAccountIsSignedOutOrStartsTheGameAgain)
{
    // An id other than mGoogleIdAtStart brings up a question: mButton1 signs that account out,
    // mButton0 goes back to the title and forgets the linked id.
    phone.google.id = "42";
    tap("onButtonAchievementClicked");
    tap("Popup2Full/mButton1");
    EXPECT_TRUE(moduleManager().mGoogleSignedOut);
    EXPECT_FALSE(phone.googleConnected);

    tap("onButtonAchievementClicked");
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(moduleManager().getTitleLayer());
    EXPECT_EQ(moduleManager().getGoogleLinkedID(), "");
    EXPECT_TRUE(phone.callsOf("javaShowAchievements").empty());
}
