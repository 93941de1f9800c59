/*
 * Tells stories of two people who sign in to the same phone by turns, and checks that each finds
 * their own empire and not the other's. SharedPhone supplies the steps, kStories strings them
 * together, and SharedPhoneTest plays each story on a fresh fixture. The map empires holds what
 * each person should find; founds() writes to it, and expectOwn() compares it with the server list
 * of the title. mPlace keeps the provider of the last link, which isTold() expects the game to
 * name.
 */
#include "core/News.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "startup/DeviceId.h"
#include "tests/title/TitleTest.h"
#include "title/LoginRequests.h"
#include "title/VeskInfoGuestSignInPopup.h"

namespace
{
using enum SignInProvider;
enum Person { Ann, Ben };

/// Ann and Ben share a phone. Ann has founded an empire as its guest.
class SharedPhone : public TitleTest
{
    using Empires = std::vector<int64_t>;

public:
    using TitleTest::startButton;

    /// The game is started anew, and nobody signs in by itself.
    void choose(Person who, SignInProvider way)
    {
        // Each person has one id at either provider. Dropping the connection and the automatic
        // sign-in before the restart makes the title wait for a choice.
        phone.google.id = who == Ann ? "71" : "72";
        phone.facebook.id = who == Ann ? "81" : "82";
        phone.googleConnected = false;
        moduleManager().signInByItself(Guest);
        restart();
        if (way == Guest)
            signInAsGuest();
        else
            tap(way == Google ? "mButtonGameCenterSelect" : "mButtonFacebookSelect");
    }
    void restart()
    {
        // Saved settings and the device id are read again before the title opens, as a newly
        // started process would do.
        settings().load();
        loadDeviceId();
        showTitle();
    }

    /// Takes no other's empire along, should the title ask.
    void chooseOwn(Person who, SignInProvider way)
    {
        choose(who, way);
        if (shown("VeskInfoGuestSignInPopup")) {
            // The question is right only if the chosen account doesn't already hold this person's
            // empire.
            EXPECT_NE(login::empires(store("C01030.server_list")), Empires{empires[who]});
            tap("mButtonAlreadyAccount");
        }
        if (says("Sign in there?"))
            tap("Popup2Full/mButton1"); // a new one
    }
    void enters(Person who, SignInProvider way)
    {
        chooseOwn(who, way);
        expectOwn(who);
    }
    /// Is led to the founding of an empire, and founds one.
    void founds(Person who, SignInProvider way)
    {
        chooseOwn(who, way);
        EXPECT_EQ(offered(), Empires{});
        // The empire is made directly in the world under the account now signed in, not through
        // the creation screens, so it is offered at the next sign-in.
        empires[who] = server.world().found(1, "Walker", 1, moduleManager().getUID());
    }
    /// Takes the guest's empire along when the title asks.
    void keeps(Person who, SignInProvider way)
    {
        choose(who, way);
        tap("mButtonGlueAccount");
        tap("Popup1Full/mButton0");
        expectOwn(who);
    }
    /// Sends the empire that is played to another provider.
    void links(Person who, SignInProvider from, SignInProvider to)
    {
        mPlace = term(to == Google ? "googleplay" : "facebook");
        enters(who, from);
        tap("mButtonConfirm");
        ASSERT_TRUE(reachesHub());
        // A guest's empire can go to either provider; the other branch plays the move from Google
        // to Facebook, whatever the target passed.
        if (from == Guest) {
            VeskInfoGuestSignInPopup::open(to);
            tap("mButtonGlueAccount");
        } else {
            popups().addModalPopup(readLayout<VeskModalLayer>("ccb/VeskInfoFacebookPopup"));
            tap("mButtonFacebookSelect");
            tap("mButtonGoogleToFacebook");
            tap("Popup2Full/mButton1");
        }
    }
    /// The same, but the answer is lost after the server has done it.
    void linksUnheard(Person who, SignInProvider from, SignInProvider to)
    {
        // A01032 makes the link at Google and A01003 the one at Facebook. Both are armed, as the
        // target decides which is sent, and disarmed afterwards so that a later link is answered
        // again.
        for (const char* order : {"A01032", "A01003"})
            server.fail(order);
        links(who, from, to);
        for (const char* order : {"A01032", "A01003"})
            server.forget(order);
    }
    /// Is told where the empire is, and gets into it there.
    void isTold(Person who)
    {
        ASSERT_TRUE(waitUntil([&] { return says(mPlace + " now. Sign in there"); }));
        // The game tells it in a box with two buttons or with one; mButton0 leads to the empire in
        // both.
        tap(shown("Popup2Full") ? "Popup2Full/mButton0" : "Popup1Full/mButton0");
        expectOwn(who);
    }
    void expectOwn(Person who) { EXPECT_EQ(offered(), Empires{empires[who]}); }

    std::map<Person, int64_t> empires{{Ann, kVeteran}};

private:
    Empires offered()
    {
        EXPECT_TRUE(reaches("VeskTitleServerPopup"));
        return login::empires(store("C01030.server_list"));
    }

    std::string mPlace; // where the last link leads
};

struct Story {
    const char* name;
    std::function<void(SharedPhone& on)> happens;
};
void PrintTo(const Story& story, std::ostream* out)
{
    *out << story.name;
}

// clang-format off
const Story kStories[] = {
    {"ALinkedEmpireIsntOfferedToTheNextPerson", [](SharedPhone& on) {
        on.keeps(Ann, Google);
        on.founds(Ben, Facebook);
        on.enters(Ann, Google);
    }},
    {"AfterALinkTheNextGuestBeginsAnew", [](SharedPhone& on) {
        on.keeps(Ann, Google);
        on.founds(Ben, Guest);
        on.enters(Ann, Google);
    }},
    {"AGuestsNewEmpireIsntAtTheOldLink", [](SharedPhone& on) {
        // The link moves from Google to Facebook, so Ann's Google account is empty and founds()
        // replaces her entry by a second empire.
        on.keeps(Ann, Google);
        on.links(Ann, Google, Facebook);
        on.founds(Ben, Guest);
        on.founds(Ann, Google);
        on.enters(Ben, Guest);
    }},
    {"AnUnheardLinkToGoogleIsToldAtOnce", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Google);
        on.isTold(Ann);
        on.founds(Ben, Guest);
    }},
    {"AnUnheardLinkToGoogleCanBeRepeated", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Google);
        on.keeps(Ann, Google);
        on.founds(Ben, Guest);
    }},
    {"AfterAnUnheardLinkTwoAccountsAtGoogleShareNoEmpire", [](SharedPhone& on) {
        // Ben takes the guest's empire to his account, so the Google account that Ann's unheard
        // link had reached must be empty for her.
        on.linksUnheard(Ann, Guest, Google);
        on.empires[Ben] = on.empires[Ann]; // the guest's is anybody's
        on.keeps(Ben, Google);
        on.founds(Ann, Google);
        on.enters(Ben, Google);
    }},
    {"AnUnheardLinkToFacebookIsToldAtOnce", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Google);
        // The second link takes the empire on to Facebook; the last place is the one told, and
        // Ann's Google account is left empty.
        on.linksUnheard(Ann, Guest, Facebook);
        on.isTold(Ann);
        on.founds(Ben, Guest);
        on.founds(Ann, Google);
    }},
    {"ALinkThatNeverArrivedIsntCalledOne", [](SharedPhone& on) {
        // This request doesn't get its link made, unlike one whose answer is lost, so there is
        // nothing to tell of.
        on.server.hang("A01032");
        on.links(Ann, Guest, Google);
        on.wait(20);
        EXPECT_FALSE(on.says("now. Sign in there"));
        on.enters(Ann, Guest);
    }},
    {"AServersTroubleMayHideALink", [](SharedPhone& on) {
        // The 999 comes although the link was made, so the game must not take every error for a
        // refusal; 105 in the next story is one.
        on.server.refuseLate("A01003", "999");
        on.links(Ann, Guest, Facebook);
        on.isTold(Ann);
    }},
    {"ARefusedLinkIsForgotten", [](SharedPhone& on) {
        on.server.refuse("A01003", "105");
        on.links(Ann, Guest, Facebook);
        on.server.world().accounts().evict(SharedPhone::kVeteran);
        on.founds(Ann, Guest);
    }},
    {"ALinkThatTheGameLeavesBehindIsToldToTheGuest", [](SharedPhone& on) {
        on.server.script("A01003", [](auto&, auto&) { moduleManager().goTitle(); });
        on.links(Ann, Guest, Facebook);
        on.choose(Ann, Guest);
        on.isTold(Ann);
    }},
    {"AnUnheardLinkToFacebookIsToldWhereANewEmpireWouldBeFounded", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Facebook);
        on.founds(Ben, Google);
        on.enters(Ben, Google);
        on.choose(Ann, Google);
        on.back(); // gives neither of the two answers
        EXPECT_NE(on.startButton(), "");
        on.choose(Ann, Google);
        on.isTold(Ann);
    }},
    {"AnUnheardLinkToFacebookIsToldToTheGuest", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Facebook);
        on.choose(Ann, Guest);
        on.isTold(Ann);
        on.founds(Ben, Guest);
    }},
    {"AnUnheardMoveIsToldToWhomTheGameSignsIn", [](SharedPhone& on) {
        on.keeps(Ann, Google);
        on.linksUnheard(Ann, Google, Facebook);
        // Unlike choose(), a bare restart leaves the automatic sign-in on, so the title goes on as
        // Ann by itself.
        on.restart();
        on.isTold(Ann);
    }},
    {"AnAccountWithoutAnEmpireTakesTheGuests", [](SharedPhone& on) {
        on.server.world().accounts().evict(SharedPhone::kVeteran);
        on.choose(Ann, Google);
        on.founds(Ann, Guest);
        on.keeps(Ann, Google);
    }},
    {"AnotherGalaxysEmpireOfTheSameNumberIsAnother", [](SharedPhone& on) {
        // Account 555, linked to Ann's Google id, holds an empire with the same number in galaxy
        // 2. Comparing numbers alone would take it for a link already made.
        on.server.world().accounts().settle("555", 2, SharedPhone::kVeteran);
        on.server.world().accounts().link("ggl:71", 555);
        on.links(Ann, Guest, Google);
        EXPECT_TRUE(on.says(term("msg_fail_googleplay")));
    }},
    {"AnEmpireThatAnotherPhoneHasTakenAwayIsntCalledLinked", [](SharedPhone& on) {
        on.linksUnheard(Ann, Guest, Google);
        // The empire moves to another account while the repeated link is being looked up, so
        // neither the success text nor the hub may follow.
        on.server.script("A01033", [&on](auto&, auto&) {
            on.server.world().accounts().rename(session().deviceId, "812");
        });
        on.links(Ann, Guest, Google);
        EXPECT_FALSE(on.says(term("result_success_googleplay")));
        EXPECT_TRUE(on.find("VeskTitle"));
    }},
    {"WhoSignsInDuringTheLookupKeepsTheirOwn", [](SharedPhone& on) {
        on.founds(Ben, Google);
        // Ben's Google sign-in arrives once, in the middle of Ann's lookup; the flag keeps further
        // lookups free of it.
        on.server.script("A01033", [isFirst = true](auto&, auto&) mutable {
            if (std::exchange(isFirst, false))
                java().callNative("nativeModuleSetGoogleLoginInfo", {"72", "Ben", ""});
        });
        on.links(Ann, Guest, Google);
        EXPECT_TRUE(on.says(term("msg_fail_googleplay")));
        on.enters(Ben, Google);
    }},
    {"AnotherProvidersLateAnswerLinksNothing", [](SharedPhone& on) {
        on.chooseOwn(Ben, Facebook); // has no empire there
        on.choose(Ann, Facebook);
        // The phone's answer is due after 5 seconds and the callback runs before it; after 6 no
        // link may have been sent.
        desktopPhone().delay = 5;
        on.tap("mButtonGlueAccount");
        java().callNative("nativeModuleRunFuncCallback");
        on.wait(6);
        EXPECT_EQ(on.server.count("A01003"), 0);
        desktopPhone().delay = 0.1f;
        on.tap("mButtonGlueAccount");
        on.tap("Popup1Full/mButton0");
        on.expectOwn(Ann);
    }},
    {"AnEarlierVersionsGooglePlayerIsntTheGuest", [](SharedPhone& on) {
        on.server.world().accounts().link("ggl:71", std::stoll(session().deviceId));
        settings().setText("google_guest_id", session().deviceId);
        on.founds(Ben, Facebook);
        on.enters(Ann, Google);
    }},
    {"AMoveThatAnotherPhoneHasMadeIsDone", [](SharedPhone& on) {
        on.keeps(Ann, Google);
        // The account is renamed to 812 during the lookup, as by a move elsewhere, and the answer
        // carries result 1. The game must take the move as done and offer Ann her empire.
        on.server.script("A01002", [&on](const PracticeRequest&, HttpResponse& response) {
            on.server.world().accounts().rename(moduleManager().getUID(), "812");
            response.body = R"({"rc": "C01002", "err": "100", "data": {"result": 1}})";
        });
        on.links(Ann, Google, Facebook);
        on.expectOwn(Ann);
    }},
};
// clang-format on

class SharedPhoneTest : public SharedPhone, public testing::WithParamInterface<Story>
{
};
} // namespace

TEST_P(SharedPhoneTest, EachKeepsTheirEmpire)
{
    GetParam().happens(*this);
}

INSTANTIATE_TEST_SUITE_P(Title, SharedPhoneTest, testing::ValuesIn(kStories), kRowName);

TEST_F(SharedPhone, TellsNobodyWhatTheLastPlayerHasLeftUntold)
{
    enters(Ann, Guest);
    tap("mButtonConfirm");
    ASSERT_TRUE(reachesHub());
    // Leaves traces of Ann's play in the settings, the news and the store; flush() writes the
    // first out so that the restart can read it back.
    settings().setNumber("key_expedition_end_time", 1000);
    settings().flush();
    news().missionCompleteDeferred = true;
    putStore("info.level_up.cur", 35);
    putStore("old_list2", "visitors");

    founds(Ben, Google);
    enters(Ben, Google);
    tap("mButtonConfirm");
    ASSERT_TRUE(reachesHub());
    EXPECT_EQ(settings().number("key_expedition_end_time"), 0);
    EXPECT_FALSE(news().missionCompleteDeferred);
    EXPECT_FALSE(store("info.level_up").exists());
    EXPECT_FALSE(store("old_list2").exists());
}
